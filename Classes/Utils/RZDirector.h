#pragma once

#include "engine/base/Geometry.h"

#include <string>

/// A set of art and the sizes it is laid out for.
struct tagResource {
    engine::Size designSize{640, 960};
    /// The size that the game lays its content out in.
    engine::Size contentSize{640, 960};
    /// The folder that stands in front of resource paths.
    const char* directory = "iphone";
    /// The factor for font sizes and for lengths in the code.
    float resourceScale = 1;
    float baseScale = 1;
    float contentScale = 1;
};

/// The game's own director, beside the engine's: fits the art to the screen, and keeps the few values that
/// belong to the process as a whole.
class RZDirector {
public:
    static RZDirector* sharedDirector();

    /// Decides how the art is scaled. The start-up calls it once; a window that changes later keeps the scale.
    void setScreenSize(engine::Size size);
    /// Height divided by width.
    float getRatio() const { return screenSize_.height / screenSize_.width; }
    const tagResource& getResource() const { return resource_; }
    /// True when the engine must draw with `getContentScaleFactor`.
    bool getIsAutoScale() const { return isAutoScale_; }
    float getContentScaleFactor() const { return contentScaleFactor_; }
    void setContentScaleFactor(float factor) { contentScaleFactor_ = factor; }

    const std::string& getVersion() const { return version_; }
    void setVersion(const std::string& version) { version_ = version; }
    /// "v" and the version up to its last dot, as the update service knows it. Doesn't change with a later
    /// `setVersion`.
    const std::string& getShortVersion();

    const std::string& getPushToken() const { return pushToken_; }
    void setPushToken(const std::string& token) { pushToken_ = token; }
    int getPlatType() const { return platType_; }
    void setPlatType(int type) { platType_ = type; }
    bool getIsDeviceLowend() const { return isDeviceLowend_; }
    void setIsDeviceLowend(bool lowend) { isDeviceLowend_ = lowend; }

    // --- Which music plays and which waits. The sound itself is the engine's.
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
