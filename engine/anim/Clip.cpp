#include "engine/anim/Clip.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Engine {

AUTHORED(Clip);

namespace {

constexpr std::pair<std::string_view, ClipChannel> kChannelNames[] = {
    {"x", ClipChannel::X},           {"y", ClipChannel::Y},           {"z", ClipChannel::Z},
    {"angle", ClipChannel::Angle},   {"scale", ClipChannel::ScaleX},  {"scale", ClipChannel::ScaleY},
    {"scaleX", ClipChannel::ScaleX}, {"scaleY", ClipChannel::ScaleY}, {"opacity", ClipChannel::Opacity},
    {"fill", ClipChannel::Fill},     {"active", ClipChannel::Active},
};

// Rounds off the corners of a curve of straight lines, without overshooting any key. If the clip loops, and
// the curve ends at the value at which it begins, the curve is smooth there, too.
void Smooth(Curve& curve, bool loops) {
    std::vector<CurveKey>& keys = curve.keys;
    if (keys.size() < 2) return;
    bool isClosed = loops && keys.front().value == keys.back().value;
    keys.front().slopeIn = isClosed ? keys.back().slopeIn : 0;
    keys.back().slopeOut = isClosed ? keys.front().slopeOut : 0;
    for (CurveKey& key : keys) {
        float product = key.slopeIn * key.slopeOut;
        key.slopeIn = key.slopeOut = product > 0 ? 2 * product / (key.slopeIn + key.slopeOut) : 0;
    }
}

void ReadTracks(std::vector<Clip::Track>& tracks, std::string_view part, const AuthoredValue& channels) {
    channels.ForEachMember([&](std::string_view name, const AuthoredValue& keys) {
        Curve curve;
        keys.Read(curve);
        if (curve.keys.empty()) keys.Fail("it has no keys");
        size_t before = tracks.size();
        for (auto [channelName, channel] : kChannelNames)
            if (channelName == name) tracks.push_back({std::string(part), channel, curve});
        if (tracks.size() == before) keys.Fail("a clip has no such channel");
    });
}

}  // namespace

void ClipEvent::ReadFrom(const AuthoredValue& authored) {
    authored.ForEachMember([this](std::string_view name, const AuthoredValue& member) {
        if (name == "time")
            member.Read(time);
        else if (name == "call")
            member.Read(call);
        else if (name == "int")
            ReadField(value.emplace<int>(), member);
        else if (name == "number")
            member.Read(value.emplace<float>());
        else if (name == "text")
            value = member.Text();
        else if (name == "object")
            value = member.LoadAsset();
        else
            member.Fail("a clip's event has no such member");
    });
    if (call.empty()) authored.Fail("it needs a \"call\"");
}

// Calls the event's method on the components of the object. Passes the value as JSON, because MakeCall
// converts JSON to the type that the method takes.
void ClipEvent::Send(SceneObject& object) const {
    nlohmann::json entry = nlohmann::json::object();
    std::visit(
        [&]<class V>(const V& held) {
            if constexpr (IsAsset<V>)
                entry["value"] = held->name;
            else if constexpr (!std::same_as<V, std::monostate>)
                entry["value"] = held;
        },
        value);

    std::vector<Ref<Component>> receivers(object.Components().begin(), object.Components().end());
    for (Component* receiver : receivers) {
        if (!receiver) continue;
        try {
            auto made =
                receiver->Type().fields().MakeCall(call, receiver, AuthoredValue(entry, call), nullptr);
            if (made) made->Run(nullptr);
        } catch (...) {
            Log::CurrentException("The clip event " + call);
        }
    }
}

float Clip::Track::At(float time) const {
    if (channel != ClipChannel::Active) return curve.At(time);
    auto next = std::ranges::upper_bound(curve.keys, time, {}, &CurveKey::time);
    return (next == curve.keys.begin() ? next : next - 1)->value;
}

void Clip::ReadFrom(const AuthoredValue& authored) {
    bool isLinear = false;
    authored.ForEachMember([&](std::string_view name, const AuthoredValue& member) {
        if (name == "loops")
            member.Read(loops);
        else if (name == "linear")
            member.Read(isLinear);
        else if (name == "events")
            ReadField(events, member);
        else if (name == "parts")
            member.ForEachMember(std::bind_front(ReadTracks, std::ref(tracks)));
        else if (name != "length")
            member.Fail("a clip has no such member");
    });
    std::ranges::stable_sort(events, {}, &ClipEvent::time);

    for (Track& track : tracks) {
        if (!isLinear) Smooth(track.curve, loops);
        length = std::max(length, track.curve.keys.back().time);
    }
    if (!events.empty()) length = std::max(length, events.back().time);
    if (authored.Has("length")) authored["length"].Read(length);
    if (length < 0 || (loops && length == 0)) authored.Fail("it has no length");
    if (!events.empty() && (events.front().time < 0 || events.back().time > length))
        authored["events"].Fail("one lies outside of the clip");
}

}  // namespace Engine
