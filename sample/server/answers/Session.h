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

/// Ids of tips, the texts that say why something can't be done.
namespace tip {
constexpr int noAnswer = 100001, nameTaken = 100002, nameWrong = 100003, noCard = 100004, codeWrong = 100008,
              takenAlready = 100009, notYet = 100010, noItem = 100012, onlyInTraining = 100013, tooFewCoins = 110001,
              tooFewItems = 110004, tooFewAllianceCoins = 110005, tooManyCards = 110006, cardAway = 100011,
              nobodyInTeam = 100015, cardInTeam = 100016, inMail = 100017, noRoomForGem = 100018,
              tooManyMasters = 100019, notNeeded = 100020;
}

/// The connection of one game to the world. Answers the game's requests, and sends it all changes that concern its
/// player.
class Session {
public:
    /// `out` sends a frame to the game.
    Session(World& world, std::function<void(std::string frame)> out) : world(world), out_(std::move(out)) {}
    ~Session() { leave(); }
    Session(const Session&) = delete;

    /// Answers a request. Here and below, `body` is the request's frame without the length.
    void answer(std::string_view body);
    /// Answers a request, and sends the reply twice.
    void answerTwice(std::string_view body);
    /// Refuses a request, whatever it asks for.
    void turnAway(std::string_view body);
    /// The name of a request, such as "UseItem"; empty when the server has no answer to it.
    static std::string nameOf(std::string_view body);
    /// Whether the server has an answer to a request of this name.
    static bool isRequest(const std::string& name);

    void send(std::int32_t code, const Fields& fields = {}) { out_(fields.frame(code)); }
    /// Answers the current request with the message that belongs to it.
    void reply(const Fields& fields = {}) {
        for (int i = 0; i < replies_; ++i) send(reply_, fields);
    }
    /// Answers the current request with a refusal in its usual form: a 0, then the reason.
    void refuse(int tip) { refuse(Fields(), tip); }
    /// Refuses the current request in a reply that has other fields before the 0.
    void refuse(Fields before, int tip) { reply(before.flag(false).block(tip, reason)); }

    /// Shows the player a tip. For requests whose reply has no field for a refusal.
    void notify(int tip);

    /// False until the player has logged in with a role.
    bool isPlaying() const { return player_ != nullptr; }
    Player& player() { return *player_; }
    void enter(Player& player);
    /// Removes the player from the session and ends it, without telling the game.
    void dismiss();
    /// Ends the session: the connection closes once all messages have been sent.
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
