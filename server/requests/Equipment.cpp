// What the hero wears.

#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/goods/Workshop.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/results/PlayerContainer.h"
#include "common/util/EnumsExtensions.h"
#include "server/RequestTable.h"
#include "server/requests/Answers.h"
#include "server/requests/Ratings.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        void PutIntoInventory(Request& request, const std::vector<Ref<BaseEquipment>>& items)
        {
            // An item with the name of the missing weapon only fills an empty hand, so it is
            // dropped here and takes no place in the inventory. The list may be empty, but none of
            // its items may be null, since the name is read at once.
            for (const auto& item : items)
                if (item->Name != BaseWeaponTypes::NoWeaponString)
                    request.Me().Inventory->TryAddToInventory(item, false);
        }

        Ref<BaseWeapon> BareHand()
        {
            return BaseWeaponTypes::NoWeapon().ToWeapon(ERarety::Regular, BaseEquipment::MinProk);
        }

        Outcome PutOn(Request& request, const std::string& id, EEquipmentPlace place)
        {
            auto& inventory = *request.Me().Inventory;
            const auto item = inventory.TryGetItem(id);
            if (!item)
                return Invalid("the player does not have this");
            // An item dated later than the inventory's over date can be found, but not used from
            // there. InsertModule keeps the same rule for modules.
            if (item->Date > inventory.GetInventoryOverDate())
                return Failed("this lies beyond the places of the inventory");
            // The gear decides first, and the item leaves the inventory only once it is on the
            // hero. A refusal thus leaves the item where it was.
            const auto result = request.Hero().Equipment->PutOn(item, place);
            if (!result.Success)
                return Failed("it cannot be worn there");
            // Removed before the old pieces are put back, so that in a plain exchange the place
            // just freed is there for them.
            inventory.Remove(*item);
            PutIntoInventory(request, result.TakeOffEquipments);
            request.Answer(EParameterCode::EquipmentId, id);
            return SendGear(request);
        }

        Outcome TakeOff(Request& request, const std::string& id, EEquipmentPlace place)
        {
            auto& gear = *request.Hero().Equipment;
            // Armour can be exchanged through PutOn but not taken off, for SendGear fills an empty
            // right hand and does nothing of the kind for armour.
            if (place == EEquipmentPlace::Armor)
                return Invalid("a hero does not go without armour");
            // None and Inventary belong to the same enum but are no places on the hero, so the
            // gear is not asked about them.
            const bool isOnHero = place != EEquipmentPlace::None && place != EEquipmentPlace::Inventary;
            const auto worn = isOnHero ? gear.GetEquipment(place) : nullptr;
            // The id must match as well. A request made before the gear changed would otherwise
            // take off whatever is in that place now.
            if (!worn || worn->_id != id)
                return Invalid("the hero does not wear it there");
            // If this empties the right hand, SendGear puts the bare hand there before anything is
            // sent.
            PutIntoInventory(request, {gear.TakeOff(place)});
            request.Answer(EParameterCode::EquipmentId, id);
            return SendGear(request);
        }

        Outcome InsertModule(Request& request, const std::string& id, EModulePlace place)
        {
            const auto& armor = request.Hero().Equipment->Armor;
            const auto module = request.Me().Inventory->TryGetItem<BaseModule>(id);
            if (!armor || !module)
                return Invalid("there is no such module, or no armour for it");
            if (module->Date > request.Me().Inventory->GetInventoryOverDate())
                return Failed("this lies beyond the places of the inventory");
            if (!EnumsExtensions::IsAllowedModuleByPlaceType(place, *module))
                return Failed("this module is made for another part");
            const auto result = armor->InsertModule(place, module);
            if (!result.Success)
                return Failed(result.Message);
            // The price is renewed after each successful change, here and in RemoveModule, so that
            // the armour goes out through SendGear with a price that fits its modules.
            armor->UpdatePrice();
            request.Me().Inventory->Remove(*module);
            // Old holds the modules that had to give way. If there were none, the list is empty
            // and nothing is added.
            PutIntoInventory(request, {result.Old.begin(), result.Old.end()});
            return SendGear(request);
        }

        Outcome RemoveModule(Request& request, const std::string& id)
        {
            const auto& armor = request.Hero().Equipment->Armor;
            if (!armor)
                return Invalid("the hero wears no armour");
            const auto result = armor->RemoveModule(id);
            if (!result.Success)
                return Failed(result.Message);
            armor->UpdatePrice();
            PutIntoInventory(request, {result.Old.begin(), result.Old.end()});
            return SendGear(request);
        }
    }

    void UpdateHero(Request& request)
    {
        // The cache goes first, so that Update does not reckon with values from the former gear.
        // The power is noted last, from the hero as updated.
        request.Hero().Equipment->ClearCache();
        request.Hero().Update();
        Ratings::NotePower(request);
    }

    // The successful changes of gear in this file end here, so the hero is brought up to date
    // before gear and inventory go out together. A new handler that changes the gear should end
    // the same way.
    Outcome SendGear(Request& request)
    {
        auto& gear = *request.Hero().Equipment;
        if (!gear.RightWeapon) // without anything in it he fights with the bare hand
            gear.RightWeapon = BareHand();
        UpdateHero(request);
        request.Send(EventCode::EquipmentAndInventory,
                     PlayerContainer{request.Hero().Equipment, request.Me().Inventory.Edit()});
        return Done;
    }

    Outcome EjectModules(Request& request)
    {
        const auto& armor = request.Hero().Equipment->Armor;
        if (!armor)
            return Invalid("the hero wears no armour");
        // Success is read from the number of modules: 4 before and 1 after means that three came
        // out, 4 and 4 that none did. Armour without modules has 0 both times and is refused as
        // well.
        const auto before = armor->GetModules(false).size();
        Workshop::TakeOutModules(*armor, *request.Me().Inventory);
        if (armor->GetModules(false).size() == before)
            return Failed("all that is in it is sealed");
        return SendGear(request);
    }

    Outcome SwitchWeapons(Request& request)
    {
        auto& gear = *request.Hero().Equipment;
        // Tested before the second pair is filled, so a refusal leaves the gear as it was.
        if (!gear.RightWeapon)
            return Failed("there is no weapon to put aside");
        if (!gear.RightWeaponAlt) // a second pair begins with the bare hand
            gear.RightWeaponAlt = BareHand();
        gear.SwitchCombination();
        return SendGear(request);
    }

    // Each of these handlers works on request.Hero(), which is why they all demand EAsker::Hero.
    void AddEquipmentRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        table.Add<Key::EquipmentId, Key::EquipmentPlace>(Code::TryWearEquipment, EAsker::Hero, &PutOn);
        table.Add<Key::EquipmentId, Key::EquipmentPlace>(Code::TryUnwearEquipment, EAsker::Hero, &TakeOff);
        table.Add<Key::ModuleId, Key::ArmortPartType>(Code::InsertModule, EAsker::Hero, &InsertModule);
        table.Add<Key::ModuleId>(Code::RemoveModule, EAsker::Hero, &RemoveModule);
    }
}
