#pragma once

#include <optional>

#include "client/ui/binding/BindingContainer.h"
#include "client/ui/panels/PanelBase.h"
#include "client/ui/popups/IUIPopupService.h"

namespace Tallow {

enum class AndroidBackButtonPopupResponse { None, CloseWithDefaultAction, Suspend, Block };

// A panel that the popup service shows. One object serves many requests: Initialize sets up all that a
// showing needs, and what it hooks it hooks in OnFirstInitialize.
class PopupBase : public PanelBase {
  public:
    Listeners<PopupBase&> PopupClosed;  // not for one that is only pushed aside
    Larkhill::Action<> DefaultAction, CloseAction;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        PanelBase::Fields(f);
        f("_androidBackButtonResponse", &T::_androidBackButtonResponse);
        f("CloseWithDefaultAction", &T::CloseWithDefaultAction)("CloseWithoutAction", &T::CloseAnimated);
    }

    // While it is still switched off. An override calls this first, which fills the injected fields.
    virtual bool Initialize(const PopupInitializationDetails& details);
    virtual void CleanUp();

    // Both run the close action.
    void CloseWithDefaultAction() { CloseAfter(std::exchange(DefaultAction, {})); }
    void CloseWithoutAction(bool skipAnimation = false) { CloseAfter({}, skipAnimation); }
    bool IsClosing() const { return _isClosing; }  // then it is not pushed aside any more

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

    int _showing = 0;  // counts the requests that it has served
    bool _wasInitialized = false;
    bool _isClosing = false;
    bool _areActionsComplete = false;
};

// A popup whose binders hold their models while it is shown.
class DataBoundPopupBase : public PopupBase, public IBindingContainer {
  public:
    BindingContainerImpl& GetBindingContainerImplementation() override;
    void Show(bool skipAnimation = false) override;
    void OnHideComplete() override;

  private:
    std::optional<BindingContainerImpl> _bindingContainer;
};

}  // namespace Tallow
