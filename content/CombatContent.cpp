#include "content/CombatContent.h"

#include <fstream>
#include <iterator>
#include <stdexcept>

using namespace TallowSimCoreLib::Game;

std::shared_ptr<const CombatData> LoadCombatContent() {
    std::ifstream file(COMBAT_DATABASE, std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(file), {}};
    DataFaults faults;
    auto data = CombatData::Load(bytes, faults);
    if (!faults.empty()) throw std::runtime_error(COMBAT_DATABASE ": " + faults.front().ToString());
    return data;
}
