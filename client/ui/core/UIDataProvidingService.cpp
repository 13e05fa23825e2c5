/*
 * Holds one provider per type and counts how often it was added. Lookups and actions ask the
 * providers from the newest to the oldest and stop at the first that answers, so a newer provider
 * hides the equal keys of an older one. A provider whose count reaches zero leaves the list at
 * once and is disposed, but a reference to it waits in the retired list until Update.
 */
#include "client/ui/core/UIDataProvidingService.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/ui/core/ModelBase.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

DataProviderType::DataProviderType(const std::type_info& type, Factory make)
    : _name(Engine::TypeName(type)), _make(make) {}

void DataProviderType::ReadFrom(const Engine::AuthoredValue& value) {
    const auto& classes = Engine::NamedClass<UIDataProviderBase>::All();
    auto found = classes.find(value.Text());
    // The lines below dereference the search result, so Fail must not return.
    if (found == classes.end()) value.Fail("there is no data provider " + value.Text());
    _name = Vantor::Text::InternedString(found->first);
    _make = found->second.make;
}

UIDataProviderBase* UIDataProvidingService::AddDataProvider(DataProviderType type) {
    auto known = std::ranges::find(_dataProviders, type, &DataProviderRefCountedEntry::type);
    if (known != _dataProviders.end()) {
        // A type that is already there only gains a count. Its provider isn't initialized again.
        ++known->count;
        return known->provider;
    }
    if (!type) throw std::invalid_argument("No class of data providers was given");

    auto provider = ModelRef<UIDataProviderBase>::Adopt(type.Make()().release());
    try {
        // The provider joins the list only after this call succeeds. Until then its models can't
        // be found through the service, and a failure leaves no entry behind.
        provider->Initialize();
    } catch (...) {
        provider->Dispose();  // drops what it has built or subscribed to so far
        throw;
    }
    _dataProviders.push_back({type, provider});
    DataProviderAdded(*provider);
    return provider;
}

void UIDataProvidingService::RemoveDataProvider(DataProviderType type) {
    auto known = std::ranges::find(_dataProviders, type, &DataProviderRefCountedEntry::type);
    // After two adds, the first removal lowers the count from 2 to 1 and returns, and the second
    // reaches 0 and goes on. An unknown type is ignored.
    if (known == _dataProviders.end() || --known->count > 0) return;
    const ModelRef<UIDataProviderBase> provider = known->provider;
    _retired.push_back(provider);
    // The entry goes before the listeners and Dispose run, so lookups made from there no longer
    // reach the provider. The listeners come before Dispose and can still use its models.
    _dataProviders.erase(known);
    DataProviderRemoved(*provider);
    provider->Dispose();
}

bool UIDataProvidingService::HasDataProviderOfType(DataProviderType type) const {
    return std::ranges::find(_dataProviders, type, &DataProviderRefCountedEntry::type) !=
           _dataProviders.end();
}

FoundModel UIDataProvidingService::FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) {
    // The index is unsigned, so it is tested before it is decremented: with two providers it takes
    // the values 1 and 0.
    for (size_t i = _dataProviders.size(); i-- > 0;) {
        FoundModel found = _dataProviders[i].provider->FindModel(key, cast, rebindTriggers);
        if (found.isFound) return found;
    }
    return {};
}

std::vector<ModelRef<ModelBase>> UIDataProvidingService::GetAllModels(bool includeLazyInstantiations) {
    std::vector<ModelRef<ModelBase>> models;
    // Works on a copy, because creating lazy models may add or remove providers. The models come
    // oldest provider first, unlike in FindModel.
    for (const DataProviderRefCountedEntry& entry : std::vector(_dataProviders))
        std::ranges::move(entry.provider->GetAllModels(includeLazyInstantiations),
                          std::back_inserter(models));
    return models;
}

bool UIDataProvidingService::HandleDataAction(UIDataKey key, std::string_view actionName,
                                              ActionParams actionParams) {
    ModelBase* model = TryGetModel<ModelBase>(key);
    return model && HandleDataAction(key, *model, actionName, actionParams);
}

bool UIDataProvidingService::HandleDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                                              ActionParams actionParams) {
    // Keeps the model alive, and works on copies of the key and of the list of providers, because a handler
    // may change all three.
    const ModelRef<ModelBase> kept(&model);
    const std::vector<UIDataKeySegment> segments(key.Segments().begin(), key.Segments().end());
    const std::vector<DataProviderRefCountedEntry> entries = _dataProviders;
    return std::any_of(entries.rbegin(), entries.rend(), [&](const DataProviderRefCountedEntry& entry) {
        // An earlier handler may have removed a provider that the copied list still holds, so
        // disposed ones are skipped.
        return !entry.provider->IsDisposed() &&
               entry.provider->HandleDataAction(UIDataKey(segments), model, actionName, actionParams);
    });
}

void UIDataProvidingService::Update() {
    _retired.clear();
    UIDataProviderDispatcher::Update();
}

void UIDataProvidingService::OnAppReset() {
    while (!_dataProviders.empty()) {
        // One removal is now enough, however often the provider was added.
        _dataProviders.back().count = 1;
        try {
            RemoveDataProvider(_dataProviders.back().type);
        } catch (...) {
            // The entry is erased before the listeners and Dispose run, so the loop moves on to
            // the next provider even if one of them throws.
            TallowLog::Exception(LogCategory::Ui, std::current_exception(), this);
        }
    }
    UIDataProviderDispatcher::Clear();
}

}  // namespace Tallow
