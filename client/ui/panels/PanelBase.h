#pragma once

#include "client/content/assets/ResourceHandle.h"
#include "client/ui/core/WeakRef.h"
#include "client/ui/layers/UILayer.h"
#include "engine/anim/Animator.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// A component in a panel that holds assets, and releases them when the panel is released.
class IPoolable {
  public:
    virtual void OnReleaseToPool() = 0;
};

// A component that loads an asset when it is shown. Code that preloads the component's template must preload
// this asset, too.
class IBoundAssetSource {
  public:
    virtual std::string BoundAssetId() const = 0;
};

class IPoolableRoot {
  public:
    virtual void AddChild(WeakRef<IPoolable> poolable) = 0;
    virtual void InvokeReturnToPoolOnAllChildren() = 0;
};

namespace PoolableBehaviourUtils {
void RegisterToParentPoolableRoot(const Engine::Component& component, WeakRef<IPoolable> poolable);
}

// The component on the root of a panel, which is a screen or a part of a screen that is loaded as one asset.
// PanelManager shows and hides panels, and PopupLayerContentManager shows and hides popups. A released panel
// comes back from the asset cache as it was left.
//
// If the panel asks the player something, its template lists the buttons for the answers. While only one of
// these buttons is shown, the enter key presses it.
class PanelBase : public LayerContent, public IPoolableRoot {
  public:
    static constexpr float DefaultHideTimeoutSeconds = 2;

    Listeners<PanelBase&> ReadyForDisplay, AnimateInComplete, AnimateOutComplete;
    Engine::Ref<Engine::Animator> TransitionAnimator;
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;  // not interactable while the panel hides

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("TransitionAnimator", &T::TransitionAnimator)("CanvasGroup", &T::CanvasGroup);
        f("_ignoreSafeArea", &T::_ignoreSafeArea)("_answers", &T::_answers);
    }

    void AddAnswer(Engine::SceneObject& button);

    const std::string& GetStringId() const;  // the address of its asset; until that is set, its object's name
    void SetPanelId(std::string panelId) { _panelId = std::move(panelId); }
    virtual std::string GetLayerId() const { return {}; }  // used if no request names a layer
    // The panel manager ends a hide transition by force if it takes longer than this.
    virtual float HideTimeoutSeconds() const { return DefaultHideTimeoutSeconds; }
    virtual void PrepareForDisplay() { ReadyForDisplay(*this); }  // must raise ReadyForDisplay, now or later

    void SetUnderlyingResource(ResourceHandle handle) { _underlyingResourceHandle = std::move(handle); }
    virtual void ReleaseResource();
    void AddChild(WeakRef<IPoolable> poolable) override;
    void InvokeReturnToPoolOnAllChildren() override;

    bool CanHandleLayerEvent() const override;
    void OnShowComplete() override;
    void OnHideComplete() override;
    void OnFrame(float dt) override;

  protected:
    void PreAnimateIn() override;
    void AnimateIn() override;
    void PreAnimateOut() override;
    void AnimateOut() override;
    void CompleteAnimation() override;

    std::vector<Engine::SceneObject*> ShownAnswers() const;
    virtual Engine::SceneObject* EnterAnswer() const;  // the button that the enter key presses, or null
    // The buttons for the player's answers. The last one must be the one that leads back, because the back
    // key of a popup presses it.
    std::vector<Engine::Ref<Engine::SceneObject>> _answers;

  private:
    void TakeEnterKey();

    bool _ignoreSafeArea = false;
    std::string _panelId;
    ResourceHandle _underlyingResourceHandle;
    std::vector<WeakRef<IPoolable>> _poolableChildren;
    Engine::Rect _previousSafeArea;
    // The control outside of the panel that was selected before the panel selected its own button. It is
    // selected again when the panel hides.
    Engine::Ref<Engine::SceneObject> _selectedBefore;
};

}  // namespace Tallow
