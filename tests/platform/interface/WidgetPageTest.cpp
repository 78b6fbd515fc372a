#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "platform/interface/Button.h"
#include "platform/interface/DropDown.h"
#include "platform/interface/Icons.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Ring.h"
#include "platform/interface/Slider.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Toggle.h"
#include "platform/interface/Widgets.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    TEST(WidgetPageTest, Smoke)
    {
        auto window = Window::Open({"Widgets", 1280, 720, true});
        ASSERT_TRUE(window) << window.Error();
        FrameLoop loop(1.0f / 60);
        Input input;
        Interface interface(**window);
        Picture shot;
        interface.OnDrawn.Add([&] { shot = (*window)->Read(); });

        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>();
        auto& panel = Widgets::AddFrame(canvas.GetObject(), "Panel", "Panel");
        panel.Area().SetSize({900, 700});
        panel.Area().SetPosition({-300, 0});
        auto& group = Widgets::AddGroup(panel.GetObject(), "Group", ELayout::Column);
        group.GetComponent<Rectangle>()->Fill({40, 40}, {40, 40});
        Widgets::AddText(group.GetObject(), "ОБОРОНА", "Title");
        Widgets::AddText(
            group.GetObject(),
            "Веледра, уровень 12, исчезнет вместе со снаряжением. <color=Main>Вернуть</color> её будет <b>нельзя</b>.");
        auto& row = Widgets::AddGroup(group.GetObject(), "Row", ELayout::Row);
        Widgets::Add<Button>(row.GetObject(), "Оставить");
        Widgets::Add<Button>(row.GetObject(), "Удалить", "Danger");
        Widgets::Add<Button>(row.GetObject(), "ИГРАТЬ", "Main");
        Widgets::Add<Toggle>(group.GetObject(), "Звук").SetOn(true);
        Widgets::Add<Slider>(group.GetObject(), "Slider").SetValue(0.4f);
        auto& choice = Widgets::Add<DropDown>(group.GetObject(), "Drop");
        choice.Add({"Один", "Два"});
        choice.SetIndex(1);
        Widgets::Add<TextInput>(group.GetObject(), "Логин");
        auto& icons = Widgets::AddText(group.GetObject(), "\ue950 \ue958 ★★★ \uea35 12 480 Latin text");
        icons.Color = Theme::Current().ColorOf("Live");

        loop.RunFrame();
        loop.RunFrame();
        loop.RunFrame();
        ASSERT_TRUE(shot.SavePng(testing::TempDir() + "page.png"));
    }
}
