#pragma once

#include <array>
#include <vector>

#include "sim/core/battle/TallowSim.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/UnitEvents.h"

class GameInitMessage;

namespace Balance {

enum class Style {
    Sensible,
    FirstPacket,  // as sensible, but plants nothing else
    Idle,
};

struct Habit;

// A plain player of the game's own levels. It makes one move a second at most, through the battle's inputs,
// uses the boosts that drop but none from the bar, and declines the rescue.
class Gardener final : public TallowSimCoreLib::Messaging::Subscriber {
  public:
    // Before the battle gets its start.
    Gardener(TallowSimCoreLib::Game::ITallowSimContext& battle, const GameInitMessage& start, Style style);

    void Act();  // before each tick

  private:
    using InstanceId = TallowSimCoreLib::Game::InstanceId;

    struct Packet {
        int32_t Index;
        const Habit* Use;
    };
    struct Lane {
        int32_t Row = 0;
        int32_t Threat = 0;  // health and armour of its sleepwalkers
        int32_t NearestColumn = TallowSimCoreLib::Game::BoardUtil::NumCols;
        int32_t Attackers = 0;
        int32_t Guards = 0;
        InstanceId LastAttacker = InstanceId::InvalidId;

        int32_t Need() const { return (Threat + 150) / (1 + Attackers); }
    };
    struct Drop {
        InstanceId Id;
        bool IsPlantFood;
    };

    void OnSun(const TallowSimCoreLib::Messaging::SunSpawnedEventArgs& sun);
    void OnPlantFood(const TallowSimCoreLib::Messaging::PlantFoodValueChangedEventArgs& food);
    void OnFoodDrop(const TallowSimCoreLib::Messaging::OnBoardPlantFoodBoostSpawnedEventArgs& drop);
    void OnBoostDrop(const TallowSimCoreLib::Messaging::OnBoardInstantUsePlantBoostSpawnedEventArgs& drop);
    void OnPointOfLoss(const TallowSimCoreLib::Messaging::PointOfLossEventArgs&);

    void Survey();
    bool UseDrop();
    bool Feed();
    void Plant();
    bool PlantAttacker(const Lane& lane);
    bool PlantGuard(const Lane& lane);
    bool PlantLamp();
    bool TryPlant(const Packet& packet, const Lane& lane);

    TallowSimCoreLib::Game::ITallowSimContext& _battle;
    const Style _style;
    std::vector<Packet> _attackers, _guards, _lamps;
    std::array<Lane, TallowSimCoreLib::Game::BoardUtil::NumRows> _lanes;  // the neediest first
    int32_t _plantedLamps = 0;
    size_t _nextAttacker = 0;
    std::vector<InstanceId> _suns;
    std::vector<Drop> _drops;
    int32_t _plantFood = 0;
    bool _isAsked = false;
};

}  // namespace Balance
