#include "client/content/localization/ILocalizationManager.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

// Shows the text whose id is the model's value. A LabelBinder would show the id itself, because the model is
// not marked for translation.
class TextIdLabelBinder final : public UIBinderBase<StringModel> {
    INJECTABLE(SmartBinderBase, _localization);

    void Refresh() override {
        Object().Get<Engine::Label>()->SetText(_localization->Translate(DataContext()->Value()));
    }

    const ILocalizationManager* _localization = nullptr;
};
AUTHORED(TextIdLabelBinder);

}  // namespace Tallow
