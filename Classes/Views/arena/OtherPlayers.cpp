#include "Views/arena/OtherPlayers.h"

#include "Protocol/ChoosePVPTargetRequest.h"
#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/ReadyToFightResponse.h"
#include "Protocol/WatchTeamRequest.h"
#include "Protocol/WatchTeamResponse.h"
#include "Socket/SocketHub.h"
#include "Views/battle/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/Closing.h"
#include "Views/framework/LoadingLayer.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace {

/// Gets every fight that the server sends, and passes it to the page on which it opens.
class Fights : public RZ::RZMessageDelegate {
public:
    /// This object registers before the game starts, even before the player's state, which stores nothing of a fight.
    /// So `isAsked` still counts the question that a message ends.
    Fights() { RZ::registDelegate(this); }

    void add(RZBaseLayer* page, FightHost host) { hosts_.push_back({page, std::move(host)}); }
    void setAsker(RZBaseLayer* page) { asker_ = page; }
    bool isAskerShown() const { return asker_.get() && asker_.get()->isRunning(); }

private:
    struct Entry {
        engine::WeakRef<RZBaseLayer> page;
        FightHost host;
    };

    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* message) override {
        const FightHost* host = getHost();
        if (!host) return;
        if (const auto* offer = dynamic_cast<const RZ::ReadyToPVPResponse*>(message)) host->offer(*offer);
        if (const auto* battle = dynamic_cast<const RZ::ReadyToFightResponse*>(message)) open(*battle, *host);
        const auto* choice = dynamic_cast<const RZ::ChoosePVPTargetResponse*>(message);
        if (choice && !choice->isSuccess) host->refuse(choice->errorUnit);
    }

    /// The page that is waiting for a fight. If none is, the lowest page: on the road, that is the map.
    const FightHost* getHost() {
        std::erase_if(hosts_, [](const Entry& each) { return !each.page.get(); });
        if (hosts_.empty()) return nullptr;
        const auto asker = std::ranges::find(hosts_, asker_.get(), [](const Entry& each) { return each.page.get(); });
        return isAsked(kMeeting) && asker != hosts_.end() ? &asker->host : &hosts_.front().host;
    }

    void open(const RZ::ReadyToFightResponse& announced, const FightHost& host) {
        std::erase_if(battles_, [](const auto& each) { return !each.get() || each.get()->isOver; });
        // The server may announce a battle twice. But the player may also choose the same rival again.
        const auto isRepeated = [&](const auto& each) { return each.get()->isAnnouncedBy(announced); };
        if (!isAsked(kMeeting) && std::ranges::any_of(battles_, isRepeated)) return;
        const auto battle = RZFightReadyUserData::create();
        battle->putDataWithMessage(announced);
        battles_.emplace_back(battle.get());
        host.open(LoadingFightData::create(battle));
    }

    std::vector<Entry> hosts_;  // in the order in which the pages have opened
    engine::WeakRef<RZBaseLayer> asker_;
    std::vector<engine::WeakRef<RZFightReadyUserData>> battles_;  // those that aren't over
};

Fights fights;

}  // namespace

void askForFight(RZBaseLayer* page, const RZ::RZClientRequest& request, Question question) {
    fights.setAsker(page);
    question.key = kMeeting;
    question.answers.emplace_back([](const RZ::ReadyToPVPResponse&) {});
    question.answers.emplace_back([](const RZ::ReadyToFightResponse&) {});
    question.answers.emplace_back(kRefusedByNotice);
    askServer(request, std::move(question), page);
}

void chooseRival(int pvpType, const std::string& rival, const RZQueueUserData& team, FightStrength strength,
                 const std::string& avengeId) {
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
    fights.add(page, std::move(host));
}

void hostFights(RZBaseLayer* page, FightKindsEnum kinds, std::function<void()> onOver) {
    const auto offer = [page, kinds](const RZ::ReadyToPVPResponse& rivals) {
        const auto record = RZPVPRivalUserData::create();
        record->putDataWithMessage(rivals);
        LoadingLayer::showLayer(LoadingFightAgainstData::create(record, kinds), page);
    };
    const auto open = [page, onOver = std::move(onOver)](LoadingData* battle) {
        if (onOver) battle->closeFunc = whileAlive(page, [onOver](int) { onOver(); });
        LoadingLayer::pushScene(battle);
    };
    const auto refuse = [](const RZ::ErrorOperationUnit& reason) {
        RZTipHelper::ShowErrorMessageUnit(reason, LoadingLayer::getTopScene());
    };
    hostFights(page, {offer, open, refuse});
}

bool hasTurnedAway() {
    return isAsked(kMeeting) && !fights.isAskerShown();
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
