/*
 * Draws one picture for each effect of a dialogue line, with a sign for gain or loss and an icon
 * of what changes.
 */
#include "client/quests/dialog/ChangeInformerController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/quests/dialogs/DialogLine.h"

namespace Trelvane::Client
{
    RECORDS(ChangeInformerController)

    void ChangeInformerController::Show(const DialogLine& line)
    {
        try
        {
            Effects.ShowAll(line.Options().Bonus, *Image, GetObject(),
                            [this](const DialogEffect& effect, Platform::Image& change)
                            {
                                change.Sprite = effect.Count > 0 ? SAdd : SRemove;
                                // The last image found serves as the icon. If that is the change's
                                // own image it is left alone, or the sign just set would be
                                // overwritten.
                                if (auto* icon = change.GetComponentsBelow<Platform::Image>(true).back();
                                    icon != &change)
                                    icon->Sprite = ImageExt::GetSprite(&effect);
                            });
        }
        catch (const std::exception& failure) // the answer can be given without it
        {
            Log::Error(std::string("ChangeInformerController: ") + failure.what());
        }
        // Reached after a failure too, with whatever was drawn by then.
        SetActive(true);
    }
}
