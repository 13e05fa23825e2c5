#include "client/gameflow/loading/LoadingScreen.h"

#include "client/foundation/util/BuildInfo.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

AUTHORED(LoadingScreen);
AUTHORED(LoadingScreenColorPicker);

void LoadingScreen::OnStart() {
    if (_buildVersionLabel) _buildVersionLabel->SetText(std::string(BuildInfo::BuildVersion));
}

void LoadingScreen::FadeIn() {
    Object().SetActive(true);
    FadeTo(1, FadeInSeconds);
}

void LoadingScreen::FadeOut() { FadeTo(0, FadeOutSeconds); }

void LoadingScreen::FadeTo(float alpha, float seconds) {
    Engine::CanvasGroup& group = *Object().Get<Engine::CanvasGroup>();
    _fade.Kill();
    _fade = Engine::Tweens::Fade(group, alpha, seconds);
}

void LoadingScreen::HideFast() { Object().SetActive(false); }

void LoadingScreen::AddAsset(Engine::SceneObject& child) {
    child.SetParent(&Object(), Engine::Keep::LocalPlacement);
    child.SetActive(true);
}

void LoadingScreenColorPicker::OnEnabled() {
    if (_colors.empty() || !_backgroundImage) return;
    _backgroundImage->SetColor(_colors[Engine::Random::Range(0, static_cast<int32_t>(_colors.size()))]);
}

}  // namespace Tallow
