#include "client/boot/lifecycle/EntryPoint.h"

#include "client/diagnostics/logging/LogAppenders.h"
#include "client/diagnostics/logging/LoggingPrefs.h"
#include "client/foundation/injection/Generation.h"
#include "client/network/remotelog/RemoteLogLogger.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/Window.h"

namespace Tallow {

namespace {

void InitLogger() {
    constexpr int32_t kMaxLogLength = 1024;
    static const DateTime startTime = DateTime::UtcNow();

    TallowLog::Reset();
    TallowLog::Logger()
        .AddFormatter(TimeSinceStartupFormatter(0, startTime))
        .AddOutputHandler(RemoteLogLogAppender())
        .SetMaxLogLength(kMaxLogLength);
    LoggingPrefs::Initialize();
}

}  // namespace

void EntryPoint::AddConditionalLogAppenders() {
    TallowLog::Logger().AddOutputHandler(
        TimestampedFileLogAppender(Engine::DataPath::Get() / "log", "TallowLog"));
}

Larkhill::Injector& EntryPoint::Initialize(const std::vector<Larkhill::Module*>& modules) {
    InitLogger();
    Engine::Window::TargetFrameRate = 30;
    return Larkhill::Generation::Begin(modules, ProgramModules);
}

}  // namespace Tallow
