#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "client/combat/definition/SimTypes.h"

class InstantUsePlantLoadoutData;
class PlantLoadoutData;

namespace TallowSimCoreLib::Game {
class UnitDatabase;
}

namespace Tallow {

struct SunGuiData;

// The seed packets, by loadout index. An index without a packet returns defaults and ignores writes.
class LoadoutGuiData {
  public:
    static constexpr int32_t InvalidLoadoutIndex = -1;

    struct LoadoutUnitGuiData {
        int32_t UnitId = -1;
        uint32_t SunCost = 0;
        float CooldownPercent = 0;  // the part of the cooldown that is left, from 0 to 1
        bool IsSupercharged = false, IsTacoCharged = false, IsPlantable = false, IsSelected = false;
    };

    explicit LoadoutGuiData(const SunGuiData& sunData) : _sunData(sunData) {}

    void Initialize(const PlantLoadoutData& loadout, const Sim::UnitDatabase& unitDatabase);

    const LoadoutUnitGuiData* TryGetLoadoutUnit(int32_t index) const;
    int32_t GetUnitId(int32_t index) const { return At(index).UnitId; }
    float GetCooldownPercent(int32_t index) const { return At(index).CooldownPercent; }
    bool IsPlantable(int32_t index) const { return At(index).IsPlantable; }
    bool IsSupercharged(int32_t index) const { return At(index).IsSupercharged; }
    bool IsTacoCharged(int32_t index) const { return At(index).IsTacoCharged; }
    bool IsSelected(int32_t index) const { return At(index).IsSelected; }

    void SetCooldownPercent(int32_t index, float cooldownPercent);
    void SetSelected(int32_t index, bool isSelected);
    void SetAllDeselected();
    // The simulation charges a kind of plant and not a packet, so these two functions mark every packet with
    // that plant.
    void SetSupercharge(UnitId unitId, bool isSuperCharged);
    void SetTacoCharge(UnitId unitId, bool isCharged);

    bool UpdateLoadoutsAndCheckIfAnUnitBecamePlantable();

    bool AreCooldownsDisabled = false;
    int32_t SelectedLoadoutIndex = InvalidLoadoutIndex;

  private:
    LoadoutUnitGuiData At(int32_t index) const;
    bool HasEnoughSun(const LoadoutUnitGuiData& unit) const;
    bool IsOffCooldown(const LoadoutUnitGuiData& unit) const;

    std::vector<LoadoutUnitGuiData> _loadoutUnits;
    const SunGuiData& _sunData;
};

constexpr int32_t kUnlimitedChargesShown = 99;

// The boosts of a battle as the HUD shows them, by their unit ids.
class InstantUseLoadoutGuiData {
  public:
    void Initialize(const InstantUsePlantLoadoutData& loadout);

    int32_t GetUnitIdAtIndex(int32_t index) const;  // -1 if there is no boost
    int32_t GetCharges(int32_t unitId) const;
    int32_t GetFreeCharges(int32_t unitId) const;
    bool HasFreeCharges(int32_t unitId) const { return GetFreeCharges(unitId) > 0; }
    float GetCooldownPercent(int32_t unitId) const;

    void SetPremiumCharges(int32_t unitId, int32_t charges);
    void SetFreeCharges(int32_t unitId, int32_t charges);
    void SetCooldownPercent(int32_t unitId, float percent);

    bool AreChargesUnlimited = false;

  private:
    struct InstantUseLoadoutUnitGuiData {
        int32_t PremiumCharges = 0;  // charges that the player owns
        int32_t FreeCharges = 0;     // charges that the battle grants
        float CooldownPercent = 0;
    };

    InstantUseLoadoutUnitGuiData Of(int32_t unitId) const;

    std::map<int32_t, InstantUseLoadoutUnitGuiData> _loadout;
    std::vector<int32_t> _loadoutUnitIds;
};

// The mowers, which defend the house, as the HUD shows them.
struct InstantDefenseLoadoutGuiData {
    int32_t GetCharges() const { return AreChargesUnlimited ? kUnlimitedChargesShown : Charges; }
    float GetCooldownPercent() const { return AreChargesUnlimited ? 0 : CooldownPercent; }

    int32_t Charges = 0;
    float CooldownPercent = 0;
    bool AreChargesUnlimited = false;
};

}  // namespace Tallow
