/*
 * Loads a page of widgets from its object file, translates its texts if asked, lays out its three
 * areas for the given screen, fills its list with cards and draws it in a window. Control goes
 * from Read over Put and Fill to the frame loop, which has to run before there is a picture to
 * keep. Three pictures are then taken of the same page: plain, with an open drop-down list and
 * with a message box.
 */
#include <cstdlib>

#include <gtest/gtest.h>

#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/input/Input.h"
#include "platform/interface/Button.h"
#include "platform/interface/DropDown.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Text.h"
#include "platform/scenes/Templates.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

// The page with every widget: as a person would see it, in both languages and on both kinds of screens. With
// SHOTS=folder in the environment its pictures are kept there, to be looked at.
namespace Trelvane::Platform
{
    namespace
    {
        // Pairs are put in by plain search, so a text is also found inside a longer one, and the
        // leading space of " в секунду" has to stand on both sides. No English text holds a
        // Russian one, so a later pair can't spoil what an earlier one has put in.
        const std::pair<const char*, const char*> English[] = {
            {"ВХОД", "SIGN IN"},
            {"Аккаунт", "Account"},
            {"Прогресс", "Progress"},
            {"Логин", "Login"},
            {"Ваше имя", "Your name"},
            {"Пароль", "Password"},
            {"Имя героя", "The hero's name"},
            {"Мир: Релиз", "World: Release"},
            {"Мир: Проба", "World: Test"},
            {"Мир: Дома", "World: Home"},
            {"Звук", "Sound"},
            {"Речь", "Speech"},
            {"Войти", "Enter"},
            {"Недоступно", "Not available"},
            {"ИГРАТЬ", "PLAY"},
            {"ОБОРОНА", "DEFENCE"},
            {"Состояние", "State"},
            {"Бьёт одну цель лучом.", "Strikes one target with a beam."},
            {"Дальность 10", "Range 10"},
            {"урон 10", "damage 10"},
            {" в секунду", " a second"},
            {"строится 40 с", "built in 40 s"},
            {"Лазерная турель", "Laser turret"},
            {"Дуговая турель", "Arc turret"},
            {"Силовая стена", "Force wall"},
            {"Шагающая турель", "Walking turret"},
        };

        struct Screen
        {
            const char* Name;
            int Width, Height;
            Vector2 Reference;
            Rect Form, List, Signs; // shares of the screen
        };

        // A share is X, Y, width and height, with Y growing upwards. On the wide screen Form ends
        // at 0.02 + 0.32 = 0.34 and List begins at 0.36; on the high one List lies at the bottom
        // up to 0.015 + 0.255 = 0.27, and the other two stand above it from 0.285.
        constexpr Screen Screens[] = {
            {"wide",
             1280,
             720,
             {1920, 1080},
             {0.02f, 0.03f, 0.32f, 0.94f},
             {0.36f, 0.03f, 0.3f, 0.94f},
             {0.68f, 0.03f, 0.3f, 0.94f}},
            {"high",
             800,
             1024,
             {1080, 1382},
             {0.03f, 0.285f, 0.46f, 0.7f},
             {0.03f, 0.015f, 0.94f, 0.255f},
             {0.51f, 0.285f, 0.46f, 0.7f}},
        };

        std::string Replaced(std::string text, const char* from, const char* to)
        {
            // Goes on behind the text just put in, so that a replacement which holds the searched
            // text again isn't replaced without end. An empty search text would be found
            // everywhere and must not be passed.
            for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += std::strlen(to))
                text.replace(at, std::strlen(from), to);
            return text;
        }

        Ref<Object> Read(const std::string& name, bool isEnglish)
        {
            auto text = *Files::ReadText(Folders::Assets() + "/../test-files/platform/interface/" + name + ".object");
            for (const auto& [russian, english] : English)
                if (isEnglish)
                    text = Replaced(text, russian, english);
            // A failure is noted and null handed back, since a function with a result can't use
            // ASSERT; the test stops on the null.
            auto object = Templates::Parse(text, name);
            EXPECT_TRUE(object) << object.Error();
            return object ? *object : nullptr;
        }

        // Anchors at the corners of the share, with no offset and no extra size, make the area
        // exactly that part of its parent. The page must have a child of that name with a
        // Rectangle.
        void Put(Object& page, const char* name, const Rect& share)
        {
            auto& area = *page.Child(name)->GetComponent<Rectangle>();
            area.SetAnchors({share.X, share.Y}, {share.Right(), share.Top()});
            area.SetPosition({});
            area.SetSizeDelta({});
        }

        struct Card
        {
            const char* Icon;
            const char* Name;
            const char* Price;
            const char* Color;
        };
        // The names stand in the table of translations letter for letter, or they would stay
        // Russian on the English page.
        constexpr Card Cards[] = {
            {"\ue9ea", "Лазерная турель", "120", "Text"},      {"\ue9b3", "Дуговая турель", "180", "Rare"},
            {"\ue9eb", "Силовая стена", "40", "Text"},         {"\ue9ac", "Шагающая турель", "260", "Epic"},
            {"\ue9a2", "Лазерная турель", "310", "Legendary"}, {"\ue9e4", "Дуговая турель", "90", "Theirs"},
            {"\ue9af", "Силовая стена", "75", "Ours"},         {"\ue92b", "Шагающая турель", "—", "Off"}};

        void Fill(Object& content, const Object& pattern, bool isEnglish)
        {
            for (const auto& card : Cards)
            {
                auto& copy = *Clone(&pattern, {.Parent = &content});
                std::string name = card.Name;
                for (const auto& [russian, english] : English)
                    name = isEnglish ? Replaced(name, russian, english) : name;
                copy.Child("Icon")->GetComponent<Text>()->Content = card.Icon;
                copy.Child("Icon")->GetComponent<Text>()->Color = Theme::Current().ColorOf(card.Color);
                copy.Child("Name")->GetComponent<Text>()->Content = name;
                copy.Child("Price")->GetComponent<Text>()->Content = std::string("\uea35 ") + card.Price;
            }
        }
    }

    class WidgetPageTest : public testing::TestWithParam<std::tuple<Screen, bool>>
    {
    };

    TEST_P(WidgetPageTest, ShowsEveryWidget)
    {
        const auto& [screen, isEnglish] = GetParam();
        auto window = Window::Open({"Widgets", screen.Width, screen.Height, true});
        ASSERT_TRUE(window) << window.Error();
        FrameLoop loop(1.0f / 60);
        Input input;
        Interface interface(**window);
        Picture shot;
        interface.OnDrawn.Add([&] { shot = (*window)->Read(); });

        const auto pattern = Read("WidgetPage", isEnglish), card = Read("WidgetCard", isEnglish);
        ASSERT_TRUE(pattern && card);
        // Set on the pattern before it is cloned, so the page has the right reference from its
        // first frame.
        pattern->GetComponent<Canvas>()->Reference = screen.Reference;
        auto& page = *Clone(pattern.get());
        Put(page, "Form", screen.Form);
        Put(page, "List", screen.List);
        Put(page, "Signs", screen.Signs);
        Fill(*page.FindBelow("Content"), *card, isEnglish);
        page.FindBelow("Lock")->Child("Text")->GetComponent<Text>()->Content = isEnglish ? "Level 9" : "Уровень 9";
        page.FindBelow("Account")->GetComponent<Button>()->SetSelected(true);
        page.FindBelow("Waiting")->GetComponent<Button>()->SetWaiting(true);
        loop.RunFor(0.1f);

        const auto keep = [&](const char* name)
        {
            // Without SHOTS nothing is written and the test only checks. One of the names is
            // widgets-wide-en.png.
            if (const char* folder = std::getenv("SHOTS"))
                EXPECT_TRUE(
                    shot.SavePng(fmt::format("{}/{}-{}-{}.png", folder, name, screen.Name, isEnglish ? "en" : "ru")));
        };
        keep("widgets");
        // Measured before the list and the message box come up, so the limit holds for the plain
        // page with its eight cards.
        EXPECT_LT(interface.Calls(), 20);

        page.FindBelow("World")->GetComponent<DropDown>()->Open();
        loop.RunFor(0.1f);
        keep("list");
        // Closed first, or the list would still be open in the picture of the question.
        page.FindBelow("World")->GetComponent<DropDown>()->Close();
        Clone(Templates::Find("Widgets/MessageBox"), {.Parent = &page});
        loop.RunFor(0.1f);
        keep("question");
    }

    INSTANTIATE_TEST_SUITE_P(All, WidgetPageTest, testing::Combine(testing::ValuesIn(Screens), testing::Bool()));
}
