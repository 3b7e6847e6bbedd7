/*
 * Handles invitation codes, the awards for them, and gift codes. The awards of InviteAward fall
 * into two types: those for inviting are shown by `viewInvitations` and taken one at a time on
 * request, while those for being invited are given at once when a friend's code is accepted. What
 * a player has used or taken is remembered in his `wasInvited`, `takenInvitationAwards` and
 * `usedCodes`, which keep each reward from being given twice.
 */
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"

#include <algorithm>

// Codes with which players invite each other, and codes for gifts.

namespace practice {

namespace {

constexpr auto kOwnCode = "DUSK00000001";
// The values are compared with the EncorageType column, so they must match the table.
enum AwardType { ForInviting = 1, ForBeingInvited };

std::vector<int> invitationAwards(Session& to, AwardType type) {
    std::vector<int> awards = to.world.tables.ids("InviteAward");
    std::erase_if(awards, [&](int id) { return to.world.tables.number("InviteAward", id, "EncorageType") != type; });
    return awards;
}

bool hasEarned(Session& to, int award) {
    return to.player().invited >= to.world.tables.number("InviteAward", award, "InviteNum");
}

void viewInvitations(Session& to) {
    const Player& player = to.player();
    const auto award = [&](Fields& out, int id) {
        enum { NotYet, Ready, Taken };
        // Taken is tested first, because an award that was taken still counts as earned.
        out.int16(0).byte(player.takenInvitationAwards.contains(id) ? Taken : hasEarned(to, id) ? Ready : NotYet);
    };
    to.send(message::SetUpView, Fields()
                                    .text(kOwnCode)
                                    .flag(!player.wasInvited)
                                    .int32(player.invited)
                                    .blocks8(invitationAwards(to, ForInviting), award));
}

/// Accepts any code of the right form, as if it belonged to a friend.
void enterFriendsCode(Session& to, Request& in) {
    const std::string code = in.text();
    constexpr std::size_t kLength = 12;
    // DUSK00000002 is accepted; DUSK00000001 is the player's own code and is refused. The form is
    // checked before `wasInvited`, so a wrong code gets its own tip even from a player who was
    // invited already.
    if (code.size() != kLength || !code.starts_with("DUSK") || code == kOwnCode) return to.refuse(tip::codeWrong);
    if (to.player().wasInvited) return to.refuse(tip::takenAlready);
    // Noted before the awards are given, so that a second code is refused.
    to.player().wasInvited = true;
    to.reply(Fields().flag(true));
    for (const int award : invitationAwards(to, ForBeingInvited)) {
        give(to, to.world.tables.wares("InviteAward", award, "EncorageItem"));
    }
}

Fields goalOf(Session& to, int award) {
    return Fields().int32(to.world.tables.number("InviteAward", award, "InviteNum"));
}

void takeInvitationAward(Session& to, Request& in) {
    const int award = in.int32();
    // The id comes from the request. Awards for being invited are rejected here too, since
    // `enterFriendsCode` hands those out.
    if (std::ranges::count(invitationAwards(to, ForInviting), award) == 0) {
        throw Malformed("there is no award " + std::to_string(award));
    }
    const Fields goal = goalOf(to, award);
    if (!hasEarned(to, award)) return to.refuse(goal, tip::notYet);
    // The insertion both tests and marks the award. It has to follow the check of `hasEarned`;
    // otherwise asking too early would mark the award as taken, and the player could no longer get
    // it.
    if (!to.player().takenInvitationAwards.insert(award).second) return to.refuse(goal, tip::takenAlready);
    to.reply(Fields(goal).flag(true));
    give(to, to.world.tables.wares("InviteAward", award, "EncorageItem"));
}

/// The gifts by code. A player can use each code once, and gets the gift by mail.
const std::map<std::string, Letter> kGiftCodes{
    {"LAMPLIGHT", {.text = "灯油费。省着点用。", .ware = {Kind::Item, item::coin, 8888}}},
    {"RABBIT", {.text = "兔子说，这不是它卖的。", .ware = {Kind::Item, 30013602, 1}}}};

void exchangeGift(Session& to, Request& in) {
    const std::string code = in.text();
    const auto gift = kGiftCodes.find(code);
    if (gift == kGiftCodes.end()) return to.refuse(tip::codeWrong);
    // Only codes found in `kGiftCodes` get this far, so `usedCodes` isn't filled with wrong
    // guesses. The match is exact, so the case of the letters matters.
    if (!to.player().usedCodes.insert(code).second) return to.refuse(tip::takenAlready);
    to.reply(Fields().flag(true));
    sendLetter(to, gift->second);
}

}  // namespace

Answers codeAnswers() {
    return {{{11901, "KeyCode"}, enterFriendsCode},
            {{11903, "KeyCodeRewardReceive"},
             takeInvitationAward,
             false,
             [](Session& to, Request& in) { return goalOf(to, in.int32()); }},
            {{11921, "SetUpView"}, [](Session& to, Request&) { viewInvitations(to); }},
            {{11953, "GiftExchange"}, exchangeGift}};
}

}  // namespace practice
