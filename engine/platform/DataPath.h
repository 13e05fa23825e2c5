#pragma once

#include <filesystem>

// The folder for everything that the program keeps on the device.
namespace Engine::DataPath {

const std::filesystem::path& Get();

// Call one of these before anything is stored. Set takes the folder itself. SetForProgram takes the program's
// name and lets the system choose the folder.
void Set(std::filesystem::path folder);
void SetForProgram(const char* name);

}  // namespace Engine::DataPath
