#pragma once

#include "client/combat/presentation/cutscenes/CutSceneController.h"

namespace Tallow {

// What a talking head says, where and how. Cut scenes use the same data.
using TalkingHeadInitData = CutSceneTalkingHead;
using TalkingHeadPosition = CutSceneTalkingHead::Side;
using TalkingHeadVisualType = CutSceneTalkingHead::Look;

std::string NameOf(HostMood mood);  // returns the mood as it is written in the names of sprites and sounds

}  // namespace Tallow
