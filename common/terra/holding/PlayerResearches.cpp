/*
 * Counts by building kind and form how many a player has installed, and lists the lines that a
 * league brings. Reading goes through GetResearchLine, which answers a detached line for an
 * unknown kind, so a lookup leaves Researchs as it is. Writing goes through AddInstallCount and
 * Set, which store a missing line.
 */
#include "common/terra/holding/PlayerResearches.h"

#include "common/player/MainConstants.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        Ref<ResearchLine> NewLine(EBuilding id)
        {
            auto line = MakeRef<ResearchLine>();
            line->Id = id;
            return line;
        }
    }

    Ref<ResearchLine> PlayerResearches::Find(EBuilding id) const
    {
        return CollectionsExtensions::Find(Researchs, [id](const auto& line) { return line->Id == id; });
    }

    Ref<ResearchLine> PlayerResearches::GetResearchLine(EBuilding id) const
    {
        const auto line = Find(id);
        return line ? line : NewLine(id);
    }

    std::vector<Ref<ResearchLine>> PlayerResearches::GetAllResearches(bool quickBuild, int league) const
    {
        std::vector<Ref<ResearchLine>> lines;
        // Defence lines come first. Among the upgrades just the first kind of a row is taken
        // unless quickBuild is set; a row brought by a higher league is left out.
        for (const auto group : {EBuildingGroup::Defence, EBuildingGroup::Upgrades})
            for (const auto& [broughtBy, kinds] : BuildingTypeData::Lines(group))
                for (const auto kind : kinds)
                    if (broughtBy <= league &&
                        (quickBuild || group == EBuildingGroup::Defence || kind == kinds.front()))
                        lines.push_back(GetResearchLine(kind));
        return lines;
    }

    std::vector<ResearchInfo> PlayerResearches::GetResearchInfos() const
    {
        std::vector<ResearchInfo> infos;
        for (const auto& line : Researchs)
            for (int form = 0; form < static_cast<int>(line->Forms.size()); ++form)
                infos.push_back({form, line->Id, line->Forms[static_cast<size_t>(form)]});
        return infos;
    }

    void PlayerResearches::AddInstallCount(const Building& building)
    {
        AddInstallCount(building.Id, building.Form, 1);
    }

    void PlayerResearches::AddInstallCount(EBuilding id, int form, int add)
    {
        auto line = Find(id);
        if (!line)
            line = Researchs.emplace_back(NewLine(id));
        line->GetForm(form)->Count += add;
    }

    void PlayerResearches::Set(const Ref<ResearchLine>& research)
    {
        // A known line stays the same object and takes over the values, so Refs held elsewhere see
        // them; an unknown one is stored as passed, shared with the caller.
        if (const auto line = Find(research->Id))
            line->CopyFrom(*research);
        else
            Researchs.push_back(research);
    }

    void PlayerResearches::UskorXpBuilding(EBuilding id)
    {
        const int form = GetResearchLine(id)->GetOpenForm();
        // Adds the whole count that the form needs, without deducting what is there already.
        AddInstallCount(id, form, MainConstants::BuildingsForLevelCount(form));
    }

    void PlayerResearches::SetForms(EBuilding building, int openForms)
    {
        constexpr int enough = 100;
        const auto line = NewLine(building);
        // With openForms 2, forms 0 and 1 get 100 and later ones are not filled in.
        for (int form = 0; form < openForms; ++form)
            line->GetForm(form)->Count = enough;
        Set(line);
    }
}
