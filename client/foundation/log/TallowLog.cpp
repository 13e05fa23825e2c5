#include "client/foundation/log/TallowLog.h"

#include "client/foundation/injection/Object.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace Tallow::TallowLog {

void Error([[maybe_unused]] LogCategory category, const std::string& message,
           const Larkhill::Object* context) {
    Engine::Log::Error(context ? context->TypeName() + ": " + message : message);
}

std::string CurrentException() {
    try {
        throw;
    } catch (const std::exception& exception) {
        return Engine::TypeName(typeid(exception)) + ": " + exception.what();
    } catch (...) {
        return "not a std::exception";
    }
}

}  // namespace Tallow::TallowLog
