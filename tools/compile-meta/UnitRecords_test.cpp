#include "tools/compile-meta/UnitRecords.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/PlantAcquisitionProperties.proto.h"
#include "shared/meta/PlantAvailabilityProperties.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/ZombieDetailDefinition.proto.h"

TEST(UnitRecords, AreMadeFromTheUnitUnlessTheDataHasThemAlready) {
    UnitDefinition plant, walker;
    plant.SetId(7);
    plant.SetAlias("oddbud");
    plant.MutableUnitProperties()->MutablePlant();
    walker.SetId(8);
    walker.MutableUnitProperties()->MutableZombie();

    SharedGameData data;
    auto& sources = *data.MutablePlantAvailabilityPropertiesList()->MutablePlantAvailabilityProperties();
    sources.Add()->SetId(7);
    UnitRecords::Add(plant, R"({"PointOfLossTipIds": [101]})", data);
    UnitRecords::Add(walker, R"({"RoleType": "GIANT"})", data);
    UnitRecords::FillIn(plant, data);

    EXPECT_EQ(data.PlantDetailDatabase().ShortDebugString(), "PlantDetails { Id: 7 PointOfLossTipIds: 101 }");
    EXPECT_EQ(data.ZombieDetailDatabase().ZombieDetails().at(0).Id(), 8);
    EXPECT_EQ(data.PlantAcquisitionPropertiesList().ShortDebugString(),
              R"(PlantAcquisitionProperties { Id: 7 Name: "oddbud" TeamManager: true })");
    ASSERT_EQ(sources.size(), 1);
    EXPECT_FALSE(sources[0].DailyDeals());
    EXPECT_THROW(UnitRecords::Add(plant, R"({"RoleTyp": 1})", data), std::runtime_error);
}
