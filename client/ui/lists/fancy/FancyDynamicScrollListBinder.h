#pragma once

#include "client/ui/binders/AdvancedBinderCondition.h"
#include "client/ui/lists/fancy/FancyScrollListBinder.h"

namespace Tallow {

// A template for the rows of items whose model at DataKey meets the condition.
struct ConditionTemplate {
    UIDataKeyRoot DataKey;
    Engine::Ref<RelativeBindingContainer> TemplatePrefab;
    AdvancedBinderCondition Condition;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("DataKey", &T::DataKey)("TemplatePrefab", &T::TemplatePrefab)("Condition", &T::Condition);
    }
};

// Creates each row from the first template whose condition its item meets, or else from `_fallbackTemplate`.
class FancyDynamicScrollListBinder final : public FancyScrollListBaseBinder {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        FancyScrollListBaseBinder::Fields(f);
        f("_templates", &T::_templates)("_fallbackTemplate", &T::_fallbackTemplate);
    }

    void OnCreated() override;

  private:
    Pool GetItemPoolForModel(ModelBase* model) override;

    std::vector<ConditionTemplate> _templates;
    Engine::Ref<RelativeBindingContainer> _fallbackTemplate;
    std::map<const RelativeBindingContainer*, Pool> _itemPoolers;  // the pool of rows of each template
};

}  // namespace Tallow
