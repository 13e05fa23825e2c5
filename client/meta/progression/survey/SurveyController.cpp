#include "client/meta/progression/survey/SurveyController.h"

#include <nlohmann/json.hpp>

#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/time/DateTimeExtension.h"
#include "client/meta/progression/TrackController.h"
#include "client/persistence/files/IFilePaths.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/platform/SystemInfo.h"

namespace Tallow {

INJECT_FIELDS(SurveyController, Larkhill::Object, _navigationService, _trackController, _filePaths)

std::optional<SurveyQuestion> SurveyController::DequeueNextQuestion() {
    if (_questions.empty()) return std::nullopt;
    SurveyQuestion next = std::move(_questions.front());
    _questions.pop_front();
    return next;
}

void SurveyController::ShowSurvey() {
    if (!_questions.empty()) _navigationService->HandleNavigationRequest("show_survey");
}

void SurveyController::SubmitAnswer(const std::string& question, const std::optional<std::string>& answer) {
    using Json = nlohmann::ordered_json;
    const std::optional<TrackLevel> level = _trackController->LastCompletedLevel();
    const TrackDefinition* track = level ? _trackController->GetTrackById(level->TrackId) : nullptr;
    const Json result{
        {"question", question},
        {"answer", answer ? Json(*answer) : Json()},
        {"timestamp", Brindle::DateTimeExtension::ToInvariantText(DateTime::UtcNow())},
        {"deviceId", Engine::SystemInfo::DeviceModel()},
        {"track", track ? Json(track->Name()) : Json()},
        {"level", level ? Json(std::to_string(level->Level + 1)) : Json()},
    };

    const std::string path = _filePaths->PersistentDataPath() + "/survey.log";
    PlayerFiles::Write(path, PlayerFiles::Read(path).value_or("") + result.dump() + '\n');
}

}  // namespace Tallow
