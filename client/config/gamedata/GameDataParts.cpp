#include "client/config/gamedata/GameDataParts.h"

#include "client/config/gamedata/GameDataModel.h"
#include "client/foundation/log/TallowLog.h"
#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "event/schemas/shared/EventConfig.proto.h"
#include "lmt/schemas/shared/LmtMessaging.proto.h"
#include "playerInventory/schemas/shared/CoinsConfig.proto.h"
#include "playerInventory/schemas/shared/LivesConfig.proto.h"
#include "playerInventory/schemas/shared/NewPlayerConfig.proto.h"
#include "sim/database/CombatData.h"
#include "store/schemas/shared/StoreConfig.proto.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace Tallow {

namespace {

bool ApplyCombatData(const std::string& bytes, GameDataModel& model) {
    TallowSimCoreLib::Game::DataFaults faults;
    const auto data = TallowSimCoreLib::Game::CombatData::Load(bytes, faults);
    for (const auto& fault : faults)
        TallowLog::Error(LogCategory::Gameplay, fault.ToString());
    if (data) model.CombatData = data;
    return data != nullptr;
}

template <class Message>
bool ParseInto(const std::string& bytes, std::shared_ptr<const Message>& part) {
    const auto message = std::make_shared<Message>();
    if (!message->ParseFromString(bytes)) return false;
    part = message;
    return true;
}

template <auto Part>
bool ApplyConfig(const std::string& bytes, GameDataModel& model) {
    return ParseInto(bytes, model.*Part);
}

// Rejects an empty body, for the parts that are never empty on purpose. Protobuf would accept an empty body
// as a message without values, and then players would have 0 of 0 lives, for example.
template <bool (*Apply)(const std::string&, GameDataModel&)>
bool ApplyFilled(const std::string& bytes, GameDataModel& model) {
    return !bytes.empty() && Apply(bytes, model);
}

constexpr GameDataPartKind kPartKinds[] = {
    {"CombatDatabase", ApplyFilled<ApplyCombatData>},
    {"NewPlayerConfig", ApplyFilled<ApplyConfig<&GameDataModel::NewPlayerConfig>>},
    {"TutorialConfig", ApplyConfig<&GameDataModel::TutorialConfig>},
    {"CoinsConfig", ApplyFilled<ApplyConfig<&GameDataModel::CoinsConfig>>},
    {"EventConfig", ApplyConfig<&GameDataModel::EventConfig>},
    {"StoreConfig", ApplyConfig<&GameDataModel::StoreConfig>},
    {"LmtMessaging", ApplyConfig<&GameDataModel::LmtMessaging>},
    {"LivesConfig", ApplyFilled<ApplyConfig<&GameDataModel::LivesConfig>>},
};

}  // namespace

const GameDataPartKind* FindGameDataPartKind(std::string_view name) {
    for (const GameDataPartKind& kind : kPartKinds)
        if (kind.name == name) return &kind;
    return nullptr;
}

}  // namespace Tallow
