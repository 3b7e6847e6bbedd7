#include "tests/gallery/Gallery.h"

#include "Utils/FontSizes.h"
#include "Views/framework/LoadingLayer.h"

using engine::ControlButton;
using engine::Label;
using engine::NineSliceSprite;
using engine::Size;

namespace {

struct LoadingGalleryPageData {
    static LoadingData* create(int shelf) {
        LoadingData* opener = LoadingData::create({.name = "LoadingGalleryPageData",
                                                   .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                                   .view = makeScreen<GalleryPage>});
        opener->dataType = shelf;
        return opener;
    }
};

class GalleryMenu : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("Gallery"); }

    void setUserData(void*) override {
        const Size size = background_->getContentSize();
        int tag = 100;
        for (const GalleryShelf& shelf : galleryShelves()) {
            auto* button = ControlButton::create(Label::create(shelf.title, "Arial", fontSize30()),
                                                 NineSliceSprite::createWithSpriteFrameName("btn_bg.png"));
            button->setPreferredSize({size.width * 0.6f, size.height * 0.07f});
            button->setPosition(size.width / 2, size.height * (0.8f - 0.09f * static_cast<float>(tag - 100)));
            button->setTag(tag++);
            button->addTarget([this](auto* sender, auto event) { touchAction(sender, event); },
                              engine::ControlEvent::TouchUpInside);
            background_->addChild(button);
        }
    }
    void itemPressed(engine::Node* sender) override {
        if (sender->getTag() >= 100) LoadingLayer::pushScene(LoadingGalleryPageData::create(sender->getTag() - 100));
    }
};

}  // namespace

LoadingData* LoadingGalleryData::create() {
    return LoadingData::create(
        {.name = "LoadingGalleryData", .units = {spriteSheet("ui-common")}, .view = makeScreen<GalleryMenu>});
}

void GalleryPage::setUserData(void*) {
    const GalleryShelf shelf = galleryShelves().at(static_cast<std::size_t>(getLoadingData()->dataType));
    titleLabel_->setString(shelf.title);
    shelf.fill(*this);
}

void GalleryPage::setCells(int columns, float height) {
    if (std::exchange(column_, 0) > 0) top_ -= height_;
    columns_ = columns;
    height_ = height;
}

void GalleryPage::show(const std::string& caption, engine::Node* thing) {
    const Size page = background_->getContentSize();
    const float x = page.width * (static_cast<float>(column_) + 0.5f) / static_cast<float>(columns_);
    const float bottom = top_ - height_;
    auto* label = Label::create(caption, "Arial", fontSize18());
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
    auto* button = createStrokeButton(style, {this, [pressed] {
                                                  if (pressed) pressed();
                                              }});
    show(caption, button);
    return button;
}
