/*
 * Shows a building's strength as a filled bar, in a pair of pictures chosen by the kind of
 * building: an empty one behind and a full one for the bar.
 */
#include "client/socialmap/informers/ProgressForStrenghtController.h"

#include "base/Records.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Client
{
    RECORDS(ProgressForStrenghtController)

    void ProgressForStrenghtController::Show(float progress, ESocMapBuilding type)
    {
        const auto dress = [this](const Ref<Sprite>& empty, const Ref<Sprite>& full)
        {
            Fon->Sprite = empty;
            Progress->Sprite = full;
        };
        // Set before the choice of pictures, so the bar is right even for a kind that has none of
        // its own.
        Progress->FillAmount = progress;
        switch (type)
        {
        case ESocMapBuilding::Spaceport:
        case ESocMapBuilding::Lair: dress(ImageGoldEmpty, ImageGold); break;
        case ESocMapBuilding::Tower1: dress(ImageDronEmpty, ImageDronBlue); break;
        case ESocMapBuilding::Tower2: dress(ImageDronEmpty, ImageDronRed); break;
        case ESocMapBuilding::Tower3: dress(ImageMobEmpty, ImageMob); break;
        default: break; // those keep what they had
        }
        SetActive(true);
    }
}
