/*
 * Rearranges the world's screen for the start map. Adapt waits, takes the two progress counters
 * from the small map, sets their prices, hides what is not needed and moves the map, the offers
 * and the news to new places. OnFrame then keeps the counters up to date; until Adapt has found
 * them it does nothing.
 */
#include "client/socialmap/StartMapUIController.h"

#include "base/Records.h"
#include "client/base/windows/BuildQuickController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NotificationController.h"
#include "client/ui/hud/MultyProgressInformerController.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/hud/TerraUIConquestController.h"
#include "client/ui/map/MicroMapController.h"
#include "client/ui/world/RightCategoryButtonsContoller.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Placement.h"
#include "platform/interface/UprightPlace.h"

namespace Trelvane::Client
{
    RECORDS(StartMapUIController)

    namespace
    {
        // Into the corner of the hero's panel, which is hidden here: the small map's own corner goes to the buildings.
        // It keeps its distances to the edges; on a wide screen it rises, away from the joystick.
        void MoveMap(Object& map, Object& group)
        {
            constexpr Vector2 upright{970, -62}, wide{348, 82}; // upright beside the news, below the treasury

            auto& corner = Object::Create("StartMap", &group);
            corner.SetActive(false); // until all is set
            // The rectangle itself gets the wide place, and the UprightPlace beside it holds the
            // upright one; both count from the top left.
            Placement::Of(EAnchor::TopLeft, {}, wide, {}).ApplyTo(corner.AddComponent<Rectangle>());
            auto& place = corner.AddComponent<UprightPlace>();
            place.Anchor = EAnchor::TopLeft;
            place.Position = upright;
            map.SetParent(&corner, EPose::KeepLocal);
            corner.SetActive(true);
        }

        // One offer below the other. The column ends above the button that skips the tutorial.
        void MoveOffers(BuildQuickController& panel, Object& corner)
        {
            constexpr Vector3 place{-110, -200, 0};
            constexpr float toEdge = 96, width = 104, height = 360;

            panel.GetObject().SetParent(&corner, EPose::KeepLocal);
            // Counted from the corner, which is the parent by now.
            panel.GetTransform().SetLocalPosition(place);
            panel.Strip->IsHorizontal = false;
            panel.Strip->IsVertical = true;
            // A window of fixed size, in which the column below may grow longer. Four offers of
            // 100 with gaps of 6 would need 418, more than the 360 here, and so have to scroll.
            Placement::Of(EAnchor::TopRight, {}, {toEdge, 0}, {width, height})
                .ApplyTo(*panel.Strip->GetComponent<Rectangle>());
            Placement::Of(EAnchor::TopEdge, {}, {}, {}).ApplyTo(*panel.Root->GetComponent<Rectangle>());
            auto& column = *panel.Root->GetComponent<LayoutGroup>();
            column.Layout = ELayout::Column;
            column.Spacing = {0, 6};
            column.Upright = EAlign::Start;
            column.FitsWidth = false;
            column.FitsHeight = true;
        }

        // The small map's stocks and the column of buildings take the places that they have upright elsewhere.
        void MakeRoomUpright(const UIPlayController& screen)
        {
            constexpr Vector2 news{14, -526}, counter{-14, -584};

            // A widget without an UprightPlace stays where it is.
            const auto move = [](const Component& widget, Vector2 place)
            {
                if (auto* upright = widget.GetComponent<UprightPlace>())
                    upright->MoveTo(place);
            };
            move(*screen.Notification, news);
            move(*screen.NotificationAchiv, news);
            move(*screen.TerraConquest, counter);
        }
    }

    void StartMapUIController::OnStart()
    {
        // Adapt goes on over later frames, so OnFrame may run before it is done.
        Run(Adapt());
    }

    void StartMapUIController::OnFrame()
    {
        // The timer is asked last, only when both counters are there.
        if (!DronProgress || !AllyProgress || !_fs.Frame())
            return;
        DronProgress->Reload();
        AllyProgress->Reload();
    }

    Routine StartMapUIController::Adapt()
    {
        constexpr float untilItStands = 0.5F;
        constexpr int price = 100; // gold

        // The screen is read only after this wait; it is used unchecked, so it must exist by then.
        co_await Seconds{untilItStands};
        UI = UIPlayController::I;
        auto& bar = *UI->PlayerBar;
        DronProgress = bar.MicroMap->DronProgress;
        AllyProgress = bar.MicroMap->AllyProgress;
        // The cost text may be missing; the counters below show the price all the same.
        if (const auto& cost = bar.ResourceCostText)
        {
            cost->Content = std::to_string(price);
            cost->SetActive(true);
        }
        // One price for both, but each counter has its own tutorial command.
        DronProgress->ShowCount(price, ETutorialCommand::T0AddDron);
        AllyProgress->ShowCount(price, ETutorialCommand::T0AddAlly);

        UI->CrystalsPanel->SetActive(false);
        RightCategoryButtonsContoller::I->ShowBuildButtonsButton->SetActive(false);
        UI->ShowShopsButton->SetActive(false);
        // Empties the corner that the small map takes next.
        bar.InfosRoot->SetActive(false);
        MoveMap(bar.MicroMap->GetObject(), *UI->TopLeftGroup);
        MoveOffers(*UI->BuildQuick, *UI->TopRightGroup);
        MakeRoomUpright(*UI);
        // The informer and each of its two buttons may be missing, so each is checked by itself.
        if (const auto& guide = DaylikTaskInformer::I)
            for (const auto& button : {guide->PathButtonRoot, guide->TaskButtonRoot})
                if (button)
                    button->SetActive(true);
    }
}
