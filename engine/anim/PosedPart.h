#pragma once

#include <array>

#include "engine/anim/Clip.h"
#include "engine/core/Ref.h"
#include "engine/math/Quaternion.h"

namespace Engine {

// An object that clips move: gathers what each of them says, and writes the blend. Its rest pose is whatever
// somebody else gave it last, so a layout may place what a clip lets bob.
class PosedPart {
  public:
    explicit PosedPart(SceneObject& object);

    const SceneObject* Object() const { return _object; }
    void Add(ClipChannel channel, float value, float weight);
    // What nothing was added for goes back to rest, and is then left alone.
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
