#include "client/tutorial/help/Walkthroughs.h"

#include <gtest/gtest.h>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/heroes/NewHero.h"
#include "common/terra/EMob.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    TEST(WalkthroughsTest, NobodyIsLedToAWorseWeapon)
    {
        FrameLoop loop(0.1f);
        ServerController::Game = MakeRef<GameClient>();
        Object::Create().AddComponent<PlayerModel>();
        Player owner;
        const auto hero = PlayerModel::I->Character = *NewHero{"Veledra", EMob::Geox, EHeroClass::Ranger}.AddTo(owner);
        const auto sword = [](int quality)
        { return BaseWeaponTypes::Type(EWeapon::SonicSword)->ToWeapon(ERarety::Regular, quality); };
        auto& held = hero->Equipment->RightWeapon;

        held = sword(90);
        EXPECT_FALSE(Walkthroughs::IsBetter(sword(70)));
        EXPECT_TRUE(Walkthroughs::IsBetter(sword(100)));
        held = BaseWeaponTypes::Type(EWeapon::Haze)->ToWeapon(ERarety::Regular, 0);
        EXPECT_FALSE(Walkthroughs::IsBetter(sword(100))) << "who strikes by magic keeps his staff";
        const auto fist = MakeRef<BaseWeapon>();
        fist->Name = BaseWeaponTypes::NoWeaponString;
        EXPECT_FALSE(Walkthroughs::IsBetter(fist));
        held = fist;
        EXPECT_TRUE(Walkthroughs::IsBetter(sword(70))) << "better than the bare hand";
    }
}
