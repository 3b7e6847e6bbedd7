/*
 * Makes the gallery's menu and lays out the pages behind it. A tap on a shelf's button pushes a
 * GalleryPage, whose build() calls the shelf's fill function. That function calls setCells, show
 * and showButton, which place things from left to right and from top to bottom, with column_ and
 * top_ marking the next free cell.
 */
#include "tests/gallery/Gallery.h"

#include "Component/Layout.h"
#include "Utils/Fonts.h"

using engine::Label;
using engine::Size;

namespace {

LoadingData* pageOpener(GalleryShelf shelf) {
    return LoadingData::create({.name = "GalleryPage",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<GalleryPage>(std::move(shelf))});
}

class GalleryMenu : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("Gallery"); }

    void build() override {
        const Layout page(background_.get());
        const Size size = background_->getContentSize();
        int place = 0;
        for (const GalleryShelf& shelf : galleryShelves()) {
            // Two buttons stand in a row: places 0 and 1 are at height 0.8, places 2 and 3 at
            // 0.71. Fifteen shelves make eight rows, and the last is at 0.17.
            page.add(
                createButton({.title = shelf.title, .fontSize = 30, .size = {size.width * 0.4f, size.height * 0.07f}},
                             [shelf] { LoadingLayer::pushScene(pageOpener(shelf)); }),
                {place % 2 ? 0.73f : 0.27f, 0.8f - 0.09f * static_cast<float>(place / 2)});
            ++place;
        }
    }
    void goHome() override {}
};

}  // namespace

LoadingData* LoadingGalleryData::create() {
    return LoadingData::create(
        {.name = "LoadingGalleryData", .units = {spriteSheet("ui-common")}, .view = makeScreen<GalleryMenu>()});
}

void GalleryPage::setCells(int columns, float height) {
    // A row that is only partly filled is closed first, by its old height, so this must come
    // before height_ changes. After a full row column_ is 0 already, and top_ stays.
    if (std::exchange(column_, 0) > 0) top_ -= height_;
    columns_ = columns;
    height_ = height;
}

void GalleryPage::show(const std::string& caption, engine::Node* thing) {
    const Size page = background_->getContentSize();
    const float x = page.width * (static_cast<float>(column_) + 0.5f) / static_cast<float>(columns_);
    const float bottom = top_ - height_;
    auto* label = Label::create(caption, kTextFont, scaledFontSize(18));
    label->setPosition(x, page.height * top_ - label->getContentSize().height / 2);
    background_->addChild(label);
    thing->setPosition(x, page.height * (bottom + top_ - 0.02f) / 2);
    background_->addChild(thing);
    if (++column_ < columns_) return;
    column_ = 0;
    top_ = bottom;
}

RZControlButton* GalleryPage::showButton(const std::string& caption, const ButtonStyle& style,
                                         const std::function<void()>& pressed) {
    // The wrapper is needed because calling an empty std::function throws, and pressed is empty by
    // default.
    auto* button = createStrokeButton(style, {this, [pressed] {
                                                  if (pressed) pressed();
                                              }});
    show(caption, button);
    return button;
}
