/*
 * Looks up a missing picture by its file name in a table of backgrounds, and multiplies the
 * fractions found there by the current page's size. The result therefore follows the screen
 * instead of being a fixed number of pixels.
 */
#include "Utils/MissingPictures.h"

#include "Utils/RZDirector.h"

#include <algorithm>
#include <iterator>

namespace {

/// A background picture, and its size as a fraction of the page's size.
struct Background {
    std::string_view file;
    engine::Size size;
};
// Names are compared exactly, without a folder. A fraction above 1 makes the picture larger than
// the page.
constexpr Background kBackgrounds[]{
    // Panels and pages.
    {"cardbg.png", {1, 1}},
    {"scardbg.png", {0.94f, 0.67f}},
    {"main.png", {1.2f, 1}},
    {"zone_world1.png", {1, 1}},
    {"dialog_bg.png", {0.88f, 0.31f}},
    {"dialog2_bg.png", {0.88f, 0.23f}},
    {"confirm_dialog_bg.png", {0.88f, 0.44f}},
    {"login_bg.png", {0.78f, 0.47f}},
    {"start_panel.png", {0.65f, 0.23f}},
    {"msg_panel.png", {0.9f, 0.6f}},
    {"tool_bg.png", {0.7f, 0.8f}},
    // Bars, smaller panels and buttons.
    {"main_topbar.png", {1, 0.1f}},
    {"main_bottombar.png", {1, 0.1f}},
    {"menubar_bg.png", {1, 0.13f}},
    {"menubar_bg2.png", {1, 0.13f}},
    {"topbar_bg.png", {0.73f, 0.1f}},
    {"zone_bottom_panel.png", {1, 0.18f}},
    {"zone_title_pl.png", {1, 0.1f}},
    {"tab_panel.png", {1, 0.13f}},
    {"create_bottom.png", {1, 0.02f}},
    {"pay_title.png", {0.8f, 0.13f}},
    {"content_panel.png", {0.37f, 0.44f}},
    {"btn_bg.png", {0.07f, 0.067f}},
    // Rows.
    {"cellbg.png", {0.94f, 0.18f}},
    {"sel_panel.png", {0.9f, 0.33f}},
    {"sel_panel_bar.png", {0.8f, 0.06f}},
};

}  // namespace

engine::Size sizeOfMissingPicture(const std::string& file) {
    // For "ui/main.png" the slash is at 2, so the name starts at 3. Without a slash, `npos + 1`
    // wraps to 0 and the whole text is the name.
    const std::string_view name = std::string_view(file).substr(file.rfind('/') + 1);
    const auto* background = std::ranges::find(kBackgrounds, name, &Background::file);
    if (background == std::end(kBackgrounds)) return {};
    const engine::Size page = RZDirector::sharedDirector()->getResource().contentSize;
    // On a page of 640 x 960, "main.png" with {1.2, 1} gives 768 x 960.
    return {page.width * background->size.width, page.height * background->size.height};
}
