/*
 * Drives one Player through serialization, hero selection, purchases, the start of a terra and
 * login data, checking the state each step leaves behind. A shared fixture holds that player and
 * pins the global clock, because bonus ends and session checks are measured against Times::Now.
 * Heroes are pushed straight into the player's list in a chosen state, so a test can build awkward
 * line-ups directly. The purchase test also listens on a global event, which outlives the fixture
 * and has to be unhooked by hand.
 */
#include "common/player/Player.h"

#include <gtest/gtest.h>

#include "common/HeardLog.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/CommonEvents.h"
#include "common/player/Times.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/PremiumShop.h"
#include "common/protocol/Serialization.h"
#include "common/terra/Location.h"

namespace Trelvane::Common
{
    class PlayerTest : public testing::Test
    {
    protected:
        // A fixed clock makes deadlines exact, and 100'000 leaves room for moments in the past,
        // such as Times::Now - 3000. The clock is global, so TearDown puts it back to 0 for
        // whatever runs next in the process.
        void SetUp() override { Times::Now = 100'000; }
        void TearDown() override { Times::Now = 0; }

        // The returned reference and the one in player.Characters share one hero, so a test can go
        // on changing it after it has joined the list.
        Ref<Character> AddHero(const std::string& name, int level, EHeroState state = EHeroState::Free)
        {
            auto hero = MakeRef<Character>();
            hero->Name = name;
            hero->Level = level;
            hero->State = state;
            player.Characters.push_back(hero);
            return hero;
        }

        Player player;
    };

    TEST_F(PlayerTest, AWholeProfileReadsBackEqual)
    {
        // This replaces the fixture's whole player, so it has to come before AddHero, or the hero
        // would be lost.
        player = Player("bob", "secret", "Bob", "Brown", "bob@example.org");
        player.Account.RegistrationDateTime = DateTime::Of(2026, 1, 2, 3, 4, 5); // stored to the millisecond
        const auto hero = AddHero("Ann", 3, EHeroState::Selected);
        // Starting again from 0 instead of 3, the 100'000 points must bring the hero to level 1,
        // which is checked further down on the copy read back.
        hero->Level = 0;
        hero->AddExperience(100'000);
        hero->AddClass(EHeroClass::Warrior);
        hero->CurrentShieldProgress.Init(false);
        hero->Equipment->RightWeapon = BaseWeaponTypes::Gladiator().ToWeapon(ERarety::Rare, 90);
        player.AddMoney(ECurrency::Keys, 7, ECurrencySource::Loot);
        player.Bonuses.Activate(EBonus::Neuyaz, hero.get(), 60);
        player.Bonuses.Add(EBonus::ZBox, 2);
        player.Collections.AddCollection(ECollection::T2Goods, 5);
        player.Achivements.InitAchivement1();
        player.Features.AddFeature(EShopItem::HeroSlots, 1);
        player.PremiumShop = MakeRef<PremiumShop>();
        player.PremiumShop->GenerateItems(player, nullptr);
        player.NoneInventoryItems.push_back(MakeRef<Lot>());

        const auto read = Serialization::FromBsonA<Player>(Serialization::ToBsonA(player));
        ASSERT_TRUE(read) << read.Error();
        // Comparing the JSON texts covers the serialized fields in one go; the checks after it pin
        // down a few values, so that two equally wrong texts would still be caught.
        EXPECT_EQ(Serialization::ToJson(*read, true), Serialization::ToJson(player, true));
        EXPECT_EQ(read->Currencies.GetLifes(), 3);
        EXPECT_EQ(read->Characters[0]->Level, 1);
        EXPECT_TRUE(read->Account.IsPassword("secret"));
        EXPECT_FALSE(read->Account.IsPassword("Secret"));
    }

    TEST_F(PlayerTest, SomeHeroIsAlwaysTheCurrentOne)
    {
        HeardLog log;
        EXPECT_FALSE(player.GetCurrentCharacter());
        // A hero in Operation is not free. She is still returned for want of anyone else, but she
        // is not marked as selected and an error is logged.
        AddHero("Ann", 1, EHeroState::Operation);
        EXPECT_EQ(player.GetCurrentCharacter()->Name, "Ann");
        EXPECT_FALSE(player.Characters[0]->IsSelected());
        EXPECT_EQ(log.Errors, "GetCurrentCharacter: no free character for select in: 1\n");
        AddHero("Bea", 5);
        const auto eve = AddHero("Eve", 5);
        // GetCurrentCharacter changes state: finding nobody selected, it marks a free hero. Bea
        // and Eve tie at level 5, and Bea, who stands earlier in the list, wins.
        EXPECT_EQ(player.GetCurrentCharacter()->Name, "Bea");
        EXPECT_TRUE(player.Characters[1]->IsSelected());

        EXPECT_EQ(player.ChangeSelectedCharacterTo("Eve"), eve);
        EXPECT_EQ(player.Account.NickName, "Bea"); // the strongest one
        EXPECT_FALSE(player.Characters[1]->IsSelected());
        // An unknown name throws before the present selection is touched, so Eve stays current.
        EXPECT_THROW(player.ChangeSelectedCharacterTo("Zoe"), std::invalid_argument);
        EXPECT_EQ(player.GetCurrentCharacter(), eve);
        EXPECT_TRUE(eve->IsSelected());
        // Removing the selected hero leaves nobody selected, so the next GetCurrentCharacter has
        // to choose again and comes to Bea.
        player.RemoveCharacter(eve);
        EXPECT_EQ(player.GetCurrentCharacter()->Name, "Bea");
        EXPECT_EQ(player.ToString(), ", Heroes=Ann-1, Bea-5");
    }

    TEST_F(PlayerTest, NobodyBuysWithoutMoneyNorForLessThanNothing)
    {
        std::vector<int> heard;
        // The handler is kept in a variable because the same one must be given to Remove at the
        // end. It captures the local vector by reference, so it must not stay registered after the
        // test.
        const Event<Player&, ECurrency, int, ECurrencySource>::Handler onAdd =
            [&heard](Player&, ECurrency, int add, ECurrencySource) { heard.push_back(add); };
        CommonEvents::OnAddMoney.Add(onAdd);
        player.Currencies.Gold = 99;
        EXPECT_FALSE(player.TryBuy(100));
        // A negative price has to be refused, since paying -100 would add gold. Refused purchases
        // raise no event, so the listener hears a single -100 from the one that succeeds.
        EXPECT_FALSE(player.TryBuy(-100));
        player.Currencies.Gold = 100;
        EXPECT_TRUE(player.TryBuy(100));
        EXPECT_EQ(player.Currencies.Gold, 0);
        EXPECT_EQ(heard, std::vector{-100});

        EXPECT_EQ(player.TryBuyFeature(EShopItem::HeroSlots), EBuyResult::NotEnoughtCrystals);
        player.Currencies.Crystals = 10'000;
        // Two slots are there from the start, and the price doubles with each one bought: 100,
        // 200, 400, 800. That leaves 8'500 crystals, so the next attempt fails on the limit of six
        // and not on money.
        for (int slots = 3; slots <= 6; ++slots)
        {
            EXPECT_EQ(player.TryBuyFeature(EShopItem::HeroSlots), EBuyResult::Ok);
            EXPECT_EQ(player.GetFeatureValue(EShopItem::HeroSlots), slots);
        }
        EXPECT_EQ(player.Currencies.Crystals, 10'000 - 100 - 200 - 400 - 800);
        EXPECT_EQ(player.TryBuyFeature(EShopItem::HeroSlots), EBuyResult::FeatureExistsOrLimitIsReached);
        EXPECT_EQ(player.TryBuyFeature(EShopItem::AuctionSpace), EBuyResult::FeatureExistsOrLimitIsReached);
        CommonEvents::OnAddMoney.Remove(onAdd);
    }

    TEST_F(PlayerTest, ANewTerraBeginsWithDronesAndProtection)
    {
        player.Bonuses.Add(EBonus::ZBox, 3);
        player.Bonuses.Add(EBonus::HealBox, 1);
        player.Bonuses.Add(EBonus::UskorBox, 1);
        player.OnNewTerra();
        EXPECT_EQ(player.Currencies.GetMoney(ECurrency::Drons), 15);
        // The new terra adds one HealBox to the one put in, while the three leftover ZBox are
        // taken away.
        EXPECT_EQ(player.Bonuses.Count(EBonus::HealBox), 2);
        EXPECT_EQ(player.Bonuses.Count(EBonus::ZBox), 0);
        EXPECT_EQ(player.Bonuses.Bonuses.size(), 3u);

        // The second use comes while the first still has 1200 seconds to run, yet it ends at Now +
        // 300: a new protection replaces the running one and does not prolong it.
        for (const auto& [location, seconds] : {std::pair(ELocation::L5KovchegPlayers, 1200), {ELocation::None, 300}})
        {
            player.Location = location;
            EXPECT_EQ(player.UseNeuyaz().Stop, Times::Now + seconds) << NameOf(player.GetLocation().Group);
        }
        player.Achivements.FirstBonuses = {EStartMapBonus::ExtraClone};
        player.SetCapsule(EBuilding::LandingAegis);
        EXPECT_EQ(player.Currencies.MaxLifes, 7);
    }

    TEST_F(PlayerTest, SecretsStayWithTheServer)
    {
        player.FirstInit("bob", "secret");
        player.Account.LastSessionIpAddress = "10.1.2.3";
        EXPECT_EQ(player.Account.Password.find("secret"), std::string::npos);
        EXPECT_EQ(player.Account.IsNewSession(), true);
        // An exit 3000 seconds ago is recent enough for the return to count as the same session.
        player.Account.LastExitGame = Times::Now - 3000;
        EXPECT_FALSE(player.Account.IsNewSession());
    }
}
