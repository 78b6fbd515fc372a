// Who and what stands by the hero on his land: those who give quests, crystallits, chosen bonuses, artefacts, cabins.

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/BuddyProfile.h"
#include "client/base/landing/FloatButtonController.h"
#include "client/battle/allies/CrystallitsSpawnSystem.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/bonuses/ArtBonusesSystem.h"
#include "client/battle/buildings/BonusBoxController.h"
#include "client/battle/buildings/ZRelocatorController.h"
#include "client/battle/buildings/ZStorageController.h"
#include "client/battle/buildings/ZTeleportController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/buildings/Building.h"
#include "platform/navigation/NavAgent.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Nothing is added to WorldRoad here. The tests need a fixture name of their own, because
        // WALK at the end of the file takes its tests by that name.
        class SupportRoadTest : public WorldRoad
        {
        };
    }

    TEST_P(SupportRoadTest, ThoseWhoGiveQuestsStandAtHisCapsule)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& holding = *profile.Map->Edit().Players.at(0);
                // The next quest of both is put an hour ahead, far beyond the few seconds that the
                // script waits, so the time set here does not run out while they are looked at.
                holding.Dayliks->QuestPersons = {{.Id = EMob::Capitan, .NextQuest = Times::After(Times::Hour)},
                                                 {.Id = EMob::Maseru, .NextQuest = Times::After(Times::Hour)}};
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                auto& persons = QuestPersonControlSystem::I();
                persons.SpawnQuestPersons();
                const Link captain = persons.GetQuestPerson(EMob::Capitan);
                // The script goes on to read both persons through their pointers, so it stops here
                // if either is missing. An ASSERT inside the lambda leaves only the lambda, not
                // the whole test.
                ASSERT_TRUE(captain && persons.GetQuestPerson(EMob::Maseru));
                player.Wait(1);
                UIController::Game3d->SetActive(false); // a page is opened just when they are to step out
                player.Wait(6);
                UIController::Game3d->SetActive(true);
                // The wait begins only after the world is shown again. Each of the two must then
                // have his agent on the walkable mesh; one who had been left inside the capsule
                // while the world was hidden would hold the script here.
                for (const auto kind : {EMob::Capitan, EMob::Maseru})
                    player.Await(NameOf(kind) + " outside",
                                 [&] { return persons.GetQuestPerson(kind)->Person->Agent->IsOnMesh(); });
                // The hero stands two to the side and two in front, about 2.8 away, so he is near
                // enough to talk and does not cover the captain whom the next tap must hit.
                PutHero(player, captain->GetTransform().Position() + Vector3{2, 0, -2});
                player.Look("Persons");
                TapWorld(player, captain->GetObject());
                player.Look("Replica", 0.5F);
            }));
    }

    TEST_P(SupportRoadTest, InAChapterTheCaptainHelpsAFallenHeroUp)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                profile.Map->Edit().Location = ELocation::Pvp;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // The camera hangs behind its root on the negative Z axis, so the sign is turned:
                // a local Z of -12 gives a distance of 12. It is read anew at each call, once
                // before the fall and once at the end.
                const auto distance = [] { return -CameraSystem::I->Camera->LocalPosition().Z; };
                FixTheDice();
                player.Wait(2);
                const float before = distance();
                // He falls with nobody named as his killer. The distance has to be taken before
                // this line, since the check at the end compares against the view of a hero who
                // stands.
                HeroUnit().Death(nullptr, false);
                player.Wait(8);
                player.Look("Lying", 1);
                player.Await("his waking", [] { return !HeroUnit().IsDead(); });
                const auto* captain = QuestPersonControlSystem::I().GetQuestPerson(EMob::Capitan);
                // The pointer is tested first, so a captain who has not come fails the check
                // instead of being read through null. Being there is not enough: he must stand
                // less than 4 away from the hero.
                EXPECT_TRUE(captain && captain->Person->GetDistance(HeroUnit()) < 4);
                // Waking and moving are two moments. He stops being dead first, and his agent is
                // enabled later, so the camera is measured only after this second wait and three
                // seconds more.
                player.Await("his freedom", [] { return HeroUnit().Agent->IsEnabled(); });
                player.Look("Recruit", 1);
                player.Wait(3);
                EXPECT_NEAR(distance(), before, 1) << "the camera has stayed at his feet";
            }));
    }

    // The blow that breaks it is dropped, so its health stays as it was.
    TEST_P(SupportRoadTest, AStorageThatBrokeAtOneBlowIsLooted)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                AddBuilding(profile, EBuilding::ZStorage, 0, -6);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto& view = ViewOf(EBuilding::ZStorage, 0);
                PutHero(player, view.GetTransform().Position() + Vector3{0, 0, -3});
                view.GetComponent<ZStorageController>()->SetEnemy();
                // The gold is noted before the storage breaks, so that whatever the loot pays is
                // counted on top of it. With 250 here, the last wait ends at 1250 or more.
                const int before = PlayerModel::I->GetMoney(ECurrency::Gold);
                // The handler is called directly and no damage is dealt. This gives the state
                // described above: a storage that has broken while its health is still whole.
                view.Person->OnPreDie();
                player.Await("its loot", [] { return Scenes::FindComponent<FloatButtonController>(false) != nullptr; });
                player.Look("Broken", 1);
                Scenes::FindComponent<FloatButtonController>(false)->Button->Click();
                player.Await("his gold", [=] { return PlayerModel::I->GetMoney(ECurrency::Gold) >= before + 1000; });
            }));
    }

    TEST_P(SupportRoadTest, WhatHeHasChosenAndGatheredHelpsHim)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& player = *profile.Player;
                // Three are ready at once, with the time set to now. The script later waits for
                // exactly this number of crystallits, so the two have to be changed together.
                player.Bonuses.BonusDop = {{.Id = EBonus::Crystals2, .Now = 3, .Time = Times::Now}};
                player.Achivements.FirstBonuses = {EStartMapBonus::IncreasedDamage, EStartMapBonus::SongOfRage};
                // The assignment replaces the whole list, so this is the one artefact he owns when
                // the run begins, whatever the profile held before.
                profile.Map->Edit().Players.at(0)->ArtBonuses->Bonuses = {
                    {.Id = EBonus::UOvercharger, .Rarety = ERarety::Legend}};
                player.Bonuses.Add(EBonus::ZRelocator, 1);
                player.Collections.AddCollection(ECollection::T1Ether, 40, true);
                AddBuilding(profile, EBuilding::SArmory, 0, -3);
                AddBuilding(profile, EBuilding::DLaser, 0, -9);
                // The two cabins are the ends of the journey below. Which of them is index 0 does
                // not matter there, since both positions are read from the views.
                for (const int x : {-6, 6})
                    AddBuilding(profile, EBuilding::ZTeleport, x, -6);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                const auto* crystallits = Scenes::FindComponent<CrystallitsSpawnSystem>(false);
                player.Await("three crystallits", [&] { return crystallits->Crystallits.size() == 3; });
                player.Look("Crystallits");
                const auto boxes = Scenes::FindComponent<BonusBoxController>(false);
                ASSERT_TRUE(boxes);
                EXPECT_EQ(boxes->Count, 5);

                const auto& profile = *HeroUnit().CombatProfile;
                PutHero(player, ViewOf(EBuilding::SArmory, 0).GetTransform().Position() + Vector3{0, 0, -6});
                player.Look("Boxes", 1);
                // Both must hold in the same look: the buff is on him, and his melee coefficient
                // has risen by more than five in a hundred. A buff that is only shown, without any
                // effect on the weapon, does not end the wait.
                player.Await(
                    "his greater damage",
                    [&] { return HeroUnit().FindBuff(EBuff::DamageX) && profile.RightHand.MeleeDamage.Coef > 1.05F; });
                player.Await("his larger magazine", [&] { return profile.RightHand.RangeHolder.Coef > 1.3F; });

                // A journey from one cabin to the other.
                auto &from = ViewOf(EBuilding::ZTeleport, 0), &to = ViewOf(EBuilding::ZTeleport, 1);
                const auto door = from.GetTransform().Position();
                PutHero(player, door + Vector3{0, 0, -2});
                // The door reacts to the hero who stands two before it. The journey is set up only
                // after it is open, and he steps in last of all.
                player.Await("the open door", [&] { return from.GetComponent<ZTeleportController>()->IsDoorOpen(); });
                player.Wait(3);
                from.Building->SetSynergyAlternative(1);
                to.Building->SetSynergyAlternative(-1);
                auto& cabin = *from.GetComponent<ZTeleportController>();
                // The journey is started by hand, without any choice on a page. Flag and goal must
                // both be set before he is put into the doorway, because from then on the cabin
                // may take him.
                cabin.flagTP = true;
                cabin.PositionTP = to.GetTransform().Position();
                PutHero(player, door);
                player.Look("Cabin", 0.5F);
                player.Await("his arrival", [&] { return HeroUnit().GetDistance(to) < 2; });
                player.Look("Arrival");

                ZRelocatorController::Show();
                const auto ghost = Scenes::FindComponent<ZRelocatorController>(false);
                ASSERT_TRUE(ghost);
                player.Look("Relocator", 1);
                // The building is kept before the click, as its Id is needed afterwards. The wait
                // asks for no building of that kind at all, so it can end only if the one lifted
                // was the last of its kind; with one of the two cabins the other would remain.
                const auto taken = ghost->BuildingSave;
                ghost->OnClick();
                player.Await("the building to be lifted off",
                             [&] { return PlayerModel::I->GetBuildings(taken->Id).empty(); });
            }));
        // After the run the stored profile is read as well. The building has to be kept there
        // among the saved ones, and not merely be missing from the client's list.
        Arrange([](auto& profile) { EXPECT_EQ(profile.Player->BuildingsData->SavedBuildings.size(), 1); });
    }

    TEST_P(SupportRoadTest, ASpheriteSendsAnArtefactToTheLoot)
    {
        // The script and the check after it both work from this list. Four kinds are given, so
        // three must be left once one is sent; another kind added here needs no change below.
        constexpr std::array kinds{EBonus::UOvercharger, EBonus::UPact, EBonus::UTightCrystal, EBonus::UBiosensor};
        MakeHero(
            [&](auto& profile)
            {
                Calm(profile);
                for (const auto kind : kinds)
                    profile.Map->Edit().Players.at(0)->ArtBonuses->Add(kind, ERarety::Regular);
                AddBuilding(profile, EBuilding::SSpherite, 0, -8);
            });
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                FixTheDice();
                const auto& artefacts = PlayerModel::I->TerraPlayer->ArtBonuses;
                const auto& spherite = ViewOf(EBuilding::SSpherite);
                PutHero(player, spherite.GetTransform().Position() + Vector3{0, 0, -4});
                TapWorld(player, spherite.GetObject());
                player.Look("Spherite");
                player.Tap("#Item(Clone)/Bonus");
                player.Await("#ArtToLoot(Clone)");
                player.Look("ToLoot");
                player.Tap("#ArtToLoot(Clone)");
                player.Await("one artefact less", [&] { return artefacts->Bonuses.size() == kinds.size() - 1; });
                EXPECT_FALSE(player.Sees("#ArtToLoot(Clone)")) << "one each time";
                player.Look("InLoot");
                UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopUnlock);
                player.Look("Collection", 2);
            }));
        Arrange(
            [&](auto& profile)
            {
                const auto& loot = profile.Player->Unlock;
                // Which of the four goes is left open. The check asks that exactly one kind is
                // found once in the loot, so two kinds sent, or none, would fail it.
                EXPECT_EQ(std::ranges::count_if(kinds, [&](EBonus kind) { return loot.Count(kind) == 1; }), 1);
            });
    }

    TEST_P(SupportRoadTest, ASmallRaidComesForHisNearestBuilding)
    {
        MakeHero(Calm);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                PutHero(player, FieldCentre()); // so that the terras around are there
                PutHero(player, Home() + Vector3{3, 0, 0});
                // The raid is called for directly, and only after the hero is back beside his
                // home. The lambda below compares map cells, not distances: one enemy anywhere on
                // the hero's own cell ends the wait.
                SpawnSystem::I->TrySpawnMobsNearTerra();
                // On the player's land: his citizens may shoot a single one before it is nearer, and others stand about
                // behind the border.
                const auto isAtGates = [](const auto& enemy)
                { return ClientPositionExt::GetMapPos(enemy->Position()) == PlayerLinks::PlayerMapPos(); };
                AwaitLong(player, "raiders at the gates", 3,
                          [&] { return std::ranges::any_of(PersonList::I().Enemies(), isAtGates); });
                player.Look("Raid");
            }));
    }

    WALK(SupportRoadTest, Once)
}
