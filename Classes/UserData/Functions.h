#pragma once

#include <set>
#include <vector>

namespace RZ {

/// The game functions that the player has unlocked, by the function ids of buttons. Owned by RZUserData.
class Functions {
public:
    /// Some functions are unlocked from the start.
    Functions();

    /// Negative ids are always unlocked.
    bool getFunctionStatus(int functionId) const { return functionId < 0 || open_.contains(functionId); }
    void addFunctionStatus(int functionId);

    std::vector<int> missionFunctions;  // function ids of the buttons that the player has to press for a mission
    /// Tells the server that a button was pressed, if a mission waits for that.
    void pressMissionFunctionStatus(int functionId) const;

private:
    std::set<int> open_;
};

Functions& functions();

}  // namespace RZ
