/*
 * Answers lookups of craft quests, recipes, craft items and weapon targets. The bodies are markers
 * from base/NotBuilt.h: NOT_BUILT_VALUE where a function returns by value, and NOT_BUILT in
 * Quests, which returns a reference and so also needs an object to bind it to.
 */
#include "common/player/CraftData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::span<const std::string> QuestQuene()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const std::vector<std::string>> QuestLevel()
    {
        NOT_BUILT_VALUE;
    }

    std::span<const Ref<IEntity>> Items()
    {
        NOT_BUILT_VALUE;
    }

    const OrderedMap<std::string, QuestInfo>& Quests()
    {
        NOT_BUILT;
        // The map is static because the caller gets a reference; a local one would be gone by the
        // time the caller read it.
        static const OrderedMap<std::string, QuestInfo> none{};
        return none;
    }

    std::span<const WeaponCraftInfo> CraftWeaponTargets()
    {
        NOT_BUILT_VALUE;
    }

    int CalculateRewadrs(int baseCount, int characterLVL, int starsCount)
    {
        NOT_BUILT_VALUE;
    }

    std::string GetNextQuest(std::span<const std::string> existQuests, int lvl)
    {
        NOT_BUILT_VALUE;
    }

    std::string GetNextRec(std::string_view reciept, const OrderedMap<std::string, Ref<CraftResult>>& quests)
    {
        NOT_BUILT_VALUE;
    }

    int GetQuestPosition(std::string_view qname)
    {
        NOT_BUILT_VALUE;
    }

    Ref<IEntity> GetItemByName(std::string_view name)
    {
        NOT_BUILT_VALUE;
    }
}
