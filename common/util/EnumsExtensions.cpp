#include "common/util/EnumsExtensions.h"

#include "base/NotBuilt.h"
#include "common/player/AnyItem.h"

namespace Trelvane::Common::EnumsExtensions
{
    bool IsPack(EShopItem e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsBuilding(EBonus e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsBuildBonus(EBonus e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsBuildBonus(EBuilding e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsUnlock(EBonus e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsSuper(EBonus e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsProgressBonus(EBonus e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsActiveBonus(EBonus e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsFlag(EBuilding e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsCapsule(EBuilding e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsLanding(EBuilding e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsTactic(EBuilding e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsUpgraded(EBuilding e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsTurret(EBuilding e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsWall(EBuilding e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsStorage(ETerraTrigger e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsMain(ETerraReward e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsDemon(EMob e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsBossLogova(EMob e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsBossOrApostate(EMob e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsDron(ECurrency e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsDron(EMob e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsShowPriority(const Daylik& d)
    {
        NOT_BUILT_VALUE;
    }

    int GetShowPriority(const Daylik& d)
    {
        NOT_BUILT_VALUE;
    }

    EPersonGoup GetGroup(EMob e)
    {
        NOT_BUILT_VALUE;
    }

    EParamGroup GetGroup(EParamType e)
    {
        NOT_BUILT_VALUE;
    }

    EScreen GetGroup(ESubScreen e)
    {
        NOT_BUILT_VALUE;
    }

    EBuilding ToBuilding(EBonus e)
    {
        NOT_BUILT_VALUE;
    }

    EBonus ToBonus(EBuilding e)
    {
        NOT_BUILT_VALUE;
    }

    EArmorStructure ToArmorStructure(EElementStructure e)
    {
        NOT_BUILT_VALUE;
    }

    EBonus ToBonusFromAbility(EUseAbility e)
    {
        NOT_BUILT_VALUE;
    }

    EUseAbility ToAbilityFromBonus(EBonus e)
    {
        NOT_BUILT_VALUE;
    }

    EReplica ToReplika(ETerraTrigger e)
    {
        NOT_BUILT_VALUE;
    }

    ECollection GetCollection(ETerraTrigger e)
    {
        NOT_BUILT_VALUE;
    }

    ECollection GetCollection(const TerraTrigger& t)
    {
        NOT_BUILT_VALUE;
    }

    ETerraTrigger GetTrigger(ECollection e)
    {
        NOT_BUILT_VALUE;
    }

    EMob ToMob(ECurrency e)
    {
        NOT_BUILT_VALUE;
    }

    ECurrency ToCurrency(EMob e)
    {
        NOT_BUILT_VALUE;
    }

    ESlot GetSlotType(EOrderType e)
    {
        NOT_BUILT_VALUE;
    }

    EArmorPart GetArmorPart(EModuleInsertTo e)
    {
        NOT_BUILT_VALUE;
    }

    EParamType GetParamType(EArmorPart e)
    {
        NOT_BUILT_VALUE;
    }

    EArmorPart ToArmorPartNames(EParamType e)
    {
        NOT_BUILT_VALUE;
    }

    EArmorPart GetModuleInsertPlace(EModulePlace e)
    {
        NOT_BUILT_VALUE;
    }

    int GetModuleInsertIndex(EModulePlace e)
    {
        NOT_BUILT_VALUE;
    }

    bool IsAllowedModuleByPlaceType(EModulePlace place, const BaseModule& module)
    {
        NOT_BUILT_VALUE;
    }

    float GetRaretyMultiplier(ERarety e)
    {
        NOT_BUILT_VALUE;
    }

    int GetRaretyCostMultiplier(ERarety e)
    {
        NOT_BUILT_VALUE;
    }

    float GetArmorPartCoef(EArmorPart e)
    {
        NOT_BUILT_VALUE;
    }

    int GetDestroyCost(ETerraObject e)
    {
        NOT_BUILT_VALUE;
    }

    int GetMoveCost(EZvanie t, int time)
    {
        NOT_BUILT_VALUE;
    }

    std::string GetColor(EElementColor e)
    {
        NOT_BUILT_VALUE;
    }

    float GetBonus(const std::vector<DamageBonus>& bonuses, EPersonTarget target)
    {
        NOT_BUILT_VALUE;
    }

    ERarety Randomize(ERarety t)
    {
        NOT_BUILT_VALUE;
    }

    std::optional<AnyItem> GetReward(ETerraTrigger e)
    {
        NOT_BUILT_VALUE;
    }

    std::string GetServerConnectionHost(EServerHosts serverHost)
    {
        NOT_BUILT_VALUE;
    }
}
