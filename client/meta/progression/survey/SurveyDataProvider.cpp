#include "client/meta/progression/survey/SurveyController.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/BoundedNumberModel.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// A question on the screen, with the answer that is chosen so far.
class SurveyQuestionModel : public TallowModelBase {
  public:
    explicit SurveyQuestionModel(SurveyQuestion question) : Question(std::move(question)) {
        AddModel(StringModel::Create("QuestionText", Question.QuestionText));
    }

    virtual std::optional<std::string> SelectedAnswer() const = 0;

    const SurveyQuestion Question;
};

class SurveySliderQuestionModel final : public SurveyQuestionModel {
  public:
    explicit SurveySliderQuestionModel(const SurveyQuestion& question) : SurveyQuestionModel(question) {
        const auto last = static_cast<int32_t>(question.AnswerOptions.size()) - 1;
        _value = AddModel(NewModel<BoundedNumberModel>("Value", 0, last, question.DefaultAnswerIndex));
        _valueText = AddModel(StringModel::Create("ValueText", SelectedAnswer().value_or("")));
        Subscribe<&SurveySliderQuestionModel::OnValueChanged>(_value->Current().PropertyChangedImmediate,
                                                              this);
    }

    std::optional<std::string> SelectedAnswer() const override {
        const size_t index = _value->AsInt();
        if (index >= Question.AnswerOptions.size()) return std::nullopt;
        return Question.AnswerOptions[index];
    }

  private:
    void OnValueChanged(std::string_view) { _valueText->SetValue(SelectedAnswer().value_or("")); }

    ModelRef<BoundedNumberModel> _value;
    ModelRef<StringModel> _valueText;
};

// A question with several options, of which the player can select one at a time.
class SurveyButtonOptionsQuestionModel final : public SurveyQuestionModel {
  public:
    explicit SurveyButtonOptionsQuestionModel(const SurveyQuestion& question)
        : SurveyQuestionModel(question) {
        auto options = AddModel(ListModelCollection::Create("Options"));
        for (const std::string& text : question.AnswerOptions) {
            auto option = options->Add(NewModel<TallowModelBase>());
            option->AddModel(StringModel::Create("Value", text));
            auto isSet = option->AddModel(
                BoolModel::Create("IsSet", std::ssize(_isSet) == question.DefaultAnswerIndex));
            Subscribe<&SurveyButtonOptionsQuestionModel::OnToggled>(isSet->ToggleActionHandled, this);
            _isSet.push_back(isSet);
        }
    }

    std::optional<std::string> SelectedAnswer() const override {
        for (size_t index = 0; index < _isSet.size(); ++index)
            if (_isSet[index]->AsBool()) return Question.AnswerOptions[index];
        return std::nullopt;
    }

  private:
    void OnToggled(BoolModel& toggled) {
        for (BoolModel* other : _isSet)
            if (other != &toggled) other->SetValue(false);
    }

    std::vector<ModelRef<BoolModel>> _isSet;
};

// Provides the screen of the survey. Each time it is opened, it asks the next question that is waiting.
class SurveyDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _surveyController, _navigationService);

    void Initialize() override;
    void OnSubmit();
    void Leave() { _navigationService->HandleNavigationRequest("return_to_main_menu"); }

    SurveyController* _surveyController = nullptr;
    INavigationService* _navigationService = nullptr;
    ModelRef<SurveyQuestionModel> _question;
};
AUTHORED(SurveyDataProvider, UIDataProviderBase);

void SurveyDataProvider::Initialize() {
    auto questions = AddModel(ListModelCollection::Create("Questions"));
    const std::optional<SurveyQuestion> next = _surveyController->DequeueNextQuestion();
    if (!next) return Leave();

    if (next->AnswerType == SurveyQuestion::Type::Slider)
        _question = NewModel<SurveySliderQuestionModel>(*next);
    else
        _question = NewModel<SurveyButtonOptionsQuestionModel>(*next);
    questions->Add(_question);
    AddActionListener<&SurveyDataProvider::OnSubmit>("submit_survey", this);
}

void SurveyDataProvider::OnSubmit() {
    RemoveActionListener("submit_survey");  // so that a second tap doesn't submit a second answer
    _surveyController->SubmitAnswer(_question->Question.QuestionText, _question->SelectedAnswer());
    Leave();
}

}  // namespace Tallow
