/*
 * Records which functions are unlocked and which buttons a mission is waiting for. Unlocking only
 * ever adds to the set, starting from the ones in the constructor, and repeated ids do no harm
 * there. The list for missions grows and shrinks with the server's messages, and it decides
 * whether a button press is reported.
 */
#include "UserData/Functions.h"

#include "Data/Ids.h"
#include "Protocol/AddEnbaledFunctionsResponse.h"
#include "Protocol/ButtonPressMissionRequest.h"
#include "Protocol/LoadEnbaledFunctionsResponse.h"
#include "Protocol/UpdateMissionFunctionIDResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Filing.h"
#include "Utils/Containers.h"

#include <algorithm>

namespace RZ {

namespace {

constexpr int kTeaching = 70014001;  // a button in the forge

void loadFunctions(const LoadEnbaledFunctionsResponse& response) {
    for (const int id : response.functionIDs) functions().addFunctionStatus(id);
}

void addFunction(const AddEnbaledFunctionsResponse& response) {
    functions().addFunctionStatus(response.functionID);
}

void updateMissionFunction(const UpdateMissionFunctionIDResponse& response) {
    constexpr int kAdded = 1, kRemoved = 2;
    std::vector<int>& awaited = functions().missionFunctions;
    if (response.updateType == kAdded) awaited.push_back(response.functionID);
    if (response.updateType != kRemoved) return;
    // Removes one occurrence only: an id that was added twice is still awaited after one removal.
    // An id that isn't in the list is ignored.
    const auto found = std::ranges::find(awaited, response.functionID);
    if (found != awaited.end()) awaited.erase(found);
}

}  // namespace

// Includes the buttons that lead back and home, so that the player can leave every page while the server unlocks the
// other functions one by one.
Functions::Functions()
    : open_{Function::Return,      Function::Home,      Function::SetOut,      Function::Tools,
            Function::ChooseStage, Function::PickTeam,  Function::ArrangeTeam, Function::FirstDraw,
            Function::Mail,        Function::Warehouse, Function::Missions} {}

void Functions::addFunctionStatus(int functionId) {
    open_.insert(functionId);
    // The button can be reached only through the forge, so unlocking it opens the forge too. The
    // reverse doesn't hold.
    if (functionId == kTeaching) open_.insert(Function::Forge);
}

void Functions::pressMissionFunctionStatus(int functionId) const {
    // The id stays in the list after the press. Only the server's removal ends the waiting, so
    // pressing again sends another request.
    if (isContainsInVector(missionFunctions, functionId)) sendMsg(ButtonPressMissionRequest{functionId});
}

Filing fileFunctions() {
    return {on(loadFunctions), on(addFunction), on(updateMissionFunction)};
}

}  // namespace RZ
