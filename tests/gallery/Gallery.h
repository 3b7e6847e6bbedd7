#pragma once

#include "Views/framework/RZBaseScene.h"

#include <functional>
#include <string>
#include <vector>

/// Everything that screens are made of, to look at and to play with: a page with a button for each shelf, and a page
/// for each shelf.
///
/// How to show something new: put it on a shelf, in its file's list of things.
struct GalleryShelf {
    std::string title;
    std::function<void(class GalleryPage& page)> fill;
};

GalleryShelf barsShelf();
GalleryShelf buttonsShelf();
GalleryShelf dialogsShelf();
GalleryShelf effectsShelf();
GalleryShelf screensShelf();
GalleryShelf thingsShelf();

inline std::vector<GalleryShelf> galleryShelves() {
    return {buttonsShelf(), thingsShelf(), barsShelf(), dialogsShelf(), effectsShelf(), screensShelf()};
}

struct LoadingGalleryData {
    static LoadingData* create();
};

/// The page of one shelf. Its opener's data type is the shelf's place in the list.
class GalleryPage : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::initNoneBottom(""); }
    void setUserData(void* data) override;

    /// Puts a thing and its caption into the next cell.
    void show(const std::string& caption, engine::Node* thing);
    RZControlButton* showButton(const std::string& caption, const ButtonStyle& style,
                                const std::function<void()>& pressed = {});
    /// From the next row on, there are so many cells side by side; their height is a fraction of the page's.
    void setCells(int columns, float height);

private:
    int columns_ = 2;
    float height_ = 0.1f;
    int column_ = 0;
    float top_ = 0.87f;  ///< of the row, below the page's bar
};
