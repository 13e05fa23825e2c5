#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class IFilePaths;
class INavigationService;
class TrackController;

struct SurveyQuestion {
    enum class Type { Slider, Buttons };

    std::string QuestionText;
    std::vector<std::string> AnswerOptions;
    Type AnswerType = Type::Buttons;
    int32_t DefaultAnswerIndex = 0;
};

// Keeps the questions that wait for the player, and adds each answer as a line of JSON to "survey.log" in the
// records folder. Nothing leaves the device.
class SurveyController final : public Larkhill::Object {
    INJECTABLE();

  public:
    void EnqueueQuestion(SurveyQuestion question) { _questions.push_back(std::move(question)); }
    std::optional<SurveyQuestion> DequeueNextQuestion();
    void ShowSurvey();  // does nothing if no question is waiting
    void SubmitAnswer(const std::string& question, const std::optional<std::string>& answer);

  private:
    INavigationService* _navigationService = nullptr;
    const TrackController* _trackController = nullptr;
    const IFilePaths* _filePaths = nullptr;

    std::deque<SurveyQuestion> _questions;
};

}  // namespace Tallow
