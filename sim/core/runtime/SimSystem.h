#pragma once

#include "sim/core/runtime/GameContext.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// One step of the simulation. The systems of a battle are created in the order in which they run. When all
// systems exist, Start is called once for each of them. After that, Update is called for each in every tick.
// Code that cannot wait for a system's turn has an instance of its own, and calls only the Update of that
// instance (GameContext::PromotionSystems).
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

// Calls Update for every entity of one group.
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

// Subtracts one tick from a counter component. When the counter reaches 0, removes the component and calls
// OnCounterComplete.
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

// Removes a component from every entity that has it, because the component is valid for one tick only.
template <class Component>
class CleanupSystem final : public UpdatableSimSystem {
  public:
    explicit CleanupSystem(GameContext& context) : UpdatableSimSystem(context, AllOf<Component>()) {}

    void Update(GameEntity& entity) override { entity.Remove<Component>(); }
};

}  // namespace TallowSimCoreLib::Systems
