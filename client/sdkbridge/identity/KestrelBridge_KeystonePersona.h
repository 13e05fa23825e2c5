#pragma once

#include <string>

#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow {

// A player's profile. The client also uses it for identities of other providers. Unknown values are empty.
struct KestrelBridge_KeystonePersona {
    std::string anonymousPlayerKey;
    std::string personaId;
    std::string pidId;
    std::string name;
    std::string displayName;
    std::string nickName;
    std::string namespaceName;
    bool isVisible = false;
    std::string status;
    std::string statusReasonCode;
    std::string privacyLevel;
    std::string dateCreated;
    std::string lastAuthenticated;
    JsonNode personaProperties;

    static KestrelBridge_KeystonePersona Read(const UnmanagedKeystonePersona& native,
                                              MarshalUtility::MarshalType type);
    std::string ToString() const;
};

template <class T>
struct As;
KestrelBridge_KeystonePersona FromNative(As<KestrelBridge_KeystonePersona>,
                                         const UnmanagedKeystonePersona& native);

}  // namespace Tallow
