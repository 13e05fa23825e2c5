#pragma once

#include "client/combat/presentation/avatars/IPuppetAvatarView.h"

namespace Tallow {

class IPuppetUiView;

// What the player sees of one object of the simulation. Puppets are used again: a pointer to one stays safe
// for the whole battle, but names that object only until it has left the registry.
class IPuppet : public Larkhill::Object {
  public:
    Larkhill::Event<IPuppet&> OnDied;  // when its avatar's death has been shown

    IPuppetAvatarView& Avatar() const { return *_avatar; }  // throws after CleanUp
    bool HasAvatar() const { return _avatar; }
    const std::string& GetPrefabId() const { return _prefabId; }  // empty for suns and boosts

    virtual void MoveTo(Vector3 position);
    virtual void UpdateFromGameTimer(float deltaTime) { _avatar->UpdateFromGameTimer(deltaTime); }
    virtual void SetGrowthTimerPercent(float) {}
    virtual IPuppetUiView* UiView() const { return nullptr; }
    virtual void CleanupUiView() {}  // forgets it
    virtual void CleanUp();

  protected:
    void Attach(IPuppetAvatarView& avatar, std::string prefabId = {});

  private:
    void NotifyDied(IPuppetAvatarView&) { OnDied(*this); }

    Ref<IPuppetAvatarView> _avatar;
    std::string _prefabId;
};

}  // namespace Tallow
