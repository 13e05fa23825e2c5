#include "client/meta/progression/survey/LevelDifficultySurveyProvider.h"

#include "client/meta/progression/survey/SurveyController.h"
#include "client/meta/progression/TrackController.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(LevelDifficultySurveyProvider, Larkhill::Object, _trackController, _surveyController,
              _namedValues)

void LevelDifficultySurveyProvider::Initialize(Larkhill::Callback<> onInitialized) {
    if (!std::exchange(_isListening, true))
        Subscribe<&LevelDifficultySurveyProvider::OnLevelCompleted>(_trackController->CompletedLevel, this);
    onInitialized();
}

void LevelDifficultySurveyProvider::OnLevelCompleted(int32_t levelIndex) {
    if (_namedValues->IsDisabled(NamedThrottles::ShowPostLevelSurvey)) return;
    if (levelIndex == 0) {
        _surveyController->EnqueueQuestion({"How difficult was this level (1-5)?",
                                            {"1", "2", "3", "4", "5"},
                                            SurveyQuestion::Type::Slider,
                                            2});
    } else {
        _surveyController->EnqueueQuestion({"How difficult was this level compared to the previous one?",
                                            {"Much Less", "Less", "Same", "More", "Much More"},
                                            SurveyQuestion::Type::Buttons,
                                            2});
    }
}

void SurveyModule::Configure() {
    BindConcreteType<SurveyController>();
    BindConcreteType<LevelDifficultySurveyProvider>();
}

}  // namespace Tallow
