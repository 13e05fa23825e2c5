#pragma once

#include <cstdint>
#include <string>

#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

// Small values that stay on the device. All players share them, because the client never calls SetPlayerId.
// If `save` is false, a change is only written with the next save, at the latest when the client is paused,
// quits or is reset.
class ILocalPrefs {
  public:
    virtual ILocalPrefs& Shared() = 0;  // the values that all players share

    virtual int32_t GetInt(const std::string& key, int32_t fallback = 0) const = 0;
    virtual float GetFloat(const std::string& key, float fallback = 0) const = 0;
    virtual std::string GetString(const std::string& key, const std::string& fallback = "") const = 0;
    int64_t GetLong(const std::string& key, int64_t fallback = 0) const;
    bool GetBool(const std::string& key, bool fallback = false) const;
    template <class Enum>
    Enum GetEnum(const std::string& key, Enum fallback = Enum()) const {
        return Larkhill::EnumUtil::Parse(GetString(key), fallback);
    }

    virtual void SetInt(const std::string& key, int32_t value, bool save = false) = 0;
    virtual void SetFloat(const std::string& key, float value, bool save = false) = 0;
    virtual void SetString(const std::string& key, const std::string& value, bool save = false) = 0;
    void SetLong(const std::string& key, int64_t value, bool save = false);
    void SetBool(const std::string& key, bool value);  // saves at once
    template <class Enum>
    void SetEnum(const std::string& key, Enum value, bool save = false) {
        SetString(key, Larkhill::EnumUtil::ToString(value), save);
    }

    virtual bool HasKey(const std::string& key) const = 0;
    virtual void DeleteKey(const std::string& key, bool save = false) = 0;
    virtual void DeleteAll() = 0;  // also the values of other players
    virtual void Save() = 0;

    // Until this is called, all players share the values.
    virtual void SetPlayerId(const std::string& playerId) = 0;
};

}  // namespace Tallow
