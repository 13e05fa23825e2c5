#include "client/debug/game/namedvalues/DebugNamedValueLayers.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/foundation/text/StringUtils.h"
#include "client/namedvalues/NamedValuesSerializable.h"
#include "engine/fields/Assets.h"

namespace Tallow {

namespace {

void Clear(NamedValueOverrideSet& values) {
    values.Bools.Clear();
    values.Floats.Clear();
    values.Ints.Clear();
    values.Strings.Clear();
    values.Throttles.Clear();
}

bool TryRead(std::string_view json, NamedValueOverrideSet& values, const char* layer) {
    try {
        const auto read = NamedValuesSerializable::FromJson(json);
        values.Bools.Update(read->Bools.Values());
        values.Floats.Update(read->Floats.Values());
        values.Ints.Update(read->Ints.Values());
        values.Strings.Update(read->Strings.Values());
        values.Throttles.Update(read->Throttles.Values());
        return true;
    } catch (const std::exception& exception) {
        TallowLog::Error(LogCategory::System, std::string("Exception while trying to load ") + layer +
                                                  " named value overrides:\n " +
                                                  DescribeException(exception));
        return false;
    }
}

}  // namespace

INJECT_FIELDS(DebugMenuNamedValueLayer, Larkhill::Object, _localPrefs)

void DebugMenuNamedValueLayer::LoadDebugOverrides() {
    Clear(*this);
    const std::string json = _localPrefs->Shared().GetString(PersistenceDebugNamedValueOverridesKey);
    if (StringExtensions::IsNullOrWhiteSpace(json) || TryRead(json, *this, "debug")) ValuesUpdated();
}

void DebugMenuNamedValueLayer::SaveDebugOverrides() {
    _localPrefs->Shared().SetString(PersistenceDebugNamedValueOverridesKey,
                                    NamedValuesSerializable::ToJson(*this), true);
    ValuesUpdated();
}

void DebugMenuNamedValueLayer::ClearAllDebugOverrides() {
    _localPrefs->Shared().DeleteKey(PersistenceDebugNamedValueOverridesKey, true);
    LoadDebugOverrides();
}

void LocalNamedValueLayer::PostConstruct() {
    constexpr const char* kAddress = "LocalNamedValueOverrides";
    if (Engine::Assets::Exists(kAddress)) Load(Engine::Assets::Load<Engine::RawAsset>(kAddress)->bytes);
}

void LocalNamedValueLayer::Load(std::string_view json) {
    if (!json.empty() && TryRead(json, *this, "local")) ValuesUpdated();
}

}  // namespace Tallow
