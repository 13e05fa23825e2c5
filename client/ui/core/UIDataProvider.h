#pragma once

#include "client/ui/core/ModelBase.h"
#include "client/ui/core/UIActionRegistry.h"

namespace Tallow {

// The base of the game's providers: publishes the models of a screen and answers its actions. Dispose removes
// the listeners that the provider has added. See client/ui/README.md.
class UIDataProvider : public UIDataProviderBase {
    INJECTABLE();

  protected:
    // Lets `Method` handle an action. The method either has no parameters, or has the parameters
    // (ActionParams) or (std::string_view actionName, ActionParams). Throws if this provider already has a
    // listener for the action.
    template <auto Method, class Owner>
    void AddActionListener(std::string_view actionName, Owner* owner) {
        AddActionListener(actionName, UIActionDelegate<Method>(owner));
    }
    void RemoveActionListener(std::string_view actionName);
    void SetActionContext(std::string_view actionName, ActionContextValue value);

    // Lets `Method` handle a data action. Its parameters are (Model&), (Model&, ActionParams) or (UIDataKey,
    // Model&, ActionParams). The model may belong to any provider. If it isn't of the class Model, an error
    // is logged instead.
    // Never name a data action "Set", "Toggle", "Increment" or "Decrement": models handle these actions
    // themselves, so the method would often not be called.
    template <auto Method, class Owner>
    void AddDataActionListener(std::string_view actionName, Owner* owner) {
        using Model = std::remove_pointer_t<decltype(ModelOf(Method))>;
        AddDataActionHandler(
            {std::string(actionName), &CastModel<std::remove_const_t<Model>>, &typeid(Model),
             [owner]([[maybe_unused]] UIDataKey key, void* typed, [[maybe_unused]] ActionParams params) {
                 Model& model = *static_cast<Model*>(typed);
                 if constexpr (requires { (owner->*Method)(model); })
                     (owner->*Method)(model);
                 else if constexpr (requires { (owner->*Method)(model, params); })
                     (owner->*Method)(model, params);
                 else
                     (owner->*Method)(key, model, params);
             }});
    }
    void RemoveDataActionListener(std::string_view actionName);

    bool HandleOwnModelDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                                  ActionParams actionParams) override;
    void OnDispose() override;

    IUIActionRegistry* _actionRegistry = nullptr;

  private:
    struct ActionHandler {
        std::string actionName;
        Larkhill::Delegate listener;
    };
    struct DataActionHandler {
        std::string actionName;
        ModelCast cast;
        const std::type_info* expected;
        std::function<void(UIDataKey, void* typed, ActionParams)> call;
    };

    template <class Class, class Model, class... Rest>
    static Model* ModelOf(void (Class::*)(Model&, Rest...));
    template <class Class, class Model>
    static Model* ModelOf(void (Class::*)(UIDataKey, Model&, ActionParams));

    void AddActionListener(std::string_view actionName, const Larkhill::Delegate& listener);
    void AddDataActionHandler(DataActionHandler handler);

    std::vector<ActionHandler> _actionHandlers;
    std::vector<DataActionHandler> _dataActionHandlers;
};

}  // namespace Tallow
