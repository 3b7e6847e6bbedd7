#pragma once

#include "UserData/RZBaseUserData.h"

#include <string>

/// What a warning dialog says and asks. Whoever opens the dialog fills it.
class RZWaingUIData : public engine::Object {
public:
    static engine::Ref<RZWaingUIData> create(std::string title, std::string message) {
        auto data = engine::Ref<RZWaingUIData>::adopt(new RZWaingUIData);
        data->title = std::move(title);
        data->message = std::move(message);
        return data;
    }

    std::string title;
    std::string message;
    std::string question;
    engine::Ref<RZBaseUserData> data;  // what it is about; goes to the handler when the player confirms
    int payCoin = 0;                   // the price, shown when there is one
    int payType = 0;                   // its currency; 1 the paid one
    // Without a title there is no such button.
    std::string okButton = "是";
    std::string cancelButton = "否";
};
