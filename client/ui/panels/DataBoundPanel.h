#pragma once

#include <optional>

#include "client/ui/binding/BindingContainer.h"
#include "client/ui/panels/PanelBase.h"

namespace Tallow {

// A panel whose binders are bound only while it is in use. It stays invisible until all binders have been added
// and are ready, for example with their images loaded. But it waits no longer than kLongestPreparation.
class DataBoundPanelBase : public PanelBase, public IBindingContainer {
  public:
    // After this many seconds, the panel is shown even if a binder is still preparing. The time is long
    // enough to download an image.
    static constexpr double kLongestPreparation = 3;

    BindingContainerImpl& GetBindingContainerImplementation() override;
    bool IsPreparingForDisplay() const { return _isPreparingForDisplay; }
    // While the panel is preparing, makes it wait for one more frame before it is shown.
    void ResetLastBindingFrame();

    void PrepareForDisplay() override;
    void ReleaseResource() override;
    void Show(bool skipAnimation = false) override;
    void OnHideComplete() override;
    void OnDestroyed() override;

  protected:
    void UpdateReadyForDisplay();
    // Returns the opacity from the template. It is read only once, because a panel from the asset cache may
    // have been left at any opacity.
    float OriginalAlpha();
    void SetAlpha(float alpha);

  private:
    std::optional<BindingContainerImpl> _bindingContainerImpl;
    std::optional<float> _originalCanvasGroupAlpha;
    int64_t _frameThatLastBindingWasRegistered = -1;
    double _preparesSince = 0;
    bool _isPreparingForDisplay = false;
};

// A DataBoundPanelBase whose transitions are played by an animator.
class DataBoundPanel final : public DataBoundPanelBase {
  public:
    float HideTimeout = DefaultHideTimeoutSeconds;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        PanelBase::Fields(f);
        f("HideTimeout", &T::HideTimeout);
    }

    float HideTimeoutSeconds() const override { return HideTimeout; }
    void OnLateFrame() override { UpdateReadyForDisplay(); }
};

}  // namespace Tallow
