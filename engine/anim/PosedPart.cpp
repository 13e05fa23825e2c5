/*
 * Blends the weighted values that clips give to one object and lays the result over its rest pose.
 * Add only sums up; Write then works out each channel that has values now or had some last time,
 * and clears the sums for the next round. A table of rules says how a channel reads, combines and
 * sets its property, while the angle has a path of its own. Both paths compare the present value
 * with the one written last, to notice a new rest value.
 */
#include "engine/anim/PosedPart.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"

namespace Engine {
namespace {

// Returns the object's position. On a canvas, the position is relative to the anchors, so that a part in
// motion follows when the window is resized.
Vector3 PlaceOf(const SceneObject& object) {
    return object.HasRect() ? Vector3(object.AnchoredPosition(), object.LocalPosition().z)
                            : object.LocalPosition();
}

void SetPlace(SceneObject& object, float Vector3::* axis, float value) {
    // The anchored position has only x and y, so z is set through the local position. That has to
    // start from LocalPosition, because PlaceOf would mix in the anchored x and y.
    bool isAnchored = object.HasRect() && axis != &Vector3::z;
    Vector3 place = isAnchored ? PlaceOf(object) : object.LocalPosition();
    place.*axis = value;
    isAnchored ? object.SetAnchoredPosition(place.XY()) : object.SetLocalPosition(place);
}

void SetScale(SceneObject& object, float Vector3::* axis, float value) {
    Vector3 scale = object.LocalScale();
    scale.*axis = value;
    object.SetLocalScale(scale);
}

// Looks for the components in the same order as SetOpacity, so that Write reads back the value it
// has set. An object without any of them counts as opaque.
float OpacityOf(const SceneObject& object) {
    if (auto* group = object.Get<CanvasGroup>()) return group->Alpha;
    if (auto* graphic = object.Get<Graphic>()) return graphic->Color().a;
    auto* renderer = object.Get<Renderer>();
    return renderer ? renderer->Color.a : 1;
}

void SetOpacity(SceneObject& object, float opacity) {
    if (auto* group = object.Get<CanvasGroup>())
        group->Alpha = opacity;
    else if (auto* graphic = object.Get<Graphic>())
        graphic->SetAlpha(opacity);
    else if (auto* renderer = object.Get<Renderer>())
        renderer->Color.a = opacity;
}

float FillOf(const SceneObject& object) {
    auto* image = object.Get<UIImage>();
    return image ? image->FillAmount() : 1;
}

void SetFill(SceneObject& object, float amount) {
    if (auto* image = object.Get<UIImage>()) image->SetFillAmount(amount);
}

// How a channel's value meets the rest value: as an offset, as a factor, or in its place.
enum class Counts { Added, Multiplied, AsItStands };

struct ChannelRule {
    Counts counts;
    float (*get)(const SceneObject&);
    void (*set)(SceneObject&, float);
};

// The axis is a template argument because a lambda with a capture could not become a plain
// function pointer.
template <float Vector3::* axis>
constexpr ChannelRule kPlaceRule{Counts::Added,
                                 [](const SceneObject& object) { return PlaceOf(object).*axis; },
                                 [](SceneObject& object, float value) { SetPlace(object, axis, value); }};
template <float Vector3::* axis>
constexpr ChannelRule kScaleRule{Counts::Multiplied,
                                 [](const SceneObject& object) { return object.LocalScale().*axis; },
                                 [](SceneObject& object, float value) { SetScale(object, axis, value); }};

// How each channel changes its object. Indexed by ClipChannel.
constexpr ChannelRule kChannelRules[kClipChannels] = {
    kPlaceRule<&Vector3::x>,
    kPlaceRule<&Vector3::y>,
    kPlaceRule<&Vector3::z>,
    {},  // Angle: left to WriteAngle, because a rotation is more than one number
    kScaleRule<&Vector3::x>,
    kScaleRule<&Vector3::y>,
    {Counts::AsItStands, OpacityOf, SetOpacity},
    {Counts::AsItStands, FillOf, SetFill},
    {Counts::AsItStands, [](const SceneObject& object) -> float { return object.IsSwitchedOn(); },
     [](SceneObject& object, float value) { object.SetActive(value >= 0.5f); }},
};

}  // namespace

PosedPart::PosedPart(SceneObject& object) : _object(object) {}

void PosedPart::Add(ClipChannel channel, float value, float weight) {
    _channels[static_cast<size_t>(channel)].sum += value * weight;
    _channels[static_cast<size_t>(channel)].weight += weight;
}

void PosedPart::Write() {
    for (size_t i = 0; i < kClipChannels; ++i) {
        Channel& channel = _channels[i];
        // A channel without values that is still marked as posed goes on: with sum and weight 0,
        // the formulas yield the rest value. After that the mark is gone.
        if (channel.weight == 0 && !channel.isPosed) continue;
        auto which = static_cast<ClipChannel>(i);
        // Checked for each channel, because setting one may destroy the object.
        if (_object) which == ClipChannel::Angle ? WriteAngle(channel) : Write(which, channel);
        channel.isPosed = channel.weight > 0;
        channel.sum = channel.weight = 0;
    }
}

void PosedPart::Write(ClipChannel which, Channel& channel) {
    const ChannelRule& rule = kChannelRules[static_cast<size_t>(which)];
    float present = rule.get(*_object);
    // Any value other than the one written last comes from other code and is the new rest. If 13
    // was written over a rest of 10 and the object is now at 20, an offset of 3 leads to 23.
    if (!channel.isPosed || present != channel.written) channel.rest = present;

    // The share that no clip claims stays at rest. A scale of 3 with the weight 0.5 gives the
    // factor 1.5 + 0.5 = 2; an opacity of 0 with the weight 0.75, over a rest of 1, gives 0.25.
    float atRest = 1 - channel.weight;
    float value = rule.counts == Counts::Added        ? channel.rest + channel.sum
                  : rule.counts == Counts::Multiplied ? channel.rest * (channel.sum + atRest)
                                                      : channel.sum + channel.rest * atRest;
    if (value != present) rule.set(*_object, value);
    // Reads the value back, because the object may not store it as given: 0.75 for "active" reads
    // back as 1. Keeping 0.75 would make the next Write take that 1 for a new rest value.
    if (_object) channel.written = rule.get(*_object);
}

void PosedPart::WriteAngle(Channel& channel) {
    Quaternion present = _object->LocalRotation();
    if (!channel.isPosed || present != _writtenRotation) _restRotation = present;
    // The sum is already weighted, so 90 degrees at the weight 0.5 turn the part by 45. A sum of 0
    // restores the rest rotation.
    _object->SetLocalRotation(_restRotation * Quaternion::AngleAxis(channel.sum, {0, 0, 1}));
    _writtenRotation = _object->LocalRotation();
}

}  // namespace Engine
