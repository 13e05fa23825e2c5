#pragma once

#include <optional>

#include "client/ui/binding/BindingContainer.h"
#include "client/ui/panels/PanelBase.h"
#include "client/ui/popups/IUIPopupService.h"

namespace Tallow {

enum class AndroidBackButtonPopupResponse { None, CloseWithDefaultAction, Suspend, Block };

// A panel that the popup service shows. The same object is shown for many requests, so Initialize must set up
// everything for one showing. Listeners are added in OnFirstInitialize, which is called only once.
class PopupBase : public PanelBase {
  public:
    Listeners<PopupBase&> PopupClosed;  // not raised if the popup is only pushed aside
    Larkhill::Action<> DefaultAction, CloseAction;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        PanelBase::Fields(f);
        f("_androidBackButtonResponse", &T::_androidBackButtonResponse);
        f("CloseWithDefaultAction", &T::CloseWithDefaultAction)("CloseWithoutAction", &T::CloseAnimated);
    }

    // Called while the popup is still inactive. An override must call its base first, because the base fills
    // the injected fields.
    virtual bool Initialize(const PopupInitializationDetails& details);
    virtual void CleanUp();

    // Both functions run CloseAction, and then close the popup. CloseWithDefaultAction runs DefaultAction
    // first.
    void CloseWithDefaultAction() { CloseAfter(std::exchange(DefaultAction, {})); }
    void CloseWithoutAction(bool skipAnimation = false) { CloseAfter({}, skipAnimation); }
    bool IsClosing() const { return _isClosing; }  // true: it can't be pushed aside any more

    bool CanHandleLayerEvent() const override;
    bool HandleLayerEvent(int32_t eventId, ActionParams eventParameters) override;
    void OnHideComplete() override;

  protected:
    virtual void OnFirstInitialize() {}
    void CloseAfter(Larkhill::Action<> action, bool skipAnimation = false);

    AndroidBackButtonPopupResponse _androidBackButtonResponse =
        AndroidBackButtonPopupResponse::CloseWithDefaultAction;

  private:
    void CloseAnimated() { CloseWithoutAction(); }

    // How often the popup has been cleaned up. If this number changes while CloseAfter runs an action, the
    // action itself has already closed the popup.
    int _showing = 0;
    bool _wasInitialized = false;
    bool _isClosing = false;
    bool _areActionsComplete = false;
};

// A popup whose binders are bound only while it is shown.
class DataBoundPopupBase : public PopupBase, public IBindingContainer {
  public:
    BindingContainerImpl& GetBindingContainerImplementation() override;
    void Show(bool skipAnimation = false) override;
    void OnHideComplete() override;

  private:
    std::optional<BindingContainerImpl> _bindingContainer;
};

}  // namespace Tallow
