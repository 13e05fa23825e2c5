#include "client/sdkbridge/keystone/KestrelBridge_KeystoneDefaultService.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

KestrelBridge_KeystonePersonaConflictResolver::KestrelBridge_KeystonePersonaConflictResolver(
    KestrelNativePersonaConflict* pointer)
    : NativeHandle(pointer, sdk.KeystonePersonaConflictResolver_dispose) {}

std::vector<std::string> KestrelBridge_KeystonePersonaConflictResolver::GetConflictedPersonaIds() const {
    return MarshalUtility::ConvertPtrToStringArray(
        sdk.KeystonePersonaConflictResolver_getConflictedPersonaIds(Hold(*this)),
        MarshalUtility::MarshalType::ReturnValue);
}

Larkhill::LinkedHashMap<std::string, std::vector<std::string>>
KestrelBridge_KeystonePersonaConflictResolver::GetConflictedPersonaLinks() const {
    const JsonNode json = JsonNode::Parse(
        MarshalUtility::ReadText(sdk.KeystonePersonaConflictResolver_getConflictedPersonaLinks(Hold(*this))));
    Larkhill::LinkedHashMap<std::string, std::vector<std::string>> links;
    for (const auto& [personaId, linked] : json.Members()) {
        std::vector<std::string> texts;
        for (const JsonNode& element : linked.Elements())
            texts.push_back(element.Value());
        links.insert_or_assign(personaId, texts);
    }
    return links;
}

void KestrelBridge_KeystonePersonaConflictResolver::ResolveConflict(const std::string& activePersonaId) {
    sdk.KeystonePersonaConflictResolver_resolveConflict(Hold(*this), activePersonaId.c_str());
}

void KestrelBridge_KeystonePersonaConflictResolver::CancelConflictResolution() {
    sdk.KeystonePersonaConflictResolver_cancelConflictResolution(Hold(*this));
}

KestrelErrorHandle KestrelBridge_KeystoneDefaultService::Initialize(const std::string& cryptSecretKey,
                                                                    PersonaConflictCallback callback) {
    return KestrelBridge_Error::Wrap(sdk.KeystoneDefaultService_initialize(
        cryptSecretKey.c_str(), Receive<PersonaConflictCallback>, Keep(callback)));
}

}  // namespace Tallow
