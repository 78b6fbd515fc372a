#pragma once

#include "common/craft/CraftSpellTypes.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace Trelvane::Platform
{
    struct Touch;
}

namespace Trelvane::Client
{
    // The perks of a quest, in a column that folds away. Each is named once at the start, and flashes when it is used.
    struct CraftPerksPanel : Component
    {
        Required<Object> Rows;
        Required<Button> PerkInfPref;
        Required<Object> ArrowPref;
        FIELDS_AFTER(Component, Rows, PerkInfPref, ArrowPref)
        OPERATIONS(&CraftPerksPanel::OnClickOpenLeftPerks)

        void Init(const std::vector<std::string>& perks);
        void OpenLeftPerks(bool open);
        void OnClickOpenLeftPerks();

        static std::string GetPerkText(std::string_view perkName);

    private:
        struct Row
        {
            std::string Perk, Sprite;
            Link<Image> Picture;
        };

        Routine ShowArrowsPerk();
        Routine RemoveArrows();
        void UncoverTouched(const Touch& touch);
        void OnActionTriggeredPerkList(CraftActionTypes action);

        std::vector<Row> perksImages_;
        std::vector<Link<Object>> arrowsForPerk_; // the hints, while they are shown
    };
}
