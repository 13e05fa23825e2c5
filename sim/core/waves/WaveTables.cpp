#include "sim/core/waves/WaveTables.h"

#include <algorithm>

#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace TallowSimCoreLib::Game {

void DropTableDatabase::SetData(
    const google::protobuf::RepeatedPtrField<UnitDropTableDefinition>& dropTables) {
    _dropTables = IdTable(dropTables);
}

void LaneSelectionTagDatabase::SetData(
    const google::protobuf::RepeatedPtrField<LaneSelectionTagDefinition>& tags) {
    _tags = IdTable(tags);
}

bool LaneSelectionTagDatabase::UnitHasTag(int32_t unitId, int32_t tagId) const {
    const LaneSelectionTagDefinition* tag = _tags.Find(tagId);
    return tag != nullptr && std::ranges::find(tag->UnitIds(), unitId) != tag->UnitIds().end();
}

}  // namespace TallowSimCoreLib::Game
