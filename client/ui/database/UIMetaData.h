#pragma once

#include <string>
#include <vector>

#include "client/content/audio/TallowAudioEvent.h"
#include "client/foundation/events/InstantDooberEventData.h"
#include "client/ui/database/AuthenticatorMetaData.h"
#include "client/ui/database/BadgeMetaData.h"
#include "client/ui/database/StoreMetaData.h"
#include "client/ui/screens/ToastType.h"
#include "engine/fields/Assets.h"
#include "engine/math/Color.h"

// Data about how screens look, which comes from the game's assets and not from the server.
namespace Tallow {

struct SettingsMetaData {
    std::string EulaLinkId, PrivacyLinkId;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("EulaLinkId", &T::EulaLinkId)("PrivacyLinkId", &T::PrivacyLinkId);
    }
};

struct PlayerAvatarMetaData {
    std::string Name;
    std::string Icon;  // the address of a sprite
    bool IsEnabled = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Name", &T::Name)("Icon", &T::Icon)("IsEnabled", &T::IsEnabled);
    }
};

struct DooberTypeMetaData {
    DooberType Type = DooberType::Unknown;
    std::string FullSpriteName;
    TallowAudioEvent OnFirstDooberStartAudioEvent, OnFirstDooberLandAudioEvent, OnLastDooberLandAudioEvent;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Type", &T::Type)("FullSpriteName", &T::FullSpriteName);
        f("OnFirstDooberStartAudioEvent", &T::OnFirstDooberStartAudioEvent);
        f("OnFirstDooberLandAudioEvent", &T::OnFirstDooberLandAudioEvent);
        f("OnLastDooberLandAudioEvent", &T::OnLastDooberLandAudioEvent);
    }
};

struct GameLandingMetaData {
    std::string SoundBank;
    TallowAudioEvent PlayMusicId, StopMusicId;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("SoundBank", &T::SoundBank)("PlayMusicId", &T::PlayMusicId)("StopMusicId", &T::StopMusicId);
    }
};

struct ToastMetaData {
    ToastType Type = ToastType::Invalid;
    std::string TitleLocId, DescriptionLocId;
    std::string SpriteFullName;
    std::string NavigationActionName;  // empty for a toast without a button

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Type", &T::Type)("TitleLocId", &T::TitleLocId)("DescriptionLocId", &T::DescriptionLocId);
        f("SpriteFullName", &T::SpriteFullName)("NavigationActionName", &T::NavigationActionName);
    }
};

// Describes things that screens show, such as toasts, badges, avatars and the store. It is the asset
// "data.UIMetadata".
struct UIMetaData final : Engine::Asset {
    std::vector<AuthenticatorMetaData> Authenticators;
    SettingsMetaData Settings;
    StoreMetaData Store;
    std::vector<PlayerAvatarMetaData> PlayerAvatars;
    std::vector<DooberTypeMetaData> DooberTypes;
    GameLandingMetaData GameLanding;
    std::vector<ToastMetaData> Toasts;
    std::vector<BadgeMetaData> Badges;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_authenticatorMetaData", &T::Authenticators);
        f("_settingsMetaData", &T::Settings);
        f("_storeMetaData", &T::Store);
        f("_playerAvatarMetaData", &T::PlayerAvatars);
        f("_dooberTypeMetaData", &T::DooberTypes);
        f("_gameLandingMetaData", &T::GameLanding);
        f("_toastMetaData", &T::Toasts);
        f("_badgeMetaData", &T::Badges);
    }
};

struct ColorConfig {
    bool IsGloballyAvailableColorModel = false;
    std::string ModelName;
    Engine::Color Color;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("IsGloballyAvailableColorModel", &T::IsGloballyAvailableColorModel);
        f("ModelName", &T::ModelName)("Color", &T::Color);
    }
};

// The colours that screens use by name. It is the asset "data.GlobalColorConfig".
struct GlobalColorConfig final : Engine::Asset {
    std::vector<ColorConfig> Colors;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_colorConfig", &T::Colors);
    }
};

}  // namespace Tallow
