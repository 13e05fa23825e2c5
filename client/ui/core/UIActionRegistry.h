#pragma once

#include <map>

#include "client/ui/core/ActionContext.h"
#include "client/ui/core/ActionParams.h"

namespace Tallow {

using UIActionListeners = OrderedListeners<std::string_view, ActionParams>;

// Creates a listener for an action. `Method` either has no parameters, or its parameters are (ActionParams)
// or (std::string_view actionName, ActionParams).
template <auto Method, class Owner>
Larkhill::Delegate UIActionDelegate(Owner* owner) {
    using Class = decltype(Larkhill::ClassOf(Method));
    if constexpr (std::is_invocable_v<decltype(Method), Class, ActionParams>) {
        void (*call)(void*, std::string_view, ActionParams) = [](void* object, std::string_view,
                                                                 ActionParams params) {
            (static_cast<Class>(object)->*Method)(params);
        };
        return {owner->ActiveHandle(), static_cast<Class>(owner), reinterpret_cast<void (*)()>(call)};
    } else {
        return UIActionListeners::DelegateOf<Method>(owner);
    }
}

// A component that sends actions. It lists their names, so that tests can find actions that have no listener.
class IActionSource {
  public:
    virtual std::vector<std::string_view> RequestedActions() const = 0;  // may contain empty names
};

// Receives the actions that controls send by name, and passes them on to the listeners of this name.
class IUIActionRegistry {
  public:
    virtual ActionContextRef GetActionContext(std::string_view actionName) = 0;
    virtual void SetActionContext(std::string_view actionName, ActionContextValue value) = 0;

    // `listener` must have been created by UIActionDelegate. Adding the same listener again does nothing.
    virtual void AddActionListener(std::string_view actionName, const Larkhill::Delegate& listener) = 0;
    virtual void RemoveActionListener(std::string_view actionName, const Larkhill::Delegate& listener) = 0;
    virtual bool HasActionListener(std::string_view actionName) const = 0;

    // Does nothing if the action has no listener. Exceptions that a listener throws are logged.
    virtual void TriggerAction(std::string_view actionName, ActionParams actionParams = {}) = 0;

    virtual void Update() = 0;  // notifies the listeners of changed contexts; called once in each frame
};

class UIActionRegistry final : public Larkhill::Object, public IUIActionRegistry {
  public:
    ActionContextRef GetActionContext(std::string_view actionName) override;
    void SetActionContext(std::string_view actionName, ActionContextValue value) override;
    void AddActionListener(std::string_view actionName, const Larkhill::Delegate& listener) override;
    void RemoveActionListener(std::string_view actionName, const Larkhill::Delegate& listener) override;
    bool HasActionListener(std::string_view actionName) const override;
    void TriggerAction(std::string_view actionName, ActionParams actionParams = {}) override;
    void Update() override;

  private:
    struct UIActionRegistryEntry {
        ActionContextRef context;
        UIActionListeners listeners;
    };

    UIActionRegistryEntry& GetEntry(std::string_view actionName);
    void MarkDirty(ActionContext& context) { _dirtyContexts.push_back(&context); }

    std::map<std::string, UIActionRegistryEntry, std::less<>> _entries;  // entries are never removed
    std::vector<ActionContext*> _dirtyContexts;
};

}  // namespace Tallow
