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

    void OnCreated() override {
        if (_format.empty()) _format = "UAF_{0}";
        _identifier = Object().Get<AutomationIdentifier>();
        if (_identifier) _originalId = _identifier->AutomationId;
    }

  private:
    void Refresh() override {
        if (!_identifier) return;
        _identifier->AutomationId =
            DataContext() ? LabelBinderUtils::Format(_format, {DataContext()->AsString()}) : _originalId;
    }

    Engine::Ref<AutomationIdentifier> _identifier;
    std::string _format, _originalId;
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
