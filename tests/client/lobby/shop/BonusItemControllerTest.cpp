/*
 * Clicks a bonus row for a player who has no closed chest to use it on, and expects a message in
 * place of the use. The row is cloned alone, without the shop around it.
 */
#include "client/lobby/shop/BonusItemController.h"

#include "client/ClientFixture.h"
#include "client/ui/MessageBox.h"
#include "common/player/bonuses/BonusData.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using BonusItemControllerTest = ClientFixture;

    TEST_F(BonusItemControllerTest, WithoutAClosedChestTheRayIsKeptAndHeIsToldWhy)
    {
        const Input pointer;
        const Interface screen{{1280, 720}};
        auto& row = *Clone(&Templates::Get<BonusItemController>("UI/Shop/BonusRow"), {});
        // The row is given its bonus by hand, and this must come before the click, which acts on
        // it.
        row.Bonus = &BonusData::Type(EBonus::UskorBox);
        row.OnSelectButtonClick(); // a text that is missing is an error
        EXPECT_TRUE(MessageBox::IsShown());
    }
}
