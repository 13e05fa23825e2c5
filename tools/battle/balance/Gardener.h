#pragma once

#include <array>
#include <map>
#include <random>
#include <vector>

#include "sim/battlegen/rating/DynamicDifficultyController.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/UnitEvents.h"

class GameInitMessage;
class UnitDefinition;

namespace Balance {

// What the scripted players use a plant for.
enum class Role { Lamp, Attacker, Guard, Helper };

Role GetRole(const UnitDefinition& plant);

// How well a scripted player plays.
struct Player {
    const char* Name;
    int32_t TicksPerMove = 30;
    int32_t SunsTaken = 100;      // in percent: the player overlooks the other suns
    uint32_t PacketsLeftOut = 0;  // bit i is set: the player never uses the i-th plant of the team
    bool IsBlind = false;         // true: plants only lamps and attackers, in all lanes alike
    bool LampsFirst = false;      // true: plants all lamps before anything else
    int32_t TicksPerSun = 0;      // to collect one sun; planting takes three times as long
    GroveNova::DynamicDifficulty::PlayerAbility Ability{.Rating = 1400};  // dynamic waves follow this rating
};

constexpr Player kPerfect{"perfect"};
constexpr Player kGood{"good", 90, 80};
constexpr Player kHasty{"hasty", 60, 60};
constexpr Player kSlow{.Name = "slow", .TicksPerMove = 150, .TicksPerSun = 36};
constexpr Player kIdle{"idle", 0};

struct Habit;

// A scripted player that plays a level in a plain way, to show how difficult the level is. It makes one move
// at a time, through the battle's inputs. It uses the boosts that drop and those that the level gives, but
// buys none, and declines the offer to rescue a lost battle.
class Gardener final : public TallowSimCoreLib::Messaging::Subscriber {
  public:
    // Create the Gardener before `start` is sent to the battle.
    Gardener(TallowSimCoreLib::Game::ITallowSimContext& battle, const GameInitMessage& start,
             const Player& player, int32_t seed);

    void Act();  // call it before each tick
    int32_t GiftsUsed() const { return _giftsUsed; }

  private:
    using InstanceId = TallowSimCoreLib::Game::InstanceId;

    struct Packet {
        int32_t Index;
        const Habit* Use;
    };
    struct Lane {
        int32_t Row = 0;
        int32_t Threat = 0;  // total health and armor of the zombies in this row
        int32_t NearestColumn = TallowSimCoreLib::Game::BoardUtil::NumCols;
        int32_t Attackers = 0;
        int32_t Guards = 0, Helpers = 0;
        InstanceId LastAttacker = InstanceId::InvalidId;

        int32_t Need() const { return (Threat + 150) / (1 + Attackers); }
    };
    struct Drop {
        InstanceId Id;
        bool IsPlantFood;
    };

    void OnSun(const TallowSimCoreLib::Messaging::SunSpawnedEventArgs& sun);
    void OnEnd(const TallowSimCoreLib::Messaging::SimObjectDiedEventArgs& object);
    void OnPlantFood(const TallowSimCoreLib::Messaging::PlantFoodValueChangedEventArgs& food);
    void OnFoodDrop(const TallowSimCoreLib::Messaging::OnBoardPlantFoodBoostSpawnedEventArgs& drop);
    void OnBoostDrop(const TallowSimCoreLib::Messaging::OnBoardInstantUsePlantBoostSpawnedEventArgs& drop);
    void OnPointOfLoss(const TallowSimCoreLib::Messaging::PointOfLossEventArgs&);

    void TakeSun();
    void Survey();
    bool UseDrop();
    bool UseGift();
    bool Feed();
    void Plant();
    void PlantBlindly();
    bool PlantAttacker(const Lane& lane);
    bool PlantGrower();
    bool PlantAny(Role job, const Lane& lane);
    bool PlantLamp();
    bool TryPlant(const Packet& packet, const Lane& lane);

    TallowSimCoreLib::Game::ITallowSimContext& _battle;
    const Player _player;
    std::mt19937 _random;  // decides which suns are overlooked, and where a blind player plants
    std::map<Role, std::vector<Packet>> _packets;
    std::array<Lane, TallowSimCoreLib::Game::BoardUtil::NumRows> _lanes;  // the highest Need() first
    int32_t _plantedLamps = 0;
    int32_t _firstLamps = 0;  // lamps that were planted because of LampsFirst, even if lost since
    size_t _nextAttacker = 0;
    std::vector<InstanceId> _suns;
    std::vector<Drop> _drops;
    std::vector<int32_t> _gifts;  // the ids of boosts that are ready for use
    int32_t _giftsUsed = 0;
    std::vector<TallowSimCoreLib::Game::GridCell> _sleepwalkers;
    int32_t _plantFood = 0;
    bool _isAsked = false;
    int32_t _tickOfNextMove = 0;
    int32_t _tickOfFreeHands = 0;
};

}  // namespace Balance
