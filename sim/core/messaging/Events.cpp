#include "sim/core/messaging/Events.h"

#include <google/protobuf/message.h>
#include <google/protobuf/util/json_util.h>

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/messaging/WaveEvents.h"
#include "sim/core/runtime/FormatText.h"
#include "sim/core/runtime/MathUtil.h"

namespace TallowSimCoreLib::Messaging {

namespace {

std::string Join(const std::vector<InstanceId>& ids) {
    std::string text;
    for (InstanceId id : ids)
        text += (text.empty() ? "" : ",") + id.ToString();
    return text;
}

std::string TextOfInput(const void* argument) {
    std::string text;
    const auto status = google::protobuf::util::MessageToJsonString(
        *static_cast<const google::protobuf::Message*>(argument), &text);
    return status.ok() ? text : status.ToString();
}

#define EVENT(name, ...)                                                           \
    std::string TextOf##name(const void* argument) {                               \
        [[maybe_unused]] auto& e = *static_cast<const name##EventArgs*>(argument); \
        return FormatText(__VA_ARGS__);                                            \
    }
#include "sim/core/messaging/Events.inc"
#undef EVENT

}  // namespace

const std::array<EventInfo, Events::Count>& Events::All() {
    static constexpr std::array<EventInfo, Count> kAll = {{
#define INPUT(name, ...) {k##name + 1, #name, TextOfInput},
#include "sim/core/messaging/Inputs.inc"
#undef INPUT
#define EVENT(name, ...) {k##name + 1, #name, TextOf##name},
#include "sim/core/messaging/Events.inc"
#undef EVENT
    }};
    return kAll;
}

}  // namespace TallowSimCoreLib::Messaging
