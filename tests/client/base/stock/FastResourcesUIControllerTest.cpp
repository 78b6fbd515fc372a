/*
 * Checks what the rows of the resources window offer and when they stop offering it. Two tests
 * show a single row by itself, and two clone the whole window and find its rows under DronsRoot.
 * In the window tests a Currency event makes the open window catch up, and the rows are judged by
 * which of their parts are active or can be clicked.
 */
#include "client/base/stock/FastResourcesUIController.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using FastResourcesUIControllerTest = ClientFixture;

    TEST_F(FastResourcesUIControllerTest, ASecondTapOnAFreeLineAsksForNothing)
    {
        Input keys;
        Interface screen({1280, 720});
        // One line is free. No answer arrives between the taps, so the model still shows it as
        // free at the second one.
        Model().TerraPlayer->Drons.Lines = 1;
        auto& row = *Clone(&Templates::Get<FastResourceController>("UI/Base/Resource"), {});
        row.Show(PlayerDron{.Id = ECurrency::DronRed});
        row.Plus->Click();
        row.Plus->Click();
        EXPECT_EQ(RequestCounts::Counts[OperationCode::OrderDrons].Sent, 1);
    }

    TEST_F(FastResourcesUIControllerTest, AnOrderThatHeCannotPayAnyMoreIsNotOffered)
    {
        Input keys;
        Interface screen({1280, 720});
        auto& own = *Model().TerraPlayer;
        own.Slots.Slots.push_back(MakeRef<PlayerSlot>());
        // A charge in the slot, an open drone kind and gold together make an order possible. The
        // event later takes away only the money.
        own.Slots.Slots[0]->DeliveryMax = own.Slots.Slots[0]->Delivery = 1;
        own.Drons.DronRed().Open = true;
        Model().Player->Currencies.Gold = 100'000;
        const auto& window =
            *Clone(&Templates::Get<FastResourcesUIController>("Prefabs/UIObjects/FastResourcesUIController"), {});
        const auto isOffered = [&]
        {
            // The rows are looked up again on each call, so the answer also holds if a refresh has
            // replaced them.
            const auto rows = window.DronsRoot->GetComponentsBelow<FastResourceController>();
            return std::ranges::any_of(rows, [](const auto* row)
                                       { return row->Full->IsActiveSelf() && row->OrderButton->IsInteractable; });
        };
        // Without an offer to begin with, the missing one after the event would prove nothing.
        ASSERT_TRUE(isOffered());
        // A default PlayerCurrencies takes the place of the 100'000 gold, so nothing can be paid
        // for.
        Receive(EventCode::Currency, PlayerCurrencies());
        EXPECT_FALSE(isOffered());
    }

    // The next kind would come under his finger, and take the next line.
    TEST_F(FastResourcesUIControllerTest, AKindStaysInItsPlaceWhenItGetsALine)
    {
        Input keys;
        Interface screen({1280, 720});
        auto& own = *Model().TerraPlayer;
        own.Drons.Lines = 2;
        const auto& window =
            *Clone(&Templates::Get<FastResourcesUIController>("Prefabs/UIObjects/FastResourcesUIController"), {});
        // Keeps hold of one row across the refresh. The last kind is the telling one: if open
        // kinds were moved to the front, this row would get another kind, one without a line, and
        // Full would stay off.
        const auto& last = *window.DronsRoot->GetComponentsBelow<FastResourceController>().back();
        ASSERT_TRUE(last.Plus->IsActive());
        own.Drons.Drons.back().Open = true;
        Receive(EventCode::Currency, PlayerCurrencies());
        EXPECT_TRUE(last.Full->IsActiveSelf());
    }

    TEST_F(FastResourcesUIControllerTest, AFormThatHeHasChosenIsNotOfferedAgain)
    {
        constexpr auto kind = EBuilding::DTurret;

        Input keys;
        Interface screen({1280, 720});
        Model().Player->Unlock.Builds.Add(kind).Form = 1;
        auto& researches = Model().TerraPlayer->Researches;
        researches.SetForms(kind, 1);
        const auto line = researches.GetResearchLine(kind);
        auto& row = *Clone(&Templates::Get<FastResourceController>("UI/Base/Resource"), {});
        // The row shows form 0, and its button is offered only while form 0 is the chosen one.
        // Forms 1 and 2 both hide it, and the final 0 shows that the same row brings it back.
        for (const int chosen : {0, 1, 2, 0})
        {
            line->SelectedForm = chosen;
            row.Show(ResearchInfo{0, kind, line->GetForm(0)});
            EXPECT_EQ(row.NextFormButton->IsActive(), chosen == 0);
        }
    }
}
