#pragma once

#include "client/combat/presentation/Names.h"
#include "client/content/gameassets/AssetLoaders.h"
#include "engine/core/Component.h"
#include "engine/fields/Assets.h"

namespace Tallow {

// The sides and corners of a tile, as bits.
enum class TerrainEdge : uint32_t {
    None = 0,
    Top = 2,
    Left = 4,
    Right = 8,
    Bottom = 16,
    TopLeftCorner = 32,
    TopRightCorner = 64,
    BottomLeftCorner = 128,
    BottomRightCorner = 256,
    All = 510,
};

// Shows the first of its images that fits the open edges of a tile.
class TerrainEdgeSelector final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Edges", &T::_edges);
    }

    void ApplyEdges(uint32_t openEdges);

  private:
    struct ConditionalTerrainEdge {
        Ref<SceneObject> Image;
        bool Top = false, Left = false, Right = false, Bottom = false;
        bool TopLeftCorner = false, TopRightCorner = false, BottomLeftCorner = false,
             BottomRightCorner = false;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("Image", &T::Image)("Top", &T::Top)("Left", &T::Left)("Right", &T::Right)("Bottom", &T::Bottom);
            f("TopLeftCorner", &T::TopLeftCorner)("TopRightCorner", &T::TopRightCorner);
            f("BottomLeftCorner", &T::BottomLeftCorner)("BottomRightCorner", &T::BottomRightCorner);
        }

        bool Fits(uint32_t openEdges) const;
    };

    std::vector<ConditionalTerrainEdge> _edges;
};

// Shows a unit that is a piece of ground, such as a puddle. Neighbouring tiles of one type look like one
// piece. Sits on the same object as the unit's avatar.
class TerrainTileView final : public Engine::Component, public IPuppetResourceSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_terrainType", &T::_terrainType)("_unitOffset", &T::_unitOffset)("_terrainEdgeSelectors",
                                                                            &T::_terrainEdgeSelectors);
        f("_terrainEffectEnter", &T::_terrainEffectEnter)("_terrainEffectContinuous",
                                                          &T::_terrainEffectContinuous);
        f("_terrainEffectExit", &T::_terrainEffectExit);
    }

    const std::string& TerrainType() const { return _terrainType; }
    Vector3 UnitOffset() const { return _unitOffset; }  // how far units sink into the tile
    GridCell Cell() const { return _cell; }
    const std::string& TerrainVfxEnterAssetId() const { return _terrainEffectEnter.value; }
    const std::string& TerrainVfxContinuousAssetId() const { return _terrainEffectContinuous.value; }
    const std::string& TerrainVfxExitAssetId() const { return _terrainEffectExit.value; }

    void UpdatePosition(Vector3 position);
    void AddEdge(TerrainEdge edge) { SetOpenEdges(_openEdges | static_cast<uint32_t>(edge)); }
    void RemoveEdge(TerrainEdge edge) { SetOpenEdges(_openEdges & ~static_cast<uint32_t>(edge)); }

    void AddResourceIds(std::set<std::string>& resourceIds) const override;
    void OnEnabled() override { AddEdge(TerrainEdge::All); }  // a new tile has no neighbours yet

  private:
    void SetOpenEdges(uint32_t openEdges);

    std::string _terrainType;
    Vector3 _unitOffset;
    std::vector<Ref<TerrainEdgeSelector>> _terrainEdgeSelectors;
    Engine::AssetAddress _terrainEffectEnter, _terrainEffectContinuous, _terrainEffectExit;

    GridCell _cell;
    uint32_t _openEdges = 0;
};

}  // namespace Tallow
