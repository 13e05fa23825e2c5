#pragma once

#include <vector>

namespace Larkhill {
class Injector;
class Module;
}  // namespace Larkhill

namespace Tallow::EntryPoint {

// The modules by which a program replaces or adds services at each boot. The program must keep these modules
// alive.
inline std::vector<Larkhill::Module*> ProgramModules;

// True for the full boot (`--full`), which also starts accounts, the store, clubs and ads.
inline bool UsesFullBoot = false;

// Also writes the log to a file, in the folder "log" of the data folder. Call this while debugging: the game
// itself never does.
void AddConditionalLogAppenders();

// Sets the log up, and builds the injector of one boot.
Larkhill::Injector& Initialize(const std::vector<Larkhill::Module*>& modules);

}  // namespace Tallow::EntryPoint
