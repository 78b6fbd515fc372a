/*
 * Runs the opening of a loot box from the closed box to the flight of the items into the corner.
 * Show resets the window and sets the box bobbing. The first tap starts LayOut, which lines up the
 * items and closes the window after a pause; the second shakes out gold, and a third closes at
 * once. State tells the taps apart, and Loot keeps the items between Show and LayOut. Closing goes
 * through OnClickClose whether by tap or by time.
 */
#include "client/ui/windows/LootgetController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/ui/UIController.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/goods/ECurrency.h"
#include "common/protocol/ESubScreen.h"
#include "platform/maths/Chance.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LootgetController)

    namespace
    {
        constexpr float RowWidth = 500, SingleHeight = 410;
        constexpr float Lingering = 5;

        void MuteGains(bool isMuted)
        {
            // The image layer may be absent, in which case there is nothing to mute.
            if (UIImages::I)
                UIImages::I->noCurrencies = isMuted;
        }
    }

    void LootgetController::OnWake()
    {
        // Remembered before any tween moves the box, as Show and LayOut both bring it back here.
        startPos_ = BoxImage->Area().Position();
        FonButton->OnClick.Add(this, &LootgetController::OnClickClose);
        BoxButton->OnClick.Add(this, &LootgetController::OnClickBox);
    }

    void LootgetController::OnEnable()
    {
        AudioCollection::UILootLoop(true, 2);
        // Paired with OnDisable, so the ordinary gains stay muted just as long as the window is
        // enabled.
        MuteGains(true);
    }

    void LootgetController::OnDisable()
    {
        AudioCollection::UILootLoop(false, 1);
        MuteGains(false);
    }

    void LootgetController::Show(const Lootget& loot)
    {
        SetActive(true);
        // Ends a LayOut left from an earlier box, which would otherwise close the window on the
        // new one.
        StopRoutines();
        Loot = loot;
        State = EState::Closed;
        Items.Clear();
        Fon->SetActive(true);
        Shower->Show(nullptr);
        UIController::I->LieOver(*this, ESubScreen::OuterWinner);
        AudioCollection::UiCongratulation();
        for (const auto& glow : {OpenImage, OpenImageDop})
        {
            // A tween still running would tint the image again after it was made transparent.
            Tweens::Kill(*glow);
            glow->Color = Colors::Transparent;
        }
        BoxImage->Sprite = BoxClosedSprite;
        Tweens::Kill(BoxImage->GetTransform());
        // The box may have been stopped in mid-bob, so it is put back before the new bobbing
        // starts from there.
        BoxImage->Area().SetPosition(startPos_);
        Tweens::Move(BoxImage->Area(), EAxis::Y, startPos_.Y + 25, 2).SetLoops(10, ELoop::BackAndForth);
    }

    void LootgetController::Glow(int pulses)
    {
        Tweens::Kill(*OpenImage);
        // Fades to white in 2 seconds, then swings between white and half transparent; the pulses
        // count single swings, not pairs.
        Tweens::Tint(*OpenImage, Color::White, 2)
            .OnDone(this, [this, pulses]
                    { Tweens::Tint(*OpenImage, Colors::HalfTransparent, 1).SetLoops(pulses, ELoop::BackAndForth); });
    }

    void LootgetController::OnClickBox()
    {
        if (State == EState::OpenDop)
            return OnClickClose();
        // Sent for the first tap and for the second; the closing tap has already returned above.
        ServerController::Game->SendLootget();
        if (State == EState::Closed)
        {
            State = EState::Open;
            AudioCollection::EmblemClick();
            Run(LayOut());
            return;
        }
        // LayOut is not stopped here, so its pause still closes the window if no third tap comes.
        State = EState::OpenDop;
        AudioCollection::LootSound();
        BoxImage->Sprite = BoxOpenDopSprite;
        Glow(20);
        if (const auto& layer = UIImages::I)
            for (const auto& source : GoldsRoot->Children())
            {
                // Set for one flight and cleared right after it, or later flights of currency
                // would start from this spot too.
                layer->CurrencyFromPosition = UIImages::PixelOf(source->GetTransform());
                layer->ShowCurrencyFly(ECurrency::Gold, Chance::Source().Next(3, 10));
                layer->CurrencyFromPosition.reset();
            }
    }

    Routine LootgetController::LayOut()
    {
        auto& box = BoxImage->Area();
        BoxImage->Sprite = BoxOpenSprite;
        // Ends the bobbing, which would pull against the moves below.
        Tweens::Kill(box.GetTransform());
        // The box dips by 50 from wherever the bobbing left it, then returns to its first place
        // within a second.
        Sequence()
            .Append(Tweens::Move(box, EAxis::Y, box.Position().Y - 50, 0.2f))
            .Append(Tweens::Move(box, startPos_, 1));
        Glow(10);
        Items.ShowAll(Loot.Items, *ItemsPrefab, *ItemsRoot, [](const AnyItem& item, auto& view) { view.Show(item); });
        Utils::Fade(*ItemsRoot, 0, 1, 0.5f);

        const auto count = static_cast<float>(Loot.Items.size());
        // A single item gets a fixed height of its own; several lie at the height of the marker.
        const float y = Loot.Items.size() == 1 ? SingleHeight : ItemsToPos->LocalPosition().Y;
        for (size_t i = 0; i < Loot.Items.size(); ++i)
        {
            auto& view = *Items.Instances[i];
            view.GetComponent<Rectangle>()->SetWidth(RowWidth / count);
            // Centres the row on 0: two items are 250 wide and lie at -125 and 125, while a single
            // one lies at 0. With no items the loop does not run, so the division by count is not
            // reached.
            Tweens::MoveLocal(view.GetTransform(), {RowWidth / count * (static_cast<float>(i) - (count - 1) / 2), y, 0},
                              0.7f);
            // Makes the items set off one after another.
            co_await Seconds{0.1f};
        }
        co_await Seconds{Lingering};
        // This stops the routine it is called from, so nothing may follow it here.
        OnClickClose();
    }

    void LootgetController::OnClickClose()
    {
        // Comes first so that a tap also cancels the closing that LayOut still has pending.
        StopRoutines();
        Shower->Hide(nullptr);
        Fon->SetActive(false);
        UIController::I->Leave(*this);
        Items.ForAllActive(
            [](auto& view)
            { Tweens::Move(view.GetTransform(), SceneComponentsExt::ToVector3(UIImages::LeftCorner()), 1); });
        // Leaves the items the second they need to fly to the corner before the window is switched
        // off.
        Delay(1,
              [this]
              {
                  BoxButton->LetCoveredRest(1); // he may go on tapping the box
                  SetActive(false);
              });
    }
}
