#include "client/combat/presentation/puppets/IPuppet.h"

namespace Tallow {

void IPuppet::Attach(IPuppetAvatarView& avatar, std::string prefabId) {
    _avatar = avatar;
    _prefabId = std::move(prefabId);
    Subscribe<&IPuppet::NotifyDied>(avatar.OnDied, this);
}

void IPuppet::MoveTo(Vector3 position) {
    _avatar->MoveTo(position);
    _avatar->UpdateAudio();
}

void IPuppet::CleanUp() {
    Unsubscribe<&IPuppet::NotifyDied>(_avatar->OnDied, this);
    _avatar = nullptr;
}

}  // namespace Tallow
