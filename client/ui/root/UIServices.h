#pragma once

#include <map>
#include <stdexcept>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class IBasicExpressionParserService;
class IPanelProvider;
class IPopupProvider;
class IUIActionRegistry;
class IUIDataProvidingService;
class IUILayerService;
class IUIPanelService;
class IUIPopupService;

// Gives access to the services of the UI by their interfaces. Code that needs several services, but only
// rarely, can inject this class instead of each service.
class UIServices final : public Larkhill::Object {
    INJECTABLE();

  public:
    template <class T>
    T* GetProvider(bool required = true) const {
        auto found = _registeredProviders.find(Larkhill::KeyOf<T>);
        if (found != _registeredProviders.end()) return static_cast<T*>(found->second);
        if (!required) return nullptr;
        throw std::logic_error("Could not find provider for service " + Larkhill::NameOf(Larkhill::KeyOf<T>));
    }

    template <class T>
    void RegisterServiceProvider(T* provider) {
        _registeredProviders[Larkhill::KeyOf<T>] = provider;
    }
    template <class T>
    void UnregisterServiceProvider(T* provider) {  // does nothing if another provider is registered
        if (GetProvider<T>(false) == provider) _registeredProviders.erase(Larkhill::KeyOf<T>);
    }
    void ClearServiceProviders() { _registeredProviders.clear(); }

  private:
    void PostConstruct() override;

    IUIDataProvidingService* _dataProvidingService = nullptr;
    IUILayerService* _layerService = nullptr;
    IPanelProvider* _panelProvider = nullptr;
    IUIPanelService* _panelService = nullptr;
    IPopupProvider* _popupProvider = nullptr;
    IUIPopupService* _popupService = nullptr;
    IBasicExpressionParserService* _basicExpressionParserService = nullptr;
    IUIActionRegistry* _actionRegistry = nullptr;
    std::map<Larkhill::TypeKey, void*> _registeredProviders;
};

}  // namespace Tallow
