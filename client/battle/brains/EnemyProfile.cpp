/*
 * Sets up computer-led fighters and drives them frame by frame. Each kind has its own entry that
 * picks the combat profile and passes it to Init, which scales the body, fills the unit and notes
 * whether it is ranged; levels, names and move orders follow, since they need the unit. After that
 * OnFrame turns the unit to its target, while regeneration and planning wait for the next search
 * time.
 */
#include "client/battle/brains/EnemyProfile.h"

#include <cmath>

#include "base/Records.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/terra/EnemyStrength.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(EnemyProfile)

    namespace
    {
        EnemyStrength StrengthHere()
        {
            const auto& model = *PlayerModel::I;
            return {*model.Character, model.Terra ? model.League() : 0, SpawnSystem::TerrasInFightCount()};
        }
    }

    void EnemyProfile::OnWake()
    {
        Agent = GetComponent<NavAgent>();
        Person = GetComponent<Client::Person>();
        SetMovementTarget = [this](Vector3 point) { SetMovementTargetNavmesh(point); };
    }

    void EnemyProfile::OnStart()
    {
        constexpr float degreesASecond = 200;

        // Catches a unit that nobody set up before its start: it gets the plain profile of its
        // kind, and the log names it.
        if (!IsInited && Person)
        {
            Init(Person->Id, MobTypeList::GetMobType(Person->Id).CombatProfile(), Person->GetEFraction());
            Log::Error("Default init: " + NameOf(Person->Id) + " - " + Name(), EColor::Mobs);
        }
        if (Agent)
            Agent->AngularSpeed = degreesASecond;
    }

    void EnemyProfile::OnFrame()
    {
        if (!Person || !Person->CombatProfile)
            return;
        // One who is set not to move isn't turned here, yet he still regenerates and plans below.
        if (!IsNotMoved())
        {
            float turn = 0;
            if (IsRotateToTarget && curTarget_)
                turn = SceneComponentsExt::RotateSmooth(GetTransform(), curTarget_->GetTransform(),
                                                        Person->CombatProfile->Common.RotationSpeed.GetValue());
            Person->SetMovement(turn);
        }
        if (Times::TimeFromStartup < nextSearchTime_)
            return;
        nextSearchTime_ = Times::GetSearchingTargetTime();
        Person->MobRegen();
        if (!Person->IsBlocked())
            Plan();
    }

    void EnemyProfile::Init(EMob type, const Ref<CombatProfile>& combat, EFraction fraction)
    {
        IsInited = true;
        // Added if absent, so Init works on an object that has no unit yet, and even before OnWake
        // has run.
        Person = &GetObject().GetOrAddComponent<Client::Person>();
        ChangeSize(*combat); // first: the unit measures itself
        Person->Init(type, combat, fraction);
        IsRange = Person->IsRanged();
    }

    void EnemyProfile::ChangeSize(const CombatProfile& combat)
    {
        constexpr float usualWeight = 256, power = 0.3f;

        // Size grows far more slowly than weight: 256 keeps the scale, while 2048 is 8 times that
        // and gives 8 to the power 0.3, about 1.87. A weight of 0 would shrink the body to
        // nothing, and a negative one has no such power.
        if (combat.ChangeSize && combat.Common.TotalWeight.V > 0)
            GetTransform().SetScale(GetTransform().Scale() *
                                    std::pow(combat.Common.TotalWeight.V / usualWeight, power));
    }

    void EnemyProfile::InitEnemy(const MobType& profile, int force, EFraction fraction)
    {
        Init(profile.Id, StrengthHere().Of(profile, force), fraction);
        // Only the level shown is lifted: with force 12 and a hero of level 41, a boss of this
        // sort shows 20 (41 / 2 in whole numbers), though his strength was reckoned from 12.
        Person->ShowLevelE(
            EnumsExtensions::IsBossLogova(profile.Id) ? std::max(force, PlayerModel::I->Character->Level / 2) : force);
    }

    void EnemyProfile::InitBoss(const MobType& profile, const TerraBoss& boss)
    {
        const bool isHimself = EnumsExtensions::GetGroup(profile.Id) == EPersonGoup::CastleBoss;
        Init(profile.Id, StrengthHere().Of(profile, boss), EFraction::Boss);
        Person->ShowLevelE(isHimself ? boss.GetForce(*PlayerModel::I->Player) : boss.Force);
        if (isHimself)
            Person->ShowName();
    }

    void EnemyProfile::InitDemon(const MobType& profile)
    {
        constexpr int byHisKind = 0; // a demon's strength follows the hero alone
        Init(profile.Id, StrengthHere().Of(profile, byHisKind), EFraction::Demon);
        Person->ShowLevel(PlayerModel::I->Character->Level);
    }

    void EnemyProfile::InitAlly(const Ref<PlayerAlly>& allyCounter)
    {
        Init(allyCounter->Id, allyCounter->GetCombatProfile(), EFraction::Player);
        Person->ShowLevel(allyCounter->Lvl);
        AllyCounter = allyCounter;
    }

    void EnemyProfile::InitSimul(const MobType& mob, Transform& landing)
    {
        const auto* bonus = PlayerModel::I->Player->Bonuses.GetActiveBonus(EBonus::PLoyalistsForce);
        const int level = bonus ? bonus->Stop : 0;
        const auto combat = mob.CombatProfile();
        // Strengthened before Init, which hands this profile to the unit and takes the body's size
        // from it.
        combat->AddForceToAlly(0, level, 0);
        Init(mob.Id, combat, EFraction::Player);
        Person->ShowLevel(Person->Level + level);
        SetMoveTypeDefendBase(landing);
    }

    void EnemyProfile::InitPlayer(const Ref<Character>& character, EFraction fraction)
    {
        // Init reads the profile at once, for the size, so a character who comes without one must
        // have it calculated first.
        if (!character->CombatProfile)
            character->CalculateCombatProfile();
        Init(EMob::Player, character->CombatProfile, fraction);
        Person->ShowLevel(character->Level);
        Person->ShowName(character->Name);
        SetMoveTypeFreeMove();
    }

    void EnemyProfile::AddForce(int terraForce, int nabeg)
    {
        // Needs a unit that is already set up: the profile it holds is changed, then given to it
        // again for its casts.
        Person->CombatProfile->AddForceToEnemy(terraForce, nabeg);
        Person->InitCastProfile(Person->CombatProfile, -1);
    }

    float EnemyProfile::GetFullLife() const
    {
        // Without a unit both life queries give 1, so current over full reads as whole and doesn't
        // divide by 0.
        return Person ? Person->GetFullHealth() : 1;
    }

    float EnemyProfile::GetCurrentLife() const
    {
        return Person ? Person->GetCurrentHealth() : 1;
    }

    float EnemyProfile::GetDistanceToOwner()
    {
        // Also refreshes the DistanceToOwner field. With no owner it is 0, as if he stood beside
        // him.
        return DistanceToOwner = Owner ? Vector3::Distance(Owner->Position(), Position()) : 0;
    }

    bool EnemyProfile::IsFighting() const
    {
        constexpr float patience = 10; // seconds

        // lastReach_ starts far in the past, so having a target isn't enough: he must also have
        // been able to attack within the last 10 seconds.
        return IsInBattleMode && Times::TimeFromStartup - lastReach_ < patience;
    }

    bool EnemyProfile::IsOutFromSpawnTerra() const
    {
        const auto* terra = ServerComponentsExt::GetTerra(Position());
        return !terra || terra->MadeSpawnPoint() != SpawnPoint.Get();
    }

    Vector3 EnemyProfile::Position() const
    {
        return GetTransform().Position();
    }
}
