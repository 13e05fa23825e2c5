#include "engine/core/TypeName.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

struct Leaf {};
template <class... T>
struct Tree {};

TEST(TypeName, LeavesNamespacesOut) {
    struct Local {};
    EXPECT_EQ(TypeName(typeid(int)), "int");
    EXPECT_EQ(TypeName(typeid(Leaf)), "Leaf");
    EXPECT_EQ(TypeName(typeid(Local)), "Local");
    EXPECT_EQ(TypeName(typeid(Tree<Leaf, Tree<int>>)), "Tree<Leaf, Tree<int> >");
}

}  // namespace
}  // namespace Engine
