// Binders that name their object after its model.

#include "client/foundation/text/Unicode.h"
#include "client/ui/binders/LabelBinder.h"
#include "client/ui/companions/AutomationIdentifier.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(AutomationIdentifier);

class AutomationIdBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_format", &T::_format);
    }

  private:
    void Refresh() override {
        if (auto* identifier = Object().Get<AutomationIdentifier>())
            identifier->AutomationId =
                LabelBinderUtils::Format(_format.empty() ? "UAF_{0}" : _format, {DataContext()->AsString()});
    }

    std::string _format;
};
AUTHORED(AutomationIdBinder);

// The id is in capitals.
class TutorialTargetIdBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_tutorialTargetId", &T::_tutorialTargetId)("_format", &T::_format);
    }

  private:
    void Refresh() override {
        if (auto* target = _tutorialTargetId ? _tutorialTargetId.Get() : Object().Get<TutorialTargetId>())
            target->OverrideId(Vantor::Text::Unicode::ToUpper(LabelBinderUtils::Format(
                _format.empty() ? "TUTORIAL_{0}" : _format, {DataContext()->AsString()})));
    }

    Engine::Ref<TutorialTargetId> _tutorialTargetId;
    std::string _format;
};
AUTHORED(TutorialTargetIdBinder);

}  // namespace Tallow
