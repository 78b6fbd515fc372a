/*
 * Checks when a weapon is worth leading the player to, and on whose equipment the ring for it may
 * appear. The first test asks Walkthroughs::IsBetter directly, changing what the current hero
 * holds between the questions. The second builds the outer interface and the hero's equipment
 * view, starts a walk with TutorialHelper::Walk, and looks for a ring near the button of the right
 * hand. Both rest on PlayerModel's current character, which has to be set before anything is
 * asked.
 */
#include "client/tutorial/help/Walkthroughs.h"

#include <gtest/gtest.h>

#include "client/ClientFixture.h"
#include "client/heroes/outfit/HeroUIController.h"
#include "client/heroes/outfit/OutfitSlot.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/ui/UIController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/NewHero.h"
#include "common/player/progress/EHelp.h"
#include "common/terra/EMob.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    TEST(WalkthroughsTest, NobodyIsLedToAWorseWeapon)
    {
        FrameLoop loop(0.1f);
        ServerController::Game = MakeRef<GameClient>();
        Object::Create().AddComponent<PlayerModel>();
        Player owner;
        const auto hero = PlayerModel::I->Character = *NewHero{"Veledra", EMob::Geox, EHeroClass::Ranger}.AddTo(owner);
        // Type and rarity are the same for each sword, so that quality alone decides between two
        // of them.
        const auto sword = [](int quality)
        { return BaseWeaponTypes::Type(EWeapon::SonicSword)->ToWeapon(ERarety::Regular, quality); };
        // A reference to the hero's own slot: each assignment below changes what IsBetter compares
        // with, without a new hero.
        auto& held = hero->Equipment->RightWeapon;

        held = sword(90);
        EXPECT_FALSE(Walkthroughs::IsBetter(sword(70)));
        EXPECT_TRUE(Walkthroughs::IsBetter(sword(100)));
        // Its quality is 0, so a sword of 100 would win if quality alone counted. The refusal has
        // to come from the kind of weapon.
        held = BaseWeaponTypes::Type(EWeapon::Haze)->ToWeapon(ERarety::Regular, 0);
        EXPECT_FALSE(Walkthroughs::IsBetter(sword(100))) << "who strikes by magic keeps his staff";
        const auto fist = MakeRef<BaseWeapon>();
        // The name marks a weapon as the bare hand. It is tried both ways: offered, it is never
        // better than the staff, and held, it gives way even to a sword of 70.
        fist->Name = BaseWeaponTypes::NoWeaponString;
        EXPECT_FALSE(Walkthroughs::IsBetter(fist));
        held = fist;
        EXPECT_TRUE(Walkthroughs::IsBetter(sword(70))) << "better than the bare hand";
    }

    struct WalkthroughsOnScreenTest : ClientFixture
    {
        const Input Pointer;
        const Interface Screen{{1280, 720}};
    };

    TEST_F(WalkthroughsOnScreenTest, TheRingForHisWeaponIsNeverAroundAFriends)
    {
        Clone(Templates::Find("UI/UIController"));
        Clone(Templates::Find("Prefabs/Scene/Camera"));
        UIController::Game3d = &Object::Create("World");
        Clone(Templates::Find("UI/OuterUI"));
        Player other;
        const NewHero hero{"Veledra", EMob::Geox, EHeroClass::Ranger};
        const auto own = Model().Character = *hero.AddTo(*Model().Player), friends = *hero.AddTo(other);
        // Both heroes come from the same NewHero, so the view needs an id of its own to tell the
        // friend's from the player's.
        friends->_id = "friend";
        Model().Inventory = MakeRef<PlayerInventory>();
        auto& gear = *Clone(&Templates::Get<HeroUIController>("Prefabs/UIObjects/InnerUI/CenterOverview"),
                            {.Parent = &Object::Create("Canvas").AddComponent<Canvas>().GetObject()});
        const auto isRinged = [&gear]
        {
            // The ring gets time to come and settle before the places are compared, and the
            // button's position is read only afterwards. A distance below 50 counts as around the
            // hand, since the two middles need not meet exactly.
            FrameLoop::Current().RunFor(5);
            const auto place = gear.RightHand->Button->GetTransform().Position();
            return std::ranges::any_of(TutorialHelper::Hints<CircleHelperController>(), [place](const auto& ring)
                                       { return Vector3::Distance(ring->Circle->Position(), place) < 50; });
        };
        gear.OnGetUserCharacter(friends);
        TutorialHelper::Walk(Walkthroughs::TakeWeapon(EHelp::TakeWeapon));
        EXPECT_FALSE(isRinged());
        // The walk is not begun again. Only the hero on view changes, so the same walk that held
        // back for the friend must now show its ring.
        gear.OnGetUserCharacter(own);
        EXPECT_TRUE(isRinged());
    }
}
