#pragma once

#include <string>

#include "client/foundation/propagation/BaseDictionaryDataPropagator.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"

namespace Tallow {

// Keeps the personas that the identity service has reported, by their ids.
class PersonaDataSource final
    : public BaseDictionaryGameDataSource<std::string, KestrelBridge_KeystonePersona> {};

// What screens show of a persona: its id and its names.
struct PersonaInfo {
    std::string PersonaId, DisplayName, NickName;
};

// Mirrors the PersonaDataSource, and announces the ids of personas that have changed. Only the full boot
// (`--full`) initializes the PersonaDataSource and this service.
class PersonaDataManager final : public BaseGameDataManager<std::string> {
    INJECTABLE();

  public:
    const Larkhill::LinkedHashMap<std::string, PersonaInfo>& Personae() const { return _personae; }

  private:
    void OnInitialize() override;
    void UpdatePersonae(const std::vector<std::string>& personaIds);
    void UpdatePersona(const std::string& personaId, const KestrelBridge_KeystonePersona& persona);

    PersonaDataSource* _personaDataSource = nullptr;
    Larkhill::LinkedHashMap<std::string, PersonaInfo> _personae;
};

}  // namespace Tallow
