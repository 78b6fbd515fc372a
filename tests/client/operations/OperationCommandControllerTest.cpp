#include "client/operations/encounter/OperationCommandController.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayerOperation.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrency.h"
#include "common/protocol/results/PartyUserResult.h"
#include "platform/scenes/Templates.h"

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
        user->Party->Prev = user->Party->Next = user->Party->Target = 1;
        const auto& path = operation->GetEncounterPoint(1).Paths.front();
        auto& order = *Clone(&Templates::Get<OperationCommandController>("UI/Operations/Order"));
        order.Show(operation, user, path);

        for (const bool isTaken : {false, true})
        {
            order.Button->OnClick();
            EXPECT_EQ(user->Party->Target, path.Next);
            EXPECT_EQ(user->Party->State, EOperationPartyState::ByCommander);
            RequestCounts::Forget();
            Game().OnReply(OperationCode::OperationCommand, isTaken);
            EXPECT_EQ(user->Party->Target, isTaken ? path.Next : 1);
            EXPECT_EQ(order.Button->IsInteractable, !isTaken) << "he may try it again";
        }
    }
}
