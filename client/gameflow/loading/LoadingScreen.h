#pragma once

#include <vector>

#include "client/gameflow/loading/LoadingScreenController.h"
#include "engine/anim/Tween.h"
#include "engine/core/Component.h"
#include "engine/math/Color.h"

namespace Engine {
class Graphic;
class Label;
}  // namespace Engine

namespace Tallow {

// An image that covers the whole screen. Its object needs a CanvasGroup, and stands in the boot scene with
// the tag "LoadingScreen".
class LoadingScreen final : public Engine::Component {
  public:
    float FadeInSeconds = 0, FadeOutSeconds = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_fadeInSeconds", &T::FadeInSeconds)("_fadeOutSeconds", &T::FadeOutSeconds);
        f("_type", &T::_type)("_buildVersionLabel", &T::_buildVersionLabel);
    }

    LoadingScreenType Type() const { return _type; }

    void FadeIn();
    void FadeOut();  // call HideFast afterwards to deactivate the object
    void HideFast();
    void AddAsset(Engine::SceneObject& child);

    void OnStart() override;

  private:
    void FadeTo(float alpha, float seconds);

    LoadingScreenType _type = LoadingScreenType::Default;
    Engine::Ref<Engine::Label> _buildVersionLabel;
    Engine::Tween _fade;
};

// Each time a loading screen appears, gives the screen one of the colours that are set in this component.
class LoadingScreenColorPicker final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_colors", &T::_colors)("_backgroundImage", &T::_backgroundImage);
    }

    void OnEnabled() override;

  private:
    std::vector<Engine::Color> _colors;
    Engine::Ref<Engine::Graphic> _backgroundImage;
};

}  // namespace Tallow
