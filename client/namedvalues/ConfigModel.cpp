#include "client/namedvalues/ConfigModel.h"

#include <stdexcept>

#include "NamedValueOverrides.proto.h"

namespace Tallow {

ConfigModel::ConfigModel() : _namedValueOverrides(std::make_shared<grovenova::NamedValueOverrides>()) {}

const grovenova::NamedValueOverrides& ConfigModel::NamedValueOverrides() const {
    if (!IsReady())
        throw std::logic_error("ConfigModel is not ready! ReadyState: " +
                               NamesOf(_readyState).NameOf(static_cast<int64_t>(_readyState)));
    return *_namedValueOverrides;
}

void ConfigModel::SetNamedValueOverrides(std::shared_ptr<const grovenova::NamedValueOverrides> overrides) {
    if (!overrides) return;
    const bool hasChanged = overrides->VersionHash() != _namedValueOverrides->VersionHash();
    _namedValueOverrides = std::move(overrides);
    if (hasChanged) OnOverridesChanged();
}

}  // namespace Tallow
