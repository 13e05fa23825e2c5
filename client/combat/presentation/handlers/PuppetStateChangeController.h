#pragma once

#include <vector>

#include "client/combat/presentation/Names.h"
#include "client/combat/presentation/PuppetEvent.h"

namespace Tallow {

class IPuppetAudioManager;
class IPuppetAvatarView;
class IVfxSystem;

// A component beside an avatar's view that shows something of what happens to it.
class IPuppetVisualEventHandler {
  public:
    virtual void TriggerVisualEvent(PuppetEvent event, bool isSelfDamage) = 0;
};

// One that makes its sounds.
class IPuppetAudioEventHandler {
  public:
    virtual void TriggerAudioEvent(PuppetEvent event) = 0;
    virtual void StartAudio() = 0;
    virtual void StopAudio() = 0;
};

// Components on or below an avatar that want its services.
class IPuppetVisualModifier {
  public:
    virtual void SetVfxSystem(IVfxSystem& vfxSystem) = 0;
};

class IPuppetAudioHandler {
  public:
    void SetAudioManager(IPuppetAudioManager& audioManager, const IPuppetAvatarView& puppet) {
        _audioManager = &audioManager;
        _puppet = &puppet;
    }

  protected:
    virtual ~IPuppetAudioHandler() = default;

    IPuppetAudioManager* _audioManager = nullptr;  // none before the avatar is initialised
    const IPuppetAvatarView* _puppet = nullptr;
};

// Tells an avatar's events to the handlers on its own object, in their order.
class PuppetStateChangeController {
  public:
    void Initialize(const SceneObject& object);

    void TriggerVisualEvent(PuppetEvent event, bool isSelfDamage = false) const;
    void TriggerAudioEvent(PuppetEvent event) const;
    void StartAudio() const;
    void StopAudio() const;

  private:
    std::vector<IPuppetVisualEventHandler*> _visualEventHandlers;
    std::vector<IPuppetAudioEventHandler*> _audioEventHandlers;
};

namespace PuppetConfigUtils {
void PropogateDependenciesToChildren(const IPuppetAvatarView& puppet, IVfxSystem& vfxSystem,
                                     IPuppetAudioManager& audioManager);
}

}  // namespace Tallow
