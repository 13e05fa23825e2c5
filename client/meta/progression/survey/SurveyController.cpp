#include "client/meta/progression/survey/SurveyController.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/time/DateTime.h"
#include "client/meta/progression/TrackController.h"
#include "client/persistence/files/IFilePaths.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/Track.pb.h"
#include "engine/platform/SystemInfo.h"

namespace Tallow {

namespace {

std::string SurveyTimestamp() {
    const DateTime::Parts now = DateTime::UtcNow().ToParts();
    return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", now.Month, now.Day, now.Year, now.Hour,
                       now.Minute, now.Second);
}

}  // namespace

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
        {"timestamp", SurveyTimestamp()},
        {"deviceId", Engine::SystemInfo::DeviceModel()},
        {"track", track ? Json(track->Name()) : Json()},
        {"level", level ? Json(std::to_string(level->Level + 1)) : Json()},
    };

    const std::string path = _filePaths->PersistentDataPath() + "/survey.log";
    PlayerFiles::Write(path, PlayerFiles::Read(path).value_or("") + result.dump() + '\n');
}

}  // namespace Tallow
