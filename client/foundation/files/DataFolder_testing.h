#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/preferences/Preferences.h"
#include "engine/platform/DataPath.h"

namespace Tallow {

// While this object exists, the test runs on a new device: the data folder is empty, and there are no
// preferences.
class TemporaryDataFolder {
  public:
    TemporaryDataFolder() {
        if (!mkdtemp(_path.data())) throw std::runtime_error("Can't make " + _path);
        Engine::DataPath::Set(_path);
        Preferences::DeleteAll();
    }
    TemporaryDataFolder(const TemporaryDataFolder&) = delete;
    ~TemporaryDataFolder() {
        PlayerFiles::Discard(_path);
        std::filesystem::remove_all(_path);
    }

    const std::string& Path() const { return _path; }

  private:
    std::string _path = std::filesystem::temp_directory_path() / "grove-XXXXXX";
};

}  // namespace Tallow
