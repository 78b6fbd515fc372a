/*
 * Builds the quests of the story's chapters from a fixed table and maps chapter kinds to ordinary
 * ones. GenerateMissionQuest finds the row of a kind, has its function make new prizes, puts them
 * into a locked box and wraps that in a quest with a single task. T7CaptureTerra is then adjusted,
 * as its prizes are a choice and its subject is a place. Kinds without a row give null, so callers
 * must check the result.
 */
#include "common/quests/dayliks/DaylikTypeChapter.h"

#include <algorithm>

#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikTypeData.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    ETask DaylikTypeChapter::GetSuperId(ETask id)
    {
        // Several chapter kinds may share one ordinary kind, so the mapping cannot be reversed. A
        // kind that is not listed comes back unchanged, which lets callers pass ordinary ids as
        // well.
        switch (id)
        {
        case ETask::T7CaptureTerra: return ETask::CaptureTerra;
        case ETask::T9Harvest:
        case ETask::T12Defence:
        case ETask::T12DefenceBuild:
        case ETask::T13Energy: return ETask::Building;
        case ETask::T10HelpToCitizen: return ETask::Collection;
        case ETask::T10KillMobs: return ETask::KillMobs;
        case ETask::T10Gold: return ETask::Currency;
        case ETask::T16Boss: return ETask::KillBoss;
        default: return id;
        }
    }

    namespace
    {
        using Prizes = std::vector<VictoryPrize>;

        VictoryPrize Weapon(EWeapon weapon)
        {
            return {BaseWeaponTypes::Type(weapon)->ToWeapon(ERarety::Regular, -1), 1};
        }

        VictoryPrize Special(EModuleType type)
        {
            // Only the pointer is const; the module itself is still changed before it goes into
            // the prize.
            const auto module = BaseModuleTypes::Type(type)->ToModule(ERarety::Regular, 0);
            module->Oskvernitj();
            return {module, 1};
        }

        VictoryPrize HandsModule()
        {
            auto prize = Special(EModuleType::Indloder);
            // The cast is unchecked and holds because Special has just put a module there. Both
            // pointers share one object, so setting InsertTo changes the prize that is returned.
            std::static_pointer_cast<BaseModule>(prize.Item)->InsertTo = EModuleInsertTo::Hands;
            return prize;
        }

        VictoryPrize RandomModule(ERarety group)
        {
            return {BaseModuleType::GenerateModule(group, ERarety::Regular, ERarety::Regular), 1};
        }

        struct Mission
        {
            ETask Id;
            // Becomes the Type of the task, so its meaning follows the kind: a building, a mob or
            // a plain number.
            int Subject;
            // A count of 0, as for T6Weapon, makes a task that is completed from the start, since
            // 0 >= 0.
            int Count;
            // A function and not a list, so that each quest gets items of its own; ready-made
            // prizes in the table would be shared between quests and changed by them. The lambdas
            // must stay without captures to convert to this pointer.
            Prizes (*GetPrizes)();
        };

        // clang-format off
        const Mission Missions[] = {
            {ETask::T3HealBox,      0,                                     7, [] { return Prizes{{ECurrency::Keys, 3}}; }},
            {ETask::T4Mobs,         300,                                   3, [] { return Prizes{{ECurrency::Keys, 2}}; }},
            {ETask::T5Craft,        0,                                     1, [] { return Prizes{HandsModule()}; }},
            {ETask::T6Weapon,       0,                                     0, [] { return Prizes{}; }},
            {ETask::T7CaptureTerra, 1,                                     1, [] { return Prizes{
                Weapon(EWeapon::Gladiator), Weapon(EWeapon::AggregatorDagger), Weapon(EWeapon::Voidshield), Weapon(EWeapon::Pointer)}; }},
            {ETask::T8Brutos,       0,                                     1, [] { return Prizes{Special(EModuleType::GapNeedle)}; }},
            {ETask::T9Harvest,      ToNumber(EBuilding::TacticHarvester),  1, [] { return Prizes{RandomModule(ERarety::Regular)}; }},
            {ETask::T10Loyalists,   0,                                    10, [] { return Prizes{Special(EModuleType::EtherealCharger)}; }},
            {ETask::T11Radar,       500,                                   1, [] { return Prizes{Special(EModuleType::ElasticMembranes)}; }},
            {ETask::T12Defence,     ToNumber(EBuilding::DTurret),         10, [] { return Prizes{Special(EModuleType::Flamer)}; }},
            {ETask::T13Energy,      ToNumber(EBuilding::EcoAmplifier),     5, [] { return Prizes{Special(EModuleType::CargoConverter)}; }},
            {ETask::T14Refugees,    0,                                     1, [] { return Prizes{Special(EModuleType::HybolticArmlet)}; }},
            {ETask::T15Outpost,     9,                                     5, [] { return Prizes{Special(EModuleType::KineticCatcher)}; }},
            {ETask::T16Boss,        ToNumber(EMob::BossCyborg),            1, [] { return Prizes{RandomModule(ERarety::Rare)}; }},
        };
        // clang-format on

        void Select(Lootbox& box, EPrizeSelection selection)
        {
            for (auto& prize : box.Items)
                prize.Selected = selection;
        }
    }

    Ref<Daylik> DaylikTypeChapter::GenerateMissionQuest(ETask id, EMob giver)
    {
        // The first row with the id wins, so a second row for the same kind would never be
        // reached.
        const auto mission = std::ranges::find(Missions, id, &Mission::Id);
        if (mission == std::end(Missions))
            return nullptr;

        auto box = MakeRef<Lootbox>();
        box->Task = id;
        box->Type = ELootboxType::Mission;
        box->Giver = giver;
        box->Items = mission->GetPrizes();
        // Marks only the prizes already in the box, so it has to follow the filling of Items.
        Select(*box, EPrizeSelection::Blocked);
        box->SetAPToItemsCost();
        // Gives a box that has no worth of its own, such as one without prizes, a FarmedCP of 100;
        // a value of 1 or more stays.
        if (box->FarmedCP < 1)
            box->FarmedCP = 100;

        auto quest = MakeRef<Daylik>(id, EDuration::Mission);
        quest->SetType(DaylikTypeData::Type(id));
        quest->Giver = giver;
        // Current and Add are not named and so keep their default of 0.
        quest->Tasks = {{.Type = mission->Subject, .Count = mission->Count}};
        // The quest shares this box, so the changes made through it below still reach the quest.
        quest->Loot = box;

        if (id == ETask::T7CaptureTerra) // one of the weapons, of the player's choice, for a certain terra
        {
            // Only one weapon will be taken, so the box is worth the dearest and not the sum:
            // costs of 300, 500 and 400 give 500. The reset to 0 matters, as the earlier value
            // would otherwise win the comparison. The qualified call takes the cost as AnyItem
            // defines it, whatever VictoryPrize may define itself.
            box->FarmedCP = 0;
            for (const auto& prize : box->Items)
                box->FarmedCP = std::max(box->FarmedCP, prize.AnyItem::GetCost());
            // Replaces the number from the table with the id of a map position, the form in which
            // a terra is stored in a task.
            quest->FirstTask().Type = MapPos(0, 1).GetIntIdFromPos();
            // Lifts the Blocked mark set above, which would otherwise keep the player from
            // choosing.
            Select(*box, EPrizeSelection::No);
        }
        return quest;
    }
}
