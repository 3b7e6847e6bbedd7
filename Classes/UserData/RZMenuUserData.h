#pragma once

#include "UserData/RZBaseUserData.h"

/// A record for the hub's tool menu, without data of its own. No screen uses it yet: the menu always has the same
/// icons.
class RZMenuUserData : public RowUserData<RZMenuUserData, RZBaseData> {
public:
    std::string getAliasName() const override { return "Menu"; }
};
