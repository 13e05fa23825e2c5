#pragma once

#include <filesystem>

// The folder for everything that the program keeps on the device.
namespace Engine::DataPath {

const std::filesystem::path& Get();

// To be called before anything is kept: with the folder itself, or with the program's name, for which the
// system says where.
void Set(std::filesystem::path folder);
void SetForProgram(const char* name);

}  // namespace Engine::DataPath
