/*
 * Checks which clip each game event, weapon, building, buff or mob brings, and on which source it
 * plays. Sounds of the interface go to the players of the audio manager and are read with Heard
 * and TakeHeard, while sounds of the world are looked for as SoundSource components on the object
 * that makes them. Several tests build on time, so the order of calls and the seconds passed
 * between them are part of what is checked.
 */
#include "client/toolkit/audio/AudioCollection.h"

#include <set>

#include "client/battle/units/Person.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioFixture.h"
#include "client/toolkit/audio/SoundPrefabHelper.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/ItemDescription.h"
#include "common/protocol/ESubScreen.h"
#include "platform/physics/Physics.h"
#include "platform/scenes/Scenes.h"

namespace Trelvane::Client
{
    using Sound = AudioCollection;
    using testing::AnyOf;
    using testing::ElementsAre;
    using testing::IsEmpty;

    namespace
    {
        struct AudioCollectionTest : AudioFixture
        {
            // A new object for each test, since the test framework builds the fixture anew each
            // time. It starts without sources, so what Sources returns was added by the calls
            // under test.
            Object& Thing = Object::Create("Thing");

            std::vector<SoundSource*> Sources() const { return Thing.GetComponents<SoundSource>(); }
        };
    }

    TEST_F(AudioCollectionTest, PurchasesSoundByThemselves)
    {
        using enum ESubScreen;
        for (const auto& [page, heard] : {std::pair{ShopEssentials, Names{"cash"}},
                                          {ShopPremium, {"cash"}},
                                          {ShopGold, {"TerraGold"}},
                                          {ShopGems, {"fly_away_crystals"}},
                                          {ShopOperations, {}}})
        {
            ItemDescription item;
            item.Shop = page;
            // Only the event is raised, nobody calls the collection: the sound must come from its
            // own subscription. TakeHeard then stops the players, so that the next page starts in
            // silence.
            GameEvents::OnBuy(item);
            EXPECT_EQ(TakeHeard(), heard) << NameOf(page);
        }
        for (const auto bonus : {EBonus::PAddCitizens, EBonus::UskorCitizen, EBonus::B09QuestScroll, EBonus::HealBox})
            GameEvents::OnSelectBonus(bonus);
        GameEvents::OnBuyHero(EMob::Aila);
        // The four bonuses and the hero are raised without a stop between them, and together they
        // may leave just these two clips.
        EXPECT_THAT(Heard(), ElementsAre("reward_icon", "cash"));
    }

    TEST_F(AudioCollectionTest, TheHeroSpeaksOnceInThreeMinutes)
    {
        Model().Character->HeroType = EMob::Aila;
        const int start = Times::Now;
        // The rows share one clock and depend on their order. The pause runs from the last line
        // that was spoken: after 180, 359 is 179 seconds later and silent, and 360 is heard. The
        // silent try at 280 doesn't begin the pause again, or 360 would be silent too.
        for (const auto& [second, isHeard] :
             {std::pair{179, false}, {180, true}, {280, false}, {359, false}, {360, true}})
        {
            Times::Now = start + second;
            Game().OnHeroLevelUp(2);
            EXPECT_EQ(TakeHeard(), isHeard ? Names{"Aila_level_up"} : Names{}) << second;
        }
        Times::Now += 180;
        GameEvents::OnClickTerra(Hit{});
        // A click on the ground picks between two lines, so either of them is right.
        EXPECT_THAT(Heard(), ElementsAre(AnyOf("Aila_level_up", "Aila_main")));
    }

    TEST_F(AudioCollectionTest, SomeSoundsOfTheInterfaceWaitForThemselves)
    {
        for (int i = 0; i < 2; ++i)
        {
            Sound::UiClick();
            Sound::UiClick(true);
            Sound::GameMoveStart();
        }
        // The plain click sounds in both rounds. The click with true and the start of a move are
        // dropped while the same clip still plays, so six calls leave three sounds, in the order
        // of the players.
        EXPECT_THAT(Heard(), ElementsAre("click", "steps_start", "click"));
        EXPECT_EQ(Audio().SoundPlayers[2]->Volume, 0.6F);

        Sound::InfoLoop(true, 0.5F);
        Pass(5);
        // The loop has a source of its own outside SoundPlayers, so Heard wouldn't show it.
        EXPECT_TRUE(Audio().SourceLoop2D->IsPlaying("differentLoop"));
        Sound::InfoLoop(false, 0.5F);
        EXPECT_FALSE(Audio().SourceLoop2D->IsPlaying());
    }

    TEST_F(AudioCollectionTest, AFighterSoundsByWhatHeIsAndHolds)
    {
        // One fighter and the clips expected of him. The left hand matters for blocking and being
        // hurt, while attack and death are asked of the profile alone.
        struct Row
        {
            const char* BattleSound;
            EWeapon Left;
            SoundChoice Attack, Block, Hurt;
            const char* Death;
        };
        const SoundChoice shield{"Battle/Technology/Shields/Voidshield"}, hurt{"Hurt/Human", 2};
        const SoundChoice bull{"Battle/Mobs/BullAttack"};
        // An empty BattleSound falls back to the common clips. "Special" has no attack sound, and
        // its block is silent unless a shield is held. A shield replaces both block and hurt with
        // its own clip. "Bull" has clips of its own for attack, block and death but is hurt like a
        // human.
        for (const auto& row : std::vector<Row>{
                 {"", EWeapon::NoWeapon, {"Battle/Mobs/Attack"}, {"Battle/Simple/Block", 2}, hurt, "Battle/DeathBug"},
                 {"Special", EWeapon::DiscAxe, {}, {}, hurt, "Battle/DeathBug"},
                 {"Special", EWeapon::Voidshield, {}, shield, shield, "Battle/DeathBug"},
                 {"Bull", EWeapon::DiscAxe, bull, {"Battle/Mobs/BullBlock"}, hurt, "Battle/Mobs/BullDeath"}})
        {
            CombatProfile fighter;
            fighter.BattleSound = row.BattleSound;
            const auto* left = BaseWeaponTypes::Type(row.Left);
            // Adds the row to the message of any check that fails below, which would otherwise not
            // tell the fighter.
            SCOPED_TRACE(fighter.BattleSound + " with " + NameOf(row.Left));
            EXPECT_EQ(Sound::AttackOf(fighter), row.Attack);
            EXPECT_EQ(Sound::BlockOf(fighter, left), row.Block);
            EXPECT_EQ(Sound::HurtOf(fighter, left), row.Hurt);
            EXPECT_EQ(Sound::DeathOf(fighter), row.Death);
        }

        // Having no weapon is a valid case with a clip of its own, so a null type must be
        // accepted.
        EXPECT_EQ(Sound::AttackOf(nullptr).Pick(), "Battle/Technology/None");
        EXPECT_EQ(Sound::AttackOf(BaseWeaponTypes::Type(EWeapon::Cracker)).Pick(), "Battle/Technology/Rockets");
        EXPECT_EQ(Sound::AttackOf(BaseWeaponTypes::Type(EWeapon::Lightning)).Pick(), "Battle/Technology/Legend");
        std::set<std::string> blows;
        // Pick is random, so it is asked a hundred times to make missing one of the two clips
        // practically impossible. The set drops repeats and sorts, which gives ElementsAre a fixed
        // order.
        for (int i = 0; i < 100; ++i)
            blows.insert(Sound::AttackOf(BaseWeaponTypes::Type(EWeapon::Flamberge)).Pick());
        EXPECT_THAT(blows, ElementsAre("Battle/Technology/Resonator1", "Battle/Technology/Resonator2"));
    }

    TEST_F(AudioCollectionTest, AFighterGetsTwoSourcesAndNoMore)
    {
        auto& person = Thing.AddComponent<Person>();
        person.CombatProfile = MakeRef<CombatProfile>();
        // The attack clip follows from this name: "Bull" gives BullAttack, which is looked for
        // below.
        person.CombatProfile->BattleSound = "Bull";
        Sound::PlayEvasionSound(person);
        Sound::PlayEvasionSound(person);
        Sound::PlayAttackSound(person);
        Sound::PlayFXRandomPitch(person, Sound::BattleReload, true);

        // Four calls may leave no more than two sources, or a long battle would pile them up on
        // the fighter. The reload with the random pitch must stay off the source that plays the
        // attack.
        ASSERT_EQ(Sources().size(), 2U);
        const auto& first = *Sources().front();
        EXPECT_TRUE(first.IsPlaying("BullAttack"));
        EXPECT_FALSE(first.IsPlaying("rifle_reload"));
        EXPECT_EQ(first.Group, "FX");
        EXPECT_THAT(first.Pitch, testing::AllOf(testing::Ge(0.85F), testing::Le(1.2F)));
    }

    TEST_F(AudioCollectionTest, AnObjectKeepsItsLoopBesideItsSingleSounds)
    {
        // The loop takes the first source and the single sounds the second. The reference is kept
        // because all later checks are about whether this same source plays, stops and is used
        // again.
        auto& loop = Sound::BuildWorkCapsule(EBuilding::LandingAegis, Thing);
        Sound::PlayOuterSoundBindTarget(Thing, Sound::GameChest, 0, 0.5F, 2);
        auto& single = *Sources().at(1);
        EXPECT_EQ(std::tuple(single.Group, single.MaxDistance, single.Volume, single.Pitch),
                  std::tuple("Env", 8, 0.5F, 2));
        // The second source is used again and all its settings are written anew: the group, the
        // distance, and also volume and pitch, which would otherwise stay at 0.5 and 2 from the
        // chest.
        Sound::PlayBattleSound(Thing, Sound::BattleReload);
        EXPECT_EQ(std::tuple(single.Group, single.MaxDistance, single.Volume, single.Pitch),
                  std::tuple("FX", 12, 1, 1));
        // A source can play several clips at once, so the battle sound doesn't cut off the chest.
        EXPECT_TRUE(single.IsPlaying("Chest") && single.IsPlaying("rifle_reload"));

        // Hides and shows the object, then waits, so that the check after it tells whether the
        // loop came back by itself.
        const auto hideAndShow = [&]
        {
            Thing.SetActive(false);
            Thing.SetActive(true);
            Pass(5);
        };
        hideAndShow();
        EXPECT_TRUE(loop.IsPlaying("LandingWork"));
        // With false the loop must not come back when the object is shown again, as it did a
        // moment ago.
        Sound::StopResumePlaySound(Thing, false);
        hideAndShow();
        EXPECT_FALSE(loop.IsPlaying());

        // A wall has no sound, so the loop stays silent. The flag then starts its clip on the same
        // first source, with a distance of 3, and the object still has two sources.
        Sound::PlaySBuildyngs(Thing, EBuilding::Wall);
        EXPECT_FALSE(loop.IsPlaying());
        Sound::PlaySBuildyngs(Thing, EBuilding::Flag);
        EXPECT_TRUE(loop.IsPlaying("flag_rotation"));
        EXPECT_EQ(loop.MaxDistance, 3);
        EXPECT_EQ(Sources().size(), 2U);
        EXPECT_THAT(Errors, IsEmpty());
    }

    TEST_F(AudioCollectionTest, TheWorldIsSilentWhileTheSoundIsOff)
    {
        Options().Sound = false;
        Sound::PlayBattleSound(Thing, Sound::BattleReload);
        Sound::PlaySBuildyngs(Thing, EBuilding::Flag);
        Sound::PlayMobStepSound(Thing, EMob::Geox);
        Sound::ExperementalPlaySound(Thing, EMob::EnemyBossFlea, SoundType::Death);
        Sound::PlaySound(EBuff::WeaponWall, {});
        // The whole scene is searched and not just Thing, because the sound of a buff plays on an
        // object of its own. Sources may exist here, but none may play.
        for (const auto* source : Scenes::FindComponents<SoundSource>())
            EXPECT_FALSE(source->IsPlaying()) << source->Name();
    }

    TEST_F(AudioCollectionTest, ACapsuleOpensTwoSecondsAfterItsLandingIfItIsStillThere)
    {
        auto& first = Object::Create();
        auto& lost = Object::Create();
        // Three landings run side by side: one with an opening sound, one of a building without
        // it, and one whose object is destroyed while its routine still waits. That routine has to
        // notice the loss when its two seconds are over.
        Model().Run(Sound::BuildLandCapsule(EBuilding::TacticRadar, &Thing));
        Model().Run(Sound::BuildLandCapsule(EBuilding::Landing, &first));
        Model().Run(Sound::BuildLandCapsule(EBuilding::TacticRadar, &lost));
        lost.DestroyNow();
        EXPECT_TRUE(Sources().at(0)->IsPlaying("capsule_placed"));
        // After 1.8 seconds the landing clip has ended and the opening hasn't come; 0.4 more pass
        // the mark of two seconds.
        Pass(1.8F);
        EXPECT_FALSE(Sources().at(0)->IsPlaying());
        Pass(0.4F);
        EXPECT_TRUE(Sources().at(0)->IsPlaying("TacticRadarActivate"));
        EXPECT_FALSE(first.GetComponent<SoundSource>()->IsPlaying());
    }

    TEST_F(AudioCollectionTest, ABuffSoundsFromAPointThatGoesWithTheSound)
    {
        // An empty name stands for a buff without a sound, for which no carrier may be made at
        // all.
        for (const auto& [buff, clip] : {std::pair{EBuff::WeaponKara, "WeaponPower"},
                                         {EBuff::ArmorCristallPlast, "ArmorMetall"},
                                         {EBuff::WeaponBackstab, "WeaponBackstab"},
                                         {EBuff::WeaponGrenade, ""},
                                         {EBuff::DisableStun, ""}})
        {
            Sound::PlaySound(buff, {1, 2, 3});
            const auto* carrier = Scenes::Find("Clip_At_Point");
            // The comparison looks at the first character of the name, so it is false for the
            // empty one.
            ASSERT_EQ(carrier != nullptr, *clip != 0) << NameOf(buff);
            if (carrier)
            {
                EXPECT_TRUE(carrier->GetComponent<SoundSource>()->IsPlaying(clip)) << NameOf(buff);
                EXPECT_EQ(carrier->GetComponent<SoundSource>()->Group, "Spells");
                EXPECT_EQ(carrier->GetTransform().Position(), Vector3(1, 2, 3));
            }
            // Long enough for the clip to end and its carrier to go with it. A carrier left over
            // would be found by the next row, and the rows without a sound would fail.
            Pass(2);
        }
    }

    TEST_F(AudioCollectionTest, TheFleaHasItsClipsInTheSettings)
    {
        Sound::ExperementalPlaySound(Thing, EMob::EnemyBossFlea, SoundType::Step);
        // A step of this mob has no clip, and then not even a source is added to the object.
        EXPECT_THAT(Sources(), IsEmpty());
        Sound::ExperementalPlaySound(Thing, EMob::EnemyBossFlea, SoundType::RangeAttack);
        EXPECT_TRUE(Sources().at(0)->IsPlaying("RangedAttack1") || Sources().at(0)->IsPlaying("RangedAttack2"));
    }

    TEST_F(AudioCollectionTest, ATemplatesSourceCarriesAsFarAsItsKind)
    {
        // An explosion plays in the same group as other FX but carries 8 instead of 12. The
        // channel UI ends in the group Master with a distance of 100.
        for (const auto& [channel, isExplosion, group, distance] : {std::tuple{EChannel::Env, false, "Env", 8},
                                                                    {EChannel::FX, false, "FX", 12},
                                                                    {EChannel::FX, true, "FX", 8},
                                                                    {EChannel::UI, false, "Master", 100}})
        {
            auto& object = Object::Create();
            // The object is inactive while the helper gets its fields, because the source is set
            // up from them on activation. On an active object the helper could start before its
            // channel is known.
            object.SetActive(false);
            auto& helper = object.AddComponent<SoundPrefabHelper>();
            helper.Channel = channel;
            helper.IsExplosion = isExplosion;
            object.SetActive(true);
            EXPECT_EQ(object.GetComponent<SoundSource>()->Group, group);
            EXPECT_EQ(object.GetComponent<SoundSource>()->MaxDistance, distance);
        }
    }
}
