#include "client/meta/units/chatter/PlantChatterSelector.h"

#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/units/chatter/RecentAccomplishmentsController.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"

namespace Tallow {

INJECT_FIELDS(PlantChatterSelector, Larkhill::Object, _recentAccomplishments, _progression)

auto PlantChatterSelector::SelectPlantChatter(const PlantIds& plantIds) -> const Message* {
    _drawBag.Reset(
        ShouldAlwaysShowMessage() ? 0 : MetaContent::Get().PlantChatterConfiguration().ShowNoChatterWeight());
    const Message* forced = std::exchange(_preSelectedMessage, nullptr);
    for (const Message* message : forced ? std::vector{forced} : GetValidMessages(plantIds))
        _drawBag.Add(*message);
    return _drawBag.Draw();
}

void PlantChatterSelector::MarkChatterAsSelected(const Message* message) {
    if (message) _recentAccomplishments->Set(message->RecentAccomplishment(), 0);
}

auto PlantChatterSelector::GetPotentialMessages(const PlantIds& plantIds) const
    -> std::vector<const Message*> {
    std::vector<const Message*> messages;
    for (const Message& message : MetaContent::Get().PlantChatterConfiguration().PlantChatterMessages())
        if (plantIds.contains(message.PlantId())) messages.push_back(&message);
    return messages;
}

auto PlantChatterSelector::GetValidMessages(const PlantIds& plantIds) const -> std::vector<const Message*> {
    std::vector<const Message*> messages = GetPotentialMessages(plantIds);
    std::erase_if(messages, [this](const Message* message) { return !Fits(*message); });
    return messages;
}

bool PlantChatterSelector::Fits(const Message& message) const {
    const int32_t level = _progression->CurrentLevel();
    if (level < message.MinimumPlayerLevel() || level > message.MaximumPlayerLevel()) return false;
    if (!RecentAccomplishmentsController::IsRemembered(message.RecentAccomplishment())) return true;
    const int32_t deed = _recentAccomplishments->Get(message.RecentAccomplishment());
    return message.AnyRecentAccomplishmentValue() ? deed > 0
                                                  : deed == message.SpecificRecentAccomplishmentValue();
}

}  // namespace Tallow
