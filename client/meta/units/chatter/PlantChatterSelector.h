#pragma once

#include <set>

#include "client/foundation/injection/Object.h"
#include "client/meta/units/chatter/WeightedDrawBag.h"
#include "shared/meta/PlantChatterConfiguration.proto.h"

namespace Tallow {

class PlayerProgressionDataManager;
class RecentAccomplishmentsController;

// Chooses what one of the plants on the screen says, if anything.
class PlantChatterSelector final : public Larkhill::Object {
    INJECTABLE();

  public:
    using Message = PlantChatterMessageDefinition;
    using PlantIds = std::set<int32_t>;

    bool IsAlwaysSelectingMessage = false;

    const Message* SelectPlantChatter(const PlantIds& plantIds);
    // Forgets the accomplishment that the message is about, so that no plant mentions it again.
    void MarkChatterAsSelected(const Message* message);

    // Makes the next call of SelectPlantChatter return this message, even if it doesn't fit at the moment.
    void SetNextSelectedMessage(const Message* message) { _preSelectedMessage = message; }
    bool ShouldAlwaysShowMessage() const { return IsAlwaysSelectingMessage || _preSelectedMessage; }
    // Returns all messages of these plants.
    std::vector<const Message*> GetPotentialMessages(const PlantIds& plantIds) const;
    // Returns those of the potential messages whose conditions are met now.
    std::vector<const Message*> GetValidMessages(const PlantIds& plantIds) const;
    std::string BuildPreviousRollDetails() const { return _drawBag.BuildPreviousRollDetails(); }

  private:
    bool Fits(const Message& message) const;

    RecentAccomplishmentsController* _recentAccomplishments = nullptr;
    const PlayerProgressionDataManager* _progression = nullptr;
    WeightedDrawBag<Message> _drawBag;
    const Message* _preSelectedMessage = nullptr;
};

}  // namespace Tallow
