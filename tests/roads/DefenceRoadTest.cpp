// The player's land is attacked, and allies, traps and bonuses help to hold it.

#include "ErrorWatch.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/bonuses/RescueCapsuleController.h"
#include "client/battle/bosses/BossController.h"
#include "client/battle/buildings/SuperBuildings.h"
#include "client/battle/buildings/ZFixatorController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/props/Lift.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/Attention.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/map/MiniMapCellController.h"
#include "common/player/Player.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/texts/TextLocalExt.h"
#include "platform/navigation/NavAgent.h"
#include "platform/scenes/Scenes.h"
#include "platform/world/Silhouette.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Plays out scenes of attack and defence in a running world. MakeHero edits the saved
        // profile before the world starts, and PlayInWorld then runs a script that taps, waits and
        // checks against the client's own singletons. PlanAttack and CallAttack are two halves of
        // one path: the first writes a planned attack into the profile, the second finds it at the
        // head of the client's list and pays to have it at once. Scripts make the hero immortal,
        // and some forbid him to attack, where his death or his shots would spoil what is
        // measured.
        class DefenceRoadTest : public WorldRoad
        {
        };

        // From the field, and as far off as it can still be called: the script says when.
        void PlanAttack(BaseTerra& map, const MapPos& target, EReverseAttack type)
        {
            // The target is the land to be attacked, and the field is the side it comes from,
            // which one test later changes through Frontier.
            const auto attack = MakeRef<ReverseAttack>(target, Field(map));
            attack->Type = type;
            attack->Status = EReverseAttackState::New;
            attack->Waves = 1;
            // One second inside the limit, so the call is accepted without moving the plan;
            // CallAttack moves it out on purpose to see the refusal.
            attack->Time = Times::After(Times::ReverseSpeedupTo - 1);
            // The whole list is replaced, so whatever was planned before is gone and this attack
            // is sure to sit at index 0, where the scripts look for it. A test that wants another
            // time or a second attack changes the list after this call.
            map.Players.at(0)->Reverse.Attacks = {attack};
        }

        // Tries the button three times: too early, without gold, and with gold. It needs a planned
        // attack at index 0 within the speed-up limit, enough gold for the price, and no attack
        // under way, since it returns the first active one. The caller gets a reference to an
        // attack that the system may drop once it is over.
        ReverseAttackActive& CallAttack(ScriptedPlayer& player)
        {
            int& time = ReverseAttackSystem::AttackList().Attacks.at(0)->Time;
            // The reference reaches into the client's list, so the button sees the new time at
            // once. An hour is beyond the limit, and the refusal names that limit in minutes. The
            // old time is put back before the next tap, or that one would be refused for the same
            // reason.
            const int planned = std::exchange(time, Times::After(Times::Hour));
            player.Tap("#Hurry");
            player.Await(LocalText::Get("HudWaveTooFar", Times::ReverseSpeedupTo / Times::Minute));
            time = planned;
            // Only the client's purse is emptied, and its content is kept to be put back. The
            // price is still shown, and it is the yes that must lead to the shortage window and
            // start nothing.
            const int held = std::exchange(PlayerModel::I->Player->Currencies.Gold, 0);
            player.Tap("#Hurry");
            player.Look("Price", 1);
            player.Tap(LocalText::Get("BaseYes"));
            player.Look("WithoutGold", 2);
            EXPECT_TRUE(ReverseAttackSystem::I->ActiveAttacks.empty());
            PlayerModel::I->Player->Currencies.Gold = held;
            player.Tap("#CloseShortage");
            player.Wait(1);
            // Read after the purse is full again, so that the comparison at the end measures the
            // price and not the gold that was put aside.
            const int gold = PlayerModel::I->GetMoney(ECurrency::Gold);
            player.Tap("#Hurry");
            player.TapTwice(LocalText::Get("BaseYes"));
            player.Await("the attack", [] { return !ReverseAttackSystem::I->ActiveAttacks.empty(); });
            EXPECT_LT(PlayerModel::I->GetMoney(ECurrency::Gold), gold);
            return *ReverseAttackSystem::I->ActiveAttacks[0];
        }

        // Picks the turrets that belong to the land out of all enemies. Entries that are null, or
        // that are no building, are passed over. The vector is a new one, but its pointers are
        // borrowed: whoever keeps one while the turret may fall should hold it in a Link.
        std::vector<Person*> WildTurrets()
        {
            std::vector<Person*> found;
            for (Person* enemy : PersonList::I().Enemies())
                if (enemy && enemy->Building && enemy->Building->Building->Id == EBuilding::TerraTurret)
                    found.push_back(enemy);
            return found;
        }
    }

    TEST_P(DefenceRoadTest, AlliesHelpToRepelAnAttack)
    {
        // Three allies, gold for the call, and one turret whose only part is to be lost, so that
        // there is a loss to tell of.
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                profile.Player->AddMoney(ECurrency::Gold, 1'000'000, ECurrencySource::None);
                map.Players.at(0)->Allies.Add(EMob::AllyStalker, 3);
                PlanAttack(map, map.GetCentrPos(), EReverseAttack::Small);
                AddBuilding(profile, EBuilding::DTurret, -6, -4);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                std::optional<EGerb> arms;
                // Keeps the first result and ignores later ones: empty and then A gives A, and A
                // followed by B is still A. It has to be added before the attack is called, or a
                // result could be missed.
                GameEvents::OnTakeBattleResults.Add([&](EGerb type) { arms = arms.value_or(type); });
                const Link attack = &CallAttack(player);
                const auto marked = Scenes::FindComponents<MiniMapCellController>();
                // One attack must mark exactly one cell of the small map.
                EXPECT_EQ(std::ranges::count_if(marked, [](const auto* cell) { return !cell->Attacks.empty(); }), 1);
                player.Look("Called", 0.3F);
                // Whoever looks elsewhere misses none of it.
                UIController::I->DisableGame3d();
                player.Wait(40);
                UIController::I->EnableGame3d();
                // A mob has come when it stands in the same map cell as the hero, wherever in that
                // cell it may be.
                const auto hasCome = [](const auto& mob)
                { return ClientPositionExt::GetMapPos(mob->Person->Position()) == PlayerLinks::PlayerMapPos(); };
                const auto& mobs = attack->ReverseSpawn->Mobs;
                player.Await("the first over the border",
                             [&] { return std::ranges::any_of(attack->ReverseSpawn->LivingMobs(), hasCome); });
                // The fight lasts until all have had their part in it.
                const auto letFall = [&attack](bool mayFall)
                {
                    // Reaches just those alive at the moment of the call; a mob that appears later
                    // keeps the setting it was born with.
                    for (const auto& mob : attack->ReverseSpawn->LivingMobs())
                        mob->Person->IsImmortal = !mayFall;
                };
                letFall(false);
                // The result of the search is used unchecked, which rests on the wait above having
                // just seen such a mob. The hero is set three units beside it, close enough for
                // the autopilot to get into a fight.
                PutHero(player, (*std::ranges::find_if(mobs, hasCome))->Person->Position() - Vector3::Right * 3);
                SetAutopilot(true);
                player.Await("the first blows", [] { return PlayerLinks::IsBattle; });
                player.Await("an ally in the fight", [] { return PlayerLinks::PlayerAllies->IsAnyAllyInBattle(); });
                // Destroyed outright, with no killer, while the attack is still on, so that it
                // counts among this attack's losses. Only then may the mobs fall, or the attack
                // could be over before the turret is gone.
                ViewOf(EBuilding::DTurret).Person->Death(nullptr, false);
                letFall(true);
                player.Look("Attack", 3);
                // How the fight goes is not left to luck: whoever has come near is on his last legs, and who turns
                // back does not get home.
                AwaitLong(player, "the attack's end", 3,
                          [&]
                          {
                              // Asked first, because the attack and its spawn must not be touched
                              // once the system has let go of them.
                              if (ReverseAttackSystem::I->ActiveAttacks.empty())
                                  return true;
                              // Goes over a copy, since a death may take the mob off the living
                              // list in the middle of the loop. A mob at 0.99 of its health falls,
                              // while one at full health that is still advancing is left alone
                              // until the next look.
                              for (const auto& mob : std::vector(attack->ReverseSpawn->LivingMobs()))
                                  if (mob &&
                                      (mob->Person->GetHealthCoef() < 1 || mob->MoveType == EMoveType::ToPointNoFight))
                                      mob->Person->Death(&HeroUnit(), false);
                              return false;
                          });
                player.Await("the next plan", [] { return ReverseAttackSystem::AttackList().Total == 2; });
                EXPECT_TRUE(arms);
                SetAutopilot(false); // or the next fight would put the prize off
                KillAll(false);      // and so would an ally's
                PutHero(player, Home());
                // The news of what is lost comes before it, or when he has seen to it and to his boxes.
                const auto losses = LocalText::Get("BattleLosses", TextLocalExt::Name(EBuilding::DTurret) + " ×1");
                // Both flags stay set once seen, as either window may be gone by the next look and
                // they may come in either order. Nothing is tapped until the prize has shown
                // itself; from then on each pass clears what covers the screen, so that waiting
                // news can come up. The loop gives up after 120 passes of a second each.
                bool isTold = false, isPaid = false;
                for (int second = 0; second < 120 && !(isTold && isPaid); ++second)
                {
                    isTold = isTold || player.Sees(losses);
                    isPaid = isPaid || player.Sees("#Take");
                    for (const auto* button : {"#Take", "#Frame/Close"})
                        if (isPaid && player.CanTap(button))
                            player.Tap(button);
                    player.Wait(1);
                }
                EXPECT_TRUE(isPaid);
                EXPECT_TRUE(isTold);
                // The hero is at home here, so this asks whether the land under his feet is still
                // his.
                EXPECT_EQ(ServerComponentsExt::GetTerra(Hero())->Data->Owner, PlayerModel::Id());
                player.Look("Held", 2);
            }));
    }

    TEST_P(DefenceRoadTest, ABossTakesATerraThatNothingProtects)
    {
        // Static, so that both lambdas below can use it without a capture. With the field at (5,
        // 5), the boss sits at (5, 4), takes the field, and attacks the player's new land at (5,
        // 6).
        static const auto beyond = [](const BaseTerra& map) { return MapPos(Field(map).X, Field(map).Y + 1); };
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                const auto boss = map.SetBoss(EMob::BossBaron, {Field(map).X, Field(map).Y - 1});
                map.CaptureTerra(map.Map.GetTerra(Field(map)), *boss);
                // The player gets this land besides his home, and nothing is built on it, so
                // nothing there can hold the attack up.
                map.CaptureTerra(map.Map.GetTerra(beyond(map)), *map.Players.at(0), *profile.Player);
                boss->CurTimeToAction = boss->TimeToAction;
                PlanAttack(map, beyond(map), EReverseAttack::Boss);
                map.Players.at(0)->Reverse.Attacks[0]->Time = Times::After(1); // before he has left his capsule
                profile.Player->AddMoney(ECurrency::Gold, 1'000'000, ECurrencySource::None);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                const auto place = beyond(*GlobalMapGenerator2::Model);
                const auto& attacks = ReverseAttackSystem::AttackList().Attacks;
                ASSERT_EQ(attacks.size(), 1U);
                // The profile asked for one second, so a figure above 45 shows that the game
                // itself has put the attack off. This has to be checked before the time is cut
                // short below.
                EXPECT_GT(Times::GlobalSecondsFromNow(attacks[0]->Time), 45) << "he has to be warned first";
                PutHero(player, ClientPositionExt::GetCentrPos(place));
                ReverseAttackSystem::I->SetTimeToAll(5); // nobody can call a boss sooner
                const auto& cell = ServerComponentsExt::GetTerra(place)->Data;
                // A boss owns land under his name, where a player owns it under his id. The cell's
                // owner is read anew at each look.
                AwaitLong(player, "the loss of the terra", 3, [&] { return cell->Owner == NameOf(EMob::BossBaron); });
                const auto& flag = ServerComponentsExt::GetTerra(place)->SpawnPoint()->BossFlag;
                // Stops the script here if there is no flag, as the lines below reach through it.
                ASSERT_TRUE(flag);
                EXPECT_EQ(flag->Person->GetEFraction(), EFraction::Boss) << "nobody could win the land back";
                flag->Person->IsImmortal = true; // the hero may stand beside it, and would win the land back
                player.Look("Lost", 3);

                // His time is over: he runs home, and is gone there.
                const Link boss = Summon(EMob::BossBaron, 6).GetComponent<BossController>();
                player.Wait(2);
                boss->ForceRun(EBossRuningType::Vosvratka);
                // The Link turns empty when the boss is destroyed. He may already be home between
                // two looks, so his being gone counts as flight too.
                AwaitLong(player, "his flight", 2, [&] { return !boss || boss->IsRuningNow(); });
                player.Look("Flight", 1);
                AwaitLong(player, "his leaving", 2, [&] { return !boss; });
            }));
        // Looks into the saved profile after the play is over: the loss must have been kept there,
        // and not just shown in the world.
        Arrange(
            [](auto& profile)
            {
                const auto& map = profile.Map->Edit();
                EXPECT_EQ(map.Map.GetTerra(beyond(map))->Owner, NameOf(EMob::BossBaron));
            });
    }

    // Else the land would count as held while he goes on tearing it down.
    TEST_P(DefenceRoadTest, AChampionsAttackIsNotOverWithHisGuards)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                const auto boss = map.SetBoss(EMob::BossBaron, {Field(map).X, Field(map).Y - 1});
                map.CaptureTerra(map.Map.GetTerra(Field(map)), *boss);
                boss->CurTimeToAction = boss->TimeToAction;
                PlanAttack(map, map.GetCentrPos(), EReverseAttack::Boss); // where his capsule holds the land
                map.Players.at(0)->Reverse.Attacks[0]->Time = Times::After(1);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                const auto& attacks = ReverseAttackSystem::I->ActiveAttacks;
                ReverseAttackSystem::I->SetTimeToAll(2);
                player.Await("the attack", [&] { return !attacks.empty(); });
                const Link spawn = attacks[0]->ReverseSpawn;
                // Waits for both, since the loop below proves something only if there were guards
                // to kill while the champion stood.
                player.Await("the champion", [&] { return spawn->Boss && !spawn->LivingMobs().empty(); });
                const Link champion = spawn->Boss->Person;
                champion->IsImmortal = true;
                // Each pass kills the guards alive at that moment, so those who come later fall a
                // second after at the latest. The list is copied, as in the first test, because
                // deaths may change it.
                for (int second = 0; second < 40; ++second) // longer than one wave and its guards
                {
                    for (const auto& guard : std::vector(spawn->LivingMobs()))
                        guard->Person->Death(&HeroUnit(), false);
                    player.Wait(1);
                }
                // Makes sure that he is still there, so that the attack's going on is owed to him,
                // and that he can be killed below.
                ASSERT_TRUE(champion);
                EXPECT_EQ(attacks.size(), 1U);
                AllowError("this attack has not begun"); // the game is ahead of the server's clock
                champion->Death(&HeroUnit(), false);
                player.Await("its end", [&] { return attacks.empty(); });
            }));
    }

    // A shield ends both at once; otherwise each ends by itself.
    TEST_P(DefenceRoadTest, TwoAttacksOnOneLandTellItsLossesOnceAndLeaveTheLeaderBeyondTheBorder)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                profile.Player->AddMoney(ECurrency::Gold, 1'000'000, ECurrencySource::None);
                auto& map = profile.Map->Edit();
                const auto here = map.GetCentrPos();
                PlanAttack(map, here, EReverseAttack::Small);
                auto& attacks = map.Players[0]->Reverse.Attacks;
                // The second attack is a copy of the first with the same target and time, and only
                // its side differs. With the home at (10, 10) it comes from (9, 10). The copy is
                // made before the list grows, so the source is still valid when it is read.
                const auto second = attacks.emplace_back(MakeRef<ReverseAttack>(*attacks[0]));
                second->Frontier = {here.X - 1, here.Y};
                AddBuilding(profile, EBuilding::DTurret, -6, -4);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                auto& home = *Field().SpawnPoint();
                home.SpawnBoss(MobTypeList::Get().Bugs.GetBoss(0), FieldCentre());
                const Link leader = home.Boss;
                ASSERT_TRUE(leader);
                // He must outlast both attacks, so he can neither be killed nor go into hiding on
                // his own.
                leader->Person->IsImmortal = leader->IsNoHide = true;

                auto& attacks = *ReverseAttackSystem::I;
                // Calls the plan at the head of the list twice, and each time waits until the
                // count of active attacks equals the round: 1, then 2. The second call thus cannot
                // go out before the first attack is under way.
                for (size_t called = 1; called <= 2; ++called)
                {
                    attacks.CallSooner(ReverseAttackSystem::AttackList().Attacks.at(0));
                    player.Tap(LocalText::Get("BaseYes"));
                    // Game time stands still until the answer, or the first attack could be over by then.
                    player.AwaitServer([] { return !RequestCounts::IsAwaited(OperationCode::ReverseAttak); });
                    player.Await("the attack", [&] { return attacks.ActiveAttacks.size() == called; });
                }
                EXPECT_TRUE(leader && leader->IsActive());

                // The guide leads to him, and he hides behind cliffs as others do.
                DaylikTaskInformer::I->ActiveDaylik = nullptr;
                // The target is set by hand with no task behind it. The wait then gives the
                // informer time to replace it, and the check after it says that it must not.
                DaylikTaskInformer::ActiveTaskTarget = &leader->GetTransform();
                player.Wait(1.5F);
                ASSERT_EQ(DaylikTaskInformer::ActiveTaskTarget, &leader->GetTransform());
                EXPECT_EQ(leader->GetComponent<Silhouette>()->Color.A, 0);

                ViewOf(EBuilding::DTurret).Person->Death(nullptr, false);
                PutHero(player, leader->Person->Position() + Vector3::Right * 3);
                player.Await("his fight", [] { return PlayerLinks::IsBattle; });
                // Emptied first, so that the count below holds only what the stop adds. Both
                // attacks end in one call with one turret lost: two notices would mean that the
                // loss was told twice. The fight has to be on by now, as that is what keeps the
                // notice waiting.
                Attention::Waiting.clear();
                attacks.Stop(false);
                EXPECT_EQ(Attention::Waiting.size(), 1U) << "what is told waits for the end of the fight";
            }));
    }

    TEST_P(DefenceRoadTest, EachTrapDoesItsOwnToAnEnemy)
    {
        using enum ECollection;
        // The order matters, because the script finds the traps by their place in this list: 0
        // throws, 1 is quicksand, 2 holds with nanites, 3 bites, 4 hides in grass and 5 strikes
        // with lightning.
        static constexpr std::array baits{T1Ether, T1Poison, T1TechDust, T1ProtoBlood, T1Energon, T1Radiance};
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                // The places 0 to 5 give X from -5 to 5 in steps of two, so the traps stand in a
                // row with a gap between them.
                for (int place = 0; const auto bait : baits)
                    AddBuilding(profile, EBuilding::ZTrap, 2 * place++ - 5, -4)
                        .SetSynergyAlternative(static_cast<float>(bait));
                AddBuilding(profile, EBuilding::ZHealer, 4, -8);
                AddBuilding(profile, EBuilding::ZFixator, -4, -8);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                HeroUnit().IsImmortal = true;
                // The hero must not shoot the guests, or their wounds would prove nothing about
                // the traps.
                HeroUnit().IsCanAttack = false;
                const auto trap = [](size_t number)
                { return ViewOf(EBuilding::ZTrap, number).GetTransform().Position(); };
                // Puts a mob on the spot that neither walks nor attacks, so that whatever moves,
                // holds or hurts it is the device's doing. The script destroys each guest before
                // it goes on to the next device.
                const auto guest = [](Vector3 place)
                {
                    auto& mob = *Field().SpawnPoint()->InstantiateMob(place, EMob::BugTank, -1);
                    mob.SetMoveTypeNotMove();
                    mob.Person->IsCanAttack = false;
                    return mob.Person;
                };
                const auto victim = [&](size_t number) { return guest(trap(number)); };
                const auto thrown = victim(0);
                player.Await("the throw", [&] { return thrown->GetDistance(trap(0)) > 5; });
                thrown->DestroyObject();
                const auto sunk = victim(1);
                // Both are asked for: the agent is off for any mob that is held, and only the
                // depth of more than one unit tells quicksand from the nanites.
                player.Await("the quicksand",
                             [&] { return !sunk->Agent->IsEnabled() && sunk->Position().Y < trap(1).Y - 1; });
                player.Await("his way out", [&] { return sunk->Agent->IsEnabled(); });
                sunk->DestroyObject();
                const auto held = victim(2);
                player.Await("the nanites", [&] { return !held->Agent->IsEnabled(); });
                player.Look("Traps");
                held->DestroyObject();
                for (const size_t biting : {3, 5})
                {
                    const auto hurt = victim(biting);
                    // A blow may kill at once, and then the Link or health can no longer be read;
                    // a victim that is gone counts as hurt, and is not destroyed again.
                    AwaitLong(player, biting == 3 ? "the bite" : "the lightning", 3,
                              [&] { return !hurt || hurt->GetCurrentHealth() < hurt->GetFullHealth(); });
                    if (hurt)
                        hurt->DestroyObject();
                }
                // The healer and the fixator take anybody.
                const auto healed = guest(ViewOf(EBuilding::ZHealer).GetTransform().Position());
                healed->SetHealthCoef(0.3F);
                player.Await("his healing", [&] { return healed->GetHealthCoef() > 0.99F; });
                // He is healed while the healer still has hold of him, so his agent is off at this
                // moment.
                EXPECT_FALSE(healed->Agent->IsEnabled());
                healed->DestroyObject();
                const auto& fixator = *ViewOf(EBuilding::ZFixator).GetComponent<ZFixatorController>();
                auto clamped = guest(fixator.GetTransform().Position());
                // It lets go of him at its next second, which may come in the same frame: then another one steps in.
                constexpr int patience = 47; // frames, no whole seconds
                player.Await("the clamp",
                             [&, waited = 0]() mutable
                             {
                                 // Counts only the looks at which nobody is held, and swaps the
                                 // guest at 47, 94, 141 and so on. At 60 frames a second that is
                                 // about 0.78, 1.57 and 2.35 seconds, so each guest steps in at
                                 // another point of the fixator's second. The variable is captured
                                 // by reference, so the checks below speak of the last guest.
                                 if (!fixator.IsLocked() && ++waited % patience == 0)
                                 {
                                     clamped->DestroyObject();
                                     clamped = guest(fixator.GetTransform().Position());
                                 }
                                 return fixator.IsLocked();
                             });
                EXPECT_FALSE(clamped->Agent->IsEnabled());
                EXPECT_TRUE(HeroUnit().Agent->IsEnabled());
                player.Await("his release", [&] { return clamped->Agent->IsEnabled(); });
                clamped->DestroyObject();
                // The trap left out above works for the hero and not against an enemy, so he steps
                // in himself.
                PutHero(player, trap(4));
                player.Await("the grass's cover", [] { return HeroUnit().IsInvisibleForRange; });
            }));
    }

    TEST_P(DefenceRoadTest, TheHealerTheCapsuleAndTheDroneServeTheHero)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                AddBuilding(profile, EBuilding::ZHealer, 4, -3);
                AddBuilding(profile, EBuilding::ZFixator, -4, -3);
                // The places 0 to 7 give X from -10 to 11 in steps of three, all in one row. The
                // first five are clicked by the script.
                for (int place = 0; const auto kind : {EBuilding::SArmory, EBuilding::SBlackCube, EBuilding::SCatapult,
                                                       EBuilding::SKuznica, EBuilding::SBochka, EBuilding::ZStorage,
                                                       EBuilding::ZTransmitter, EBuilding::ZTeleport})
                    AddBuilding(profile, kind, 3 * place++ - 10, 7);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                const auto isWhole = [] { return HeroUnit().GetHealthCoef() > 0.99F; };
                auto& healer = ViewOf(EBuilding::ZHealer);
                HeroUnit().SetHealthCoef(0.3F);
                healer.OnClick();
                player.Await("the healer's door", [] { return !HeroUnit().Agent->IsEnabled(); });
                // His health is whole as soon as he is let in, before the door opens again.
                EXPECT_TRUE(isWhole());
                player.Look("Healer", 3);
                player.Await("his release", [] { return HeroUnit().Agent->IsEnabled(); });
                EXPECT_TRUE(healer.IsDamaged());

                // Hurt once more, or the healer's work would pass for the capsule's.
                HeroUnit().SetHealthCoef(0.3F);
                RescueCapsuleController::LandResqueCapsuleFree();
                player.Look("Capsule", 1.6F);
                EXPECT_TRUE(isWhole());
                player.Await("the capsule's leaving",
                             [] { return !Scenes::FindComponent<RescueCapsuleController>(false); });

                for (const auto kind : {EBuilding::SArmory, EBuilding::SBlackCube, EBuilding::SCatapult,
                                        EBuilding::SKuznica, EBuilding::SBochka})
                    ViewOf(kind).OnBuildingClick();
                EXPECT_TRUE(ViewOf(EBuilding::SCatapult).GetComponent<SCatapultController>()->IsRaised);
                EXPECT_TRUE(ViewOf(EBuilding::SBlackCube).GetComponent<SBlackCubeController>()->Effect->IsActive());
                // The parts need time to move. Their height is then taken relative to their
                // parent, so it does not matter where the building stands.
                player.Wait(3);
                for (const auto& [kind, part] :
                     {std::pair(EBuilding::SArmory, "Bunker"), std::pair(EBuilding::SBlackCube, "Cube"),
                      std::pair(EBuilding::SCatapult, "Catapult")})
                {
                    const auto& moved = ViewOf(kind).GetObject().FindBelow(part)->GetTransform();
                    EXPECT_GT(moved.LocalPosition().Y, 0.1F) << NameOf(kind);
                }

                HeroUnit().IsImmortal = true;
                // With the hero unable to attack, the wound of the prey can be put down to the
                // drone.
                HeroUnit().IsCanAttack = false;
                PlayerLinks::PlayerOriginal->DronKing();
                const auto prey = Summon(EMob::BugTank, 3).Person;
                player.Await("the drone's hit",
                             [&] { return !prey || prey->GetCurrentHealth() < prey->GetFullHealth(); });

                // A second mob, because the drone may have killed the first, and the fixator is to
                // be clicked during a fight.
                Summon(EMob::BugTank, 3);
                player.Await("the fight", [] { return PlayerLinks::IsBattle; });
                ViewOf(EBuilding::ZFixator).OnBuildingClick();
                player.Await("the fixator's hold", [] { return !HeroUnit().Agent->IsEnabled(); });
                player.Await("its end", [] { return HeroUnit().Agent->IsEnabled(); });
                KillAll(false);
                // Equal counts mean that nothing but wild turrets is left among the enemies: two
                // turrets must face a list of two.
                EXPECT_EQ(WildTurrets().size(), PersonList::I().Enemies().size());
                EXPECT_FALSE(HeroUnit().IsDead());
            }));
    }

    TEST_P(DefenceRoadTest, AWildTurretGuardsItsFortUntilTheLandIsTaken)
    {
        MakeHero(Calm);
        MakeDeveloper(); // who takes land by a word
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                FixTheDice();
                ASSERT_FALSE(WildTurrets().empty());
                const Link turret = WildTurrets().front();
                // Taken while the turret stands, since its position can no longer be asked for
                // once the land has changed hands.
                const auto cell = ClientPositionExt::GetMapPos(turret->Position());
                HeroUnit().IsImmortal = true;
                HeroUnit().IsCanAttack = false;
                PutHero(player, turret->Position() + Vector3{0, 0, 4});
                // Being immortal does not keep his health from falling, and that fall is what
                // shows that he was shot at.
                AwaitLong(player, "its shots", 2, [] { return HeroUnit().GetHealthCoef() < 1; });
                player.Look("WildTurret", 0.3F);
                ServerController::Game->SendCaptureTerra(PlayerModel::Id(), cell);
                AwaitLong(player, "its end", 2, [&] { return !turret; });
                player.Look("TakenFort", 1);
            }));
    }

    TEST_P(DefenceRoadTest, APadCarriesTheHeroUpACliff)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& map = profile.Map->Edit();
                const auto cell = map.Map.GetTerra(Field(map));
                // The id is set before the land is captured and the world is built; the script
                // counts on it to bring one pad up and one down.
                cell->SetId("13P-0-14P-5L_C15_DOP");
                map.CaptureTerra(cell, *map.Players.at(0), *profile.Player);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PutHero(player, FieldCentre());
                player.Await("the pads", [] { return Scenes::FindComponents<Lift>(false).size() == 2; });
                auto pads = Scenes::FindComponents<Lift>(false);
                // False sorts before true, so the pad that leads up comes first and the hero rides
                // down after it.
                std::ranges::sort(pads, {}, &Lift::JumpDown);
                for (const auto& pad : pads)
                {
                    const auto foot = pad->GetTransform().Position();
                    PutHero(player, foot);
                    player.Look(pad->JumpDown ? "Down" : "Up", 1);
                    // The height may change either way, hence the absolute value. The foot was
                    // copied beforehand, and the extra second lets him land before the distance to
                    // the target is measured.
                    player.Await("his ride", [&] { return std::abs(Hero().Y - foot.Y) > 2; });
                    player.Wait(1);
                    EXPECT_LT(Vector3::Distance(Hero(), pad->TargetPoint->Position()), 1);
                }
            }));
    }

    WALK(DefenceRoadTest, Once)
}
