// Binders that give their object an id from a model. When a binder is unbound, the object gets its own id
// back.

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

    void Unbind() override {
        UIBinderBase::Unbind();
        if (_identifier) _identifier->AutomationId = _originalId;
    }

  private:
    void Refresh() override {
        if (_identifier)
            _identifier->AutomationId = LabelBinderUtils::Format(_format, {DataContext()->AsString()});
    }

    Engine::Ref<AutomationIdentifier> _identifier;
    std::string _format, _originalId;
};
AUTHORED(AutomationIdBinder);

// Sets the id of a TutorialTargetId to the model's text in capitals, for example "TUTORIAL_STORE" if
// `_format` is "TUTORIAL_{0}".
class TutorialTargetIdBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_tutorialTargetId", &T::_tutorialTargetId)("_format", &T::_format);
    }

    void OnCreated() override {
        if (_format.empty()) _format = "TUTORIAL_{0}";
        if (!_tutorialTargetId) _tutorialTargetId = Object().Get<TutorialTargetId>();
        if (_tutorialTargetId) _originalId = _tutorialTargetId->ID();
    }

    void Unbind() override {
        UIBinderBase::Unbind();
        if (_tutorialTargetId) _tutorialTargetId->OverrideId(_originalId);
    }

  private:
    void Refresh() override {
        if (_tutorialTargetId)
            _tutorialTargetId->OverrideId(Vantor::Text::Unicode::ToUpper(
                LabelBinderUtils::Format(_format, {DataContext()->AsString()})));
    }

    Engine::Ref<TutorialTargetId> _tutorialTargetId;
    std::string _format, _originalId;
};
AUTHORED(TutorialTargetIdBinder);

}  // namespace Tallow
