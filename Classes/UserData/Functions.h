#pragma once

#include <set>
#include <vector>

namespace RZ {

/// The game functions that the player has unlocked, by the function ids of buttons. Owned by RZUserData.
class Functions {
public:
    /// Negative ids are always unlocked.
    bool getFunctionStatus(int functionId) const { return functionId < 0 || open_.contains(functionId); }
    void addFunctionStatus(int functionId);

    std::vector<int> missionFunctions;  // function ids of the buttons that the player has to press for a mission
    /// Tells the server that a button was pressed, if a mission waits for that.
    void pressMissionFunctionStatus(int functionId) const;

private:
    /// Unlocked from the start. Includes the back and home buttons, so that the player can leave every page while the
    /// server unlocks the other functions one by one.
    std::set<int> open_{70010000, 70010001, 70010002, 70010003, 70010005, 70012003,
                        70012004, 70013101, 70015101, 70015102, 70016001};
};

Functions& functions();

}  // namespace RZ
