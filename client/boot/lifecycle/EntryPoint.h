#pragma once

#include <vector>

namespace Larkhill {
class Injector;
class Module;
}  // namespace Larkhill

namespace Tallow::EntryPoint {

// What a program binds in place of the shipped services, or beside them, at each boot. They stay its own.
inline std::vector<Larkhill::Module*> ProgramModules;

// Whether each boot is the older one, which also starts accounts, the store, clubs and live-ops.
inline bool UsesOlderBoot = false;

// From now on the log also goes to a file in "log" of the data folder. The game itself keeps none.
void AddConditionalLogAppenders();

// Sets the log up, and builds the injector of one boot.
Larkhill::Injector& Initialize(const std::vector<Larkhill::Module*>& modules);

}  // namespace Tallow::EntryPoint
