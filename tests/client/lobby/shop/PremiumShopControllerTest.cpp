/*
 * Checks when the shop for premium currencies lets the player stay and when leaving it puts him
 * out into the lobby. The fixture builds the interface and gives each test a million gold and no
 * lives, the state in which closing the shop can end his stay. The tests open the shop through
 * Show with a currency, a count and a callback, then change the player's model themselves where a
 * server would. They run the frame loop before they look at the active screen, as the outcome may
 * take some frames.
 */
#include "client/lobby/shop/PremiumShopController.h"

#include "client/ClientFixture.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/ui/UIController.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    class PremiumShopControllerTest : public ClientFixture
    {
    protected:
        PremiumShopControllerTest()
        {
            Clone(Templates::Find("UI/UIController"));
            Model().Player->Currencies.AddMoney(ECurrency::Gold, 1'000'000);
            SetLives(0);
            AllowError("Heroes/"); // the pictures of currencies come with the first scene
        }

        static void SetLives(int count) { Model().Player->Currencies.SetLifes(count); }
        static bool IsShownOut() { return UIController::I->ActiveUI() == EScreen::LobbyUI; }

        // Members are initialised before the constructor's body runs, so pointer and screen are
        // there when the UIController is cloned, and they last until the test is over.
        const Input Pointer;
        const Interface Screen{{1280, 720}};
    };

    TEST_F(PremiumShopControllerTest, WhoSpendsTheLifeThatHeHasBoughtIsNotShownOut)
    {
        bool isBack = false;
        PremiumShopController::I().Show(ECurrency::Life, 1,
                                        [&]
                                        {
                                            // Spent inside the callback, the life is gone as soon
                                            // as it has come. The count is then 0 again, just as
                                            // for one who has bought nothing, and he must stay all
                                            // the same.
                                            SetLives(0);
                                            isBack = true;
                                        });
        PremiumShopController::I().OnBuyClick();
        FrameLoop::Current().RunFor(2); // the server is a slow one
        EXPECT_FALSE(IsShownOut());
        // This takes the server's part: the rise from 0 to 1 is what has to run the callback.
        SetLives(1);
        FrameLoop::Current().RunFor(2);
        EXPECT_TRUE(isBack);
        EXPECT_FALSE(IsShownOut());
    }

    TEST_F(PremiumShopControllerTest, WhoHasNoLifeAndBuysNoneIsShownOut)
    {
        const auto closeWithoutLife = []
        {
            PremiumShopController::I().Show(ECurrency::Life, 1, {});
            PremiumShopController::I().Close();
        };
        // The state at the moment of closing decides. Fall is Stopped then and is reset before any
        // frame runs, so he stays; in the second round it is reset beforehand, and the same steps
        // show him out.
        DefeatUIController::Fall = DefeatUIController::EFall::Stopped;
        closeWithoutLife();
        DefeatUIController::Fall = {}; // an essence has brought him back
        FrameLoop::Current().RunFor(2);
        EXPECT_FALSE(IsShownOut());

        closeWithoutLife();
        FrameLoop::Current().RunFor(2);
        EXPECT_TRUE(IsShownOut());
    }

    // Lives come by time, the others by a pack.
    TEST_F(PremiumShopControllerTest, NobodyPaysForWhatHeHasReceivedMeanwhile)
    {
        Model().TerraPlayer = MakeRef<TerraPlayer>();
        for (const auto currency : {ECurrency::Life, ECurrency::Gold, ECurrency::Keys, ECurrency::DronYellow})
        {
            const auto receive = [currency](int count)
            {
                Model().Player->Currencies.AddMoney(currency, count);
                FrameLoop::Current().RunFor(1);
            };
            bool isBought = false;
            // Two are asked for and come one by one: after the first the window stays, after the
            // second it closes without the callback, as OnBuyClick was not called. Gold shows that
            // the count starts at Show, for he owns a million of it already.
            PremiumShopController::I().Show(currency, 2, [&isBought] { isBought = true; });
            receive(1);
            EXPECT_TRUE(PremiumShopController::IsOpen()) << "one still lacks: " << NameOf(currency);
            receive(1);
            EXPECT_FALSE(PremiumShopController::IsOpen()) << NameOf(currency);
            EXPECT_FALSE(isBought) << "nobody has asked for it again: " << NameOf(currency);
        }
    }

    // It has a way out of its own, which costs something.
    TEST_F(PremiumShopControllerTest, NobodyIsLedAwayFromABoard)
    {
        AllowError("Heroes/Crystal");
        Model().Player->Characters.push_back(MakeRef<Character>());
        auto& shop = PremiumShopController::I();
        for (const auto screen : {EScreen::InnerUI, EScreen::CraftUI, EScreen::MeltUI})
        {
            UIController::I->SetStatus(screen, ESubScreen::None);
            shop.Show(ECurrency::Crystal, 5, {});
            EXPECT_EQ(shop.ButtonFind->GetObject().IsActiveSelf(), screen == EScreen::InnerUI);
            // Where the find button is hidden he leaves by Close. He has no lives here either, yet
            // neither way may end in the lobby.
            screen == EScreen::InnerUI ? shop.ButtonFind->Click() : shop.Close();
            FrameLoop::Current().RunFor(2);
            EXPECT_FALSE(IsShownOut());
        }
    }
}
