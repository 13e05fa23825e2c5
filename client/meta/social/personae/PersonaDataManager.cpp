#include "client/meta/social/personae/PersonaDataManager.h"

namespace Tallow {

INJECT_FIELDS(PersonaDataManager, DataPropagator, _personaDataSource)

void PersonaDataManager::OnInitialize() {
    Subscribe<&PersonaDataManager::UpdatePersonae>(_personaDataSource->DataUpdated(), this);
    for (const auto& [personaId, persona] : _personaDataSource->DataDictionary())
        UpdatePersona(personaId, persona);
}

void PersonaDataManager::UpdatePersonae(const std::vector<std::string>& personaIds) {
    const auto& personas = _personaDataSource->DataDictionary();
    for (const std::string& personaId : personaIds)
        if (const auto found = personas.find(personaId); found != personas.end())
            UpdatePersona(personaId, found->second);
}

void PersonaDataManager::UpdatePersona(const std::string& personaId,
                                       const KestrelBridge_KeystonePersona& persona) {
    _personae.insert_or_assign(personaId,
                               PersonaInfo{persona.personaId, persona.displayName, persona.nickName});
    AddUpdatedItem(personaId);
}

}  // namespace Tallow
