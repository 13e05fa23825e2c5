#pragma once

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/expressions/Expression.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

class IBasicExpressionParserService;

// Works out an expression over its models, which are [0], [1] and so on, whenever one of them changes. One
// that does not parse leaves the target as it is.
class ExpressionBinder : public UIBinderBase<PrimitiveModel>, public IExpressionContext {
    INJECTABLE();

  public:
    std::string Expression;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("Expression", &T::Expression);
    }

    ExpressionResult GetIndexedParameter(int index) const override;

  protected:
    virtual void OnExpressionUpdated(const ExpressionResult& result) = 0;

  private:
    void Refresh() override;
    void ItemPropertyChanged(std::string_view) override { Refresh(); }

    IBasicExpressionParserService* _expressionService = nullptr;
};

}  // namespace Tallow
