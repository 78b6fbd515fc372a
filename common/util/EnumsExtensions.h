#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "common/util/EPersonGoup.h"

namespace Trelvane::Common
{
    enum class EArmorPart : int;
    enum class EArmorStructure : int;
    enum class EBonus : int;
    enum class EBuilding : int;
    enum class ECollection : int;
    enum class ECurrency : int;
    enum class EElementColor : int;
    enum class EElementStructure : int;
    enum class EMob : int;
    enum class EModuleInsertTo : int;
    enum class EModulePlace : int;
    enum class EOrderType : int;
    enum class EParamGroup : int;
    enum class EParamType : int;
    enum class EPersonTarget : int;
    enum class ERarety : uint8_t;
    enum class EReplica : int;
    enum class EScreen : int;
    enum class EServerHosts : int;
    enum class EShopItem : int;
    enum class ESlot : int;
    enum class ESubScreen : int;
    enum class ETerraObject : int;
    enum class ETerraReward : int;
    enum class ETerraTrigger : int;
    enum class EUseAbility : int;
    enum class EZvanie : int;
    struct AnyItem;
    struct BaseModule;
    struct DamageBonus;
    struct Daylik;
    struct TerraTrigger;
}

// What follows from a member of an enumeration alone: its class, its counterpart elsewhere, a factor or a price.
// Ranges are tested by number.
namespace Trelvane::Common::EnumsExtensions
{
    // ---- classes ----

    bool IsPack(EShopItem e);
    bool IsBuilding(EBonus e);
    bool IsBuildBonus(EBonus e);
    bool IsBuildBonus(EBuilding e); // a building that stands for a bonus
    bool IsUnlock(EBonus e);
    bool IsSuper(EBonus e);
    bool IsProgressBonus(EBonus e);
    bool IsActiveBonus(EBonus e);
    bool IsFlag(EBuilding e);
    bool IsCapsule(EBuilding e);
    bool IsLanding(EBuilding e);
    bool IsTactic(EBuilding e);
    bool IsUpgraded(EBuilding e);
    bool IsTurret(EBuilding e);
    bool IsWall(EBuilding e);
    bool IsStorage(ETerraTrigger e);
    bool IsMain(ETerraReward e);
    bool IsDemon(EMob e);
    bool IsBossLogova(EMob e);
    bool IsBossOrApostate(EMob e);
    bool IsDron(ECurrency e);
    bool IsDron(EMob e);
    bool IsShowPriority(const Daylik& d);
    int GetShowPriority(const Daylik& d);

    EPersonGoup GetGroup(EMob e);
    EParamGroup GetGroup(EParamType e);
    EScreen GetGroup(ESubScreen e);

    // ---- counterparts ----

    EBuilding ToBuilding(EBonus e);
    EBonus ToBonus(EBuilding e);
    EArmorStructure ToArmorStructure(EElementStructure e);
    EBonus ToBonusFromAbility(EUseAbility e);
    EUseAbility ToAbilityFromBonus(EBonus e);
    EReplica ToReplika(ETerraTrigger e);
    ECollection GetCollection(ETerraTrigger e);
    ECollection GetCollection(const TerraTrigger& t);
    ETerraTrigger GetTrigger(ECollection e);
    EMob ToMob(ECurrency e);
    ECurrency ToCurrency(EMob e);
    ESlot GetSlotType(EOrderType e);
    EArmorPart GetArmorPart(EModuleInsertTo e);
    EParamType GetParamType(EArmorPart e);
    EArmorPart ToArmorPartNames(EParamType e);

    // Where on the armour a place for a module is, and its number among those of that part.
    EArmorPart GetModuleInsertPlace(EModulePlace e);
    int GetModuleInsertIndex(EModulePlace e);
    bool IsAllowedModuleByPlaceType(EModulePlace place, const BaseModule& module);

    // ---- numbers ----

    float GetRaretyMultiplier(ERarety e);
    int GetRaretyCostMultiplier(ERarety e);
    float GetArmorPartCoef(EArmorPart e); // the share of the whole armour
    int GetDestroyCost(ETerraObject e);
    int GetGoldCost(EBonus e); // of one
    int GetCrystallCost(EBonus e);
    int GetMoveCost(EZvanie t, int time);
    std::string GetColor(EElementColor e); // "FF8800"

    // The product of the factors that hold against the target.
    float GetBonus(const std::vector<DamageBonus>& bonuses, EPersonTarget target);

    // A random rarity, at most the given one.
    ERarety Randomize(ERarety t);

    // What a storage on the land holds.
    std::optional<AnyItem> GetReward(ETerraTrigger e);

    // The machines of the server environments. A setting: this machine until the program says otherwise.
    std::string& ServerAddress(EServerHosts serverHost);
    // "address:port". Throws for a value that is no member.
    std::string GetServerConnectionHost(EServerHosts serverHost);

    // All members by number, those below 0 last.
    template <class T>
    std::vector<T> GetEnumMembers()
    {
        auto members = ValuesOf<T>();
        std::ranges::stable_sort(members, {}, [](T e) { return static_cast<uint64_t>(ToNumber(e)); });
        return members;
    }
}
