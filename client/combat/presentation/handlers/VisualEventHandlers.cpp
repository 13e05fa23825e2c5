// Components that show the events of a unit. Only templates create them, so they have no header.

#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/effects/IVfxSystem.h"
#include "client/combat/presentation/handlers/EventRows.h"
#include "client/combat/presentation/handlers/PuppetStateChangeController.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Renderer.h"

namespace Tallow {

// Spawns effects for the unit's visual events.
class VfxPlayer final : public Engine::Component,
                        public IPuppetVisualEventHandler,
                        public IPuppetResourceSource,
                        public IPuppetVisualModifier {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_effects", &T::_effects);
    }

    void SetVfxSystem(IVfxSystem& vfxSystem) override { _vfxSystem = &vfxSystem; }

    void TriggerVisualEvent(PuppetEvent event, bool isSelfDamage) override {
        for (const VFXSpawnConfig& config : _effects)
            if (config.VisualEvent == event && !(isSelfDamage && config.IgnoreSelfDamage)) Spawn(config);
    }

    void AddResourceIds(std::set<std::string>& resourceIds) const override {
        for (const VFXSpawnConfig& config : _effects)
            if (!config.Vfx.value.empty()) resourceIds.insert(config.Vfx.value);
    }

  private:
    struct VFXSpawnConfig {
        PuppetEvent VisualEvent = PuppetEvent::ResetVisuals;
        Engine::AssetAddress Vfx;  // if empty, no effect is spawned
        Ref<SceneObject> SpawnRoot;
        bool PermanentAttach = false, ParentToSpawnRoot = false, RespectUnitsAttackSpeed = false,
             IgnoreSelfDamage = false;
        VfxTilingParameters Tiling;
        // The event whose permanent effects are destroyed before Vfx is spawned. These effects are destroyed
        // even if Vfx is empty.
        PuppetEvent VisualEventReplacement = PuppetEvent::ResetVisuals;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("VisualEvent", &T::VisualEvent)("Vfx", &T::Vfx)("SpawnRoot", &T::SpawnRoot);
            f("PermanentAttach", &T::PermanentAttach)("ParentToSpawnRoot", &T::ParentToSpawnRoot);
            f("RespectUnitsAttackSpeed", &T::RespectUnitsAttackSpeed)("IgnoreSelfDamage",
                                                                      &T::IgnoreSelfDamage);
            f("Tiling", &T::Tiling)("VisualEventReplacement", &T::VisualEventReplacement);
        }
    };

    void Spawn(const VFXSpawnConfig& config) {
        _vfxSystem->DestroyPermanentVfx(config.VisualEventReplacement);
        if (config.Vfx.value.empty()) return;

        const IUnitPuppetAvatarView& unit = *Object().Get<IUnitPuppetAvatarView>();
        const VFXSpawnParameters parameters{
            .VFXId = config.Vfx.value,
            .SpawnRoot = (config.SpawnRoot ? *config.SpawnRoot : Object()).Position(),
            .Speed = config.RespectUnitsAttackSpeed ? unit.GetLocalSpeed() : 1,
            .ParentTarget = config.ParentToSpawnRoot ? config.SpawnRoot : nullptr,
            .EmissionColor = unit.GetEmissionColor(),
            .SourceSceneObjectWorldPosition = Object().Position(),
            .Scale = unit.GetScale(),
            .Tiling = config.Tiling,
            .VisualEventId = config.VisualEvent,
        };
        if (config.PermanentAttach || config.ParentToSpawnRoot)
            _vfxSystem->SpawnPermanentVfx(parameters);
        else
            _vfxSystem->SpawnVfx(parameters);
    }

    EventRows<VFXSpawnConfig, &VFXSpawnConfig::VisualEvent> _effects;
    IVfxSystem* _vfxSystem = &IVfxSystem::Null();
};
AUTHORED(VfxPlayer);

// Shows another sprite on some parts of a unit when the unit raises one of the listed visual events.
// ShaderValue is the number of that sprite in the part's list of "states".
class ShaderValueSetter final : public Engine::Component, public IPuppetVisualEventHandler {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_shaderValueMapping", &T::_shaderValueMapping)("_renderer", &T::_renderer);
        f("_additionalRenderers", &T::_additionalRenderers);
    }

    void OnCreated() override {
        if (!_renderer) _renderer = Object().GetBelow<Engine::Renderer>();
    }

    void TriggerVisualEvent(PuppetEvent event, bool isSelfDamage) override {
        for (const ShaderValueParameters& mapping : _shaderValueMapping) {
            if (mapping.SimulationState != event || (isSelfDamage && mapping.IgnoreSelfDamage)) continue;
            _renderer->SetState(mapping.ShaderValue);
            for (const auto& renderer : _additionalRenderers)
                renderer->SetState(mapping.ShaderValue);
        }
    }

  private:
    enum class Property { State };  // the only property that this component can set

    struct ShaderValueParameters {
        PuppetEvent SimulationState = PuppetEvent::ResetVisuals;
        Property ShaderKey = Property::State;
        int32_t ShaderValue = 0;
        bool IgnoreSelfDamage = false;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("SimulationState", &T::SimulationState)("ShaderKey", &T::ShaderKey);
            f("ShaderValue", &T::ShaderValue)("IgnoreSelfDamage", &T::IgnoreSelfDamage);
        }
    };

    std::vector<ShaderValueParameters> _shaderValueMapping;
    Ref<Engine::Renderer> _renderer;
    std::vector<Ref<Engine::Renderer>> _additionalRenderers;
};
AUTHORED(ShaderValueSetter);

// Gives a part of a unit another sprite and blend mode when the unit raises one of the listed visual events.
class PuppetMaterialSetter final : public Engine::Component, public IPuppetVisualEventHandler {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_renderer", &T::_renderer)("_materialMapping", &T::_materialMapping);
    }

    void OnCreated() override {
        if (!_renderer) _renderer = Object().GetBelow<Engine::Renderer>();
    }

    void TriggerVisualEvent(PuppetEvent event, bool isSelfDamage) override {
        const auto found = std::ranges::find(_materialMapping, event, &PuppetMaterialParameters::VisualEvent);
        if (found == _materialMapping.end() || (isSelfDamage && found->IgnoreSelfDamage)) return;
        _renderer->SetMaterial(*found->Material);
    }

  private:
    struct PuppetMaterialParameters {
        PuppetEvent VisualEvent = PuppetEvent::ResetVisuals;
        std::shared_ptr<const Engine::Material> Material;
        bool IgnoreSelfDamage = false;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("VisualEvent", &T::VisualEvent)("Material", &T::Material)("IgnoreSelfDamage",
                                                                        &T::IgnoreSelfDamage);
        }
    };

    Ref<Engine::Renderer> _renderer;
    std::vector<PuppetMaterialParameters> _materialMapping;
};
AUTHORED(PuppetMaterialSetter);

// Chooses which growth timer is shown over the unit when the unit's state changes.
class GrowthTimerHandler final : public Engine::Component, public IPuppetVisualEventHandler {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_growthTimers", &T::_growthTimers);
    }

    void TriggerVisualEvent(PuppetEvent event, bool) override {
        const auto found = std::ranges::find(_growthTimers, event, &StateGrowthTimerMapping::StateId);
        if (found != _growthTimers.end())
            Object().Get<IUnitPuppetAvatarView>()->CurrentGrowthTimerId = found->GrowthTimerId;
    }

  private:
    struct StateGrowthTimerMapping {
        PuppetEvent StateId = PuppetEvent::ResetVisuals;
        int32_t GrowthTimerId = 0;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("_stateId", &T::StateId)("_growthTimerId", &T::GrowthTimerId);
        }
    };

    std::vector<StateGrowthTimerMapping> _growthTimers;
};
AUTHORED(GrowthTimerHandler);

}  // namespace Tallow
