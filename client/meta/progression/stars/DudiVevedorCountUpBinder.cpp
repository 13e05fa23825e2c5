#include "client/content/localization/ILocalizationManager.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/sequences/IUISequenceStep.h"
#include "client/ui/sequences/UISequence.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

// Counts up the stars of the star tracker when the player has earned new ones: it shows the old count first,
// and then adds the stars one by one. When a step is full, it goes on with the next step, from 0. Meanwhile
// it disables the ordinary binders of the same text.
class DudiVevedorCountUpBinder final : public UIBinderBase<IntModel>, public IUISequenceStep {
    INJECTABLE(SmartBinderBase, _localization, _sequences);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_starCountBinder", &T::_starCountBinder)("_claimBinder", &T::_claimBinder);
        f("_starCountText", &T::_starCountText)("_claimText", &T::_claimText);
        f("_duration", &T::_duration)("_showClaimDuringCountup", &T::_showClaimDuringCountup);
        f("_isSequenced", &T::_isSequenced)("_sequenceEntryConfiguration", &T::_sequenceEntryConfiguration);
    }

    void Begin(SequenceEnd onEnd) override {
        _routine.Stop();
        _onEnd = onEnd;
        _isRunning = true;
        if (ShouldCountUp() && IsActive())
            _routine = StartRoutine(CountUp());
        else
            Finish();
    }

    void Skip() override {
        _routine.Stop();
        _isRunning = false;
        ActivateDefaultBinders(true);
    }

    bool IsRunning() const override { return _isRunning; }

    // Disabling the object stops the routine, so end the step here. Otherwise the sequence would wait for
    // this step for ever.
    void OnDisabled() override {
        if (_isRunning) Finish();
    }

  private:
    enum Key {
        kPreviousStars,
        kCurrentStars,
        kPreviousStep,
        kCurrentStepNumber,
        kPreviousThreshold,
        kCurrentThreshold
    };

    int32_t ValueOf(Key key) const { return DataContext(key) ? DataContext(key)->AsInt() : 0; }
    bool HasStepChanged() const { return ValueOf(kPreviousStep) != ValueOf(kCurrentStepNumber) - 1; }
    bool ShouldCountUp() const {
        return HasStepChanged() || ValueOf(kPreviousStars) != ValueOf(kCurrentStars);
    }
    int32_t GetStarsToCountUp() const {
        return (HasStepChanged() ? ValueOf(kPreviousThreshold) : 0) + ValueOf(kCurrentStars) -
               ValueOf(kPreviousStars);
    }

    void Refresh() override {
        if (!ShouldCountUp()) return;
        const auto showOldCount = [this, stars = ValueOf(kPreviousStars),
                                   threshold = ValueOf(kPreviousThreshold)] {
            ActivateDefaultBinders(false);
            _claimText->SetActive(false);
            _starCountText->Object().SetActive(true);
            Show(stars, threshold);
        };
        _sequences->Enqueue({_sequenceEntryConfiguration.SequenceName, -1},
                            {this, std::make_shared<CallbackUISequenceStep>(showOldCount)}, _isSequenced);
        _sequences->Enqueue(_sequenceEntryConfiguration, this, _isSequenced);
    }

    Engine::Routine CountUp() {
        const int32_t count = GetStarsToCountUp();
        int32_t stars = ValueOf(kPreviousStars);
        int32_t threshold = ValueOf(kPreviousThreshold);
        for (int32_t left = count; left > 0; --left) {
            Show(stars, threshold);
            if (stars++ == threshold) {
                if (_showClaimDuringCountup) Activate(*_claimBinder, true);
                threshold = ValueOf(kCurrentThreshold);
                stars = 0;
            }
            co_await Engine::Seconds(_duration / count);
        }
        Finish();
    }

    void Finish() {
        _isRunning = false;
        ActivateDefaultBinders(true);
        _onEnd.Report();
    }

    void Show(int32_t stars, int32_t threshold) {
        _starCountText->SetText(_localization->Translate("GENERIC_SLASHED_VALUE", {stars, threshold}));
    }

    void ActivateDefaultBinders(bool isEnabled) {
        Activate(*_starCountBinder, isEnabled);
        Activate(*_claimBinder, isEnabled);
    }

    // Disable the binding first: enabling it makes a binder show its model only if the binding was disabled
    // before.
    static void Activate(SmartBinderBase& binder, bool isEnabled) {
        binder.SetEnabled(isEnabled);
        binder.SetBindingEnabled(false);
        binder.SetBindingEnabled(isEnabled);
    }

    ILocalizationManager* _localization = nullptr;
    IDisparateUISequenceController* _sequences = nullptr;

    Engine::Ref<SmartBinderBase> _starCountBinder, _claimBinder;
    Engine::Ref<Engine::Label> _starCountText;
    Engine::Ref<Engine::SceneObject> _claimText;
    float _duration = 1.5f;
    bool _showClaimDuringCountup = false, _isSequenced = false;
    SequenceEntryConfiguration _sequenceEntryConfiguration;

    Engine::RoutineHandle _routine;
    SequenceEnd _onEnd;
    bool _isRunning = false;
};
AUTHORED(DudiVevedorCountUpBinder);

}  // namespace Tallow
