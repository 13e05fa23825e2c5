#pragma once

#include <fstream>
#include <set>
#include <string>
#include <vector>

namespace Larkhill {

// A file in the data folder that lists the names of bundles in the order of their first use. The number of a
// bundle's line is the bundle's rank.
class AssetRankData {
  public:
    AssetRankData();  // continues an existing file; logs an error if it can't be written

    void AppendPackage(std::string_view name, bool flush);  // ignores a name that the file already has
    void Flush() { _appendWriter.flush(); }

    static std::vector<std::string> LoadRankIndices();

  private:
    std::set<std::string> _uniquePackageNames;
    std::ofstream _appendWriter;
};

}  // namespace Larkhill
