#pragma once

#include <string>

// Small values that outlive the program. Setting one keeps it in memory; Save stores all of them, as one of
// the PlayerFiles. A value of another kind than the one asked for counts as absent.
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

// With all that the running frame still sets. Nothing if none has changed.
void Save();
void EndFrame();  // for the PlayerFileFlusher
void Reload();    // drops what was not saved; throws if the file is there and can't be read

}  // namespace Tallow::Preferences
