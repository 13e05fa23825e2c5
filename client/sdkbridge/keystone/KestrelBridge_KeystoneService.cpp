#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

KestrelBridge_KeystoneService::StatusInfo FromNative(As<KestrelBridge_KeystoneService::StatusInfo>,
                                                     const StatusInfoImpl& native) {
    return {
        .status = KestrelBridge_KeystoneService::StatusInfo::Status(native.status),
        .hasPersonaConflict = native.hasPersonaConflict != 0,
        .hasPersonaIdChanged = native.hasPersonaIdChanged != 0,
        .error = KestrelBridge_Error::Wrap(native.error),
    };
}

std::vector<KestrelBridge_KeystonePersona> FromNative(As<std::vector<KestrelBridge_KeystonePersona>>,
                                                      const UnmanagedKeystonePersonaArray& native) {
    return MarshalUtility::ConvertPtrToArray(native.Size, native.Personas,
                                             MarshalUtility::MarshalType::CallbackParam,
                                             KestrelBridge_KeystonePersona::Read);
}

KestrelBridge_KeystoneService::PersonasById FromNative(As<KestrelBridge_KeystoneService::PersonasById>,
                                                       const PersonaMap& native) {
    const auto ids = FromNative(As<std::vector<std::string>>(), native.keys);
    const auto personas = FromNative(As<std::vector<KestrelBridge_KeystonePersona>>(),
                                     UnmanagedKeystonePersonaArray{native.length, native.values});
    KestrelBridge_KeystoneService::PersonasById personasById;
    for (size_t i = 0; i < ids.size(); ++i)
        personasById.insert_or_assign(ids[i], personas.at(i));
    return personasById;
}

namespace KestrelBridge_KeystoneService {

using namespace MarshalUtility;

std::string StatusInfo::ToString() const {
    constexpr const char* kNames[] = {"UNAVAILABLE", "OFFLINE", "AUTHENTICATING", "READY"};
    const auto number = static_cast<int32_t>(status);
    const auto flag = [](bool isSet) { return isSet ? "True" : "False"; };
    return "Status: " +
           (number >= 0 && number < std::ssize(kNames) ? kNames[number] : std::to_string(number)) +
           "\nConflict: " + flag(hasPersonaConflict) + "\nIdChanged: " + flag(hasPersonaIdChanged) +
           (error ? "\nError: " + error->ToString() : "");
}

void SetClient(const std::string& clientId, const std::string& clientSecret) {
    sdk.KeystoneService_setClient(clientId.c_str(), clientSecret.c_str());
}

StatusUpdateListener AddStatusUpdateListener(StatusUpdateCallback callback) {
    return {sdk.KeystoneService_addStatusUpdateListener(Receive<StatusUpdateCallback>, Keep(callback))};
}

void RemoveStatusUpdateListener(StatusUpdateListener& listener) {
    if (auto* native = std::exchange(listener.listener, nullptr))
        sdk.KeystoneService_removeStatusUpdateListener(native);
}

StatusInfo GetStatusInfo() { return FromNative(As<StatusInfo>(), sdk.KeystoneService_getStatusInfo()); }

std::set<std::string> GetLoggedInAuthenticators() {
    const auto names =
        ConvertPtrToStringArray(sdk.KeystoneService_getLoggedInAuthenticators(), MarshalType::ReturnValue);
    return {names.begin(), names.end()};
}

std::string GetAccessToken() { return ReadText(sdk.KeystoneService_getAccessToken()); }

std::string GetTelemetryId() { return ReadText(sdk.KeystoneService_getTelemetryId()); }

void RequestServerAuthCode(const std::string& serverClientId, const std::string& scope,
                           ServerAuthCodeCallback callback) {
    sdk.KeystoneService_requestServerAuthCode(serverClientId.c_str(), scope.c_str(),
                                              Receive<ServerAuthCodeCallback>, Keep(callback));
}

Persona GetPersona() { return Persona::Read(sdk.KeystoneService_getPersona(), MarshalType::ReturnValue); }

void RequestPersona(PersonaCallback callback) {
    sdk.KeystoneService_requestPersona(Receive<PersonaCallback>, Keep(callback));
}

std::string GetDisplayName() { return ReadText(sdk.KeystoneService_getDisplayName()); }

void SetDisplayName(const std::string& displayName, DisplayNameCallback callback) {
    sdk.KeystoneService_setDisplayName(displayName.c_str(), Receive<DisplayNameCallback>, Keep(callback));
}

void ChangeActivePersona(const std::string& personaId) {
    sdk.KeystoneService_changeActivePersona(personaId.c_str());
}

void RequestPersonaForPersonaIds(const std::vector<std::string>& personaIds, PersonasCallback callback) {
    sdk.KeystoneService_requestPersonaForPersonaIds(ConvertArrayToPtr(personaIds), Receive<PersonasCallback>,
                                                    Keep(callback));
}

void RequestPersonaForFriends(const std::string& authenticatorType, const std::vector<std::string>& friendIds,
                              PersonasCallback callback) {
    sdk.KeystoneService_requestPersonaForFriends(authenticatorType.c_str(), ConvertArrayToPtr(friendIds),
                                                 Receive<PersonasCallback>, Keep(callback));
}

void RequestPersonaForDisplayName(const std::string& searchString, bool enableAdvancedSearch,
                                  PersonaListCallback callback) {
    sdk.KeystoneService_requestPersonaForDisplayName(searchString.c_str(), enableAdvancedSearch,
                                                     Receive<PersonaListCallback>, Keep(callback));
}

void RequestPersonaForDisplayName(const std::string& searchString, PersonaListCallback callback) {
    RequestPersonaForDisplayName(searchString, false, std::move(callback));
}

void RequestPersonaForTagName(const std::string& searchString, PersonaCallback callback) {
    sdk.KeystoneService_requestPersonaForTagName(searchString.c_str(), Receive<PersonaCallback>,
                                                 Keep(callback));
}

void RequestInactivePersonaLinks(const std::string& authenticatorType, uint32_t pageNumber, uint32_t pageSize,
                                 PersonaLinksCallback callback) {
    sdk.KeystoneService_requestInactivePersonaLinks(authenticatorType.c_str(), pageNumber, pageSize,
                                                    Receive<PersonaLinksCallback>, Keep(callback));
}

void SearchPersonas(const KestrelBridge_KeystonePersonaSearchRequest& request,
                    PersonaSearchCallback callback) {
    const std::string filter = request.searchFilter.IsNull() ? "" : request.searchFilter.ToString();
    sdk.KeystoneService_searchPersonas({filter.c_str(), request.pageNumber, request.pageSize},
                                       Receive<PersonaSearchCallback>, Keep(callback));
}

}  // namespace KestrelBridge_KeystoneService

}  // namespace Tallow
