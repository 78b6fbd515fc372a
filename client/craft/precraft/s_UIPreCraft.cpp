#include "client/craft/precraft/s_UIPreCraft.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    void s_UIPreCraft::ThemeChange(ESubScreen)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::ThemeChange(ViewType)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::SwichView(ESubScreen)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::LoadReciepts(std::vector<Ref<BaseReciept>>)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::MoveSlider(int)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::InitializateRightElementBoard(ViewType)
    {
        NOT_BUILT;
    }

    ElementBoard* s_UIPreCraft::CreateBoardRecept(const Ref<BaseReciept>&)
    {
        NOT_BUILT_VALUE;
    }

    void s_UIPreCraft::CreateBoardArmor(const Ref<BaseArmor>&)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::ClearBoard()
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::SortBoard(SortArmor)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::OnSortClick(SortElement)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::SetSortPerk(SortPerkE)
    {
        NOT_BUILT;
    }

    std::vector<Ref<BasePerk>> s_UIPreCraft::SortPerks(std::vector<Ref<BasePerk>>, SortPerkE)
    {
        NOT_BUILT_VALUE;
    }

    ResourseSlot* s_UIPreCraft::InitializateLeftElementBoard(const Ref<const IEntity>&, bool)
    {
        NOT_BUILT_VALUE;
    }

    void s_UIPreCraft::CheckSlot()
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::CalculateGoals()
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::ClearGoals()
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::ClearLeftPanel()
    {
        NOT_BUILT;
    }

    bool s_UIPreCraft::IsInProgress() const
    {
        NOT_BUILT_VALUE;
    }

    void s_UIPreCraft::RememberChoice(bool)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::ForgetSaved(const std::string&)
    {
        NOT_BUILT;
    }

    int s_UIPreCraft::LockElementCategory(int) const
    {
        NOT_BUILT_VALUE;
    }

    int s_UIPreCraft::LockPerkCategory(int) const
    {
        NOT_BUILT_VALUE;
    }

    void s_UIPreCraft::LockLeftSlots()
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::StartCraft()
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::CraftButtonAnimation(bool)
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::OnClickBuyCraftHealth()
    {
        NOT_BUILT;
    }

    void s_UIPreCraft::OnWake()
    {
        I = this;
    }

    void s_UIPreCraft::OnEnable() {}

    void s_UIPreCraft::OnStart() {}

    void s_UIPreCraft::OnFrame() {}
}
