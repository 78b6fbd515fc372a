/*
 * Draws one stored box as a tile and keeps the state the list needs: its opening time, its
 * selection and whether it is melting. Show fills everything from the box; afterwards ShowTime
 * alone moves the countdown on and unlocks the button. IsReady rests on the same opening time and
 * also limits what the list lets the player select. ToGold leaves the tile turned away until the
 * next Show turns it back.
 */
#include "client/lobby/rewards/LootBoxController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SmallVisuals.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/tasks/ETask.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LootBoxController)

    void LootBoxController::Show(const Ref<Lootbox>& loot)
    {
        Loot = loot;
        IsMelting = false;
        OpenTime = loot->GetOpenTime();
        const bool isFree = loot->Type == ELootboxType::Free;
        const bool hasExtra = loot->State != ELootboxState::None; // since it was first opened
        const float extra = hasExtra ? 0 : loot->GetApBonuses(*PlayerModel::I->Player);
        // Undoes the quarter turn that ToGold leaves on a tile that is used again.
        GetTransform().SetLocalRotation({});
        ShowImage(*loot);
        CpText->Content = fmt::format("{1} {0}", TextResource::CP, loot->GetAwardPoints());
        // The extra as a share of the farmed points: 30 on top of 120 gives +25%. Without farmed
        // points there is nothing to divide by, and the text stays empty.
        X2Text->Content = extra > 0 && loot->FarmedCP > 0
                              ? fmt::format("+{0:.0f}%", extra * 100 / static_cast<float>(loot->FarmedCP))
                              : "";
        InfoText->Content = loot->Task == ETask::None ? LocalText::Get("LootBox") : TextLocalExt::GetName(loot->Task);
        InfoText->Color = isFree ? Colors::TRYellow : Color::White;
        OpenText->Content = LocalText::Get("LootOpen");
        DelayImage->SetActive(loot->State == ELootboxState::Delay);
        Aura->SetActive(isFree);
        // Also ends the tint that may still run from the box shown here before.
        SetSelected(false);
        ShowTime();
    }

    void LootBoxController::ShowImage(const Lootbox& loot)
    {
        PartsBox->SetActive(loot.IsHasTimer());
        switch (loot.Type)
        {
        case ELootboxType::Special: SizeImage->Sprite = ImageExt::GetBoxSprite(loot.Task); break;
        case ELootboxType::Operation: SizeImage->Sprite = ImageExt::LoadI("BoxXOperation"); break;
        case ELootboxType::Goal: SizeImage->Sprite = ImageExt::LoadI("BoxXGoal"); break;
        case ELootboxType::Glavdaylik:
        case ELootboxType::Quest:
        case ELootboxType::Mission: SizeImage->Sprite = ImageExt::GetBoxSprite(loot.Giver); break;
        // The remaining types are put together from several pictures, one each for Mastery and
        // Luck and two for Multykill. The cases above need SizeImage alone.
        default:
            RaretyImage->Sprite = ImageExt::GetBoxSprite(loot.Mastery, "BoxRarety");
            LuckImage->Sprite = ImageExt::GetBoxSprite(loot.Luck, "BoxLuck");
            SizeImage->Sprite = ImageExt::GetBoxSprite(loot.Multykill, "Size1");
            SizeImageBack->Sprite = ImageExt::GetBoxSprite(loot.Multykill, "Size2");
        }
    }

    bool LootBoxController::IsReady() const
    {
        // The comparison is strict: in the very second of OpenTime the box is not ready yet.
        return OpenTime < Times::Now;
    }

    void LootBoxController::ShowTime()
    {
        const int left = Times::GlobalSecondsFromNow(OpenTime);
        // With one second left the time is still shown; below that it gives way to the text for
        // opening.
        TimeText->Content = left < 1 ? "" : Times::ToTimeStringHMS(left);
        OpenText->SetActive(left < 1);
        OpenButton->SetInteractable(IsReady());
    }

    void LootBoxController::SetSelected(bool isSelected)
    {
        isSelected_ = isSelected;
        SelectButton->SetSelected(isSelected);
        // A tint still running would paint over the white set next, and a second selection would
        // add another loop.
        Tweens::Kill(*SizeImage);
        SizeImage->Color = Color::White;
        if (isSelected)
            Tweens::Tint(*SizeImage, Color::Yellow, 1).SetLoops(-1, ELoop::BackAndForth);
    }

    void LootBoxController::ToGold()
    {
        const auto place = UIImages::PixelOf(*this);
        UIImages::ShowUIAnimationGexaedr(place - Vector2{0, 50});
        // Set for the one call below and reset right after it, so that later currency changes do
        // not start from this tile.
        UIImages::I->CurrencyFromPosition = place;
        // The number grows with the digits of the points and not with the points: 500 gives 2 + 2
        // = 4. The lower bound of 1 keeps the logarithm defined, so 0 points give 2.
        UIImages::I->OnUpdate(ECurrency::Gold, ToIntTruncated(std::log10(std::max(Loot->FarmedCP, 1))) + 2);
        UIImages::I->CurrencyFromPosition.reset();
        // Seen edge-on, a flat tile disappears while its object stays active.
        GetTransform().SetLocalAngles({0, 90, 0});
    }
}
