#include "client/craft/flow/CraftCommon.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    void CraftCommon::StartCraft(const Ref<BaseReciept>&)
    {
        NOT_BUILT;
    }

    void CraftCommon::StartCraftFromTask(const Ref<BaseReciept>&)
    {
        NOT_BUILT;
    }

    void CraftCommon::RestartCustomReciept(const BaseReciept&)
    {
        NOT_BUILT;
    }

    void CraftCommon::LoadQuest(const Ref<BaseReciept>&)
    {
        NOT_BUILT;
    }

    void CraftCommon::LoadMelt(const Ref<BaseArmor>&)
    {
        NOT_BUILT;
    }

    void CraftCommon::SwitchScreenTo(const BaseReciept&, bool)
    {
        NOT_BUILT;
    }

    void CraftCommon::EndCraft()
    {
        NOT_BUILT;
    }

    void CraftCommon::EndReciept(const BaseReciept&, int, int)
    {
        NOT_BUILT;
    }

    void CraftCommon::EndReciept(const BaseReciept&, EndRecieptTypeE)
    {
        NOT_BUILT;
    }

    void CraftCommon::NextReciept(const std::string&)
    {
        NOT_BUILT;
    }

    void CraftCommon::CompleteQuest(const std::string&)
    {
        NOT_BUILT;
    }

    void CraftCommon::SaveReciept(const Ref<BaseReciept>&)
    {
        NOT_BUILT;
    }

    void CraftCommon::SaveRecieptCustom(BaseReciept&)
    {
        NOT_BUILT;
    }

    void CraftCommon::SaveCraftExpirience(int)
    {
        NOT_BUILT;
    }

    std::map<EStat, int> CraftCommon::CalculateGoals(BaseReciept&)
    {
        NOT_BUILT_VALUE;
    }

    int CraftCommon::CalculatePrice(const CraftBoard&)
    {
        NOT_BUILT_VALUE;
    }

    EArmorStructure CraftCommon::CalculateStructure(const CraftBoard&)
    {
        NOT_BUILT_VALUE;
    }

    int CraftCommon::GetLevel(uint8_t)
    {
        NOT_BUILT_VALUE;
    }

    std::vector<Ref<BaseQuestReciept>> CraftCommon::CalculateQuestQuene(const Ref<BaseQuestReciept>&)
    {
        NOT_BUILT_VALUE;
    }
}
