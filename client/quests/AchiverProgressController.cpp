/*
 * Draws a caption over a growing bar and, for a race, lays rivals' bars, prizes and a medal along
 * it. Both ways of showing go through ShowProgressLine for the main bar. The race version first
 * removes what an earlier call added, then adds bars, prizes and medal in that order. Positions
 * are worked out from the width of ProgressBack, so they follow its layout.
 */
#include "client/quests/AchiverProgressController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/MemberTexts.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{
    RECORDS(AchiverProgressController)

    namespace
    {
        // Millions, too, without an exponent.
        std::string Plain(float value)
        {
            // The g format alone would turn 5000000 into 5e+06; 2.5 still comes out as 2.5.
            return value == std::trunc(value) ? fmt::format("{0:.0f}", value) : fmt::format("{0:g}", value);
        }
    }

    void AchiverProgressController::Show(const std::string& title, float current, float max, const Ref<Sprite>& sprite)
    {
        ShowNoInfo(fmt::format("{0} {1}/{2}", title, Plain(current), Plain(max)), current, max, sprite);
    }

    void AchiverProgressController::ShowNoInfo(const std::string& title, float current, float max,
                                               const Ref<Sprite>& sprite)
    {
        Title->Content = title;
        ShowProgress(current, max);
        if (Image)
            Image->Sprite = sprite ? sprite : Sprites::Get(&Sprites::Invisible);
    }

    void AchiverProgressController::ShowProgressLine(Platform::Image& progress, float current, float max)
    {
        // A maximum of 0 or less counts as a full bar, which also avoids the division. Negative
        // shares are raised to 0 further down.
        const float share = max > 0 ? std::min(current / max, 1.0F) : 1;
        if (auto* column = GetObject().Parent())
            LayoutGroup::Rebuild(*column); // a new bar is as wide as its pattern until then
        const auto& back = ProgressBack->Area();
        // Ends an earlier animation first, so that two of them do not pull at the same bar.
        Tweens::Kill(progress.GetTransform());
        // On a back 300 wide, half the way with DeltaX 16 gives 166; a share of 0 still leaves a
        // bar of 16.
        Tweens::Resize(progress.Area(), {back.Width() * std::max(share, 0.0F) + DeltaX, back.Height()}, 1);
    }

    void AchiverProgressController::ShowImageOnLine(float current, float max, Platform::Image& image, float y,
                                                    float duration)
    {
        constexpr float atOnce = 0.1F;

        const float width = ProgressBack->Area().Width();
        // Measured from the middle of the bar: 3 of 4 on a width of 300 is 225 - 150 = 75. Nothing
        // is clamped, so a current above max lands beyond the end.
        const float x = width * current / max - width / 2;
        image.Area().Refresh(); // a widget can be moved once it has stood somewhere
        auto& place = image.GetTransform();
        const bool isAtOnce = duration < atOnce;
        // An image that is to slide keeps its x for now and takes only its height at once.
        place.SetLocalPosition(
            {isAtOnce ? x : place.LocalPosition().X, ProgressBack->GetTransform().LocalPosition().Y + y, 0});
        if (!isAtOnce)
            Tweens::MoveLocal(place, EAxis::X, x, 1);
    }

    // ---- the race ----

    Image& AchiverProgressController::AddMark()
    {
        auto* mark = Clone(Image, {.Parent = &GetObject()});
        mark->SetActive(true);
        return *mark;
    }

    void AchiverProgressController::Show(EMainTargetGroup target, const std::vector<AchiverTarget>& targets,
                                         float current, float max, std::vector<Rival> rivals)
    {
        Title->Content = fmt::format("{0} {1}/{2}", TextLocalExt::GetTextWin(target), Plain(current), Plain(max));
        ShowProgress(current, max);
        // Keeps the first StaticChilds children and removes the bars and marks of the last call.
        // It must run before new ones are added, or they would be removed too.
        SceneComponentsExt::DestroyChilds(GetObject(), StaticChilds);
        ShowRivals(std::move(rivals), max);
        ShowPrizes(targets);
        ShowMedal(target, max);
    }

    // Shorter bars lie on longer ones.
    void AchiverProgressController::ShowRivals(std::vector<Rival> rivals, float max)
    {
        // Without the shared images the rivals' bars are left out, but prizes and medal are still
        // drawn.
        if (!UIImages::I)
            return;
        // Longest first, since later children lie on top: 40, 75, 10 are added as 75, 40, 10.
        // Equal rivals keep the order they came in.
        std::ranges::stable_sort(rivals, std::greater(), &Rival::first);
        for (const auto& [position, color] : rivals)
            if (position >= 0)
            {
                auto* bar = Clone(UIImages::I->ProgressBoss, {.Parent = &GetObject()});
                bar->Color = color;
                // ShowProgressLine changes only the size, so the place has to be set here.
                bar->Area().SetPosition(ProgressFront->Area().Position());
                ShowProgressLine(*bar, static_cast<float>(position), max);
            }
    }

    void AchiverProgressController::ShowPrizes(const std::vector<AchiverTarget>& targets)
    {
        constexpr Vector2 lastSize{70, 70};
        constexpr float above = 9;

        const auto count = static_cast<float>(targets.size());
        for (size_t i = 0; i < targets.size(); ++i)
        {
            const bool isLast = i + 1 == targets.size();
            auto& mark = AddMark();
            mark.Color = Colors::GetColor(targets[i].Taker);
            mark.Sprite = ImageExt::GetSprite(targets[i].Bonus);
            mark.Area().SetSize(isLast ? lastSize : Size64);
            // Prizes are spaced evenly by their number, not by what they require: four on a width
            // of 400 stand at -100, 0, 100 and 200. The last one, at the right end, is not lifted.
            // An empty list never gets here, so count is at least 1.
            ShowImageOnLine(static_cast<float>(i + 1), count, mark, isLast ? 0 : above, 0);
        }
    }

    void AchiverProgressController::ShowMedal(EMainTargetGroup target, float max)
    {
        constexpr float size = 0.3F;

        const auto& location = PlayerModel::Location();
        // The medal stands for the player's own count at the present location, so it belongs only
        // in the race for that location's target group.
        if (location.GetTargetGroup() != target)
            return;
        auto& medal = AddMark();
        medal.Sprite = ImageExt::GetSpriteMedal(target);
        medal.SetNativeSize();
        ShowImageOnLine(static_cast<float>(PlayerModel::I->TerraPlayer->Targets->GetTargetCount(location)), max, medal,
                        0, 1);
        Tweens::Scale(medal.GetTransform(), size, 1);
    }
}
