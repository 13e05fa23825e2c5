#pragma once

#include <fstream>
#include <set>
#include <string>
#include <vector>

namespace Larkhill {

// A file in the data folder with the names of bundles in the order of their first use: the line is the rank.
class AssetRankData {
  public:
    AssetRankData();  // goes on with the file that is there; if it can't be written, that is logged

    void AppendPackage(std::string_view name, bool flush);  // nothing for one that it has
    void Flush() { _appendWriter.flush(); }

    static std::vector<std::string> LoadRankIndices();

  private:
    std::set<std::string> _uniquePackageNames;
    std::ofstream _appendWriter;
};

}  // namespace Larkhill
