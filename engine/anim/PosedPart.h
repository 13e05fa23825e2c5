#pragma once

#include <array>

#include "engine/anim/Clip.h"
#include "engine/core/Ref.h"
#include "engine/math/Quaternion.h"

namespace Engine {

// An object that clips move. Collects the values of all playing clips, and writes their blend to the object.
// The object's rest pose is whatever other code has set last, so a layout may place an object while a clip
// lets it bob.
class PosedPart {
  public:
    explicit PosedPart(SceneObject& object);

    const SceneObject* Object() const { return _object; }
    void Add(ClipChannel channel, float value, float weight);
    // Writes the blend of the added values to the object. If a channel gets no more values, the next Write
    // restores its rest value, and later calls leave the channel alone.
    void Write();

  private:
    struct Channel {
        float sum = 0, weight = 0;
        float rest = 0, written = 0;
        bool isPosed = false;
    };

    void Write(ClipChannel which, Channel& channel);
    void WriteAngle(Channel& channel);

    Ref<SceneObject> _object;
    std::array<Channel, kClipChannels> _channels;
    Quaternion _restRotation, _writtenRotation;
};

}  // namespace Engine
