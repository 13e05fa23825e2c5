/*
 * Turns durations and points in time into UI models that a view can read as text, as a number or
 * through child models for each unit. Incoming action values go through WholeSecondsOf first, then
 * through the typed SetValue, which stores the value and writes the children. TimeSpanModel also
 * builds its own text, while DateTimeModel raises a property change instead. AdvancedTimerModel
 * holds one set of values and keeps its lazily made children in step with it.
 */
#include "client/ui/binders/TimeModels.h"

#include "client/ui/core/UINumbers.h"
#include "client/ui/models/EnumModel.h"

namespace Tallow {
namespace {

// Returns the value as whole seconds, or nullopt if the value isn't a number.
std::optional<int64_t> WholeSecondsOf(const ActionParam& value) {
    if (const auto* number = std::get_if<int32_t>(&value)) return *number;
    if (const auto* number = std::get_if<int64_t>(&value)) return *number;
    if (const auto* number = std::get_if<float>(&value)) return UINumbers::ToInt(*number);
    return std::nullopt;
}

}  // namespace

TimeSpanParts::TimeSpanParts(TimeSpan span) {
    // Division drops the fraction toward zero, and each later unit is the remainder of the larger
    // one. For example, 93784 seconds give 1 day, 2 hours, 3 minutes and 4 seconds.
    const int64_t seconds = span.Ticks / TimeSpan::TicksPerSecond;
    Days = static_cast<int32_t>(seconds / 86400);
    Hours = static_cast<int32_t>(seconds / 3600 % 24);
    Minutes = static_cast<int32_t>(seconds / 60 % 60);
    Seconds = static_cast<int32_t>(seconds % 60);
}

TimeSpanModel::TimeSpanModel(std::string_view name, TimeSpan timeSpan)
    : StringModel(name),
      _days(AddModel(IntModel::Create("Days"))),
      _hours(AddModel(IntModel::Create("Hours"))),
      _minutes(AddModel(IntModel::Create("Minutes"))),
      _seconds(AddModel(IntModel::Create("Seconds"))) {
    SetValue(timeSpan);
}

void TimeSpanModel::SetValue(TimeSpan timeSpan) {
    _timeSpan = timeSpan;
    const TimeSpanParts parts(timeSpan);
    _days->SetValue(parts.Days);
    _hours->SetValue(parts.Hours);
    _minutes->SetValue(parts.Minutes);
    _seconds->SetValue(parts.Seconds);

    std::string text;
    if (parts.Days > 0) text += std::to_string(parts.Days) + "d ";
    // Hours stay in the text after a day count even if they are 0, and seconds appear only when
    // days and hours are both 0. So 3725 seconds read "1h 2m ", and 125 seconds read "2m 5s".
    if (parts.Days > 0 || parts.Hours > 0) text += std::to_string(parts.Hours) + "h ";
    if (parts.Minutes > 0) text += std::to_string(parts.Minutes) + "m ";
    if (parts.Days == 0 && parts.Hours == 0) text += std::to_string(parts.Seconds) + "s";
    StringModel::SetValue(text);
}

void TimeSpanModel::Set(const ActionParam& value) {
    // A value that isn't a number leaves the model as it was.
    if (const auto seconds = WholeSecondsOf(value)) SetValue(*seconds);
}

DateTimeModel::DateTimeModel(std::string_view name, DateTime time)
    : StringModel(name),
      _dateTime(time),
      _year(AddModel(IntModel::Create("Year"))),
      _month(AddModel(IntModel::Create("Month"))),
      _weekday(AddModel(IntModel::Create("Weekday"))),
      _date(AddModel(IntModel::Create("Date"))),
      _hour(AddModel(IntModel::Create("Hour"))),
      _minutes(AddModel(IntModel::Create("Minutes"))),
      _seconds(AddModel(IntModel::Create("Seconds"))) {
    UpdateParts();
}

void DateTimeModel::SetValue(DateTime time) {
    // The children are updated before the event is raised, so a listener that reads them sees the
    // new time.
    const bool differs = std::exchange(_dateTime, time) != time;
    UpdateParts();
    if (differs) OnPropertyChanged();
}

void DateTimeModel::Set(const ActionParam& value) {
    if (const auto timestamp = WholeSecondsOf(value)) SetValue(*timestamp);
}

void DateTimeModel::UpdateParts() {
    const DateTime::Parts parts = _dateTime.ToParts();
    _year->SetValue(parts.Year);
    _month->SetValue(parts.Month);
    _weekday->SetValue(_dateTime.DayOfWeek());
    _date->SetValue(parts.Day);
    _hour->SetValue(parts.Hour);
    _minutes->SetValue(parts.Minute);
    _seconds->SetValue(parts.Second);
}

AdvancedTimerModel::AdvancedTimerModel(std::string_view name, Values values)
    : ModelBase(name), _values(std::move(values)) {
    // The lambda reads _values when it runs, so a child made after a SetValue starts with the
    // latest values.
    AddLazyInstantiator("Timer", [this](std::string_view child) {
        _dateTimeModel = AddModel(DateTimeModel::Create(child, _values.Time));
    });
    AddLazyInstantiator("TimerType", [this](std::string_view child) {
        _timerTypeModel = AddModel(EnumModel<TimerType>::Create(child, _values.TimerType));
    });
}

void AdvancedTimerModel::SetValue(const Values& values) {
    if (values == _values) return;
    _values = values;
    // The child is null until something asks for it.
    if (_dateTimeModel) _dateTimeModel->SetValue(values.Time);
    if (_timerTypeModel) _timerTypeModel->SetValue(values.TimerType);
    OnPropertyChanged();
}

}  // namespace Tallow
