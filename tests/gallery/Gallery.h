#pragma once

#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"

#include <functional>
#include <string>
#include <vector>

/// The gallery shows everything that screens are made of, for people to look at and to try out. Its first page has a
/// button for each shelf. A shelf is a page with things of one kind.
///
/// To show something new, add it to one of the shelves, in the shelf's file.
struct GalleryShelf {
    std::string title;
    std::function<void(class GalleryPage& page)> fill;
};

GalleryShelf awardsShelf();
GalleryShelf barsShelf();
GalleryShelf battleShelf();
GalleryShelf buttonsShelf();
GalleryShelf cardListShelf();
GalleryShelf cardsShelf();
GalleryShelf detailsShelf();
GalleryShelf dialogsShelf();
GalleryShelf forgeShelf();
GalleryShelf heroesShelf();
GalleryShelf listsShelf();
GalleryShelf ringsShelf();
GalleryShelf effectsShelf();
GalleryShelf screensShelf();
GalleryShelf thingsShelf();

inline std::vector<GalleryShelf> galleryShelves() {
    return {
        buttonsShelf(),   //
        thingsShelf(),    //
        barsShelf(),      //
        listsShelf(),     //
        heroesShelf(),    //
        cardsShelf(),     //
        cardListShelf(),  //
        ringsShelf(),     //
        effectsShelf(),   //
        detailsShelf(),   //
        battleShelf(),    //
        forgeShelf(),     //
        dialogsShelf(),   //
        awardsShelf(),    //
        screensShelf(),   //
    };
}

struct LoadingGalleryData {
    static LoadingData* create();
};

/// The page of one shelf.
class GalleryPage : public RZBaseScene {
public:
    explicit GalleryPage(GalleryShelf shelf) : shelf_(std::move(shelf)) {}
    bool init() override { return RZBaseScene::initNoneBottom(shelf_.title); }
    void build() override { shelf_.fill(*this); }

    /// Puts a thing and its caption into the next cell.
    void show(const std::string& caption, engine::Node* thing);
    RZControlButton* showButton(const std::string& caption, const ButtonStyle& style,
                                const std::function<void()>& pressed = {});
    /// Sets the count of cells in a row, and their height as a fraction of the page's height. Applies from the next row
    /// on.
    void setCells(int columns, float height);

private:
    void goHome() override { LoadingLayer::replaceScene(LoadingGalleryData::create()); }

    GalleryShelf shelf_;
    int columns_ = 2;
    float height_ = 0.1f;
    int column_ = 0;
    float top_ = 0.87f;  ///< the upper edge of the row, as a fraction of the page's height
};
