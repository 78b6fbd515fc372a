/*
 * Asks the renderer grid which meshes lie in a small box while things stand, move and are
 * destroyed. A thing that isn't static is found at its new place at once; a static one that moves
 * leaves its old place at once but turns up at the new one only after some frames.
 */
#include "platform/world/RendererGrid.h"

#include <gtest/gtest.h>

#include "platform/time/FrameLoop.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    TEST(RendererGridTest, FindsWhatStandsWhatWalksAndWhatShouldNotHaveMoved)
    {
        FrameLoop loop(0.1f);
        const MeshShape box{};
        const auto put = [&](const char* name, bool isStatic) -> Object&
        {
            auto& thing = Object::Create(name);
            thing.AddComponent<MeshRenderer>().Mesh = MeshShape::Build({&box, 1});
            thing.IsStatic = isStatic;
            return thing;
        };
        const auto at = [](float x)
        {
            std::string names;
            // Names end with a space, so the joined text also shows the order, in which the static
            // rock comes first.
            RendererGrid::Current().ForEachMesh({{x, 0, 0}, Vector3::One}, [&](auto& mesh) { names += mesh.Name(); });
            return names;
        };
        auto &rock = put("rock ", true), &beetle = put("beetle ", false);
        EXPECT_EQ(at(0), "rock beetle ");
        beetle.GetTransform().SetPosition({100, 0, 0});
        rock.GetTransform().SetPosition({100, 0, 0});
        EXPECT_EQ(at(0), "");
        EXPECT_EQ(at(100), "beetle ");
        for (int frame = 0; frame < 16; ++frame)
            loop.RunFrame(), at(0);
        EXPECT_EQ(at(100), "rock beetle ");
        // DestroyNow has to take both out of the grid without another frame.
        rock.DestroyNow();
        beetle.DestroyNow();
        EXPECT_EQ(at(100), "");
    }
}
