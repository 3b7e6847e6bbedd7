#pragma once

#include "engine/base/Geometry.h"

#include <string>

/// The folder of the pictures, and how they are scaled to the screen.
struct tagResource {
    engine::Size designSize{640, 960};
    /// The size of a full page on the player's screen.
    engine::Size contentSize{640, 960};
    /// The folder that `getResourcePath` puts before a file's name.
    const char* directory = "iphone";
    /// The factor for font sizes and for lengths in the code.
    float resourceScale = 1;
    float baseScale = 1;
    float contentScale = 1;
};

/// Scales the pictures to the screen, and stores some values that the whole game needs, such as its version. This isn't
/// the engine's Director, which runs the scenes.
class RZDirector {
public:
    static RZDirector* sharedDirector();

    /// Computes the scale of the pictures. Called once, when the game starts. If the window's size changes later, the
    /// scale stays the same.
    void setScreenSize(engine::Size size);
    /// Height divided by width.
    float getRatio() const { return screenSize_.height / screenSize_.width; }
    const tagResource& getResource() const { return resource_; }
    /// Whether the engine has to scale the pictures by `getContentScaleFactor`.
    bool getIsAutoScale() const { return isAutoScale_; }
    float getContentScaleFactor() const { return contentScaleFactor_; }
    void setContentScaleFactor(float factor) { contentScaleFactor_ = factor; }

    const std::string& getVersion() const { return version_; }
    void setVersion(const std::string& version) { version_ = version; }
    /// "v" and the version without its last part, as the update service uses it: "v1.2" for "1.2.3". The first call
    /// stores the result, so a later `setVersion` doesn't change it.
    const std::string& getShortVersion();

    const std::string& getPushToken() const { return pushToken_; }
    void setPushToken(const std::string& token) { pushToken_ = token; }
    int getPlatType() const { return platType_; }
    void setPlatType(int type) { platType_ = type; }
    bool getIsDeviceLowend() const { return isDeviceLowend_; }
    void setIsDeviceLowend(bool lowend) { isDeviceLowend_ = lowend; }

    // --- Which music is playing or paused. These functions only store this; the engine's Sound plays the music.
    void setBackgroundMusic(const std::string& track);
    const std::string& getBackgroundMusic() const { return backgroundMusic_; }
    void pauseBackgroundMusic();
    void resumeBackgroundMusic() { isPause_ = false; }
    bool getIsPause() const { return isPause_; }
    /// The track that played when the music was paused.
    const std::string& getPauseBackgroundMusic() const { return pauseBackgroundMusic_; }

private:
    tagResource resource_;
    engine::Size screenSize_;
    bool isAutoScale_ = false;
    float contentScaleFactor_ = 1;
    std::string version_ = "0.0.0";
    std::string shortVersion_;
    std::string pushToken_;
    int platType_ = 0;
    bool isDeviceLowend_ = false;
    bool isPause_ = false;
    std::string backgroundMusic_;
    std::string pauseBackgroundMusic_;
};
