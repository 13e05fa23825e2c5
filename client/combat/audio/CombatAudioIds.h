#pragma once

#include <set>
#include <string>
#include <vector>

#include "client/content/audio/TallowAudioEvent.h"
#include "engine/fields/FieldList.h"

enum ScoreBonusType : int;

namespace Tallow {

struct ScoreBonusToEngineEventId {
    std::string ScoreBonusType;  // for example "Symmetry"
    TallowAudioEvent AudioEvent;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ScoreBonusType", &T::ScoreBonusType)("AudioEvent", &T::AudioEvent);
    }
};

// The sounds of a battle, as the presentation's configuration names them.
struct CombatSoundIds {
#define AUDIO_ID(Type, Name, field) Type Name{};
#include "client/combat/audio/CombatSoundIds.inc"
#undef AUDIO_ID

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
#define AUDIO_ID(Type, Name, field) f(field, &T::Name);
#include "client/combat/audio/CombatSoundIds.inc"
#undef AUDIO_ID
    }

    void AddResourceIdsTo(std::set<std::string>& ids) const {
        ids.insert(SoundBanks.begin(), SoundBanks.end());
    }
    int32_t GetScoreBonusEngineEventId(ScoreBonusType type) const;
};

// The music of a battle, as the presentation's configuration names it.
struct CombatMusicIds {
#define AUDIO_ID(Type, Name, field) Type Name{};
#include "client/combat/audio/CombatMusicIds.inc"
#undef AUDIO_ID

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
#define AUDIO_ID(Type, Name, field) f(field, &T::Name);
#include "client/combat/audio/CombatMusicIds.inc"
#undef AUDIO_ID
    }

    const TallowAudioSwitchReference& GetStageSwitch(int32_t stage) const;
    const TallowAudioSwitchReference& GetStageEndSwitch(int32_t stage, bool won) const;
};

}  // namespace Tallow
