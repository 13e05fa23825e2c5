#pragma once

#include <optional>

#include "client/ui/binding/BindingContainer.h"
#include "client/ui/panels/PanelBase.h"

namespace Tallow {

// A panel whose binders hold their models only while it is in use. It stays invisible until a whole frame has
// gone by without a new binder, and none of them is still preparing, such as one that loads a picture.
class DataBoundPanelBase : public PanelBase, public IBindingContainer {
  public:
    static constexpr double kLongestPreparation = 3;  // seconds: a picture may have to be downloaded

    BindingContainerImpl& GetBindingContainerImplementation() override;
    bool IsPreparingForDisplay() const { return _isPreparingForDisplay; }
    void ResetLastBindingFrame();  // it waits one frame more

    void PrepareForDisplay() override;
    void ReleaseResource() override;
    void Show(bool skipAnimation = false) override;
    void OnHideComplete() override;
    void OnDestroyed() override;

  protected:
    void UpdateReadyForDisplay();
    // As it was authored: asked for once, since a panel from the cache may have been left at any opacity.
    float OriginalAlpha();
    void SetAlpha(float alpha);

  private:
    std::optional<BindingContainerImpl> _bindingContainerImpl;
    std::optional<float> _originalCanvasGroupAlpha;
    int64_t _frameThatLastBindingWasRegistered = -1;
    double _preparesSince = 0;
    bool _isPreparingForDisplay = false;
};

// One whose transitions an animator plays.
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
