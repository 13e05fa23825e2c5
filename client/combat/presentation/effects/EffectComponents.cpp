// Components of effects and scenes. Only templates create them, so they have no header.

#include "client/combat/presentation/Names.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/render/ShaderGlobals.h"

namespace Tallow {

// Switches an emitter on and off, each for a random time. While it is on, it emits one particle per cycle.
class ParticleSystemRandomBurst final : public Engine::Component {
  public:
    Larkhill::Event<> OnEmit;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_targetParticleSystem", &T::_targetParticleSystem)("_emmitOnStart", &T::_emmitOnStart);
        f("_emmitWaitTimeMin", &T::_emmitWaitTimeMin)("_emmitWaitTimeMax", &T::_emmitWaitTimeMax);
        f("_emmitTimeMin", &T::_emmitTimeMin)("_emmitTimeMax", &T::_emmitTimeMax);
    }

    void OnStart() override {
        if (_targetParticleSystem) return SetEmitting(_emmitOnStart);
        TallowLog::Error(LogCategory::Assets, "No particle system provided");
        SetEnabled(false);
    }

    void OnFrame(float dt) override {
        if ((_timeRemaining -= dt) <= 0) SetEmitting(!_isEmitting);
    }

  private:
    void SetEmitting(bool isEmitting) {
        using Engine::Random::Range;
        _isEmitting = isEmitting;
        _timeRemaining =
            isEmitting ? Range(_emmitTimeMin, _emmitTimeMax) : Range(_emmitWaitTimeMin, _emmitWaitTimeMax);
        if (isEmitting) OnEmit();
        _targetParticleSystem->Bursts = {{.count = isEmitting ? 1 : 0}};
    }

    Ref<Engine::ParticleEmitter> _targetParticleSystem;
    float _emmitWaitTimeMin = 0, _emmitWaitTimeMax = 1, _emmitTimeMin = 0, _emmitTimeMax = 0.5f;
    bool _emmitOnStart = false, _isEmitting = false;
    float _timeRemaining = 0;
};
AUTHORED(ParticleSystemRandomBurst);

// Plays a sound at the time of each burst of an emitter, or only of the first. Leaves out the bursts with a
// probability below 1, because it does not know whether they happen.
class ParticleSystemAudioEvent final : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _gameSoundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_targetParticleSystem", &T::_targetParticleSystem)("_triggerOnSpawn", &T::_triggerOnSpawn);
        f("_onlyEmitOnFirstSpawn", &T::_onlyEmitOnFirstSpawn);
    }

    void OnCreated() override {
        if (!_targetParticleSystem)
            TallowLog::Error(LogCategory::Audio,
                             "[ParticleSystemAudioEvent] Need to assign target particle system", this);
        else if (auto* randomBurst = Object().Get<ParticleSystemRandomBurst>())
            Subscribe<&ParticleSystemAudioEvent::FireAudio>(randomBurst->OnEmit, this);
    }

    void OnEnabled() override {
        _shouldFireAudioEvent = true;
        if (!_targetParticleSystem || Object().Get<ParticleSystemRandomBurst>()) return;
        for (const Engine::ParticleBurst& burst : _targetParticleSystem->Bursts)
            if (burst.probability >= 1) StartRoutine(Follow(burst));
    }

  private:
    Engine::Routine Follow(Engine::ParticleBurst burst) {
        if (const float wait = _targetParticleSystem->StartDelay + burst.time; wait > 0)
            co_await Engine::Seconds(wait);
        for (int cycle = 0; _shouldFireAudioEvent && (burst.cycleCount == 0 || cycle < burst.cycleCount);
             ++cycle) {
            FireAudio();
            co_await Engine::Seconds(burst.repeatInterval);
        }
    }

    void FireAudio() {
        if (_shouldFireAudioEvent)
            _gameSoundManager->PlayOptionalTallowAudioEvent(_triggerOnSpawn.IdOrDefault());
        _shouldFireAudioEvent = !_onlyEmitOnFirstSpawn;
    }

    GameSoundManager* _gameSoundManager = nullptr;
    Ref<Engine::ParticleEmitter> _targetParticleSystem;
    TallowAudioEvent _triggerOnSpawn;
    bool _onlyEmitOnFirstSpawn = false, _shouldFireAudioEvent = true;
};
AUTHORED(ParticleSystemAudioEvent);

// Loads an effect, and shows it on this component's object until the object is deactivated. For objects
// outside of a battle.
class SimpleVfxController : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _assetManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("PlayVfx", &T::PlayVfx);
    }

    void PlayVfx(const std::string& key) {
        if (!_singleAssetLoader) _singleAssetLoader.emplace(_assetManager);
        _singleAssetLoader->LoadAsset(
            key, {this, [this, key](ResourceHandle effect) {
                      if (effect.GO())
                          effect.GO()->SetParent(&Object());
                      else
                          TallowLog::Error(LogCategory::Ui, "The effect " + key + " is no template", this);
                  }});
    }

    void OnDisabled() override {
        if (_singleAssetLoader) _singleAssetLoader->CancelAndReleaseAll();
    }

  private:
    IAssetManager* _assetManager = nullptr;
    std::optional<BinderSingleAssetLoader> _singleAssetLoader;
};
AUTHORED(SimpleVfxController);

class PinataVfxController final : public SimpleVfxController {};
AUTHORED(PinataVfxController);

// Copies its values to the global shader variables in each frame.
class GlobalShaderVariables final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("GlobalFloat", &T::_floats)("GlobalVec4", &T::_vectors)("GlobalColor", &T::_colors)("GlobalTexture",
                                                                                              &T::_textures);
    }

    void OnCreated() override { OnFrame(0); }
    void OnFrame(float) override {
        Push(_floats);
        Push(_vectors);
        Push(_colors);
        Push(_textures);
    }

  private:
    template <class V>
    struct Variable {
        std::string Name;
        V Value{};

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("Name", &T::Name)("Value", &T::Value);
        }
    };

    template <class V>
    static void Push(const std::vector<Variable<V>>& variables) {
        for (const auto& [name, value] : variables)
            Engine::ShaderGlobals::Set(name, value);
    }

    std::vector<Variable<float>> _floats;
    std::vector<Variable<Engine::Vector4>> _vectors;
    std::vector<Variable<Engine::Color>> _colors;
    std::vector<Variable<std::shared_ptr<const Engine::Texture>>> _textures;
};
AUTHORED(GlobalShaderVariables);

}  // namespace Tallow
