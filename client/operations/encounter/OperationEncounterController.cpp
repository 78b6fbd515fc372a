/*
 * Draws one map point of an operation from the state of its encounter. Show first switches the
 * parts on or off for three cases, the start, a hidden point and a known one, and returns early
 * for the first two. Only a known point gets its own picture, its best loot, the flag, the party
 * counts and a click that opens the encounter window.
 */
#include "client/operations/encounter/OperationEncounterController.h"

#include "base/Records.h"
#include "client/operations/encounter/OperationEncounterInfoController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/UIObjects.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/PlayerOperation.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(OperationEncounterController)

    void OperationEncounterController::ShowPicture(const Ref<Sprite>& sprite, float scale)
    {
        // The sprite has to be set before SetNativeSize, which takes the size from it; the scale
        // then shrinks that size.
        Image->Sprite = sprite;
        Image->SetNativeSize();
        Image->GetTransform().SetScale({scale, scale, 1});
    }

    void OperationEncounterController::Show(const Ref<PlayerOperation>& operation, int pos)
    {
        constexpr float pictureSize = 0.3F, cloudSize = 0.35F;

        const auto& en = operation->GetEncounter(pos);
        const bool isStart = en.Id == EOperationEncounter::Start, isHidden = en.State == EOperationEncounterState::Hide;
        // These switches and the empty texts come before the early returns, so a view shown again
        // for another point does not keep its old flag, loot or title.
        Image->SetActive(!isStart);
        FlagImage->SetActive(!isStart && !isHidden);
        TypeImage->SetActive(!isStart && !isHidden);
        OpenButton->SetEnabled(!isStart && !isHidden);
        TitleText->Content = InfoText->Content = "";
        if (isStart)
            return;
        if (isHidden)
            return ShowPicture(ImageExt::GetSpriteOperationCloud(), cloudSize);

        ShowPicture(ImageExt::GetSprite(en.Id), pictureSize);
        // With no items max_element gives end(), and the invisible sprite is used; among equal
        // priorities the first item wins.
        const auto best = std::ranges::max_element(en.Items, {}, [](const auto& item) { return item.GetPriorityN(); });
        TypeImage->Sprite = best == en.Items.end() ? Sprites::Get(&Sprites::Invisible) : ImageExt::GetSprite(*best);
        TitleText->Content = TextLocalExt::Name(en.Id);
        // A MaxForce of 0 is divided as 1. A Force of 30 out of 120 fills 0.25.
        FlagProgressImage->FillAmount = static_cast<float>(en.Force) / static_cast<float>(std::max(en.MaxForce, 1));
        InfoText->Content = std::to_string(en.PartiesIn);
        if (en.PartiesNear > 0)
            InfoText->Content += fmt::format(" (+{0})", en.PartiesNear);
        Image->OutlineColor = en.GetBuildEffect() == EEcoEffect::None ? Color::Black : Color::Green;
        SceneComponentsExt::SetOnClick(*OpenButton,
                                       [operation, pos] { UIObjects::EncounterInfo()->Show(operation, pos); });
    }
}
