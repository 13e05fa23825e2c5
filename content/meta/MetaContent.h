#pragma once

class SharedGameData;  // shared/dto/SharedGameData.pb.h

// The data around battles that ships with the program: what the build has made of the files in this folder.
// The client and the local server read the same one.
namespace MetaContent {

// Parsed at first use, on any thread. Throws if its file is missing or damaged.
const SharedGameData& Get();

// While it lives, everybody gets other data: for tests. The data must outlive all who have read it.
class Replacement {
  public:
    explicit Replacement(const SharedGameData& data);
    Replacement(const Replacement&) = delete;
    ~Replacement();

  private:
    const SharedGameData* _earlier;
};

}  // namespace MetaContent
