/*
 * Builds a page from two entries of the language table, a title and a text in the middle. The
 * opener loads one sprite sheet and sends no request, so this page doesn't wait for an answer from
 * the server.
 */
#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/Openers.h"

namespace {

constexpr int kSceneTag = 607;
constexpr int kTitle = 500020, kText = 501701;

/// The tea house, a chat that isn't open yet: shows only a text.
class RZDiscussLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom(getLanguageText(kTitle)); }
    void build() override { Layout(background_.get()).text(getLanguageText(kText), {0.5f, 0.5f}, {.size = 40}); }
};

}  // namespace

LoadingData* LoadingDiscussData::create() {
    return LoadingData::create({.name = "LoadingDiscussData",
                                .units = {spriteSheet("ui-common")},
                                .view = makeScreen<RZDiscussLayer>(),
                                .sceneTag = kSceneTag});
}
