#pragma once

#include "sample/server/answers/Records.h"
#include "sample/server/wire/Fields.h"
#include "sample/server/wire/Request.h"
#include "sample/server/world/World.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace practice {

/// Texts for what can't be done, by their numbers in the tips.
namespace tip {
constexpr int noAnswer = 100001, nameTaken = 100002, nameWrong = 100003, noCard = 100004, codeWrong = 100008,
              takenAlready = 100009, notYet = 100010, noItem = 100012, onlyInTraining = 100013, tooFewCoins = 110001,
              tooFewItems = 110004, tooFewAllianceCoins = 110005, tooManyCards = 110006, cardAway = 100011,
              nobodyInTeam = 100015, cardInTeam = 100016, inMail = 100017, noRoomForGem = 100018,
              tooManyMasters = 100019, notNeeded = 100020;
}

/// One game's line to the world: answers its requests, and brings whatever the world has to tell the player.
class Session {
public:
    /// `out` takes the frames to the game.
    Session(World& world, std::function<void(std::string frame)> out) : world(world), out_(std::move(out)) {}
    ~Session() { leave(); }
    Session(const Session&) = delete;

    /// Answers a request, a frame without its length.
    void answer(std::string_view body);
    /// The same, with the reply sent twice.
    void answerTwice(std::string_view body);
    /// Says no to it, whatever it is.
    void turnAway(std::string_view body);
    /// What the code of such a request is called; empty for one that has no answer.
    static std::string nameOf(std::string_view body);
    /// Whether a request that has an answer is called so.
    static bool isRequest(const std::string& name);

    void send(std::int32_t code, const Fields& fields = {}) { out_(fields.frame(code)); }
    /// Answers the current request with the message that belongs to it.
    void reply(const Fields& fields = {}) {
        for (int i = 0; i < replies_; ++i) send(reply_, fields);
    }
    /// Answers the current request with a refusal in its usual form: a 0, then the reason.
    void refuse(int tip) { refuse(Fields(), tip); }
    /// The same for a reply that has other fields before.
    void refuse(Fields before, int tip) { reply(before.flag(false).block(tip, reason)); }

    /// Tells the player something in place of an answer.
    void notify(int tip);

    /// Nobody before the player has a role.
    bool isPlaying() const { return player_ != nullptr; }
    Player& player() { return *player_; }
    void enter(Player& player);
    /// Parts from the player without a word.
    void dismiss();
    /// Nothing more is to be said.
    void end() { ended_ = true; }
    bool hasEnded() const { return ended_; }

    World& world;
    std::optional<Login> login;

private:
    void leave();

    std::function<void(std::string)> out_;
    Player* player_ = nullptr;
    std::int32_t reply_ = 0;  // the code of the answer to the current request
    int replies_ = 1;         // how often it is sent
    bool ended_ = false;
};

}  // namespace practice
