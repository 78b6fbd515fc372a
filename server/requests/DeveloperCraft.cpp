// What only developers may ask of the craft: all its quests, perks and armour parts.

#include "common/craft/BaseElementArmor.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/craft/RecipeBook.h"
#include "common/protocol/results/ListContainer.h"
#include "server/RequestTable.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        Outcome OpenAllQuests(Request& request)
        {
            auto& quests = request.Player().QuestReciepts;
            // The names are grouped by level, hence two loops. A name that the recipe book does
            // not know as a quest is passed over, so no entry is made that leads nowhere.
            for (const auto& level : CraftData::QuestLevel())
                for (const auto& name : level)
                    if (RecipeBook::Find<BaseQuestReciept>(name))
                        quests[name]; // not won yet, unless it was open before
            request.Send(EventCode::UpdateRecepts, quests);
            return Done;
        }

        // Adds the perks that the player lacks, compared by name, so a second run adds nothing.
        // The perks are shared with CraftData and not copied. The whole list is sent afterwards,
        // not just the new ones.
        Outcome GiveAllPerks(Request& request)
        {
            auto& owned = request.Player().NoneInventoryItems;
            for (const auto& item : CraftData::Items())
                if (std::dynamic_pointer_cast<BasePerk>(item) &&
                    std::ranges::none_of(owned, [&](const auto& one) { return one->Name == item->Name; }))
                    owned.push_back(item);
            request.Send(EventCode::UpdateRules, ListContainer<Ref<IEntity>>{owned});
            return Done;
        }

        // Unlike the perks, parts are not compared with what is owned, so each run adds another
        // full set. Every part is built from its name and sent in an event of its own;
        // emplace_back returns the element just added, which is what is sent.
        Outcome GiveAllArmorParts(Request& request)
        {
            auto& owned = request.Player().Craft->ArmorParts;
            for (const auto& item : CraftData::Items())
                if (std::dynamic_pointer_cast<BaseCraftPart>(item))
                    request.Send(EventCode::ArmorPart, owned.emplace_back(MakeRef<BaseElementArmor>(item->Name)));
            return Done;
        }
    }

    const Commands& CraftDeveloperCommands()
    {
        static const Commands commands = {
            {EServerCommand::AllReciepts, {EAsker::Player, &OpenAllQuests}},
            {EServerCommand::AllRules, {EAsker::Player, &GiveAllPerks}},
        };
        return commands;
    }

    void AddCraftDeveloperRequests(RequestTable& table)
    {
        // The same function also answers the command AllReciepts. The armour parts can be had
        // through their operation alone.
        table.Add<>(OperationCode::GetAllReciepts, EAsker::Developer, &OpenAllQuests);
        table.Add<>(OperationCode::AddAllArmorParts, EAsker::Developer, &GiveAllArmorParts);
    }
}
