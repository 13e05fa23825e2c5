/*
 * Tests the texture merger, the server factory and the text conversions of the live-update tools.
 * For the merger, the fixture plays the engine: it holds the textures, reports allocations and
 * counts frames by calling OnPostRender.
 */
#include <gtest/gtest.h>

#include "client/debug/game/liveupdate/LiveUpdateComponents.h"
#include "client/debug/game/liveupdate/SpyUtility.h"
#include "client/debug/game/liveupdate/TextureMerger.h"
#include "engine/core/Frame.h"
#include "engine/fields/FieldList.h"
#include "engine/render/Camera.h"

namespace VantorLiveUpdate {

// The fixture is itself the lookup that the merger asks. The addresses of the elements of native
// stand for native textures, so ids must stay below 8, and each texture id is 100 plus the
// instance id.
struct Merging : testing::Test, ITextureLookup {
    std::optional<Texture> Find(int32_t id) const override {
        return textures.contains(id) ? std::optional(textures.at(id)) : std::nullopt;
    }
    void UseNativeTexture(int32_t id, const void* rawPtr) override { textures.at(id).RawPtr = rawPtr; }

    void Allocate(int32_t id, const std::string& name, bool isUploaded = true) {
        textures[id] = {name, isUploaded ? &native[id] : nullptr};
        merger.OnTexture2dAllocated(id, name, 100 + id);
    }
    void Frames(int count) {
        while (count-- > 0)
            merger.OnPostRender();
    }

    char native[8] = {};
    std::map<int32_t, Texture> textures;
    TextureMerger merger{*this};
};

TEST_F(Merging, SharesInTheThirdFrameAfterTheLastAllocation) {
    Allocate(1, "lawn-0123abcd");
    Frames(2);
    // Two of the three frames have passed, and this allocation starts the count again.
    Allocate(2, "lawn-ffffffff");
    Allocate(3, "lawn-0123ABCD");
    Allocate(4, "lawn", false);
    Frames(2);
    EXPECT_EQ(textures[2].RawPtr, &native[2]);
    Frames(1);
    EXPECT_EQ(textures[2].RawPtr, &native[1]);
    // Capital letters don't count as a hash, so texture 3 keeps its full name and its own pointer.
    EXPECT_EQ(textures[3].RawPtr, &native[3]);

    // Texture 4 had no native texture during the merge and was queued again, so a single frame is
    // enough now.
    textures[4].RawPtr = &native[4];
    Frames(1);
    EXPECT_EQ(textures[4].RawPtr, &native[1]);
    EXPECT_EQ(TextureMerger::GetTextureNameNoHash("-0123abcd"), "-0123abcd");
}

TEST_F(Merging, NeverSharesAReleasedOrReplacedTexture) {
    Allocate(1, "released");
    Allocate(2, "replaced");
    Frames(3);
    // Instance id 0 reports a release; 101 is the texture id of instance 1.
    merger.OnTexture2dAllocated(0, "", 101);
    // Texture 2 no longer uses the pointer stored for its name. So 4 becomes the new source, and 5
    // then shares with 4.
    textures[2].RawPtr = &native[7];
    Allocate(3, "released");
    Allocate(4, "replaced");
    Allocate(5, "replaced");
    Frames(3);
    EXPECT_EQ(textures[3].RawPtr, &native[3]);
    EXPECT_EQ(textures[4].RawPtr, &native[4]);
    EXPECT_EQ(textures[5].RawPtr, &native[4]);
}

TEST(VantorLiveUpdateServerFactory, LeavesOnlyItsCamera) {
    const Engine::Ref<Engine::SceneObject> on = Engine::SceneObject::Create("On"),
                                           off = Engine::SceneObject::Create("Off");
    on->Add<VantorLiveUpdateServerFactory>();
    on->Add<MemorySpyInstanciator>();
    off->Add<VantorLiveUpdateServerFactory>().MergeSameNameTextures = false;
    // Two steps, because the factory adds AutomaticMergeTexture only when it starts, and that
    // component must then start and remove itself too.
    Engine::Step(0.1f);
    Engine::Step(0.1f);
    EXPECT_FALSE(off);
    EXPECT_EQ(on->Components().size(), 1u);
    EXPECT_EQ(on->Get<Engine::Camera>()->Layers, 0u);
    Engine::DestroyNow(*on);
}

TEST(SpyUtility, ReadsWhatItWrites) {
    // The first two ids lie on both sides of the limit where decimal changes to hexadecimal.
    for (auto [id, text] : {std::pair{-1'000'000, "-1000000"}, {-1'000'001, "F4241"}, {123, "123"}}) {
        EXPECT_EQ(SpyUtility::InstanceIdToString(id), text);
        EXPECT_EQ(SpyUtility::InstanceStringToId(text), id);
    }
    for (const char* wrong : {"", "G", "-F"})
        EXPECT_THROW(SpyUtility::InstanceStringToId(wrong), std::invalid_argument) << wrong;

    for (auto [size, text] : {std::pair{0, "0B"},
                              {1023, "1023B"},
                              {1024, "1KB"},
                              {1048575, "1023KB"},
                              {1073741823, "1023MB"},
                              {1 << 30, "1.00TB"},
                              {-2048, "2KB"}})
        EXPECT_EQ(SpyUtility::MemSizeToString(size), text);
    // "MB" has no number before its unit, "12" has no unit, and "9TB" exceeds the range and is
    // capped.
    for (auto [text, size] :
         {std::pair{"1.50TB", 3 << 29}, {"2KB", 2048}, {"7B", 7}, {"MB", 0}, {"12", 0}, {"9TB", INT32_MAX}})
        EXPECT_EQ(SpyUtility::MemStringToSize(text), size) << text;
}

}  // namespace VantorLiveUpdate
