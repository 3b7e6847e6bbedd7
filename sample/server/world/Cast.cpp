/*
 * Makes up the rivals from the card table and composes an earlier boss fight from them and the
 * player.
 */
#include "sample/server/world/Cards.h"
#include "sample/server/world/World.h"

// The other players, whom the server makes up.

namespace practice {

std::vector<int> recruitsIn(Tables& tables) {
    std::vector<int> recruits = tables.ids("CardPropInfo");
    std::erase_if(recruits, [&](int id) {
        const engine::Value& row = tables.row("CardPropInfo", id);
        return row["CardUsage"].asInt() != 1 || row["Quality"].asInt() < 3;
    });
    return recruits;
}

std::vector<Rival> makeRivals(Tables& tables) {
    constexpr std::array kNames{"不灭的灯匠", "第七个骑士", "怕黑的龙骑", "左撇子剑圣", "沉默的女巫", "提灯的主教",
                                "欠钱的公爵", "晚归的船长", "独行的猎魔", "爱笑的刺客", "无名的守卫", "迷路的将军",
                                "守夜的更夫", "赶路的郎中", "不睡的诗人", "扫烟囱的狐", "晚到的邮差", "借火的学徒"};
    constexpr int kStrongest = 44, kPoints = 180;
    const std::vector<int> recruits = recruitsIn(tables);
    // The generator keeps its default seed, so the same tables give the same cast each time.
    // recruits must not be empty, as its size is the divisor below.
    std::mt19937 dice;
    std::vector<Rival> cast;
    for (int i = 0; i < std::ssize(kNames); ++i) {
        // Level and score fall along the list: the first rival has level 44 and 3240 points, the
        // last level 10 and 180.
        cast.push_back({.id = "rival-" + std::to_string(i + 1),
                        .name = kNames[i],
                        .card = recruits[dice() % recruits.size()],
                        .level = kStrongest - 2 * i,
                        .score = (static_cast<int>(std::ssize(kNames)) - i) * kPoints});
    }
    return cast;
}

// The cast needs at least nine rivals.
BossVisit formerVisit(const std::vector<Rival>& cast, const Player& player) {
    constexpr int kTook = 754, kFighters = 9, kLeast = 21400;
    BossVisit visit{.state = BossVisit::Killed, .seconds = kTook, .killer = cast[3].name};
    for (int i = 0; i < kFighters; ++i) visit.fighters.push_back({cast[i], kLeast + (kFighters - i) * 9370});
    // The rivals' numbers run from 105730 down to 30770. The player's 99800 would come second, but
    // is added last, so the list isn't sorted.
    visit.fighters.push_back({{.id = player.guid, .name = player.name}, kLeast + 78400});
    return visit;
}

}  // namespace practice
