/*
 * Defines the members of PlayerResearches, with NOT_BUILT for the void methods and NOT_BUILT_VALUE
 * for the rest. Lookups and lists are const, and the void methods, which take a building, a line
 * or an id, need a modifiable object.
 */
#include "common/terra/PlayerResearches.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    Ref<ResearchLine> PlayerResearches::GetResearchLine(EBuilding id) const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<Ref<ResearchLine>> PlayerResearches::GetAllResearches(bool quickBuild, int league) const
    {
        NOT_BUILT_VALUE;
    }

    std::vector<ResearchInfo> PlayerResearches::GetResearchInfos() const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerResearches::AddInstallCount(const Building& building)
    {
        NOT_BUILT;
    }

    // The id, form and amount are given one by one here, while the overload above takes a Building
    // and no amount. Form and add are both int, so swapping them compiles.
    void PlayerResearches::AddInstallCount(EBuilding id, int form, int add)
    {
        NOT_BUILT;
    }

    void PlayerResearches::Set(const Ref<ResearchLine>& research)
    {
        NOT_BUILT;
    }

    void PlayerResearches::UskorXpBuilding(EBuilding id)
    {
        NOT_BUILT;
    }

    void PlayerResearches::SetForms(EBuilding building, int openForms)
    {
        NOT_BUILT;
    }

    Ref<ResearchLine> PlayerResearches::Find(EBuilding id) const
    {
        NOT_BUILT_VALUE;
    }
}
