#pragma once

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "client/foundation/preferences/ILocalPrefs.h"

namespace Tallow {

// A single preference, which can be read and assigned like a variable. A changed value is saved at once.
template <class T>
class LocalPref {
  public:
    LocalPref(ILocalPrefs& prefs, std::string key, T fallback)
        : _prefs(prefs), _key(std::move(key)), _fallback(std::move(fallback)) {}

    operator T() const { return Read(_fallback); }
    LocalPref& operator=(const T& value) {
        if (!IsSame(value, *this)) Write(value);
        return *this;
    }

  private:
    bool Read(bool fallback) const { return _prefs.GetBool(_key, fallback); }
    int32_t Read(int32_t fallback) const { return _prefs.GetInt(_key, fallback); }
    float Read(float fallback) const { return _prefs.GetFloat(_key, fallback); }
    std::string Read(const std::string& fallback) const { return _prefs.GetString(_key, fallback); }

    void Write(bool value) { _prefs.SetBool(_key, value); }
    void Write(int32_t value) { _prefs.SetInt(_key, value, true); }
    void Write(float value) { _prefs.SetFloat(_key, value, true); }
    void Write(const std::string& value) { _prefs.SetString(_key, value, true); }

    static bool IsSame(const T& a, const T& b) {
        if constexpr (std::is_same_v<T, float>)
            return std::abs(a - b) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 1e-44f);
        else
            return a == b;
    }

    ILocalPrefs& _prefs;
    std::string _key;
    T _fallback;
};

using LocalPrefBool = LocalPref<bool>;
using LocalPrefInt = LocalPref<int32_t>;
using LocalPrefFloat = LocalPref<float>;
using LocalPrefString = LocalPref<std::string>;

}  // namespace Tallow
