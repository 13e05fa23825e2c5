#pragma once

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/core/UIActionRegistry.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "engine/controls/Button.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

class IUiAllowDenyListSystem;

// Sends the action with this name. An empty name does nothing.
void SendAction(std::string_view actionName, ActionParams actionParams = {});

// Makes `button` refer to `newButton`, and lets `owner` listen to its clicks instead of the old button's.
// Either button may be null.
void MoveClickListener(Engine::Ref<Engine::Button>& button, Engine::Button* newButton,
                       const Engine::LiveObject& owner, std::function<void()> onClick);

// The base of components that send an action if the tutorial allows their object.
class GatedActionSource : public Larkhill::GameComponent, public ITallowSelectable {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_actionName", &T::_actionName)("FireAction", &T::FireAction);
    }

    const std::string& ActionName() const { return _actionName; }
    bool IsAllowed() const;

  protected:
    std::string _actionName;

  private:
    IUiAllowDenyListSystem* _allowDenyList = nullptr;
};

class ActionSource : public GatedActionSource, public IActionSource {
  public:
    std::vector<std::string_view> RequestedActions() const override { return {_actionName}; }
    void SetAction(std::string actionName) { _actionName = std::move(actionName); }
    void FireAction();
};

// Sends its action at each click of `_button`, or of the button on its own object if `_button` is not set.
class ActionButton : public ActionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ActionSource::Fields(f);
        f("_button", &T::_button);
    }

    void SetButton(Engine::Button* button);
    void OnCreated() override { SetButton(_button ? _button.Get() : Object().Get<Engine::Button>()); }

  protected:
    virtual void OnClick() { FireAction(); }

  private:
    Engine::Ref<Engine::Button> _button;
};

// Sends its action to the model at the data key of `_binder`, which is a binder or a binding container.
class DataActionSource : public GatedActionSource {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        GatedActionSource::Fields(f);
        f("_binder", &T::_binder);
    }

    void SetValues(Engine::Component* binder, std::string actionName);
    const UIDataKeyRoot* GetDataKey() const;
    void FireAction();

  protected:
    virtual std::vector<ActionParam> GetActionParams() const { return {}; }

  private:
    IUIDataProvidingService* _dataProvidingService = nullptr;
    Engine::Ref<Engine::Component> _binder;
};

class DataActionButton : public DataActionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        DataActionSource::Fields(f);
        f("_button", &T::_button);
    }

    void SetButton(Engine::Button* button);
    void OnCreated() override { SetButton(_button ? _button.Get() : Object().Get<Engine::Button>()); }

  private:
    Engine::Ref<Engine::Button> _button;
};

// A binder that handles the clicks of the button on its object.
template <class T>
class ButtonBinderBase : public UIBinderBase<T> {
  public:
    void OnStart() override {
        UIBinderBase<T>::OnStart();
        if (auto* button = this->Object().template Get<Engine::Button>())
            button->Clicked.Listen(*this, [this] { OnButtonClick(); });
    }

  protected:
    virtual void OnButtonClick() = 0;
};

}  // namespace Tallow
