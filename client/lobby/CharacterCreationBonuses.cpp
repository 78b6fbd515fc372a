/*
 * Handles the choice of start bonuses and the wish for a new terra. Taps on the list gather in
 * SelecteBonuses, a draft that reaches StartBonuses and the server through SendBonuses once enough
 * cells are filled. The wish is IsNewTerra; while it is on, NewTerraBonuses keeps the earlier set,
 * so that taking the wish back restores it. The cells, the terra button, its label and its sound
 * all follow from these values and from whether the hero has a terra.
 */
#include <algorithm>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LobbyMessages.h"
#include "client/lobby/PlayButtonController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/ScreenParts.h"
#include "common/operations/AchivementType.h"
#include "common/player/Player.h"
#include "common/player/bonuses/StartBonusChoice.h"
#include "common/player/progress/AchivementTypeData.h"
#include "common/texts/TextLocalExt.h"
#include "platform/objects/Clone.h"
#include "platform/sound/SoundSource.h"
#include "platform/time/Tweens.h"

// What the hero screen prepares for the next terra: the wish for a new one, and the bonuses to begin with there.
namespace Trelvane::Client
{
    using Screen = CharacterCreationController;

    namespace
    {
        constexpr float ClosedCellAlpha = 0.4f;
        constexpr float BackToBoardSeconds = 5;

        bool HoldsTerra()
        {
            return !PlayerModel::I->Player->CurrentTerra.empty();
        }
    }

    // ---- the bonuses ----

    void Screen::FillBonusesList()
    {
        for (const auto& [id, type] : AchivementTypeData::Achivements())
        {
            const auto bonus = type.StartBonus;
            auto& button = *Clone(BonusPref, {.Parent = FirstBonusList});
            // The prefab's first child must carry the Image.
            auto& icon = *button.GetObject().Child(0)->GetComponent<Image>();
            button.GetObject().Name = NameOf(bonus);
            icon.Sprite = ImageExt::GetSprite(bonus);
            if (StartBonusChoice::IsOpen(PlayerModel::I->Player->Achivements, bonus))
            {
                // The bonus is captured by value, as the loop variable is gone by the time of the
                // tap.
                SceneComponentsExt::AddListener(button, [this, bonus] { SelectFirstBonus(bonus); });
                continue;
            }
            icon.Material = Materials::I ? Materials::I->BlackWhite : nullptr;
            icon.Color = Color::Gray;
            // A locked bonus still answers a tap: it names the achievement that opens it, but
            // cannot be chosen.
            button.OnClick.Add(
                [this, id = id]
                { FirstBonuseInfoText->Content = LocalText::Get("BonusLocked", TextLocalExt::Name(id)); });
        }
    }

    void Screen::ShowCells(const std::vector<Link<Image>>& cells, const Bonuses& bonuses) const
    {
        // With three cells and two bonuses the third cell gets the free sprite; bonuses beyond the
        // cells are not drawn.
        for (size_t i = 0; i < cells.size(); ++i)
            cells[i]->Sprite = i < bonuses.size() ? ImageExt::GetSprite(bonuses[i]) : FreeCellSprite;
    }

    void Screen::FillHeroBonuses()
    {
        ShowCells(HeroBonuses, StartBonuses);
    }

    // Who has earned fewer bonuses than there are cells chooses all of them.
    size_t Screen::CountCellsToFill() const
    {
        const auto open = static_cast<size_t>(PlayerModel::I->Player->Achivements.GetCountActivStartBonus());
        // With three cells, 2 open bonuses give 2, and 5 give 3. None open gives all 3 rather than
        // 0.
        return open > 0 ? std::min(open, SelectedBonuses.size()) : SelectedBonuses.size();
    }

    void Screen::ClearBonuses()
    {
        // Only the draft is emptied; StartBonuses and the server keep the last full choice until a
        // new one is complete.
        SelecteBonuses.clear();
        ShowCells(SelectedBonuses, SelecteBonuses);
        for (size_t i = 0; i < SelectedBonuses.size(); ++i)
            SelectedBonuses[i]->GetObject().Parent()->SetActive(i < CountCellsToFill());
    }

    void Screen::SelectFirstBonus(EStartMapBonus bonus)
    {
        // The description comes before the checks, so a bonus that is refused as a duplicate or
        // for want of a free cell can still be read about.
        FirstBonuseInfoText->Content = TextLocalExt::LoadInfo(bonus).Description;
        if (SelecteBonuses.size() == CountCellsToFill() || std::ranges::count(SelecteBonuses, bonus))
            return;
        SelecteBonuses.push_back(bonus);
        ShowCells(SelectedBonuses, SelecteBonuses);
        if (SelecteBonuses.size() < CountCellsToFill())
            return;
        if (SelectedHero())
            SendBonuses(SelecteBonuses);
        PlayButton->SetState(CreateHeroStageE::ChooseBonusesOk);
        // The full choice stays in view for a while before the board returns. SwitchView stops
        // this timer, so leaving earlier does not cause a second switch.
        backToBoard_ = Delay(BackToBoardSeconds, [this] { SwitchView(ViewE::Character); });
    }

    void Screen::OnClickRemoveBonus(int cell)
    {
        // A tap on a free cell ends here, as its index lies past the draft.
        if (cell < 0 || cell >= std::ssize(SelecteBonuses))
            return;
        // Later bonuses move up: with the first of three removed, the others stand in cells 0 and
        // 1.
        SelecteBonuses.erase(SelecteBonuses.begin() + cell);
        ShowCells(SelectedBonuses, SelecteBonuses);
        // The choice is incomplete again, so the pending return to the board is called off.
        backToBoard_.Stop();
    }

    void Screen::SendBonuses(const Bonuses& bonuses)
    {
        // An unchanged set costs no message. The comparison must come before the next assignment,
        // which makes both equal.
        if (bonuses == StartBonuses)
            return;
        // The profile's copy is changed along with StartBonuses, without waiting for an answer,
        // because OnStart reads the set from there.
        StartBonuses = PlayerModel::I->Player->Achivements.FirstBonuses = bonuses;
        ServerController::Game->SendUpdateFirstBonuses(bonuses);
    }

    // They can be changed only for a new terra.
    void Screen::EnableBonusCells()
    {
        const bool isTerraToCome = IsNewTerra || (SelectedHero() && !HoldsTerra());
        for (const auto& cell : OpenBonusesButtons)
        {
            cell->SetInteractable(isTerraToCome);
            cell->Image->SetAlpha(isTerraToCome ? 1 : ClosedCellAlpha);
        }
    }

    // ---- the new terra ----

    void Screen::OnNewTerraButtonClick()
    {
        if (StoryRules::HasNoOtherLand())
            return LobbyMessages::Tell("AfterTutorial");
        if (!SelectedHero() || !HoldsTerra())
            return LobbyMessages::Tell("NoTerraYet", TextResource::Продолжить);
        // Turning the wish on keeps the present bonuses, turning it off sends them back. The
        // exchange empties the store, so they are restored once. After SelectCharacter has cleared
        // it, nothing is restored.
        IsNewTerra = !IsNewTerra;
        if (IsNewTerra)
            NewTerraBonuses = StartBonuses;
        else if (NewTerraBonuses) // what was chosen for the new one goes with it, on the server too
            SendBonuses(*std::exchange(NewTerraBonuses, std::nullopt));
        // These three read IsNewTerra and StartBonuses, so they must follow the switch above.
        EnableBonusCells();
        SwitchView(ViewE::Character);
        ShowNewTerraButton();
    }

    void Screen::ShowNewTerraButton()
    {
        Client::Show(BonusPanel, !StoryRules::HasNoOtherLand() && !IsCreating());
        ShowNewTerraButton(SelectedHero() && !IsCreating());
    }

    void Screen::ShowNewTerraButton(bool show)
    {
        Client::Show(TerraButton, show);
        Client::Show(DnaButton, show && IsNewTerra);
        TerraButton->SetSelected(IsNewTerra);
        // The button calls for attention when the wish is on, and also when there is no terra at
        // all.
        StopPlayTerra(show && (IsNewTerra || !HoldsTerra()));
    }

    void Screen::StopPlayTerra(bool start)
    {
        // True starts the effect and false ends it. The old tween is killed first, since this runs
        // on many updates and tweens would otherwise pile up on the label; for the same reason a
        // sound already playing is not started again.
        Tweens::Kill(*TerraLabel);
        TerraLabel->Color = Color::Gray;
        if (!start)
            return TerraButtonAudioSource->Stop();
        Tweens::Tint(*TerraLabel, Color::White, 1).SetLoops(-1, ELoop::BackAndForth);
        if (!TerraButtonAudioSource->IsPlaying())
            TerraButtonAudioSource->Play();
    }
}
