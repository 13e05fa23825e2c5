#pragma once

#include <vector>

#include "client/foundation/propagation/NonPropagatingGameController.h"

namespace Tallow {

class INamedValueService;
class PlantDataManager;

// The team that the player has picked for battles. An implementation may ignore edits, so read the team again
// after each edit.
class ITeamDataManager {
  public:
    virtual const std::vector<int32_t>& CurrentTeam() const = 0;  // plant ids, by slot
    virtual int32_t MinTeamSize() const = 0;
    virtual int32_t MaxTeamSize() const = 0;
    virtual int32_t MaxTeamsCount() const = 0;

    virtual void ChangeTeams(int32_t newSelectedTeamId) = 0;
    virtual void CopyCurrentTeamToIndexAndChangeTeams(int32_t teamIndex) = 0;
    virtual void SetTeamMemberOnCurrentTeam(int32_t position, int32_t plantId) = 0;
    // An implementation must ignore a `position` of -1, which stands for a plant that is not on the team.
    virtual void RemoveTeamMemberFromCurrentTeam(int32_t position) = 0;
    virtual void AddTeamMemberToCurrentTeam(int32_t plantId) = 0;
    virtual void RemoveSpecificPlantFromCurrentTeam(int32_t plantId) = 0;
};

// The implementation that the game binds. It only knows the limits for the size and the number of teams. Its
// team stays empty, because each level has its own plants.
class TeamDataManager : public NonPropagatingGameController, public ITeamDataManager {
    INJECTABLE();

  public:
    const std::vector<int32_t>& CurrentTeam() const override;
    int32_t MinTeamSize() const override;
    int32_t MaxTeamSize() const override;
    int32_t MaxTeamsCount() const override;

    void ChangeTeams(int32_t) override {}
    void CopyCurrentTeamToIndexAndChangeTeams(int32_t) override {}
    void SetTeamMemberOnCurrentTeam(int32_t, int32_t) override {}
    void RemoveTeamMemberFromCurrentTeam(int32_t) override {}
    void AddTeamMemberToCurrentTeam(int32_t) override {}
    void RemoveSpecificPlantFromCurrentTeam(int32_t) override {}

  private:
    const INamedValueService* _namedValues = nullptr;
};

// Meant to mark the plants of the player's team as seen. Has no effect yet, because the PlantDataManager
// doesn't store that.
class StartingTeamInitializer final : public NonPropagatingGameController {
    INJECTABLE();

    void OnInitialize() override;

    const ITeamDataManager* _team = nullptr;
    PlantDataManager* _plants = nullptr;
};

}  // namespace Tallow
