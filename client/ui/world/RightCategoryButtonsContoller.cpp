/*
 * Runs the column of page buttons: a tap opens the button's category, and the building buttons
 * fold away under one button. Whatever changes the visible entries goes through ShowBuildButtons,
 * which sets the buttons first and then has FitHeight measure the result. Each frame the map gives
 * way if the column overlaps it.
 */
#include "client/ui/world/RightCategoryButtonsContoller.h"

#include <algorithm>
#include <cmath>

#include "base/Records.h"
#include "client/chat/EventInformerController.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/Attention.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/protocol/ESubScreen.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(RightCategoryButtonContoller, RightCategoryButtonsContoller)

    void RightCategoryButtonContoller::OnWake()
    {
        GetComponent<Button>()->OnClick.Add(this, [this] { UIPlayController::I->OnShopSubCategoryClick(Category); });
    }

    void RightCategoryButtonContoller::OnEnable()
    {
        // The button is switched off through a delay of 0 and not on the spot, as it is still in
        // the middle of being enabled here.
        if (!UIPlayController::HasPage(Category))
            Delay(0, [this] { SetActive(false); });
    }

    EventInformerController& RightCategoryButtonContoller::Informer()
    {
        if (!informer_)
        {
            informer_ = Clone(&Templates::Get<EventInformerController>("UI/Prefabs/Items/EventInformerController"),
                              {.Parent = &GetObject()});
            informer_->GetTransform().SetLocalPosition({-35, -35, 0});
        }
        return *informer_;
    }

    void RightCategoryButtonsContoller::OnWake()
    {
        I = this;
        DestroyButton->OnClick.Add(this,
                                   []
                                   {
                                       UIPlayController::I->ShowShops(false);
                                       DestroySystem::I->ShowForDestroy();
                                   });
        ShowBuildButtonsButton->OnClick.Add(this,
                                            [this]
                                            {
                                                Attention::TurnToMenu();
                                                ShowBuildButtons(true);
                                            });
        ShowBuildButtons(false);
    }

    // Whatever the screen's shape, half a map above the column tells nothing.
    void RightCategoryButtonsContoller::OnFrame()
    {
        if (!Map)
            return;
        const auto& column = *Scroll->GetObject().Parent()->GetComponent<Rectangle>();
        const auto own = column.Corners(), map = Map->Corners();
        // The map stays if the column is hidden, ends below the map or begins to the right of it.
        // A column top at 700 under a map bottom at 750 leaves it visible. Corners are read even
        // while the map is hidden, or it could not come back.
        Map->SetActive(!column.IsActive() || own[2].Y < map[0].Y || own[0].X > map[2].X);
    }

    void RightCategoryButtonsContoller::SelectButtons(ESubScreen category)
    {
        const auto& selected = category == ESubScreen::ShopPremium ? SuperSelectedSprite : SelectedSprite;
        for (const auto* button : GetComponentsBelow<RightCategoryButtonContoller>(true))
            button->GetComponent<Image>()->Sprite = button->Category == category ? selected : DefalutBack;
    }

    void RightCategoryButtonsContoller::ShowBuildButtons(bool show)
    {
        SceneComponentsExt::SetActive(BuildButtons, show);
        ShowBuildButtonsButton->SetActive(!show && TutorialOptoinsExt::IsShowBuildings(PlayerModel::TutorialStep()));
        FitHeight();
    }

    void RightCategoryButtonsContoller::FollowStory()
    {
        // Passing the present state keeps the fold as it is, but tests the tutorial step anew and
        // fits the height to the entries now there.
        ShowBuildButtons(IsUnfolded());
    }

    void RightCategoryButtonsContoller::FitHeight()
    {
        constexpr float most = 800, row = 68, spacing = 4;        // of the pages
        constexpr float hidden = 20, folded = 88, unfolded = 316; // the buildings below them

        const auto& rows = Scroll->GetObject().FindBelow("Rows")->Children();
        // Counts each entry's own flag, so the result is right even while the whole column is
        // hidden.
        const auto shown =
            static_cast<float>(std::ranges::count_if(rows, [](const auto& entry) { return entry->IsActiveSelf(); }));
        // Three cases: the fold button is there, the buildings are open, or the story shows
        // neither. IsUnfolded asks the first of BuildButtons, so that list must not be empty.
        const bool isFolded = ShowBuildButtonsButton->GetObject().IsActiveSelf();
        const float buildings = isFolded ? folded : IsUnfolded() ? unfolded : hidden;
        // The last row has no gap after it, hence the added spacing. Folded: (800 + 88 - 88 + 4) /
        // 72 gives 11 rows, 788 high. Unfolded: (800 + 88 - 316 + 4) / 72 gives exactly 8 rows,
        // 572 high. Further rows have to be scrolled to.
        const float fitting = std::floor((most + folded - buildings + spacing) / (row + spacing)); // none cut in two
        const float height = std::min(shown, fitting) * (row + spacing) - spacing;
        Scroll->SetHeight(height);
        Scroll->GetObject().Parent()->GetComponent<Rectangle>()->SetHeight(height + buildings);
    }
}
