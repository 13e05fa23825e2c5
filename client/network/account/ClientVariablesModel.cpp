#include "client/network/account/ClientVariablesModel.h"

#include "shared/dto/ClientVariablesDTO.proto.h"
#include "shared/dto/gamestate/clientvars/ClientVariablesGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace Tallow {

ClientVariablesModel::ClientVariablesModel() : _data(std::make_shared<ClientVariables>()) {}

void ClientVariablesModel::SetClientVariables(const ClientVariables& variables) {
    _data = std::make_shared<ClientVariables>(variables);
}

void ClientVariablesModel::ParseGameState(const ::GameState& state) {
    SetClientVariables(state.ClientVariablesGameState().ClientVariables());
    State = ClientVariablesModelState::Ready;
}

}  // namespace Tallow
