#include "client/combat/presentation/avatars/BossObstacleAvatarView.h"

#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/combat/presentation/handlers/PuppetStateChangeController.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(BossObstacleAvatarView);

void BossObstacleAvatarView::ShowRestrictedAreaHighlight(bool isVisible) {
    if (_restrictedAreaHighlight) _restrictedAreaHighlight->SetActive(isVisible);
}

void BossObstacleAvatarView::Initialize(const PuppetAvatarContext& context, bool) {
    _visualEffects.Initialize(context.Vfx);
    PuppetConfigUtils::PropogateDependenciesToChildren(*this, _visualEffects, context.Audio);
    ShowRestrictedAreaHighlight(false);
}

void BossObstacleAvatarView::MoveTo(Vector3 position) {
    Object().SetPosition(position);
    _visualEffects.UpdatePositions(position);
}

}  // namespace Tallow
