#include "sim/database/CombatData.h"

#include "sim/database/CompositeGameplayDatabaseBridge.h"
#include "sim/database/DatabaseCheck.h"
#include "sim/database/SharedRecords.h"

namespace TallowSimCoreLib::Game {
namespace {

std::shared_ptr<const CompositeGameplayDatabase> Compose(
    const std::shared_ptr<const CombatDatabase>& database) {
    auto composite = SharedRecords::Make<CompositeGameplayDatabase>(database);
    CompositeGameplayDatabaseBridge::FromCombatDatabase(*database, *composite);
    return composite;
}

}  // namespace

std::shared_ptr<const CombatData> CombatData::Load(std::string_view bytes, DataFaults& faults) {
    auto database = SharedRecords::Make<CombatDatabase>();
    if (!database->ParseFromArray(bytes.data(), static_cast<int>(bytes.size()))) {
        faults.push_back({NameRecord(*database), "", "can't be read from these bytes"});
        return nullptr;
    }
    if (!DatabaseCheck::Mend(*database, faults)) return nullptr;
    return std::shared_ptr<const CombatData>(new CombatData(std::move(database)));
}

CombatData::CombatData(std::shared_ptr<const CombatDatabase> database)
    : _composite(Compose(database)), _tables(*database) {}

}  // namespace TallowSimCoreLib::Game
