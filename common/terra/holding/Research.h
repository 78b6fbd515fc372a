#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "base/Result.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Common
{
    struct BuildingType;

    // How far a player has developed one form of a building kind.
    struct Research
    {
        int Up = 0;          // upgrade level, 0 to 9
        int Count = 0;       // buildings installed at this form
        int Melt = 0;        // at most 9
        int LastUpgrade = 0; // global second at which the running upgrade ends; 0: none

        FIELDS(Up, Count, Melt, LastUpgrade)

        bool CanMelt() const { return Melt < 9; }
        bool CanUpgrade() const;
        bool IsMaxUpgrade() const { return Up > 8; }
        bool IsUpgrading() const { return LastUpgrade > 0; }

        // The form has been built often enough to open the next one.
        bool CanNextForm(int form) const;
        float GetUpgradeTime() const; // seconds
        void CopyFrom(const Research& source) { *this = source; }
        std::string ToString() const;
    };

    // All forms of one building kind.
    struct ResearchLine
    {
        EBuilding Id = EBuilding::Landing;
        int SelectedForm = 0; // the form that the player builds
        std::vector<Ref<Research>> Forms;

        FIELDS(Id, SelectedForm, Forms)

        // A form's record; made when there is none yet.
        Ref<Research> GetForm(int form);
        Ref<Research> GetForm() { return GetForm(SelectedForm); }

        int GetOpenForm() const;
        Ref<Research> GetOpenResearch();

        // Only forms that are open can be selected; otherwise the reason why not.
        [[nodiscard]] std::optional<Failure> TrySelectForm(int form);

        // Takes over the other line's forms themselves, not copies.
        void CopyFrom(const ResearchLine& research);
        const BuildingType* GetBuildingType() const;
        std::string ToString() const;
    };

    // One form of a line, for lists.
    struct ResearchInfo
    {
        int Form = 0;
        EBuilding Id = EBuilding::Landing;
        Ref<Common::Research> Research;

        FIELDS(Form, Id, Research)
    };
}
