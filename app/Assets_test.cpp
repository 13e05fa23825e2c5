#include <gtest/gtest.h>

#include "engine/fields/Assets.h"

using namespace Engine;

TEST(Assets, EveryFileLoadsWithAllThatItNames) {
    for (const char* folder : {ASSET_FOLDERS})
        Assets::AddFolder(folder);
    for (const std::string& address : Assets::Addresses())
        EXPECT_NO_THROW(Assets::Load(address)) << address;
}
