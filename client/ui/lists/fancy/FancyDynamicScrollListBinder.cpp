#include "client/ui/lists/fancy/FancyDynamicScrollListBinder.h"

#include <algorithm>

#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(FancyDynamicScrollListBinder);

void FancyDynamicScrollListBinder::OnCreated() {
    FancyScrollListBaseBinder::OnCreated();
    RowPool::HideTemplate(_fallbackTemplate);
    for (const ConditionTemplate& entry : _templates)
        RowPool::HideTemplate(entry.TemplatePrefab);
}

FancyDynamicScrollListBinder::Pool FancyDynamicScrollListBinder::GetItemPoolForModel(ModelBase* model) {
    const auto fitting = std::ranges::find_if(_templates, [&](ConditionTemplate& entry) {
        const auto* value = model ? model->TryGetModel<PrimitiveModel>(entry.DataKey) : nullptr;
        return value && entry.Condition.IsTrue(*value);
    });
    const RelativeBindingContainer& source =
        fitting == _templates.end() ? *_fallbackTemplate : *fitting->TemplatePrefab;
    Pool& pool = _itemPoolers[&source];
    if (!pool) pool = MakePool(source);
    return pool;
}

}  // namespace Tallow
