#include "tools/battle/balance/Gardener.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/messaging/MessageFactory.h"
#include "sim/core/units/UnitStateFactory.h"
#include "sim/database/IdTable.h"
#include "simcore/messages/ActivateOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/ActivateOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/CollectSunMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"
#include "simcore/messages/PlaceLoadoutUnitMessage.proto.h"
#include "simcore/messages/SpawnInstantUsePlantMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"

namespace Balance {

using namespace TallowSimCoreLib::Game;
using namespace TallowSimCoreLib::Messaging;

// What the Gardener uses a plant for, and in which columns: FromColumn is tried first, ToColumn last.
struct Habit {
    std::string_view Alias;
    Role Job;
    int32_t FromColumn, ToColumn;
    bool HasToGrow = false;  // true: planted early, because it has to grow first
};

namespace {

constexpr Habit kHabits[] = {
    {"lampberry", Role::Lamp, 0, 0},     {"burrbow", Role::Attacker, 1, 6},
    {"quillreed", Role::Attacker, 1, 5}, {"conkersling", Role::Attacker, 1, 5},
    {"mintwhiff", Role::Attacker, 1, 5}, {"sparkbell", Role::Attacker, 3, 1},
    {"twirlwing", Role::Attacker, 4, 2}, {"gourdling", Role::Attacker, 3, 4, true},
    {"barrichoke", Role::Guard, 5, 2},   {"boingfern", Role::Guard, 6, 2},
    {"moonpenny", Role::Guard, 6, 2},    {"puffsnare", Role::Guard, 5, 1},
    {"marshmug", Role::Helper, 4, 2},    {"chamomend", Role::Helper, 4, 2},
};

constexpr int32_t kFirstLamps = 2, kMostLamps = 5;
constexpr int32_t kLastTickForLamps = 100 * 30;  // lamps that are planted later don't pay for themselves
constexpr int32_t kNeedForGuard = 200, kNeedForPlantFood = 350;
constexpr int32_t kOnePlantFood = 100;
constexpr int32_t kCrowd = 4;  // how many zombies on three by three cells are worth a boost

const Habit* FindHabit(const UnitDefinition& unit) {
    const Habit* habit = std::ranges::find(kHabits, unit.Alias(), &Habit::Alias);
    return habit != std::end(kHabits) ? habit : nullptr;
}

const Habit& GetHabit(const UnitDefinition& plant) {
    if (const Habit* habit = FindHabit(plant)) return *habit;
    throw std::invalid_argument("The scripted players can't use " + plant.Alias() +
                                ": add a row for it to kHabits in Gardener.cpp");
}

template <class Input, class... Values>
void Send(ITallowSimContext& battle, const Values&... values) {
    battle.Send(MessageFactory::Create<Input>(values...));
}

}  // namespace

Role GetRole(const UnitDefinition& plant) { return GetHabit(plant).Job; }

Gardener::Gardener(ITallowSimContext& battle, const GameInitMessage& start, const Player& player,
                   int32_t seed)
    : _battle(battle), _player(player), _random(seed) {
    const IdTable units(start.GameDefinition().Units());
    const auto& team = start.GameState().LoadoutData().PlantLoadout();
    for (int32_t index = 0; index < team.size(); ++index) {
        if (player.PacketsLeftOut >> index & 1) continue;
        const Habit& habit = GetHabit(units.Get(team[index].UnitId()));
        _packets[habit.Job].push_back({index, &habit});
    }
    for (const LoadoutPlantData& boost : start.GameState().InstantUseLoadoutData().Plants())
        _gifts.insert(_gifts.end(), boost.Uses(), boost.UnitId());
    IMessageListener& output = battle.Output();
    output.Subscribe<&Gardener::OnSun>(*this);
    output.Subscribe<&Gardener::OnEnd>(*this);
    output.Subscribe<&Gardener::OnPlantFood>(*this);
    output.Subscribe<&Gardener::OnFoodDrop>(*this);
    output.Subscribe<&Gardener::OnBoostDrop>(*this);
    output.Subscribe<&Gardener::OnPointOfLoss>(*this);
}

void Gardener::OnSun(const SunSpawnedEventArgs& sun) {
    if (static_cast<int32_t>(_random() % 100) < _player.SunsTaken) _suns.push_back(sun.InstanceId);
}

void Gardener::OnEnd(const SimObjectDiedEventArgs& object) { std::erase(_suns, object.InstanceId); }

void Gardener::OnPlantFood(const PlantFoodValueChangedEventArgs& food) { _plantFood = food.Value; }

void Gardener::OnFoodDrop(const OnBoardPlantFoodBoostSpawnedEventArgs& drop) {
    _drops.push_back({drop.InstanceId, true});
}

void Gardener::OnBoostDrop(const OnBoardInstantUsePlantBoostSpawnedEventArgs& drop) {
    _drops.push_back({drop.InstanceId, false});
}

void Gardener::OnPointOfLoss(const PointOfLossEventArgs&) { _isAsked = true; }

void Gardener::Act() {
    if (std::exchange(_isAsked, false)) return Send<LossAversionResponseMessage>(_battle, false);
    const int32_t tick = _battle.CurrentTick();
    if (_player.TicksPerMove == 0 || tick < _tickOfFreeHands) return;
    if (tick < _tickOfNextMove) {
        if (_player.TicksPerSun > 0 && !_suns.empty()) TakeSun();
        return;
    }
    _tickOfNextMove = tick + _player.TicksPerMove;
    // Vary the pauses by up to a second, so that a small change of a level doesn't change all results.
    if (_player.TicksPerSun > 0) _tickOfNextMove += static_cast<int32_t>(_random() % 61) - 30;

    while (_player.TicksPerSun == 0 && !_suns.empty())
        TakeSun();
    Survey();
    if (_player.LampsFirst && _firstLamps < kMostLamps && !_packets[Role::Lamp].empty()) {
        _firstLamps += PlantLamp();
        return;
    }
    if (UseDrop() || UseGift() || Feed()) return;
    _player.IsBlind ? PlantBlindly() : Plant();
}

void Gardener::TakeSun() {
    const InstanceId sun = _suns.front();
    _suns.erase(_suns.begin());
    Send<CollectSunMessage>(_battle, sun);
    _tickOfFreeHands = _battle.CurrentTick() + _player.TicksPerSun;
}

void Gardener::Survey() {
    for (int32_t row = 0; row < BoardUtil::NumRows; ++row)
        _lanes[row] = {.Row = row};
    _plantedLamps = 0;
    _sleepwalkers.clear();
    for (const GameEntity* entity : _battle.GetEntities()) {
        if (!entity->Has<UnitComponent>()) continue;
        const UnitDefinition& definition = *entity->Definition;
        const UnitState unit = UnitStateFactory::CreateFrom(*entity);
        const GridCell cell = BoardUtil::GetCellAt(unit.Position);
        if (!BoardUtil::IsRowOnBoard(cell)) continue;
        Lane& lane = _lanes[cell.Row];
        if (definition.UnitProperties().HasZombie()) {
            lane.Threat += unit.Health.Current + unit.CombinedArmor.Current;
            lane.NearestColumn = std::min(lane.NearestColumn, cell.Column);
            _sleepwalkers.push_back(cell);
        }
        const Habit* habit = FindHabit(definition);
        if (habit == nullptr) continue;
        _plantedLamps += habit->Job == Role::Lamp;
        lane.Guards += habit->Job == Role::Guard;
        lane.Helpers += habit->Job == Role::Helper;
        if (habit->Job != Role::Attacker || cell.Column == BoardUtil::NumCols - 1) continue;
        ++lane.Attackers;
        lane.LastAttacker = unit.InstanceId;
    }
    // If two lanes have the same need, the inner one comes first.
    std::ranges::stable_sort(_lanes, std::greater(), [](const Lane& lane) {
        return std::pair(lane.Need(), -std::abs(lane.Row - BoardUtil::MiddleRowIndex));
    });
}

bool Gardener::UseDrop() {
    if (_drops.empty()) return false;
    const Lane& lane = *std::ranges::max_element(_lanes, {}, &Lane::Threat);
    const Drop drop = _drops.back();
    _drops.pop_back();
    const GridCell cell{lane.Row, std::clamp(lane.NearestColumn, 0, BoardUtil::NumCols - 1)};
    if (drop.IsPlantFood)
        Send<ActivateOnBoardPlantFoodBoostMessage>(_battle, drop.Id, lane.LastAttacker);
    else
        Send<ActivateOnBoardInstantUsePlantBoostMessage>(_battle, drop.Id, cell);
    return true;
}

bool Gardener::UseGift() {
    if (_gifts.empty()) return false;
    for (GridCell cell{0, 0}; cell.Row < BoardUtil::NumRows; ++cell.Row)
        for (cell.Column = 0; cell.Column < BoardUtil::NumCols; ++cell.Column) {
            const auto isNear = [cell](GridCell other) {
                return std::abs(other.Row - cell.Row) <= 1 && std::abs(other.Column - cell.Column) <= 1;
            };
            if (std::ranges::count_if(_sleepwalkers, isNear) < kCrowd) continue;
            Send<SpawnInstantUsePlantMessage>(_battle, _gifts.back(), cell);
            _gifts.pop_back();
            ++_giftsUsed;
            return true;
        }
    return false;
}

bool Gardener::Feed() {
    const Lane& lane = _lanes.front();
    const bool isWorthIt = lane.Need() >= kNeedForPlantFood && lane.NearestColumn <= 6 && lane.Attackers > 0;
    if (_plantFood < kOnePlantFood || !isWorthIt) return false;
    Send<SpendPlantFoodMessage>(_battle, lane.LastAttacker);
    return true;
}

// Plants one plant where it is needed most, if there is enough sun. A threatened lane without an attacker
// comes first, unless its zombies leave no room for one: until that lane has an attacker, no sun is spent on
// other lanes.
void Gardener::Plant() {
    for (const Lane& lane : _lanes) {
        if (lane.Threat == 0 || lane.Attackers > 0 || lane.NearestColumn < 1) continue;
        if (PlantAttacker(lane) || PlantAny(Role::Attacker, lane)) return;
        if (lane.NearestColumn <= 4) PlantAny(Role::Guard, lane);
        return;
    }
    for (const Lane& lane : _lanes)
        if (lane.Need() >= kNeedForGuard && lane.NearestColumn <= 7 && lane.Guards == 0 &&
            PlantAny(Role::Guard, lane))
            return;
    for (const Lane& lane : _lanes)
        if (lane.Need() >= kNeedForGuard && lane.NearestColumn <= 7 && lane.Helpers == 0 &&
            lane.Attackers > 0 && PlantAny(Role::Helper, lane))
            return;
    if (_plantedLamps >= kFirstLamps && PlantGrower()) return;
    const bool wantsLamp = _plantedLamps < kMostLamps && _battle.CurrentTick() < kLastTickForLamps;
    if (wantsLamp && !_packets[Role::Lamp].empty() && (PlantLamp() || _lanes.front().Need() < kNeedForGuard))
        return;
    for (const Lane& lane : _lanes)
        if (PlantAttacker(lane)) return;
}

// Plants lamps and attackers in turn, in a random lane among those with the fewest attackers.
void Gardener::PlantBlindly() {
    std::ranges::shuffle(_lanes, _random);
    std::ranges::stable_sort(_lanes, {}, &Lane::Attackers);
    const int32_t mostLamps = std::min<int32_t>(kMostLamps, _nextAttacker + 1);
    const bool wantsLamp = _plantedLamps < mostLamps && !_packets[Role::Lamp].empty();
    for (const Lane& lane : _lanes)
        if (wantsLamp ? PlantAny(Role::Lamp, lane) : PlantAttacker(lane)) return;
}

// Plants an attacker. Takes each kind of attacker in turn.
bool Gardener::PlantAttacker(const Lane& lane) {
    const std::vector<Packet>& attackers = _packets[Role::Attacker];
    if (attackers.empty() || !TryPlant(attackers[_nextAttacker % attackers.size()], lane)) return false;
    ++_nextAttacker;
    return true;
}

bool Gardener::PlantGrower() {
    for (const Packet& packet : _packets[Role::Attacker])
        for (const Lane& lane : _lanes)
            if (packet.Use->HasToGrow && lane.Attackers == 0 && TryPlant(packet, lane)) return true;
    return false;
}

bool Gardener::PlantAny(Role job, const Lane& lane) {
    return std::ranges::any_of(_packets[job], [&](const Packet& packet) { return TryPlant(packet, lane); });
}

bool Gardener::PlantLamp() {
    return std::any_of(_lanes.rbegin(), _lanes.rend(),
                       [&](const Lane& lane) { return TryPlant(_packets[Role::Lamp].front(), lane); });
}

// Plants the packet's plant in this lane, to the left of the lane's nearest zombie. Returns false if that is
// not possible now.
bool Gardener::TryPlant(const Packet& packet, const Lane& lane) {
    const int32_t from = packet.Use->FromColumn, to = packet.Use->ToColumn;
    const int32_t step = to < from ? -1 : 1;
    for (GridCell cell{lane.Row, from}; cell.Column != to + step; cell.Column += step) {
        if (cell.Column >= lane.NearestColumn) continue;
        if (_battle.ValidatePlaceLoadoutUnit(packet.Index, cell) != TallowSimErrorCode::None) continue;
        Send<PlaceLoadoutUnitMessage>(_battle, packet.Index, cell);
        _tickOfFreeHands = _battle.CurrentTick() + 3 * _player.TicksPerSun;
        return true;
    }
    return false;
}

}  // namespace Balance
