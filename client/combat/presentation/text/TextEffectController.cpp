#include "client/combat/presentation/text/TextEffectController.h"

#include <fmt/format.h>

#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TextEffectController);
AUTHORED(ScoreEffectController);

static void ShowText(Engine::Label& label, const std::string& text) {
    label.SetText(text);
    label.SetEnabled(true);
}

void TextEffectController::Initialize() {
    _totalRunningTime = 0;
    _programmaticAnimations.Play();
}

void ScoreEffectController::Initialize() {
    _totalRunningTime = 0;
    _textField->SetEnabled(false);
    _bonusScoreField->SetEnabled(false);
    for (const ScoreBonusConfig& config : _bonusConfigs)
        config.TextField->SetEnabled(false);
}

void ScoreEffectController::SetScoreText(int32_t score, int32_t column) {
    const bool hasOwnSize = column >= 0 && column < std::ssize(_fontSizePerColumn);
    _textField->Set(&Engine::TextFormat::size, hasOwnSize ? _fontSizePerColumn[column] : _defaultFontSize);
    ShowText(*_textField, std::to_string(score));
    for (const auto& animation : _scoreAnimations)
        animation->Play();
}

float ScoreEffectController::SetBonusText(ScoreBonusType type, const std::string& bonusText, int32_t score) {
    const ScoreBonusConfig config = GetBonusConfig(type);
    ShowText(*config.TextField, bonusText);
    ShowText(*_bonusScoreField, std::to_string(score));
    for (const auto& animation : _bonusAnimations)
        animation->Play();
    return config.SelfDestructTime;
}

ScoreEffectController::ScoreBonusConfig ScoreEffectController::GetBonusConfig(ScoreBonusType type) const {
    const auto found = std::ranges::find(_bonusConfigs, type, &ScoreBonusConfig::BonusType);
    if (found != _bonusConfigs.end()) return *found;
    TallowLog::Error(LogCategory::Gameplay,
                     fmt::format("No text field for score bonus type {0} on object ${1}",
                                 ScoreBonusType_Name(type), Object().Name()));
    return {type, _textField, 0};
}

}  // namespace Tallow
