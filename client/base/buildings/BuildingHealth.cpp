// A building as a battle unit: its profile, its health and its targets.

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/texts/TextResource.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float ShareOfABoost = 0.05F, SynergyOfABuff = 0.15F;
        constexpr int ArmorOfABuff = 25, DamageOfABuff = 25;
        constexpr float NeedsRepairBelow = 0.49F, NearlyLostAt = 0.2F;
        // Measured from the last value sent, not from the last change, so small losses add up:
        // after 0.80 was sent, 0.76 is kept back and 0.74 goes out.
        constexpr float ReportedChange = 0.05F; // of health
        constexpr float Percent = 100;

        // Ownership comes before the ground: the player's own building is his on anybody's terra.
        // One of somebody else takes the fraction of its terra, and without a terra it counts as
        // an enemy.
        EFraction FractionOf(const Building& building)
        {
            if (building.IsOwnedBy(PlayerModel::Id()))
                return EFraction::Player;
            const auto* terra = ServerComponentsExt::GetTerra(building);
            return terra ? terra->GetFraction() : EFraction::Enemy;
        }
    }

    void BuildingFrontController::InitPerson()
    {
        // An existing unit on the object is reused, so Init can run on an object that already has
        // one.
        Person = &GetObject().GetOrAddComponent<Client::Person>();
        Person->MeleeCombatPossible = false;
        Person->CurPersonRace = EPersonRace::Turret;
        Person->Id = EMob::Building;
        // The unit's link back to its view, by which others get from a Person to the building, as
        // BuildingAnimator does.
        Person->Building = this;
        Person->SetFraction(FractionOf(*Building));
        ReinitPerson();
        _sentHP = Building->HP;
        // Subscribed last, after the profile is in place and _sentHP holds the record's health, so
        // that the set-up itself isn't taken for a change and sent to the server.
        Person->OnChangeHealth.Add(this, &BuildingFrontController::OnChangeHealth);

        // Spread over the second, so that a large base never searches all in one frame.
        SearchTime = Times::TimeFromStartup + static_cast<float>(Chance::Source().NextDouble());
    }

    // ---- the profile ----

    void BuildingFrontController::ReinitPerson()
    {
        // Those that pass energy on would call each other without end.
        if (!Person || std::exchange(isInReinit_, true))
            return;
        // Kept to see at the end whether the synergy has changed, since TakeEnergy is about to
        // overwrite it.
        const float reported = Building->Synergy;
        TakeEnergy();
        // Lowered as soon as the energy has been passed on. A call that came back meanwhile was
        // dropped, not queued; the rest of this method works with the energy as it is now.
        isInReinit_ = false;

        const auto profile = Building->GetCombatProfile(
            ServerComponentsExt::GetForceOrNull(ServerComponentsExt::GetTerra(*Building)), true, true);
        const auto& holding = *PlayerModel::I->TerraPlayer;
        auto& durability = profile->Common.TotalDurability;
        // Each boost adds 5 percent of the base: a Boost of 4 multiplies by 1.2, not by 1.05 four
        // times.
        durability.MulProfileValue(1 + ShareOfABoost * static_cast<float>(Building->Boost));
        if (Building->GetGroupType() == EBuildingGroup::Supers)
            durability.MulProfileValue(1 + PlayerProgressTree::PackBuildsArmorCoef *
                                               static_cast<float>(holding.ProgressTree->PackBuildsArmor));
        IsAttacking = profile->Attack.RangeMagicAttack.GetValue() > 0;

        int damageBonus = 0;
        // Buffs come before the cap, because BuildEffect raises the synergy that is capped below.
        ApplyBuffs(*profile, damageBonus);
        GameEvents::OnBuildingSynergyCalc(Building);
        RealSynergy = Building->Synergy;
        // RealSynergy keeps the uncapped value. With 0.9 and a limit of 50 percent the record gets
        // 0.5, and the line below turns that into 50 more damage.
        Building->Synergy =
            std::min(RealSynergy, static_cast<float>(holding.Researches.Block.GetMaxEffectivity()) / Percent);
        damageBonus += ToIntTruncated(Building->Synergy * Percent);
        if (damageBonus > 0)
            profile->AddDamage(damageBonus);
        // Only the owner's client reports, and only a changed value, so a call that alters nothing
        // causes no traffic.
        if (Building->Synergy != reported && Building->IsOwnedBy(PlayerModel::Id()))
            ServerController::Game->SendBuildingComand(Building, EBuildingComand::Synergy);

        GameEvents::OnBuildingChangeProfile(Building, profile);
        // The health share from the record goes in with the new profile, so a rebuilt profile
        // keeps the damage taken so far.
        Person->InitCastProfile(profile, Building->HP);
        Person->ShowLevel(Building->Up);
    }

    // The synergy begins anew each time, so that what buffs add to it never piles up.
    void BuildingFrontController::TakeEnergy()
    {
        // A building without a type neither gives nor takes energy and ends with 0.
        const auto* type = Building->Type();
        // A source first spreads its energy over the grid and only then reads its own cells, so
        // its own sum is taken from the updated grid.
        if (type && type->IsEnergySource())
            GlobalGridController::SetEnergyAroundGenerator(*Building);
        if (type &&
            (type->EnergyConsumer == EEnergyConsumer::Source || type->EnergyConsumer == EEnergyConsumer::Consumer))
            SetEnergyFromGenerators();
        else
            Building->SetEnergyFromGenerators(0);
    }

    void BuildingFrontController::SetEnergyFromGenerators()
    {
        // Adds up the Effectivity of the cells the building covers: four cells with 5 each give
        // 20. A cell that the grid doesn't have adds nothing. The record's method of the same name
        // then takes the sum.
        int energy = 0;
        GlobalGridController::ForAllBuildCells(
            *Building,
            [&](int x, int z)
            {
                if (const auto* cell = GlobalGridController::GetCell(static_cast<float>(x), static_cast<float>(z)))
                    energy += cell->Effectivity;
                return false;
            });
        Building->SetEnergyFromGenerators(static_cast<float>(energy));
    }

    void BuildingFrontController::ApplyBuffs(CombatProfile& profile, int& damageBonus)
    {
        // A buff that is listed twice counts twice: two BuildAttack add 50. Damage is only
        // gathered here, because the caller joins it with the share from synergy before it goes
        // into the profile.
        for (const auto buff : Building->Buffs)
            switch (buff)
            {
            case EBuff::BuildArmor: profile.AddArmor(ArmorOfABuff); break;
            case EBuff::BuildAttack: damageBonus += DamageOfABuff; break;
            case EBuff::BuildEffect: Building->Synergy += SynergyOfABuff; break;
            case EBuff::Health50: profile.Common.TotalDurability.MulProfileValue(0.5F); break;
            default: break;
            }
    }

    // ---- health ----

    const Atribute& BuildingFrontController::GetTotalDurability() const
    {
        // Needs InitPerson to have run. This reference points into the unit's current profile, so
        // it shouldn't be kept across a ReinitPerson, which gives the unit a new one.
        return Person->CombatProfile->Common.TotalDurability;
    }

    float BuildingFrontController::GetHealth() const
    {
        return GetTotalDurability().GetValue();
    }

    bool BuildingFrontController::IsDamaged() const
    {
        return !GetTotalDurability().IsMaxValue();
    }

    int BuildingFrontController::GetDamage() const
    {
        // Without a unit the answer is 1, not 0.
        return Person ? ToIntTruncated(Person->CombatProfile->RightHand.RangeDamage.GetValue()) : 1;
    }

    bool BuildingFrontController::Damage(float coef)
    {
        // Judged by the health before this blow: at 0 or below the call kills the unit and returns
        // true, otherwise it takes off the share and returns false.
        const bool isEnd = Building->HP <= 0;
        if (isEnd)
            Person->Death(nullptr, false);
        else
            Person->AddHealthCoefOnePice(-coef);
        return isEnd;
    }

    bool BuildingFrontController::NeedsRepair() const
    {
        // Low health is normal during construction and calls for no repair.
        return Building->HP < NeedsRepairBelow && !Building->IsBuild();
    }

    void BuildingFrontController::OnChangeHealth()
    {
        const float now = GetTotalDurability().Coef;
        // The record is updated before NeedsRepair, which reads it. The old value tells a loss
        // from a gain, so that a landing module under repair raises no alarm.
        const float before = std::exchange(Building->HP, now);
        if (NeedsRepair())
        {
            AddPickIfNoExist(EPicType::Repair);
            if (now < before && Building->IsLanding())
                OnDamage();
        }

        // The last step to full health counts however small it is: by it the server ends the citizens' work.
        if (!isLeaving_ && !isRising_ && (std::abs(now - _sentHP) > ReportedChange || (now >= 1 && _sentHP < 1)))
        {
            // While it rises or leaves nothing is sent and _sentHP stays, so the first report
            // afterwards is measured from the older value.
            _sentHP = now;
            ServerController::Game->SendBuildingComand(Building, EBuildingComand::HP);
        }
    }

    void BuildingFrontController::OnDamage()
    {
        // The caller has already found the health below 0.49, so this milder message covers the
        // range above 0.2, and the urgent one with its protection what is left.
        if (Building->HP > NearlyLostAt)
            return PlayerLinks::ShowReplicaSystem(TextResource::Напосадочныймодульнапали);
        PlayerLinks::ShowReplicaAttention(TextResource::Посадочныймодульпочтиуничтожен);
        ProtectNewcomer();
    }

    void BuildingFrontController::ProtectNewcomer()
    {
        constexpr int strongestNewcomer = 2, fewestAttacks = 3;
        constexpr float respite = 10;

        // It is already protected, or on its way out. Without this each further hit would begin
        // another respite.
        if (Person->IsInvisibleForMelee)
            return;
        // All three must hold: a force of at most 2, a Reverse.Total of at least 3, and a player
        // who is at a base of the PlayersBase group.
        const bool isProtected = PlayerModel::TerraForce() <= strongestNewcomer &&
                                 PlayerModel::I->TerraPlayer->Reverse.Total >= fewestAttacks &&
                                 PlayerModel::Location().Group == ELocationGroup::PlayersBase;
        Person->IsInvisibleForRange = Person->IsInvisibleForMelee = isProtected;
        if (!isProtected)
            return;

        // The flags return to isLeaving_ and not simply to false: if the building has begun to go
        // within these ten seconds, MakeWay has set them and they must stay.
        Dock::SetDelay(this, respite,
                       [this] { Person->IsInvisibleForRange = Person->IsInvisibleForMelee = isLeaving_; });
        // Enemies that chose it before it became invisible still have it in their lists, so it is
        // taken out of each.
        for (const auto& enemy : PersonList::I().GetEnemies(*Person))
            enemy->TargetsList->Remove(*Person);
        PersonList::I().MobsGoHome(-1, false);
    }

    // ---- repair ----

    void BuildingFrontController::SetHealthRepair(float hp)
    {
        constexpr float circleOfACell = 1.3F, work = 3;

        // The record gets the value first, so OnChangeHealth sees no fall and raises no alarm. It
        // still compares with _sentHP and reports the repair.
        Building->HP = hp;
        Person->SetHealthCoef(hp);
        // The circle grows with the building: size 3 gives 3 * 1.3 + 1 = 4.9.
        DestroySystem::DronFlyAnimation(GetTransform().Position(),
                                        static_cast<float>(Building->GetSize()) * circleOfACell + 1, work, false);
        ShowRepairEffects(AudioCollection::HealBuilding);
    }

    void BuildingFrontController::AddHealthRepair(float hp)
    {
        Person->AddHealthToMostDamagedPart(hp, HitIconInfoE::No);
        ShowRepairEffects(AudioCollection::GameScan);
    }

    void BuildingFrontController::ShowRepairEffects(const char* sound)
    {
        constexpr float glow = 5;

        // Only a panel that exists is shown; without the UI or the panel the sound and the glow
        // still come.
        if (auto* panel = UIImages::I ? UIImages::I->GetFloatImage(*this) : nullptr)
            panel->Show();
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), sound);
        PrefabExt::ShowEffect(EVisualEffect::Immunity, GetTransform().Position(), glow);
    }

    void BuildingFrontController::RepairByGold(const Player& player)
    {
        const auto cost = Construction::GetRepairCost(*Building, player);
        // Holds a link instead of this, since the building may be gone when the purchase goes
        // through. It may also be whole again by then; in both cases nothing is mended and the
        // answer is false.
        const auto mend = [self = Link<BuildingFrontController>(this)]
        {
            if (!self || self->Building->IsMaxHP())
                return false;
            self->SetHealthRepair(1);
            return true;
        };
        if (ServerComponentsExt::IsLocal(*Building)) // the server knows no such building, only the money
            PlayerModel::I->TryBuySend(cost.Ammount, cost.Currency, mend);
        else if (!isRepairAwaited_)
            PlayerModel::I->TryBuy(cost, Lifetime(this).Guard([this] { AskForRepair(); }));
    }

    void BuildingFrontController::AskForRepair()
    {
        // RepairByGold tests the flag before the purchase, this line after it. Two purchases begun
        // before either went through still lead to one request.
        if (std::exchange(isRepairAwaited_, true))
            return;
        ServerController::Game->SendBuildingComand(Building, EBuildingComand::Repair);
        // The flag is lowered whatever the reply says, so that a refused repair can be asked for
        // again.
        ReplyWait::Begin(*this, OperationCode::BuildingAction, [this](bool) { isRepairAwaited_ = false; });
    }

    void BuildingFrontController::DestroyBuildingToGold()
    {
        // The lambda holds the record and not this, so the command can be sent even if the view is
        // gone by then.
        PlayerModel::I->TryBuy(
            Building->GetDestroyGoldCost(), ECurrency::Gold, [building = Building]
            { ServerController::Game->SendBuildingComand(building, EBuildingComand::DestroyToGold); });
    }

    void BuildingFrontController::ShowDym()
    {
        constexpr float smokesBelow = 1.3F, puffsOfACell = 3;

        // The smoke is cloned once. Later calls only adjust its rate, so this can be called at
        // each change of health.
        const bool isNew = !_dym;
        if (isNew)
            _dym = Clone(PrefabExt::GetPrefab(EVisualEffect::SmokeWhiteMin),
                         {.Parent = &GetObject(), .Position = GetTransform().Position()});
        auto* smoke = _dym ? _dym->GetComponentBelow<ParticleSystem>(true) : nullptr;
        if (!smoke)
            return;
        // Moved by the difference in height only, up to the top point of the unit.
        if (isNew) // within the building nobody would see it
            smoke->GetTransform().Move(Vector3::Up * (Person->GetTopPoint().Y - smoke->GetTransform().Position().Y));
        // Thicker with damage and size: size 2 gives 6 at a health of 0.3 and still 1.8 at full
        // health. Only HideDym ends it.
        smoke->Rate = (smokesBelow - Building->HP) * static_cast<float>(Building->GetSize()) * puffsOfACell;
    }

    void BuildingFrontController::HideDym()
    {
        // The link is emptied before the object is destroyed, so the next ShowDym makes a new
        // smoke.
        if (_dym)
            std::exchange(_dym, nullptr)->Destroy();
    }

    // ---- every second ----

    void BuildingFrontController::OnFrame()
    {
        // Most frames end here. The test of Building covers the time before Init, and a leaving
        // building neither searches nor marks anything.
        if (SearchTime > Times::TimeFromStartup || !Building || isLeaving_)
            return;
        SearchTime = Times::GetSearchingTargetTime();
        if (IsAttacking)
            SearchTargets();
        if (Building->IsCapsule() && Building->IsOwnedBy(PlayerModel::Id()))
            MarkStocks();
        // Marks left unshown are tried again here, after MarkStocks may have changed them.
        if (hasUnshownPics_)
            UpdatePics();
    }

    void BuildingFrontController::SearchTargets()
    {
        const float angle = Person->CombatProfile->Attack.AttackAngle.GetValue();
        const auto isInView = [&](const Client::Person& target)
        { return Person->TargetInView(target.GetTransform(), angle); };
        // A main target beside its arc would be kept, and those in front of it never looked for.
        auto& targets = *Person->TargetsList;
        if (const auto* main = targets.MainPerson(); main && !isInView(*main))
            targets.Clear();
        // The search gets the same view test, so nothing outside the arc is chosen.
        Detector::FindEnemy(Person, true, 0, isInView);
        // Targets found earlier may have moved out of the arc since; they are dropped here.
        targets.KeepRangeOnly(isInView);
    }

    void BuildingFrontController::MarkStocks()
    {
        auto& model = *PlayerModel::I;
        // Works both ways: the mark disappears by itself in the first round that finds the stock
        // no longer ready.
        const auto mark = [this](EPicType pic, bool isReady) { isReady ? AddPickIfNoExist(pic) : RemovePick(pic); };
        // A landing module passes this test and the next one, so it can carry both marks. An
        // outpost shows only allies and a plant only drones.
        if (Building->IsLanding() || Building->Id == EBuilding::TacticOutpost)
            mark(EPicType::AllyAdd, model.TerraPlayer->Allies.AddByTime(false) > 0);
        if (Building->IsLanding() || Building->Id == EBuilding::TacticPlant)
            mark(EPicType::DronAdd, model.TerraPlayer->Drons.AddByTime(*model.Player, false) > 0);
    }
}
