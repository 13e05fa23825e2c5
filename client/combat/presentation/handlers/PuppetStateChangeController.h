#pragma once

#include <vector>

#include "client/combat/presentation/config/PuppetEvent.h"
#include "client/combat/presentation/Names.h"

namespace Tallow {

class IPuppetAudioManager;
class IPuppetAvatarView;
class IVfxSystem;

// A component on an avatar's object that shows some of the avatar's events.
class IPuppetVisualEventHandler {
  public:
    virtual void TriggerVisualEvent(PuppetEvent event, bool isSelfDamage) = 0;
};

// A component on an avatar's object that makes the avatar's sounds.
class IPuppetAudioEventHandler {
  public:
    virtual void TriggerAudioEvent(PuppetEvent event) = 0;
    virtual void StartAudio() = 0;
    virtual void StopAudio() = 0;
};

// A component on or below an avatar's object implements IPuppetVisualModifier to get the avatar's effects,
// and IPuppetAudioHandler to get its sounds.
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

    IPuppetAudioManager* _audioManager = nullptr;  // null until the avatar is initialized
    const IPuppetAvatarView* _puppet = nullptr;
};

// Passes an avatar's events to the handler components on the avatar's object, in the order in which the
// object lists them.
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
