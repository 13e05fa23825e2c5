#pragma once

#include <string>

// Small values that outlive the program. Setting one keeps it in memory; Save writes all of them to the data
// path. A value of another kind than the one asked for counts as absent.
namespace Engine::Preferences {

int32_t GetInt(const std::string& key, int32_t fallback = 0);
float GetFloat(const std::string& key, float fallback = 0);
std::string GetText(const std::string& key, const std::string& fallback = "");

void SetInt(const std::string& key, int32_t value);
void SetFloat(const std::string& key, float value);
void SetText(const std::string& key, const std::string& value);

bool Has(const std::string& key);
void Delete(const std::string& key);
void DeleteAll();

void Save();    // nothing if none has changed
void Reload();  // drops what was not saved

}  // namespace Engine::Preferences
