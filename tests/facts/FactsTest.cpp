#include "tests/facts/FactsTest.h"

#include "Utils/Text.h"

#include <algorithm>
#include <cmath>

namespace {

using Sights = std::vector<host::VisibleThing>;

Sights lookAtPage() {
    Sights seen = host::listVisible();
    std::erase_if(seen, [](const host::VisibleThing& each) { return each.isCovered || each.name.empty(); });
    return seen;
}

/// Whether `each` is in the same line as `other`, and to its right or on top of it.
bool isBeside(const host::VisibleThing& each, const host::VisibleThing& other) {
    constexpr float kPixels = 8;
    return each.centre.x > other.centre.x - 1 && std::abs(each.centre.y - other.centre.y) < kPixels;
}

/// Finds the next thing to the right of `before`. Returns it if it has this name, otherwise null. Skips pictures with
/// other names, because they belong to the background.
const host::VisibleThing* findNext(const Sights& seen, const host::VisibleThing& before, const std::string& name) {
    const host::VisibleThing* next = nullptr;
    for (const host::VisibleThing& each : seen) {
        const bool counts = each.name == name || !each.name.ends_with(".png");
        if (counts && &each != &before && isBeside(each, before) && (!next || each.centre.x < next->centre.x))
            next = &each;
    }
    return next && next->name == name ? next : nullptr;
}

bool reads(const Sights& seen, const std::vector<std::string>& names) {
    return std::ranges::any_of(seen, [&](const host::VisibleThing& first) {
        if (first.name != names.front()) return false;
        const host::VisibleThing* last = &first;
        for (std::size_t i = 1; last && i < names.size(); ++i) last = findNext(seen, *last, names[i]);
        return last != nullptr;
    });
}

}  // namespace

TEST_P(Facts, ValuesFromTheServerShowOnTheirPage) {
    constexpr int kPatience = 5;
    const Fact& fact = GetParam();
    if (fact.popup) {
        openAlone(fact.popup());
    } else {
        if (fact.page) {
            open(fact.page());
        } else {
            goHome();
        }
    }
    play(fact.script);
    for (const std::string& row : fact.shows) {
        EXPECT_TRUE(comes([&] { return reads(lookAtPage(), splitToVector(row, '|')); }, kPatience)) << row;
    }
    const auto isDone = [&] {
        bool isSo = false;
        onServer([&](const practice::Player& player) { isSo = fact.isDone(player); });
        return isSo;
    };
    EXPECT_TRUE(!fact.isDone || comes(isDone, kPatience));
    if (HasFailure()) shoot(std::string("facts/") + fact.name);
}
