/*
 * Binds a character's data to the Person that fights for it in the world. OnWake collects the
 * components, then InitMainPlayer or InitOtherPlayer supplies the Character, from which
 * InitCastProfile calculates the combat profile, and Init sets the identity and listeners. After
 * that, events from the server, the model and the Person bring levels, equipment, health and
 * kills. Saving health, adapting dice and reporting kills belong to the main player alone. Until
 * there is a Character, OnFrame does nothing.
 */
#include "client/battle/hero/PlayerOriginal.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/GroundRing.h"
#include "client/battle/hero/LastHarm.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/EnemyHealthController.h"
#include "client/battle/units/HeroHealth.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/EnemyPointerController.h"
#include "client/terrain/props/TimeSphere.h"
#include "client/terrain/props/Transport.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/abilities/UsePanelController.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/PlayerOptions.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/protocol/Serialization.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/texts/TextResource.h"
#include "platform/files/Preferences.h"
#include "platform/navigation/NavAgent.h"
#include "platform/sound/SoundListener.h"
#include "platform/world/Light.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(PlayerOriginal)

    namespace
    {
        constexpr float LookAroundInterval = 0.5f;
        constexpr float NeedsHealerAt = 0.35f;
        // Shared by the shield and the effect, so that they last equally long.
        constexpr float LevelUpSeconds = 5;
        constexpr float LifeRingRadius = 0.85f;

        // The hero's dice follow how well the player has been doing.
        int Adapted(int die, float factor, int range)
        {
            if (!PlayerSkill::WinRatePora())
                return die;
            // A die of 4 with factor 1.5 becomes 6; with factor 3 and a range of 10 it stops at
            // 10, and with 0.1 it is still 1. The upper bound is kept at 1 or more because
            // std::clamp needs its bounds in order.
            return std::clamp(ToIntTruncated(static_cast<float>(die) * factor), 1, std::max(range, 1));
        }

        // Whoever isn't the first side is taken for the second, so the hero must be part of this
        // result.
        PlayerInCalc& SideOf(const Person& hero, CalcResult2& result)
        {
            return result.Player1.Player == &hero ? result.Player1 : result.Player2;
        }
    }

    // ---- set-up ----

    void PlayerOriginal::OnWake()
    {
        Person = GetComponent<Client::Person>();
        if (Person)
            Person->CurPersonRace = EPersonRace::Humanoid;
        Detector = GetComponentBelow<DetectorPlayer>(true);
        Pointer = GetComponentBelow<EnemyPointerController>(true);
        Agent = GetComponent<NavAgent>();
        Targets = &GetObject().GetOrAddComponent<TargetsList>();
        halfSecond_ = FrameSkiper(LookAroundInterval);
        if (GlobalMapGenerator2::I)
            GetObject().SetParent(GlobalMapGenerator2::I->GetObject().Parent());
    }

    void PlayerOriginal::InitMainPlayer()
    {
        auto& model = *PlayerModel::I;
        ServerController::Game->OnHeroLevelUp.Add(this, &PlayerOriginal::LevelUp);
        model.OnUpdateEquipment.Add(this, &PlayerOriginal::OnUpdateCharacter);
        Person->IsPlayer = Person->IsMainPlayer = true; // the first profile asks
        // Must come before Init, which reads the level of the Character that is fetched here.
        OnUpdateCharacter();
        Init(true);

        PlayerLinks::Init(*this);
        GetObject().GetOrAddComponent<SoundListener>();
        // Subscribed after the first profile, so that putting back the saved health doesn't save
        // it again.
        Person->OnChangeHealth.Add(this, &PlayerOriginal::OnChangeHealth);
        Person->OnAttackCalc.Add(this,
                                 [this](CalcResult2& result)
                                 {
                                     // A reference into the result: the changed die is what the
                                     // rest of the calculation finds.
                                     auto& die = SideOf(*Person, result).AttackDice;
                                     die = Adapted(die, PlayerModel::I->Player->Skill->ModAtk(), result.AttackRange);
                                 });
        Person->OnProtectCalc.Add(this,
                                  [this](CalcResult2& result)
                                  {
                                      auto& die = SideOf(*Person, result).ProtectDice;
                                      die = Adapted(die, PlayerModel::I->Player->Skill->ModDef(), result.ProtectRange);
                                  });
    }

    void PlayerOriginal::InitOtherPlayer(const Ref<Common::Character>& character)
    {
        // Set first, since both calls below read it.
        Character = character;
        InitCastProfile();
        Init(false);
    }

    void PlayerOriginal::Init(bool local)
    {
        IsLocalPlayer = local;
        Person->IsPlayer = true;
        Person->IsMainPlayer = local;
        Person->Id = local ? EMob::MainPlayer : EMob::Player;
        GetObject().Name = Person->NickName = local ? "MainPlayer" : "OtherPlayer";
        if (local) // the kills of others are theirs to report
        {
            Person->OnKill.Add(this, &PlayerOriginal::OnKill);
            // One listener for harm to health and to energy, so LastHarm hears of both. A hit may
            // have no person behind it, hence the check.
            const auto note = [](CalcResult2& hit)
            {
                if (hit.Attacker->Player)
                    LastHarm::By(*hit.Attacker->Player);
            };
            Person->OnPreDamageSelf.Add(this, note);
            Person->OnPreEnergyDamageDefender.Add(this, note);
            Person->OnDie.Add(this, [](Client::Person&, Client::Person* killer) { LastHarm::OnFall(killer); });
        }
        if (Pointer)
            Pointer->SetActive(local);
        // Stays hidden until SetHudActive shows it, and ShowLife draws nothing until then.
        LifeIndicatorRoot->SetActive(false);
        Person->ShowLevel(Character->Level);
        ShowHealth();
    }

    void PlayerOriginal::OnUpdateCharacter()
    {
        // Fetched from the model again at each update, so this hero doesn't go on with a Character
        // that the model has replaced.
        Character = PlayerModel::I->Character;
        Person->ShowLevel(Character->Level);
        Person->ShowName(Character->Name);
        InitCastProfile();
    }

    void PlayerOriginal::InitCastProfile()
    {
        if (!Character)
            return;
        // Another hero is one with a different _id, or the first one. Changed gear or a new level
        // of the same hero keeps the profile object and calculates it anew.
        const bool isOtherHero = !Person->CombatProfile || fighting_ != Character->_id;
        fighting_ = Character->_id;
        const auto profile = isOtherHero ? MakeRef<CombatProfile>() : Person->CombatProfile;
        // Saved health is read only when the main player's hero is new here. On a mere change of
        // gear it would put an older state over the present one.
        const auto health = isOtherHero && Person->IsMainPlayer ? LoadHealth() : std::nullopt;
        if (const auto& armor = Character->Equipment->Armor) // newer gear doesn't know what has failed
            for (const auto& part : armor->ArmorParts)
                part->IsModulesDamaged = profile->Common.PartOf(part->ArmorPartType).IsModulesDamaged;
        // Comes after the loop above, so that modules which have failed are calculated as failed.
        profile->Calculate(Character.get(), ECombatProfileCalc::Full);
        Person->InitCastProfile(profile, *Character->Equipment);
        // Only now, when the person has the profile to which this health belongs.
        if (health)
            Person->SetHealth(*health);
    }

    void PlayerOriginal::OnDisable()
    {
        goesOn_ = !CameraSystem::IsJoisticMove; // what led him is let go behind the page
    }

    void PlayerOriginal::OnDestroy()
    {
        // A main hero who goes after another has taken his place must not clear the links, as they
        // belong to the new one. If no hero is registered, the local one clears them all the same.
        if (PlayerLinks::PlayerOriginal == this || (IsLocalPlayer && !PlayerLinks::PlayerOriginal))
            PlayerLinks::OnDestroy();
    }

    // ---- health ----

    std::optional<HeroHealth> PlayerOriginal::LoadHealth()
    {
        const auto path = PlayerModel::I->HealthPath();
        // Nothing saved is no error: the hero then keeps the health that his profile gives him.
        if (!Preferences::Has(path))
            return std::nullopt;
        auto health = Serialization::FromJson<HeroHealth>(Preferences::GetText(path));
        if (!health)
        {
            // A text that can't be read is logged and then treated like a missing one, so the game
            // goes on.
            Log::Error(path + ": " + health.Error());
            return std::nullopt;
        }
        return std::move(*health);
    }

    void PlayerOriginal::OnChangeHealth()
    {
        // Saved before the early return, so that changes above the healer's threshold are kept
        // too.
        PlayerModel::I->SaveHealth(Person->GetPartsHealth());
        // While the flag is set, further wounds don't open the buttons again. Without a panel the
        // flag stays off, and the next change of health tries once more.
        if (isHealerOpend_ || Person->GetHealthCoef() > NeedsHealerAt || !UsePanelController::I)
            return;
        isHealerOpend_ = true;
        UsePanelController::I->OpenButtons();
    }

    void PlayerOriginal::ShowHealth()
    {
        if (!Character)
            return;
        const bool isShown = PlayerOptions::I().ShowHeroHealth;
        // The mode is set in both cases, while name and level are renewed only when they can be
        // seen.
        Person->SetIsShowHealth(isShown ? EShowHealth::ShowAlwase : EShowHealth::Hide);
        if (!isShown)
            return;
        Person->ShowName(Character->Name);
        Person->ShowLevel(Character->Level);
    }

    // ---- kills and levels ----

    void PlayerOriginal::OnKill(Client::Person& killed, Client::Person& killer)
    {
        // Experience is counted before the checks below, so flying enemies and those without a
        // spawn point give it as well, but no coins.
        const int xp = killer.CalcXp(killed);
        ServerController::Game->SendSetExperience(xp);
        GameEvents::OnHeroKillEnemy(xp);

        const auto* brain = killed.Mob();
        if (!brain || !brain->SpawnPoint || killed.Id == EMob::EnemyFly)
            return;
        if (const int mastery = GetMasteryCount(killer, killed); mastery > 0)
            SpawnSystem::InstantiateCoins(EBattleSkill::Mastery, *brain, mastery);
        // Compared before LastKill is renewed, so each kill extends the chain: the window runs
        // from the latest kill, not from the first.
        if (Times::TimeFromStartup < LastKill + MultykillDeltaTime)
            SpawnSystem::InstantiateCoins(EBattleSkill::Multykill, killed.Position());
        LastKill = Times::TimeFromStartup;
        PlayerModel::I->TerraPlayer->Reverse.AddTimeForMob();
    }

    int PlayerOriginal::GetMasteryCount(const Client::Person& killer, const Client::Person& killed)
    {
        // Guards the division below.
        if (killer.CP() == 0)
            return 0;
        // Whole multiples count: 350 against 100 is 2 times stronger, 190 against 100 is 0.
        // Dividing by MasteryDeltaCP drops the fraction again, and a weaker victim can't give a
        // positive count.
        const int timesStronger = (killed.CP() - killer.CP()) / killer.CP();
        return ToIntTruncated(static_cast<float>(timesStronger) / MasteryDeltaCP);
    }

    void PlayerOriginal::LevelUp(int newLevel)
    {
        // Written first, because the profile below is calculated from the Character.
        Character->Level = newLevel;
        Person->ShowLevel(newLevel);
        InitCastProfile();
        // A new level restores a living hero but doesn't raise a dead one.
        if (!Person->IsDead())
            Person->Rescue();
        Person->ShieldFor(LevelUpSeconds);
        PrefabExt::ShowEffect(EVisualEffect::LvlUp, Person->Position(), LevelUpSeconds);
        ShowInfoExt::ShowHitInfo(&GetTransform(), TextResource::УровеньПовышен, HitInfoTypeE::Up, HitIconInfoE::No);
        PlayerLinks::ShowHeroReplica(EReplica::Levelup);
    }

    // ---- every frame ----

    void PlayerOriginal::OnFrame()
    {
        if (!Character)
            return;
        // Stands before the check for death, so that the ring still shows the last change and the
        // others still learn where he lies.
        ShowLife();
        if (IsLocalPlayer)
            PlayerLinks::SetPlayerPosition(GetTransform().Position());
        if (Person->IsDead())
            return;
        // Zero stands for no target. The half second advances only while there is one, as the
        // timer is asked second.
        if (mTarget_ != Vector3::Zero && halfSecond_.Frame())
            LookAround();
        Walk();
    }

    void PlayerOriginal::ShowLife()
    {
        if (!LifeIndicatorRoot->IsActive())
            return;
        const float health = Person->GetHealthCoef();
        // The health is the share of the circle: at 0.25 a quarter of the ring is left, and the
        // same number picks its color.
        GroundRing::Shape(*LifeIndicator, LifeRingRadius, health);
        LifeIndicator->Tint = LifeColors.At(health);
        GroundRing::Shape(*VisibleZone, Person->GetSpellDistance());
        // The ring takes its yaw from the camera, so the arc starts from the direction of view.
        const float yaw = CameraSystem::MainCamera ? CameraSystem::MainCamera->GetTransform().Angles().Y : 0;
        LifeIndicatorTransform->SetAngles({0, yaw, 0});
    }

    // ---- what others switch ----

    void PlayerOriginal::ShowLight(bool show)
    {
        if (!Character)
            return;
        PlayerLight->SetEnabled(show);
        PlayerLightCircle->SetEnabled(show);
    }

    void PlayerOriginal::SetHudActive(bool isActive)
    {
        LifeIndicatorRoot->SetActive(isActive);
    }

    void PlayerOriginal::DoTransport()
    {
        // One transport at a time; a second call changes nothing.
        if (Transport)
            return;
        // Ends the present order first, so that he doesn't carry it on while he rides.
        MoveState = EMoveState::No;
        Transport = Client::Transport::Create(*Person);
    }

    void PlayerOriginal::RemoveTransport()
    {
        // The field is emptied before the explosion, so a repeated call finds nothing and can't
        // set it off twice.
        if (Client::Transport* chariot = std::exchange(Transport, nullptr))
            chariot->Explode();
    }

    void PlayerOriginal::CreateTimeSphere()
    {
        if (!TimeSphere)
            TimeSphere = Client::TimeSphere::Create();
    }

    void PlayerOriginal::TimeSphereRmove()
    {
        // Emptied first here too, so a new sphere can be made while the old one is still
        // vanishing.
        if (Client::TimeSphere* sphere = std::exchange(TimeSphere, nullptr))
            sphere->Vanish();
    }

    void PlayerOriginal::DronKing()
    {
        // The old drone goes first, or it would be left in the world with nothing pointing to it.
        RemoveDronKing();
        Dron = Clone(PrefabExt::GetPrefab(EEnviroment::DroneKing),
                     {.Position = GetTransform().Position(), .Rotation = GetTransform().Rotation()});
    }

    void PlayerOriginal::RemoveDronKing()
    {
        if (Dron)
            Dron->Destroy();
    }
}
