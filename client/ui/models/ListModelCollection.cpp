#include "client/ui/models/ListModelCollection.h"

#include <stdexcept>

#include "client/ui/core/UIDataProvidingConstants.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/models/ProxyModel.h"
#include "engine/core/Time.h"

namespace Tallow {

namespace {

int32_t ParamAsInt(const ActionParam& param) {
    ModelRef<IntModel> converter = IntModel::Create({});
    converter->Set(param);
    return converter->AsInt();
}

}  // namespace

ModelRef<ListModelCollection> ListModelCollection::Create(std::string_view collectionName,
                                                          bool shouldDisposeItemModels) {
    return NewModel<ListModelCollection>(collectionName, shouldDisposeItemModels);
}

ModelRef<ListModelCollection> ListModelCollection::CreateProxyList(std::string_view collectionName,
                                                                   int count) {
    ModelRef<ListModelCollection> list = Create(collectionName);
    for (int i = 0; i < count; ++i)
        list->Add(ProxyModel::Create());
    return list;
}

ListModelCollection::ListModelCollection(std::string_view collectionName, bool shouldDisposeItemModels)
    : ModelBase(collectionName), _shouldDisposeItemModels(shouldDisposeItemModels) {
    AddLazyInstantiator(UIDataProvidingConstants::COUNT, [this](std::string_view name) {
        _countModel = AddModel(IntModel::Create(name, Count()));
    });
}

ListModelCollection::~ListModelCollection() = default;

// ---- Changing

void ListModelCollection::Insert(int index, ModelRef<ModelBase> model, bool decrementFirstItemDataIndex) {
    if (!model) throw std::invalid_argument("The list " + Name() + " was given no model");
    if (index < 0) return;
    if (decrementFirstItemDataIndex && index <= Count())
        _firstItemDataIndex = std::max(_firstItemDataIndex - 1, 0);
    index = std::min(index, Count());
    _indexedModels.insert(_indexedModels.begin() + index, std::move(model));
    _firstNewIndex = std::min(_firstNewIndex, index);
    OnSizeChanged();
}

void ListModelCollection::InsertRange(int index, const Models& models, bool decrementFirstItemDataIndex) {
    if (index < 0 || models.empty()) return;
    if (decrementFirstItemDataIndex && index < Count())
        _firstItemDataIndex = std::max(_firstItemDataIndex - static_cast<int>(models.size()), 0);
    index = std::min(index, Count());
    _indexedModels.insert(_indexedModels.begin() + index, models.begin(), models.end());
    _firstNewIndex = std::min(_firstNewIndex, index);
    OnSizeChanged();
}

void ListModelCollection::RemoveRange(int startIndex, int removeCount) {
    if (startIndex < 0 || startIndex >= Count() || removeCount < 0 || removeCount > Count() - startIndex)
        return;
    TakeOut(startIndex, removeCount);
    OnSizeChanged();
}

void ListModelCollection::RemoveAt(int index, bool incrementFirstItemDataIndex) {
    if (incrementFirstItemDataIndex) ++_firstItemDataIndex;
    RemoveRange(index, 1);
}

bool ListModelCollection::Remove(ModelBase* model) {
    auto found = std::find(_indexedModels.begin(), _indexedModels.end(), model);
    if (found == _indexedModels.end()) return false;
    RemoveAt(static_cast<int>(found - _indexedModels.begin()));
    return true;
}

void ListModelCollection::Clear(int newFirstItemDataIndex) {
    if (newFirstItemDataIndex >= 0) _firstItemDataIndex = newFirstItemDataIndex;
    if (_indexedModels.empty()) return;
    _firstNewIndex = 0;
    RemoveRange(0, Count());
}

void ListModelCollection::SetRange(Models models, int newFirstItemDataIndex) {
    if (newFirstItemDataIndex >= 0) _firstItemDataIndex = newFirstItemDataIndex;
    TakeOut(0, Count());
    _indexedModels = std::move(models);
    _firstNewIndex = 0;
    OnSizeChanged();
}

void ListModelCollection::Resize(int size, const std::function<bool(int, ModelBase&)>& update,
                                 const std::function<ModelRef<ModelBase>(int)>& create,
                                 int newFirstItemDataIndex, bool preventNotification) {
    size = std::max(size, 0);
    const int countBefore = Count();
    if (size == 0 && countBefore == 0) return;
    if (newFirstItemDataIndex >= 0) _firstItemDataIndex = newFirstItemDataIndex;
    _firstNewIndex = 0;
    if (size < countBefore) TakeOut(size, countBefore - size);

    bool hasChanged = false;
    for (int index = 0; index < size; ++index) {
        const bool isNew = index >= Count();
        if (isNew) _indexedModels.push_back(create(index));
        if ((isNew || update(index, *Item(index))) && !std::exchange(hasChanged, true))
            _firstNewIndex = index;
    }
    if (hasChanged || size != countBefore) OnSizeChanged(preventNotification);
}

void ListModelCollection::TakeOut(int startIndex, int count) {
    const auto first = _indexedModels.begin() + startIndex;
    if (_shouldDisposeItemModels && count > 0) {
        for (auto item = first; item != first + count; ++item)
            _modelsToDispose.push_back({*item, Engine::Time::Frame()});
        QueueForPostUpdate();
    }
    _indexedModels.erase(first, first + count);
}

void ListModelCollection::OnSizeChanged(bool preventNotification) {
    if (_countModel) _countModel->SetValue(Count());
    if (!preventNotification) NotifyPropertyChanged();
}

void ListModelCollection::DispatchDeferredChangeEvents() {
    ModelBase::DispatchDeferredChangeEvents();
    _firstNewIndex = 0;
    if (!_modelsToDispose.empty()) DisposeRemovedItems();
    if (!_modelsToDispose.empty()) QueueForPostUpdate();
}

void ListModelCollection::DisposeRemovedItems() {
    auto firstRecent =
        std::ranges::find(_modelsToDispose, Engine::Time::Frame(), &ModelDisposalInfo::DisposalFrame);
    const std::vector<ModelDisposalInfo> due(_modelsToDispose.begin(), firstRecent);
    _modelsToDispose.erase(_modelsToDispose.begin(), firstRecent);

    // Doesn't dispose items that were added to the list again. If such an item was removed again in this
    // frame, a later call disposes it.
    std::vector<ModelBase*> spared(_indexedModels.begin(), _indexedModels.end());
    for (const ModelDisposalInfo& recent : _modelsToDispose)
        spared.push_back(recent.Model);
    std::ranges::sort(spared);
    for (const ModelDisposalInfo& removed : due)
        if (!std::ranges::binary_search(spared, removed.Model.Get())) removed.Model->Dispose();
}

void ListModelCollection::OnDispose() {
    for (ModelBase* item : std::exchange(_indexedModels, {}))
        if (_shouldDisposeItemModels) item->Dispose();
    for (const ModelDisposalInfo& removed : std::exchange(_modelsToDispose, {}))
        removed.Model->Dispose();
    ModelBase::OnDispose();
}

// ---- Keys and actions

FoundModel ListModelCollection::FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) {
    const std::optional<int32_t> dataIndex = key.Index();
    if (!dataIndex) return ModelBase::FindModel(key, cast, rebindTriggers);
    const int64_t position = int64_t{*dataIndex} - _firstItemDataIndex;
    if (position < 0 || position >= Count()) return {};

    ModelBase& item = *_indexedModels[position];
    if (key.HasSubKey()) return item.FindModel(key.SubKey(), cast, rebindTriggers);
    FoundModel found = item.Resolve(cast, rebindTriggers);
    found.isFound = true;
    return found;
}

ListModelCollection::Models ListModelCollection::GetAllModels(bool includeLazyInstantiations) {
    Models models = ModelBase::GetAllModels(includeLazyInstantiations);
    models.insert(models.end(), _indexedModels.begin(), _indexedModels.end());
    return models;
}

bool ListModelCollection::TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) {
    const bool isSet = actionName == UIDataProvidingConstants::SET_RANGE;
    if (!isSet && actionName != UIDataProvidingConstants::CLEAR_RANGE) return false;
    if (actionParams.size() != (isSet ? 3 : 1)) return true;

    const int32_t viewerId = ParamAsInt(actionParams.back());
    auto range = std::ranges::find(_activelyViewedRanges, viewerId, &IndexRange::ViewerId);
    if (!isSet) {
        if (range != _activelyViewedRanges.end()) _activelyViewedRanges.erase(range);
        return true;
    }
    if (range == _activelyViewedRanges.end()) range = _activelyViewedRanges.emplace(range);
    *range = {viewerId, ParamAsInt(actionParams[0]), ParamAsInt(actionParams[1])};
    ActivelyViewedRangeUpdated(*this, _activelyViewedRanges);
    return true;
}

}  // namespace Tallow
