#include "client/ui/widgets/DenyMessages.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(DenyActionDataProvider, UIDataProviderBase);
INJECT_FIELDS(DenyActionDataProvider, UIDataProvider, _gameEventManager, _localizationManager, _allowDenyList)

void DenyActionDataProvider::Initialize() {
    _trigger = AddModel(IntModel::Create("DenyMessageTrigger"));
    _text = AddModel(StringModel::Create("DenyMessageText"));
    Subscribe<&DenyActionDataProvider::OnDenyAction>(_gameEventManager, GameEvents::Application::OnDenyAction,
                                                     this);
    Subscribe<&DenyActionDataProvider::OnDenyMessage>(_gameEventManager,
                                                      GameEvents::Application::OnDenyMessage, this);
}

void DenyActionDataProvider::OnDenyAction(const DenyActionArgs& args) {
    const auto message = _allowDenyList->GetTutorialDenyMessage(args.Id);
    if (message && !message->empty() && *message != "NO_DENY_MESSAGE") OnDenyMessage({*message});
}

void DenyActionDataProvider::OnDenyMessage(const DenyMessageLocIdArgs& args) {
    _text->SetValue(_localizationManager->Translate(args.Message));
    _trigger->Increment();
}

// While the model is true, each press on the control of the same object shows a message.
class LockedMessageBinder final : public UIBinderBase<PrimitiveModel> {
    INJECTABLE(SmartBinderBase, _gameEventManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_denyMessageLocId", &T::_denyMessageLocId);
    }

    void OnCreated() override {
        if (auto* selectable = Object().Get<ITallowSelectable>())
            Subscribe<&LockedMessageBinder::CheckDenied>(selectable->OnInteractAttempted, this);
    }

  private:
    void CheckDenied() {
        if (DataContext() && DataContext()->AsBool())
            _gameEventManager->Broadcast(GameEvents::Application::OnDenyMessage, {_denyMessageLocId});
    }

    GameEventManager* _gameEventManager = nullptr;
    std::string _denyMessageLocId;
};
AUTHORED(LockedMessageBinder);

}  // namespace Tallow
