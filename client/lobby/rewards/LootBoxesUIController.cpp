/*
 * Runs the list of stored boxes, where they are opened one at a time or melted into gold together.
 * AskForList notes the current page and sends the request, IsListWanted tells whether the player
 * is still on that page, and Show draws the answer. The tiles hold the selection; ShowFilters
 * counts it anew after each change and unlocks the melting button. Melting cannot begin while a
 * box is being opened, and a melting box cannot be opened. Afterwards the list is asked for again
 * and not corrected on the spot.
 */
#include "client/lobby/rewards/LootBoxesUIController.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/rewards/LootBoxController.h"
#include "client/lobby/rewards/WaitingPrizes.h"
#include "client/socialmap/ImageInformerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/TextResource.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Client
{
    RECORDS(LootBoxesUIController)

    namespace
    {
        // Reads the grade that belongs to the kind. Whatever is neither Mastery nor Luck falls to
        // Multykill.
        ERarety GradeOf(const Lootbox& box, EBattleSkill kind)
        {
            return kind == EBattleSkill::Mastery ? box.Mastery : kind == EBattleSkill::Luck ? box.Luck : box.Multykill;
        }
    }

    void LootBoxesUIController::OnWake()
    {
        ToGoldButton->OnClick.Add(this,
                                  [this]
                                  {
                                      // A second press during a melt would send the same boxes
                                      // again, as their tiles stay selected until the list is
                                      // shown anew.
                                      if (!melting_.IsRunning() && !IsOpening())
                                          melting_ = Run(Melt());
                                  });
    }

    void LootBoxesUIController::OnEnable()
    {
        // One timer moves all the countdowns, so the tiles need none of their own. It also unlocks
        // the button of a box whose time has come while the list is open.
        Repeat(1, 1, [this] { Pool.ForAllActive(&LootBoxController::ShowTime); });
    }

    ESubScreen LootBoxesUIController::PageNow()
    {
        // Without a UIController the page is None, so a request made then still matches a check
        // made then.
        return UIController::I ? UIController::I->PageBelowHints() : ESubScreen::None;
    }

    void LootBoxesUIController::AskForList()
    {
        // Noted before sending, so the answer is compared with the page of this request. Only the
        // latest request counts, since there is one place to note it.
        askedOn_ = PageNow();
        ServerController::Game->SendGetLootboxes();
    }

    bool LootBoxesUIController::IsListWanted()
    {
        return askedOn_ == PageNow();
    }

    void LootBoxesUIController::Show(const std::vector<Ref<Lootbox>>& lootboxes)
    {
        if (!UIPlayController::I || PlayerLinks::IsBattle) // one has begun since the list was asked for
            return SetActive(false);
        UIPlayController::I->HideUI(true, false);
        UIController::I->SetStatus(ESubScreen::OuterLootboxes);
        UIPlayController::I->PutOffNews(); // the captain only makes room for a page that is there
        // Read before the window is activated: after the next line it would be false every time.
        const bool isNew = !IsActive();
        SetActive(true);
        ToGoldText->Content = TextResource::Переплавить;
        CountText->Content = fmt::format("{0}/{1}", lootboxes.size(), MainConstants::LootboxesLimit);
        // Shown only above the limit; a list that just reaches it gets no warning.
        LimitText->Content =
            std::ssize(lootboxes) > MainConstants::LootboxesLimit ? std::string(TextResource::МестоЗаполнено) : "";
        Pool.ShowAll(lootboxes, *LootBoxPrefab, *LootRoot,
                     [this, isNew](const Ref<Lootbox>& box, LootBoxController& tile)
                     {
                         tile.Show(box);
                         Bind(tile);
                         if (isNew) // it may come by itself, under a finger that meant something else
                             for (auto* button : {&*tile.OpenButton, &*tile.SelectButton})
                                 button->RestFor();
                     });
        // Comes after the tiles are filled, because it counts their boxes and selections, and Show
        // has just unselected each tile.
        ShowFilters();
    }

    // The handlers keep the tile and not the box. They read tile.Loot at the moment of the tap,
    // and so act on the box that was shown there last.
    void LootBoxesUIController::Bind(LootBoxController& tile)
    {
        SceneComponentsExt::SetOnClick(*tile.OpenButton,
                                       [this, &tile]
                                       {
                                           // One opening at a time for the whole list, and none
                                           // for a box that is on its way to gold.
                                           if (IsOpening() || tile.IsMelting)
                                               return;
                                           ServerController::Game->SendOpenLootbox(tile.Loot->_id);
                                           // The button waits for the reply, which is what
                                           // IsOpening looks for. When it is done the list hides
                                           // itself; otherwise it stays up.
                                           ReplyWait::Begin(*tile.OpenButton, OperationCode::OpenLootbox,
                                                            [this](bool isDone) { SetActive(!isDone); });
                                       });
        SceneComponentsExt::SetOnClick(*tile.SelectButton,
                                       [this, &tile]
                                       {
                                           // A box that is not ready cannot be selected, while a
                                           // selected one can be released at any time.
                                           tile.SetSelected(!tile.IsSelected() && tile.IsReady());
                                           ShowFilters();
                                       });
    }

    // Until its prizes are there: another chest would take their place, and a melted one has none.
    bool LootBoxesUIController::IsOpening() const
    {
        return std::ranges::any_of(Pool.Instances,
                                   [](const auto& tile) { return tile && tile->OpenButton->IsWaiting(); });
    }

    void LootBoxesUIController::ShowFilters()
    {
        // Each box is counted once for each kind. Two boxes of the same Mastery that differ in
        // Luck and in Multykill give 1 + 2 + 2 = 5 groups. The outer loop keeps the groups of one
        // kind together.
        std::vector<LootGroup> groups;
        bool isAnySelected = false;
        for (const auto kind : {EBattleSkill::Mastery, EBattleSkill::Luck, EBattleSkill::Multykill})
            Pool.ForAllActive(
                [&](LootBoxController& tile)
                {
                    isAnySelected = isAnySelected || tile.IsSelected();
                    const auto grade = GradeOf(*tile.Loot, kind);
                    auto group = std::ranges::find_if(groups, [&](const auto& one)
                                                      { return one.SkillGroup == kind && one.Rarety == grade; });
                    // The iterator that insert returns has to be kept, since growing the vector
                    // makes the old one invalid. The counts of a new group begin at 0.
                    if (group == groups.end())
                        group = groups.insert(group, {grade, kind});
                    ++group->Count;
                    group->Selected += tile.IsSelected();
                });
        SelectorPool.ShowAll(groups, *SelectorPrefab, *LootSelectorRoot,
                             [this](const LootGroup& group, ImageInformerController& view)
                             {
                                 // The mark is seen only when the whole group is selected: 2/3
                                 // leaves it clear, 3/3 shows it.
                                 view.InfoImage->Color = group.Selected < group.Count ? Color::Clear : Color::White;
                                 view.InfoText->Content = fmt::format("{0}/{1}", group.Selected, group.Count);
                                 view.Button->Image->Sprite = ImageExt::GetSpriteWight(group.SkillGroup);
                                 view.Button->Image->Color = group.Rarety == ERarety::Legend
                                                                 ? Theme::Current().ColorOf("Legendary") // light enough
                                                                 : Colors::GetColor(group.Rarety);
                                 // The group is captured by copy, because the vector it comes from
                                 // is gone when this method returns.
                                 SceneComponentsExt::SetOnClick(*view.Button, [this, group] { SelectGroup(group); });
                             });
        PickText->SetActive(!groups.empty());
        ToGoldButton->SetInteractable(isAnySelected);
    }

    // Only boxes of battles go by the group: the others are too good to be melted unseen.
    void LootBoxesUIController::SelectGroup(const LootGroup& group)
    {
        // Replaces the whole selection: tiles outside the group are unselected too. Boxes that are
        // not ready, or have no timer, are still counted in the group, so it may end at 2/3.
        Pool.ForAllActive(
            [group](LootBoxController& tile)
            {
                tile.SetSelected(GradeOf(*tile.Loot, group.SkillGroup) == group.Rarety && tile.Loot->IsHasTimer() &&
                                 tile.IsReady());
            });
        // ShowFilters gives a new handler to the very button whose click is being handled, so it
        // is put off until this one has returned.
        Delay(0, [this] { ShowFilters(); });
    }

    // What is left afterwards the server says: it may have refused.
    Routine LootBoxesUIController::Melt()
    {
        // Both lists are gathered before the first wait, so what the player taps during the
        // animation does not change what is melted.
        std::vector<Link<LootBoxController>> tiles;
        std::vector<std::string> ids;
        Pool.ForAllActive(
            [&](LootBoxController& tile)
            {
                if (!tile.IsSelected())
                    return;
                // Set before the first wait, so that none of these boxes can be opened while the
                // others are still turning.
                tile.IsMelting = true;
                tiles.emplace_back(&tile);
                ids.push_back(tile.Loot->_id);
            });
        WaitingPrizes::Drop(ids);
        // One request carries all the boxes, and the animation does not wait for its answer.
        ServerController::Game->SendLootToGold(ids);
        // The tiles go one after another: five of them take 5 × 0.3 seconds, and with the pause
        // after the loop the list is asked for after 2.5 seconds at the earliest.
        for (const auto& tile : tiles)
        {
            tile->ToGold();
            co_await Seconds{0.3f};
        }
        co_await Seconds{1};
        co_await Until{[this] { return !IsOpening(); }}; // the list would come over its prizes
        AskForList();
    }

    void LootBoxesUIController::Hide()
    {
        SetActive(false);
        UIPlayController::I->CloseCurrentUI();
    }
}
