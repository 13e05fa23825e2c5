#pragma once

#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "engine/fields/Assets.h"
#include "engine/math/Curve.h"

namespace Engine {

class SceneObject;

// The properties of a part that a clip can change. X, Y, Z and Angle are added to the part's rest pose and
// the scales multiply it, so that one clip fits many figures. Opacity, Fill and Active replace the part's
// own values.
enum class ClipChannel { X, Y, Z, Angle, ScaleX, ScaleY, Opacity, Fill, Active };
constexpr size_t kClipChannels = static_cast<size_t>(ClipChannel::Active) + 1;

// When the clip reaches `time`, calls the method `call` on the components of the ClipPlayer's object.
// Components whose Fields don't list such a method are skipped.
struct ClipEvent {
    float time = 0;
    std::string call;
    std::variant<std::monostate, int, float, std::string, std::shared_ptr<const Asset>> value;

    void ReadFrom(const AuthoredValue& authored);
    void Send(SceneObject& object) const;
};

// An animation, shared by all ClipPlayers that play it:
//
//     { "type": "Clip", "loops": true,
//       "parts": { "head": {"angle": [[0, -4], [0.6, 4], [1.2, -4]], "y": [[0, 0], [0.3, 0.02], [0.6, 0]]},
//                  "@":    {"scale": [[0, 0.8], [0.2, 1]], "opacity": [[0, 0], [0.1, 1]]} },
//       "events": [ {"time": 0.5, "call": "PlaySound", "int": 3} ] }
//
// Each name in "parts" stands for the first object of that name below the ClipPlayer's object; "@" is the
// ClipPlayer's object itself. The channels of a part are "x", "y", "z", "angle", "scale", "scaleX",
// "scaleY", "opacity", "fill" and "active". Each has a list of keys: [time, value]. Curves go smoothly
// through their keys, unless the clip says "linear": true; "active" jumps at each key. "length" is the time
// of the last key or event, unless it is given. An event may carry an "int", a "number", a "text", or the
// address of an "object".
struct Clip final : Asset {
    struct Track {
        std::string part;
        ClipChannel channel;
        Curve curve;

        float At(float time) const;
    };

    float length = 0;
    bool loops = false;
    std::vector<Track> tracks;
    std::vector<ClipEvent> events;  // in the order of their times

    void ReadFrom(const AuthoredValue& authored);
};

}  // namespace Engine
