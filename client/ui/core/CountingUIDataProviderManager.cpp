#include "client/ui/core/CountingUIDataProviderManager.h"

#include <algorithm>

namespace Tallow {

void CountingUIDataProviderManager::RequestDataProvider(DataProviderType type, const void* requester) {
    auto info = std::ranges::find(_activeDataProviderRequests, type, &DataProviderInstanceInfo::Type);
    if (info != _activeDataProviderRequests.end()) {
        info->Requesters.insert(requester);
    } else if (const ModelRef<UIDataProviderBase> provider = CreateDataProvider(type)) {
        _activeDataProviderRequests.push_back({type, provider, {requester}});
        RegisterDataProvider(*provider);
    }
}

void CountingUIDataProviderManager::ReleaseDataProvider(DataProviderType type, const void* requester) {
    auto info = std::ranges::find(_activeDataProviderRequests, type, &DataProviderInstanceInfo::Type);
    if (info == _activeDataProviderRequests.end()) return;
    info->Requesters.erase(requester);
    if (!info->Requesters.empty()) return;
    const ModelRef<UIDataProviderBase> provider = info->DataProvider;
    _activeDataProviderRequests.erase(info);
    UnregisterDataProvider(*provider);
    provider->Dispose();
}

UIDataProviderBase* CountingUIDataProviderManager::GetDataProviderInstance(DataProviderType type) const {
    auto info = std::ranges::find(_activeDataProviderRequests, type, &DataProviderInstanceInfo::Type);
    return info == _activeDataProviderRequests.end() ? nullptr : info->DataProvider.Get();
}

}  // namespace Tallow
