/*
 * Follows the scenes that come before the lobby: the film, the loaders and the splash. Each test
 * builds one from bare objects, runs the loop for some seconds and asks whether the lobby is
 * loaded. The times add up within a test, so every check depends on the ones before it.
 */
#include "ErrorWatch.h"
#include "client/ClientFixture.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/start/ObbDownloader.h"
#include "client/core/start/SplashScreenController.h"
#include "client/core/start/TreshLoader.h"
#include "client/core/start/VideoStart.h"
#include "platform/files/Files.h"

namespace Trelvane::Client
{
    // The small scenes that lead to the lobby.
    class StartScenesTest : public ClientFixture
    {
    protected:
        // Both values outlast the scene objects; left set, they would decide how the next test
        // starts.
        ~StartScenesTest() override
        {
            ObbDownloader::CanStart = false;
            ConnectionSettings::I().Expansion = {};
        }

        // Runs the time first, so asking again moves the game on.
        static bool IsInLobbyAfter(float seconds)
        {
            FrameLoop::Current().RunFor(seconds);
            return Scenes::IsLoaded("Lobby");
        }

        // With a film of three seconds.
        static VideoStart& Intro()
        {
            // Two by two pixels in this format take four bytes of brightness and one for each of
            // two colours, six in all, as many as the letters after FRAME. At one frame a second,
            // the fourth frame begins at second three.
            std::string film = "YUV4MPEG2 W2 H2 F1:1 C420jpeg\n";
            for (int i = 0; i < 4; ++i)
                film += "FRAME\ngreyyy";
            auto& intro = Object::Create("Intro").AddComponent<VideoStart>();
            intro.LoaderCanvas = &Object::Create("Loader", &intro.GetObject());
            // Starts hidden, so that a later look can tell whether the intro has shown it.
            intro.LoaderCanvas->SetActive(false);
            intro.VideoCanvas = &Object::Create("Video", &intro.GetObject());
            intro.Vp = &intro.VideoCanvas->AddComponent<VideoPlayer>();
            intro.Vp->Address = Folders::Data() + "/intro.y4m";
            intro.Vp->PlaysOnStart = true;
            EXPECT_EQ(Files::Write(intro.Vp->Address, film), "");
            return intro;
        }
    };

    TEST_F(StartScenesTest, TheIntroLeadsToTheLobbyAtItsEndOnceTheFilesAreThere)
    {
        const Link<VideoStart> intro = &Intro();
        // Fetched now, because the intro is gone by the time the loader is checked.
        const auto loader = intro->LoaderCanvas;
        // A tap alone does not lead on while no downloader has reported the files.
        intro->OnClick();
        EXPECT_FALSE(IsInLobbyAfter(1));
        Object::Create().AddComponent<ObbDownloader>();
        EXPECT_FALSE(IsInLobbyAfter(1)) << "the film still plays";
        // Two seconds have passed before; the film ends during these four.
        EXPECT_TRUE(IsInLobbyAfter(4));
        EXPECT_FALSE(intro);
        // The loader was created under the intro, yet it has to survive it and stay visible while
        // the scene changes.
        EXPECT_TRUE(loader && loader->IsActive());
    }

    TEST_F(StartScenesTest, ATapSkipsTheIntro)
    {
        Object::Create().AddComponent<ObbDownloader>();
        auto& intro = Intro();
        EXPECT_FALSE(IsInLobbyAfter(0.5f));
        // Sent by name, so the handler must stay reachable as OnClick.
        intro.GetObject().Send("OnClick");
        EXPECT_TRUE(IsInLobbyAfter(0.5f));
    }

    TEST_F(StartScenesTest, ALoaderOpensTheLobbyAtOnce)
    {
        Object::Create().AddComponent<TreshLoader>();
        EXPECT_TRUE(IsInLobbyAfter(0.5f));
    }

    TEST_F(StartScenesTest, OnlyTheRightExpansionFileOpensTheLobby)
    {
        ExpectError("its checksum is another");
        ConnectionSettings::I().Expansion = {3, "BA7816BF8F01CFEA414140DE5DAE2223B00361A396177A9CB410FF61F20015AD"};
        // Starts the loading by hand on a new downloader at each call.
        const auto load = []
        {
            auto& downloader = Object::Create().AddComponent<ObbDownloader>();
            downloader.Run(downloader.LoadLevel());
        };
        load();
        EXPECT_FALSE(IsInLobbyAfter(2));
        // A file that is not there yet is no error; the downloader goes on waiting.
        EXPECT_TRUE(Errors.empty());

        // The first downloader is still waiting and picks this file up without another call. Its
        // content is as long as the right one, so the length alone could not give it away.
        ASSERT_EQ(Files::Write(Folders::Data() + "/obb/main.9.obb", "abd"), "");
        EXPECT_FALSE(IsInLobbyAfter(2));
        ASSERT_EQ(Errors.size(), 1u);
        EXPECT_NE(Errors[0].find("wwww error "), std::string::npos);

        ASSERT_EQ(Files::Write(Folders::Data() + "/obb/main.10.obb", "abc"), "");
        // The wrong file is not removed by the test; a new downloader must still get to the right
        // one under another number.
        load();
        EXPECT_TRUE(IsInLobbyAfter(2));
    }

    TEST_F(StartScenesTest, TheSplashLetsItsSceneComeUnderTheOverlay)
    {
        // The splash destroys itself in the end, and the link turns false then, where a plain
        // reference would dangle.
        const Link<SplashScreenController> splash = &Object::Create().AddComponent<SplashScreenController>();
        splash->timeLoadingScreen = 2;
        splash->img_black = &Object::Create("Black", &splash->GetObject()).AddComponent<Image>();
        splash->targetScene = Scenes::Load("Lobby");
        // Held back, the loaded scene cannot open by itself; the splash has to let it go.
        splash->targetScene->Hold();
        splash->Run(splash->FadeToScene());
        EXPECT_FALSE(IsInLobbyAfter(1.5f));
        // Half a second of the two is left, and the black picture has faded nearly as far.
        EXPECT_NEAR(splash->img_black->Alpha(), 0.3f, 0.1f);
        EXPECT_TRUE(IsInLobbyAfter(1));
        // The lobby is already there, but the flag waits until the splash itself has finished.
        EXPECT_FALSE(SplashScreenController::IsVideoEnded);
        FrameLoop::Current().RunFor(1);
        EXPECT_FALSE(splash);
        EXPECT_TRUE(SplashScreenController::IsVideoEnded) << "or the game would wait for ever";
    }
}
