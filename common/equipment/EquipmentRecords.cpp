#include "base/Records.h"

#include "common/equipment/BaseElementType.h"
#include "common/equipment/BaseItem.h"
#include "common/equipment/BaseModule.h"
#include "common/equipment/BaseModuleType.h"
#include "common/equipment/BaseWeaponType.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/CharacteristicsGroup.h"
#include "common/equipment/CombatProfile.h"
#include "common/equipment/CraftWeapon.h"
#include "common/equipment/ElementItemResults.h"

namespace Trelvane::Common
{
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
