#pragma once

#include <string>
#include <vector>

#include "client/foundation/containers/LinkedHashMap.h"
#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"

struct KestrelNativePersonaConflict;

namespace Tallow {

// If several personas (profiles of players) compete for this device, this class lists them, and keeps the one
// that the player chooses.
class KestrelBridge_KeystonePersonaConflictResolver final
    : public NativeHandle<KestrelNativePersonaConflict> {
  public:
    explicit KestrelBridge_KeystonePersonaConflictResolver(KestrelNativePersonaConflict* pointer);

    std::vector<std::string> GetConflictedPersonaIds() const;
    Larkhill::LinkedHashMap<std::string, std::vector<std::string>> GetConflictedPersonaLinks() const;
    void ResolveConflict(const std::string& activePersonaId);
    void CancelConflictResolution();
};
using PersonaConflictHandle = std::shared_ptr<KestrelBridge_KeystonePersonaConflictResolver>;

// Starts the identity service.
namespace KestrelBridge_KeystoneDefaultService {

using PersonaConflictCallback = Larkhill::Action<const PersonaConflictHandle&>;

// Starts the identity service. `cryptSecretKey` is for encrypting the data that the service stores; the SDK's
// stand-in ignores it. `callback` is called whenever several personas compete for this device.
KestrelErrorHandle Initialize(const std::string& cryptSecretKey, PersonaConflictCallback callback);

}  // namespace KestrelBridge_KeystoneDefaultService

}  // namespace Tallow
