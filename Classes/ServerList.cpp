/*
 * Shows the servers as one table over a dimmed layer and reports the player's choice once. Both
 * lists are joined into rows from the bottom up, and the table asks for their number, size and
 * content by index. A tap on an open server or beside the table ends in close, which removes the
 * layer and then runs the callback.
 */
#include "ServerList.h"

#include "Data/Tips.h"
#include "Utils/FontSizes.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/Label.h"

#include <utility>

using engine::Label;
using engine::Size;
using engine::Sprite;
using engine::TableView;
using engine::TableViewCell;

namespace {
constexpr int kAllServers = 502060, kRecentServers = 502061;
constexpr engine::Color kOpen{0, 255, 0}, kClosed{166, 166, 166};
}  // namespace

ServerList* ServerList::create(const Servers& all, const Servers& recent, Closed closed) {
    return engine::createObject<ServerList>(all, recent, std::move(closed));
}

bool ServerList::init(const Servers& all, const Servers& recent, Closed closed) {
    if (!initWithColor(engine::kBlack, 100)) return false;
    closed_ = std::move(closed);
    // The order matters: later rows stand higher, so the recent servers end up on top.
    addRows(all, kAllServers);
    addRows(recent, kRecentServers);

    const auto [width, height] = getContentSize();
    // The list is as high as ten plain rows: in a layer of 640 x 960, a row is 320 x 48 and the
    // list 480 high.
    rowSize_ = {width * 0.5f, height * 0.05f};
    const Size listSize{rowSize_.width, height * 0.5f};
    auto* background = engine::NineSliceSprite::createWithSpriteFrameName("serverlist_bg.png");
    background->setPreferredSize(listSize);
    background->setPosition(width / 2, height / 2);
    addChild(background);

    table_ = TableView::create(this, listSize);
    table_->setTableDelegate(this);
    table_->setPosition((width - listSize.width) / 2, (height - listSize.height) / 2);
    addChild(table_.get());

    setTouchEnabled(true);
    return true;
}

void ServerList::addRows(const Servers& servers, int headerTip) {
    if (servers.empty()) return;
    for (const auto& server : servers) rows_.push_back({server, {}});
    // The last row added is the topmost of its group, so it carries the header. An empty group
    // returned earlier, because back() needs a row.
    rows_.back().header = "------" + getLanguageText(headerTip) + "----";
}

bool ServerList::onTouchBegan(engine::Touch& touch) {
    if (!table_->coversPoint(touch.getLocation())) close({});
    return true;
}

void ServerList::close(const std::optional<RZ::RZServiceListData>& chosen) {
    // Removing the layer may release its last reference, so this one keeps closed_ alive until the
    // callback has returned.
    const engine::Ref<ServerList> keeper(this);
    removeFromParent();
    // The callback is cleared before it runs, so a second close can't report again.
    if (closed_) std::exchange(closed_, nullptr)(chosen);
}

int ServerList::numberOfCells(TableView*) {
    return static_cast<int>(rows_.size());
}

Size ServerList::cellSizeForIndex(TableView*, int index) {
    return {rowSize_.width, rowSize_.height * (rows_[index].header.empty() ? 1 : 2)};
}

TableViewCell* ServerList::cellAtIndex(TableView* table, int index) {
    TableViewCell* cell = table->dequeueCell();
    if (!cell) cell = TableViewCell::create();
    // A reused cell still holds the nodes of its former row.
    cell->removeAllChildren();

    const auto& [server, header] = rows_[index];
    const auto add = [&](engine::Node* node, float x, float y) {
        node->setPosition(rowSize_.width * x, rowSize_.height * y);
        cell->addChild(node);
    };
    // A row with a header is two rows high: the server fills the lower half, and the header is
    // centred in the upper one at 1.5.
    if (!header.empty()) add(Label::create(header, "Arial", fontSize30()), 0.5f, 1.5f);
    add(Sprite::createWithSpriteFrameName("servername_bg.png"), 0.5f, 0.5f);
    auto* name = Label::create(server.serviceName, "Arial", fontSize25());
    name->setColor(server.isEnable ? kOpen : kClosed);
    add(name, 0.5f, 0.5f);
    add(Sprite::createWithSpriteFrameName(formatString("serverstatus_%d.png", server.isEnable)), 0.8f, 0.5f);
    return cell;
}

void ServerList::cellTouched(TableView*, TableViewCell* cell) {
    const RZ::RZServiceListData server = rows_[cell->getIndex()].server;
    if (!server.isEnable) {
        engine::log("该服务器不可用");
        return;
    }
    close(server);
}
