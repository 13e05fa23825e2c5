#pragma once

class SharedGameData;  // shared/dto/SharedGameData.proto.h

// Game data for things outside of battles, such as the store and the currencies. It ships with the program.
// The build makes it from the files in this folder and the collection.json of each unit. The client and the
// local server both read it.
namespace MetaContent {

// Parsed at first use, on any thread. Throws if its file is missing or damaged.
const SharedGameData& Get();

// For tests: while this object exists, Get returns `data`, which must outlive everybody who has called Get.
class Replacement {
  public:
    explicit Replacement(const SharedGameData& data);
    Replacement(const Replacement&) = delete;
    ~Replacement();

  private:
    const SharedGameData* _earlier;
};

}  // namespace MetaContent
