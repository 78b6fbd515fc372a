/*
 * Runs the quest line for a player: opens quests, finds the chain that is due and settles a win.
 * The state is player.QuestReciepts: a missing name is a quest not yet open, a null result one
 * that is open but not won, and any other result a won one with its best stars. OpenNextChain adds
 * the null entries and Win replaces them; HasWonAll and GetDueChain only read.
 */
#include "common/player/craft/QuestLine.h"

#include "common/craft/BaseElementArmor.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/CraftCommon.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/craft/RecipeBook.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common::QuestLine
{
    namespace
    {
        // The order matters: for the first chain GivePrize uses the quest's place as the index, so
        // place 0 gives Coins, 1 Keys and 2 Crystals. ChainLength must not exceed the number of
        // rows.
        constexpr Resource Resources[] = {
            {"Coins", ECurrency::Gold, 500}, {"Keys", ECurrency::Keys, 1}, {"Crystals", ECurrency::Crystal, 10}};

        // Needs result.Stars to be set, as the amount depends on it. Crystals at hero level 5 with
        // 2 stars: 1 * 5 + 10 + 1 * 2 = 17.
        void GiveResource(Player& player, Character& hero, const Resource& resource, CraftResult& result)
        {
            const auto prize = MakeRef<BaseItem>();
            result.Prize = prize->Name = resource.Name;
            player.AddMoney(resource.Currency, CraftData::CalculateRewadrs(resource.Base, hero.Level, result.Stars),
                            ECurrencySource::Craft);
            hero.CurrentShieldProgress.ReciveItem(prize);
        }

        void GivePrize(Player& player, Character& hero, const BaseQuestReciept& quest, CraftResult& result)
        {
            // The first chain brings one of each beside its rules. The first two fill a wing of a new shield: its prize
            // is the weapon for which the story leads a newcomer to the forge.
            if (const int place = CraftData::GetQuestPosition(quest.Name); place >= 0 && place < ChainLength)
                GiveResource(player, hero, Resources[place], result);

            // Only the first reward counts. Without one, or with a name that is not among the
            // items, this is null, both casts below fail and a resource is drawn.
            const auto item = quest.RewardItems.empty() ? nullptr : CraftData::GetItemByName(quest.RewardItems.front());
            if (const auto perk = std::dynamic_pointer_cast<BasePerk>(item))
            {
                // A copy, since the perk found is the shared one. The player keeps one per name,
                // but the shield progress receives it each time.
                const auto own = MakeRef<BasePerk>(*perk);
                if (!std::ranges::count(player.NoneInventoryItems, perk->Name, [](const auto& it) { return it->Name; }))
                    player.NoneInventoryItems.push_back(own);
                hero.CurrentShieldProgress.ReciveItem(own);
            }
            else if (std::dynamic_pointer_cast<BaseCraftPart>(item))
                result._idParts = player.Craft->ArmorParts.emplace_back(MakeRef<BaseElementArmor>(item->Name))->_id;
            else
                GiveResource(player, hero, Resources[MathExtensions::Rnd.Next(std::ssize(Resources))], result);
        }
    }

    const Resource* FindResource(std::string_view prize)
    {
        const auto found = std::ranges::find(Resources, prize, &Resource::Name);
        return found == std::end(Resources) ? nullptr : found;
    }

    // Indexing the map is enough to open a quest, as it adds an entry with a null result. The
    // level limits only where the chain starts; the rest follows NextQuest until the book finds no
    // recipe, so recipes must not lead round in a circle.
    bool OpenNextChain(Player& player, int level)
    {
        std::vector<std::string> open;
        for (const auto& [name, result] : player.QuestReciepts)
            open.push_back(name);
        // The first chain is known without the book, which a server reads only when somebody crafts.
        if (open.empty())
            for (const auto& name : CraftData::QuestLevel().front())
                player.QuestReciepts[name];
        else
            for (auto quest = RecipeBook::Find<BaseQuestReciept>(CraftData::GetNextQuest(open, level)); quest;
                 quest = RecipeBook::Find<BaseQuestReciept>(quest->NextQuest))
                player.QuestReciepts[quest->Name];
        return player.QuestReciepts.size() > open.size();
    }

    bool HasWonAll(const Player& player)
    {
        // Also true while no quest is open at all.
        return std::ranges::all_of(player.QuestReciepts, [](const auto& entry) { return entry.second != nullptr; });
    }

    std::string GetDueChain(const Player& player)
    {
        // The first open quest without a result decides, and the answer is the last quest of its
        // chain. With chains of three, index 4 gives 4 - 1 + 3 = 6, less one: index 5. The minimum
        // keeps a chain that the level cuts short inside the level.
        for (const auto& level : CraftData::QuestLevel())
            for (size_t i = 0; i < level.size(); ++i)
                if (const auto* result = player.QuestReciepts.TryGet(level[i]); result && !*result)
                    return level[std::min(i - i % ChainLength + ChainLength, level.size()) - 1];
        return {};
    }

    int StarsFor(const std::string& quest, int hammers)
    {
        const auto* marks = CraftData::Quests().TryGet(quest);
        // Anything under the second mark earns one star, as does a quest without marks. With 4, 5,
        // 6 a result of 5 earns two.
        return !marks ? 1 : hammers >= marks->ThreeStar ? 3 : hammers >= marks->TwoStar ? 2 : 1;
    }

    int ExperienceFor(const BasePuzzleReciept& puzzle)
    {
        switch (puzzle.diffOnLvL)
        {
        case EPuzzleDiffOnLvL::Null: return 10;
        case EPuzzleDiffOnLvL::Minimum: return 15;
        case EPuzzleDiffOnLvL::Medium: return 20;
        case EPuzzleDiffOnLvL::Maximum: return 30;
        }
        return 0;
    }

    CraftResult Win(Player& player, Character& hero, const BaseQuestReciept& quest, int hammers)
    {
        const int place = CraftData::GetQuestPosition(quest.Name) % ChainLength + 1;
        const auto experienceOf = [&](int stars)
        { return CraftCommon::CalculateQuestExperience(stars, quest.RequiredLevel, place); };

        CraftResult result;
        result.Status = ToNumber(RecieptStatus::IsFinish);
        result.Stars = StarsFor(quest.Name, hammers);
        auto& best = player.QuestReciepts[quest.Name];
        // Pays only the rise over the best win so far, so it has to come before best->Stars is
        // raised. A replay with equal stars pays 0, and the maximum keeps a worse one from taking
        // experience away.
        result.Experience = std::max(0, experienceOf(result.Stars) - experienceOf(best ? best->Stars : 0));
        if (best)
            best->Stars = std::max(best->Stars, result.Stars);
        else
        {
            GivePrize(player, hero, quest, result);
            // Stored after GivePrize, so that the prize and the part's id are kept with it. A
            // replay raises the stars alone and brings no prize.
            best = MakeRef<CraftResult>(result);
        }
        player.Craft->LastQuest = quest.Name;
        // Counts replays too.
        ++player.Skill->WinsInCraft;
        return result;
    }
}
