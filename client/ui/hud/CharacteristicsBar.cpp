/*
 * Draws one characteristic as two fill bars with their figures, and fades bars and figures
 * separately so that a larger panel can swap one for the other. Show writes values and leaves
 * visibility alone; the fades do the reverse. The second type sizes a gauge segment from widths
 * its caller has worked out.
 */
#include "client/ui/hud/CharacteristicsBar.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Utils.h"
#include "common/equipment/abilities/Characteristic.h"
#include "common/texts/TextLocalExt.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CharacteristicsBar, EnergyProgressElement)

    void CharacteristicsBar::OnFrame()
    {
        // The flag is cleared as it is read, so one request flips the state once and not on each
        // frame.
        if (std::exchange(DoOnOff, false))
            SetOnOff(!isOn_);
    }

    void CharacteristicsBar::Show(const Characteristic& characteristic)
    {
        const int uses = characteristic.GetTaerMod();
        GreenLeftBar->FillAmount = static_cast<float>(characteristic.Percent) / 100;
        // 3 uses out of 12 fill the bar to 0.25; the casts keep the division from being cut to a
        // whole number.
        RedRightBar->FillAmount = static_cast<float>(characteristic.AbiUseCount) / static_cast<float>(uses);
        GreenText->Content = fmt::format("{0} {1}%", TextLocalExt::Name(characteristic.Type), characteristic.Percent);
        RedText->Content = fmt::format("{0}/{1}", characteristic.AbiUseCount, uses);
    }

    void CharacteristicsBar::FadeInfo(float alpha, float time)
    {
        for (const auto& root : {RedRoot, GreenRoot})
        {
            // An earlier fade is stopped first, or the two would pull the same root towards
            // different alphas.
            Utils::FadeKill(*root);
            // A hidden root must be active before its fade in can be seen. An alpha between 0 and
            // 1 neither shows nor hides the object.
            if (alpha >= 1)
                root->SetActive(true);
            Utils::Fade(*root, Utils::FromNow, alpha, time, 0,
                        [root, alpha]
                        {
                            if (root && alpha <= 0)
                                root->SetActive(false);
                        });
        }
    }

    void CharacteristicsBar::FadeBars(float alpha, float time)
    {
        for (const auto& bar : {GreenLeftBar, RedRightBar})
        {
            Tweens::Kill(*bar);
            Tweens::Fade(*bar, alpha, time);
        }
    }

    void CharacteristicsBar::SetOnOff(bool on)
    {
        isOn_ = on;
        CharImage->Sprite = on ? OnSprite : OffSprite;
        BackImage->Sprite = on ? BackOnSprite : BackOffSprite;
        FadeBars(on ? 1 : 0, 0.1f);
    }

    void EnergyProgressElement::SetSize(float width, float x, float progressWidth)
    {
        SceneComponentsExt::SetLocalX(BackBorder->GetTransform(), x);
        BackBorder->SetWidth(width);
        Mask->SetWidth(width);
        ProgressTransform->SetWidth(progressWidth);
    }
}
