#include "client/ui/binders/NumberDisplays.h"

#include "client/content/audio/GameSoundManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Scalar.h"
#include "engine/text/Label.h"

namespace Tallow {

// Writes numbers with the digit grouping of the player's language.
class DigitSeparatedNumberLabelBinder final : public LabelBinder {
    void SetLabelText(Engine::Label& label) override {
        if (UseMultipleDataKeys && !IsBindingAParameter)
            return TallowLog::Error(LogCategory::Ui,
                                    "[DigitSeparatedNumberLabelBinder] Set IsBindingAParameter true");
        if (!_localizationService) return;
        LocParameters numbers;
        for (const PrimitiveModel* model : DataContexts())
            numbers.emplace_back(LocalizeText(model));

        if (IsBindingAParameter && !BaseStringId.empty())
            label.SetText(_localizationService->Translate(BaseStringId, numbers));
        else if (UseMultipleDataKeys)
            TallowLog::Error(LogCategory::Ui, "[DigitSeparatedNumberLabelBinder] Missing BaseStringId");
        else
            label.SetText(std::get<std::string>(numbers[0]));
    }

    std::string LocalizeText(const PrimitiveModel* model) const {
        if (!model) return {};
        if (dynamic_cast<const IntModel*>(model) || dynamic_cast<const LongModel*>(model))
            return _localizationService->LocalizeNumber(model->AsLong());
        if (dynamic_cast<const FloatModel*>(model))
            return _localizationService->LocalizeNumber(model->AsFloat(), "n");
        TallowLog::Error(LogCategory::Ui,
                         "DigitSeparatedNumberLabelBinder won't support this model. Treating as string");
        return model->AsString();
    }
};
AUTHORED(DigitSeparatedNumberLabelBinder);

float ProportionalDuration(float factor, float start, float end) {
    return Engine::Approximately(start, 0) || Engine::Approximately(end, 0) ? factor
                                                                            : factor * std::abs(end / start);
}

AUTHORED(TallowNumberDisplay);
INJECT_FIELDS(TallowNumberDisplay, SmartBinderBase, _soundManager, _localizationService)

void TallowNumberDisplay::OnDataContextSet() {
    _currentDisplayValue = DataContext()->AsFloat();
    SetNewTargetValue(_currentDisplayValue, AnimateOnAwake);
}

void TallowNumberDisplay::PropertyChanged(std::string_view) {
    if (!AutoUpdateOnContextChangeDisabled) TriggerValueUpdate();
}

void TallowNumberDisplay::TriggerValueUpdate() {
    if (DataContext()) SetNewTargetValue(DataContext()->AsFloat(), true);
}

void TallowNumberDisplay::SetNewTargetValue(float value, bool tween) {
    if (UseFakeInitialValue) _currentDisplayValue *= _fakeInitialValuePercentage;
    KillCurrentAnimation();
    if (!tween || Engine::Approximately(_currentDisplayValue, value)) return Display(value);

    Display(_currentDisplayValue);
    Play(_startEvent);
    _tween = Engine::Tweens::FromTo(*this, _currentDisplayValue, value,
                                    ProportionalDuration(_tweenFactor, _currentDisplayValue, value),
                                    [this](float shown) { Display(shown); });
    _tween.SetEase(_easeType).OnComplete([this] { Play(_endEvent); });
}

void TallowNumberDisplay::KillCurrentAnimation() {
    if (!_tween.IsAlive()) return;
    _tween.Kill();
    Play(_endEvent);
}

void TallowNumberDisplay::Display(float value) {
    _currentDisplayValue = value;
    auto* label = Object().Get<Engine::Label>();
    if (!label || !_localizationService) return;
    const std::string number = _localizationService->LocalizeNumber(std::lround(value));
    if (!_useLocalizedFormat) return label->SetText(number);
    LocParameters texts = LabelBinderUtils::CreateStringParamsFromBindables(*this, _localizationService);
    texts[0] = number;
    label->SetText(_localizationService->Translate(_displayFormatLoc, texts));
}

void TallowNumberDisplay::Play(const TallowAudioEvent& event) {
    if (_soundManager) _soundManager->PlayOptionalTallowAudioEvent(event.IdOrDefault());
}

}  // namespace Tallow
