#include "client/meta/liveops/lagoon/LagoonSegmentationUtils.h"

#include <fmt/format.h>

#include "client/foundation/util/BuildInfo.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/network/account/ClientVariablesModel.h"
#include "client/network/calls/PlayerStanding.h"
#include "shared/dto/ClientVariablesDTO.proto.h"

namespace Tallow {

namespace {

std::string Flag(bool isSet) { return isSet ? "1" : "0"; }

std::string TextOf(const ClientVariables& variables, const google::protobuf::FieldDescriptor& field) {
    using Field = google::protobuf::FieldDescriptor;
    const google::protobuf::Reflection& values = *variables.GetReflection();
    switch (field.cpp_type()) {
        case Field::CPPTYPE_INT32:
            return std::to_string(values.GetInt32(variables, &field));
        case Field::CPPTYPE_INT64:
            return std::to_string(values.GetInt64(variables, &field));
        case Field::CPPTYPE_FLOAT:
            return fmt::format("{}", values.GetFloat(variables, &field));
        case Field::CPPTYPE_BOOL:
            return Flag(values.GetBool(variables, &field));
        case Field::CPPTYPE_STRING: {
            const std::string text = values.GetString(variables, &field);
            return text == "True" || text == "False" ? Flag(text == "True") : text;
        }
        default:
            throw std::logic_error("The client variable " + field.name() + " has a type without a text");
    }
}

void AddPlants(KestrelTextMap& map, const google::protobuf::RepeatedPtrField<std::string>& plantIds,
               bool areUpgraded) {
    constexpr size_t kLongestKey = 20;
    for (const std::string& id : plantIds) {
        const std::string key = ("LvUp" + id).substr(0, kLongestKey);
        if (!map.contains(key)) map[key] = Flag(areUpgraded);
    }
}

}  // namespace

INJECT_FIELDS(LagoonSegmentationUtils, Larkhill::Object, _currencyDataManager, _clientVariablesModel,
              _consent, _playerProgressionDataManager)

KestrelTextMap LagoonSegmentationUtils::VariablesOf(const ClientVariables& variables) {
    KestrelTextMap map;
    const google::protobuf::Descriptor& message = *variables.GetDescriptor();
    for (int i = 0; i < message.field_count(); ++i) {
        const google::protobuf::FieldDescriptor& field = *message.field(i);
        if (field.number() == ClientVariables::kUnlockedAndUpgradedPlantsFieldNumber)
            AddPlants(map, variables.UnlockedAndUpgradedPlants(), true);
        else if (field.number() == ClientVariables::kUnlockedAndNotUpgradedPlantsFieldNumber)
            AddPlants(map, variables.UnlockedAndNotUpgradedPlants(), false);
        else
            map[field.json_name()] = TextOf(variables, field);
    }
    return map;
}

KestrelTextMap LagoonSegmentationUtils::GetSegmentationParams() const {
    KestrelTextMap map = VariablesOf(_clientVariablesModel->Data());
    map["ClientVersion"] = GetClientVersionAsSegmentationVariable(BuildInfo::BuildVersion);
    map["CoinBalance"] = std::to_string(_currencyDataManager->GetCurrencyBalance("Coins"));
    map["GemBalance"] = std::to_string(_currencyDataManager->GetCurrencyBalance("Gems"));
    map["GDPROptOut"] = Flag(_consent->IsEnabled(GDPRKey::VantorOptOut));
    map["PlayerLevel"] = std::to_string(_playerProgressionDataManager->CurrentLevel());
    return map;
}

std::string LagoonSegmentationUtils::GetClientVersionAsSegmentationVariable(std::string_view clientVersion) {
    const size_t firstPoint = clientVersion.find('.');
    if (firstPoint == std::string_view::npos) return std::string(clientVersion);
    return std::string(clientVersion.substr(0, clientVersion.find('.', firstPoint + 1)));
}

}  // namespace Tallow
