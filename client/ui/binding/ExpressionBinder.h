#pragma once

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/expressions/Expression.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

class IBasicExpressionParserService;

// Evaluates an expression whenever one of its models changes. The expression refers to the models as [0], [1]
// and so on. If it can't be parsed, OnExpressionUpdated isn't called.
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
