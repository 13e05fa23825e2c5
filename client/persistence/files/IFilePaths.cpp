#include "client/persistence/files/IFilePaths.h"

#include <stdexcept>

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "engine/platform/DataPath.h"

namespace Tallow {

DefaultFilePaths::DefaultFilePaths()
    : _persistentDataPath(Engine::DataPath::Get().string() + "/Persistence") {}

INJECT_FIELDS(PlayerDataStoreLocator, Larkhill::Object, _filePaths, _identityProvider)

std::string PlayerDataStoreLocator::GetBasePath() const {
    if (!_identityProvider->IsIdentityAvailable())
        throw std::logic_error(
            "Error: Attempted to access Persona ID based file path with no Persona ID set.");
    const std::string id = _identityProvider->CurrentPersonaId();
    // Reject an id that would lead out of the player's own folder, because the id comes from outside the
    // client.
    constexpr std::string_view kNotInAName("/\\\0", 3);
    if (id.empty() || id == "." || id == ".." || id.find_first_of(kNotInAName) != std::string::npos)
        throw std::invalid_argument("The persona id '" + id + "' is no name for a folder");
    return _filePaths->PersistentDataPath() + "/PlayerData/" + id;
}

}  // namespace Tallow
