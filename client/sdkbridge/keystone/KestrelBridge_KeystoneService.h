#pragma once

#include <set>

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"

namespace Tallow {

// The errors of the identity service and the account service.
namespace KestrelBridge_KeystoneError {

inline constexpr const char* ERROR_DOMAIN = "KeystoneError";

enum class Code : int32_t {
    SERVICE_NOT_READY = 100,
    INVALID_SERVER_REQUEST,
    INVALID_SERVER_RESPONSE,
    ACCESS_DENIED,
    DISPLAY_NAME_DUPLICATE = 201,
    DISPLAY_NAME_TOO_LONG,
    DISPLAY_NAME_TOO_SHORT,
    DISPLAY_NAME_NOT_ALLOWED,
    INVALID_ARGUMENT = 301,
    INVALID_DATE_FORMAT,
    INVALID_EMAIL_FORMAT,
    INVALID_DOB,
    USER_UNDERAGE,
    SEND_CODE_FAILED,
    TOO_MANY_ATTEMPTS,
    INVALID_PHONE_NUBER,
    INSUFFICIENT_INFO,
};

}  // namespace KestrelBridge_KeystoneError

struct KestrelBridge_KeystonePersonaSearchRequest {
    JsonNode searchFilter = JsonNode::Object();
    uint32_t pageNumber = 1;
    uint32_t pageSize = 10;
};

// The SDK's identity service. It knows whether the player is signed in, and the personas of this player and
// of others.
namespace KestrelBridge_KeystoneService {

struct StatusInfo {
    enum class Status : int32_t { UNAVAILABLE, OFFLINE, AUTHENTICATING, READY };

    Status status = Status::UNAVAILABLE;
    bool hasPersonaConflict = false;
    bool hasPersonaIdChanged = false;
    KestrelErrorHandle error;  // never null in a status from the SDK

    std::string ToString() const;
};

struct StatusUpdateListener {
    KestrelNativeStatusListener* listener = nullptr;
};

using Persona = KestrelBridge_KeystonePersona;
using PersonasById = Larkhill::LinkedHashMap<std::string, Persona>;

using StatusUpdateCallback = Larkhill::Action<const StatusInfo&>;
using DisplayNameCallback = Larkhill::Callback<const std::string&, const KestrelErrorHandle&>;
using ServerAuthCodeCallback = Larkhill::Callback<const std::string&, const KestrelErrorHandle&>;
using PersonaCallback = Larkhill::Callback<const Persona&, const KestrelErrorHandle&>;
using PersonasCallback = Larkhill::Callback<const PersonasById&, const KestrelErrorHandle&>;
using PersonaListCallback = Larkhill::Callback<const std::vector<Persona>&, const KestrelErrorHandle&>;
using PersonaLinksCallback = Larkhill::Callback<const std::vector<std::string>&, const KestrelErrorHandle&>;
using PersonaSearchCallback = Larkhill::Callback<const JsonNode&, const KestrelErrorHandle&>;

void SetClient(const std::string& clientId, const std::string& clientSecret);

StatusUpdateListener AddStatusUpdateListener(StatusUpdateCallback callback);
void RemoveStatusUpdateListener(StatusUpdateListener& listener);  // may be called twice, or in the callback
StatusInfo GetStatusInfo();

std::set<std::string> GetLoggedInAuthenticators();
std::string GetAccessToken();
std::string GetTelemetryId();
void RequestServerAuthCode(const std::string& serverClientId, const std::string& scope,
                           ServerAuthCodeCallback callback);

Persona GetPersona();
void RequestPersona(PersonaCallback callback);
std::string GetDisplayName();
void SetDisplayName(const std::string& displayName, DisplayNameCallback callback);
void ChangeActivePersona(const std::string& personaId);

void RequestPersonaForPersonaIds(const std::vector<std::string>& personaIds, PersonasCallback callback);
void RequestPersonaForFriends(const std::string& authenticatorType, const std::vector<std::string>& friendIds,
                              PersonasCallback callback);
void RequestPersonaForDisplayName(const std::string& searchString, bool enableAdvancedSearch,
                                  PersonaListCallback callback);
void RequestPersonaForDisplayName(const std::string& searchString, PersonaListCallback callback);
void RequestPersonaForTagName(const std::string& searchString, PersonaCallback callback);
void RequestInactivePersonaLinks(const std::string& authenticatorType, uint32_t pageNumber, uint32_t pageSize,
                                 PersonaLinksCallback callback);
void SearchPersonas(const KestrelBridge_KeystonePersonaSearchRequest& request,
                    PersonaSearchCallback callback);

}  // namespace KestrelBridge_KeystoneService

}  // namespace Tallow
