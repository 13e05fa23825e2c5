#pragma once

#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include "client/meta/units/plants/PlantDataManager.h"
#include "client/ui/kit/Kit_testing.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"

namespace Tallow {

// The base of this folder's tests. It runs the folder's services with the real UI, without a server, and with
// units that the test describes.
class UnitsTest : public KitTest {
  protected:
    // A plant that the player owns.
    struct Owned {
        int32_t id = 0, level = 1, seeds = 0;
        const char* rarity = "Common";
    };

    explicit UnitsTest(const Larkhill::TestModule::Configuration& configure = {});

    // Call these before Begin, to add units to the combat data. `more` are fields of a UnitDefinition, as
    // text.
    void AddPlant(int32_t id, const std::string& more = "");
    void AddZombie(int32_t id, const std::string& more = "");
    void Begin();                         // starts the services, as the full boot does
    void BeginWithPlants(int32_t count);  // adds plants with the ids 1 to `count`, then calls Begin

    // Gives the player these plants and coins, and runs the frames in which the changes are announced.
    void Own(const std::vector<Owned>& plants, int64_t coins = 0);
    static const PlantInfo* Plant(int32_t id) { return Get<PlantDataManager>().GetPlantInfoById(id); }
    static PlantInfos Team(std::initializer_list<int32_t> ids);

    template <class Message>
    static Message Parse(const std::string& text) {
        Message message;
        if (!google::protobuf::TextFormat::ParseFromString(text, &message)) throw std::invalid_argument(text);
        return message;
    }
    // Returns attributes of an item or an offer, as text.
    static std::string Attributes(const char* field, const std::map<std::string, std::string>& values);

    // The game data for screens. It contains the game's stat definitions, and empty details for each unit
    // that is added.
    SharedGameData meta;

  private:
    std::vector<UnitDefinition> _units;
    std::optional<MetaContent::Replacement> _replacement;
};

}  // namespace Tallow
