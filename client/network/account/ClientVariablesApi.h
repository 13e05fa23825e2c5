#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/network/calls/BaseServerApi.h"

class ClientVariables;

namespace Tallow {

class ClientVariablesModel;

// Fetches the client variables, which are the server's figures about the player, and stores them in the
// ClientVariablesModel.
class ClientVariablesApi final : public BaseServerApi {
    INJECTABLE();

  public:
    void SyncClientVariables(Larkhill::Action<const ClientVariables&> onComplete = {});

  private:
    ClientVariablesModel* _clientVariablesModel = nullptr;
};

// Once it is initialized, fetches the client variables whenever GameEvents::Application::SyncClientVariables
// is broadcast.
class ClientVariablesManager final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void SyncClientVariables() { _clientVariablesApi->SyncClientVariables(); }

    GameEventManager* _gameEventManager = nullptr;
    ClientVariablesApi* _clientVariablesApi = nullptr;
};

}  // namespace Tallow
