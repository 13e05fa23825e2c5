#pragma once

#include <map>
#include <memory>
#include <string>

namespace Tallow {

// By path, the bytes that each file is to have; null for one that is to be deleted.
using FileChanges = std::map<std::string, std::shared_ptr<const std::string>>;

// Brings changes of several files to the disk together: a journal of them lies in the data folder until all
// are in their places, and the next start takes up one that a kill has left.
class FileJournal {
  public:
    explicit FileJournal(const std::string& dataFolder)
        : _dataFolder(dataFolder), _file(dataFolder + "/journal") {}

    // Comes back when the disk has them. Gives those that it could not take; each failure has been reported.
    FileChanges Store(const FileChanges& changes) const;

    const std::string& File() const { return _file; }
    bool Exists() const;       // while changes are stored, and after some have failed
    FileChanges Read() const;  // throws for one that can't be read; sets aside a damaged one, and logs it

  private:
    std::string Pack(const FileChanges& changes) const;
    FileChanges Unpack(const std::string& bytes) const;  // throws for what Pack can't have written
    std::string PlaceOf(const std::string& name) const;

    std::string _dataFolder, _file;
};

}  // namespace Tallow
