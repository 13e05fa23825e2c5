#pragma once

#include <map>
#include <memory>

#include "app/UnitView.h"
#include "engine/math/Curve.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/database/CombatData.h"

// The first battle, in the garden: plays it, shows what happens there, and marks the cell under the pointer.
// R starts over.
class BattleScene final : public Engine::Component, public TallowSimCoreLib::Messaging::Subscriber {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_shot", &T::_shot)("_cellMarker", &T::_cellMarker)("_sign", &T::_sign);
        f("_signGrowth", &T::_signGrowth)("_victory", &T::_victory)("_defeat", &T::_defeat);
    }

    // Puts a new one into the scene.
    static BattleScene& Open();

    bool HasEnded() const { return !_battle->IsActive(); }
    bool IsWon() const { return _isWon; }

    void OnFrame(float dt) override;

  private:
    void Start();
    void ShowWholeBoard() const;
    void MarkCellUnderPointer() const;
    Engine::Routine ShowSign();

    Engine::SceneObject& AddView(int32_t id, const Engine::SceneObject& source);
    UnitView* FindUnit(int32_t id) const;

    void OnUnitSpawned(const TallowSimCoreLib::Messaging::UnitSpawnedEventArgs& args);
    void OnProjectileSpawned(const TallowSimCoreLib::Messaging::ProjectileSpawnedEventArgs& args);
    void OnUnitDamaged(const TallowSimCoreLib::Messaging::UnitDamagedEventArgs& args);
    void OnDied(const TallowSimCoreLib::Messaging::SimObjectDiedEventArgs& args);
    void OnAllZombiesKilled(const TallowSimCoreLib::Messaging::AllZombiesKilledEventArgs&);
    void OnEnded(const TallowSimCoreLib::Messaging::SimEndedEventArgs&);

    Engine::Ref<Engine::SceneObject> _shot, _cellMarker;
    Engine::Ref<Engine::SceneObject> _sign, _victory, _defeat;
    Engine::Curve _signGrowth;

    std::shared_ptr<const TallowSimCoreLib::Game::CombatData> _data;
    std::unique_ptr<TallowSimCoreLib::Game::ITallowSimContext> _battle;
    std::map<int32_t, Engine::Ref<Engine::SceneObject>> _views;  // by the instance id of what they show
    bool _isWon = false;
};
