#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class INamedValueService;
class SurveyController;
class TrackController;

// Asks how hard each completed level was, while "ShowPostLevelSurvey" is on.
class LevelDifficultySurveyProvider final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;  // may be called again: subscribes once

  private:
    void OnLevelCompleted(int32_t levelIndex);

    TrackController* _trackController = nullptr;
    SurveyController* _surveyController = nullptr;
    const INamedValueService* _namedValues = nullptr;
    bool _isListening = false;
};

class SurveyModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
