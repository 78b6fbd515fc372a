/*
 * Follows a build button from a click that the wallet cannot cover, through the shop, to the
 * moment the missing currency arrives. The payment may go out only then, and only if the marker
 * for the building still exists. The loop runs this path once with the marker destroyed on the way
 * and once with it left alone. Static state is changed for the test and put back at its end.
 */
#include "client/base/landing/FloatButtonController.h"

#include "client/ClientFixture.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/spawning/TerraBuildingInstancer.h"
#include "client/core/server/RequestCounts.h"
#include "client/lobby/shop/PremiumShopController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/terra/buildings/BaseBuildings.h"
#include "common/terra/buildings/Building.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using FloatButtonControllerTest = ClientFixture;

    // He has to buy the drone for it first, which takes its time.
    TEST_F(FloatButtonControllerTest, ATurretWhoseLandIsGoneMeanwhileIsNotPaidFor)
    {
        ExpectError("No terra in parents"); // the marker that stays stands on none
        const Input pointer;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/UIController"));
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        BaseBuildings none;
        BuildingList::I().Model = &none;
        GlobalMapGenerator2::_isTest = true; // nothing is built there
        auto& wallet = Model().Player->Currencies;
        const auto paid = [] { return RequestCounts::Counts[OperationCode::ChangeCurrency].Sent; };
        // The request count is not reset between rounds, so the round without a payment comes
        // first. The other way round, its expected 0 would meet the 1 already sent.
        for (const bool isGone : {true, false})
        {
            auto& marker = Object::Create("marker").AddComponent<TerraBuildingInstancer>();
            // Read now, because the marker may be destroyed before the price is needed.
            const auto price = marker.GetBuildModel()->GetBuildCost();
            // Clears what the round before left over. Gold and crystals then pay in the shop,
            // while the currency of the price itself is still missing.
            wallet = {};
            wallet.Gold = wallet.Crystals = 1'000'000;
            auto& button = *Clone(&Templates::Get<FloatButtonController>("UI/Base/FloatButton"), {.Parent = &canvas});
            button.Show(marker.GetBuildModel(), Object::Create("ghost").GetTransform(), false, &marker);
            button.Button->Click();
            PremiumShopController::I().OnBuyClick();
            FrameLoop::Current().RunFor(2);
            if (isGone)
                marker.GetObject().DestroyNow();
            EXPECT_EQ(paid(), 0);
            // Stands for the arrival of what was bought, in exactly the amount the building costs.
            wallet.AddMoney(price.Currency, price.Ammount);
            FrameLoop::Current().RunFor(2);
            EXPECT_EQ(paid(), isGone ? 0 : 1);
        }
        GlobalMapGenerator2::_isTest = false;
        // The model points to a local variable, so it must be cleared before that goes out of
        // scope.
        BuildingList::I().Model = nullptr;
    }
}
