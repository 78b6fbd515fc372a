/*
 * Passes the record types of items, modules, weapons, attributes, characteristics and combat to
 * the RECORDS macro. It holds lists only, with no logic of its own, and the includes bring in the
 * types that the lists name.
 */
#include "base/Records.h"

#include "common/equipment/BaseItem.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/ElementItemResults.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/CraftWeapon.h"

namespace Trelvane::Common
{
    // The types are grouped by kind, base items first and combat last. EnumAtribute is a template,
    // so each enum it is used with makes a separate type and needs its own entry below.
    RECORDS(BaseItem, BasePurchaseItem, BaseCraftHero, BaseCraftMic, BaseCraftPart, BaseNonEquipment, BasePerk)
    RECORDS(BaseElementType, BaseElement, DropElementItemResult, ElementPriceItemResult, CraftWeapon)
    RECORDS(BaseEquipmentType, BaseModuleType, BaseWeaponType)
    RECORDS(EquipmentComplect, EquipmentTrigger, EquipmentSpecAttack, EquipmentEnergy, EquipmentDopParam)
    RECORDS(BaseEquipment, BaseArmor, ArmorPart, BaseWeapon, BaseModule, CharacterEquipment)
    RECORDS(Characteristic, CharacteristicAdd, CharacteristicsGroup, Primaries)
    RECORDS(Atribute, EnumAtribute<EEnergy>, EnumAtribute<EBuff>, EnumAtribute<EArmorType>,
            EnumAtribute<EArmorStructure>)
    RECORDS(CombatProfile, CombatCommon, CombatAttack, Hand, ArmorPartCombat, DamageBonus)
}
