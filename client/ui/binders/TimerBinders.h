#pragma once

#include "client/ui/binders/TimeModels.h"
#include "client/ui/binding/SmartBinder.h"

namespace Tallow {

class ILocalizationManager;
class IServerClock;
class IUIActionRegistry;
class MutableTimeProvider;

// The formats for a duration. Only the format of the largest unit is used: for 3 days and 2 hours it is Days,
// with {0} = 3 and {1} = 2. Units whose format is empty are skipped.
struct TimerFormats {
    std::string Days = "TIMER_FORMAT_DAYS", Hours = "TIMER_FORMAT_HOURS";
    std::string Minutes = "TIMER_FORMAT_MINUTES", Seconds = "TIMER_FORMAT_SECONDS";
    std::string Additional;  // if not empty, a format around the result: its {0} is the formatted duration
    bool LocalizeAdditional = false;
    bool NonLocalized = false;  // true: the formats are texts, not localization ids

    template <class T, class Owner>
    static void ListIn(Engine::FieldList<T>& f, TimerFormats Owner::* member) {
        auto formats = f.Within(member);
        formats("_daysFormat", &TimerFormats::Days)("_hoursFormat", &TimerFormats::Hours);
        formats("_minutesFormat", &TimerFormats::Minutes)("_secondsFormat", &TimerFormats::Seconds);
        formats("_additionalFormat", &TimerFormats::Additional)("_nonLocalized", &TimerFormats::NonLocalized);
        formats("_localizeAdditionalFormat", &TimerFormats::LocalizeAdditional);
    }
};

namespace TimerBinderUtils {
std::string BuildFormattedTimeSpan(TimeSpan duration, const TimerFormats& formats,
                                   const ILocalizationManager* localization);
}

// The base of all timers. Tick calls HandleSecondsChanged for each new whole second, and sends the action
// once, when the time passes a threshold.
class TimerTicking : public SmartBinderBase {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("_useCheatTime", &T::_useCheatTime)("_timerActionBinder", &T::_timerActionBinder);
    }

  protected:
    using SmartBinderBase::SmartBinderBase;

    virtual void HandleSecondsChanged([[maybe_unused]] TimeSpan span) {}

    TimeSpan Distance(TimerType type, DateTime time) const;
    void Tick(TimerType type, TimeSpan span, int64_t triggerDeltaSeconds, const std::string& action);
    void Rearm();  // makes the next Tick update the text, and allows the action to be sent once more
    void ShowText(const std::string& text);

    ILocalizationManager* _localizationManager = nullptr;

  private:
    MutableTimeProvider* _cheatClock = nullptr;
    IServerClock* _serverClock = nullptr;
    IUIActionRegistry* _uiActionRegistry = nullptr;

    bool _useCheatTime = true;
    // The binder or binding container to whose model the action is sent. If this is null, the action is sent
    // to the UIActionRegistry.
    Engine::Ref<Engine::Component> _timerActionBinder;
    std::optional<int64_t> _deltaTimeSeconds;
    bool _actionTriggered = false, _needsRedraw = false;
};

// Counts down to its model's time, or up from it. A countdown is rounded up to whole seconds.
class DateTimeBinder : public TimerTicking {
  public:
    DateTimeBinder() : TimerTicking(&CastModel<DateTimeModel>) {}

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        TimerTicking::Fields(f);
        f("_timerType", &T::_timerType)("_timerAction", &T::_timerAction);
        f("_triggerDeltaSeconds", &T::_triggerDeltaSeconds);
    }

    DateTimeModel* DataContext() const { return static_cast<DateTimeModel*>(TypedModel(0)); }
    void OnFrame(float) override;

  protected:
    void Refresh() override;

  private:
    TimerType _timerType = TimerType::CountDown;
    std::string _timerAction;
    int64_t _triggerDeltaSeconds = 0;
    DateTime _time;
};

// A DateTimeBinder that writes the time into the label on its object.
class TimerBinder : public DateTimeBinder {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        DateTimeBinder::Fields(f);
        TimerFormats::ListIn(f, &TimerBinder::_formats);
    }

  protected:
    void HandleSecondsChanged(TimeSpan span) override;

  private:
    TimerFormats _formats;
};

}  // namespace Tallow
