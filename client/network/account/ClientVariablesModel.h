#pragma once

#include "client/network/responses/GameApiResponseParser.h"

class ClientVariables;

namespace Tallow {

enum class ClientVariablesModelState { NotInitialized, Saving, Ready };

// The server's figures about the player, such as the coin balance. Live operations choose players by these
// figures. The client only reads the figures, which come with the responses to other calls, or from
// ClientVariablesApi.
class ClientVariablesModel final : public Larkhill::Object, public IGameStateParser {
  public:
    ClientVariablesModel();

    const ClientVariables& Data() const { return *_data; }  // valid until new variables arrive
    void SetClientVariables(const ClientVariables& variables);
    void ParseGameState(const ::GameState& state) override;

    ClientVariablesModelState State = ClientVariablesModelState::NotInitialized;

  private:
    std::shared_ptr<const ClientVariables> _data;
};

}  // namespace Tallow
