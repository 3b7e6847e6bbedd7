/*
 * Shows other players' teams in two ways. `watchTeam` asks the server for a team, builds cards
 * from the answer and opens them in a popup, while `addHeads` draws a team that the caller already
 * has as a row of portraits.
 */
#include "Views/arena/OtherPlayers.h"

#include "Protocol/WatchTeamRequest.h"
#include "Protocol/WatchTeamResponse.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"

#include <algorithm>

void watchTeam(RZBaseLayer* page, const std::string& roleId) {
    const auto show = [page](const RZ::WatchTeamResponse& team) {
        // The answer may come when another scene covers the page; then no popup opens.
        if (!page->isRunning()) return;
        RZ::Records<RZCardUserData> cards;
        for (const RZ::CardData& each : team.cardDatass) {
            cards.push_back(RZCardUserData::createFromRow(each.cardId));
            // The card is created from its id alone, so the level has to be set from the answer.
            cards.back()->level = each.lvl;
        }
        LoadingLayer::showSingleLayer(LoadingRecruitCardData::create(std::move(cards)), page);
    };
    askServer(RZ::WatchTeamRequest{roleId},
              {.key = kWatching, .answers = {show, kRefusedByNotice}, .patience = kShortPatience}, page);
}

void addHeads(const Layout& row, const RZ::Records<RZCardUserData>& team, const HeadsLook& look) {
    const auto count = std::min(team.size(), static_cast<std::size_t>(look.most));
    float x = look.at.x;
    // With 5 portraits from 0.1 to 1, `room` is 0.9 / 4.5 = 0.2; a portrait 0.25 wide gets the
    // scale 0.8. An empty team never reaches the division.
    for (std::size_t i = 0; i < count; ++i) {
        auto* head = engine::Sprite::create(team[i]->getHeadIco());
        row.add(head, {x, look.at.y}, {0.5f, 0});
        const float width = row.widthOf(head);
        // The row begins at the middle of the first portrait (`at`), so only half of that portrait needs space.
        const float room = (look.end - look.at.x) / (static_cast<float>(count) - 0.5f);
        const float scale = width > room ? room / width : 1;
        head->setScale(scale);
        // Plate and rarity are placed on the portrait itself, so they shrink with it.
        const Layout picture(head);
        picture.plate("card_unknownbox.png", {1, 1}, {0.5f, 0.5f});
        if (look.showRarity) {
            picture.picture(team[i]->getCardRarityName(), {1, 0}, {1, 0})->setScale(0.3f);
        }
        x += width * (scale + 0.01f);
    }
}
