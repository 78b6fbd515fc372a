/*
 * Watches one row of the quick bonus window while the bonus it shows runs out. The player's
 * bonuses are set before the window is made, then changed by a message, and the same row is read
 * before, after and once the window has been reopened.
 */
#include "client/lobby/shop/BonusesUIController.h"

#include "client/ClientFixture.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using BonusesUIControllerTest = ClientFixture;

    TEST_F(BonusesUIControllerTest, TheRowOfWhatIsUsedUpStaysUntilTheWindowIsOpenedAnew)
    {
        using enum EBonus;
        Input keys;
        Interface screen({1280, 720});
        auto held = Model().Player->Bonuses;
        held.Bonuses = {{ProgressDmg, 1}, {ProgressExp, 2}};
        Model().Player->Bonuses = held;
        auto& window =
            *Clone(&Templates::Get<FastBonusesUIController>("Prefabs/UIObjects/FastBonusesUIController"), {});
        const auto& first = *window.Bonuses.Instances.at(0);
        ASSERT_EQ(first.Bonus->Bonus, ProgressDmg);
        ASSERT_TRUE(first.SelectButton->IsActive());

        // The entry stays in the list with a count of 0. Its row must keep its place and lose just
        // the button, so that the rows below don't move up under the player's finger.
        held.Bonuses[0].Count = 0;
        Receive(EventCode::Bonuses, held);
        EXPECT_EQ(first.Bonus->Bonus, ProgressDmg);
        EXPECT_FALSE(first.SelectButton->IsActive());

        // Opening the window again fills the rows anew: the used up bonus is left out, and the
        // first row now shows the second bonus, ProgressExp.
        window.SetActive(false);
        window.SetActive(true);
        EXPECT_EQ(first.Bonus->Bonus, ProgressExp);
    }
}
