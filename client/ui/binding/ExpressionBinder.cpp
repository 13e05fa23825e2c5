#include "client/ui/binding/ExpressionBinder.h"

#include "client/ui/expressions/BasicExpressionParser.h"

namespace Tallow {

INJECT_FIELDS(ExpressionBinder, SmartBinderBase, _expressionService)

ExpressionResult ExpressionBinder::GetIndexedParameter(int index) const {
    if (index < 0 || index >= BindableCount()) return ExpressionResult::Number(0);
    const PrimitiveModel* model = DataContext(index);
    return model ? ExpressionResult::Of(model->GetValueObject()) : ExpressionResult::String({});
}

void ExpressionBinder::Refresh() {
    if (ExpressionRef tree = _expressionService->GetExpressionParser().TryGetOrParseExpression(Expression))
        OnExpressionUpdated(tree->Evaluate(*this));
}

}  // namespace Tallow
