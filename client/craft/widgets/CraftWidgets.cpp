/*
 * Draws two small effects for the craft screens: a pair of bars that split a whole between good
 * and bad, and a group of images that scale, move and fade in together.
 */
#include "client/craft/widgets/CraftWidgets.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    using WinCloud = s_WinSystem::Cloud;

    RECORDS(s_PowerShow, s_WinSystem, WinCloud)

    void s_PowerShow::Show(int good, int bad, bool alsoOneSided)
    {
        for (const auto& [image, own] : {std::pair(whiteFilled, good), {blackFilled, bad}})
        {
            // Whole percents are cut, not rounded: 1 good and 2 bad give 33 and 66. Two zeros
            // would divide by zero, so they give 0.
            const int percent = good + bad == 0 ? 0 : own * 100 / (good + bad);
            image->FillAmount = static_cast<float>(percent) / 100;
            image->SetAlpha(alsoOneSided || (good != 0 && bad != 0) ? 1 : 0);
        }
    }

    void s_WinSystem::startAnim()
    {
        constexpr float Seconds = 0.4f;
        SetActive(true);
        for (const auto& [cloud, target, isFade] : cloudsList)
        {
            cloud->GetTransform().SetScale(size);
            Tweens::Scale(cloud->GetTransform(), 1, Seconds);
            if (target)
                Tweens::Move(cloud->Area(), target->Position(), Seconds);
            if (!isFade)
                continue;
            cloud->SetAlpha(fade);
            Tweens::Fade(*cloud, 1, Seconds);
        }
    }
}
