/*
 * Fills a location's button on the map from its data row and decides whether it is locked and
 * takes taps. OnWake looks the row up by LocationId, and Init relies on it, down to the message it
 * logs on failure. IsLocked is the one rule behind the lock mark, the opening message and the
 * reach of the button.
 */
#include "client/socialmap/center/LocationButtonController.h"

#include "base/Records.h"
#include "client/socialmap/center/LocationWarController.h"
#include "client/toolkit/LockExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/player/MainConstants.h"
#include "common/terra/Location.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(LocationButtonController)

    void LocationButtonController::OnWake()
    {
        Location = LocationTypeData::Type(LocationId);
    }

    bool LocationButtonController::IsLocked() const
    {
        // A single location is open at a time: L5More while the map has only chapters, L5Kovcheg
        // afterwards. Whatever else LocationId holds counts as locked.
        return LocationId != (StoryRules::MapHasOnlyChapters() ? ELocation::L5More : ELocation::L5Kovcheg);
    }

    void LocationButtonController::Init()
    {
        try
        {
            Progress->FillAmount = 0.5F;
            BonusText->Content = "10%";
            Element->Sprite = Location->Element == ETrigger::None ? Sprites::Get(&Sprites::Invisible)
                                                                  : ImageExt::GetSprite(Location->Element);
            LocationName->Content = TextLocalExt::Name(LocationId);
            LevelText->Content = std::to_string(Location->Force);
            LvlText->Content = TextResource::LVL;
            Target->Sprite = ImageExt::GetSpriteGray(Location->GetTargetGroup());
            LockExt::ShowLock(*Button, IsLocked());
            SetReach(true);
            ShowMessage(!IsLocked());
            LocationWarController::ShowInvites(LocationId, *Invites);
        }
        catch (const std::exception& error)
        {
            Log::Error(fmt::format("ShowLocation {0}: [{1}]", Location->ToString(), error.what()));
        }
    }

    // With MapHasOnlyChapters and IsLockEnabled both true, a locked button stays disabled whatever
    // isSeen says. If either is false, isSeen alone decides.
    void LocationButtonController::SetReach(bool isSeen)
    {
        // Outside of the tutorial the lock is a mark only: the land can be looked at.
        Button->SetEnabled(isSeen &&
                           (!IsLocked() || !StoryRules::MapHasOnlyChapters() || !MainConstants::IsLockEnabled));
    }

    void LocationButtonController::ShowMessage(bool show)
    {
        // Message is optional. Without it the button also keeps its place among its siblings.
        if (!Message)
            return;
        Message->ShowMessage(show, TextResource::ЛокацияОткрыта);
        if (show)
            GetObject().SetSiblingIndex(GetObject().Parent()->ChildCount()); // no neighbour lies over it
    }
}
