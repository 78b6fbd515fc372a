#pragma once

#include <string>

#include "client/heroes/items/ArmorItem.h"
#include "client/heroes/items/EquipmentShowController.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/BaseEquipment.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // The card of an item: a tile in the armoury's grid, and with all its numbers a row of its list.
    struct ItemInArmory : EquipmentShowController
    {
        static inline bool IsFullView = false;

        Required<Rectangle> Tile;
        Required<Object> ItemInfo, MeltRamka, markOnCraft;
        Required<Text> TileName, TileSharp, ItemCustomName, ItemName, ItemDesc, ItemFeatures, NoFreeSpace;
        Required<Text> TextMain, TextProk, TextSharp, TextAnomality, TextWeight;
        Required<Text> TextModuleCounts, TextCasin, TextCharges, Stars; // of an armour
        Required<Text> ModuleType, moduleInsertTo;                      // of a module
        Required<Image> lenta;                                          // the ribbon of a lot
        Required<Image> EnergyMark, ItemRarity, ArmorWeapon1, ArmorWeapon2, WeaponSmall;
        Required<Platform::Button> LockButton;

        FIELDS_AFTER(EquipmentShowController, Tile, ItemInfo, MeltRamka, markOnCraft, TileName, TileSharp,
                     ItemCustomName, ItemName, ItemDesc, ItemFeatures, NoFreeSpace, TextMain, TextProk, TextSharp,
                     TextAnomality, TextWeight, TextModuleCounts, TextCasin, TextCharges, Stars, ModuleType,
                     moduleInsertTo, lenta, EnergyMark, ItemRarity, ArmorWeapon1, ArmorWeapon2, WeaponSmall, LockButton)

        Client::ArmorItem ArmorItem;

        void Show(const Client::ArmorItem& item) override;
        void SetFullView();
        void SetLock();
        void PulseLock(); // why nothing can be done with it

        // What kind of armour or weapon it is, in three pictures.
        static void ShowIcos(const BaseEquipment& item, Image& first, Image& second, Image& size);

        // Durability, damage a second, or what a module adds.
        static std::string GetMainValue(const BaseEquipment& item);

        void OnWake() override;

    private:
        void ShowNumbers();
        void ShowArmor(const BaseArmor& armor);
        void ShowFullInventoy();
        void SwitchLock();
    };
}
