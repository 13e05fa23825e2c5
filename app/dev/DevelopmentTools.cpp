#include "app/dev/DevelopmentTools.h"

#include "client/debug/cheats/meta/MetaCheatModule.h"
#include "client/debug/CombatCheatModule.h"
#include "client/debug/DebugInitializations.h"
#include "client/debug/game/device/PersistentDataDebugManager.h"
#include "client/debug/menu/windows/DebugMenuSystem.h"
#include "engine/content/Installation.h"
#include "engine/platform/GameFolder.h"

namespace Tallow {

namespace {

class Tools final : public ProgramTools {
  public:
    Tools() { Engine::Content::AddFurther(Engine::GameFolder::Path("../grove-siege-dev.data")); }

  private:
    std::vector<Larkhill::Module*> Begin() override {
        Brindle::DebugMenu::DebugMenuSystem::Create();
        return {&_debugModule, &_cheatModule, &_combatCheatModule, &_metaCheatModule};
    }
    void End() override { PersistentDataDebugManager::DeleteWhatWasConfirmed(); }

    DebugInitializations _initializations;
    DebugModule _debugModule{_initializations};
    CheatModule _cheatModule{_initializations};
    MetaCheatModule _metaCheatModule{_initializations};
    CombatCheatModule _combatCheatModule{_initializations};
};

}  // namespace

ProgramTools& DevelopmentTools() {
    static Tools& tools = *new Tools;
    return tools;
}

}  // namespace Tallow
