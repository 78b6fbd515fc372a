/*
 * Leads the badge of a harvestable trigger from growing to ripe to taken. Init places it and picks
 * its look from the record's stage and type. OnFrame counts down to GrowTime, then either lets the
 * trigger remove the badge or marks the record as Danger and runs Init again for the ripe look. A
 * tap goes to the trigger's Take, and AnimateClick sets isTaken_, after which OnFrame leaves the
 * badge alone.
 */
#include "client/ui/floats/InfoImagesControllerGold.h"

#include "base/Records.h"
#include "client/quests/NotificationPersonController.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Explained.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Times.h"
#include "common/terra/TerraTrigger.h"
#include "platform/interface/Interface.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(InfoImagesControllerGold)

    namespace
    {
        constexpr auto Purpose = "LandGrows"; // what the red crosses are for
    }

    void InfoImagesControllerGold::Init(TerraTriggerController& trigger, const Transform* alterPos)
    {
        Trigger = &trigger;
        const auto& record = *trigger.Trigger;
        FloatAt(*this, alterPos ? alterPos->Position() : ClientPositionExt::ToVector3(record.P) + Vector3::Up);
        ClearOfPanels::Keep(*this);
        GetComponent<ClearOfPanels>()->IsBadge = true;
        // The link is tested because the trigger may go before the next OnFrame has removed the
        // badge.
        SceneComponentsExt::SetOnClick(*Button,
                                       [this]
                                       {
                                           if (Trigger)
                                               Trigger->Take();
                                       });
        // Comes before the stage is read: record is a reference, so the look below follows
        // whatever this call changes in it.
        trigger.GrowTest();
        Gold = record.Stage == ETriggerStage::Danger;
        Button->Image->Color = Gold ? Color::White : Colors::Transparent;
        const bool isGold = record.Type == ETerraTrigger::TerraGold || record.Type == ETerraTrigger::GoldRock;
        // Gold types show the gold picture in every stage and never the seconds; the others show
        // their own picture when ripe, and the cross with seconds until then.
        Image->Sprite = isGold ? Sprites::Get(&Sprites::Gold)
                        : Gold ? ImageExt::GetSprite(record)
                               : Sprites::Get(&Sprites::Cancel);
        Text->SetActive(!isGold && !Gold);
        // Kept as a moment, not a remainder: begun at 100 with 30 to grow it is 130, and at 112.5
        // the badge shows 17.5.
        GrowTime = Times::TimeFromStartup + static_cast<float>(record.SecondsToGrow());
    }

    void InfoImagesControllerGold::OnFrame()
    {
        if (isTaken_)
            return;
        if (!Trigger)
            return DestroyObject();
        if (Gold)
            return;
        // Frames of a busy device take longer than they count.
        const float byClock = static_cast<float>(Trigger->Trigger->SecondsToGrow()) + 1;
        // The frame time is capped by the record's own time plus one second: with 12 left by
        // frames and 8 by the record, 9 is shown.
        if (const float left = std::min(GrowTime - Times::TimeFromStartup, byClock); left > 0)
        {
            if (!Explained::Is(Purpose))
                Explain();
            Text->Content = fmt::format("{0:.1f}", left);
            return;
        }
        if (Trigger->Trigger->Stage == ETriggerStage::Grow) // a plant, which has another look and sign then
            return Trigger->RemoveGoldButton();
        // Set before Init, which derives Gold from it; once Gold is true, OnFrame returns before
        // the countdown.
        Trigger->Trigger->Stage = ETriggerStage::Danger;
        Init(*Trigger, nullptr);
    }

    // A red cross and seconds alone explain nothing. It is told of the first one that the player sees out of a fight.
    void InfoImagesControllerGold::Explain() const
    {
        constexpr float seconds = 10;

        if (Trigger->Trigger->Type == ETerraTrigger::Plant)
            return; // its next form takes its place in some seconds, and the words would go with it
        const auto middle = (GetComponent<Rectangle>()->Corners()[0] + GetComponent<Rectangle>()->Corners()[2]) / 2;
        const auto screen = Interface::Current().Size();
        const auto* seen = Rect{0, 0, screen.X, screen.Y}.Contains(middle) ? Interface::Current().At(middle) : nullptr;
        if (PlayerLinks::IsBattle || !Text->IsActive() || !UIImages::I || !seen ||
            !seen->GetObject().IsBelow(GetObject()) || UIObjects::IsActive<NotificationPersonController>())
            return;                                     // nobody reads two at once: the next cross explains it as well
        GetComponent<ClearOfPanels>()->IsBadge = false; // he is looking for it now
        // Noted only after all the tests above, or a cross that nobody could see would use up the
        // explanation.
        Explained::Note(Purpose);
        TutorialHelper::HoldBack(seconds);
        UIImages::I->ShowReplika(Trigger->GetTransform(), LocalText::Get(Purpose), Colors::ReplicaInfo, seconds);
    }

    void InfoImagesControllerGold::AnimateClick()
    {
        // Without this OnFrame would destroy the badge in mid-flight if the trigger went away
        // first.
        isTaken_ = true;
        Button->Image->SetEnabled(false);
        Animator->SetActive(true);
        Animator->Play();
        Tweens::MoveLocal(Image->GetTransform(), EAxis::Y, 200, 1);
        // Waits 0.5 and lasts 0.5, so it ends at 1 together with the move above and the
        // destruction below.
        Tweens::Fade(*Image, 0, 0.5f).SetDelay(0.5f);
        GetObject().Destroy(1);
    }
}
