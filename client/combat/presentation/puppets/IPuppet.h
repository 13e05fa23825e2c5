#pragma once

#include "client/combat/presentation/avatars/IPuppetAvatarView.h"

namespace Tallow {

class IPuppetUiView;

// Shows one object of the simulation. Puppets are reused: a pointer to a puppet stays valid for the whole
// battle, but the puppet shows that object only until CombatScenePuppets has removed the puppet.
class IPuppet : public Larkhill::Object {
  public:
    Larkhill::Event<IPuppet&> OnDied;  // raised when the avatar's death has been shown

    IPuppetAvatarView& Avatar() const { return *_avatar; }  // throws after CleanUp
    bool HasAvatar() const { return _avatar; }
    const std::string& GetPrefabId() const { return _prefabId; }  // empty for suns and boosts

    virtual void MoveTo(Vector3 position);
    virtual void SetGrowthTimerPercent(float) {}
    virtual IPuppetUiView* UiView() const { return nullptr; }
    virtual void CleanupUiView() {}  // drops the pointer to the view
    virtual void CleanUp();

  protected:
    void Attach(IPuppetAvatarView& avatar, std::string prefabId = {});

  private:
    void NotifyDied(IPuppetAvatarView&) { OnDied(*this); }

    Ref<IPuppetAvatarView> _avatar;
    std::string _prefabId;
};

}  // namespace Tallow
