#pragma once

#include "client/combat/presentation/cutscenes/CutSceneController.h"

namespace Tallow {

// Who says what, where and how: the same in lessons as in cut scenes.
using TalkingHeadInitData = CutSceneTalkingHead;
using TalkingHeadPosition = CutSceneTalkingHead::Side;
using TalkingHeadVisualType = CutSceneTalkingHead::Look;

std::string NameOf(HostMood mood);  // as in the names of sprites and sounds

}  // namespace Tallow
