#pragma once

#include "client/ui/binders/TimeModels.h"
#include "client/ui/binding/SmartBinder.h"

namespace Tallow {

class ILocalizationManager;
class IServerClock;
class IUIActionRegistry;
class MutableTimeProvider;

// How a duration is written: its largest unit as {0}, and the next as {1}. An empty format leaves its unit
// out.
struct TimerFormats {
    std::string Days = "TIMER_FORMAT_DAYS", Hours = "TIMER_FORMAT_HOURS";
    std::string Minutes = "TIMER_FORMAT_MINUTES", Seconds = "TIMER_FORMAT_SECONDS";
    std::string Additional;  // around all that, as {0}
    bool LocalizeAdditional = false;
    bool NonLocalized = false;  // the formats are no ids

    template <class T, class Owner>
    static void ListIn(Engine::FieldList<T>& f, TimerFormats Owner::*member) {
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

// What all timers do in a frame: a call for each new whole second, and one action when a threshold is passed.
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
    void Rearm();  // the action may fire again, and the next tick draws the time anew
    void ShowText(const std::string& text);

    ILocalizationManager* _localizationManager = nullptr;

  private:
    MutableTimeProvider* _cheatClock = nullptr;
    IServerClock* _serverClock = nullptr;
    IUIActionRegistry* _uiActionRegistry = nullptr;

    bool _useCheatTime = true;
    Engine::Ref<Engine::Component> _timerActionBinder;  // with one, the action goes to the model at its key
    std::optional<int64_t> _deltaTimeSeconds;
    bool _actionTriggered = false, _needsRedraw = false;
};

// Ticks towards, or away from, the moment of its model. What is left of a countdown is rounded up.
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

// The same, written into the label of its object.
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
