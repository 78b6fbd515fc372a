/*
 * Names the quests of the craft line, finds places in it and computes rewards. QuestLevel builds
 * the names once, on its first call, and GetNextQuest and GetQuestPosition walk them level by
 * level, so the order of that list is the order of the line. What a player has opened or won is
 * passed in by the caller and not kept here.
 */
#include "common/player/craft/CraftData.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/player/IEntity.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int Levels = 15;
        constexpr int QuestsInFirstLevel = 3;
    }

    std::span<const std::vector<std::string>> CraftData::QuestLevel()
    {
        static const auto levels = []
        {
            // Levels count from 0 and quests from 1, so the line runs from Quest0_1 to Quest14_15.
            std::vector<std::vector<std::string>> all(Levels);
            for (int level = 0; level < Levels; ++level)
                for (int i = 1; i <= (level == 0 ? QuestsInFirstLevel : QuestsInLevel); ++i)
                    all[static_cast<size_t>(level)].push_back(fmt::format("Quest{0}_{1}", level, i));
            return all;
        }();
        return levels;
    }

    std::span<const std::string> CraftData::QuestQuene()
    {
        static const auto quests = []
        {
            std::vector<std::string> first;
            for (const auto& level : QuestLevel())
                first.push_back(level.front());
            return first;
        }();
        return quests;
    }

    int CraftData::CalculateRewadrs(int baseCount, int characterLVL, int starsCount)
    {
        // The range check keeps the index inside the table; other star counts bring no bonus. A
        // base of 500 at level 4 with 2 stars: a tenth is 50, so 50 * 4 + 500 + 50 * 2 = 800.
        static constexpr float StarFactors[] = {0, 1, 2, 4};
        const float tenth = static_cast<float>(baseCount) / 10;
        const float bonus = MathExtensions::IsBetween(starsCount, 1, 3) ? tenth * StarFactors[starsCount] : 0;
        return MathExtensions::Round(tenth * static_cast<float>(characterLVL) + static_cast<float>(baseCount) + bonus);
    }

    std::string CraftData::GetNextQuest(std::span<const std::string> existQuests, int lvl)
    {
        // Starts from level 0 each time, so a quest missing lower down comes before those of
        // `lvl`. A negative level gives nothing.
        for (int level = 0; level <= std::min(lvl, LastPlayableLevel); ++level)
            for (const auto& quest : QuestLevel()[static_cast<size_t>(level)])
                if (std::ranges::find(existQuests, quest) == existQuests.end())
                    return quest;
        return {};
    }

    int CraftData::GetQuestPosition(std::string_view qname)
    {
        int start = 0;
        for (const auto& level : QuestLevel())
        {
            const auto quest = std::ranges::find(level, qname);
            if (quest != level.end())
                return start + static_cast<int>(quest - level.begin());
            // Adds a full level even after the first, which has only three quests: Quest0_3 is at
            // 2 and Quest1_1 at 15. Positions keep the order but are not a running count.
            start += QuestsInLevel;
        }
        return -1;
    }

    std::string CraftData::GetNextRec(std::string_view reciept, const OrderedMap<std::string, Ref<CraftResult>>& quests)
    {
        struct Quest
        {
            int Position;
            std::string_view Name;
            bool IsPlayed;
        };
        std::vector<Quest> line;
        for (const auto& [name, result] : quests)
            line.push_back({GetQuestPosition(name), name, result != nullptr});
        // Names outside the line have position -1 and come first, in the order of the map.
        std::ranges::stable_sort(line, {}, &Quest::Position);

        const auto current = std::ranges::find(line, reciept, &Quest::Name);
        if (current == line.end())
            return {};
        const auto isNext = [reciept](const Quest& quest) { return !quest.IsPlayed && quest.Name != reciept; };
        auto next = std::find_if(current, line.end(), isNext);
        // Nothing is open from here on, so the search goes round to the start. It ends at
        // `current`, and as isNext rejects the recipe itself, `next == current` can only mean that
        // neither search found one.
        if (next == line.end())
            next = std::find_if(line.begin(), current, isNext);
        if (next == current)
            next = current + 1; // all others are played
        return next == line.end() ? std::string() : std::string(next->Name);
    }

    Ref<IEntity> CraftData::GetItemByName(std::string_view name)
    {
        const auto items = Items();
        const auto item =
            std::ranges::find(items, name, [](const Ref<IEntity>& entity) -> std::string_view { return entity->Name; });
        // This is the shared object of the list, so whoever wants to change it has to copy it
        // first, as GivePrize does with a perk.
        return item == items.end() ? nullptr : *item;
    }
}
