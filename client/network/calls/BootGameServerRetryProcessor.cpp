#include "client/network/calls/BootGameServerRetryProcessor.h"

#include <stdexcept>
#include "client/foundation/injection/Injector.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/GameServerNetworkRequest.proto.h"
#include "client/network/calls/GameServerCall.h"
#include "client/network/calls/GameServerNetworkRequestPersister.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/network/calls/ServerApiUriProvider.h"

namespace Tallow {

namespace {

class OnBootRetryGameServerCall final : public GameServerCallBase {
  public:
    void Start(const GameServerNetworkRequest& stored, const Larkhill::Action<>& onEnded) {
        SetRequestGuid(stored.Id());
        AddHeaders({{"VANTOR-PERSISTED-RETRY", "True"}});
        if (!stored.ClientVersion().empty())
            OverrideGeneratedHeaders({{"X-Client-Version", stored.ClientVersion()}});
        const auto whateverCame = [onEnded](const auto&...) { onEnded(); };
        std::optional<std::string> body;
        if (!stored.RequestBody().empty()) body = stored.RequestBody();
        StartCall(std::move(body), nullptr, whateverCame, whateverCame,
                  Larkhill::EnumUtil::Parse(stored.HttpMethod(), HttpMethod::Get),
                  GameServerRetryPersistenceStrategy::DoNotPersist);
    }
};

// Returns the address that a stored call has on the present game server. Only the path and the query of the
// stored address are used. Returns nullopt if the result would still lead to another server, because no other
// server may get the session's token.
std::optional<Uri> OnServer(const Uri& server, const std::string& storedUri) {
    try {
        const Uri stored(storedUri);
        const Uri uri =
            server.Resolve(stored.AbsolutePath() + (stored.Query().empty() ? "" : "?" + stored.Query()));
        if (uri.HasSameOrigin(server)) return uri;
    } catch (const std::invalid_argument&) {
    }
    return std::nullopt;
}

}  // namespace

struct BootGameServerRetryProcessor::Pass {
    std::vector<std::pair<std::string, GameServerNetworkRequest>> requests;
    Larkhill::Callback<> onDone;
    size_t next = 0;
};

INJECT_FIELDS(BootGameServerRetryProcessor, Larkhill::Object, _persister, _uriProvider)

void BootGameServerRetryProcessor::Initialize(Larkhill::Callback<> onInitialized) {
    ProcessNext(std::make_shared<Pass>(Pass{_persister->FindAll(), std::move(onInitialized)}));
}

void BootGameServerRetryProcessor::ProcessNext(const std::shared_ptr<Pass>& pass) {
    const IBanEnforcement* bans = Larkhill::FindService<IBanEnforcement>();
    while (pass->next < pass->requests.size()) {
        const auto& [fileName, stored] = pass->requests[pass->next++];
        const std::optional<Uri> uri = OnServer(_uriProvider->GetBaseUri(), stored.Uri());
        if (uri && !(bans && bans->IsPlayerBanned())) {
            return GameServerCallFactory::Instance<OnBootRetryGameServerCall>(*uri)->Start(
                stored, [this, pass, file = fileName] {
                    _persister->Delete(file);
                    ProcessNext(pass);
                });
        }
        _persister->Delete(fileName);
    }
    pass->onDone();
}

}  // namespace Tallow
