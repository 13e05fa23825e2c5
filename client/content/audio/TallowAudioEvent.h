#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/audio/SoundId.h"

namespace Engine {
class AuthoredValue;
}

namespace Tallow {

// Returns the engine id of the event with this name in content/sounds. For a switch or a state, the name is
// "group.alias". If content/sounds gives the event an "id", use that number, and not this function.
constexpr int32_t AudioId(std::string_view name) { return Engine::Audio::EngineIdOf(name); }

// Components use this type for fields that name a sound: "ui_tap", or "" for no sound. An unknown name is a
// load error.
struct TallowAudioEvent {
    static constexpr int32_t kNoSound = -1;

    int32_t Id = 0;
    bool PlaySound = false;

    int32_t IdOrDefault() const { return PlaySound ? Id : kNoSound; }
    void ReadFrom(const Engine::AuthoredValue& authored);
};

// Components use this type for fields that name a group of audio switches.
struct TallowAudioSwitchGroupReference {
    int32_t EngineId = 0;

    void ReadFrom(const Engine::AuthoredValue& authored);
};

// Components use this type for fields that name an audio switch. In the content files, such a field is
// "group.alias", or "" for no switch.
struct TallowAudioSwitchReference {
    bool SetSwitch = true;
    uint32_t GroupId = 0, SwitchId = 0;  // the mixer's ids
    int32_t EngineId = 0;

    int32_t EngineIdOrDefault() const { return SetSwitch ? EngineId : 0; }
    void ReadFrom(const Engine::AuthoredValue& authored);
};

// Components use this type for fields that name a state of the group "ui_state" in content/sounds, such as
// "Settings".
struct UIAudioState {
    static constexpr int32_t GroupEngineId = 113;

    std::string Alias;

    void ReadFrom(const Engine::AuthoredValue& authored);
};

// A parameter that sounds can react to.
struct AudioRTPC {
    uint32_t ID;
};

namespace AudioRTPCList {
inline constexpr AudioRTPC COMBAT_PANNING_LOCATION{Engine::Audio::IdOf("COMBAT_PANNING_LOCATION")};
inline constexpr AudioRTPC COMBAT_PLANT_COUNT{Engine::Audio::IdOf("COMBAT_PLANT_COUNT")};
inline constexpr AudioRTPC COMBAT_PLANT_LEVEL{Engine::Audio::IdOf("COMBAT_PLANT_LEVEL")};
inline constexpr AudioRTPC COMBAT_PROJECTILE_COUNT{Engine::Audio::IdOf("COMBAT_PROJECTILE_COUNT")};
inline constexpr AudioRTPC COMBAT_TURBO_BOOST{Engine::Audio::IdOf("COMBAT_TURBO_BOOST")};
inline constexpr AudioRTPC COMBAT_ZOMBIE_COUNT{Engine::Audio::IdOf("COMBAT_ZOMBIE_COUNT")};
inline constexpr AudioRTPC OPTIONS_VOLUME_MUSIC{Engine::Audio::IdOf("OPTIONS_VOLUME_MUSIC")};
inline constexpr AudioRTPC OPTIONS_VOLUME_SFX{Engine::Audio::IdOf("OPTIONS_VOLUME_SFX")};
inline constexpr AudioRTPC SS_AIR_FEAR{Engine::Audio::IdOf("SS_AIR_FEAR")};
inline constexpr AudioRTPC SS_AIR_FREEFALL{Engine::Audio::IdOf("SS_AIR_FREEFALL")};
inline constexpr AudioRTPC SS_AIR_FURY{Engine::Audio::IdOf("SS_AIR_FURY")};
inline constexpr AudioRTPC SS_AIR_MONTH{Engine::Audio::IdOf("SS_AIR_MONTH")};
inline constexpr AudioRTPC SS_AIR_PRESENCE{Engine::Audio::IdOf("SS_AIR_PRESENCE")};
inline constexpr AudioRTPC SS_AIR_RPM{Engine::Audio::IdOf("SS_AIR_RPM")};
inline constexpr AudioRTPC SS_AIR_SIZE{Engine::Audio::IdOf("SS_AIR_SIZE")};
inline constexpr AudioRTPC SS_AIR_STORM{Engine::Audio::IdOf("SS_AIR_STORM")};
inline constexpr AudioRTPC SS_AIR_TIMEOFDAY{Engine::Audio::IdOf("SS_AIR_TIMEOFDAY")};
inline constexpr AudioRTPC SS_AIR_TURBULENCE{Engine::Audio::IdOf("SS_AIR_TURBULENCE")};
inline constexpr AudioRTPC TOWN_CAMERA_LOCATION{Engine::Audio::IdOf("TOWN_CAMERA_LOCATION")};
inline constexpr AudioRTPC UI_HAPPINESS_METER{Engine::Audio::IdOf("UI_HAPPINESS_METER")};
inline constexpr AudioRTPC UI_MOVIETHEATER_REEL_SPEED{Engine::Audio::IdOf("UI_MOVIETHEATER_REEL_SPEED")};
}  // namespace AudioRTPCList

}  // namespace Tallow
