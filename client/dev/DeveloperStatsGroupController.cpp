/*
 * Lets a developer edit the current hero through text fields. OnEnable copies him into the fields,
 * and OnDisable writes back the level, the craft experience and the skill percents; the other two
 * fields of a line are not read back. Both need a loaded character and do nothing without one.
 * TakeAllItems works apart from this cycle and adds the craft catalogue to the player's items at
 * once.
 */
#include "client/dev/DeveloperStatsGroupController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/flow/CraftCommon.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/ECharacteristic.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/player/IEntity.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/player/heroes/Character.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Client
{
    RECORDS(DeveloperStatLine, DeveloperStatsGroupController)

    namespace
    {
        constexpr int FirstClassStrength = 25;
        // Indexed by the tier of a class: 0 and 1 allow 18, 2 allows 36 and 3 allows 54.
        constexpr std::array HighestByTier{18, 18, 36, 54};

        int NumberIn(const TextInput& field)
        {
            // Blank or unreadable text counts as 0.
            return MathExtensions::TryParseToInt(field.Content(), 0);
        }

        // He keeps his first class alone, which gives him its strength.
        void Reset(Character& hero)
        {
            // Resizing just when there is more than one class leaves a hero without classes as he
            // is.
            if (hero.Classes.size() > 1)
                hero.Classes.resize(1);
            for (auto* characteristic : hero.Characteristics->GetPrimaryCharacteristics())
                characteristic->Strenght = characteristic->Percent = 0;
            if (hero.Classes.empty())
                return;
            const auto& first = PlayerClassCollection::GetData(hero.Classes.front());
            // Added after the zeroing above, so the characteristic of the first class ends at
            // exactly 25.
            hero.Characteristics->GetCharacteristic(first.Characteristic).Strenght += FirstClassStrength;
        }
    }

    std::vector<int> DeveloperStatsGroupController::HighestPercents() const
    {
        // Every line starts at the lowest limit, and classes can only raise it.
        std::vector<int> highest(Lines.size(), HighestByTier[0]);
        for (const auto kind : PlayerModel::I->Character->Classes)
        {
            const auto& known = PlayerClassCollection::GetData(kind);
            const auto line = static_cast<size_t>(known.Characteristic); // of none: beyond the end
            if (line < highest.size())
                highest[line] =
                    std::max(highest[line], HighestByTier.at(static_cast<size_t>(std::clamp(known.Tier, 0, 3))));
        }
        return highest;
    }

    void DeveloperStatsGroupController::OnEnable()
    {
        if (!PlayerModel::I || !PlayerModel::I->Character)
            return;
        auto& hero = *PlayerModel::I->Character;
        Level->SetContent(std::to_string(hero.Level));
        // Left blank so that closing the window without typing here grants nothing.
        CraftExperience->SetContent("");
        const auto highest = HighestPercents();
        for (size_t i = 0; i < Lines.size(); ++i)
        {
            const auto& shown = hero.Characteristics->GetCharacteristic(static_cast<ECharacteristic>(i));
            Lines[i]->Value->SetContent(std::to_string(shown.Value()));
            Lines[i]->SkillValue->SetContent(std::to_string(shown.FullStrenght()));
            Lines[i]->SkillPercent->SetContent(std::to_string(shown.Percent));
            Lines[i]->MaxSkillPercent->Content = std::to_string(highest[i]);
        }
    }

    void DeveloperStatsGroupController::OnDisable()
    {
        if (!PlayerModel::I || !PlayerModel::I->Character)
            return;
        if (const int experience = NumberIn(*CraftExperience); experience > 0)
            CraftCommon::SaveCraftExpirience(experience);

        auto& hero = *PlayerModel::I->Character;
        // The table has 16 entries, so the highest level that can be set is 15.
        const int most = static_cast<int>(LevelExperience.size()) - 1;
        // A hero of level 20 whose field still says 20 is left alone, and so is his experience. If
        // 40 is typed instead, he is clamped to level 15 with 22737 experience.
        if (const int wanted = NumberIn(*Level); wanted <= most || wanted != hero.Level) // heroes rise above the table
        {
            const int level = std::clamp(wanted, 0, most);
            // A new level starts him afresh, while an unchanged one keeps his classes and
            // strengths.
            if (level != hero.Level)
                Reset(hero);
            hero.Experience = LevelExperience.at(static_cast<size_t>(level));
            hero.Level = level;
        }
        // Has to come after the reset, which would otherwise set the typed percents to 0.
        for (size_t i = 0; i < Lines.size(); ++i)
            hero.Characteristics->GetCharacteristic(static_cast<ECharacteristic>(i))
                .SetSkillPercent(NumberIn(*Lines[i]->SkillPercent));
    }

    void DeveloperStatsGroupController::TakeAllItems()
    {
        auto& owned = PlayerModel::I->Player->NoneInventoryItems;
        // Items are matched by name, and each addition is seen by the next test, so a name that
        // the catalogue repeats is added once.
        for (const auto& item : CraftData::Items())
            if (std::ranges::none_of(owned, [&item](const auto& one) { return one->Name == item->Name; }))
                owned.push_back(item);
        ServerController::Game->SendGetAllQuest();
    }
}
