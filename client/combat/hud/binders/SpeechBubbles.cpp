#include "client/combat/hud/binders/SpeechBubbleModel.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/units/chatter/RecentAccomplishmentsController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"
#include "client/ui/animation/AnimationTriggers.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/screenfit/WorldToScreenUi.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "shared/meta/PlantChatterConfiguration.proto.h"

namespace Tallow {

INJECT_FIELDS(SpeechBubbleModel, TallowModelBase, _identityProvider, _localization, _recentAccomplishments,
              _plants)

void SpeechBubbleModel::SetMessage(const PlantChatterMessageDefinition* message, int32_t spawnPointIndex,
                                   const std::string& unitAlias) {
    if (!message) return Hide();
    const std::string nickname = _identityProvider->CurrentPersona().nickName;
    const auto nameOr = [&](const char* you) {
        return nickname.empty() ? _localization->Translate(you) : nickname;
    };
    const PlantInfo* upgraded =
        message->RecentAccomplishment() == RECENT_ACCOMPLISHMENT_TYPE_PLANT_LEVEL
            ? _plants->TryGetPlantInfoById(_recentAccomplishments->LastIdOfPlantLeveledUp())
            : nullptr;
    const std::string context = upgraded ? upgraded->GetLocalizedName() : "";
    _hasMessage->SetValue(true);
    _message->SetValue(_localization->Translate(
        message->MessageLocKey(),
        {nameOr("PLANT_CHATTER_YOU"), context, nameOr("PLANT_CHATTER_YOU_LOWERCASE")}));
    _spawnPointIndex->SetValue(spawnPointIndex);
    _unitAlias->SetValue(unitAlias);
    OnPropertyChanged();
}

void SpeechBubbleModel::Hide() {
    _hasMessage->SetValue(false);
    OnPropertyChanged();
}

// Shows what a plant says in its speech bubble, once the layout has given the bubble its size. Also plays the
// plant's voice.
class SpeechBubbleBinder final : public UIBinderBase<SpeechBubbleModel> {
    INJECTABLE(SmartBinderBase, _soundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_canvasGroup", &T::_canvasGroup)("_text", &T::_text)("_animation", &T::_animation)("_view",
                                                                                              &T::_view);
        f("_initialDelay", &T::_initialDelay)("_pointerHeight", &T::_pointerHeight);
        f("_unitAliasSwitchGroupId", &T::_unitAliasSwitchGroupId)("_audioEvent", &T::_audioEvent);
    }

  private:
    void Refresh() override {
        _canvasGroup->Alpha = 0;
        _showing.Stop();
        if (!DataContext()->HasMessage()) return;
        _text->SetText(DataContext()->Message());
        _showing = StartRoutine(Show(DataContext()->HasInitialDelay(), DataContext()->UnitAlias()));
    }

    Engine::Routine Show(bool isDelayed, std::string unitAlias) {
        co_await Engine::NextFrame{};
        co_await Engine::NextFrame{};
        if (isDelayed) co_await Engine::Seconds{_initialDelay};
        _view->SetAnchoredPosition({_view->AnchoredPosition().x, _view->Size().y / 2 + _pointerHeight});
        if (_unitAliasSwitchGroupId != 0)
            _soundManager->SetSwitchByGroupIdAndAlias(_unitAliasSwitchGroupId, unitAlias);
        _soundManager->PlayOptionalTallowAudioEvent(_audioEvent.IdOrDefault());
        _canvasGroup->Alpha = 1;
        if (!_animation) co_return;
        _animation->Stop(true);
        _animation->PlayDefault();
    }

    GameSoundManager* _soundManager = nullptr;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<Engine::Label> _text;
    Engine::Ref<AnimationTrigger> _animation;
    Engine::Ref<Engine::SceneObject> _view;
    float _initialDelay = 0, _pointerHeight = 0;
    int32_t _unitAliasSwitchGroupId = 0;
    TallowAudioEvent _audioEvent;

    Engine::RoutineHandle _showing;
};
AUTHORED(SpeechBubbleBinder);

// Keeps a bubble beside its speaker in the world, on the side where there is more room.
class SpeechBubbleUiController final : public WorldToScreenUiController {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        WorldToScreenUiController::Fields(f);
        f("_screenPercentDivider", &T::_screenPercentDivider)("_tailLeft", &T::_tailLeft)("_tailRight",
                                                                                          &T::_tailRight);
        f("_xOffset", &T::_xOffset)("_yOffset", &T::_yOffset)("_manualXAdjustment", &T::_manualXAdjustment);
    }

  private:
    Engine::Vector3 CalculateScreenPosition(const Engine::SceneObject& target) override {
        const Engine::Canvas* canvas = Engine::Canvas::RootOf(Object());
        const float scale = canvas ? canvas->ScaleFactor() : 1;
        Engine::Vector3 point = Engine::Camera::Main()->WorldToScreen(target.Position());
        point = {point.x + _manualXAdjustment * scale, point.y + _yOffset * scale, 0};
        const bool isAtLeft = point.x < _screenPercentDivider * Engine::Screen::Width();
        _tailLeft->SetActive(isAtLeft);
        _tailRight->SetActive(!isAtLeft);
        point.x += (isAtLeft ? _xOffset : -_xOffset) * scale;
        return point;
    }

    Engine::Ref<Engine::SceneObject> _tailLeft, _tailRight;
    float _screenPercentDivider = 0.5f, _xOffset = 0, _yOffset = 0, _manualXAdjustment = 0;
};
AUTHORED(SpeechBubbleUiController);

}  // namespace Tallow
