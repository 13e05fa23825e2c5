#pragma once

// Processors that handle the simulation's events about units that appear, move, are stored, or are removed.

#include "client/combat/presentation/puppets/ZombieSpawnDamageTypePreviewController.h"
#include "client/combat/presentation/terrain/TerrainTileView.h"
#include "client/combat/presentation/text/CombatSceneTextEffects.h"
#include "client/combat/session/TerrainMap.h"
#include "client/combat/simbridge/processors/CoreSimMessageProcessor.h"
#include "client/combat/simbridge/StatModifierVisualProcessor.h"
#include "client/combat/simbridge/SunText.h"

namespace Tallow::Processors {

inline void StoreUnit(UnitPuppet& target, bool isVisible) {
    target.Store();
    if (!isVisible) target.MoveTo(kOffBoardPosition);
}

inline void PositionStorer(const IUnitPuppetAvatarView& stored, UnitPuppet& storer, bool isVisible) {
    if (isVisible) storer.MoveTo(stored.GetPosition() + stored.GetCoveredOffset());
}

// For units that are already there when the player sees the lawn for the first time.
inline void SkipSpawnAnimation(const UnitPuppet& puppet) {
    puppet.UnitAvatar().HideSpawnParts();
    puppet.UnitAvatar().IdleWithRandomDelay();
}

struct UnitCreatingProcessor : CoreSimMessageProcessor {
    static constexpr Vector3 OffScreenVector{999, 999, 999};  // where a unit with a delayed spawn waits

    UnitPuppet& SpawnUnitPuppet(const UnitState& state) {
        UnitPuppet& puppet =
            Lifecycle().CreateUnitPuppet(Context().DefinitionData.GetUnit(state.UnitId), state);
        IUnitPuppetAvatarView& avatar = puppet.UnitAvatar();
        if (puppet.IsPlantUnit() && state.IsSuperCharged) avatar.SetPlayPromotionAnimation(false);

        if (puppet.Faction == ZOMBIES) {
            puppet.SetDamageTypePreviewMode(
                Model().DamageTypePreviewData.GetPreviewMode(puppet.DamageTypeId));
            Context().ZombieSpawnDamageTypePreviewController->AddZombie(puppet);
        } else {
            puppet.SetDamageTypePreviewMode(DamageTypePreviewMode::None);
        }

        avatar.DisableSpeedModifier(VisualModifierType::AttackSpeed);  // until the unit attacks
        if (state.IsSummoningIn) avatar.Pause();
        puppet.MoveTo(state.IsSummoningIn ? OffScreenVector : SimToWorldPosition(state.Position));
        ApplyStorage(puppet, state);

        for (const ModifiedStatData& stat : state.ModifiedStats)
            StatModifierVisualProcessor::Show(puppet, stat.Type,
                                              StatModifierVisualProcessor::Change::Initialized,
                                              stat.BaseValue, stat.CurrentValue);
        avatar.SetMoveSpeed(state.SpeedXInCentigridsPerSecond);
        return puppet;
    }

    void ApplyStorage(UnitPuppet& puppet, const UnitState& state) {
        if (state.IsStoring && !state.StoredUnits.empty() && Puppets().HasUnit(state.StoredUnits[0]))
            PositionStorer(Avatar(state.StoredUnits[0]), puppet, state.StoredUnitsAreVisible);
        if (!state.IsStored) return;
        StoreUnit(puppet, state.IsVisibleWhileStored);
        if (Puppets().HasUnit(state.Storer))
            PositionStorer(puppet.UnitAvatar(), Unit(state.Storer), state.IsVisibleWhileStored);
    }
};

struct UnitSpawnedProcessor : UnitCreatingProcessor {
    void On(const UnitSpawnedEventArgs& e) {
        const UnitState& state = e.UnitState;
        UnitPuppet& puppet = SpawnUnitPuppet(state);
        if (puppet.Faction == ZOMBIES) {
            Context().DefinitionData.AddSpawnedZombie(state.UnitId);
            Model().SetZombieSpawned(state.UnitId);
        } else if (puppet.IsPlantUnit()) {
            Model().SetPlantIsUsed(state.UnitId);
        }
        Model().AddSpawnedUnit(puppet.Faction, state.UnitId);

        ShowSpawnEffect(puppet, state);
        if (Scene().ActiveLeafName() == "PreGame") SkipSpawnAnimation(puppet);  // it is there from the start
        for (const UnitDropTableDefinition& table :
             Context().DefinitionData.GameDefinition->GeneratedStageData().DropTables())
            if (state.DropTableId != 0 && table.Id() == state.DropTableId)
                puppet.UnitAvatar().AttachPermanentVfx("vfx.BoostDrop_" + table.Alias(),
                                                       VisualModifierType::BoostDropper);
        if (state.SourceAbilityId != -1) puppet.UnitAvatar().SpawnFromAbility(state.SourceAbilityId);
    }

    void ShowSpawnEffect(UnitPuppet& puppet, const UnitState& state) {
        IUnitPuppetAvatarView& avatar = puppet.UnitAvatar();
        if (puppet.IsPlantUnit()) {
            // The mowers, which defend the house, are not planted: they wait beside the lawn, out of sight.
            if (BoardPositionUtils::IsWorldPositionOnBoard(avatar.GetPosition()))
                SpawnVfx(Context().PresentationConfig.PlantSpawnVFXId, avatar.Object().Position());
            return;
        }
        if (!Puppets().IsUnit(state.SourceId)) return;
        const std::string id = Avatar(state.SourceId).GetSpawnVfxForAbility(state.SourceAbilityId);
        if (state.IsSummoningIn)
            avatar.SaveSpawnVfx(id);
        else
            SpawnVfx(id, avatar.GetPosition());
    }
};

struct UnitInitializedProcessor : UnitCreatingProcessor {
    void On(const UnitInitializedEventArgs& e) {
        UnitPuppet& puppet = SpawnUnitPuppet(e.UnitState);
        SkipSpawnAnimation(puppet);
        Model().AddSpawnedUnit(puppet.Faction, puppet.UnitId);
    }
};

struct UnitSummonedProcessor : CoreSimMessageProcessor {
    void On(const UnitSummonedEventArgs& e) {
        UnitPuppet& puppet = Unit(e.InstanceId);
        puppet.IsSummoningIn = false;
        puppet.UnitAvatar().Resume();
        puppet.MoveTo(SimToWorldPosition(e.Position));
        SpawnVfx(puppet.UnitAvatar().GetSavedSpawnVfx(), SimToWorldPosition(e.Position));
    }
};

struct SimObjectMovedProcessor : CoreSimMessageProcessor {
    void On(const SimObjectMovedEventArgs& e) { Puppets().Moves.Add(e.InstanceId, e.Position); }
};

struct PlantMovedProcessor : CoreSimMessageProcessor {
    void On(const PlantMovedEventArgs& e) {
        Unit(e.UnitState.InstanceId).MoveTo(SimToWorldPosition(e.UnitState.Position));
    }
};

struct UnitStorageProcessor : CoreSimMessageProcessor {
    void On(const StoredUnitEventArgs& e) {
        StoreUnit(Unit(e.TargetId), e.IsVisible);
        PositionStorer(Avatar(e.TargetId), Unit(e.SourceId), e.IsVisible);
    }
    void On(const UnitUnstoredEventArgs& e) {
        UnitPuppet& unit = Unit(e.UnitState.InstanceId);
        unit.Unstore();
        unit.MoveTo(SimToWorldPosition(e.UnitState.Position));
    }
};

struct UnitRemovedProcessor : CoreSimMessageProcessor {
    void On(const UnitRemovedEventArgs& e) {
        Context().ZombieSpawnDamageTypePreviewController->Remove(e.InstanceId);
        Lifecycle().RemoveUnitPuppet(e.InstanceId);
    }
};

struct SimObjectDiedProcessor : CoreSimMessageProcessor {
    void On(const SimObjectDiedEventArgs& e) {
        if (!Puppets().IsUnit(e.InstanceId)) return Lifecycle().KillPuppet(e.InstanceId);
        const UnitPuppet& unit = Unit(e.InstanceId);
        if (unit.Faction == PLANTS) Model().SetPlantIsDead(unit.UnitId);
        if (unit.Faction == ZOMBIES) {
            Model().SetZombieDied(unit.UnitId);
            Context().ZombieSpawnDamageTypePreviewController->Remove(e.InstanceId);
        }
        if (e.RemoveDeadUnit)
            Lifecycle().RemoveUnitPuppet(e.InstanceId);
        else
            Lifecycle().KillPuppet(e.InstanceId);
    }
};

struct ReclaimPlantProcessor : CoreSimMessageProcessor {
    void On(const PlantReclaimedEventArgs& e) {
        const UnitId unitId = Unit(e.InstanceId).UnitId;
        if (e.SunReclaimed != 0 || e.SunPercentRemainderReclaimed != 0) ShowRefund(e);
        Lifecycle().RemoveUnitPuppet(e.InstanceId);
        Play(&CombatSoundIds::ReclaimUnit);
        Model().SetPlantIsReclaimed(unitId);
    }

    void ShowRefund(const PlantReclaimedEventArgs& e) {
        const GenericVisualConfig& config = Context().PresentationConfig;
        const Vector3 position = Avatar(e.InstanceId).GetPosition();
        for (int32_t sun = 0; sun < e.SunReclaimed; ++sun)
            Context().VFXSystem->SpawnVfxWithDelay(
                {config.ReclaimSunVfxId, position},
                config.ReclaimSunVfxTimingOffsets * static_cast<float>(sun));
        Context().TextEffectSystem->SpawnTextEffect(
            config.ReclaimSunTextPopId,
            FormatPercentRemainder(e.SunReclaimed, e.SunPercentRemainderReclaimed), position);
    }
};

struct CellOccupancyChangedProcessor : CoreSimMessageProcessor {
    void On(const CellOccupancyChangedEventArgs& e) {
        Puppets().ChangeCellOccupancy(Puppets().FindUnit(e.InstanceId), e.Cell, e.UnitWasAdded, e.IsOccupied);
    }
};

struct CellRestrictionChangedProcessor : CoreSimMessageProcessor {
    void On(const CellRestrictionChangedEventArgs& e) { Puppets().SetAreaRestricted(e.RestrictedArea); }
};

// Joins neighbouring terrain tiles of the same kind, and updates the zombies that stand where a tile appears
// or disappears.
struct TerrainEdgeProcessor : CoreSimMessageProcessor {
    static constexpr struct {
        int32_t row, column;
        TerrainEdge edge;
    } kSides[] = {
        {1, 0, TerrainEdge::Top},
        {0, -1, TerrainEdge::Left},
        {0, 1, TerrainEdge::Right},
        {-1, 0, TerrainEdge::Bottom},
        {1, -1, TerrainEdge::TopLeftCorner},
        {1, 1, TerrainEdge::TopRightCorner},
        {-1, -1, TerrainEdge::BottomLeftCorner},
        {-1, 1, TerrainEdge::BottomRightCorner},
    };

    void On(const UnitSpawnedEventArgs& e) {
        UpdateAround(Context().TerrainMap->TryCreateTile(e.UnitState.InstanceId));
    }
    void On(const SimObjectDiedEventArgs& e) { UpdateAround(Context().TerrainMap->RemoveTile(e.InstanceId)); }
    void On(const UnitRemovedEventArgs& e) { UpdateAround(Context().TerrainMap->RemoveTile(e.InstanceId)); }

    void UpdateAround(const TerrainTileView* changed) {
        if (!changed) return;
        const GridCell cell = changed->Cell();
        for (int32_t row = cell.Row - 1; row <= cell.Row + 1; ++row)
            for (int32_t column = cell.Column - 1; column <= cell.Column + 1; ++column)
                for (TerrainTileView* tile : Context().TerrainMap->GetTiles({row, column}))
                    UpdateEdges(*tile);

        // PartiallySubmergedUnitProcessor updates only zombies that move, but a zombie that eats stands still.
        for (UnitPuppet* unit : Puppets().GetAllUnits())
            if (unit->Faction == ZOMBIES &&
                BoardPositionUtils::WorldPositonToGridCell(unit->Avatar().GetPosition()) == cell)
                unit->SetTerrainTile(Context().TerrainMap->TryGetTile(cell));
    }

    // A tile has an edge on each side where no tile of the same kind lies.
    void UpdateEdges(TerrainTileView& tile) {
        for (const auto& [rows, columns, edge] : kSides) {
            const GridCell neighbour{tile.Cell().Row + rows, tile.Cell().Column + columns};
            const bool joins = Context().TerrainMap->TryGetTile(tile.TerrainType(), neighbour);
            joins ? tile.RemoveEdge(edge) : tile.AddEdge(edge);
        }
    }
};

struct PartiallySubmergedUnitProcessor : CoreSimMessageProcessor {
    void On(const SimObjectMovedEventArgs& e) {
        if (Puppets().IsUnit(e.InstanceId))
            Unit(e.InstanceId)
                .SetTerrainTile(Context().TerrainMap->TryGetTile(BoardUtil::GetCellAt(e.Position)));
    }
};

struct ZombiePreviewProcessor : CoreSimMessageProcessor {
    void On(const ZombiePreviewSpawnedEventArgs& e) {
        const UnitState& state = e.PreviewUnit;
        UnitPuppet& puppet =
            Lifecycle().CreateUnitPuppet(Context().DefinitionData.GetUnit(state.UnitId), state);
        puppet.MoveTo(SimToWorldPosition(state.Position));
        SkipSpawnAnimation(puppet);
        puppet.UnitAvatar().Walk();
    }
    void On(const ZombiePreviewRemovedEventArgs& e) {
        if (Puppets().HasUnit(e.InstanceId)) Lifecycle().RemoveUnitPuppet(e.InstanceId);
    }
};

}  // namespace Tallow::Processors
