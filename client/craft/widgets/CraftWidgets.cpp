#include "client/craft/widgets/CraftWidgets.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(s_NavigationMenu, s_SliderMenu, s_PowerShow, s_WinSystem)

    void s_NavigationMenu::Open(bool isCraft)
    {
        Craft->SetActive(isCraft);
        Hero->SetActive(!isCraft);
    }

    void s_SliderMenu::OpenInfo(Link<Object> button)
    {
        const int row = button->SiblingIndex(), panel = InfoPanel->SiblingIndex();
        InfoPanel->SetActive(panel != row + 1 || !InfoPanel->IsActiveSelf());
        InfoPanel->SetSiblingIndex(panel < row ? row : row + 1);
    }

    void s_PowerShow::OnFrame()
    {
        for (const auto& [image, own] : {std::pair(whiteFilled, good), {blackFilled, bad}})
        {
            const int percent = good + bad == 0 ? 0 : own * 100 / (good + bad);
            image->FillAmount = static_cast<float>(percent) / 100;
            image->SetAlpha(good == 0 || bad == 0 ? 0 : 1);
        }
    }

    void s_WinSystem::startAnim()
    {
        constexpr float Seconds = 0.4f;
        for (const auto& [cloud, target, isFade] : cloudsList)
        {
            cloud->GetTransform().SetScale(size);
            Tweens::Scale(cloud->GetTransform(), 1, Seconds);
            if (target)
                Tweens::Move(cloud->GetTransform(), target->Position(), Seconds);
            if (!isFade)
                continue;
            cloud->SetAlpha(fade);
            Tweens::Fade(*cloud, 1, Seconds);
        }
    }
}
