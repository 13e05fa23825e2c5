#pragma once

#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

template <class T>
class EnumModel;

enum class TimerType : int32_t { Invalid = -1, CountDown = 0, CountUp = 1 };
ENUM_NAMES(TimerType, Invalid, CountDown, CountUp)

// A duration, split into units. If the duration is negative, each part is negative or 0.
struct TimeSpanParts {
    explicit TimeSpanParts(TimeSpan span);
    int32_t Days, Hours, Minutes, Seconds;
};

// A duration. As a text it reads "1d 2h 3m ", as a number it is in seconds. Its children are "Days", "Hours",
// "Minutes" and "Seconds".
class TimeSpanModel final : public StringModel {
  public:
    explicit TimeSpanModel(std::string_view name, TimeSpan timeSpan = {});
    TimeSpanModel(std::string_view name, int64_t seconds)
        : TimeSpanModel(name, TimeSpan::FromSeconds(seconds)) {}

    using StringModel::SetValue;
    void SetValue(TimeSpan timeSpan);
    void SetValue(int64_t seconds) { SetValue(TimeSpan{seconds * TimeSpan::TicksPerSecond}); }
    void Set(const ActionParam& value) override;

    TimeSpan AsTimeSpan() const { return _timeSpan; }
    int64_t AsLong() const override { return _timeSpan.Ticks / TimeSpan::TicksPerSecond; }
    int32_t AsInt() const override { return static_cast<int32_t>(AsLong()); }
    float AsFloat() const override { return static_cast<float>(_timeSpan.TotalSeconds()); }
    bool AsBool() const override { return false; }

  private:
    TimeSpan _timeSpan;
    ModelRef<IntModel> _days, _hours, _minutes, _seconds;
};

// A point in time. As a number, it is in seconds since 1970. Its children are "Year", "Month", "Weekday",
// "Date", "Hour", "Minutes" and "Seconds".
class DateTimeModel final : public StringModel {
  public:
    static ModelRef<DateTimeModel> Create(std::string_view name, DateTime time = TimeConversion::UnixEpoch) {
        return NewModel<DateTimeModel>(name, time);
    }
    explicit DateTimeModel(std::string_view name, DateTime time = TimeConversion::UnixEpoch);
    DateTimeModel(std::string_view name, int64_t timestamp)
        : DateTimeModel(name, TimeConversion::FromTimestampToDateTime(timestamp)) {}

    void SetValue(DateTime time);
    void SetValue(int64_t timestamp) { SetValue(TimeConversion::FromTimestampToDateTime(timestamp)); }
    void SetValue(uint64_t timestamp) { SetValue(TimeConversion::FromTimestampToDateTime(timestamp)); }
    void Set(const ActionParam& value) override;

    DateTime AsDateTime() const { return _dateTime; }
    int64_t AsLong() const override { return TimeConversion::FromDateTimeToTimestamp(_dateTime); }
    int32_t AsInt() const override { return static_cast<int32_t>(AsLong()); }
    float AsFloat() const override { return static_cast<float>(AsLong()); }
    bool AsBool() const override { return false; }

  private:
    void UpdateParts();

    DateTime _dateTime;
    ModelRef<IntModel> _year, _month, _weekday, _date, _hour, _minutes, _seconds;
};

// A timer that defines for itself whether it counts up or down, which text it shows and which action it
// sends. Its children are "Timer" and "TimerType".
class AdvancedTimerModel final : public ModelBase {
  public:
    struct Values {
        DateTime Time;
        Tallow::TimerType TimerType = TimerType::Invalid;
        std::string BaseStringId;  // the format around the time, or the whole text if no time is shown
        bool BaseIdNeedsLocalization = false;
        std::string AdditionalTimerFormat;  // a localization id
        std::string CallbackAction;
        int64_t TriggerDeltaSeconds = 0;

        bool operator==(const Values&) const = default;
    };

    AdvancedTimerModel(std::string_view name, Values values);

    const Values& Value() const { return _values; }
    void SetValue(const Values& values);

  private:
    Values _values;
    ModelRef<DateTimeModel> _dateTimeModel;
    ModelRef<EnumModel<TimerType>> _timerTypeModel;
};

}  // namespace Tallow
