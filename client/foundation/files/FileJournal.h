#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>

namespace Tallow {

// Maps the path of each changed file to the new content, or to null if the file is to be deleted.
using FileChanges = std::map<std::string, std::shared_ptr<const std::string>>;

// Writes changes of several files to the disk together or not at all. A journal in the data folder contains
// all changes until every file is written. If the program is killed before that, the next start completes
// them from the journal.
//
// Each file is written twice: for example, "Persistence/lives" and "copies/Persistence/lives".
class FileJournal {
  public:
    explicit FileJournal(const std::string& dataFolder)
        : _dataFolder(dataFolder), _file(dataFolder + "/journal") {}

    // Returns once the changes are on the disk. The result contains only the changes that have failed; each
    // failure has been reported already.
    FileChanges Store(const FileChanges& changes) const;

    const std::string& File() const { return _file; }
    // Returns the path of the file's copy, or the folder with the copies if `path` is a folder.
    std::string CopyOf(const std::string& path) const;

    bool HasChanges() const;  // true while changes are being written, and after some have failed
    // Returns the changes in the journal, or none if the journal is damaged. Throws if it can't be read.
    // Deletes all copies if an earlier version of the game has run, because such versions don't update them.
    FileChanges Read() const;

  private:
    bool Write(const FileChanges& changes) const;  // returns false after an error, which it reports
    void Replace(const std::filesystem::path& path, const std::string& bytes) const;
    std::string Pack(const FileChanges& changes) const;
    FileChanges Unpack(const std::string& bytes) const;  // throws if Pack can't have written the bytes
    std::string PlaceOf(const std::string& name) const;

    std::string _dataFolder, _file;
};

}  // namespace Tallow
