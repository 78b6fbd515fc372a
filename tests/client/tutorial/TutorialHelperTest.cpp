/*
 * Checks how TutorialHelper keeps its hints: which topics are queued in NextHelps, which count as
 * shown in ShownHelps, and how the bubble and the ring behave beside other widgets. The three
 * containers of topics and hints are static and shared, so a test sets them itself before it looks
 * at the outcome. The tests of the queue compare its content after PutOff or TryShowHelp. Those of
 * the ring and the bubble build a small canvas, show the hint on a control, and mostly run a frame
 * before they look, as the ring follows its control from frame to frame.
 */
#include "client/tutorial/TutorialHelper.h"

#include <gmock/gmock.h>

#include "client/ClientFixture.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/tutorial/help/HelpPointers.h"
#include "client/ui/WindowShowHideHelper.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/EHelp.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Client
{
    namespace Widgets = Platform::Widgets;

    class TutorialHelperTest : public ClientFixture
    {
    protected:
        // Presses and lets go at the widget's position, with a frame after each event. Only the
        // position is passed on, so whatever takes touches at that point gets the tap, be it the
        // widget or a ring around it.
        void Tap(const Component& widget)
        {
            for (const auto kind : {InputEvent::EKind::PointerDown, InputEvent::EKind::PointerUp})
            {
                Pointer.Add({.Kind = kind, .Position = widget.GetTransform().Position().XY()});
                FrameLoop::Current().RunFrame();
            }
        }

        Input Pointer;
        const Interface Screen{{800, 600}};
    };

    // Two rings of one topic bring it back once, and nobody has pressed what they are around.
    TEST_F(TutorialHelperTest, WhatABattleTakesFromTheScreenComesAgainFirst)
    {
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        int closed = 0;
        // One counter serves the buttons' clicks and the hints' callbacks alike, so that a zero at
        // the end proves that putting off has run neither.
        const auto count = [&closed] { ++closed; };
        const auto point = [&](const std::string& name, EHelp topic)
        {
            auto& button = Widgets::Add(canvas, name).GetObject().AddComponent<Button>();
            button.OnClick.Add(count);
            HelpPointers::Circle(&button.GetObject(), topic, count);
        };
        // Map counts as shown but gets no open hint here. It must therefore stay in ShownHelps at
        // the end, while Gold and Shop, whose hints are open, go back into the queue.
        TutorialHelper::ShownHelps = {{EHelp::Gold, 0}, {EHelp::Shop, 0}, {EHelp::Map, 0}};
        TutorialHelper::NextHelps = {EHelp::Flag};
        TutorialHelper::CommonHelper()->Show(EHelp::Gold, count);
        point("Weapons", EHelp::Shop);
        point("Armour", EHelp::Shop);
        point("Citizen", EHelp::None);
        // One bubble and three rings, counted singly although two of the rings share a topic.
        EXPECT_EQ(TutorialHelper::OpenedHelps.size(), 4U);

        // The second round finds no hint open. It must leave the queue as it is, neither adding
        // the topics again nor losing them.
        for (int battle = 0; battle < 2; ++battle)
        {
            TutorialHelper::PutOff();
            EXPECT_FALSE(TutorialHelper::InProcess());
            EXPECT_EQ(closed, 0);
            // Shop stands here once for its two rings, the ring with EHelp::None leaves no entry,
            // and both topics come before Flag, which was waiting already.
            EXPECT_THAT(TutorialHelper::NextHelps, testing::ElementsAre(EHelp::Gold, EHelp::Shop, EHelp::Flag));
        }
        EXPECT_TRUE(TutorialHelper::ShownHelps.contains(EHelp::Map));
    }

    TEST_F(TutorialHelperTest, NobodyIsToldOfArmourThatHeHasSold)
    {
        Model().Character = MakeRef<Character>();
        Model().Character->Equipment = MakeRef<CharacterEquipment>();
        Model().Character->Equipment->Armor = EquipmentFactory::CreateTutorArmor();
        Model().Inventory = MakeRef<PlayerInventory>();
        const auto own =
            MakeRef<BaseArmor>(EArmorType::Light, ERarety::Regular, 0, EArmorStructure::Metall, EHeroRace::Admar);
        Model().Inventory->TryAddToInventory(own, false);
        TutorialHelper::NextHelps = {EHelp::EquipArmor};
        TutorialHelper::TryShowHelp();
        // With the own piece still in the inventory the topic has to go on waiting. This makes
        // sure that the empty queue further down comes from the removal, and not from a call that
        // drops whatever it is given.
        EXPECT_THAT(TutorialHelper::NextHelps, testing::ElementsAre(EHelp::EquipArmor));
        Model().Inventory->Remove(*own);
        TutorialHelper::TryShowHelp();
        EXPECT_TRUE(TutorialHelper::NextHelps.empty());
        EXPECT_FALSE(TutorialHelper::ShownHelps.contains(EHelp::EquipArmor)) << "it comes with the next one";
    }

    TEST_F(TutorialHelperTest, ABubbleLeavesInSightWhatItsControlIsAPartOf)
    {
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        auto& portrait = Widgets::Add(canvas, "Portrait");
        portrait.SetPosition({-300, 200});
        auto& sign = Widgets::Add(portrait.GetObject(), "Sign");
        sign.SetSize({30, 30});
        const auto bubble = TutorialHelper::CommonHelper();
        bubble->GetObject().SetParent(&canvas, EPose::KeepLocal);
        // The sign is only 30 wide and lies within the portrait. The last argument names the
        // portrait as what has to stay in sight, so keeping clear of the sign alone would not be
        // enough.
        bubble->Show(sign.GetObject(), EHelp::Avatar, true, nullptr, EPosition::Left, &portrait.GetObject());
        // Corner 0 is the lower left one and corner 2 the upper right one: the bubble's left edge
        // may touch the portrait's right edge but not cross it.
        EXPECT_GE(bubble->Fon->Area().Corners()[0].X, portrait.Corners()[2].X);
    }

    // Else it would lie over a window, around nothing, and take every tap there.
    TEST_F(TutorialHelperTest, ARingIsNotSeenWithoutWhatItPointsTo)
    {
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        auto& button = Widgets::Add(canvas, "Task").GetObject().AddComponent<Button>();
        const auto ring = TutorialHelper::CircleHelper();
        ring->Show(button);
        const auto isSeen = [&ring]
        {
            // The frame comes first, since the ring takes note of its control's state only as the
            // loop runs. The ring itself is tested before its parts, because it may be gone
            // together with the button.
            FrameLoop::Current().RunFrame();
            return ring && ring->Circle->IsActive() && ring->Back->IsActive();
        };
        EXPECT_TRUE(isSeen());
        button.SetActive(false);
        EXPECT_FALSE(isSeen());
        button.SetActive(true);
        EXPECT_TRUE(isSeen());
        button.DestroyObject();
        // The answer is dropped, only the frame counts: with the next call the ring has two frames
        // in which to go after its button.
        isSeen();
        EXPECT_FALSE(isSeen());
        EXPECT_FALSE(TutorialHelper::InProcess());
    }

    TEST_F(TutorialHelperTest, ARingThatLeavesTheScreenFreeTakesNoTapBesideItsControl)
    {
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        std::string pressed;
        const auto add = [&](const std::string& name, float x) -> Button&
        {
            auto& widget = Widgets::Add(canvas, name);
            widget.SetSize({40, 40});
            widget.SetPosition({x, 0});
            widget.GetObject().AddComponent<Image>();
            auto& button = widget.GetObject().AddComponent<Button>();
            button.OnClick.Add([&pressed, name] { pressed += name + " "; });
            return button;
        };
        // At 60 from middle to middle and a width of 40, 20 are left free between the two, so a
        // tap on one cannot reach the other.
        const auto &sign = add("sign", 0), &turret = add("turret", 60);
        const auto ring = TutorialHelper::CircleHelper();
        ring->SetNotBlocking(true);
        ring->Show(sign);
        FrameLoop::Current().RunFrame();
        Tap(turret);
        EXPECT_EQ(pressed, "turret ");
        Tap(sign);
        // Names are appended at each click, so the string shows the order as well, and that no tap
        // was counted twice.
        EXPECT_EQ(pressed, "turret sign ");
    }

    // It would darken the window, and a tap on it would press what lies behind.
    TEST_F(TutorialHelperTest, ARingStepsAsideForAWindowOverItsControl)
    {
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        auto& button = Widgets::Add(canvas, "Build").GetObject().AddComponent<Button>();
        // Added after the button and, like it, given no position, so the window comes to lie over
        // the control that the ring is to surround.
        auto& window = Widgets::Add(canvas, "Victory").GetObject();
        window.AddComponent<Image>();
        window.AddComponent<WindowShowHideHelper>();
        const auto ring = TutorialHelper::CircleHelper();
        ring->Show(button);
        FrameLoop::Current().RunFrame();
        EXPECT_FALSE(ring->Circle->IsActive());
        EXPECT_FALSE(ring->Back->IsActive());
    }
}
