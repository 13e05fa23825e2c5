#include "client/content/localization/CompactNumberFormatManager.h"
#include "client/content/localization/LocText.h"
#include "client/ui/animation/SequenceSteps.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

// Translates the model's text, which is a string id, and shows the translation in the listed LocTexts.
class LocIdBinder final : public UIBinderBase<StringModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("LocTexts", &T::_locTexts);
    }

  private:
    void Refresh() override {
        for (LocText* text : _locTexts)
            if (text) text->Override(DataContext()->Value());
    }

    std::vector<Engine::Ref<LocText>> _locTexts;
};

// Shows an amount in short form, such as "12.3K", in the label of its object. The label changes at once, or
// as a step in a sequence.
class ShortNumberLabelBinder final : public UIBinderBase<PrimitiveModel> {
    INJECTABLE(SmartBinderBase, _sequenceController, _compactNumberFormatManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_displayDigits", &T::_displayDigits)("_isSequenced", &T::_isSequenced);
        f("_sequenceEntryConfiguration", &T::_sequenceEntryConfiguration);
    }

    void OnDisabled() override { FinishWaitingStep(); }

  private:
    void PostConstruct() override {
        Larkhill::Subscribe<&ShortNumberLabelBinder::Refresh>(_compactNumberFormatManager->FormatsChanged,
                                                              this);
    }

    void Refresh() override {
        auto* label = Object().Get<Engine::Label>();
        if (!label || !DataContext()) return;
        FinishWaitingStep();  // or else the old step would run after the new one, and show the old amount
        _sequenceStep = std::make_shared<ChangeTextSequenceStep>(
            *label, _compactNumberFormatManager->FormatShortNumber(DataContext()->AsLong(), _displayDigits));
        _sequenceController->Enqueue(_sequenceEntryConfiguration, _sequenceStep, _isSequenced);
    }

    void FinishWaitingStep() {
        if (const auto step = std::exchange(_sequenceStep, nullptr); step && _isSequenced)
            _sequenceController->Cancel(step.get());
    }

    IDisparateUISequenceController* _sequenceController = nullptr;
    CompactNumberFormatManager* _compactNumberFormatManager = nullptr;
    int32_t _displayDigits = 3;
    bool _isSequenced = false;
    SequenceEntryConfiguration _sequenceEntryConfiguration;
    std::shared_ptr<ChangeTextSequenceStep> _sequenceStep;
};

AUTHORED(LocIdBinder);
AUTHORED(ShortNumberLabelBinder);

}  // namespace Tallow
