/*
 * Lists the player's letters, hands over what one carries and marks a tab's letters as read, all
 * on the same list in the player's data, so a letter whose ware was taken is missing from the next
 * listing.
 */
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"

#include <algorithm>

namespace practice {

namespace {

/// Gives the player what a letter carries, and removes the letter.
void takeAttachment(Session& to, Request& in) {
    const std::string guid = in.text();
    std::vector<Letter>& letters = to.player().letters;
    const auto letter = std::ranges::find(letters, guid, &Letter::guid);
    if (letter == letters.end() || letter->winner) return to.refuse(tip::noItem);

    // A copy, since erasing the letter invalidates the iterator while `give` still needs the ware.
    const Ware attached = letter->ware;
    // Checked before the letter is erased, so that a refused player keeps it.
    if (const int tip = whyNoRoomFor(to, {attached})) return to.refuse(tip);
    letters.erase(letter);
    to.reply(Fields().flag(true).text(guid));
    give(to, {attached});
}

void readTab(Session& to, Request& in) {
    const Tab tab{in.byte()};
    // With `|=`, letters of other tabs that were already read stay read.
    for (Letter& each : to.player().letters) each.isRead |= each.tab == tab;
}

}  // namespace

Answers mailAnswers() {
    return {{{11601, "LoadGameNoticeData"},
             [](Session& to, Request& in) {
                 // Read but not used: the reply holds the letters of all tabs.
                 in.byte();
                 to.reply(Fields().blocks16(to.player().letters, letter));
             }},
            {{11605, "TakeOutNoticeItem", message::TakeOutWarhouseResult}, takeAttachment},
            {{11607, "ReadGameNoticeData", 0}, readTab}};
}

}  // namespace practice
