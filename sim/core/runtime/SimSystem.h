#pragma once

#include "sim/core/runtime/GameContext.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// One step of the simulation's work. The systems of a battle are made in the order of their work, then all
// are started, then all are updated once in every tick.
class SimSystem {
  public:
    explicit SimSystem(GameContext& context) : context(context) {}
    virtual ~SimSystem() = default;
    SimSystem(const SimSystem&) = delete;
    SimSystem& operator=(const SimSystem&) = delete;

    virtual void Start(const GameInitMessage&) {}
    virtual void Update() {}

  protected:
    GameContext& context;
};

// Does the same to every entity of one group.
class UpdatableSimSystem : public SimSystem {
  public:
    UpdatableSimSystem(GameContext& context, const Matcher& matcher)
        : SimSystem(context), _updateGroup(context.GetGroup(matcher)) {}

    void Update() override {
        for (GameEntity& entity : _updateGroup)
            Update(entity);
    }
    virtual void Update(GameEntity& entity) = 0;

  private:
    Group& _updateGroup;
};

// Takes one tick off a counter. A counter that runs out is removed, and then its end is acted upon.
template <class CounterComponent>
class CountdownSystem : public UpdatableSimSystem {
  public:
    explicit CountdownSystem(GameContext& context, const Matcher& matcher = AllOf<CounterComponent>())
        : UpdatableSimSystem(context, matcher) {}

    void Update(GameEntity& entity) override {
        auto& counter = entity.Get<CounterComponent>();
        counter.SetTicksRemaining(counter.TicksRemaining() - 1);
        if (counter.TicksRemaining() > 0) return;
        entity.Remove<CounterComponent>();
        OnCounterComplete(entity);
    }

  protected:
    virtual void OnCounterComplete(GameEntity&) {}
};

// Takes a component that must not outlast the tick off every entity that has it.
template <class Component>
class CleanupSystem final : public UpdatableSimSystem {
  public:
    explicit CleanupSystem(GameContext& context) : UpdatableSimSystem(context, AllOf<Component>()) {}

    void Update(GameEntity& entity) override { entity.Remove<Component>(); }
};

}  // namespace TallowSimCoreLib::Systems
