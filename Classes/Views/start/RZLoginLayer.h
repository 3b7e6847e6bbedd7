#pragma once

#include "Views/start/AccountForm.h"
#include "engine/scene/Scene.h"

/// The login with an account of the game's own. No button opens it, since players log in with the platform.
class RZLoginLayer : public AccountForm {
public:
    static engine::Scene* scene();
    bool init() override;

private:
    void send(const std::string& name, const std::string& password) override;
};
