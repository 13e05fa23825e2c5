// Copies streamed media from their bundles into files, and maps the files into memory to play them, so that
// the system can reclaim that memory at any time.

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <system_error>

#include "client/content/gameassets/AssetFolders.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/audio/Bank.h"

namespace Tallow {

namespace {

class AemFile final : public Engine::Audio::Media {
  public:
    AemFile(const std::string& path, size_t size) : _size(size) {
        const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
        _memory = mmap(nullptr, size, PROT_READ, MAP_PRIVATE | MAP_POPULATE, file, 0);
        const int error = errno;
        close(file);
        if (_memory == MAP_FAILED) throw std::system_error(error, std::generic_category(), path);
        bytes = {static_cast<const char*>(_memory), size};
    }
    AemFile(const AemFile&) = delete;
    ~AemFile() override { munmap(_memory, _size); }

  private:
    void* _memory;
    const size_t _size;
};

Engine::Assets::Loaded LoadStreamedMedia(std::string bytes, const std::string& address) {
    try {
        const std::string mediaId = address.substr(address.rfind('.') + 1);
        return {std::make_shared<AemFile>(AssetFolders::Extract(mediaId + ".aem", bytes), bytes.size())};
    } catch (const std::exception& error) {
        TallowLog::Warn(LogCategory::Audio, address + " is played from memory: " + error.what());
        return {Engine::Audio::Media::Of(bytes)};
    }
}

const bool isMediaLoaderSet = (Engine::Assets::SetLoader(".aem", LoadStreamedMedia), true);

}  // namespace

}  // namespace Tallow
