#pragma once

#include <string>

#include "client/dev/console/Rows.h"

namespace Trelvane::Common
{
    enum class EArmorType : int;
    enum class EAttackType : int;
    enum class EEnergy : int;
    enum class EEquipmentPlace : int;
    enum class EHeroRace : int;
    enum class EMob : int;
}

// What the console does to the hero and to all fighters.
namespace Trelvane::Client::Console
{
    // ---- the fight ----

    void AddHealth(); // to every part of his armour
    void DevMod(bool dev);
    void EnergoDamage(EEnergy energy); // the hero's
    void HurtHero(float damage);
    void HurtAll(float damage);

    // ---- growth; the server answers ----

    void LevelUp();
    void AddSkill();
    void AddLeague(); // here alone

    // ---- equipment ----

    void DressAgain(); // with what the server has put on him meanwhile: a second later

    // A piece that the server gives him and puts on: "Item Flamberge RightHand", several with commas between.
    Row SetWeapon(const std::string& name, const std::string& cmd);
    Row InitArmorButton(const std::string& armor);
    Row InitArmorSkinButton(EMob m, EHeroRace r, EArmorType a);
    Rows AddWeaponButtons(EAttackType type);
    Rows AbilityButtons(std::string_view prefix, const std::string& item, EEquipmentPlace place);
}
