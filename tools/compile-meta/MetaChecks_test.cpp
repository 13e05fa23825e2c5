#include "tools/compile-meta/MetaChecks.h"

#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/EnergyConfig.proto.h"

TEST(MetaChecks, NameEachMistake) {
    const std::pair<std::string, std::string> cases[] = {
        {R"(CurrencyDatabase { Currencies { Alias: "Gems" MarketplaceDefinitionId: "1" IconName: "i" }
                               Currencies { Alias: "Gems" MarketplaceDefinitionId: "2" IconName: "i" } })",
         "Gems is there twice"},
        {R"(CurrencyDatabase { Currencies { Alias: "Gems" MarketplaceDefinitionId: "1" } })",
         "Gems has no icon"},
        {R"(EnergyConfig { EnergyDefinition { SoftCap: 5 } })", "energy type is empty"},
        {R"(EnergyConfig { EnergyDefinition { EnergyType: "PVP" SoftCap: 5
                               GemPurchase { EnergyPrice { EnergyQuantity: 1 PurchaseThreshold: 1 } } } })",
         "rise from 0"},
        {"PlantDetailDatabase { PlantDetails { Id: 2 } PlantDetails { Id: 2 } }", "plant 2 is there twice"},
        {R"(PlantDetailDatabase { PlantDetails { PlantFoodStatAliases: "Wit" } })", "there is no stat Wit"},
        {"ZombieDetailDatabase { ZombieDetails { PointOfLossTipIds: 9 } }", "there is no tip 9"},
    };
    for (const auto& [text, fault] : cases) {
        SharedGameData data;
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &data));
        EXPECT_THAT(MetaChecks::Check(data), testing::ElementsAre(testing::HasSubstr(fault)));
    }
}
