#include "platform/drawing/Shader.h"

#include <set>

#include <gtest/gtest.h>

#include "platform/screen/Window.h"

namespace Trelvane::Platform
{
    // Many are only loaded by a rare effect or by what somebody chooses in the options.
    TEST(ShaderTest, EveryOneBuilds)
    {
        const std::set<std::string> parts{"Border", "Dissolve",  "Frame", "Ghost", // that others complete
                                          "Marked", "Interface", "Pass",  "World"};

        const auto window = Window::Open({"Shaders", 64, 64, true});
        ASSERT_TRUE(window) << window.Error();
        const auto all = Resources::LoadAll<Shader>("shaders");
        EXPECT_GT(all.size(), parts.size());
        for (const auto& shader : all)
            if (!parts.contains(shader->Name()))
                EXPECT_TRUE(shader->Use()) << shader->Name();
    }
}
