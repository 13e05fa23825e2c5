#pragma once

#include <cstdint>
#include <map>

#include "engine/fields/Assets.h"

namespace Tallow {

// An event, a switch or a state, with its ids in the game and in the mixer.
struct AuralRuntimeDataStruct {
    int32_t EngineId = 0;
    uint32_t AuralId = 0;  // the id in the mixer
    uint32_t GroupAuralId = 0;
    int32_t GroupEngineId = 0;
    std::string Alias;
};

// Contains the ids of all sounds: the events, switches and states of the recipes in content/sounds. The build
// creates this asset.
struct AuralRuntimeData final : Engine::Asset {
    static constexpr const char* kAddress = "data.AuralRuntimeData";

    // The key is the name of an event, or "group.alias" for a switch or a state.
    std::map<std::string, AuralRuntimeDataStruct> ItemMap;
    std::map<std::string, int32_t> GroupMap;     // the groups' engine ids, by name
    std::map<int32_t, int32_t> CombatImpactMap;  // the sounds' engine ids, by ImpactType
};

}  // namespace Tallow
