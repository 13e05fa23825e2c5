#include "tools/battle/SaveCheck.h"

#include <google/protobuf/util/message_differencer.h>

#include <algorithm>
#include <map>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/AllComponents.h"
#include "sim/core/runtime/GameComponentsLookup.h"
#include "sim/core/runtime/GameEntity.h"
#include "sim/database/Serialization.h"
#include "tools/battle/Scenario.h"

namespace GameComponentsLookup = TallowSimCoreLib::Game::GameComponentsLookup;
namespace TallowSim = TallowSimCoreLib::Game::TallowSim;
using google::protobuf::Message;
using TallowSimCoreLib::ComponentInfo;
using TallowSimCoreLib::GameEntity;
using TallowSimCoreLib::ITallowSimContext;
using TallowSimCoreLib::Serialize;

namespace {

// A component, or one of its fields, that saves leave out on purpose.
struct Omission {
    int Component;
    // The field that saves leave out. If this is null, saves leave out the whole component, and entities with
    // this component may exist only in the saved battle or only in the loaded one.
    const char* Field = nullptr;
    int Owner = -1;  // if set, the omission is only for entities that also have this component
};
constexpr Omission kOmissions[] = {
    {GameComponentsLookup::kBossObstacleComponent},
    {GameComponentsLookup::kBossTrackerComponent},  // because saves do not contain bosses that have died
    {GameComponentsLookup::kCascadeMeterComponent, "Points"},
    {GameComponentsLookup::kKillStreakComponent},
    {GameComponentsLookup::kLoadoutItemComponent, "CooldownTicksRemaining",
     GameComponentsLookup::kInstantUsePlantLoadoutItem},
    {GameComponentsLookup::kLoadoutItemComponent, "CooldownTicksTotal",
     GameComponentsLookup::kInstantUsePlantLoadoutItem},
    {GameComponentsLookup::kLoadoutItemUsesComponent, "UsesRemaining",
     GameComponentsLookup::kInstantUsePlantLoadoutItem},
    {GameComponentsLookup::kLossAversionComponent, "TriggerTick"},
    {GameComponentsLookup::kLossAversionComponent, "Uses"},
    {GameComponentsLookup::kOccupiedComponent, "LastOccupancyChangedTick"},
    {GameComponentsLookup::kOnBoardBoostComponent},
    {GameComponentsLookup::kPlantFoodGeneratorComponent, "TicksRemaining"},
    {GameComponentsLookup::kPreviewZombie},
    {GameComponentsLookup::kResourceBanksComponent, "Promotions"},
    {GameComponentsLookup::kScoringComponent, "ShouldCheckMovedUnits"},
    {GameComponentsLookup::kSunComponent},
    {GameComponentsLookup::kSunGeneratorComponent, "LastTick"},
    {GameComponentsLookup::kSunGeneratorComponent, "NextTick"},
    {GameComponentsLookup::kSunGeneratorComponent, "Rate"},
    {GameComponentsLookup::kTimedCascadeMeterComponent},
    {GameComponentsLookup::kUnlimitedResourcesComponent},
    {GameComponentsLookup::kWaitingOnInputComponent},
};

bool IsLeftOut(int component) {
    return std::ranges::any_of(kOmissions, [component](const Omission& omission) {
        return omission.Component == component && omission.Field == nullptr;
    });
}

bool MayComeOrGo(const GameEntity& entity) {
    if (entity.UnitEntity != nullptr) return MayComeOrGo(*entity.UnitEntity);
    bool isLeftOut = false;
    entity.Components().ForEach([&](int component) { isLeftOut |= IsLeftOut(component); });
    return isLeftOut;
}

using Entities = std::map<std::string, const GameEntity*>;

// Names the entities so that an entity has the same name in both battles: objects by their ids, the others by
// their first component and a number.
Entities NameEntities(ITallowSimContext& battle) {
    Entities entities;
    for (const GameEntity* entity : battle.GetEntities()) {
        if (MayComeOrGo(*entity) && entity->Has<SimObjectComponent>())
            continue;  // another object may have the same id in the other battle
        std::string name;
        if (const auto* object = entity->Find<SimObjectComponent>()) {
            name = "object " + std::to_string(object->InstanceId());
        } else {
            entity->Components().ForEach([&](int index) {
                if (name.empty()) name = GameComponentsLookup::Get(index).Name;
            });
            const std::string kind = name;
            for (int number = 2; entities.contains(name); ++number)
                name = kind + " " + std::to_string(number);
        }
        entities.emplace(name, entity);
    }
    return entities;
}

// Returns a copy of the component without the fields that saves leave out. Returns null if the entity does
// not have the component, or if saves leave out the whole component.
std::unique_ptr<Message> CopySavedPart(const GameEntity& entity, int component) {
    if (!entity.HasAt(component) || IsLeftOut(component)) return nullptr;
    const ComponentInfo& info = GameComponentsLookup::Get(component);
    std::unique_ptr<Message> copy(info.Prototype->New());
    if (info.Role.IsMark) return copy;
    copy->CopyFrom(entity.GetAt(component));
    for (const Omission& omission : kOmissions)
        if (omission.Component == component && (omission.Owner < 0 || entity.HasAt(omission.Owner)))
            copy->GetReflection()->ClearField(copy.get(),
                                              copy->GetDescriptor()->FindFieldByName(omission.Field));
    return copy;
}

std::string ToText(const Message* component) {
    return component == nullptr ? "nothing" : "{" + component->ShortDebugString() + "}";
}

std::string FindDifference(const Entities& original, const Entities& restored) {
    for (const auto& [name, entity] : original) {
        const auto other = restored.find(name);
        if (other == restored.end()) {
            if (MayComeOrGo(*entity)) continue;
            return name + " is gone";
        }
        for (int index = 0; index < GameComponentsLookup::TotalComponents; ++index) {
            const auto before = CopySavedPart(*entity, index), after = CopySavedPart(*other->second, index);
            if ((before == nullptr) != (after == nullptr) ||
                (before != nullptr && Serialize(*before) != Serialize(*after)))
                return name + ", " + std::string(GameComponentsLookup::Get(index).Name) + ": " +
                       ToText(before.get()) + " became " + ToText(after.get());
        }
    }
    for (const auto& [name, entity] : restored)
        if (!original.contains(name) && !MayComeOrGo(*entity)) return name + " is new";
    return {};
}

}  // namespace

std::string FindDifferenceAfterSaving(ITallowSimContext& battle,
                                      const std::shared_ptr<const GameInitMessage>& start) {
    const auto saved = battle.CreateFullSaveState();
    const auto restored = TallowSim::CreateTallowContext();
    restored->SendMessage(ContinueFrom(start, *saved));
    std::string difference = FindDifference(NameEntities(battle), NameEntities(*restored));
    if (!difference.empty()) return difference;

    google::protobuf::util::MessageDifferencer differencer;
    differencer.ReportDifferencesToString(&difference);
    differencer.Compare(*saved, *restored->CreateFullSaveState());
    return difference.substr(0, difference.find('\n'));
}
