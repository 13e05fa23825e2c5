/*
 * Builds the table of components from Components.inc, and from it two reverse indexes, by save id
 * and by stat. Each is built on the first call that needs it and then kept, so lookups are plain
 * array reads.
 */
#include "sim/core/runtime/GameComponentsLookup.h"

#include "sim/core/runtime/AllComponents.h"

namespace TallowSimCoreLib::Game::GameComponentsLookup {

namespace {

// UnitComponent becomes Unit; a name without the suffix stays whole.
constexpr std::string_view WithoutSuffix(std::string_view name) {
    constexpr std::string_view kSuffix = "Component";
    return name.ends_with(kSuffix) ? name.substr(0, name.size() - kSuffix.size()) : name;
}

constexpr int kSaveIdCount = 256;

// Ids that no component uses stay at -1. An id outside 0 to 255 makes at() throw instead of
// writing past the array.
std::array<int16_t, kSaveIdCount> IndexSaveIds() {
    std::array<int16_t, kSaveIdCount> indices;
    indices.fill(-1);
    for (int i = 0; i < TotalComponents; ++i)
        indices.at(Get(i).SaveId) = i;
    return indices;
}

std::array<int16_t, StatType_ARRAYSIZE> IndexStats() {
    std::array<int16_t, StatType_ARRAYSIZE> indices;
    indices.fill(-1);
    for (int i = 0; i < TotalComponents; ++i)
        if (Get(i).Role.Stat != INVALID_STAT_TYPE) indices.at(Get(i).Role.Stat) = i;
    return indices;
}

}  // namespace

const std::array<ComponentInfo, TotalComponents>& All() {
    static const std::array<ComponentInfo, TotalComponents> components{{
#define COMPONENT(message, saveId, role) \
    {WithoutSuffix(#message), &message::default_instance(), saveId, role},
#include "sim/core/runtime/Components.inc"
#undef COMPONENT
    }};
    return components;
}

int FindBySaveId(int32_t saveId) {
    // The range is checked before the array is read, so any number may be passed in.
    static const auto indices = IndexSaveIds();
    return saveId >= 0 && saveId < kSaveIdCount ? indices[saveId] : -1;
}

int FindByStat(StatType stat) {
    static const auto indices = IndexStats();
    return stat >= 0 && stat < StatType_ARRAYSIZE ? indices[stat] : -1;
}

}  // namespace TallowSimCoreLib::Game::GameComponentsLookup
