#pragma once

#include <string>
#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct SmallUiTyp;

    // Marks a part of a page that has a tip. While the advisor speaks, a label beside it offers that tip.
    struct HelpTag : Component
    {
        static inline std::vector<Link<HelpTag>> ActiveHelpTags; // in the order in which they were switched on

        std::string Tip;        // its key
        Vector2 Beside{20, 0};  // from its upper left corner to the label, which must leave free what it tells of
        Link<SmallUiTyp> UiTip; // made when it is first shown

        FIELDS_AFTER(Component, Tip, Beside)

        void Show(const SmallUiTyp& pattern, Object& root);
        void Place(Object& root); // its part may have been scrolled or pushed away
        void Hide();

        void OnEnable() override { ActiveHelpTags.push_back(this); }
        void OnDisable() override;
    };
}
