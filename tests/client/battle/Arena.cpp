/*
 * Builds a small battlefield out of text templates and puts fighters on it for the battle tests.
 * The constructor seeds chance, sets the global switches and options and clones the stage; the
 * destructor puts the options and the lock back. Fighters come from Put with a given profile, from
 * PutMob with the game's own numbers, or from PutHero, and each of these runs at least one frame
 * before it returns. After that time moves only when a test calls Wait, WaitUntil or Look, in
 * fixed steps and not by the real clock.
 */
#include "client/battle/Arena.h"

#include <cstdlib>

#include "base/RunSeed.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/units/TargetsList.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/NewHero.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EPersonGoup.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Theme.h"
#include "platform/screen/Window.h"
#include "platform/world/World.h"

namespace Trelvane::Client
{
    namespace
    {
        // The ground is one metre thick and its middle lies at -0.5, so its top is at height 0,
        // where the tests put their fighters. Bars and Hits are named by OuterCanvases and have to
        // keep these names.
        constexpr const char* Stage = R"(
    Arena
        Looks  From = Looks
        Units  From = Prefabs/Scene/Units
        Ground  Layer = 12
            + Transform  Position = (0, -0.5, 0)  Scale = (200, 1, 200)
            + MeshRenderer  Mesh = Meshes/Box  Tint = #8A7258
            + BoxCollider
        Sun
            + Transform  Rotation = (50, 30, 0)
            + Light  Kind = Sun
        Eye  Tag = MainCamera
            + Transform  Position = (8, 7, 2)  Rotation = (38, -90, 0)
            + Camera  Angle = 40
        Screen
            + Canvas  Reference = (1080, 1080)
            + OuterCanvases  HPCanvas = Bars  HitCanvas = Hits  ButtonsCanvas = Bars
            Bars
                + Rectangle  Anchor = Fill
            Hits
                + Rectangle  Anchor = Fill
    )";

        // Put finds a body by the name of its race, so each child here must be called exactly like
        // its value in EPersonRace.
        constexpr const char* Bodies = R"(
    Bodies
        Humanoid  From = Figures/Human
            + NavAgent
            + Person  CurPersonRace = Humanoid
        Bug  Layer = 8
            + CapsuleCollider  Center = (0, 0.6, 0)  Radius = 0.5  Height = 1.2
            + NavAgent
            + Animator  Plan = Figures/Creature
            + Joints
            + Person  CurPersonRace = Bug
            Model  From = Figures/Beetle
        Turret  Layer = 13
            + BoxCollider  Center = (0, 0.6, 0)  Size = (1, 1.2, 1)
            + Person  CurPersonRace = Turret  MeleeCombatPossible = false
            Model  From = Figures/Turret
    )";

        // A mistake in a template ends the test with the parser's own message, and not later with
        // a missing object.
        Ref<Object> Parsed(const char* text)
        {
            auto parsed = Templates::Parse(text, "Arena");
            if (!parsed)
                throw std::logic_error(parsed.Error());
            return *parsed;
        }

        // Runs once a frame until the unit is dead. The link is taken by value, because a
        // coroutine keeps its parameters between frames while a reference could outlive what it
        // refers to.
        Routine KeepEngaged(Link<Person> unit)
        {
            while (!unit->IsDead())
            {
                Detector::FindEnemy(unit, unit->IsRanged(), 0);
                // The list may have no main target, and a turret looks for enemies but its body is
                // not turned.
                if (const auto* target = unit->TargetsList->MainPerson();
                    target && unit->CurPersonRace != EPersonRace::Turret)
                    SceneComponentsExt::RotateSmooth(unit->GetTransform(), target->GetTransform(), 1000);
                co_await NextFrame{};
            }
        }
    }

    Arena::Arena()
    {
        Theme::Current(); // brings the names of the colours
        // Both sources of chance get the same seed, so a run can be repeated with the value from
        // RunSeed.
        Chance::Source().Seed(RunSeed::Value());
        Util::Rnd.Seed(RunSeed::Value());
        MainConstants::IsLockEnabled = false;
        Layers::Init();
        // The game's time starts at 0 for each test and is then taken from the clock at the input
        // step of every frame.
        Times::TimeFromStartup = 0;
        FrameLoop::At(EFrameStep::Input).Add([] { Times::TimeFromStartup = Clock::Seconds(); });
        // This is the global object itself. Its former state is already in options_, which is
        // initialised before this body runs, and the destructor writes it back.
        auto& options = PlayerOptions::I();
        options.AutoRun = options.AutoTarget = false;
        options.ShowHealth = true;
        Model().TerraPlayer = MakeRef<TerraPlayer>();
        if (std::getenv("SHOTS"))
            OpenWindow();
        Clone(Parsed(Stage).get());
    }

    Arena::~Arena()
    {
        MainConstants::IsLockEnabled = true;
        PlayerOptions::I() = options_;
    }

    // ASSERT_TRUE returns from the function it stands in and so needs one that returns void; it
    // could not stand in the constructor. If no window opens, window_ stays empty and Look does
    // nothing.
    void Arena::OpenWindow()
    {
        auto window = Window::Open({"Arena", 1280, 720, true});
        ASSERT_TRUE(window) << window.Error();
        window_ = std::move(*window);
        input_ = std::make_unique<Input>();
    }

    // ---- fighters ----

    Ref<CombatProfile> Arena::Plain()
    {
        auto profile = MakeRef<CombatProfile>();
        auto& common = profile->Common;
        auto& attack = profile->Attack;
        profile->WeaponCombination = EWeaponCombination::Sword;
        common.TotalDurability.V = common.CombatPotential.V = 100;
        // Defences of 10 meet attacks of 10 below, so neither side has an advantage in a contest.
        common.SetAllDefences(10);
        common.Initiative.V = common.Vision.V = 10;
        common.Stamina.V = common.Movement.V = 3;
        common.TotalWeight.V = 256;
        attack.MeleeAttack.V = attack.RangeAttack.V = attack.MagicAttack.V = attack.RangeMagicAttack.V = 10;
        attack.AttackSpeed.V = attack.MaxTargets.V = attack.AttackArea.V = 1;
        attack.AttackDistance.V = 1.5f;
        attack.AttackAngle.V = 180;
        profile->RightHand.MeleeDamage.V = 10;
        profile->RightHand.MeleeCriticalDamage.V = 20;
        return profile;
    }

    Ref<CombatProfile> Arena::Shooter()
    {
        // The melee numbers of Plain stay; only the weapon combination changes and the right hand
        // gets its shooting numbers.
        auto profile = Plain();
        profile->WeaponCombination = EWeaponCombination::Riffle;
        auto& hand = profile->RightHand;
        hand.RangeDamage.V = hand.RangeAttackRange.V = 10;
        hand.RangeAttackSpeed.V = hand.RangeAccuracy.V = hand.RangeDamageRadius.V = hand.RangePereskok.V = 1;
        hand.RangeHolder.V = 4;
        hand.RangeReloading.V = 2;
        hand.RangeBulletVelocity.V = 20;
        return profile;
    }

    // The body depends on the race, but the kind of mob does not: a turret is a Building and the
    // others are an EnemyShellder, with the given profile in place of that kind's own.
    Person& Arena::Put(EFraction side, Vector3 place, Ref<CombatProfile> profile, EPersonRace race)
    {
        const auto bodies = Parsed(Bodies);
        auto& unit = *Clone(bodies->Child(NameOf(race))->GetComponent<Person>(), {.Position = place});
        unit.Init(race == EPersonRace::Turret ? EMob::Building : EMob::EnemyShellder, std::move(profile), side);
        // A tenth of a step, 0.005 seconds, so that putting several fighters down hardly moves the
        // fight on.
        FrameLoop::Current().RunFrame(FrameSeconds / 10); // it joins the lists
        return unit;
    }

    Person& Arena::PutMob(EMob type, EFraction side, Vector3 place)
    {
        const auto& mob = MobTypeList::GetMobType(type);
        auto& brain = *Clone(PrefabExt::GetPrefab(mob), {.Position = place});
        // Before the first frame, or the brain could already act in it.
        brain.SetEnabled(false);
        auto& unit = *brain.GetComponent<Person>();
        // A prefab that names no race and has no humanoid animation counts as a bug. This has to
        // be settled before Init.
        if (unit.CurPersonRace == EPersonRace::None && !unit.CombatHumanoidAnim)
            unit.CurPersonRace = EPersonRace::Bug;
        unit.Init(type, mob.CombatProfile(), side);
        FrameLoop::Current().RunFrame(FrameSeconds / 10);
        return unit;
    }

    // A left weapon counts only together with a right one: without the right one the equipment
    // stays as it is. If the right one is named alone, the left hand is emptied.
    PlayerOriginal& Arena::PutHero(Vector3 place, std::optional<EWeapon> right, std::optional<EWeapon> left)
    {
        auto& model = Model();
        // The hero is made once per model. A second call finds him with his armour and keeps him,
        // along with the weapons he got before.
        if (!model.Character || !model.Character->Equipment->Armor)
            model.Character = *NewHero{"Orm", EMob::Glingor, EHeroClass::Warrior}.AddTo(*model.Player);
        const auto make = [](EWeapon kind) { return BaseWeaponTypes::Type(kind)->ToWeapon(ERarety::Regular, 100); };
        if (auto& equipment = *model.Character->Equipment; right)
        {
            equipment.RightWeapon = make(*right);
            equipment.LeftWeapon = left ? make(*left) : nullptr;
            // What was worked out from the former weapons must go before the hero is built from
            // this equipment.
            equipment.ClearCache();
        }
        auto& hero = *Clone(Templates::Find<PlayerOriginal>("Prefabs/Player"), {.Position = place});
        hero.GetComponent<AllyControlSystem>()->DestroyNow(); // his troops come from a map
        hero.InitMainPlayer();
        Wait(3 * FrameSeconds);
        return hero;
    }

    void Arena::Face(Person& unit, const Person& target)
    {
        unit.GetTransform().LookAt(target.Position());
    }

    void Arena::Engage(Person& unit)
    {
        unit.Run(KeepEngaged(&unit));
    }

    void Arena::MakeSure(Person& attacker)
    {
        // The attacker can stand on either side of the result, so his own side is looked up first.
        // A dice of 1000 outweighs contests whose numbers are around 10. The handler refers to the
        // attacker, who must live as long as it can be called.
        attacker.OnAttackCalc.Add(&attacker,
                                  [&attacker](CalcResult2& result)
                                  {
                                      auto& own = result.Player1.Player == &attacker ? result.Player1 : result.Player2;
                                      own.AttackDice = 1000;
                                  });
    }

    // ---- time ----

    void Arena::Wait(float seconds)
    {
        // Rounded, because 0.7 / 0.05 in floats may come out just below 14 and would lose a frame
        // if it were cut. Less than half a frame runs none at all.
        for (int frames = ToIntHalfAway(seconds / FrameSeconds); frames > 0; --frames)
            FrameLoop::Current().RunFrame(FrameSeconds);
    }

    // The test is asked before each frame and once more at the end, so one that holds at once
    // costs no time, and one that has succeeded is asked again. It must bear that if it changes
    // something. The usual 30 seconds are 600 frames.
    bool Arena::WaitUntil(const std::function<bool()>& test, float mostSeconds)
    {
        for (float waited = 0; !test() && waited < mostSeconds; waited += FrameSeconds)
            Wait(FrameSeconds);
        return test();
    }

    void Arena::Look(const std::string& name)
    {
        if (!window_)
            return;
        // For this one frame: drawing all of them would take minutes.
        Interface interface(*window_);
        const World world(interface);
        FrameLoop::Current().RunFrame(FrameSeconds / 50);
        EXPECT_TRUE(window_->Read().SavePng(std::string(std::getenv("SHOTS")) + "/" + name + ".png"));
    }
}
