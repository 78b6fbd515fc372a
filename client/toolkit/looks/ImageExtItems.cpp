/*
 * Finds the pictures, backgrounds and rarity frames of equipment, elements, recipes, collections
 * and prizes. Items arrive in three ways: as a concrete type, as a bare IEntity whose class is
 * found by casting, or as an AnyItem whose Type says which getter holds the content. The last two
 * end in the overloads for concrete types, where the resource path is put together. A lookup that
 * doesn't fit yields null, and the overload that is told the item type also logs the reason.
 */
#include <stdexcept>

#include <fmt/format.h>

#include "client/core/start/DataLoader.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/craft/BaseReciept.h"
#include "common/craft/EStat.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/shop/EShopItem.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/PlayerSlots.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        // Shared by both ways of drawing an armor, PictureOf and GetSprite(const IEntity*), so
        // that they show the same stage.
        constexpr int FinishedArmor = 3; // the last stage of its craft

        // Gives the rarity as digits for the end of a path: a weapon named Axe whose rarity has
        // the number 2 is looked up as Base/Weapons/Axe2. Renumbering ERarety would therefore
        // shift the pictures of weapons and modules.
        std::string RarityNumber(ERarety e)
        {
            return std::to_string(ToNumber(e));
        }

        // Both values come from one color choice, so the folder and the frame inside it can't
        // drift apart.
        struct RarityAnimation
        {
            std::string Folder;
            std::string FirstFrame;
        };

        RarityAnimation AnimationOf(ERarety e)
        {
            const std::string folder = "UI/Animations/ItemsRarity/armory_bg";
            const std::string color = e == ERarety::Rare     ? "_blue"
                                      : e == ERarety::Epic   ? "_orange"
                                      : e == ERarety::Legend ? "_violet"
                                                             : "";
            // The color goes into the folder and again into the frame. Rare gives the folder
            // armory_bg_blue_half with the frame armory_bg_blue_00000 in it; a rarity without a
            // color gives armory_bg_half with armory_bg_00000.
            const auto whole = folder + color + "_half";
            return {whole, whole + "/armory_bg" + color + "_00000"};
        }

        // Casts to a reference, so an item of another class throws std::bad_cast instead of giving
        // a null pointer. Null is tested first because dereferencing it for the cast would be
        // undefined. Both exceptions derive from std::exception, which is what
        // GetSprite(EItemType, const IEntity*) catches.
        template <class T>
        const T& As(const IEntity* item)
        {
            if (!item)
                throw std::invalid_argument("there is no item");
            return dynamic_cast<const T&>(*item);
        }

        // Trusts the given type and demands that the item match it: EItemType::Module with a
        // weapon throws. The four weapon kinds share one case since they are all BaseWeapon. Call
        // it only where exceptions are caught.
        Ref<Sprite> PictureOf(EItemType type, const IEntity* item)
        {
            switch (type)
            {
            case EItemType::Armor: return DataLoader::LoadRaceArmor(As<BaseArmor>(item), FinishedArmor);
            case EItemType::Weapon:
            case EItemType::Melee:
            case EItemType::Ranged:
            case EItemType::Magic: return ImageExt::GetSprite(As<BaseWeapon>(item));
            case EItemType::Module: return ImageExt::GetSprite(As<BaseModule>(item));
            // An element needs nothing but its name, so any IEntity will do here; the cast to
            // IEntity is made for its null check.
            case EItemType::Element: return ImageExt::GetElementSprite(As<IEntity>(item).Name);
            default: throw std::invalid_argument("no pictures for items of this type");
            }
        }
    }

    Ref<Sprite> ImageExt::GetSprite(const BaseWeapon& weapon)
    {
        return Load("Base/Weapons/" + weapon.Name + RarityNumber(weapon.Rarety));
    }

    Ref<Sprite> ImageExt::GetSprite(const BaseModule& module)
    {
        return Load("Base/Modules/" + NameOf(module.Type) + RarityNumber(module.Rarety));
    }

    // Uses the same pattern as a concrete module, with 0 in the place of the rarity number, since
    // a bare type has no rarity.
    Ref<Sprite> ImageExt::GetSprite(EModuleType e)
    {
        return Load("Base/Modules/" + NameOf(e) + "0");
    }

    // Tries the classes one after another and, unlike the overload with an item type, stays silent
    // when none fits. Null is allowed: each dynamic_cast of a null pointer gives null, so the end
    // is reached and null returned.
    Ref<Sprite> ImageExt::GetSprite(const IEntity* item)
    {
        if (const auto* armor = dynamic_cast<const BaseArmor*>(item))
            return DataLoader::LoadRaceArmor(*armor, FinishedArmor);
        if (const auto* module = dynamic_cast<const BaseModule*>(item))
            return GetSprite(*module);
        if (const auto* weapon = dynamic_cast<const BaseWeapon*>(item))
            return GetSprite(*weapon);
        // The pointer now has the static type BaseElement, which selects the overload for elements
        // and not this method again.
        if (const auto* element = dynamic_cast<const BaseElement*>(item))
            return GetSprite(element);
        return nullptr;
    }

    // Keeps a bad item from breaking the caller's screen: whatever std::exception PictureOf lets
    // out becomes a log entry and a null sprite, so callers have to accept null.
    Ref<Sprite> ImageExt::GetSprite(EItemType type, const IEntity* item)
    {
        try
        {
            return PictureOf(type, item);
        }
        catch (const std::exception& failure)
        {
            // The item itself may be the missing part, hence the test before ToString. A null
            // weapon is logged with nothing between the dash and the colon, followed by "there is
            // no item".
            Log::Error(fmt::format("Item {0} - {1}:{2}", NameOf(type), item ? item->ToString() : "", failure.what()));
            return nullptr;
        }
    }

    // Null is a valid argument and means an empty place: it becomes an empty name, for which
    // GetElementSprite shows the picture called Null.
    Ref<Sprite> ImageExt::GetSprite(const BaseElement* element)
    {
        return GetElementSprite(element ? element->Name : "");
    }

    Ref<Sprite> ImageExt::GetSprite(const BaseElementType* type)
    {
        return GetElementSprite(type ? type->Name : "");
    }

    Ref<Sprite> ImageExt::GetElementSprite(const std::string& name)
    {
        return Load("Elements/" + (name.empty() ? "Null" : name));
    }

    Ref<Sprite> ImageExt::GetSpriteFull(const BaseElement* element)
    {
        return GetElementSpriteFull(element ? element->Name : "");
    }

    Ref<Sprite> ImageExt::GetSpriteFull(const BaseElementType* type)
    {
        return GetElementSpriteFull(type ? type->Name : "");
    }

    Ref<Sprite> ImageExt::GetElementSpriteFull(const std::string& name)
    {
        return Load("Elements/Fullsize/" + name);
    }

    // Triggers have no pictures of their own; the trigger is first exchanged for its element type
    // and that one is drawn.
    Ref<Sprite> ImageExt::GetSprite(ETrigger e)
    {
        return GetSprite(BaseElementTypes::Type(e));
    }

    Ref<Sprite> ImageExt::GetSprite(const BaseReciept& recipe)
    {
        return Load("Base/Perks/Fullsize/" + recipe.Name);
    }

    Ref<Sprite> ImageExt::GetPerkSprite(const std::string& name)
    {
        return Load("Base/Perks/New/" + name);
    }

    Ref<Sprite> ImageExt::GetSprite(ERarety e)
    {
        return LoadI("Rarety" + NameOf(e));
    }

    std::string ImageExt::GetRaretyAnimPath(ERarety e)
    {
        return AnimationOf(e).Folder;
    }

    // The first frame serves as a still picture, for places that don't play the animation found at
    // GetRaretyAnimPath.
    Ref<Sprite> ImageExt::GetRaretyAnimSprite(ERarety e)
    {
        return Load(AnimationOf(e).FirstFrame);
    }

    Ref<Sprite> ImageExt::GetFon(const BaseArmor& armor)
    {
        // Race and armor type are joined by an underscore, as in Admar_Heavy, so a background is
        // needed for every pair that is shown.
        return Load(fmt::format("Base/Race/Backgrounds/{0}_{1}", NameOf(armor.Race), NameOf(armor.ArmorType)));
    }

    Ref<Sprite> ImageExt::GetSpriteIco(EArmorType e)
    {
        return LoadI("ArmorType" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteIco(EArmorStructure e)
    {
        return LoadI("ArmorStruct" + NameOf(e));
    }

    // Hands, size and attack type all use the prefix Weapon. Members with the same name in two of
    // these enums would get the same icon.
    Ref<Sprite> ImageExt::GetSpriteIco(EWeaponHands e)
    {
        return LoadI("Weapon" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteIco(EWeaponSize e)
    {
        return LoadI("Weapon" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteIco(EAttackType e)
    {
        return LoadI("Weapon" + NameOf(e));
    }

    // Type decides which getter may be read, so it has to be looked at first. An unlock is drawn
    // as the bonus it carries, and a currency takes its big picture with the fallbacks of
    // GetSpriteBig.
    Ref<Sprite> ImageExt::GetSprite(const AnyItem& item)
    {
        switch (item.Type)
        {
        // The cast fixes the overload: it makes the call take the one that finds the class at run
        // time, and that one also accepts an empty Item.
        case EVictoryPrizeType::Equipment: return GetSprite(static_cast<const IEntity*>(item.Item.get()));
        case EVictoryPrizeType::Element: return GetSprite(item.GetElement());
        case EVictoryPrizeType::Bonus:
        case EVictoryPrizeType::Unlock: return GetSprite(item.GetBonus());
        case EVictoryPrizeType::Currency: return GetSpriteBig(item.GetCurrency());
        case EVictoryPrizeType::Collection: return GetSprite(item.GetCollection());
        case EVictoryPrizeType::Mob: return GetSprite(item.GetMob());
        case EVictoryPrizeType::Building: return GetSprite(item.GetBuilding(), 0);
        case EVictoryPrizeType::ShopItem: return GetSprite(item.GetShopItem());
        default: return nullptr;
        }
    }

    // Kinds without a case, among them mobs, buildings, shop items and unlocks, share ItemBackMob.
    // So an unlock has the picture of a bonus but not its background.
    Ref<Sprite> ImageExt::GetSpriteBack(const AnyItem& item)
    {
        switch (item.Type)
        {
        case EVictoryPrizeType::Equipment:
        {
            // Item is dereferenced below for its type, so an empty one has to leave here.
            if (!item.Item)
                return nullptr;
            const auto* weapon = dynamic_cast<const BaseWeapon*>(item.Item.get());
            // Market weapons are marked by a background of their rarity. This has to come before
            // the general return, which would give them the plain background of their item type.
            if (weapon && weapon->Market != EMarketWeapon::None)
                return LoadA("ItemArt" + NameOf(weapon->Rarety));
            return LoadA("ItemBack" + NameOf(item.Item->GetItemType()));
        }
        case EVictoryPrizeType::Element: return LoadA("ItemBackBonus");
        case EVictoryPrizeType::Bonus:
            return LoadA(EnumsExtensions::IsProgressBonus(item.GetBonus()) ? "ItemBackProgress" : "ItemBackBonus");
        case EVictoryPrizeType::Currency: return LoadA("ItemBackCurrency");
        case EVictoryPrizeType::Collection: return LoadA("ItemBackCollection");
        default: return LoadA("ItemBackMob");
        }
    }

    Ref<Sprite> ImageExt::GetSprite(const OrderItemResult& order)
    {
        // Both blocking orders show a clock-like time picture in place of the item, whatever the
        // order holds.
        const bool isBlocked = order.Type == EOrderType::BlockDelivery || order.Type == EOrderType::BlockMelt;
        return isBlocked ? LoadI("CurTimeBig") : GetSprite(order.Item);
    }

    Ref<Sprite> ImageExt::GetSprite(EStat e)
    {
        // The file names don't follow the enum, for example Strength is GoodPowerIcon and Awakend
        // has no Icon ending, so each stat is listed. A stat that isn't listed has no icon and
        // gives null.
        switch (e)
        {
        case EStat::Durability: return Load("Craft/CraftIcons/DurabilityIcon");
        case EStat::Slot: return Load("Craft/CraftIcons/SlotIcon");
        case EStat::Casin: return Load("Craft/CraftIcons/CasinIcon");
        case EStat::ThreeLine: return Load("Craft/CraftIcons/ThreeLineIcon");
        case EStat::Strength: return Load("Craft/CraftIcons/GoodPowerIcon");
        case EStat::Awakend: return Load("Craft/CraftIcons/Awakend");
        case EStat::Modules: return Load("Craft/CraftIcons/ModuleIcon");
        default: return nullptr;
        }
    }

    Ref<Sprite> ImageExt::GetSprite(ECollection e)
    {
        return GetCollectionSprite(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetCollectionSprite(const std::string& name)
    {
        return Load("Base/Collections/" + name);
    }

    // The caller's type is the front part of the name and the rarity the end, so one method serves
    // several families of boxes.
    Ref<Sprite> ImageExt::GetBoxSprite(ERarety e, const std::string& type)
    {
        return LoadI(type + NameOf(e));
    }
}
