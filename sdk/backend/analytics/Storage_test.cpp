/*
 * Checks that an upload over the limit removes the oldest file, and that malformed or escaping
 * addresses throw.
 */
#include "sdk/backend/analytics/Storage.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

namespace Backend {

TEST(BackendStorage, KeepsTheNewestAndStaysInItsFolder) {
    const std::string folder = testing::TempDir() + "storage" + std::to_string(getpid());
    const Storage storage(folder, 2);
    for (const char* name : {"a/1", "a/2", "b/3"})
        EXPECT_TRUE(storage.Upload(std::string("gs://bucket/") + name, "bytes"));
    // If the files' times are equal, the sort falls back to their paths, so a/1 still goes first.
    EXPECT_FALSE(std::filesystem::exists(folder + "/storage/a/1"));
    EXPECT_EQ(std::filesystem::file_size(folder + "/storage/a/2"), 5u);

    for (const char* address :
         {"gs://bucket/a/../../out", "gs://bucket//out", "gs://bucket/", "gs://bucket", "a/b"})
        EXPECT_THROW(storage.Upload(address, ""), std::invalid_argument) << address;
    std::filesystem::remove_all(folder);
}

}  // namespace Backend
