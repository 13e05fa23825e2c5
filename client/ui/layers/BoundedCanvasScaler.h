#pragma once

#include <optional>

#include "client/ui/layers/SafeArea.h"
#include "engine/ui/CanvasScaler.h"

namespace Tallow {

enum class MatchDimensionSelection { MatchWidth, MatchHeight };

// Matches one dimension of the canvas to the reference resolution, as long as the other, flexible one stays
// within its limits.
class BoundedCanvasScaler final : public Engine::CanvasScaler {
  public:
    MatchDimensionSelection MatchDimension = MatchDimensionSelection::MatchHeight;
    float MinFlexSize = 1440;  // the limits always include the reference
    float MaxFlexSize = 2560;
    // Enlarges the reference resolution by the insets of the safe area. Any mode but None also raises the
    // lower limit to the reference.
    SafeAreaTracking SafeAreaCompensation = SafeAreaTracking::None;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("referenceResolution", &T::ReferenceResolution)("MatchDimension", &T::MatchDimension);
        f("MinFlexSize", &T::MinFlexSize)("MaxFlexSize", &T::MaxFlexSize);
        f("SafeAreaCompensation", &T::SafeAreaCompensation);
    }

    Engine::Vector2 SafeAfeaContentScale() const;  // by how much the reference is enlarged
    float MatchedReferenceResolution() const { return MatchedAndFlex(CompensatedResolution()).x; }
    float FlexReferenceResolution() const { return MatchedAndFlex(CompensatedResolution()).y; }

    // Replaces the insets of the screen from now on, so that you can test a layout for another device.
    void DebugSafeAreaCompensationModified(const SafeAreaOffsets& offsets) { _simulatedOffsets = offsets; }

    float ScaleFor(Engine::Vector2 screenSize) const override;

  private:
    Engine::Vector2 CompensatedResolution() const;
    Engine::Vector2 MatchedAndFlex(Engine::Vector2 size) const;

    std::optional<SafeAreaOffsets> _simulatedOffsets;
};

}  // namespace Tallow
