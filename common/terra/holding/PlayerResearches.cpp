#include "common/terra/holding/PlayerResearches.h"

#include <algorithm>

#include "common/player/MainConstants.h"
#include "common/terra/buildings/Building.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int LastLeague = 4; // that brings buildings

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
        const auto add = [&](EBuilding first, int count, int step)
        {
            for (int i = 0; i < count; i += step)
                lines.push_back(GetResearchLine(static_cast<EBuilding>(ToNumber(first) + i)));
        };
        const int count = 2 * std::min(league, LastLeague) + 2;
        add(EBuilding::DTurret, count, 1);
        add(EBuilding::EcoAmplifier, count, quickBuild ? 1 : 2);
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
        if (const auto line = Find(research->Id))
            line->CopyFrom(*research);
        else
            Researchs.push_back(research);
    }

    void PlayerResearches::UskorXpBuilding(EBuilding id)
    {
        const int form = GetResearchLine(id)->GetOpenForm();
        AddInstallCount(id, form, MainConstants::BuildingsForLevelCount(form));
    }

    void PlayerResearches::SetForms(EBuilding building, int openForms)
    {
        constexpr int enough = 100;
        const auto line = NewLine(building);
        for (int form = 0; form < openForms; ++form)
            line->GetForm(form)->Count = enough;
        Set(line);
    }
}
