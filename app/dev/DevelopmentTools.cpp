#include "app/dev/DevelopmentTools.h"

#include "client/debug/DebugInitializations.h"

namespace Tallow {

namespace {

class Tools final : public ProgramTools {
    std::vector<Larkhill::Module*> Begin() override { return {&_debugModule, &_cheatModule}; }

    DebugInitializations _initializations;
    DebugModule _debugModule{_initializations};
    CheatModule _cheatModule{_initializations};
};

}  // namespace

ProgramTools& DevelopmentTools() {
    static Tools& tools = *new Tools;
    return tools;
}

}  // namespace Tallow
