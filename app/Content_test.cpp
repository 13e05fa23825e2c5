#include <gtest/gtest.h>

#include "engine/fields/Assets.h"

using namespace Engine;

TEST(Content, EveryFileLoadsWithAllThatItNames) {
    for (const char* folder : {CONTENT_FOLDERS}) Assets::AddFolder(folder);
    for (const std::string& address : Assets::Addresses()) EXPECT_NO_THROW(Assets::Load(address)) << address;
}
