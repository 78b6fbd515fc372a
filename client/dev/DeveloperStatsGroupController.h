#pragma once

#include <array>
#include <vector>

#include "platform/interface/Text.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Client
{
    // One characteristic of the hero.
    struct DeveloperStatLine : Component
    {
        Required<TextInput> Value, SkillValue, SkillPercent;
        Required<Text> MaxSkillPercent; // that his classes allow

        FIELDS_AFTER(Component, Value, SkillValue, SkillPercent, MaxSkillPercent)
    };

    // Reads and rewrites the current hero as this device knows him: he is read when the window opens and changed when
    // it closes.
    struct DeveloperStatsGroupController : Component
    {
        static constexpr std::array LevelExperience{0,    1000, 1250, 1563, 1953,  2441,  3052,  3815,
                                                    4768, 5960, 7451, 9313, 11642, 14552, 18190, 22737};

        Required<TextInput> Level, CraftExperience;
        std::vector<Required<DeveloperStatLine>> Lines; // in the order of the characteristics

        FIELDS_AFTER(Component, Level, CraftExperience, Lines)
        OPERATIONS(&DeveloperStatsGroupController::TakeAllItems)

        void TakeAllItems(); // of the craft's catalogue

        void OnEnable() override;
        void OnDisable() override;

    private:
        std::vector<int> HighestPercents() const;
    };
}
