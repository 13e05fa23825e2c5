#pragma once

#include "client/persistence/files/IFileSystem.h"

namespace Tallow {

class RoutineCreator;

// The files on the disk, as if PlayerFiles had already written all changes in its queue.
class DefaultFileSystem final : public Larkhill::Object, public IFileSystem {
    INJECTABLE();

  public:
    bool FileExists(const std::string& path) const override;
    std::string LoadFile(const std::string& path) const override;
    std::string LoadFileBinary(const std::string& path) const override;
    void LoadFileAsync(const std::string& path, Loaded callback) override;
    void LoadFileBinaryAsync(const std::string& path, Loaded callback) override;
    std::unique_ptr<std::istream> CreateFileReader(const std::string& path) const override;
    DateTime GetLastAccessTime(const std::string& path) const override;
    int64_t GetSize(const std::string& path) const override;

    void WriteAllBytesWithHeaderToFile(const std::string& path, std::string_view data,
                                       std::string_view header) override;
    std::unique_ptr<std::ostream> CreateFileWriter(const std::string& path) override;
    void SetIsReadOnly(const std::string& path, bool isReadOnly) override;
    void CopyFile(const std::string& fromPath, const std::string& toPath, bool overwrite) override;
    void Move(const std::string& fromPath, const std::string& toPath) override;
    void DeleteFile(const std::string& path) override;

    bool DirectoryExists(const std::string& path) const override;
    void CreateDirectory(const std::string& path) override;
    void DeleteDirectory(const std::string& path, bool recursive) override;
    std::vector<std::string> GetFiles(const std::string& path, const std::string& searchPattern,
                                      SearchOption option) const override;
    std::vector<std::string> GetDirectories(const std::string& path) const override;

  private:
    using Load = std::string (DefaultFileSystem::*)(const std::string&) const;
    void LoadLater(Load load, const std::string& path, Loaded callback);

    Larkhill::Provider<RoutineCreator> _routineCreator;
};

}  // namespace Tallow
