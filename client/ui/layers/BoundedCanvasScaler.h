#pragma once

#include <optional>

#include "client/ui/layers/SafeArea.h"
#include "engine/ui/CanvasScaler.h"

namespace Tallow {

enum class MatchDimensionSelection { MatchWidth, MatchHeight };

// Scales the canvas so that its width or height (MatchDimension) equals that of the reference resolution. The
// other dimension is flexible: it depends on the shape of the screen. If it would leave its limits, the
// canvas is scaled so that it stays within them.
class BoundedCanvasScaler final : public Engine::CanvasScaler {
  public:
    MatchDimensionSelection MatchDimension = MatchDimensionSelection::MatchHeight;
    // The limits of the flexible dimension, which is the width for MatchHeight. They are widened if the
    // reference resolution is outside of them.
    float MinFlexSize = 1440;
    float MaxFlexSize = 2560;
    // If this isn't None, the reference resolution is enlarged by the insets of the safe area, and its
    // flexible dimension is used instead of MinFlexSize.
    SafeAreaTracking SafeAreaCompensation = SafeAreaTracking::None;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("referenceResolution", &T::ReferenceResolution)("MatchDimension", &T::MatchDimension);
        f("MinFlexSize", &T::MinFlexSize)("MaxFlexSize", &T::MaxFlexSize);
        f("SafeAreaCompensation", &T::SafeAreaCompensation);
    }

    Engine::Vector2 SafeAfeaContentScale() const;  // the factor by which the reference resolution is enlarged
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
