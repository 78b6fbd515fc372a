/*
 * Defines the members of Research, which stands for a single form, and of ResearchLine, which
 * gives out such forms by number as Ref. The bodies are the macros of base/NotBuilt.h, NOT_BUILT
 * only in the void CopyFrom.
 */
#include "common/terra/Research.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool Research::CanUpgrade() const
    {
        NOT_BUILT_VALUE;
    }

    bool Research::CanNextForm(int form) const
    {
        NOT_BUILT_VALUE;
    }

    float Research::GetUpgradeTime() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Research::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Research> ResearchLine::GetForm(int form)
    {
        NOT_BUILT_VALUE;
    }

    int ResearchLine::GetOpenForm() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Research> ResearchLine::GetOpenResearch()
    {
        NOT_BUILT_VALUE;
    }

    // A refusal can come back as a Failure value, so the caller should look at the optional and
    // not take the selection for granted.
    std::optional<Failure> ResearchLine::TrySelectForm(int form)
    {
        NOT_BUILT_VALUE;
    }

    void ResearchLine::CopyFrom(const ResearchLine& research)
    {
        NOT_BUILT;
    }

    // This is a raw pointer, unlike the Ref results above: it can be null and does not keep the
    // building type alive.
    const BuildingType* ResearchLine::GetBuildingType() const
    {
        NOT_BUILT_VALUE;
    }

    std::string ResearchLine::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
