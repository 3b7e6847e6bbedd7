#pragma once

/// The names of the game's settings. They are stored on the players' phones, so they must stay the same.
namespace Setting {

// The update's own settings. A new version of the game starts with new ones.
constexpr auto Version = "KEY_VERSION";  ///< the version of the game that has downloaded the files
constexpr auto IsComplete = "KEYONE_S";  ///< `kComplete` of UpdateRes.cpp once an update has been completed

// What the player has entered and chosen.
constexpr auto Account = "USERNAME";
constexpr auto MusicVolume = "BackgroundVolume";
constexpr auto EffectsVolume = "EffectVolume";
/// All settings of the player. They are kept when a new version of the game deletes what the old one has stored.
constexpr const char* OfPlayer[] = {Account, MusicVolume, EffectsVolume};

}  // namespace Setting
