#include "client/dev/Gallery.h"

#include <cstdlib>

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "client/toolkit/ImageExt.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/interface/ScrollView.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/Light.h"
#include "platform/world/World.h"

namespace Trelvane::Client
{
    using Platform::Object;

    namespace
    {
        struct GalleryTest : testing::Test
        {
            GalleryTest()
            {
                ImageExt::IcoAtlas = Platform::Resources::Load<Platform::SpriteAtlas>("Atlases/Icons");
                ImageExt::MainAtlas = Platform::Resources::Load<Platform::SpriteAtlas>("Atlases/Main");
            }
            ~GalleryTest() override { ImageExt::IcoAtlas = ImageExt::MainAtlas = nullptr; }
        };
    }

    // With SHOTS=folder in the environment the whole gallery is kept there, to be looked at.
    TEST_F(GalleryTest, ThePicturesThatScreensAskForMostAreThere)
    {
        auto window = Platform::Window::Open({"Gallery", 1920, 2300, true});
        ASSERT_TRUE(window) << window.Error();
        Platform::FrameLoop loop(1.0F / 60);
        Platform::Input input;
        Platform::Interface interface(**window);
        const Platform::World world(interface);
        Platform::Picture shot;
        interface.OnDrawn.Add([&] { shot = (*window)->Read(); });

        std::string missing;
        for (const auto& [name, picture] : Gallery::Pictures())
            for (const auto* kind : {"EMob.", "EHeroClass.", "EHeroRace.", "EModuleType.", "ERarety."})
                if (name.starts_with(kind) && !picture)
                    missing += name + " ";
        EXPECT_EQ(missing, "EMob.AllyEnd "); // which only marks the end of a range

        const char* folder = std::getenv("SHOTS");
        if (!folder)
            return;
        Object::Create("Sun").AddComponent<Platform::Light>().Kind = Platform::ELight::Sun;
        auto& page = Object::Create("Page").AddComponent<Platform::Canvas>();
        auto& gallery = page.GetObject().AddComponent<Gallery>();
        for (const bool isWorld : {false, true})
        {
            isWorld ? gallery.ShowTemplates() : gallery.ShowPictures();
            loop.RunFor(0.1F);
            auto& list = *page.GetComponentBelow<Platform::ScrollView>();
            const int shots = static_cast<int>(list.Content->Height() / list.Viewport->Height()) + 1;
            for (int i = 0; i < shots; ++i)
            {
                list.SetVerticalPosition(shots == 1 ? 1 : 1 - static_cast<float>(i) / static_cast<float>(shots - 1));
                loop.RunFor(0.1F);
                EXPECT_TRUE(
                    shot.SavePng(fmt::format("{}/gallery-{}-{}.png", folder, isWorld ? "world" : "pictures", i)));
            }
        }
    }
}
