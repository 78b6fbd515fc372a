/*
 * Checks that a refused purchase of a landing item releases the card's button and starts no
 * landing. The click sends the request, the test hands the client a refusal as the network would,
 * and the OnBuy event serves as the sign of a sale.
 */
#include "client/lobby/shop/ShopItemContoller.h"

#include "client/ClientFixture.h"
#include "client/base/landing/LandingSystem.h"
#include "client/toolkit/GameEvents.h"
#include "common/protocol/OperationCode.h"

namespace Trelvane::Client
{
    namespace
    {
        // The using declaration makes the handler public, so that the test can pass it a reply
        // directly.
        struct AnsweringClient : GameClient
        {
            using GameClient::OnOperationResponse;
        };
    }

    using ShopItemContollerTest = ClientFixture;

    TEST_F(ShopItemContollerTest, NoCapsuleTakesOffForOneThatIsNotSold)
    {
        const auto game = MakeRef<AnsweringClient>();
        ServerController::Game = game;
        Object::Create().AddComponent<LandingSystem>();
        Model().Player->Currencies.AddMoney(ECurrency::Crystal, 1'000'000);
        int landings = 0;
        Listen(GameEvents::OnBuy, [&](const ItemDescription&) { ++landings; });
        auto& card = Object::Create().AddComponent<ShopItemContoller>();
        auto& button = Object::Create().AddComponent<Button>();
        card.SelfButton = &button;
        ItemDescription offer;
        offer.ItemId = EShopItem::LandingStronghold;
        card.Item = MakeRef<const ItemDescription>(offer);

        card.OnClick();
        EXPECT_TRUE(button.IsWaiting());
        Network::Message refusal;
        refusal.Code = Network::Operation::Game;
        refusal.ReturnCode = 1;
        // The control code ties the refusal to the PlayerFeature request that the click has sent;
        // the return code 1 marks it as failed.
        refusal.Parameters = {{ToNumber(Key::ControlCode), ToNumber(OperationCode::PlayerFeature)}};
        ExpectError("PlayerFeature failed");
        game->OnOperationResponse(refusal);
        EXPECT_FALSE(button.IsWaiting());
        EXPECT_EQ(landings, 0);
    }
}
