#pragma once

#include <set>
#include <vector>

namespace RZ {

/// What is open to the player, by the function ids of buttons. The hub owns it.
class Functions {
public:
    /// A negative id is always open.
    bool getFunctionStatus(int functionId) const { return functionId < 0 || open_.contains(functionId); }
    void addFunctionStatus(int functionId);

    std::vector<int> missionFunctions;  // the buttons that a mission waits for
    /// Tells the server that a button was pressed, when a mission waits for it.
    void pressMissionFunctionStatus(int functionId) const;

private:
    /// The ways back and home are among them: while a server opens the others one by one, no page may hold the player.
    std::set<int> open_{70010000, 70010001, 70010002, 70010003, 70010005, 70012003,
                        70012004, 70013101, 70015101, 70015102, 70016001};
};

Functions& functions();

}  // namespace RZ
