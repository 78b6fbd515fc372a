#pragma once

#include <vector>

#include "common/terra/holding/Research.h"
#include "common/terra/holding/ResearchBlock.h"

namespace Trelvane::Common
{
    struct Building;

    // What a player has researched on one map.
    struct PlayerResearches
    {
        std::vector<Ref<ResearchLine>> Researchs;
        ResearchBlock Block{EResearchBlock::Building};
        int CountUseZRelocator = 0;

        FIELDS(Researchs, Block, CountUseZRelocator)

        // The line of a kind; a new one, not kept, when there is none.
        Ref<ResearchLine> GetResearchLine(EBuilding id) const;
        Ref<Research> GetResearch(EBuilding building, int form) const
        {
            return GetResearchLine(building)->GetForm(form);
        }

        // The lines that a league shows; without quickBuild not the second variants of economy buildings.
        std::vector<Ref<ResearchLine>> GetAllResearches(bool quickBuild, int league) const;
        std::vector<ResearchInfo> GetResearchInfos() const;

        void AddInstallCount(const Building& building);
        void AddInstallCount(EBuilding id, int form, int add);
        void Set(const Ref<ResearchLine>& research);

        void UskorXpBuilding(EBuilding id); // completes the open form
        void SetForms(EBuilding building, int openForms);

        // How often the relocator was used before this time.
        int AddUseZRelocator() { return CountUseZRelocator++; }

    private:
        Ref<ResearchLine> Find(EBuilding id) const;
    };
}
