/*
 * Shows the recent servers and then all servers as rows of one list, each group under a heading.
 * init() flattens both groups into rows_, and RowList refers to a row by its index there, both for
 * drawing it and for reporting a tap. Every way out goes through close(), which hands the chosen
 * server, or nothing, to the callback given at creation.
 */
#include "Views/start/ServerList.h"

#include "Component/TouchBeside.h"
#include "Data/Tips.h"
#include "Login/RZGameLoginManager.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <utility>

namespace {
constexpr int kAllServers = 502060, kRecentServers = 502061;
constexpr engine::Color kOpen{0, 255, 0}, kClosed{166, 166, 166};
}  // namespace

ServerList* ServerList::create(const Servers& all, const Servers& recent, OnClosed onClosed) {
    return engine::createObject<ServerList>(all, recent, std::move(onClosed));
}

bool ServerList::init(const Servers& all, const Servers& recent, OnClosed onClosed) {
    if (!initWithColor(engine::kBlack, 100)) return false;
    onClosed_ = std::move(onClosed);
    addRows(recent, kRecentServers);
    addRows(all, kAllServers);

    const auto [width, height] = getContentSize();
    const engine::Size listSize{width * 0.5f, height * 0.5f};
    const Layout screen(this);
    auto* background = engine::NineSliceSprite::createWithSpriteFrameName("serverlist_bg.png");
    background->setPreferredSize(listSize);
    screen.add(background, {0.5f, 0.5f});

    background->addChild(TouchBeside::create([this] { close({}); }));

    list_ = RowList::create(listSize, height * 0.05f, [this](const Layout& row, int index) { fillRow(row, index); });
    list_->setRowTouched([this](int index) { choose(index); });
    list_->setEmptyText(getLanguageText(Tip::Nothing));
    // The rows must be complete by now, since fillRow() looks them up by index.
    list_->show(rows_.size());
    Layout(background).add(list_.get(), {0.5f, 0.5f});

    setTouchEnabled(true);
    engine::Director::shared().touchDispatcher().noteChange();
    return true;
}

void ServerList::addRows(const Servers& servers, int headerTip) {
    // An empty group gets no heading either, so a new player sees just the full list.
    if (servers.empty()) return;
    rows_.push_back({.header = "------" + getLanguageText(headerTip) + "----"});
    for (const auto& server : servers) rows_.push_back({.server = server});
}

void ServerList::close(const std::optional<RZ::RZServiceListData>& chosen) {
    // Removal from the parent may release the last other reference, and onClosed_ is still needed
    // after it.
    const engine::Ref<ServerList> keeper(this);
    removeFromParent();
    // The exchange empties onClosed_ before the call, so a second close can't report again.
    if (onClosed_) std::exchange(onClosed_, nullptr)(chosen);
}

void ServerList::fillRow(const Layout& row, int index) const {
    const auto& [header, server] = rows_[index];
    if (!header.empty()) {
        row.text(header, {0.5f, 0.5f}, {.color = engine::kWhite});
        return;
    }
    row.picture("servername_bg.png", {0.5f, 0.5f});
    const auto* lamp = row.picture(formatString("serverstatus_%d.png", server.isEnable), {0.8f, 0.5f});
    // The name is centred, so its width is twice the distance from the middle to the lamp's left
    // edge. With that edge at 0.75, the name gets 2 * (0.75 - 0.5) = 0.5 of the row.
    row.text(server.serviceName, {0.5f, 0.5f},
             {.size = 25, .color = server.isEnable ? kOpen : kClosed, .width = 2 * (row.on(lamp, {0, 0}).x - 0.5f)});
}

void ServerList::choose(int index) {
    const auto [header, server] = rows_[index];
    if (!header.empty()) return;
    // The server may have opened since the list was shown.
    const auto isOpenNow = [&sid = server.sid](const auto& each) { return each.sid == sid && each.isEnable; };
    // The row keeps the state from when the list was built, so a server that is closed there is
    // looked up by sid in the manager's current lists. If it is closed there too, the list stays
    // open.
    if (server.isEnable || std::ranges::any_of(RZ::RZGameLoginManager::getInstance().serviceLists, isOpenNow)) {
        return close(server);
    }
    engine::log("该服务器不可用");
}
