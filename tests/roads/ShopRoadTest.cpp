/*
 * Takes one hero through the shop and the windows near it in a single run of the game. The profile
 * is stocked first with money, gifts, artefacts and a test to be done. The helpers then open their
 * pages, mostly by calling the interface directly, tap what a player would tap, and wait until the
 * player's data show the result. They share that one player, so their order matters: what one
 * buys, a later one may use up. After the run the profile is asked for the active bonus.
 */
#include <fmt/format.h>

#include "client/battle/allies/CrystallitsSpawnSystem.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/tuning/ChangeProfileController.h"
#include "client/lobby/shop/ShopPremiumUIController.h"
#include "client/lobby/shop/ShopUIController.h"
#include "client/lobby/shop/ZakladkaController.h"
#include "client/quests/NotificationController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/props/TimeSphere.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/shop/StarterPack.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocMapTest.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/SocialReward.h"
#include "common/social/SocialTests.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/EMob.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Scenes.h"
#include "platform/scenes/Templates.h"
#include "roads/RoundRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        Player& Me()
        {
            return *PlayerModel::I->Player;
        }

        void Open(ScriptedPlayer& player, ESubScreen page, const std::string& picture)
        {
            UIPlayController::I->ShowShopWithCategory(page);
            player.Look(picture, 2);
        }

        void Close(ScriptedPlayer& player)
        {
            UIPlayController::I->CloseCurrentUI();
            player.Wait(1);
        }

        // Cards serve one offer after another, so the one that shows it is named.
        void NameCard(EShopItem item)
        {
            UIObjects::Shop()->Items.ForAllActive(
                [&](BaseShopItemContoller& card)
                { card.GetObject().Name = card.Item->ItemId == item && card.Item->Enabled ? "Wanted" : "Offer"; });
        }

        void BuyAllies(ScriptedPlayer& player)
        {
            const auto& allies = PlayerModel::I->TerraPlayer->Allies;
            // The pack takes two taps: the first is known by the feature it sets, the second by a
            // larger count of allies. How many come is left open.
            const int before = allies.CountAll();
            NameCard(EShopItem::AllyPack1);
            player.Tap("#Wanted/Buy"); // begins the pack
            player.Await("the first portion", [] { return Me().Features.HasFeature(EShopItem::AllyPack1); });
            player.Wait(1);
            player.Tap("#Wanted/Buy");
            player.Await("the allies", [&] { return allies.CountAll() > before; });
            player.Look("Allies");
        }

        void BuyPacks(ScriptedPlayer& player)
        {
            Open(player, ESubScreen::ShopGold, "Gold");
            player.Tap("#About/Ask");
            player.Look("AboutGold");
            player.Tap("#About/Sheet");
            const int gold = Me().Currencies.GetMoney(ECurrency::Gold);
            NameCard(EShopItem::GoldPack1);
            player.TapTwice("#Wanted/Buy");
            player.Await("the gold", [&] { return Me().Currencies.GetMoney(ECurrency::Gold) > gold; });

            Open(player, ESubScreen::ShopEssentials, "Essentials");
            // A card stays in the list when the page has no offer for it, so it can still be
            // asked: it must be inactive, without words, and its button must not work.
            const auto& disabled = *UIObjects::Shop()->Items.Instances.front();
            EXPECT_FALSE(disabled.IsActive()); // there is no page before this one
            EXPECT_TRUE(disabled.Title->Content.empty() && disabled.BuyButtonValue->Content.empty() &&
                        !disabled.SelfButton->IsInteractable);
            // Three steps lead from page 0 to page 3, the last one, where the next button can no
            // longer be pressed. The allies are bought on page 2; the drone pack is named after
            // the loop, when page 3 shows.
            for (int page = 1; page < 4; ++page)
            {
                player.Tap("#NextPage");
                player.Wait(1);
                if (page == 2)
                    BuyAllies(player);
            }
            EXPECT_FALSE(player.CanTap("#NextPage"));
            NameCard(EShopItem::DronPack1);
            player.Tap("#Wanted/Buy");
            player.Await("the pack", [] { return Me().Features.HasFeature(EShopItem::DronPack1); });
            player.Look("Running");

            Open(player, ESubScreen::ShopFeatured, "Featured");
            NameCard(EShopItem::StarterPack);
            player.Tap("#Wanted/Buy");
            player.Await("the starter pack", [] { return StarterPack::IsRunning(Me()); });
            player.Look("Started");
            Open(player, ESubScreen::ShopPremium, "Premium");
            player.Tap("#FirstBox/Buy");
            // The Russian text is the key, and the language of the run decides which words are
            // waited for.
            player.Await(LocalText::Get("Продано"));
            player.Tap("#About/Ask");
            player.Tap("#About/Sheet");
            const auto& left = *Platform::Scenes::FindComponent<ShopPremiumUIController>()->ArchiPack->TimerText;
            // read is a copy of the text as it stands now, while left follows the live label: the
            // wait ends at the first change, which shows that the timer runs.
            player.Await("the offer's time to go on", [&left, read = left.Content] { return left.Content != read; });
        }

        void BuyDrones(ScriptedPlayer& player)
        {
            Open(player, ESubScreen::ShopStarterPacks, "Newcomers");
            player.Tap("#More");
            player.Look("AboutPack");
            Open(player, ESubScreen::ShopPacks, "Packs");
            const auto& card = *UIObjects::ShopPacks()->Items.Instances.at(1);
            // Kept apart from the card, which may be given another offer later; the pack goes on
            // telling the currency and the count that are waited for.
            const auto pack = card.Item;
            const int drones = PlayerModel::I->GetMoney(pack->NewCurrency);
            card.GetObject().Name = "Drones";
            player.TapTwice("#Drones/Buy");
            // Exactly one pack is waited for in spite of two taps: with 5 drones held and 20 in
            // the pack, the wait ends at 25 and at no other number.
            player.Await("the drones",
                         [&] { return PlayerModel::I->GetMoney(pack->NewCurrency) == drones + pack->CountAll(); });
        }

        void BuyAndUseBonus(ScriptedPlayer& player)
        {
            constexpr auto Bonus = EBonus::ProgressDmg;
            // Counted first, since the hero may hold some already; one more is waited for, not
            // two, though the button is tapped twice.
            const int held = Me().Bonuses.Count(Bonus);
            UIPlayController::I->ShowShopBonus(Bonus, EBonusGroup::Usil);
            player.Wait(2);
            player.TapTwice("#ProgressDmg/Buy");
            player.Await("the bonus", [&] { return Me().Bonuses.Count(Bonus) == held + 1; });
            player.Tap("#ProgressDmg/Use");
            player.Await("its effect", [] { return Me().Bonuses.IsActive(Bonus); });
            player.Look("Bonuses", 2);
            Close(player);
            Open(player, ESubScreen::ShopFastBonuses, "HeldBonuses");
            player.Tap("#CloseBonuses");
        }

        void BuyAtMarket(ScriptedPlayer& player)
        {
            Open(player, ESubScreen::OuterMarket, "Market");
            // One more piece in the inventory is the sign of the purchase. HandInAWeapon needs
            // this weapon later: it unlocks and gives away what was bought here.
            const int pieces = PlayerModel::I->Inventory->CountItems();
            player.Tap("#Offer1/Buy");
            player.Await("the weapon", [&] { return PlayerModel::I->Inventory->CountItems() == pieces + 1; });
            Close(player);
        }

        void BreakMoneyBox(ScriptedPlayer& player)
        {
            UIPlayController::I->KristallButtonClick();
            player.Tap("#Break");
            player.Look("MoneyBox");
            player.Tap("#Accept");
            // The profile starts with an Active box, so leaving that state, whatever comes next,
            // tells that the box has been broken.
            player.Await("the broken box", [] { return Me().CurrenciesNds.Kristall != EActiveStatus::Active; });
            player.Wait(1);
        }

        void CombineArtefacts(ScriptedPlayer& player)
        {
            // The list may be folded or open at this point; it is only unfolded when no artefact
            // is in sight.
            if (!player.Sees("#ArtBonus(Clone)"))
                player.Tap("#FoldArts");
            player.Look("Artefacts");
            player.Tap("#ArtBonus(Clone)");
            // The profile was given four of one kind: three go and one comes, so 4 - 3 + 1 = 2 are
            // left.
            player.Await("three made into one",
                         [] { return PlayerModel::I->TerraPlayer->ArtBonuses->Bonuses.size() == 2; });
        }

        // It comes down in the place of the old one.
        void LandAnotherCapsule(ScriptedPlayer& player)
        {
            Open(player, ESubScreen::ShopFeatured, "Capsules");
            NameCard(EShopItem::LandingStronghold);
            player.Tap("#Wanted/Buy");
            player.Await(
                "the new capsule", []
                { return PlayerModel::I->Landing() && PlayerModel::I->Landing()->Id == EBuilding::LandingStronghold; });
            player.Look("Landed", 6);
            Open(player, ESubScreen::ShopFeatured, "Owned");
            Close(player);
        }

        // A gift of the pyramid comes once the server has allowed it, and rests afterwards.
        void CallTheSphere(ScriptedPlayer& player)
        {
            constexpr auto Gift = EBonus::TimeSphere;
            UIPlayController::I->ShowShopBonus(Gift, EBonusGroup::Star);
            player.Wait(2);
            player.Look("Gifts");
            player.Tap("#TimeSphere/Use");
            player.Await("the sphere", [] { return PlayerLinks::PlayerOriginal->TimeSphere; });
            // The page is opened again to see the gift after its use: one that rests cannot be
            // tapped, while Crystals2, another gift, still can.
            UIPlayController::I->ShowShopBonus(Gift, EBonusGroup::Star);
            player.Look("Resting", 2);
            EXPECT_FALSE(player.CanTap("#TimeSphere/Use"));
            player.Tap("#Crystals2/Use");
            player.Await("the crystallite",
                         [] { return Scenes::FindComponent<CrystallitsSpawnSystem>()->Crystallits.size() == 1; });
        }

        void TuneHero(ScriptedPlayer& player)
        {
            const auto editor = UIObjects::ChangeProfile();
            editor->Show(*PlayerLinks::PlayerPerson);
            // The leading space is there to be lost: leaving the section and coming back has to
            // show "77.5", which proves that the field was read and filled anew and did not just
            // keep its content.
            editor->Attributes.Instances.at(0)->First->SetContent(" 77.5");
            player.Tap("#PreviousSection");
            player.Await(LocalText::Get("Тактика"));
            player.Look("Tuning");
            player.Tap("#NextSection");
            EXPECT_EQ(editor->Attributes.Instances.at(0)->First->Content(), "77.5");
            player.Tap("#CloseTuning");
        }

        // Their callers are the quests and the social map.
        void LookAtSmallWindows(ScriptedPlayer& player)
        {
            // Two deep clones, so the 6 percent are added to the new one alone: the window has a
            // difference to show, and the hero's own character stays as it was.
            const CharacterChange change{Serialization::DeepClone(PlayerModel::I->Character),
                                         Serialization::DeepClone(PlayerModel::I->Character)};
            change.New->Characteristics->Power.Percent += 6;
            UIPlayController::I->ShowChange(change);
            player.Look("Characteristic", 2);
            Close(player);

            auto& screen = UIPlayController::I->GetObject();
            // Hung below the screen's object, the card is among what is shown and can be found;
            // the copy is looked up under the template's name with "(Clone)" added.
            auto* card = Clone(Templates::Find("UI/Shop/Award"), {.Parent = &screen});
            card->GetComponent<ZakladkaController>()->Show({1, EBonus::Chariot}, nullptr, true);
            player.Look("Award");
            player.Tap("#Award(Clone)");
            player.AwaitGone("#Award(Clone)");

            UIPlayController::I->ShowDialog([](TaskMapQuestControllerSingle& window) { window.ShowOpros(); });
            player.Await("#Score(Clone)");
            EXPECT_FALSE(player.Sees("#SendScore"));
            player.Wait(1); // the window grows
            player.Tap("#Score(Clone)");
            player.Look("Poll", 2);
            EXPECT_TRUE(player.Sees("#SendScore"));
            Close(player);
        }

        // What the neighbours' map holds for the hero, as his own page offers it.
        void LookAtOfferedModules(ScriptedPlayer& player)
        {
            player.Await("the neighbours' map", [] { return PlayerModel::I->SocialMap != nullptr; });
            auto& map = *PlayerModel::I->SocialMap; // whether a mine lies near him is left to chance
            // The first entry of MineOrLair is moved to the biom of the first open building, and
            // that biom is marked as explored, so there is a module to offer in every run. Both
            // are written straight into the game's own copy of the map; front() needs neither list
            // to be empty.
            const auto home = map.GetSocialMapBiomOpen(Me(), true).front()->building->IdBiom;
            map.GetSocPlayers(Me())->GetBiom(home).Explored = true;
            map.MineOrLair.front()->IdBiom = home;
            UIController::I->SwitchScreen(EScreen::InnerUI, true, ESubScreen::InnerOutfit, true);
            player.Tap("#AllModules");
            player.Look("OfferedModules", 4);
            EXPECT_TRUE(player.Sees("#OfferedModule(Clone)"));
        }

        // An officer is tested by what the army gets.
        void HandInAWeapon(ScriptedPlayer& player)
        {
            // The pages are numbered from 1, beginning with the outfit: a page two places after it
            // in the enumeration would be "#Page3".
            player.Tap(
                fmt::format("#Page{}", ToNumber(ESubScreen::InnerInventory) - ToNumber(ESubScreen::InnerOutfit) + 1));
            player.Tap("#Weapons");
            player.Tap("#ItemLock"); // the market sells it locked
            player.Wait(1);
            player.Tap("#ArmoryCard(Clone)");
            player.Look("HandIn");
            const int pieces = PlayerModel::I->Inventory->CountItems();
            player.Tap("#ToMap");
            player.Await("one piece less", [&] { return PlayerModel::I->Inventory->CountItems() == pieces - 1; });
            // The first test is the only one that the profile was given. Any progress is enough;
            // the test need not be finished.
            player.Await("progress in the test", []
                         { return PlayerModel::I->TerraPlayer->Social->SocTests->ListSocialTest.at(0)->Progress > 0; });
        }
    }

    using ShopRoadTest = RoundRoad; // a round would draw other tests

    TEST_P(ShopRoadTest, APackABonusAndAWeaponAreBought)
    {
        constexpr int Crystals = 9000;
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->Currencies.Crystals = Crystals;
                profile.Player->Currencies.Gold = 9000;
                profile.Player->Bonuses.Add(EBonus::TimeSphere, 1);
                profile.Player->Bonuses.Add(EBonus::Crystals2, 1);
                // Assigned as a whole, so no other bonus is active at the start. ProgressDmg is
                // given 7200 seconds, two hours, and the run begins by waiting for the buff that
                // comes of it.
                profile.Player->Bonuses.ActiveBonuses = {{EBonus::ProgressAP, 2},
                                                         {EBonus::ProgressDmg, Times::After(7200)}};
                profile.Player->CurrenciesNds.Kristall = EActiveStatus::Active;
                profile.Player->CurrenciesNds.AllGold = 12'340;
                profile.Player->GetCurrentCharacter()->Level = 5;
                auto& social = profile.Map->EditHolding().Social;
                social = MakeRef<PlayerSocialism>();
                social->SocTests = MakeRef<SocialTests>(
                    std::vector{MakeRef<SocMapTest>(ESocMapBuildingType::Biom, EMob::Capitan, 10)});
                for (int i = 0; i < 4; ++i)
                    profile.Map->EditHolding().ArtBonuses->Add(ArtBonusData::ProgressCost().begin()->first,
                                                               ERarety::Regular);
            });
        // A failed run ends the test here, so the profile is not asked about a road that was never
        // finished.
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PlayerLinks::ImmortalEnd = Times::After(3600); // monsters may stray into the camp meanwhile
                player.Await("the strength that he came with",
                             [] { return PlayerLinks::PlayerPerson->FindBuff(EBuff::ProgressDamage); });
                BuyPacks(player);
                // 9000 - 259 leaves 8741. It is checked before BuyDrones, as further purchases
                // could change the sum.
                EXPECT_EQ(Me().Currencies.GetMoney(ECurrency::Crystal), Crystals - 99 - 150 - 10)
                    << "a double tap buys once";
                BuyDrones(player);
                BuyAndUseBonus(player);
                BuyAtMarket(player);
                BreakMoneyBox(player);
                CombineArtefacts(player);
                CallTheSphere(player);
                LandAnotherCapsule(player);
                TuneHero(player);
                LookAtSmallWindows(player);
                LookAtOfferedModules(player);
                HandInAWeapon(player);
            }));
        // The game has ended by now, so this reads what was stored and not the game's memory.
        Arrange([](Trelvane::Server::Profile& profile)
                { EXPECT_TRUE(profile.Player->Bonuses.GetActiveBonus(EBonus::ProgressDmg)); });
    }

    // Two walks: Russian at 1280x720 and English at 800x1024.
    WALK(ShopRoadTest, Twice)
}
