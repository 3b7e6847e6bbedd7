#include "engine/drawing/Renderer.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/TextureCache.h"
#include "tests/support/Fuzz.h"
#include "tests/support/HiddenWindow.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"
#include "tests/views/Screens.h"

#include <SDL_image.h>

#include <sstream>

namespace {

using engine::Node;

/// A page or popup without content, which notes in `setUp` what the loader calls.
class TestScreen : public engine::Layer, public RZBaseLayerInterface {
public:
    static std::function<Node*()> maker(const std::string& name) {
        return [name] {
            auto* screen = engine::createObject<TestScreen>();
            screen->name = name;
            return screen;
        };
    }

    void setShowViewType(ShowViewTypeEnum type) override { setUp += "type" + std::to_string(type); }
    void setCloseFunc(std::function<void(int)> function) override {
        setUp += " close";
        closeFunc = std::move(function);
    }
    void setLoadingData(LoadingData* data) override {
        setUp += " opener";
        opener = data;
    }
    void build() override {
        setUp += " built";
        if (const auto call = std::exchange(whileBuilding, nullptr)) call();
    }
    void doComeOn(Node* parent) override { setUp += getParent() == parent ? " on" : " lost"; }
    void doLeave(int result) override {
        const engine::Ref<TestScreen> keeper(this);
        if (closeFunc) closeFunc(result);
        removeFromParent();
    }

    std::string name;
    std::string setUp;
    engine::Ref<LoadingData> opener;
    std::function<void(int)> closeFunc;
    bool isLeaving = false, isAtWork = false;
    bool isMakingWay() const override { return isLeaving; }
    bool isBusy() const override { return isAtWork; }
    static inline std::function<void()> whileBuilding;
};

class LoadingLayerTest : public ScreensTest {
protected:
    void TearDown() override {
        TestScreen::whileBuilding = nullptr;
        ScreensTest::TearDown();
    }

    static LoadingData* opener(const std::string& name, std::vector<LoadingDataUnit> units = {}) {
        return LoadingData::create({.name = name, .units = std::move(units), .view = TestScreen::maker(name)});
    }

    static TestScreen* find(Node* parent, const std::string& name) {
        for (const auto& child : parent->getChildren()) {
            auto* screen = dynamic_cast<TestScreen*>(child.get());
            if (screen && screen->name == name) return screen;
            if (TestScreen* deeper = find(child.get(), name)) return deeper;
        }
        return nullptr;
    }
    TestScreen* find(const std::string& name) { return find(&scene(), name); }

    /// One `.` for each page behind the current one. Then the names of all visible screens, beginning with the
    /// rearmost.
    std::string standing() {
        std::string text(director.sceneCount() - 1, '.');
        list(&scene(), text);
        return text;
    }
    static void list(const Node* parent, std::string& text) {
        for (const auto& child : parent->getChildren()) {
            if (auto* screen = dynamic_cast<TestScreen*>(child.get())) text += screen->name;
            if (dynamic_cast<LoadingOverlay*>(child.get())) text += "(loading)";
            list(child.get(), text);
        }
    }

    void ask(const std::string& what) {
        const auto colon = what.find(':');
        const std::string how = what.substr(0, colon), name = colon == what.npos ? "" : what.substr(colon + 1);
        if (how == "replace") LoadingLayer::replaceScene(opener(name));
        if (how == "push") LoadingLayer::pushScene(opener(name));
        if (how == "popup") LoadingLayer::showLayer(opener(name));
        if (how == "single") LoadingLayer::showSingleLayer(opener(name));
        if (how == "queued") LoadingLayer::pushLayer(opener(name), true);
        if (how == "held") LoadingLayer::pushLayer(opener(name), false);
        if (how == "over") LoadingLayer::showLayer(opener(name.substr(1)), find(name.substr(0, 1)));
        if (how == "refused") LoadingLayer::replaceScene(LoadingData::create({.name = "refused"}));
        if (how == "nothing") LoadingLayer::pushScene(LoadingData::create({.name = "nothing"}));
        if (how == "none") {
            LoadingLayer::replaceNone(
                LoadingData::create({.name = "none", .next = [this, name] { ask("replace:" + name); }}));
        }
        if (how == "building") TestScreen::whileBuilding = [this, name] { ask("popup:" + name); };
        if (how == "pop") director.popScene();
        if (how == "close") find(name)->doLeave(1);
        auto* page = dynamic_cast<TestScreen*>(scene().getChildByTag(LoadingLayer::kViewLayerTag));
        if (how == "busy" || how == "done") page->isAtWork = how == "busy";
        if (how == "leave") {
            page->isLeaving = true;
            ask(name);
            run(1);
            director.popScene();
        }
        if (how == "frame") run(1);
        if (how == "fading") run(10);
        if (how == "settle") settle();
    }
};

TEST_F(LoadingLayerTest, ScreensRequestedWhileLoadingOpenInOrder) {
    const struct {
        const char* asked;
        const char* stands;
    } cases[]{
        {"replace:A", "A"},
        {"replace:A settle push:B", ".B"},
        {"replace:A settle push:B settle pop", "A"},
        {"replace:A settle push:B settle push:C settle replace:D", "D"},
        // several screens are requested at once
        {"replace:A replace:B", "B"},
        {"replace:A push:B", ".B"},
        {"replace:A frame frame push:B popup:c", ".Bc"},
        {"replace:A popup:b popup:c", "Abc"},
        {"popup:a replace:B", "B"},
        {"push:A replace:B popup:c", "Bc"},
        // a popup that is dropped while another screen loads
        {"replace:A single:b", "A"},
        {"replace:A settle single:b single:c", "Ab"},
        // the new page is still fading in or being built
        {"replace:A fading popup:b", "Ab"},
        {"replace:A fading single:b", "Ab"},
        {"replace:A fading replace:B", "B"},
        {"replace:A fading push:B", ".B"},
        {"building:b replace:A", "Ab"},
        {"building:b push:A", ".Ab"},
        // "none" loads data without opening a screen; its page A opens after that, before all screens that wait
        {"none:A", "A"},
        {"none:A replace:B popup:c", "Bc"},
        {"replace:A none:B", "B"},
        // "over" requests a popup for one page: it waits until this page shows again, and is dropped if the page closes
        {"replace:A settle push:B over:Ac", ".B"},
        {"replace:A settle push:B over:Ac settle pop", "Ac"},
        {"replace:A settle replace:B over:Ac", "B"},
        {"replace:A settle over:Ab replace:C", "C"},
        // the page closes while a screen loads over it
        {"replace:A settle push:B settle over:Bc pop", "A"},
        {"replace:A settle push:B pop", "A"},
        {"replace:A settle push:B pop settle popup:c", "Ac"},
        // an opener that creates no page
        {"replace:A settle refused", "A"},
        {"replace:A settle refused popup:b", "Ab"},
        {"replace:A settle nothing", "A"},
        // a page requests another screen while it closes
        {"replace:A settle push:B settle leave:queued:c", "Ac"},
        {"replace:A settle push:B settle leave:push:C", ".C"},
        {"replace:A settle push:B settle leave:popup:c", "Ac"},
        // queued popups open one after the other
        {"replace:A settle queued:b queued:c queued:d", "Ab"},
        {"replace:A settle queued:b queued:c settle close:b", "Ac"},
        {"replace:A settle queued:b queued:c settle close:b settle close:c", "A"},
        {"replace:A settle queued:b queued:c queued:d settle close:b", "Ac"},
        {"replace:A settle queued:b settle close:b settle queued:c", "Ac"},
        {"replace:A settle held:b", "Ab"},
        // a busy page first shows its result, which may also be none
        {"replace:A settle busy held:b", "A"},
        {"replace:A settle busy held:b queued:c", "Ac"},
        {"replace:A settle busy held:b done queued:c", "Ac"},
        {"replace:A settle busy held:b done queued:c settle close:c", "Ab"},
        {"replace:A settle busy held:b settle done", "Ab"},
        {"replace:A settle busy held:b settle replace:C", "Cb"},
        {"replace:A queued:b", "Ab"},
        {"replace:A settle queued:b settle push:C queued:d", ".Cd"},
        // a new screen is drawn in front of all screens that its scene already has
        {"replace:A settle queued:b settle popup:c settle popup:d", "Abcd"},
        {"replace:A settle popup:b settle queued:c", "Abc"},
        {"replace:A settle busy held:b settle popup:c settle queued:d", "Acd"},
        {"replace:A settle queued:b queued:c settle popup:d settle close:b", "Adc"},
        {"replace:A settle queued:b queued:c settle replace:D queued:e", "De"},
    };
    for (const auto& [asked, stands] : cases) {
        SCOPED_TRACE(asked);
        std::istringstream words(asked);
        for (std::string word; words >> word;) ask(word);
        settle();
        EXPECT_EQ(standing(), stands);
        EXPECT_FALSE(LoadingLayer::getIsLoading());
        forgetGame();
        director.replaceScene(engine::Scene::create());
        run(1);
    }
}

TEST_F(LoadingLayerTest, FuzzTheLastPageOpensAfterAnyRequests) {
    const char* const words[]{"replace:A",  "push:B", "popup:c", "single:d", "queued:e", "held:f", "none:G",
                              "building:h", "pop",    "frame",   "frame",    "fading",   "settle"};
    fuzz(30, [&](std::mt19937& random) {
        std::string asked;
        for (int i = 0; i < 40; ++i) {
            const std::string word = words[random() % std::size(words)];
            asked += word + " ";
            ask(word);
            // A popup may close at any time.
            if (TestScreen* popup = find(random() % 2 ? "c" : "e")) popup->doLeave(1);
        }
        settle();
        TestScreen::whileBuilding = nullptr;
        ask("replace:Z");
        settle();
        EXPECT_EQ(standing(), "Z") << asked;
    });
}

TEST_F(LoadingLayerTest, AScreenIsInitializedInTheDocumentedOrder) {
    const struct {
        const char* how;
        const char* setUp;
    } cases[]{
        {"replace", "type0 opener built"},
        {"push", "type2 close opener built"},
        {"popup", "type1 close opener built on"},
    };
    for (const auto& [how, setUp] : cases) {
        SCOPED_TRACE(how);
        LoadingData* data = opener("A");
        data->closeFunc = [](int) {};
        if (how == std::string("replace")) LoadingLayer::replaceScene(data);
        if (how == std::string("push")) LoadingLayer::pushScene(data);
        if (how == std::string("popup")) LoadingLayer::showLayer(data);
        settle();
        EXPECT_EQ(find("A")->setUp, setUp);
        find("A")->removeFromParent();
    }
}

TEST_F(LoadingLayerTest, AnOpenerCanPlaceItsPopupItself) {
    ask("replace:A");
    settle();
    LoadingData* data = opener("b");
    data->callFunc = [this](Node* view) { find("A")->addChild(view); };
    data->tag = 7;
    LoadingLayer::showLayer(data);
    settle();
    EXPECT_EQ(find("b")->getParent(), find("A"));
    EXPECT_EQ(find("b")->getTag(), 7);
    EXPECT_EQ(find("b")->setUp, "type1 opener built") << "the loader has placed it, too";
}

TEST_F(LoadingLayerTest, ASceneFileIsHandedToTheOpenerAndNotShown) {
    const TemporaryFiles files;
    files.write("halo", "picture halo.png\nrepeat");
    engine::Ref<Node> halo;
    LoadingData* data = opener("A");
    data->callFunc = [&](Node* node) { halo = node; };
    LoadingLayer::builder(data, "halo");
    LoadingLayer::builder(opener("B"), "halo");
    settle();
    ASSERT_TRUE(halo);
    EXPECT_EQ(halo->getChildrenCount(), 1);
    EXPECT_EQ(scene().getChildrenCount(), 0);
}

TEST_F(LoadingLayerTest, AQueuedPopupReportsItsResult) {
    LoadingLayer::replaceScene(opener("A"));
    int told = 0;
    LoadingData* data = opener("b");
    data->closeFunc = [&](int result) { told += result; };
    LoadingLayer::pushLayer(data, true);
    LoadingLayer::pushLayer(opener("c"), true);
    settle();
    find("b")->doLeave(10);
    settle();
    EXPECT_EQ(told, 10);
    EXPECT_EQ(standing(), "Ac");
}

TEST_F(LoadingLayerTest, MessagesShownWhileAPageLoadsStayOpen) {
    // Only loads the data. Then `next` opens the page.
    const auto replaceNone = [](LoadingData* page) {
        LoadingData::Plan plan{.name = "none", .units = page->plan.units};
        plan.next = [page = engine::Ref(page)] { LoadingLayer::replaceScene(page.get()); };
        LoadingLayer::replaceNone(LoadingData::create(std::move(plan)));
    };
    using Open = std::function<void(LoadingData*)>;
    for (const Open& open : {Open(LoadingLayer::replaceScene), Open(LoadingLayer::pushScene), Open(replaceNone)}) {
        open(opener("A", {spriteSheet("one")}));
        run(1);
        ASSERT_FALSE(find("A"));
        const engine::Ref<Node> message = engine::createObject<engine::Layer>();
        director.getRunningScene()->addChild(message.get(), 7);
        settle();
        ASSERT_TRUE(find("A"));
        EXPECT_EQ(message->getParent(), director.getRunningScene());
        EXPECT_EQ(director.getRunningScene()->getChildrenCount(), 2) << "the loading overlay is still on the page";
    }
}

TEST_F(LoadingLayerTest, ShowsAScreenWithAllItsPictures) {
    const TemporaryFiles files;
    const engine::SurfacePointer large(SDL_CreateRGBSurfaceWithFormat(0, 2000, 2000, 32, SDL_PIXELFORMAT_RGBA32));
    IMG_SavePNG(large.get(), files.path("large.png").c_str());
    const HiddenWindow window({40, 40});
    const auto renderer = engine::Renderer::create(window.get(), {40, 40});
    director.setPresenter([&](const engine::DrawList& list) { renderer->present(list); });
    for (const char* how : {"replace", "push", "popup"}) {
        SCOPED_TRACE(how);
        engine::TextureCache::shared().removeAllTextures();
        const std::string name = how;
        LoadingData* page = LoadingData::create({.name = name, .view = [name] {
                                                     Node* screen = TestScreen::maker(name)();
                                                     screen->addChild(engine::Sprite::create("large.png"));
                                                     return screen;
                                                 }});
        if (name == "replace") LoadingLayer::replaceScene(page);
        if (name == "push") LoadingLayer::pushScene(page);
        if (name == "popup") LoadingLayer::showLayer(page);
        EXPECT_TRUE(waitUntil([&] {
            run(1);
            return find(name) != nullptr;
        }));
        EXPECT_TRUE(engine::Renderer::hasAllPictures());
        settle();
    }
    EXPECT_EQ(standing(), ".pushpopup");
    director.setPresenter({});
}

TEST_F(LoadingLayerTest, TheMainSceneIsTheOneUnderAllPushedPages) {
    EXPECT_EQ(LoadingLayer::getMainScene(), nullptr);
    ask("replace:A");
    settle();
    engine::Scene* main = LoadingLayer::getMainScene();
    EXPECT_EQ(main, LoadingLayer::getTopScene());
    ask("push:B");
    settle();
    EXPECT_EQ(main, LoadingLayer::getMainScene());
    EXPECT_TRUE(LoadingLayer::isPopScene());
    director.popScene();
    director.replaceScene(engine::Scene::create());
    run(1);
    EXPECT_EQ(LoadingLayer::getMainScene(), nullptr);
    EXPECT_FALSE(LoadingLayer::isPopScene());
}

}  // namespace
