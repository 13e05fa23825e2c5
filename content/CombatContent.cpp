#include "content/CombatContent.h"

#include <stdexcept>

#include "engine/platform/GameFolder.h"

using namespace TallowSimCoreLib::Game;

std::shared_ptr<const CombatData> LoadCombatContent() {
    const std::string file = "CombatDatabase.bin";
    const std::string bytes = Engine::GameFolder::Read(file);
    DataFaults faults;
    auto data = CombatData::Load(bytes, faults);
    if (!faults.empty()) throw std::runtime_error(file + ": " + faults.front().ToString());
    return data;
}
