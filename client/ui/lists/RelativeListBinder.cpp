#include "client/ui/lists/RelativeListBinder.h"

#include <algorithm>
#include <utility>

#include "client/foundation/injection/Injector.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/layout/LoomLayoutGroup.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(RelativeListBinder);
AUTHORED(DynamicRelativeListBinder);
AUTHORED(QuickAddDynamicRelativeListBinder);

namespace {

std::vector<Vantor::Text::InternedString> NamesOf(const ListModelCollection& list) {
    std::vector<Vantor::Text::InternedString> names;
    for (const ModelBase* item : list.GetIndexedModels())
        names.push_back(item ? item->InternedName() : Vantor::Text::InternedString());
    return names;
}

}  // namespace

void RelativeListBinderBase::ClearAndPopulate() {
    if (DataContext()) {
        const auto before = std::exchange(_names, NamesOf(*DataContext()));
        // Compares names, because some providers create new models for the same items. So if a list can change
        // by itself, its provider must name each item after what it stands for, for example by a player's id.
        const bool haveMoved =
            _names.size() < before.size() || !std::equal(before.begin(), before.end(), _names.begin());
        auto* gate = haveMoved ? Larkhill::FindService<InputGate>() : nullptr;
        if (gate) gate->OnRowsMoved(ContentObject());
    }
    Clear();
    if (DataContext()) Populate();
}

void RelativeListBinderBase::Populate() {
    const int count = DataContext()->Count();
    for (int step = 0; step < count; ++step)
        AddIndexedObject(_sorting == Sorting::Ascending ? step : count - 1 - step);
}

// ---- One template

void RelativeListBinder::OnCreated() { RowPool::HideTemplate(Template); }

Engine::SceneObject* RelativeListBinder::GetIndexedObjectTransform(int index) const {
    return _rows.empty() ? nullptr : _rows[std::clamp(index, 0, RowCount() - 1)].Get();
}

void RelativeListBinder::Clear() {
    _intro.Cancel();
    _rows.clear();
    if (_itemPool) _itemPool->ReleaseAll();
}

void RelativeListBinder::Populate() {
    if (!_itemPool) _itemPool.emplace(*Template, _initialPoolSize, PoolObject(), _initialPoolObjects);
    if (auto* group = ContentObject().Get<LoomLayoutGroup>()) {
        group->AutomaticallyDetectChildElements = false;
        group->RemoveDynamicElements();
    }
    _rows.resize(DataContext()->Count());
    RelativeListBinderBase::Populate();
    _intro.Play(_rows);
}

void RelativeListBinder::AddIndexedObject(int index) {
    Engine::SceneObject& row = _itemPool->Show(ContentObject(), ItemKey(index)).Object();
    _rows[index] = row;
    auto* group = ContentObject().Get<LoomLayoutGroup>();
    if (auto* element = row.Get<LoomLayoutElementBase>(); element && group) group->Add(*element);
}

// ---- A template for each class

void DynamicRelativeListBinder::OnCreated() {
    for (const ModelTemplateEntry& entry : _templates)
        RowPool::HideTemplate(entry.Template);
}

void DynamicRelativeListBinder::Clear() {
    for (auto& [type, pool] : _itemPools)
        pool.ReleaseAll();
}

void DynamicRelativeListBinder::AddIndexedObject(int index) {
    const ModelBase* model = DataContext()->Item(index) ? DataContext()->ItemAs<ModelBase>(index) : nullptr;
    if (!model) return;
    const auto entry = std::ranges::find(_templates, model->TypeName(), &ModelTemplateEntry::ModelType);
    if (entry == _templates.end()) return;
    RowPool& pool = _itemPools.try_emplace(entry->ModelType, *entry->Template, _initialPoolSize, PoolObject())
                        .first->second;
    pool.Show(ContentObject(), ItemKey(index));
}

void QuickAddDynamicRelativeListBinder::OnDataContextSet() {
    ClearAndPopulate();
    _currentRelativeListItemCount = DataContext()->Count();
}

void QuickAddDynamicRelativeListBinder::PropertyChanged(std::string_view) {
    if (DataContext()->Count() < _currentRelativeListItemCount) return OnDataContextSet();
    while (_currentRelativeListItemCount < DataContext()->Count())
        AddIndexedObject(_currentRelativeListItemCount++);
}

}  // namespace Tallow
