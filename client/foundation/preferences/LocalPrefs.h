#pragma once

#include "client/foundation/injection/New.h"
#include "client/foundation/preferences/ILocalPrefs.h"

namespace Tallow {

class LocalPrefs final : public Larkhill::Object, public ILocalPrefs {
  public:
    ILocalPrefs& Shared() override;

    int32_t GetInt(const std::string& key, int32_t fallback) const override;
    float GetFloat(const std::string& key, float fallback) const override;
    std::string GetString(const std::string& key, const std::string& fallback) const override;

    void SetInt(const std::string& key, int32_t value, bool save) override;
    void SetFloat(const std::string& key, float value, bool save) override;
    void SetString(const std::string& key, const std::string& value, bool save) override;

    bool HasKey(const std::string& key) const override;
    void DeleteKey(const std::string& key, bool save) override;
    void DeleteAll() override;
    void Save() override;

    void SetPlayerId(const std::string& playerId) override;

  private:
    std::string KeyFor(const std::string& key) const;

    std::string _playerId;
    Larkhill::Owned<LocalPrefs> _shared;  // for the values that all players share; created at the first use
};

}  // namespace Tallow
