#include "client/foundation/injection/Injector.h"

#include <cstring>

#include "client/foundation/injection/Generation.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/StackTrace.h"
#include "engine/core/Log.h"

namespace Larkhill {

using Tallow::LogCategory;
namespace TallowLog = Tallow::TallowLog;

Injector* Injector::Instance() {
    Generation* generation = Generation::Current();
    return generation && !generation->_injector._isReset ? &generation->_injector : nullptr;
}

void Injector::OnAppReset() {
    _isReset = true;
    _binder.Clear();
}

bool Injector::IsBound(TypeKey type, const char* bindingName) const {
    return _binder.Find(type, bindingName);
}

void* Injector::Get(TypeKey type, const char* name) {
    const Binder::Entry* entry = _binder.Find(type, name);
    if (!entry) throw Exception("'" + NameOf(type) + "' has no registered bindings");
    if (entry->key.type != type)
        throw Exception("Binding '" + std::string(name) + "' is for " + NameOf(entry->key.type) +
                        ", not for " + NameOf(type));
    auto cast = entry->key.cast;
    Object* object = Get(*entry->binding);
    if (!object) return nullptr;
    if (void* service = cast(object)) return service;
    throw Exception(object->TypeName() + " is bound as " + NameOf(type) + ", which it is not");
}

Object* Injector::Get(Binding& binding) {
    if (binding.instance) return binding.instance;
    if (_generation.IsResetting()) return nullptr;
    Object* object = Make(binding);
    if (!object) return nullptr;

    // Store the service before its fields are filled: a service in one of these fields may need it in turn,
    // and must not create a second one.
    if (binding.scope != Scope::PROTOTYPE) binding.instance = object;
    try {
        Inject(*object);
    } catch (...) {
        binding.instance = nullptr;
        _generation.Unregister(*object);
        throw;
    }
    return object;
}

Object* Injector::Make(const Binding& binding) {
    Object* object;
    try {
        object = binding.implementation.make(binding);
    } catch (...) {
        TallowLog::Error(LogCategory::System, "Exception creating instance of type '" +
                                                  NameOf(binding.implementation.type) +
                                                  "': " + Engine::Log::DescribeException());
        return nullptr;
    }
    _generation.Adopt(*object);
    return object;
}

void Injector::Inject(Object& object) {
    uint32_t generation = Generation::Number();
    if (object._injectedBy == generation) return;
    object._injectedBy = generation;
    try {
        object.InjectFields(*this);
        object.PostConstruct();
    } catch (...) {
        object._injectedBy = 0;
        throw;
    }
}

void Inject(Object& object) {
    if (Injector* injector = Injector::Instance()) injector->Inject(object);
}

void* ProviderBase::Find(TypeKey type) const {
    if (!_injector) throw Exception("The provider of " + NameOf(type) + " was not injected");
    return _injector->Get(type, _bindingName);
}

void* ProviderBase::Require(TypeKey type) const {
    if (void* service = Find(type)) return service;
    throw Exception("There is no " + NameOf(type));
}

void FieldFiller::FillPointer(void* field, TypeKey type, const char* bindingName) {
    if (!IsBound(type, bindingName)) return;
    void* service = _injector.Get(type, bindingName);
    std::memcpy(field, &service, sizeof service);  // the field may be a pointer of any type
}

void FieldFiller::FillProvider(ProviderBase& field, TypeKey type, const char* bindingName) {
    if (!IsBound(type, bindingName)) return;
    field._injector = &_injector;
    field._bindingName = bindingName;
}

bool FieldFiller::IsBound(TypeKey type, const char* bindingName) {
    std::string_view name = _fieldNames;
    name = name.substr(0, bindingName ? name.find(')') + 1 : name.find(','));
    _fieldNames += name.size();
    while (*_fieldNames == ',' || *_fieldNames == ' ')
        ++_fieldNames;
    if (_injector._binder.Find(type, bindingName)) return true;
    TallowLog::Error(LogCategory::System, NameOf(type) + " has no registered bindings, skipping field '" +
                                              std::string(name) + "' for target '" + _target.TypeName() +
                                              "'");
    return false;
}

}  // namespace Larkhill
