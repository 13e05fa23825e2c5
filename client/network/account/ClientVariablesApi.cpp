#include "client/network/account/ClientVariablesApi.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/account/ClientVariablesModel.h"
#include "shared/dto/ClientVariablesDTO.proto.h"

namespace Tallow {

INJECT_FIELDS(ClientVariablesApi, BaseServerApi, _clientVariablesModel)

void ClientVariablesApi::SyncClientVariables(Larkhill::Action<const ClientVariables&> onComplete) {
    using GetClientVariablesCall = GameServerCall<NullServerRequest, ClientVariables>;
    _clientVariablesModel->State = ClientVariablesModelState::Saving;
    Send<GetClientVariablesCall>(
        HttpMethod::Get, UriFor(NamedStrings::GetClientVariablesUrl), {},
        [this, onComplete](const GetClientVariablesCall::Response& variables) {
            _clientVariablesModel->SetClientVariables(variables ? *variables : _clientVariablesModel->Data());
            _clientVariablesModel->State = ClientVariablesModelState::Ready;
            onComplete(_clientVariablesModel->Data());
        });
}

INJECT_FIELDS(ClientVariablesManager, Larkhill::Object, _gameEventManager, _clientVariablesApi)

void ClientVariablesManager::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&ClientVariablesManager::SyncClientVariables>(
        _gameEventManager, GameEvents::Application::SyncClientVariables, this);
    onInitialized();
}

}  // namespace Tallow
