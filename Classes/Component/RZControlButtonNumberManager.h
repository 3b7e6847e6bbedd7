#pragma once

#include <map>
#include <string>
#include <vector>

/// A button that can show how many new things wait behind it.
class RZNumberBadge {
public:
    virtual ~RZNumberBadge();
    /// 0 or less hides the number.
    virtual void setNewCount(int count) = 0;
};

/// The numbers on buttons, each under a key such as "cardNumber": the player's state sets them, and every button of
/// the key shows them. A key exists from its first button on; numbers for any other are dropped.
class RZControlButtonNumberManager {
public:
    static RZControlButtonNumberManager* sharedInstance();

    void setControler(const std::string& key, int count);
    /// Adds a button too. It leaves by itself when it is destroyed.
    void setControler(const std::string& key, RZNumberBadge* button, int count);
    void removeControler(const std::string& key, RZNumberBadge* button);
    void clear() { numbers_.clear(); }

private:
    friend class RZNumberBadge;

    struct Number {
        int count = 0;
        std::vector<RZNumberBadge*> buttons;
    };

    std::map<std::string, Number> numbers_;
};
