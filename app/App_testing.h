#pragma once

#include "engine/core/Scene_testing.h"
#include "engine/fields/Assets.h"

// Has the assets of the whole program at hand.
class AppTest : public Engine::SceneTest {
  protected:
    AppTest() {
        if (!Engine::Assets::Addresses().empty()) return;
        for (const char* folder : {ASSET_FOLDERS})
            Engine::Assets::AddFolder(folder);
    }
};
