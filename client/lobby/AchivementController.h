#pragma once

#include <string>
#include <vector>

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct AchivementType;
}

namespace Trelvane::Client
{
    // One achievement in the list. A tap turns the row over: there it tells of the start bonus that it opens.
    struct AchivementController : Component
    {
        Link<Image> IcoAchivement;
        Link<Object> Front; // what follows, but for the description
        Link<Text> NameAchivement, ProgressLevelAchivement;
        Link<Image> LevelProgressBar;
        std::vector<Link<Object>> Stars;
        Link<Text> DescriptionBonus;
        bool OpenDesc = false;

        FIELDS_AFTER(Component, IcoAchivement, Front, NameAchivement, ProgressLevelAchivement, LevelProgressBar, Stars,
                     DescriptionBonus)
        OPERATIONS(&AchivementController::OpenDescriptionBonus)

        void Show(const AchivementType& achivementType);
        void OpenDescriptionBonus(); // or closes it; one row at a time is open
        void Close() { Turn(false); }

        static float GetProgressLevel(int maxLevel, int count); // the bar begins well filled

    private:
        void Turn(bool isOpen);
    };
}
