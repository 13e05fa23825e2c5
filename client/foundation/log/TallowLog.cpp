#include "client/foundation/log/TallowLog.h"

#include "client/foundation/injection/Object.h"
#include "engine/core/Log.h"

namespace Tallow::TallowLog {

void Error([[maybe_unused]] LogCategory category, const std::string& message,
           const Larkhill::Object* context) {
    Engine::Log::Error(context ? context->TypeName() + ": " + message : message);
}

}  // namespace Tallow::TallowLog
