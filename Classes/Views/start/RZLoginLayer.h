#pragma once

#include "Views/start/AccountForm.h"
#include "engine/scene/Scene.h"

/// Logs in with an account of the game's own. No button leads here as long as players come with the platform's.
class RZLoginLayer : public AccountForm {
public:
    static engine::Scene* scene();
    bool init() override;

private:
    void send(const std::string& name, const std::string& password) override;
};
