#pragma once

#include "common/craft/Position.h"
#include "common/equipment/EArmorType.h"
#include "platform/interface/Rectangle.h"
#include "roads/HeroRoad.h"

namespace Trelvane::Roads
{
    // The ways into the craft, and what a hand does on its board.
    class ForgeRoad : public HeroRoad
    {
    protected:
        using Cell = Common::Position;

        static void GivePerks(Common::Player& player, std::initializer_list<const char*> names);
        static void GiveElements(Common::PlayerInventory& inventory, const std::string& id, int count);
        static void OpenQuests(Common::Player& player, int chapter, int first); // all before are won

        static std::string GiveScheme(Common::Player& player, Common::PlayerInventory& inventory,
                                      Common::EArmorType type = Common::EArmorType::Light,
                                      Common::ERarety rarity = Common::ERarety::Rare); // its id

        static void OpenCraft(ScriptedPlayer& player); // by the lobby, on the page of the quests
        static void ChooseArmor(ScriptedPlayer& player, const std::string& recipe,
                                std::initializer_list<const char*> elements, std::initializer_list<const char*> perks);
        static size_t CountSavedBoards(); // on the page of the armours
        static void TakeSavedBoard(ScriptedPlayer& player);
        static void ChooseScheme(ScriptedPlayer& player, const std::string& id);
        static void Melt(ScriptedPlayer& player);          // once
        static void FinishMelting(ScriptedPlayer& player); // with the middle furnace
        static void AwaitMenu(ScriptedPlayer& player);
        static void AwaitBoard(ScriptedPlayer& player,
                               const std::string& recipe); // until it can be played, or a tip talks

        static void Place(ScriptedPlayer& player, Cell at); // by a tap, where there is one kind of element
        static void Move(ScriptedPlayer& player, Cell from, Cell to);
        static void DragOnto(ScriptedPlayer& player, const std::string& widget, Platform::Component& within,
                             Platform::Vector2 place);
    };
}
