#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/foundation/events/Event.h"
#include "client/foundation/util/EnumNames.h"

namespace grovenova {
class NamedValueOverrides;
}

namespace Tallow {

enum class ConfigReadyState : int32_t { NotInitialized, Loading, Ready };
ENUM_NAMES(ConfigReadyState, NotInitialized, Loading, Ready)

// Holds the overrides of named values that were last fetched from the server.
class IConfigModel {
  public:
    Larkhill::Event<> OnOverridesChanged;

    virtual bool IsReady() const = 0;
    virtual const std::optional<std::string>& Version() const = 0;  // nullopt before the first fetch
    virtual const grovenova::NamedValueOverrides& NamedValueOverrides() const = 0;  // throws unless IsReady()
};

// The model to which the GlobalNamedValueOverridesApi writes the overrides that it has fetched.
class ConfigModel final : public Larkhill::Object, public IConfigModel {
  public:
    ConfigModel();

    bool IsReady() const override { return _readyState == ConfigReadyState::Ready; }
    const std::optional<std::string>& Version() const override { return _version; }
    const grovenova::NamedValueOverrides& NamedValueOverrides() const override;

    ConfigReadyState ReadyState() const { return _readyState; }
    void SetReadyState(ConfigReadyState state) { _readyState = state; }
    void SetVersion(std::string version) { _version = std::move(version); }
    void SetNamedValueOverrides(std::shared_ptr<const grovenova::NamedValueOverrides> overrides);

  private:
    ConfigReadyState _readyState = ConfigReadyState::NotInitialized;
    std::optional<std::string> _version;
    std::shared_ptr<const grovenova::NamedValueOverrides> _namedValueOverrides;
};

}  // namespace Tallow
