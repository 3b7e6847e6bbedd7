/*
 * Builds a scene around one new layer, whose `init` centres the title picture in it.
 */
#include "StartLayer.h"

#include "TitlePicture.h"

using engine::Scene;

Scene* StartLayer::scene() {
    Scene* scene = Scene::create();
    scene->addChild(create());
    return scene;
}

StartLayer* StartLayer::create() {
    return engine::createObject<StartLayer>();
}

bool StartLayer::init() {
    if (!Layer::init()) return false;
    engine::Sprite* title = createTitlePicture();
    title->setPosition(getContentSize().width / 2, getContentSize().height / 2);
    // The order -1 keeps the picture behind children of order 0.
    addChild(title, -1);
    return true;
}
