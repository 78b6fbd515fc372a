/*
 * Plain carriers for one list each: a struct wraps a single vector and names it in FIELDS, with no
 * methods and no checks, so no entries simply means an empty vector. Elements held through Ref get
 * by with the forward declarations below, and code that reads such an element has to include its
 * header itself. Elements held by value, such as packs, prices and bonuses, need their full types,
 * which is why those headers are included.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/equipment/modules/ElementItemResults.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/protocol/results/ElementPack.h"

namespace Trelvane::Common
{
    struct Achivement;
    struct BaseEquipment;
    struct Character;
    struct Lot;
    struct OrderItemResult;
    struct Task;

    // Lists that travel alone, each under a name of its own.

    struct AchivementListContainer
    {
        std::vector<Ref<Achivement>> Achivements;

        FIELDS(Achivements)
    };

    struct CharactersListContainer
    {
        std::vector<Ref<Character>> Characters;

        FIELDS(Characters)
    };

    struct CraftTopListContainer
    {
        std::vector<Ref<CraftTopListContainer>> TopList;

        FIELDS(TopList)
    };

    struct ElementPackListContainer
    {
        // The field bears the name of its element type, so the type is qualified to keep the two
        // apart.
        std::vector<Common::ElementPack> ElementPack;

        FIELDS(ElementPack)
    };

    struct ElementsPricesContainer
    {
        std::vector<ElementPriceItemResult> ElementPriceItemResults;

        FIELDS(ElementPriceItemResults)
    };

    struct FirstBonusesContainer
    {
        std::vector<EStartMapBonus> Bonuses;

        FIELDS(Bonuses)
    };

    struct InventoryListContainer
    {
        std::vector<Ref<BaseEquipment>> Equipments;

        FIELDS(Equipments)
    };

    struct LotsListContainer
    {
        std::vector<Ref<Lot>> Lots;

        FIELDS(Lots)
    };

    struct OrderListContainer
    {
        std::vector<Ref<OrderItemResult>> Items;

        FIELDS(Items)
    };

    struct SimpleListContainer
    {
        std::vector<std::string> List;

        FIELDS(List)
    };

    struct TaksListContainer
    {
        std::vector<Ref<Task>> List;

        FIELDS(List)
    };
}
