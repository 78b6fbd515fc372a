/*
 * Chooses the subject, target and unit worth of quests about buildings, repairs, energy, combat
 * power, research limits and titan parts. GetTaskType returns the subject as a plain int, and the
 * cost and name methods cast the Type of a task back to the enum they expect, so both sides of a
 * kind must agree on its meaning. Most targets and costs are computed from the counters and price
 * lookups of TerraPlayer, so they follow the state of the player at the moment of the call.
 */
#include "common/quests/dayliks/DaylikTypeBuilding.h"

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/TitanPart.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    int DaylikTypeBuilding::GetTaskType(const Daylik&, const PlayerParams& p) const
    {
        // Candidates are the kinds up to and including the player's league for which IsUpgraded
        // holds. With none left the result is -1, which callers must take as no subject and never
        // cast to a building.
        std::vector<EBuilding> kinds;
        for (const auto& [id, type] : BuildingTypeData::Buildings())
            if (type->League <= p.TerraPlayer->Counters.League && EnumsExtensions::IsUpgraded(id))
                kinds.push_back(id);
        return kinds.empty() ? -1 : ToNumber(MathExtensions::RandomS(kinds));
    }

    EBuilding DaylikTypeBuilding::GetType(const Daylik& d)
    {
        return static_cast<EBuilding>(d.FirstTask().Type);
    }

    // Scales only the flat part of the short target; the long and quest targets treat walls like
    // other buildings.
    int DaylikTypeBuilding::GetMnogitel(const Daylik& d)
    {
        return EnumsExtensions::IsWall(GetType(d)) ? 2 : 1;
    }

    bool DaylikTypeBuilding::IsInReach(ETask quest, int kind, const TerraPlayer& tp)
    {
        // The kind must be among the researches offered for the player's league. Only
        // BuildingUpgrade goes on to ask for the open research, whose upgrade time must be
        // strictly below the length of a long quest; for other quests being listed is enough.
        const auto offered = tp.Researches.GetAllResearches(false, tp.Counters.League);
        const auto line = std::ranges::find(offered, static_cast<EBuilding>(kind), [](const auto& l) { return l->Id; });
        return line != offered.end() && (quest != ETask::BuildingUpgrade ||
                                         (*line)->GetOpenResearch()->GetUpgradeTime() < Times::DaylikLongSeconds);
    }

    int DaylikTypeBuilding::GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const
    {
        // With a TerraForce of 10 this asks for 5 + 2 = 7 buildings, or 5 + 4 = 9 pieces of a
        // wall.
        return tp.Counters.TerraForce / 2 + 2 * GetMnogitel(d);
    }

    int DaylikTypeBuilding::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraCount + 4;
    }

    int DaylikTypeBuilding::GetBaseCountQuest(const Daylik& d, const TerraPlayer& tp) const
    {
        // The long count is a virtual call, so the 2 is added to whatever the derived kind
        // answers: 6 terras give 10 + 2 = 12 here, while a kind with a fixed long count of 1 gets
        // 3.
        return GetBaseCountLong(d, tp) + 2;
    }

    int DaylikTypeBuilding::GetBaseCost(const Daylik& d, const TerraPlayer& tp) const
    {
        return tp.GetBuildingCost(GetType(d));
    }

    std::string DaylikTypeBuilding::GetTaskName(const DaylikTask& t) const
    {
        return TextLocalExt::Name(static_cast<EBuilding>(t.Type));
    }

    int DaylikTypeBuildingUpgrade::GetBaseCost(const Daylik& d, const TerraPlayer& tp) const
    {
        return tp.GetBuildingUpCost(GetType(d));
    }

    std::string DaylikTypeBuildingUpgrade::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Апгрейды;
    }

    int DaylikTypeBuildingMelt::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        // Does not depend on the building drawn, unlike the price lookups of the other building
        // kinds.
        return 2 * tp.Counters.GetCombatPotential();
    }

    int DaylikTypeRestore::GetBaseCountShort(const Daylik&, const TerraPlayer&) const
    {
        // Drawn anew on each call, so two calls for the same quest may give different targets;
        // whoever needs a stable one has to keep the first.
        return 10 * Util::Rand(10, 30);
    }

    int DaylikTypeRestore::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 100 * tp.Counters.TerraCount + 200;
    }

    int DaylikTypeT12DefenceBuild::GetTaskType(const Daylik&, const PlayerParams&) const
    {
        return ToNumber(Util::Rand() > 0.4 ? EBuilding::DTurret : EBuilding::EcoAmplifier);
    }

    int DaylikTypeBuildingEffect::GetTaskType(const Daylik& d, const PlayerParams& p) const
    {
        // Short quests take consumers with a MaxEnergyBase of up to 50, the others those above it:
        // a building with exactly 50 suits only a short quest.
        constexpr float small = 50; // what a building takes that a short quest can fill
        const auto buildings = p.GetBuildings();
        std::vector<Ref<Building>> consumers;
        for (const auto& building : buildings->BuildingsList)
            if (const auto* type = building->Type(); type && type->IsEnergyConsumer())
                if (d.IsShort() == (type->MaxEnergyBase <= small))
                    consumers.push_back(building);
        // Without a suitable consumer the landing building stands in, and -1 is left for the case
        // that this is null too. The subject is the id of a position, so the quest is tied to one
        // building on the map and not to its kind.
        const auto& chosen = consumers.empty() ? buildings->Landing : MathExtensions::RandomS(consumers);
        return chosen ? chosen->GetIntIdFromPos() : -1;
    }

    int DaylikTypeBuildingEffect::GetBaseCost(const Daylik& d, const TerraPlayer&) const
    {
        // Balances the two targets: 20 units at 5 and 10 units at 10 both come to 100.
        return d.IsShort() ? 5 : 10;
    }

    std::string DaylikTypeBuildingEffect::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Эффективность;
    }

    // What has been won since the quest began: its task notes the power at that moment.
    int DaylikTypePowerUp::GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const
    {
        // Current is the starting mark here and not progress: 1200 now against 1000 then gives
        // 200. Power lost since the start counts as 0, never as a negative amount.
        return std::max(p.Player->Rating.TerraCP.Value - task.Current, 0);
    }

    int DaylikTypePowerUp::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return 150 * tp.Counters.TerraForce;
    }

    int DaylikTypePowerUp::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce + 300;
    }

    std::string DaylikTypePowerUp::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Укрепления;
    }

    int DaylikTypePowerLimit::GetTaskType(const Daylik&, const PlayerParams&) const
    {
        // The number is cast back to EResearchBlock for the cost and the name, so every value from
        // Ally to Building must be a valid block.
        return Util::Rand(ToNumber(EResearchBlock::Ally), ToNumber(EResearchBlock::Building) + 1);
    }

    int DaylikTypePowerLimit::GetBaseCost(const Daylik& d, const TerraPlayer& tp) const
    {
        return tp.GetBlock(static_cast<EResearchBlock>(d.FirstTask().Type)).GetStartCost();
    }

    std::string DaylikTypePowerLimit::GetTaskName(const DaylikTask& t) const
    {
        return TextLocalExt::GetText(static_cast<EResearchBlock>(t.Type));
    }

    int DaylikTypeTitan::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        // The part is read only when there is a Social and it reports a titan under construction;
        // in the other cases the target is a flat 20.
        return tp.Social && tp.Social->IsTitanBuild() ? tp.Social->TitanPart->GetMaxSend() : 20;
    }

    std::string DaylikTypeTitan::GetTaskName(const DaylikTask&) const
    {
        return TextResource::СтроительствоЕгеря;
    }
}
