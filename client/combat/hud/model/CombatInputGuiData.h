#pragma once

#include <string>

#include "client/combat/definition/SimTypes.h"
#include "engine/math/Vector3.h"
#include "sim/core/values/UnitProgression.h"

// The data that the battle's input passes to the HUD. Positions are on the screen.
namespace Tallow {

struct PlantFoodInputViewData {
    bool IsDragging = false, IsModeActive = false;
    Engine::Vector3 DragPosition;
};

struct ReclaimInputViewData {
    bool IsShowingReclaimDrag = false, IsReclaimModeActive = false, IsHoveringOverPlant = false;
    Engine::Vector3 ReclaimDragPosition, ReclaimPreviewPlantPosition;
    // The sun that the shovel gives back. For 2.5 suns, the value is 2, and the remainder is 50.
    int32_t ReclaimPreviewValue = 0, ReclaimRemainderPercent = 0;
};

struct InstantUsePlantDraggableGuiData {
    bool IsModeActive = false;
    int32_t UnitId = 0;
};

struct MovePlantInputViewData {
    bool IsMoveModeActive = false;
};

struct CombatInputGuiData {
    Tallow::PlantFoodInputViewData PlantFoodInputViewData;
    Tallow::ReclaimInputViewData ReclaimInputViewData;
    InstantUsePlantDraggableGuiData InstantUsePlantInputGuiData;
    Tallow::MovePlantInputViewData MovePlantInputViewData;
};

// A plant that the player points at or has selected.
struct CombatUnitSelectionData {
    static const CombatUnitSelectionData Default;  // stands for no plant

    int32_t UnitId = -1;
    std::string Alias;
    Sim::UnitProgression Progression;
    std::string DamageTypeAlias = "none";
};

inline const CombatUnitSelectionData CombatUnitSelectionData::Default;

}  // namespace Tallow
