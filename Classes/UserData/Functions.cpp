#include "UserData/Functions.h"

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

constexpr int kTeaching = 70014001;
constexpr int kCardFunctions = 70014000;  // the page that contains the button of `kTeaching`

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
    const auto found = std::ranges::find(awaited, response.functionID);
    if (found != awaited.end()) awaited.erase(found);
}

}  // namespace

void Functions::addFunctionStatus(int functionId) {
    open_.insert(functionId);
    if (functionId == kTeaching) open_.insert(kCardFunctions);
}

void Functions::pressMissionFunctionStatus(int functionId) const {
    if (isContainsInVector(missionFunctions, functionId)) sendMsg(ButtonPressMissionRequest{functionId});
}

Filing fileFunctions() {
    return {on(loadFunctions), on(addFunction), on(updateMissionFunction)};
}

}  // namespace RZ
