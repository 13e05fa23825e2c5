#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"

#include "client/foundation/text/PlayersText.h"
#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

KestrelBridge_KeystonePersona KestrelBridge_KeystonePersona::Read(const UnmanagedKeystonePersona& native,
                                                                  MarshalUtility::MarshalType type) {
    using MarshalUtility::ReadText;
    return {
        .anonymousPlayerKey = ReadText(native.anonymousPlayerKey, type),
        .personaId = ReadText(native.personaId, type),
        .pidId = ReadText(native.pidId, type),
        .name = PlayersText::Name(ReadText(native.name, type)),
        .displayName = PlayersText::DisplayName(ReadText(native.displayName, type)),
        .nickName = PlayersText::Name(ReadText(native.nickName, type)),
        .namespaceName = ReadText(native.namespaceName, type),
        .isVisible = native.isVisible != 0,
        .status = ReadText(native.status, type),
        .statusReasonCode = ReadText(native.statusReasonCode, type),
        .privacyLevel = ReadText(native.privacyLevel, type),
        .dateCreated = ReadText(native.dateCreated, type),
        .lastAuthenticated = ReadText(native.lastAuthenticated, type),
        // Without `type`, ReadText frees the text. The bridge has to free this text even in a callback.
        .personaProperties = JsonNode::Parse(ReadText(native.personaProperties)),
    };
}

std::string KestrelBridge_KeystonePersona::ToString() const {
    std::string text = "AnonymousPlayerKey: " + anonymousPlayerKey;
    const std::pair<const char*, std::string> lines[] = {
        {"PersonaId", personaId},
        {"PidId", pidId},
        {"Name", name},
        {"Display Name", displayName},
        {"Nick Name", nickName},
        {"Namespace Name", namespaceName},
        {"IsVisible", isVisible ? "True" : "False"},
        {"Status", status},
        {"Status Reason Code", statusReasonCode},
        {"Privacy Level", privacyLevel},
        {"Date Created", dateCreated},
        {"Last Authenticated", lastAuthenticated},
    };
    for (const auto& [label, value] : lines)
        text += std::string("\n") + label + ": " + value;
    return personaProperties.IsNull() ? text : text + "\nPersona Properties: " + personaProperties.ToString();
}

KestrelBridge_KeystonePersona FromNative(As<KestrelBridge_KeystonePersona>,
                                         const UnmanagedKeystonePersona& native) {
    return KestrelBridge_KeystonePersona::Read(native, MarshalUtility::MarshalType::CallbackParam);
}

}  // namespace Tallow
