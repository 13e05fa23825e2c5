#include "client/combat/presentation/puppets/VisualOnlyPuppets.h"

#include "client/combat/presentation/puppets/PuppetFactory.h"
#include "client/content/audio/GameSoundManager.h"

namespace Tallow {

void VisualOnlyPuppets::CreateDeflectedProjectile(const ProjectilePuppetCreationArgs& args) {
    ProjectilePuppet& puppet = _puppetFactory.CreateProjectilePuppet(args);
    ProjectilePuppetAvatarView& avatar = puppet.ProjectileAvatar();
    avatar.TweenAndKill(_deflectionConfig.BounceDistance, _deflectionConfig.BounceTime,
                        _deflectionConfig.BounceHeight, _cameraUtils);
    _soundManager.RegisterSceneObject(avatar.GetSceneNode());
    avatar.StartAudio();
    Subscribe<&VisualOnlyPuppets::Destroy>(puppet.OnDied, this);
    _deflectedProjectiles.push_back(&puppet);
}

// Moves the deflected projectiles. Loops backwards, because a projectile that lands is removed from the list.
void VisualOnlyPuppets::UpdateFromGameTimer(float deltaTime) {
    for (size_t i = _deflectedProjectiles.size(); i-- > 0;)
        _deflectedProjectiles[i]->Avatar().UpdateFromGameTimer(deltaTime);
}

void VisualOnlyPuppets::ClearPuppets() {
    while (!_deflectedProjectiles.empty())
        Destroy(*_deflectedProjectiles.back());
}

void VisualOnlyPuppets::Destroy(IPuppet& puppet) {
    std::erase(_deflectedProjectiles, &puppet);
    Unsubscribe<&VisualOnlyPuppets::Destroy>(puppet.OnDied, this);
    puppet.Avatar().StopAudio();
    _soundManager.UnregisterSceneObject(puppet.Avatar().GetSceneNode());
    _puppetFactory.DestroyPuppet(puppet);
}

}  // namespace Tallow
