/*
 * Prepares the process for a boot: sets up the client's and the simulation's loggers, sets the
 * frame rate and begins a new injection generation. Logging comes first, so that messages from the
 * modules' setup reach the new handlers.
 */
#include "client/boot/lifecycle/EntryPoint.h"

#include "client/diagnostics/logging/LogAppenders.h"
#include "client/diagnostics/logging/LoggingPrefs.h"
#include "client/foundation/injection/Generation.h"
#include "client/network/remotelog/RemoteLogLogger.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/Window.h"
#include "sim/logging/TallowSimLog.h"

namespace Tallow {

namespace {

void InitLogger() {
    constexpr int32_t kMaxLogLength = 1024;
    // Static, so that after a soft reboot the log times still count from the first boot.
    static const DateTime startTime = DateTime::UtcNow();

    // Without the reset, each further boot would add another handler to the same logger and repeat
    // its output.
    TallowLog::Reset();
    TallowLog::Logger()
        .AddFormatter(TimeSinceStartupFormatter(0, startTime))
        .AddOutputHandler(RemoteLogLogAppender())
        .SetMaxLogLength(kMaxLogLength);
    LoggingPrefs::Initialize();
}

// Logs everything as Gameplay, because the simulation's category numbers have other meanings in the client.
void PipeSimulationLog() {
    Brindle::Logging::Logger& logger = TallowSimCoreLib::Game::TallowSimLog::Logger();
    logger.Reset();
    logger.AddOutputHandler(PipeToTallowLogOutputHandler(LogCategory::Gameplay));
}

}  // namespace

// Must be called after Initialize, whose logger reset would otherwise drop this handler.
void EntryPoint::AddConditionalLogAppenders() {
    TallowLog::Logger().AddOutputHandler(
        TimestampedFileLogAppender(Engine::DataPath::Get() / "log", "TallowLog"));
}

Larkhill::Injector& EntryPoint::Initialize(const std::vector<Larkhill::Module*>& modules) {
    InitLogger();
    PipeSimulationLog();
    Engine::Window::TargetFrameRate = 30;
    return Larkhill::Generation::Begin(modules, ProgramModules);
}

}  // namespace Tallow
