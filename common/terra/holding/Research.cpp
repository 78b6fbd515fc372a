/*
 * Works out how far the forms of a building kind are developed: which form is open, whether an
 * upgrade may start and how long it takes. The open form is counted afresh from the records at
 * each call instead of being stored, and records are made on demand by GetForm.
 */
#include "common/terra/holding/Research.h"

#include <cmath>

#include <fmt/format.h>

#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    bool Research::CanUpgrade() const
    {
        // The end second has to lie before now, so a running upgrade blocks the next one, even in
        // the very second in which it ends.
        return !IsMaxUpgrade() && LastUpgrade < Times::Now;
    }

    bool Research::CanNextForm(int form) const
    {
        return Count >= MainConstants::BuildingsForLevelCount(form);
    }

    float Research::GetUpgradeTime() const
    {
        // Doubles with each level: at Up 3 it is 8 times the base.
        return std::ldexp(static_cast<float>(Times::BuildingUpgrade1Seconds), Up);
    }

    std::string Research::ToString() const
    {
        return fmt::format("Count={0}, Melt={1}, Up={2}, LastUp={3}", Count, Melt, Up,
                           LastUpgrade == 0 ? -1 : Times::GlobalSecondsFromNow(LastUpgrade));
    }

    Ref<Research> ResearchLine::GetForm(int form)
    {
        // Fills the gap up to the form, so that a record's index remains its form number.
        while (static_cast<int>(Forms.size()) <= form)
            Forms.push_back(MakeRef<Research>());
        return Forms.at(static_cast<size_t>(form));
    }

    int ResearchLine::GetOpenForm() const
    {
        int form = 0;
        for (const auto& research : Forms)
        {
            // Stops at the first form short of buildings. When the last record qualifies too, the
            // result is one past it, a form without a record.
            if (!research->CanNextForm(form))
                break;
            ++form;
        }
        return form;
    }

    Ref<Research> ResearchLine::GetOpenResearch()
    {
        const auto open = static_cast<size_t>(GetOpenForm());
        return open < Forms.size() ? Forms[open] : GetForm(0);
    }

    std::optional<Failure> ResearchLine::TrySelectForm(int form)
    {
        if (form < 0 || form > GetOpenForm())
            return Failure{fmt::format("TrySelectForm {0}, opened={1}", form, GetOpenForm())};
        SelectedForm = form;
        return std::nullopt;
    }

    void ResearchLine::CopyFrom(const ResearchLine& research)
    {
        SelectedForm = research.SelectedForm;
        Forms = research.Forms;
    }

    const BuildingType* ResearchLine::GetBuildingType() const
    {
        return BuildingTypeData::Type(Id);
    }

    std::string ResearchLine::ToString() const
    {
        std::vector<std::string> forms;
        for (const auto& form : Forms)
            forms.push_back(form->ToString());
        return fmt::format("{0}: {1}", NameOf(Id), StringExtensions::ToStringJoin(forms, ", "));
    }
}
