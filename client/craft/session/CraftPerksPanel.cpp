/*
 * Shows the perks of a quest as a column of buttons, explains them once and lets them flash when
 * they are used. Init builds a row for each known perk, and the rows then drive the rest: their
 * number gives the height of the open column, their pictures place the hints, and their names are
 * matched against the craft actions that are reported. The hints run as a routine beside this, and
 * a touch can hide them early.
 */
#include "client/craft/session/CraftPerksPanel.h"

#include "base/Records.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/session/CraftController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/craft/ActionsController.h"
#include "common/equipment/BaseItem.h"
#include "common/player/craft/CraftData.h"
#include "common/texts/InfoTexts.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(CraftPerksPanel)

    namespace
    {
        constexpr float ClosedHeight = 70, RowHeight = 80;
        constexpr float PopSeconds = 0.5f;
        constexpr size_t MostAtFullSize = 7;
        constexpr float Smaller = 0.9F;

        // clang-format off
        constexpr std::pair<std::string_view, const char*> Hints[] = {
            {"Add",          "ПризватьЭлемент"},     {"Add2",      "ПризватьЭлемент"},
            {"Add3",         "ПризватьИРазбудить"},  {"Move",      "ПередвинутьЭлемент"},
            {"Power",        "СилаДо3"},             {"Power2",    "СилаДо6"},
            {"Abilitys",     "Способности1Уровня"},  {"Abilitys2", "Способности2Уровня"},
            {"Abilitys3",    "Способности3Уровня"},  {"Abilitys4", "Способности4Уровня"},
            {"Slot1",        "УстойчивостьМодулей"}, {"Slot2",     "ДобавитьМодули"},
            {"Chronograph",  "BoardThreeInRow"},     {"Cluster",   "BoardMoveAndWake"},
            {"Chronograph2", "ТриВУгол"},            {"AliancePower", "СилаОднотипных"},
        };
        // clang-format on

        // By CraftActionTypes.
        constexpr std::string_view PerkOfAction[] = {"Add", "Move", "Chronograph", "", "Power", "Cluster", "Slot"};

        // The text is copied into the callback, so it stays valid if the panel opens after this
        // function has returned.
        void Describe(const std::string& perk)
        {
            const auto info = TextLocalExt::LoadPerk(perk);
            const auto text = fmt::format("<color=#FFFF00>{}</color> \n{}", info.Name, info.Description);
            CraftRightPanelController::I->SwitchPanelState(LeftPanelState::FullOpenCoverdown,
                                                           [text] { CraftRightPanelController::I->ShowText(text); });
        }
    }

    // A perk without an entry in the table gives an empty text, and ShowArrowsPerk then shows no
    // hint for it.
    std::string CraftPerksPanel::GetPerkText(std::string_view perkName)
    {
        for (const auto& [name, key] : Hints)
            if (name == perkName)
                return LocalText::Get(key);
        return "";
    }

    void CraftPerksPanel::Init(const std::vector<std::string>& perks)
    {
        std::vector<Ref<BasePerk>> rows;
        // Names that the craft data does not know get no row. Of items with the same name the
        // first is taken, so a name has one row at most.
        for (const auto& item : CraftData::Items())
            if (const auto perk = std::dynamic_pointer_cast<BasePerk>(item);
                perk && std::ranges::count(perks, perk->Name) && !std::ranges::count(rows, perk->Name, &BasePerk::Name))
                rows.push_back(perk);

        for (const auto& perk : s_UIPreCraft::SortPerks(rows, SortPerkE::Name))
        {
            const auto &name = perk->Name, &sprite = perk->Sprite;
            auto& button = *Clone(PerkInfPref, {.Parent = Rows});
            button.GetObject().Name = name;
            button.SetActive(true);
            // The name is captured as a copy, since the reference belongs to the loop.
            button.OnClick.Add(this, [perk = name] { Describe(perk); });
            auto& row = perksImages_.emplace_back(
                Row{name, sprite, button.GetObject().Child("Picture")->GetComponent<Image>()});
            row.Picture->Sprite = ImageExt::GetPerkSprite(sprite + "_ac");
            // The last character of the name gives the level, shown as dots: "Abilitys3" gets
            // three. "Add" ends in 'd', which gives 52, is out of range and gets none. The name
            // must not be empty.
            const int level = name.back() - '0';
            button.GetComponentBelow<Text>()->Content =
                std::string(level >= 1 && level <= 5 ? static_cast<size_t>(level) : 0, '.');
        }
        // The size is known only after the loop. Eight rows are the first to be shrunk, and
        // ShowArrowsPerk makes up for it.
        if (perksImages_.size() > MostAtFullSize) // upright, the last one would lie under the options
            GetTransform().SetScale(Smaller);
        ActionsController::OnCraftAction.Add(this, &CraftPerksPanel::OnActionTriggeredPerkList);
        OpenLeftPerks(true);
        Input::OnDown().Add(this, &CraftPerksPanel::UncoverTouched);
        Run(ShowArrowsPerk());
    }

    void CraftPerksPanel::OpenLeftPerks(bool open)
    {
        auto& area = *GetComponent<Rectangle>();
        Tweens::Kill(area, true);
        // Three rows give 70 + 3 * 80 = 310 when open; closed, or without rows, it is 70.
        Tweens::Resize(area, EAxis::Y, ClosedHeight + (open ? RowHeight * static_cast<float>(perksImages_.size()) : 0),
                       1);
    }

    void CraftPerksPanel::OnClickOpenLeftPerks()
    {
        // The running resize has to end before the height is read, because that height decides
        // between opening and folding.
        Tweens::Kill(*GetComponent<Rectangle>(), true);
        OpenLeftPerks(GetComponent<Rectangle>()->Height() <= ClosedHeight);
    }

    // The hints come one by one and go the same way. Three of them take 2 s of waiting, 1.5 s to
    // appear, 2 s to be read and 1.5 s to vanish.
    Routine CraftPerksPanel::ShowArrowsPerk()
    {
        constexpr float PauseSeconds = 2;
        co_await Seconds{PauseSeconds};
        for (const auto& row : perksImages_)
        {
            const auto hint = GetPerkText(row.Perk);
            if (hint.empty())
                continue;
            // Entered in the list before it grows, so that a touch can already hide it.
            auto& place = arrowsForPerk_.emplace_back(Clone(ArrowPref.Get(), {.Parent = &GetObject()}))->GetTransform();
            place.SetActive(true);
            place.GetComponentBelow<Text>()->Content = hint;
            place.GetComponent<Rectangle>()->Refresh();
            place.SetPosition({place.Position().X, row.Picture->GetTransform().Position().Y, 0});
            place.SetScale(0);
            // The hint inherits the scale of the panel. At 0.9 it grows to about 1.11, which
            // together gives full size again.
            co_await Tweens::Scale(place, 1 / GetTransform().Scale().X, PopSeconds); // small letters nobody can read
        }
        co_await Seconds{PauseSeconds};
        co_await RemoveArrows();
    }

    Routine CraftPerksPanel::RemoveArrows()
    {
        // The list is emptied first, so UncoverTouched no longer reaches hints that are about to
        // be destroyed. Those hidden by a touch are destroyed here too.
        for (const auto& arrow : std::exchange(arrowsForPerk_, {}))
        {
            co_await Tweens::Scale(arrow->GetTransform(), 0, PopSeconds);
            arrow->Destroy();
        }
    }

    // They may lie over the edge of a wide field.
    void CraftPerksPanel::UncoverTouched(const Touch& touch)
    {
        // Only hidden, not destroyed, because ShowArrowsPerk may still be scaling it.
        for (const auto& arrow : arrowsForPerk_)
            if (arrow->GetComponent<Rectangle>()->Contains(touch.Position))
                arrow->SetActive(false);
    }

    void CraftPerksPanel::OnActionTriggeredPerkList(CraftActionTypes action)
    {
        // The number of the action is the index, so the table must keep the order of the enum and
        // have an entry for each value. The empty entry matches no row and the action passes
        // without a flash.
        const auto row = std::ranges::find(perksImages_, PerkOfAction[ToNumber(action)], &Row::Perk);
        if (row == perksImages_.end())
            return;
        auto& picture = *row->Picture;
        // A second use during a flash would start from an enlarged picture, so the old tween is
        // ended and the scale set back.
        Tweens::Kill(picture.GetTransform());
        picture.GetTransform().SetScale(1);
        picture.Sprite = ImageExt::GetPerkSprite(row->Sprite);
        // Two loops go from 1 to 1.2 and back within a second; then the "_ac" picture from Init
        // returns.
        Tweens::Scale(picture.GetTransform(), 1.2f, PopSeconds)
            .SetLoops(2, ELoop::BackAndForth)
            .OnDone([&picture, sprite = row->Sprite] { picture.Sprite = ImageExt::GetPerkSprite(sprite + "_ac"); });
    }
}
