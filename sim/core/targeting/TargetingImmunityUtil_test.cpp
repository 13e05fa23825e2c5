#include "sim/core/targeting/TargetingImmunityUtil.h"

#include <gtest/gtest.h>

#include "sim/core/runtime/EntityContext.h"
#include "simcore/components/StoredComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

struct Tags {
    Tags(std::initializer_list<int32_t> tags) : List(tags.begin(), tags.end()) {}
    operator const TagsUtility::TagList&() const { return List; }

    TagsUtility::TagList List;
};

struct TagCase {
    Tags Immunity, Requirement;  // of the unit that is attacked
    Tags AbilityTags, SourceTags;
    bool IsTargetable, IsTargetableByPayload;
};

// The two sides are the attacked unit and its attacker. A payload has the tags of its ability and those of
// its source.
TEST(TargetingImmunity, DependsOnTheTagsOfBothSides) {
    const TagCase cases[] = {
        {{}, {}, {}, {}, true, true},         {{5}, {}, {6}, {7}, true, true},
        {{5}, {}, {6, 5}, {}, false, false},  {{5}, {}, {}, {5}, false, false},
        {{}, {1, 2}, {}, {}, false, false},   {{}, {1, 2}, {2, 3, 1}, {}, true, true},
        {{}, {1, 2}, {}, {1, 2}, true, true}, {{}, {1, 2}, {1}, {2}, false, true},
    };
    for (const TagCase& each : cases) {
        EntityContext context;
        GameEntity &unit = context.CreateEntity(), &source = context.CreateEntity(),
                   &payload = context.CreateEntity();
        TagsUtility::AddTags<TargetingImmunityComponent>(unit, each.Immunity);
        TagsUtility::AddTags<TargetingRequirementComponent>(unit, each.Requirement);
        source.Add<UnitTagsComponent>().MutableTags()->CopyFrom(each.SourceTags);
        auto& payloadTags = *payload.Add<UnitTagsComponent>().MutableTags();
        payloadTags.CopyFrom(each.AbilityTags);
        payloadTags.MergeFrom(each.SourceTags);

        SCOPED_TRACE(&each - cases);
        EXPECT_EQ(TargetingImmunityUtil::UnitIsTargetableBy(unit, each.AbilityTags, source),
                  each.IsTargetable);
        EXPECT_EQ(TargetingImmunityUtil::UnitIsTargetableBy(unit, payload), each.IsTargetableByPayload);
    }
}

TEST(TargetingImmunity, ProtectsDeadUnitsStoredUnitsAndUnitsWithoutCollisions) {
    EntityContext context;
    GameEntity &dead = context.CreateEntity(), &stored = context.CreateEntity(),
               &untouchable = context.CreateEntity(), &source = context.CreateEntity();
    dead.Set<DeadComponent>();
    stored.Add<StoredComponent>();
    untouchable.Set<IgnoresCollisionsComponent>();
    for (const GameEntity* unit : {&dead, &stored, &untouchable}) {
        EXPECT_FALSE(TargetingImmunityUtil::UnitIsTargetableBy(*unit, Tags{}, source));
        EXPECT_FALSE(TargetingImmunityUtil::UnitIsTargetableBy(*unit, source));
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
