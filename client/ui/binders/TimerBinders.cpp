/*
 * Makes timers run: a binder measures the span to or from its model's time in each frame and
 * passes it to Tick. Tick redraws through the virtual HandleSecondsChanged when the whole second
 * changes or a redraw is pending, and then decides whether the action is due. A refreshed model
 * leads to Rearm, which requests a redraw and lets the action go out again. The derived binders
 * differ in where they get the time, direction, formats and action, and in how they round.
 */
#include "client/ui/binders/TimerBinders.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/text/StringUtils.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/ui/binders/LabelBinder.h"
#include "client/ui/containers/RelativeBindingContainer.h"
#include "client/ui/core/ActionDispatchers.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

std::string TimerBinderUtils::BuildFormattedTimeSpan(TimeSpan duration, const TimerFormats& formats,
                                                     const ILocalizationManager* localization) {
    // Translates only if the format is an id, the formats aren't marked as plain text and there is
    // a localization manager. Otherwise the format itself is filled in.
    auto fill = [&](const std::string& format, bool isId, const LocParameters& parameters) {
        const bool translates = isId && !formats.NonLocalized && localization;
        return LabelBinderUtils::Format(translates ? localization->Translate(format) : format, parameters);
    };
    const TimeSpanParts parts(duration);
    std::string text;
    // The first unit that has a format and is at least 1 wins, and anything larger is dropped.
    // With an empty Hours format, 2 hours, 5 minutes and 10 seconds use Minutes with 5 and 10. A
    // span of zero falls through to Seconds.
    if (!formats.Days.empty() && parts.Days >= 1)
        text = fill(formats.Days, true, {parts.Days, parts.Hours});
    else if (!formats.Hours.empty() && parts.Hours >= 1)
        text = fill(formats.Hours, true, {parts.Hours, parts.Minutes});
    else if (!formats.Minutes.empty() && parts.Minutes >= 1)
        text = fill(formats.Minutes, true, {parts.Minutes, parts.Seconds});
    else if (!formats.Seconds.empty())
        text = fill(formats.Seconds, true, {parts.Seconds});
    return formats.Additional.empty() ? text : fill(formats.Additional, formats.LocalizeAdditional, {text});
}

INJECT_FIELDS(TimerTicking, SmartBinderBase, _cheatClock, _serverClock, _uiActionRegistry,
              _localizationManager)

TimeSpan TimerTicking::Distance(TimerType type, DateTime time) const {
    const DateTime now = _useCheatTime ? _cheatClock->Now() : _serverClock->Now();
    // Positive means after the time for a count-up, and before the time for any other type.
    return type == TimerType::CountUp ? now - time : time - now;
}

void TimerTicking::Tick(TimerType type, TimeSpan span, int64_t triggerDeltaSeconds,
                        const std::string& action) {
    const int64_t seconds = span.Ticks / TimeSpan::TicksPerSecond;
    // _deltaTimeSeconds starts empty, so the first Tick counts as a new second.
    const bool isNewSecond = std::exchange(_deltaTimeSeconds, seconds) != seconds;
    // The exchange stands first so that it runs even on a new second. If it were skipped, the flag
    // would stay set and cause another redraw in the next frame.
    if (std::exchange(_needsRedraw, false) || isNewSecond) HandleSecondsChanged(span);
    // Sends the action at most once in each second. If the action refreshes the model, Rearm makes the timer
    // due again, so without this limit the action would be sent in every frame.
    if (!isNewSecond) return;

    // The comparison is strict. With a threshold of 10, a countdown is first due at 9 and a
    // count-up at 11.
    const bool isDue =
        type == TimerType::CountUp ? seconds > triggerDeltaSeconds : seconds < triggerDeltaSeconds;
    // The flag is set before the action is checked, so a blank action also uses up the one chance
    // until the next Rearm.
    if (!isDue || std::exchange(_actionTriggered, true)) return;
    if (!_uiActionRegistry || StringExtensions::IsNullOrWhiteSpace(action)) return;
    if (!_timerActionBinder)
        ActionDispatcher(*_uiActionRegistry, action).TriggerAction();
    else if (const UIDataKeyRoot* key = RelativeBindingUtils::DataKeyOf(_timerActionBinder))
        DataActionDispatcher(*_dataProvidingService, action, *key).TriggerAction();
}

// The redraw happens on the next Tick, but the action still has to wait for the next change of the
// whole second.
void TimerTicking::Rearm() {
    _actionTriggered = false;
    _needsRedraw = true;
}

void TimerTicking::ShowText(const std::string& text) {
    if (auto* label = Object().Get<Engine::Label>()) label->SetText(text);
}

AUTHORED(DateTimeBinder);
AUTHORED(TimerBinder);

void DateTimeBinder::Refresh() {
    _time = DataContext()->AsDateTime();
    Rearm();
}

void DateTimeBinder::OnFrame(float) {
    // Zero ticks stand for "no time set", so neither the text nor the action is touched.
    if (_timerType == TimerType::Invalid || _time.Ticks == 0) return;
    TimeSpan span = Distance(_timerType, _time);
    // Rounds up by adding a second to a span with a fraction: 4.2 seconds become 5.2, which Tick
    // cuts to 5, while exactly 4 stays 4. After the end the remainder is negative or 0, so nothing
    // is added and -0.5 counts as 0.
    if (_timerType == TimerType::CountDown && span.Ticks % TimeSpan::TicksPerSecond > 0)
        span.Ticks += TimeSpan::TicksPerSecond;
    Tick(_timerType, span, _triggerDeltaSeconds, _timerAction);
}

void TimerBinder::HandleSecondsChanged(TimeSpan span) {
    ShowText(TimerBinderUtils::BuildFormattedTimeSpan(span, _formats, _localizationManager));
}

// A countdown that rounds down, and sends its action a second after its end.
class CountdownTimerBinder final : public TimerTicking {
  public:
    CountdownTimerBinder() : TimerTicking(&CastModel<DateTimeModel>) {}

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        TimerTicking::Fields(f);
        TimerFormats::ListIn(f, &T::_formats);
        f("_timerExpireAction", &T::_timerExpireAction);
    }

    void OnFrame(float) override {
        if (const auto* end = static_cast<DateTimeModel*>(TypedModel(0)))
            Tick(TimerType::CountDown, Distance(TimerType::CountDown, end->AsDateTime()), 0,
                 _timerExpireAction);
    }

  private:
    // The end time is read from the model in each frame, so there is nothing to copy here.
    void Refresh() override { Rearm(); }
    void HandleSecondsChanged(TimeSpan span) override {
        ShowText(TimerBinderUtils::BuildFormattedTimeSpan(span, _formats, _localizationManager));
    }

    TimerFormats _formats{"COUNTDOWN_DAYS", "COUNTDOWN_HOURS", "COUNTDOWN_MINUTES", "COUNTDOWN_SECONDS", {}};
    std::string _timerExpireAction;
};
AUTHORED(CountdownTimerBinder);

// A timer that takes its direction, text and action from its model.
class AdvancedTimerBinder final : public TimerTicking {
  public:
    AdvancedTimerBinder() : TimerTicking(&CastModel<AdvancedTimerModel>) {}

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        TimerTicking::Fields(f);
        TimerFormats::ListIn(f, &T::_formats);
    }

    void OnFrame(float) override {
        if (_values.TimerType != TimerType::Invalid && _values.Time.Ticks != 0)
            Tick(_values.TimerType, Distance(_values.TimerType, _values.Time), _values.TriggerDeltaSeconds,
                 _values.CallbackAction);
        else if (!std::exchange(_isUsingStaticText, true))
            ShowText(StaticText());
    }

  private:
    void Refresh() override {
        // OnFrame works on this copy and doesn't need the model between refreshes.
        _values = static_cast<AdvancedTimerModel*>(TypedModel(0))->Value();
        _isUsingStaticText = false;
        Rearm();
    }

    bool HasAdditionalFormat() const {
        return !StringExtensions::IsNullOrWhiteSpace(_values.AdditionalTimerFormat);
    }

    std::string BaseString() const {
        if (StringExtensions::IsNullOrWhiteSpace(_values.BaseStringId)) return {};
        return _values.BaseIdNeedsLocalization ? _localizationManager->Translate(_values.BaseStringId)
                                               : _values.BaseStringId;
    }

    // With an additional format, its translation fills the base string's {0}. Without one, the
    // base string is the whole text.
    std::string StaticText() const {
        if (!HasAdditionalFormat()) return BaseString();
        return LabelBinderUtils::Format(BaseString(),
                                        {_localizationManager->Translate(_values.AdditionalTimerFormat)});
    }

    void HandleSecondsChanged(TimeSpan span) override {
        // A blank id becomes an empty string because BuildFormattedTimeSpan tests only for empty,
        // and would use spaces as a format.
        _formats.Additional = HasAdditionalFormat() ? _values.AdditionalTimerFormat : "";
        _formats.LocalizeAdditional = true;
        const std::string time =
            TimerBinderUtils::BuildFormattedTimeSpan(span, _formats, _localizationManager);
        const std::string base = BaseString();
        // The time is wrapped from the inside out. If the time is "5m", the additional text "ends
        // in {0}" and the base "Sale {0}", the label reads "Sale ends in 5m".
        ShowText(base.empty() ? time : LabelBinderUtils::Format(base, {time}));
    }

    TimerFormats _formats;
    AdvancedTimerModel::Values _values;
    bool _isUsingStaticText = false;
};
AUTHORED(AdvancedTimerBinder);

}  // namespace Tallow
