/*
 * Fills an armory tile with an item and, in the full view, a panel of its numbers beside it. Show
 * is the entry point: it stores the entry, lets the base class set the picture and the item, and
 * then goes from the parts common to both views to those of the full one. Views are reused for
 * other entries, so parts that suit only some kinds are switched off as explicitly as on. The lock
 * button changes the state of the piece itself, tells the server and keeps the armory's action
 * panel in step.
 */
#include "client/heroes/items/ItemInArmory.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/armory/ArmoryController.h"
#include "client/heroes/armory/ItemInArmoryActions.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/LocalText.h"
#include "common/equipment/EEquipmentState.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/heroes/Character.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"
#include "platform/interface/Placement.h"

namespace Trelvane::Client
{
    RECORDS(ItemInArmory)
    RESETS(Run, ItemInArmory::IsFullView)

    namespace
    {
        using Symbols = Common::Font;

        constexpr float TileWidth = 200; // in a row
        constexpr int LongestDescription = 165;
        constexpr Color PlayersLot{0, 0.6f, 1, 1};

        std::string WithSymbol(EParamType stat, const std::string& value)
        {
            return fmt::format("<color=Quiet>{}</color> {}", Symbols::GetSymbol(stat), value);
        }

        void ShowPicture(Image& image, Ref<Sprite> picture)
        {
            // The test has to stand before the move, which may leave the reference empty.
            image.SetActive(picture != nullptr);
            image.Sprite = std::move(picture);
        }
    }

    void ItemInArmory::OnWake()
    {
        SceneComponentsExt::AddListener(*LockButton, [this] { SwitchLock(); });
    }

    void ItemInArmory::Show(const Client::ArmorItem& item)
    {
        // The whole entry is kept because later steps ask for its lot, not just its piece.
        ArmorItem = item;
        // Sets Item, which the steps below read; it must stay ahead of them.
        ShowImage(item.Item);
        SetFullView();
        Tile->SetActive(Item != nullptr);
        // A lot cannot be locked here, and an empty place has nothing to lock. This also means
        // that SwitchLock finds a piece when the button is pressed.
        LockButton->SetActive(Item && !item.Lot);
        Button->SetInteractable(Item != nullptr);
        // An empty place stops here with its tile hidden; the texts of the previous item stay in
        // it unseen.
        if (!Item)
            return;

        const auto info = TextLocalExt::LoadInfoXL(*Item);
        Gold->Content = std::to_string(item.Price);
        // In the full view the name stands in the panel instead of on the tile.
        TileName->Content = IsFullView ? "" : TextLocalExt::LoadInfoX(*Item).Name;
        TileSharp->Content = Item->Sharpening > 0 ? fmt::format("+{}%", Item->Sharpening) : "";
        markOnCraft->SetActive(IsCrafted(Item.get()));
        lenta->SetActive(item.Lot != nullptr);
        lenta->Color = item.OwnerId == "unknown" ? Color::Gray : PlayersLot;
        // May switch the button off again for a piece beyond the inventory's places, so it has to
        // follow the general setting above.
        ShowFullInventoy();
        SetLock();
        if (!IsFullView)
            return;

        ItemName->Content = info.Name;
        ItemDesc->Content = StringExtensions::SubstringFirst(info.Description, LongestDescription);
        ItemCustomName->Content = Item->GetAutorName();
        ItemFeatures->Content = Item->GetFeaturesIcosString(BaseEquipment::EIcoGroup::Active, " ");
        ItemRarity->Sprite = ImageExt::GetSprite(Item->Rarety);
        EnergyMark->Color = Colors::GetColor(Item->GetEnergy());
        EnergyMark->SetActive(Item->GetEnergy() != EEnergy::None);
        ShowIcos(*Item, *ArmorWeapon1, *ArmorWeapon2, *WeaponSmall);
        ShowNumbers();
    }

    std::string ItemInArmory::GetMainValue(const BaseEquipment& item)
    {
        // Armor is measured by durability and a weapon by its damage per second in the hands of
        // the current character, rounded. Whatever is left must be a module: the cast to a
        // reference throws for any other kind, so a new kind needs its own branch before it.
        if (const auto* armor = dynamic_cast<const BaseArmor*>(&item))
            return std::to_string(armor->Durability());
        if (const auto* weapon = dynamic_cast<const BaseWeapon*>(&item))
            return std::to_string(MathExtensions::Round(weapon->GetDps(*PlayerModel::I->Character)));
        return dynamic_cast<const BaseModule&>(item).GetValueText(2);
    }

    void ItemInArmory::ShowNumbers()
    {
        const auto* armor = dynamic_cast<const BaseArmor*>(Item.get());
        const auto* module = dynamic_cast<const BaseModule*>(Item.get());
        TextMain->Content = GetMainValue(*Item);
        TextProk->Content = WithSymbol(EParamType::Prok, fmt::format("{}%", Item->Prok));
        TextSharp->Content = WithSymbol(EParamType::Sharpening, fmt::format("{}%", Item->Sharpening));
        TextAnomality->Content =
            WithSymbol(EParamType::Anomality, std::to_string(MathExtensions::Round(Item->Anomality)));
        TextWeight->Content = WithSymbol(EParamType::Weight, std::to_string(MathExtensions::Round(Item->Weight)));

        // The pointers serve as switches. For a weapon both are null, which hides what an armor or
        // a module shown earlier in this view has left.
        for (const auto& text : {TextModuleCounts, TextCasin, TextCharges, Stars})
            text->SetActive(armor);
        MeltRamka->SetActive(armor && !armor->IsScheme);
        ModuleType->SetActive(module);
        moduleInsertTo->SetActive(module);
        if (armor)
            ShowArmor(*armor);
        if (!module)
            return;
        ModuleType->Content = TextLocalExt::LoadStatInfo(*module).Name;
        moduleInsertTo->Content = TextLocalExt::GetText(module->InsertTo);
    }

    void ItemInArmory::ShowArmor(const BaseArmor& armor)
    {
        const auto inserted = armor.GetModules(false).size();
        const auto places = std::to_string(armor.ModulesCount());
        // With 4 places and 2 modules inserted this reads 4(2); with none inserted, just 4.
        TextModuleCounts->Content =
            WithSymbol(EParamType::OverallModules, inserted > 0 ? fmt::format("{}({})", places, inserted) : places);
        TextCasin->Content = WithSymbol(EParamType::Casing, std::to_string(armor.Casing()));
        // Charges count for schemes; finished armor shows 0.
        TextCharges->Content = fmt::format("<color=Quiet>×</color>{}", armor.IsScheme ? armor.Charges : 0);
        Stars->Content = LocalText::Get("ItemStars", armor.StarsForCraft, armor.StarsForMelt, armor.StarsForFiering);
    }

    void ItemInArmory::ShowIcos(const BaseEquipment& item, Image& first, Image& second, Image& size)
    {
        const auto* armor = dynamic_cast<const BaseArmor*>(&item);
        const auto* weapon = dynamic_cast<const BaseWeapon*>(&item);
        const auto* type = weapon ? weapon->Type() : nullptr;
        // A weapon type without an attack gets neither the attack icon nor the one for hands, but
        // it can still show its size below.
        const bool strikes = type && type->AttackType != EAttackType::None;
        // Armor shows its type and structure in the two places where a weapon shows attack and
        // hands. For a module all three pictures are null, and ShowPicture hides them.
        ShowPicture(first, armor     ? ImageExt::GetSpriteIco(armor->ArmorType)
                           : strikes ? ImageExt::GetSpriteIco(type->AttackType)
                                     : nullptr);
        ShowPicture(second, armor     ? ImageExt::GetSpriteIco(armor->StructureType)
                            : strikes ? ImageExt::GetSpriteIco(type->WeaponHands)
                                      : nullptr);
        ShowPicture(size,
                    type && type->WeaponSize != EWeaponSize::None ? ImageExt::GetSpriteIco(type->WeaponSize) : nullptr);
    }

    // A lot takes no place in the inventory, however young it is.
    void ItemInArmory::ShowFullInventoy()
    {
        // With a limit of 100, a piece dated 100 still fits and one dated 101 does not: it turns
        // grey, cannot be pressed and asks for room. Before an inventory has set the limit, it is
        // the largest int and all pieces fit.
        const bool fits = ArmorItem.Lot || Item->Date <= OverDate;
        Button->SetInteractable(fits);
        // A null material gives the icon back its normal look, which a reused view needs after a
        // grey piece.
        ItemIcon->Material = fits || !Materials::I ? nullptr : Materials::I->BlackWhite;
        NoFreeSpace->Content = fits ? "" : TextResource::ОсвободитеМестоВИнвентаре;
    }

    void ItemInArmory::SetFullView()
    {
        // The mode is read anew whenever an entry is shown, so after a switch the list must be
        // redrawn for its tiles to follow.
        ItemInfo->SetActive(IsFullView && Item);
        // In a row the tile keeps a fixed width at the left and leaves the rest to the panel; in a
        // grid it fills the cell.
        Placement::Of(IsFullView ? EAnchor::LeftEdge : EAnchor::Fill, {}, {}, {TileWidth, 0}).ApplyTo(*Tile);
    }

    void ItemInArmory::SetLock()
    {
        LockButton->Caption->Color = Item->IsLocked() ? Verdict::Risky() : Verdict::Quiet().WithAlpha(0.8f);
    }

    void ItemInArmory::PulseLock()
    {
        SceneComponentsExt::DOScaleAnimationSaveScale(LockButton->GetTransform(), 1, 1.1f, 0.2f);
    }

    void ItemInArmory::SwitchLock()
    {
        auto* actions = ArmoryController::I ? ArmoryController::I->Actions.Get() : nullptr;
        // Compared by id, as the panel may hold another object for the same piece.
        const bool isChosen = actions && actions->Item && actions->Item->_id == Item->_id;
        if (isChosen && !actions->CanUpdateList()) // it has been taken apart, or is on its way to the auction
            return;
        // A VeryLocked piece keeps its state whatever is pressed; otherwise the button toggles
        // between Normal and Locked.
        if (Item->State != EEquipmentState::VeryLocked)
            Item->State = Item->IsLocked() ? EEquipmentState::Normal : EEquipmentState::Locked;
        // Sent after the change, so that the message is built from the new state. The tile is
        // repainted at once without waiting for an answer.
        ServerController::Game->SendSetEquipmentState(*Item);
        SetLock();
        if (isChosen && Item->IsLocked()) // none of its actions is for a locked piece
            actions->OnHide();
    }
}
