#pragma once

#include <string>

class RZFightUnitData;

/// Announces a skill: a band with its name and the fighter's portrait flies across the running scene.
void showSkillCutIn(const RZFightUnitData& fighter, const std::string& skillName);
