#include "sim/core/values/UnitState.h"

#include "sim/core/runtime/FormatText.h"

namespace TallowSimCoreLib::Game {

namespace {

template <class Value>
std::string PropertyText(const Value& value) {
    return ToText(value);
}
template <class Element>
std::string PropertyText(const std::vector<Element>& elements) {
    std::string text = "[";
    for (const Element& element : elements)
        text += ToText(element) + ",";
    return text + "]";
}

}  // namespace

std::string ModifiedStatData::ToString() const {
    return FormatText("{}:{}/{}", Type, CurrentValue, BaseValue);
}

std::string UnitState::ToString() const {
    std::string text = "UnitState [";
#define WRITE(property) text += #property ":" + PropertyText(property) + ", "
    WRITE(UnitId);
    WRITE(InstanceId);
    WRITE(Progression);
    WRITE(IsPromoted);
    WRITE(IsSuperCharged);
    WRITE(Position);
    WRITE(Orientation);
    WRITE(Health);
    WRITE(CombinedArmor);
    WRITE(IsArming);
    WRITE(IsSummoningIn);
    WRITE(IsPushing);
    WRITE(PusheeId);
    WRITE(IsGridCellOccupier);
    WRITE(Material);
    WRITE(SizePercent);
    WRITE(IsStored);
    WRITE(Storer);
    WRITE(IsVisibleWhileStored);
    WRITE(IsStoring);
    WRITE(StoredUnits);
    WRITE(StoredUnitsAreVisible);
    WRITE(StateId);
    WRITE(TransformationId);
    WRITE(TransformationOnlyChangeAnimationState);
    WRITE(Speed);
    WRITE(SpeedXInCentigridsPerSecond);
    WRITE(ArmorStopsDamage);
    WRITE(CopyPrefabOrAltChoice);
    WRITE(SourceId);
    WRITE(SourceAbilityId);
    WRITE(DropTableId);
    WRITE(ArmorStacks);
    WRITE(OccupiedCells);
    WRITE(ModifiedStats);
#undef WRITE
    return text + "]";
}

}  // namespace TallowSimCoreLib::Game
