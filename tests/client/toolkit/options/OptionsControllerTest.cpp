/*
 * Drives the options page as a player would, through its fields, buttons and toggles, and checks
 * what the page shows and what reaches a scripted server. Open loads a page and lets it settle,
 * Connect starts the server and brings the game into the lobby, and Sent reads back the requests.
 * Sent uses that server, so Connect has to come first. The last test draws the page in a window
 * and measures each text against its area.
 */
#include "client/toolkit/options/OptionsController.h"

#include <cstdlib>

#include <fmt/format.h>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "client/core/Dock.h"
#include "client/core/ScriptedServer.h"
#include "client/core/player/FolderSave.h"
#include "client/services/SocialButtonController.h"
#include "client/toolkit/audio/AudioFixture.h"
#include "client/toolkit/audio/SoundSettingsController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIObjects.h"
#include "common/player/heroes/Character.h"
#include "common/terra/EMob.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/files/Folders.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Widgets.h"
#include "platform/screen/Window.h"

namespace Trelvane::Client
{
    using Op = OperationCode;
    using testing::ElementsAre;
    using testing::HasSubstr;

    namespace
    {
        struct OptionsControllerTest : AudioFixture
        {
            OptionsControllerTest()
            {
                TextLocalExt::Init(&FileResource::Load);
                Model().Character->HeroType = EMob::Aila;
                Model().Character->Message = "Hello";
                ImageExt::IcoAtlas = Resources::Load<SpriteAtlas>("Atlases/Icons");
            }
            ~OptionsControllerTest() override { ImageExt::IcoAtlas = nullptr; }

            // Without an argument each call makes a root of its own, so a second Open gives a
            // fresh page beside the first.
            static OptionsController& Open(Object& root = Object::Create())
            {
                auto& panel = *UIObjects::Load<OptionsController>(&root);
                Pass(0.2F);
                return panel;
            }

            void Connect()
            {
                server_ = ScriptedServer::Start();
                Game().DoConnect(EServerHosts::Azure);
                Until([&] { return Game().State() == Network::EClientState::JoinedLobby; });
            }

            // All that the server has been asked since the last call, each with its text.
            Names Sent()
            {
                auto& requests = server_->Requests;
                // Requests arrive in order, so once this one is there the earlier ones are too. It
                // is taken off again before the list is read.
                Game().SendGetProfile(); // marks the end
                Until([&] { return !requests.empty() && ScriptedServer::CodeOf(requests.back()) == Op::GetProfile; });
                requests.pop_back();
                Names sent;
                // The exchange empties the server's list, so the next call reports only what came
                // later. A text under Key::Id is appended, as in "HeroMessage Good bye"; a request
                // without one gives its name alone.
                for (const auto& request : std::exchange(requests, {}))
                {
                    sent.push_back(NameOf(ScriptedServer::CodeOf(request)));
                    if (const auto* text = Network::Find<std::string>(request.Parameters, ToNumber(Key::Id)))
                        sent.back() += " " + *text;
                }
                return sent;
            }

        private:
            void Until(const std::function<bool()>& test)
            {
                // ASSERT_TRUE leaves only this function: a wait that fails marks the test as
                // failed, but the caller carries on.
                ASSERT_TRUE(server_->Until([this] { Game().Service(); }, test));
            }

            std::unique_ptr<ScriptedServer> server_;
        };
    }

    TEST_F(OptionsControllerTest, AChangedMessageCanBeSaved)
    {
        Connect();
        Model().Character->IsHide = true;
        auto& panel = Open();
        EXPECT_TRUE(panel.HideNameToggle->IsOn());
        EXPECT_FALSE(panel.SendMessageButton->IsActive());
        // Spaces at the ends do not count: this equals the stored Hello, so there is nothing to
        // save.
        panel.MessageInput->SetContent(" Hello ");
        EXPECT_FALSE(panel.SendMessageButton->IsActive());
        panel.MessageInput->SetContent(" Good bye ");
        panel.SendMessageButton->Click();
        // After the news of a changed character the page compares again, and the button has to be
        // gone.
        Model().OnUpdateCharacter();
        EXPECT_FALSE(panel.SendMessageButton->IsActive());
        panel.HideNameToggle->SetOn(false);
        EXPECT_THAT(Sent(), ElementsAre("HeroMessage Good bye", "HideName"));
    }

    TEST_F(OptionsControllerTest, TheAccessCodeIsNeverSentAndNeedsTheRightsOfTheAccount)
    {
        ExpectError("no rights of a developer");
        const TemporaryFolder folder;
        Folders::SetData(folder.Path());
        FolderSave::Init(); // the dock keeps timers
        auto& dock = Object::Create("Dock").AddComponent<Dock>();
        dock.AdminCanvas = &Object::Create("AdminCanvas").AddComponent<Rectangle>();
        Connect();
        auto& panel = Open();
        panel.MessageInput->SetContent(ConnectionSettings::I().DeveloperCode);
        // The round without rights has to come first: the canvas is not emptied between rounds, so
        // a child added by the other round would spoil the count of 0.
        for (const int admin : {0, 1})
        {
            Errors.clear();
            Model().Player->Account.Admin = admin;
            panel.SendMessageButton->Click();
            EXPECT_EQ(Errors.size(), admin ? 0U : 1U);
            EXPECT_EQ(dock.AdminCanvas->GetObject().Children().size(), admin ? 1U : 0U);
        }
        EXPECT_THAT(Sent(), testing::IsEmpty());
        // The dock goes while the data folder it was set up with is still in place.
        dock.GetObject().DestroyNow();
        Folders::SetData("");
    }

    TEST_F(OptionsControllerTest, TheNicknameIsChangedOnceAndOnlyAfterAYes)
    {
        Connect();
        auto& panel = Open();
        // The refusal comes first, because a yes locks the field. The two names differ by one
        // letter, and the question mark in the expected text keeps Veldr from matching Veldra.
        for (const bool isYes : {false, true})
        {
            panel.ChangeNickNameInputField->SetContent(isYes ? " Veldra " : "Veldr");
            panel.SendNickButton->Click();
            EXPECT_THAT(MessageBox::I().Caption->Content, HasSubstr(isYes ? "на Veldra?" : "на Veldr?"));
            isYes ? MessageBox::I().OnOkClick() : MessageBox::I().OnCancelClick();
            Pass(1);
            EXPECT_EQ(Sent(), isYes ? Names{"ChangeNick Veldra"} : Names{});
            EXPECT_EQ(panel.ChangeNickNameInputField->CanPress(), !isYes);
            EXPECT_EQ(panel.LockChangeNickName->IsActive(), isYes);
        }
        // A page opened later learns from the account that the one change has been used up.
        Model().Player->Account.NickIsChange = true;
        EXPECT_FALSE(Open().ChangeNickNameInputField->CanPress());
    }

    TEST_F(OptionsControllerTest, AHiddenPageFollowsTheLanguage)
    {
        auto& panel = Open();
        panel.ChangeNickNameInputField->SetContent("Veldra"); // can be saved
        panel.CommunityToggle->SetOn(true);
        panel.SetActive(false);
        // Reads the captions afresh on each call, even while the page is hidden.
        const auto words = [&]
        {
            return Names{panel.SendNickButton->Caption->Content, panel.Holder->Content,
                         panel.SocialButton->Btn->Caption->Content};
        };
        const auto before = words();
        PlayerOptionsExt::SetLanguage(TextLocalExt::En);
        EXPECT_THAT(words(), ElementsAre("SAVE", "One-time nickname change", LocalText::Get("CommunityButton")));
        PlayerOptionsExt::SetLanguage(TextLocalExt::Ru);
        // This holds only if the test began in Russian, since the first words were taken ahead of
        // any switch.
        EXPECT_EQ(words(), before);
    }

    // Beside the block of volumes. With SHOTS=folder in the environment the pictures are kept there, to be looked at.
    TEST_F(OptionsControllerTest, EveryTextHasItsPlace)
    {
        const auto window = Window::Open({"Options", 1280, 720, true});
        ASSERT_TRUE(window) << window.Error();
        Input input;
        // Declared after the window it refers to, and so destroyed before it.
        Interface interface(**window);
        for (const std::string language : {"En", "Ru"})
        {
            TextLocalExt::SetCurrentLanguage(language);
            auto& page = Object::Create().AddComponent<Canvas>().GetObject();
            auto& side = Widgets::Add(page, "Side");
            side.Fill({60, 82}, {1040, 82});
            auto& settings = Widgets::Add(page, "Settings");
            settings.Fill({960, 82}, {60, 82});
            UIObjects::Load<SoundSettingsController>(&settings.GetObject());
            auto& panel = Open(side.GetObject());
            // The open state leaves both fields empty; the locked one has a message and shows a
            // nickname in the holder.
            for (const bool isLocked : {false, true})
            {
                panel.MessageInput->SetContent(isLocked ? "Hello" : "");
                panel.LockChangeNick(isLocked);
                panel.ChangeNickNameInputField->SetContent("");
                if (isLocked)
                    panel.Holder->Content = "Veldra";
                Pass(0.2F);
                for (auto* text : page.GetComponentsBelow<Text>())
                {
                    // A text may exceed its area by up to 1 unit in width and in height.
                    EXPECT_LE(text->Layout().Size().X, text->Area().Size().X + 1) << text->Content;
                    EXPECT_LE(text->Layout().Size().Y, text->Area().Size().Y + 1) << text->Content;
                }
                // The names look like Options-En-false.png, one for each language and lock state.
                if (const auto* shots = std::getenv("SHOTS"))
                    EXPECT_TRUE(
                        (*window)->Read().SavePng(fmt::format("{}/Options-{}-{}.png", shots, language, isLocked)));
            }
            // The old page has to go before the next language is drawn, or both would be on the
            // screen.
            page.DestroyNow();
        }
    }
}
