/*
 * Fills a gallery page with popups, layers that cover the screen, and a table that turns its
 * pages. FramePopup is opened through LoadingLayer, like the game's own screens, and picks its
 * frame in init(). Pages is both the node that holds the table and the data source that the table
 * asks for its cells. The buttons and the table meet in adjustScrollView, and the table reports
 * the page back through say().
 */
#include "Component/Layout.h"
#include "Component/RZTableView.h"
#include "Utils/Resources.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZGMessageMarkLayer.h"
#include "Views/start/PromptLayer.h"
#include "engine/actions/Actions.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

namespace {

/// A popup with one of the frames that the game has.
class FramePopup : public RZBaseLayer {
public:
    enum Frame { Large, Small, None };

    static LoadingData* opener(Frame frame, std::string text) {
        return LoadingData::create({.name = "FramePopup", .view = makeScreen<FramePopup>(frame, std::move(text))});
    }
    FramePopup(Frame frame, std::string text) : frame_(frame), text_(std::move(text)) {}

    // Large uses the base class's usual frame, None goes without one, and Small is what remains:
    // it changes the way the popup leaves and passes its own background.
    bool init() override {
        if (frame_ == Large) return RZBaseLayer::init("大窗口");
        if (frame_ == None) return initnone();
        leaveAnimation_ = Leaving::Tumbles;
        return RZBaseLayer::init(Sprite::create(getResourcePath("uipng/confirm_dialog_bg.png")), "小窗口", true);
    }
    void build() override {
        // The close button stands for a frame here: the text is black on a frame that has one, and
        // white without it.
        Layout(background_.get()).text(text_, {0.5f, 0.5f}, {.color = closeButton_ ? kBlack : kWhite});
    }
    // A popup without a close button leaves at a touch anywhere. The others are left to the base
    // class.
    void onTouchEnded(Touch& touch) override {
        RZBaseLayer::onTouchEnded(touch);
        if (!closeButton_) doLeave(1);
    }

private:
    Frame frame_;
    std::string text_;
};

/// Five pages with a thing to tap, and the buttons that turn them.
class Pages : public Node, public TableViewDataSource {
public:
    // The order matters: the table's callback writes to number_, so the label has to exist before
    // adjustScrollView moves to the first page at the end.
    bool init(GalleryPage* page) {
        constexpr float kWidth = 0.6f;
        const Size size{page->getContentSize().width, page->getContentSize().height * 0.2f};
        pageSize_ = {size.width * kWidth, size.height};
        // The table counts pages from 0, the label from 1.
        table_ = RZTableView::create(this, pageSize_, [this](RZTableView*, int number) { say(number + 1); });
        // Moves the table by half its size, so its middle is at this node's origin and thus in the
        // middle of the cell.
        table_->setPosition(-pageSize_.width / 2, -pageSize_.height / 2);
        table_->setActionFunc([](Sprite* item) { item->setRotation(item->getRotation() + 30); });
        addChild(table_.get());

        // Makes a callback that goes one page back or forward from the page that is current when
        // the button is tapped. The direction is copied into it, since the parameter is gone by
        // then.
        const auto turn = [this](int way) {
            return [this, way] { table_->adjustScrollView(table_->getCurPage() + way, false); };
        };
        RZControlButton* previous = createStrokeButton({.frame = "btn_return.png"}, {this, turn(-1)});
        RZControlButton* next = createStrokeButton({.frame = "btn_return.png"}, {this, turn(1)});
        // Both buttons use the same picture, so the one for the next page is mirrored.
        next->setScaleX(-1);
        for (RZControlButton* button : {previous, next}) {
            // The table reaches 0.3 of the width to either side of the middle, so buttons at 0.4
            // stand beside it.
            button->setPosition(size.width * (button == next ? 0.4f : -0.4f), 0);
            addChild(button);
        }
        table_->setPageButton(previous, next);
        number_ = Label::create("", kTextFont, scaledFontSize(25));
        number_->setPosition(0, -size.height * 0.4f);
        addChild(number_.get());
        table_->adjustScrollView(0, false);
        return true;
    }

    // Must agree with the count of pictures in cellAtIndex, which uses the index without a check,
    // and with the total that say() writes.
    int numberOfCells(TableView*) override { return 5; }
    // A cell is as large as the table's window, so one cell makes one page.
    Size cellSizeForIndex(TableView*, int) override { return pageSize_; }
    TableViewCell* cellAtIndex(TableView*, int index) override {
        static constexpr const char* kItems[] = {"item1101.png", "item1201.png", "item1301.png", "item1401.png",
                                                 "item1501.png"};
        TableViewCell* cell = TableViewCell::create();
        cell->setContentSize(pageSize_);
        Layout(cell).picture(kItems[index], {0.5f, 0.55f})->setTag(index);
        return cell;
    }

private:
    void say(int number) { number_->setString(std::to_string(number) + " / 5"); }

    Size pageSize_;
    Ref<RZTableView> table_;
    Ref<Label> number_;
};

/// Puts a layer over everything for a second.
void showForAWhile(GalleryPage& page, Node* layer) {
    // The page holds the layer from here on. The action that removes it runs on the layer itself,
    // so it can't outlive it.
    page.addChild(layer, 1000);
    layer->runAction(Sequence::create(DelayTime::create(1), CallFunc::create([layer] { layer->removeFromParent(); })));
}

}  // namespace

GalleryShelf screensShelf() {
    return {"Screens", [](GalleryPage& page) {
                page.setCells(2, 0.1f);
                // The title stands on the button, so the caption above it is left empty.
                const auto add = [&page](const char* title, const std::function<void()>& open) {
                    page.showButton("", {.title = title, .stretch = 5}, open);
                };
                add("大窗口",
                    [&page] { LoadingLayer::showLayer(FramePopup::opener(FramePopup::Large, "会缩小"), &page); });
                add("小窗口",
                    [&page] { LoadingLayer::showLayer(FramePopup::opener(FramePopup::Small, "会掉下去"), &page); });
                add("无窗口",
                    [&page] { LoadingLayer::showLayer(FramePopup::opener(FramePopup::None, "点一下就关闭"), &page); });
                add("排队", [] {
                    // The three popups are pushed in one go, without waiting for the one before to
                    // close. This shows how LoadingLayer deals with several at once.
                    for (const char* text : {"第一个", "第二个", "第三个"}) {
                        LoadingLayer::pushLayer(FramePopup::opener(FramePopup::Small, text), true);
                    }
                });
                add("提示", [&page] {
                    auto* prompt = PromptLayer::create();
                    prompt->setInfo("正在登陆游戏...");
                    showForAWhile(page, prompt);
                });
                add("遮罩", [&page] { showForAWhile(page, RZGMessageMarkLayer::create()); });
                page.setCells(1, 0.3f);
                // createObject passes the page on to init(), which needs its size to measure the
                // table and to place the buttons.
                page.show("pages", createObject<Pages>(&page));
            }};
}
