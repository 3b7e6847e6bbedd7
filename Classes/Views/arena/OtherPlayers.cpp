#include "Views/arena/OtherPlayers.h"

#include "Protocol/ChoosePVPTargetRequest.h"
#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Protocol/WatchTeamRequest.h"
#include "Protocol/WatchTeamResponse.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"

#include <algorithm>
#include <typeindex>
#include <utility>
#include <vector>

namespace {

struct Host {
    engine::WeakRef<RZBaseLayer> page;
    FightHost fights;
};
std::vector<Host> hosts;                     // in the order in which the pages have opened
std::type_index askingClass = typeid(void);  // the class of the page that has sent the latest request for a fight

/// The page that has sent the latest request for a fight. If the player has left it and opened it again, the new one.
const Host* findAsker() {
    std::erase_if(hosts, [](const Host& each) { return !each.page.get(); });
    const auto found = std::find_if(hosts.rbegin(), hosts.rend(), [](const Host& each) {
        const RZBaseLayer& page = *each.page.get();
        return askingClass == typeid(page);
    });
    return found == hosts.rend() ? nullptr : &*found;
}

}  // namespace

const FightHost* getFightHost() {
    const Host* asker = findAsker();
    if (asker && isAsked(kMeeting)) return &asker->fights;
    return hosts.empty() ? nullptr : &hosts.front().fights;
}

void askForFight(RZBaseLayer* page, const RZ::RZClientRequest& request, Question question) {
    askingClass = typeid(*page);
    question.key = kMeeting;
    question.answers.emplace_back([](const RZ::ReadyToPVPResponse&) {});
    question.answers.emplace_back([](const RZ::ReadyToFightResponse&) {});
    question.answers.emplace_back(kRefusedByNotice);
    askServer(request, std::move(question), page);
}

void chooseRival(int pvpType, const std::string& rival, const RZQueueUserData& team, FightStrength strength,
                 const std::string& avengeId) {
    // The page that has asked earlier has closed, so this fight isn't meant for it, even if it opens again.
    if (!findAsker()) askingClass = typeid(void);
    askServer(RZ::ChoosePVPTargetRequest{.pvpType = static_cast<std::uint8_t>(pvpType),
                                         .rivalGuid = rival,
                                         .queueGuid = team.guid,
                                         .fightKind = static_cast<std::uint8_t>(strength),
                                         .avengeId = avengeId},
              {.key = kMeeting,
               .answers = {[](const RZ::ChoosePVPTargetResponse& choice) { return !choice.isSuccess; },
                           [](const RZ::ReadyToFightResponse&) {}, kRefusedByNotice},
               .holdsPage = true});
}

void hostFights(RZBaseLayer* page, FightHost host) {
    hosts.push_back({page, std::move(host)});
}

void hostFights(RZBaseLayer* page, FightKindsEnum kinds, std::function<void()> onOver) {
    const auto offer = [page, kinds](const engine::Ref<RZPVPRivalUserData>& rivals) {
        LoadingLayer::showLayer(LoadingFightAgainstData::create(rivals, kinds), page);
    };
    const auto open = [page, onOver = std::move(onOver)](LoadingData* battle) {
        if (onOver) battle->closeFunc = whileAlive(page, [onOver](int) { onOver(); });
        LoadingLayer::pushScene(battle);
    };
    const auto refuse = [](const RZ::ErrorOperationUnit& reason) {
        RZTipHelper::ShowErrorMessageUnit(reason, LoadingLayer::getTopScene());
    };
    hostFights(page, {offer, refuse, open});
}

bool hasTurnedAway() {
    const Host* asker = findAsker();
    return isAsked(kMeeting) && !(asker && asker->page.get()->isRunning());
}

void watchTeam(RZBaseLayer* page, const std::string& roleId) {
    const auto show = [page](const RZ::WatchTeamResponse& team) {
        if (!page->isRunning()) return;
        RZ::Records<RZCardUserData> cards;
        for (const RZ::CardData& each : team.cardDatass) {
            cards.push_back(RZCardUserData::createFromRow(each.cardId));
            cards.back()->level = each.lvl;
        }
        LoadingLayer::showSingleLayer(LoadingRecruitCardData::create(std::move(cards)), page);
    };
    askServer(RZ::WatchTeamRequest{roleId}, {.key = kWatching, .answers = {show, kRefusedByNotice}}, page);
}

void addHeads(const Layout& row, const RZ::Records<RZCardUserData>& team, const HeadsLook& look) {
    const auto count = std::min(team.size(), static_cast<std::size_t>(look.most));
    float x = look.at.x;
    for (std::size_t i = 0; i < count; ++i) {
        auto* head = engine::Sprite::create(team[i]->getHeadIco());
        row.add(head, {x, look.at.y}, {0.5f, 0});
        const float width = row.widthOf(head);
        // The row begins at the middle of the first portrait (`at`), so only half of that portrait needs space.
        const float room = (look.end - look.at.x) / (static_cast<float>(count) - 0.5f);
        const float scale = width > room ? room / width : 1;
        head->setScale(scale);
        const Layout picture(head);
        picture.plate("card_unknownbox.png", {1, 1}, {0.5f, 0.5f});
        if (look.showRarity) {
            picture.picture(team[i]->getCardRarityName(), {1, 0}, {1, 0})->setScale(0.3f);
        }
        x += width * (scale + 0.01f);
    }
}
