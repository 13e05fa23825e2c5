#pragma once

#include <string>

// Small values that are kept between runs of the program. Setting a value only changes it in memory; Save
// stores all of them in one of the PlayerFiles. A value of another type than the requested one counts as
// missing.
namespace Tallow::Preferences {

int32_t GetInt(const std::string& key, int32_t fallback = 0);
float GetFloat(const std::string& key, float fallback = 0);
std::string GetText(const std::string& key, const std::string& fallback = "");

void SetInt(const std::string& key, int32_t value);
void SetFloat(const std::string& key, float value);
void SetText(const std::string& key, const std::string& value);

bool Has(const std::string& key);
void Delete(const std::string& key);
void DeleteAll();

// Stores all values, including those that are set later in the same frame.
void Save();
void EndFrame();  // only for the PlayerFileFlusher
void Reload();    // drops what was not saved; throws if the file exists but can't be read

}  // namespace Tallow::Preferences
