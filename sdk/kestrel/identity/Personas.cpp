#include "sdk/kestrel/identity/Personas.h"

#include <cstdlib>
#include <list>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StateFile.h"
#include "sdk/kestrel/core/Values.h"
#include "sdk/kestrel/identity/Identity.h"

namespace Kestrel {

namespace {

// Describes the persona in a struct of the SDK's C interface. `text` creates the strings in it. Pass NewText
// if the receiver frees them, or a PersonaLender, which frees them itself.
template <class MakeText>
UnmanagedKeystonePersona DescribePersona(const std::string& personaId, MakeText text) {
    const std::string name = Personas::NameOf(personaId);
    return {
        .anonymousPlayerKey = text(personaId),
        .personaId = text(personaId),
        .pidId = text(personaId),
        .name = text(name),
        .displayName = text(name),
        .nickName = text(name),
        .namespaceName = text(Started().bundleId),
        .isVisible = true,
        .status = text("ACTIVE"),
        .statusReasonCode = text(""),
        .privacyLevel = text("EVERYONE"),
        .dateCreated = text(""),
        .lastAuthenticated = text(""),
        .personaProperties = NewText("{}"),
    };
}

// Owns the strings that are lent to a callback.
class PersonaLender {
  public:
    char* Lend(const std::string& text) { return _texts.emplace_back(text).data(); }
    UnmanagedKeystonePersona LendPersona(const std::string& personaId) {
        return DescribePersona(personaId, [this](const std::string& text) { return Lend(text); });
    }

  private:
    std::list<std::string> _texts;
};

}  // namespace

std::string Personas::OwnId() { return Use<Identity>()->personaId; }

std::string Personas::NameOf(const std::string& personaId) {
    const auto identity = Use<Identity>();
    for (const auto* names : {&identity->names, &identity->inventedNames})
        if (const auto found = names->find(personaId); found != names->end()) return found->second;
    if (personaId == identity->personaId) return "";
    constexpr size_t kTailLength = 4;
    return "Gardener " + personaId.substr(personaId.size() - std::min(personaId.size(), kTailLength));
}

void Personas::Introduce(const std::string& personaId, const std::string& name) {
    Use<Identity>()->inventedNames[personaId] = name;
}

extern "C" {

UnmanagedKeystonePersona KestrelBridge_KeystoneService_getPersona() {
    const auto lock = Lock();
    return DescribePersona(Personas::OwnId(), NewText);
}

void KestrelBridge_KeystoneService_requestPersona(KestrelPersonaCallback callback, void* data) {
    Reply(__func__, callback, data,
          [=] { callback(PersonaLender().LendPersona(Personas::OwnId()), nullptr, data); });
}

void KestrelBridge_KeystoneService_requestPersonaForPersonaIds(char** personaIds,
                                                               KestrelPersonaMapCallback callback,
                                                               void* data) {
    Reply(__func__, callback, data, [callback, data, ids = Take(personaIds)] {
        PersonaLender lender;
        const PersonaMap personas = {static_cast<int32_t>(ids.size()),
                                     static_cast<char**>(std::calloc(ids.size() + 1, sizeof(char*))),
                                     static_cast<UnmanagedKeystonePersona*>(
                                         std::calloc(ids.size() + 1, sizeof(UnmanagedKeystonePersona)))};
        for (size_t i = 0; i < ids.size(); ++i) {
            personas.keys[i] = lender.Lend(ids[i]);
            personas.values[i] = lender.LendPersona(ids[i]);
        }
        callback(personas, nullptr, data);
    });
}

char* KestrelBridge_KeystoneService_getDisplayName() { return NewText(Personas::NameOf(Personas::OwnId())); }

void KestrelBridge_KeystoneService_setDisplayName(const char* newName, KestrelTextCallback callback,
                                                  void* data) {
    Reply(__func__, callback, data, [callback, data, name = Text(newName)] {
        constexpr int32_t kTooShort = 203;
        if (name.empty())
            return callback("", NewError(kTooShort, "The name is empty", kKeystoneErrors), data);
        const auto identity = Use<Identity>();
        Change(identity.state, [&] { identity->names[identity->personaId] = name; });
        callback(name.c_str(), nullptr, data);
    });
}
}

}  // namespace Kestrel
