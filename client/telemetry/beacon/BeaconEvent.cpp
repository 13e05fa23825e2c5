#include "client/telemetry/beacon/BeaconEvent.h"

#include "client/foundation/time/PersistableDateTime.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/telemetry/beacon/BeaconEvents.h"

namespace Tracking {

namespace {

template <class T>
Json ArrayOf(const std::vector<T>& values) {
    Json array = Json::Array();
    for (const T& value : values)
        array.Add(value);
    return array;
}

}  // namespace

BeaconEvent::BeaconEvent(const std::string& name) {
    if (name.empty())
        m_error = "Invalid event name.\n";
    else
        SetWithin("core", "en", name);
}

void BeaconEvent::addCoreParameter(const Text& key, const Json& value) {
    if (Accepts(key, value.IsNull(), Rule::Required)) SetWithin("core", key, value);
}

std::shared_ptr<Tallow::KestrelBridge_Error> BeaconEvent::getError() const {
    using Error = Tallow::KestrelBridge_Error;
    if (m_error.empty()) return std::make_shared<Error>();
    return std::make_shared<Error>(Error::Code::INVALID_ARGUMENT, m_error);
}

void BeaconEvent::Add(const Text& key, const Text& value, Rule rule) {
    if (Accepts(key, value.empty(), rule)) m_eventData.Set(key, value);
}

void BeaconEvent::Add(const Text& key, Float value, Rule rule) {
    if (Accepts(key, value == 0 && rule == Rule::Optional, rule)) m_eventData.Set(key, value);
}

void BeaconEvent::Add(const Text& key, Bool value, Rule rule) {
    if (Accepts(key, !value && rule == Rule::Optional, rule)) m_eventData.Set(key, value);
}

void BeaconEvent::Add(const Text& key, const Texts& value, Rule rule) {
    if (Accepts(key, value.empty(), rule)) m_eventData.Set(key, ArrayOf(value));
}

void BeaconEvent::Add(const Text& key, const Floats& value, Rule rule) {
    if (Accepts(key, value.empty(), rule)) m_eventData.Set(key, ArrayOf(value));
}

void BeaconEvent::Add(const Text& key, const TextMap& value, Rule rule) {
    Json object = Json::Object();
    for (const auto& [name, text] : value)
        object.Set(name, text);
    if (Accepts(key, object.Members().empty(), rule)) m_eventData.Set(key, std::move(object));
}

void BeaconEvent::Add(const Text& key, const Json& value, Rule rule) {
    if (Accepts(key, value.IsNull(), rule)) m_eventData.Set(key, value);
}

void BeaconEvent::Add(const Text& key, Timestamp value, Rule rule) {
    if (!Accepts(key, value.Ticks == 0, rule)) return;
    if (!value.IsUtc && value.Ticks != 0) {
        const Timestamp asUniversal{value.Ticks};
        value = asUniversal - (Tallow::TimeConversion::ToMutableLocalTime(asUniversal) - asUniversal);
    }
    Tallow::PersistableDateTime text;
    text.Set(value);
    m_eventData.Set(key, text.value);
}

void BeaconEvent::SetWithin(const Text& group, const Text& key, Json value) {
    Json object = m_eventData[group].GetKind() == Json::Kind::Object ? m_eventData[group] : Json::Object();
    object.Set(key, std::move(value));
    m_eventData.Set(group, std::move(object));
}

bool BeaconEvent::Accepts(const Text& key, bool isEmpty, Rule rule) {
    if (key.empty()) {
        m_error += "Null/empty key\n";
        return false;
    }
    if (isEmpty && rule == Rule::Required) m_error += "Null/empty value for key " + key + "\n";
    return !isEmpty || rule == Rule::Kept;
}

}  // namespace Tracking

Tallow::BeaconPathEvent::BeaconPathEvent(const std::string& name, const std::string& type,
                                         const std::string& source, const std::string& category,
                                         const std::string& step, uint32_t duration, uint32_t attemptNumber)
    : BeaconEvent("path") {
    addRequiredParameterAsString("name", name);
    addRequiredParameterAsString("type", type);
    addRequiredParameterAsString("source", source);
    addRequiredParameterAsString("cur_step", step);
    addRequiredParameterAsUInt("step_duration", duration);
    addRequiredParameterAsString("category", category);
    SetPreviousStep("unknown");
    SetObjectId("unknown");
    SetVisitId("unknown");
    addRequiredParameterAsUInt("attempt_number", attemptNumber);
}
