/*
 * Checks that an order to a party in an operation changes the party before the server has
 * answered, and that a refusal undoes it. One party and one window serve both rounds, so the state
 * left by the first is the start of the second.
 */
#include "client/operations/encounter/OperationCommandController.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "client/operations/encounter/OperationCommandsController.h"
#include "client/operations/encounter/OperationEncounterImageController.h"
#include "client/operations/encounter/OperationEncounterInfoController.h"
#include "client/ui/UIObjects.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayerOperation.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrency.h"
#include "common/protocol/results/PartyUserResult.h"

namespace Trelvane::Client
{
    using OperationCommandControllerTest = ClientFixture;

    TEST_F(OperationCommandControllerTest, AnOrderIsShownAtOnceAndTakenBackWhenItIsRefused)
    {
        AllowError(""); // there are no pictures here
        Model().Player->Currencies.AddMoney(ECurrency::Trofey, 100);
        const auto operation = MakeRef<PlayerOperation>(
            Common::Operation(*OperationTypeData::Type(EOperation::L5Kovcheg1), Times::Now), nullptr);
        const auto user = MakeRef<PartyUserResult>();
        user->Id = "another";
        user->Party = MakeRef<OperationParty>();
        // The party rests at point 1. That is also the target to which a refused order has to
        // return.
        user->Party->Prev = user->Party->Next = user->Party->Target = 1;
        const auto& path = operation->GetEncounterPoint(1).Paths.front();
        auto& window = *UIObjects::EncounterInfo();
        window.SetActive(true);
        window.Encounter->ShowCommands(operation, user);
        const auto& orders = window.Encounter->Commands->Buttons.Instances;
        // The first order is clicked and the last is watched for its price, so they must be two
        // different ones. The assertion also ends the test before front and back are used on an
        // empty list.
        ASSERT_GT(orders.size(), 1);
        auto& order = *orders.front();
        const auto free = orders.back()->InfoText->Content;

        // The refusal comes first because it restores everything: target 1, a usable button and
        // the old price. The accepted order then starts from the same state and keeps its changes.
        for (const bool isTaken : {false, true})
        {
            order.Button->OnClick();
            EXPECT_EQ(user->Party->Target, path.Next);
            EXPECT_EQ(user->Party->State, EOperationPartyState::ByCommander);
            RequestCounts::Forget();
            Game().OnReply(OperationCode::OperationCommand, isTaken);
            EXPECT_EQ(user->Party->Target, isTaken ? path.Next : 1);
            EXPECT_EQ(order.Button->IsInteractable, !isTaken) << "he may try it again";
            EXPECT_EQ(orders.back()->InfoText->Content == free, !isTaken) << "the other orders cost something else now";
        }
    }
}
