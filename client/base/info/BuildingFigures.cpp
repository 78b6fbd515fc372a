// The full form of a building's panel: its figures, and what its kind offers.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/chests/BoxController.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/base/info/ProgressSlotsController.h"
#include "client/battle/buildings/ZTeleportController.h"
#include "client/core/Dock.h"
#include "client/core/InputManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/world/ArtBonusesController.h"
#include "client/socialmap/ImageInformerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/terra/ETerraType.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/IBuildingUse.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    using Panel = InfoImagesControllerUniversal;

    namespace
    {
        using Rules = CapsulesConstants;

        constexpr float Percent = 100;

        Color Marked(bool isRaised)
        {
            // Yellow tells the player that a buff raises the figure.
            return isRaised ? Color::Yellow : Color::White;
        }

        std::string Share(int part, int whole)
        {
            return fmt::format("{0}/{1}", part, whole);
        }

        std::string InDay(float period)
        {
            return std::to_string(Panel::GetCountInDay(period));
        }

        // A choice travels in the building's effect, and the server's answer says what came of it.
        void Load(const Ref<Building>& b, int choice, const std::function<void()>& send)
        {
            // The choice has to be in the building before the command goes out, or the command
            // would carry the previous one.
            b->SetSynergyAlternative(static_cast<float>(choice));
            send();
            AudioCollection::CraftReward();
        }
    }

    int Panel::GetCountInDay(float period)
    {
        constexpr float day = 86400;
        // Only whole times count: a period of 7000 gives 12, not 12.3. The period must be above
        // zero.
        return ToIntTruncated(day / period);
    }

    void Panel::ShowMainInfo()
    {
        const auto b = Building->Building;
        Show(fmt::format("{0:.0f}", Building->GetHealth()), Marked(b->HasBuff(EBuff::BuildArmor)),
             ImageExt::GetSprite(EPicType::BuildingHealth));
        Show(static_cast<float>(Building->GetDamage()), b->HasBuff(EBuff::BuildAttack), EPicType::Attack, false);
        // Buildings of the Bonus group get no synergy figure, even when they attack or use energy.
        if ((b->Type()->IsEnergyConsumer() || Building->IsAttacking) && b->GetGroupType() != EBuildingGroup::Bonus)
            ShowSynergy(b);
        ShowKind(b);
        // What is marked for repair has its button beside the figures. One that only this device knows has none there.
        if (Building->IsDamaged() && (!Building->HasPick(EPicType::Repair) || ServerComponentsExt::IsLocal(*b)))
            ShowRepair(b, *PlayerModel::I->Player);
        if (b->IsUpgrading())
        {
            ShowLevel(b);
            // The next form and the daily experience are sent to the server as commands, so they
            // are not offered for a building that is local. ShowLevel sees to that case itself.
            if (!Building->IsLocal)
                ShowNextForm(b);
        }
        if (!Building->IsLocal)
            ShowDailyExperience(b);
    }

    void Panel::ShowSynergy(Model b)
    {
        constexpr float usualCubes = 1000;

        float scale = Percent;
        // The percentage of this one also follows the cubes it can reach: 500 of the usual 1000
        // halve both figures.
        if (b->Id == EBuilding::TacticHarvester)
            scale *= static_cast<float>(Rules::GetHarvesterCubes(*b, GlobalMapGenerator2::Model->Map)) / usualCubes;
        // RealSynergy is kept as the part above one, so 0.25 stands for 125 percent.
        const float used = b->GetSynergyMainEffectivity() * scale, real = (Building->RealSynergy + 1) * scale;
        const auto icon =
            ImageExt::GetSprite(b->GetSynergyMainToLimit() > 0 ? EPicType::EnergyMin : EPicType::EnergyMax);
        // More than can be used is shown in red beside the usable share, such as 125/100%.
        // Otherwise the real share stands alone.
        if (real > used)
            Show(fmt::format("{0:.0f}/{1:.0f}%", real, used), Color::Red, icon);
        else
            Show(fmt::format("{0:.0f}%", real), Marked(b->HasBuff(EBuff::BuildEffect)), icon);
    }

    void Panel::ShowKind(Model b)
    {
        // Landing capsules and tactical buildings are told apart by their kind before the switch,
        // so a case for one of them below would not be reached.
        if (b->IsLanding())
            return ShowLandingInfo(b);
        if (b->IsTactic())
            return ShowTacticInfo(b);
        switch (b->Id)
        {
        case EBuilding::Flag: return ShowFlagInfo(b);
        case EBuilding::ZTeleport: return ShowTeleportInfo(b);
        case EBuilding::SSpherite: return ShowSphereInfo(b);
        case EBuilding::DLaser:
            Show("", EPicType::Rotate, [b] { ServerController::Game->SendBuildingComand(b, EBuildingComand::Rotate); });
            break;
        case EBuilding::EcoAmplifier:
            // If the building already has a pick for gold, there is nothing to add here.
            if (Building->HasPick(EPicType::Gold))
                break;
            if (b->HasBuff(EBuff::BuildGold))
                Rules::AmplifierGetAddCurrentGold(*b);
            // With the buff the gold is offered at any energy, without it only above 0.5.
            if (b->HasBuff(EBuff::BuildGold) || b->GetEnergy() > 0.5F)
                ShowGold(b, EPicType::Gold);
            break;
        case EBuilding::SCatapult: ShowUse(b); break;
        case EBuilding::STeplica:
            // ShowUse reports whether it has put something up. The choice of a load is offered
            // only when it has not, and the same holds for SBochka below.
            if (!ShowUse(b))
                ShowSelectCollection(b, BuildingTypeSTeplica::CollectionNeed);
            break;
        case EBuilding::SBochka:
            if (!ShowUse(b))
                ShowBochkaInfo(b);
            break;
        default: break;
        }
    }

    // ---- capsules and flags ----

    void Panel::ShowLandingInfo(Model b)
    {
        constexpr float whileHeResearches = 1000;

        const auto& holding = *PlayerModel::I->TerraPlayer;
        Show(std::to_string(PlayerModel::I->Player->Currencies.MaxLifes), ImageExt::GetSprite(ECurrency::Life));
        ShowFlagInfo(b);
        // The picks are checked first so that the same offer does not stand twice, and likewise
        // for allies.
        if (!Building->HasPick(EPicType::DronAdd))
            ShowAddDron();
        if (!Building->HasPick(EPicType::AllyAdd))
            ShowAddAlly();
        Show(
            fmt::format("{0}|{1}|{2}", holding.Allies.Block.Lvl, holding.Drons.Block.Lvl, holding.Researches.Block.Lvl),
            EPicType::Options,
            [this]
            {
                UIObjects::ProgressSlots()->Show(*Building, *this);
                // The panel would close while the player is still reading the slots, so its
                // closing time is put off.
                CloseTime += whileHeResearches;
            });
    }

    void Panel::ShowTacticInfo(Model b)
    {
        constexpr float halfADay = 43200;

        const auto& list = BuildingList::I();
        if (b->Id == EBuilding::TacticOutpost)
        {
            // Every branch passes the same four things on: the main figure, its limit, the text of
            // the addition and the text of the alternative mode. ShowCapsuleInfo picks from them.
            ShowCapsuleInfo(b, list.GetAlliesInOutpost(0), Rules::OutpostAdditionAllyLimit(*b),
                            std::to_string(Rules::OutpostDefendersCount(*b)),
                            fmt::format("{0:.1f}%", Rules::OutpostDecreaseTerraCPSpeed(*b) * Percent));
            if (!Building->HasPick(EPicType::AllyAdd))
                ShowAddAlly();
            ShowOnOff(b, EPicType::AllyBuy);
            ShowSpeedup(b, "+2", EBonus::UskorAlly);
        }
        else if (b->Id == EBuilding::TacticPlant)
        {
            ShowCapsuleInfo(b, list.GetDronesInZavod(0), Rules::ZavodAdditionDronLimit(*b),
                            InDay(halfADay / Rules::GetSynergyAdditionOr1(*b)),
                            std::to_string(Rules::ZavodProtectedTerraCount(*b)));
            ShowOnOff(b, EPicType::DronBuy);
            if (!Building->HasPick(EPicType::DronAdd))
                ShowAddDron();
            ShowSpeedup(b, "+2", EBonus::UskorDron);
        }
        else if (b->Id == EBuilding::TacticRadar)
        {
            const int limit = Rules::RadarGoldLimit(*b);
            // What is spent is the limit less what remains, rounded up: 1000 less 399.5 gives 601.
            // Even a fraction thus counts as 1, and the speedup below is offered as soon as
            // anything has been spent.
            const int spent = ToIntUp(static_cast<float>(limit) - Rules::RadarGetAddLimit(*b));
            ShowCapsuleInfo(b, spent, limit, InDay(Rules::RadarTimeForDestroyCube(*b)),
                            fmt::format("{0:.0f}%", Rules::RadarDecreaceTerraCp(*b) * Percent));
            if (spent > 0)
                ShowSpeedup(b, "-400", EBonus::UskorGold);
        }
        else
        {
            // Any tactical building not named above is treated as a harvester. The gold is cut to
            // a whole number, so 99.9 of 100 shows as 99 and can still be hurried.
            const int gold = ToIntTruncated(
                Rules::HarvesterGetAddCurrentGold(*b, GlobalMapGenerator2::Model->Map, *PlayerModel::I->Player));
            const int limit = Rules::HarvesterGoldLimit(*b);
            ShowCapsuleInfo(b, gold, limit, InDay(Rules::HarvesterElementTimerSeconds(*b)),
                            InDay(Rules::HarvesterDestroyTerraSeconds(*b)));
            if (gold < limit)
                ShowSpeedup(b, "MAX", EBonus::UskorGold);
        }
    }

    void Panel::ShowCapsuleInfo(Model b, int main, int max, const std::string& add, const std::string& alt)
    {
        // In the alternative mode its own text takes the place of the main figure. The addition is
        // independent of the mode and may follow either.
        if (b->IsAlternative())
            Show(alt, ImageExt::GetFunkSprite(b->Id, "Alt"));
        else
            Show(std::to_string(main), ImageExt::GetFunkSprite(b->Id, main < max ? "Main" : "Max"));
        if (b->HasSynergyAddition())
            Show(add, ImageExt::GetFunkSprite(b->Id, "Dop"));
    }

    void Panel::ShowOnOff(Model b, EPicType pic)
    {
        // The title names what a press will do, not the present state: a building that is on
        // offers to be switched off.
        Show(b->IsSpecOn() ? TextResource::Off : TextResource::On, pic, SendAndClose(b, EBuildingComand::OnOff));
    }

    void Panel::ShowSpeedup(Model b, const std::string& title, EBonus bonus)
    {
        // The command is only prepared here. The click hands it to DoUskor together with the
        // bonus, and nothing is sent from this lambda itself.
        Show(title, EPicType::Uskor, [bonus, hurry = SendAndClose(b, EBuildingComand::Speedup)]
             { UIPlayController::I->DoUskor(bonus, hurry, true); });
    }

    void Panel::ShowFlagInfo(Model b)
    {
        const auto cell = b->GetMapPos();
        const auto* terra = ServerComponentsExt::GetTerra(cell);
        // Off the terras there is nothing to count, so no figures are shown. ShowLandingInfo
        // relies on this too, as it calls this method for capsules.
        if (!terra)
            return;
        const auto& own = *PlayerModel::I->GetBuildings();
        const int used = own.GetUsedLimitForTerra(cell), limit = own.GetLimitForTerra(PlayerModel::Location(), cell);
        const auto chests = BoxController::GetOnTerra(cell);

        Show(std::to_string(BuildingExt::GetBuildingsCP(cell)), EPicType::CP);
        // Once the limit is reached, or passed, the picture changes as a warning.
        Show(Share(used, limit), used < limit ? EPicType::Builds : EPicType::BuildsMax);
        Show(Share(terra->Data->Crashed, terra->Data->Cubes()), EPicType::Destroy);
        // Opened chests out of all that stand on this terra.
        Show(Share(static_cast<int>(std::ranges::count_if(chests, &BoxController::IsOpen)),
                   static_cast<int>(chests.size())),
             EPicType::Box);
        ShowSpecialTerraInfo(b, *terra->Data);
    }

    void Panel::ShowSpecialTerraInfo(Model b, const TerrainDataDescription& terra)
    {
        if (terra.GetSpecialTerraType() != ESpecialTerra::Covcheg)
            return;
        const int cost = terra.GetSpecialCovchegCost();
        const auto wake = SendAndWait(b, EBuildingComand::TerraSpecial);
        // The lambda copies the price and the prepared command, because it runs at a later click,
        // when the locals and the reference to the terra are gone.
        Show(LocalText::Get("BaseWakingPrice", cost), EPicType::Citizen,
             [=] { PlayerModel::I->TryBuy(cost, ECurrency::Gold, wake); })
            .Subtext()
            .Content = fmt::format("{0}+10", terra.GetSpecialCovchegCount());
    }

    // ---- special buildings ----

    void Panel::ShowTeleportInfo(Model b)
    {
        constexpr float reach = 2;

        // A damaged teleport offers no journeys at all, just the hint that it needs repair.
        if (!b->IsMaxHP())
            return PlayerLinks::ShowReplicaSystem(TextResource::НужноПочинитьДронамиПередИспользованием);
        for (const auto& other : PlayerModel::I->GetBuildings(EBuilding::ZTeleport))
        {
            // Neither the building itself nor a damaged one can be a destination. Each of the
            // others gets a button of its own.
            if (other == b || !other->IsMaxHP())
                continue;
            const auto travel = [this, b, other]
            {
                auto* cabin = Building->GetComponent<ZTeleportController>();
                // The distance is measured at the click, not when the panel opens, since the hero
                // can walk away in between.
                if (!cabin || !PlayerLinks::IsNear(ServerComponentsExt::GetPosition(*b), reach))
                    return PlayerLinks::ShowReplica(TextResource::НадоБыПодойтиПоближе);
                // The two ends are marked with opposite signs: 1 where the journey starts, -1
                // where it ends.
                b->SetSynergyAlternative(1);
                other->SetSynergyAlternative(-1);
                // The journey is not made here: the flag and the target are left with the
                // controller of this cabin.
                cabin->flagTP = true;
                cabin->PositionTP = ServerComponentsExt::GetPosition(*other);
            };
            // The button takes its colour from the destination, so that several teleports can be
            // told apart.
            Show("", ZTeleportController::GetColor(ToIntTruncated(other->GetSynergyAddition())),
                 ImageExt::GetSprite(EBonus::ZTeleport), travel);
        }
    }

    void Panel::ShowSphereInfo(Model b)
    {
        constexpr int most = 3;

        // While ShowReload has something to show, the sphere cannot be used and no offer follows.
        if (ShowReload(b))
            return;
        // Five bonuses count as three, the most that one use takes.
        const int count = std::min(static_cast<int>(PlayerModel::I->TerraPlayer->ArtBonuses->Bonuses.size()), most);
        if (count == 0) // it would rest all the same
        {
            Show("0", EPicType::Bonus);
            return;
        }
        Show(std::to_string(count), EPicType::Bonus,
             [send = SendAndClose(b, EBuildingComand::SuperUseTimer)]
             {
                 // The strip may be missing. The command is sent all the same, so the use does not
                 // depend on the display.
                 if (const auto& strip = UIPlayController::I->ArtBonuses)
                     strip->ShowToLoot(most);
                 send();
             });
    }

    void Panel::ShowSelectCollection(Model b, int cost)
    {
        for (const auto& held : PlayerModel::I->Player->Collections.Collections)
        {
            // The lambda below needs the id after the loop has ended, so it keeps this copy and
            // not the reference to the entry.
            const auto id = held.Id;
            // Skipped are ids beyond T1ProtoBlood, stocks that do not cover the cost, and the
            // collection that is already chosen in the building.
            if (id > ECollection::T1ProtoBlood || held.Count < cost ||
                ToNumber(id) == ToIntTruncated(b->GetSynergyAlternative()))
                continue;
            Show(std::to_string(cost), ImageExt::GetSprite(id),
                 [=, send = SendAndClose(b, EBuildingComand::SuperUse)]
                 {
                     // The stock is counted again at the click, because it may have shrunk since
                     // the panel was opened. Then a message appears and nothing is loaded.
                     if (PlayerModel::I->Player->Collections.GetCollectionCount(id) >= cost)
                         Load(b, ToNumber(id), send);
                     else
                         PlayerLinks::ShowReplica(TextLocalExt::Name(id) + " " +
                                                  TextResource::НаСкладахВНедостаточномКоличестве);
                 });
        }
    }

    void Panel::ShowBochkaInfo(Model b)
    {
        for (const int count : {5, 10, BuildingTypeSBochka::MaxLoad})
        {
            // The price is worked out once for each amount as the panel is filled, and the click
            // pays that same price. The barrel is loaded through fill, which is handed to TryBuy
            // and not called here.
            const int price = BuildingTypeSBochka::GetCost(*b, count, PlayerModel::Params);
            const auto fill = [=, send = SendAndClose(b, EBuildingComand::SuperUse)] { Load(b, count, send); };
            Show(std::to_string(price), ImageExt::GetSprite(ECurrency::Gold),
                 [=] { PlayerModel::I->TryBuy(price, ECurrency::Gold, fill); })
                .Subtext()
                .Content = fmt::format("×{0}", count);
        }
    }

    // ---- upgrades ----

    void Panel::ShowLevel(Model b)
    {
        // At the highest level, or for a local building, the level is a mere figure without a
        // button.
        if (b->IsMaxUp() || Building->IsLocal) // another one of its kind can be upgraded
            Show(static_cast<float>(b->Up), false, EPicType::Upgrade, false);
        else if (Building->CanUpgrade)
        {
            const auto upgrade = [this, b]
            {
                // The panel closes before the upgrade starts, so its figures do not stay open
                // beside a building that is changing.
                Close();
                BuildingList::I().StartUpgrade(b);
            };
            // The large figure is the price, the small one the level to be reached: at level 2 it
            // reads 3.
            Show(std::to_string(b->GetUpgradeGoldCost()), EPicType::UpgradeCost, upgrade).Subtext().Content =
                std::to_string(b->Up + 1);
        }
        else if (!Building->HasPick(EPicType::Uskor))
            ShowUpgrade(b);
    }

    void Panel::ShowNextForm(Model b)
    {
        constexpr float glow = 10, fanfareAfter = 3.5F;

        // Any objection from the check means that the form is not offered, and no reason is shown.
        if (Construction::CheckNextForm(PlayerModel::Params, *b))
            return;
        const auto raise = [b, send = SendAndWait(b, EBuildingComand::AddForm)]
        {
            // The effect and the sound follow the sending at once and do not wait for an answer.
            send();
            PrefabExt::ShowEffect(EVisualEffect::BuildingUpgrade, ServerComponentsExt::GetPosition(*b), glow);
            AudioCollection::BuildingUpgrade();
            // The second sound has no owner and captures nothing, so it still plays if the panel
            // has closed by then.
            Dock::SetDelay(Ownerless, fanfareAfter, [] { AudioCollection::SkillUp(); });
        };
        const auto cost = b->GetAddFormCost();
        // The purchase is handed the action, so the command to add the form is not sent by the
        // click directly.
        Show(std::to_string(cost.Ammount), EPicType::UpgradeForm, [=] { PlayerModel::I->TryBuy(cost, raise); });
    }

    void Panel::ShowDailyExperience(Model b)
    {
        const int held = PlayerModel::I->Player->Bonuses.Count(EBonus::DaylikXpBuilding);
        if (held < 1)
            return;
        Show(fmt::format("X{0}", held), ImageExt::GetSprite(EBonus::DaylikXpBuilding),
             UseAndWait(
                 [b]
                 {
                     // The bonus is tied to this building by the number made from its position on
                     // the terra. It is sent at the click, and the animation starts where the
                     // pointer is at that moment.
                     ServerController::Game->SendUseBonus(EBonus::DaylikXpBuilding, b->GetTerraPos().GetIntIdFromPos());
                     UIImages::ShowUIAnimationGexaedr(InputManager::PointerPosition);
                 }));
    }
}
