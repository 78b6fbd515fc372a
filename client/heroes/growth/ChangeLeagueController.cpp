/*
 * Lets the player rework a hero's skills and classes on a deep copy and sends it to the server
 * only when he saves. The original in hero_ stays as the measure: Respec compares it with
 * currentCharacterState_ to find the points left, the experience spent and the gold due. A change
 * edits the copy and then calls Redraw, which works out the buttons, leagues and bars from it.
 * Saving runs through CheckActiveSaveButton and Close, and the window leaves once the server has
 * agreed. The developer functions alter the citizens and the level under the same rules.
 */
#include "client/heroes/growth/ChangeLeagueController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/DeveloperToggle.h"
#include "client/heroes/growth/ClassLineController.h"
#include "client/heroes/growth/ClassesViewController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/ui/LocalText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIObjects.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/heroes/Respec.h"
#include "common/player/progress/League.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/Serialization.h"
#include "platform/interface/PointerTrigger.h"

namespace Trelvane::Client
{
    RECORDS(ChangeLeagueController)

    namespace
    {
        constexpr int LastLevelExperience = 150'000;

        float Share(int part, int whole)
        {
            // A whole of 0 gives an empty bar instead of a division by zero.
            return whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0;
        }

        // How far a count has come over the leagues, each of which is as long as the others.
        float WayOver(int count, int leagues, int League::* needed)
        {
            float way = 0;
            for (int index = 1; index < leagues; ++index)
            {
                const int from = LeagueData::GetLeague(index - 1).*needed, to = LeagueData::GetLeague(index).*needed;
                // With needs of 0, 10 and 30, a count of 20 gives 1 for the first stretch and 0.5
                // for the second, so 0.75 of the way. The clamp stops a stretch from counting for
                // more than one or below zero.
                way += std::clamp(Share(count - from, to - from), 0.0f, 1.0f);
            }
            // Needs at least two leagues, or this divides by zero.
            return way / static_cast<float>(leagues - 1);
        }
    }

    void ChangeLeagueController::OnWake()
    {
        I = this;
        // One handler serves both buttons of a line, with +1 for plus and -1 for minus.
        for (const auto& line : ClassesView->Lines)
            for (const auto& [button, add] : {std::pair{line->ButtonPlus, 1}, {line->ButtonMinus, -1}})
            {
                button->SetActive(true);
                button->OnDown.Add(this, [this, line, add = add] { ChangeChar(*line, add); });
            }
        for (int index = 0; index < std::ssize(Leagues); ++index) // the locked ones answer, too
            Leagues[static_cast<size_t>(index)]->GetObject().GetOrAddComponent<PointerTrigger>().Click.Add(
                this, [this, index](const PointerEvent&) { ShowAbout(index); });
        InitCharacterClasses();
    }

    void ChangeLeagueController::InitCharacterClasses()
    {
        hero_ = PlayerModel::I->Character;
        // The clone must be deep: the skills are changed in place and would otherwise change in
        // the player's own hero.
        currentCharacterState_ = Serialization::DeepClone(hero_);
        citizens_ = PlayerModel::I->Player->Results.TotalCitizensCount;
        // The league in the copy has to be settled before Redraw, which marks it and shows the
        // needs of the next one.
        CheckLeague();
        Redraw();
        ClassesView->Enter(currentCharacterState_);
    }

    void ChangeLeagueController::Show(bool show)
    {
        SetActive(show);
        // The lobby screen and this window take turns: showing one hides the other.
        Client::Show(CharacterCreationController::I, !show);
    }

    void ChangeLeagueController::Leave()
    {
        // Cleared first, so that nobody reaches the window through it while it goes away. The
        // destruction comes last because the steps before it still use the object.
        I = nullptr;
        Show(false);
        UIObjects::Destroy(*this);
    }

    // ---- what is shown ----

    void ChangeLeagueController::CheckLeague()
    {
        // Runs upward without stopping, so the highest active league wins: with 0, 1 and 2 active
        // the result is 2. If none is active the copy keeps the league it had.
        for (int index = 0; index < std::ssize(Leagues); ++index)
            if (LeagueData::IsLeagueActive(*currentCharacterState_, citizens_, index))
                currentCharacterState_->League = index;
    }

    void ChangeLeagueController::Redraw()
    {
        CheckActiveFullResetMode();
        ClassesView->Show(currentCharacterState_);
        CheckActiveLineButtons();
        ShowLeagues();
        ShowMeans();
    }

    // It ends with the last class that he takes back.
    void ChangeLeagueController::CheckActiveFullResetMode()
    {
        // Can only end the mode, not start it. A hero who had 3 classes stays in it with 2 and
        // leaves it with 3.
        FullResetMode = FullResetMode && currentCharacterState_->Classes.size() < hero_->Classes.size();
    }

    void ChangeLeagueController::CheckActiveLineButtons()
    {
        for (const auto& line : ClassesView->Lines)
        {
            auto& skill = currentCharacterState_->Characteristics->GetCharacteristic(line->ViewType);
            line->ButtonMinus->SetInteractable(skill.Percent > 0);
            // CanRaise changes the skill for a moment, which is why the reference above is not
            // const.
            line->ButtonPlus->SetInteractable(CanRaise(skill));
        }
    }

    void ChangeLeagueController::ShowLeagues()
    {
        const auto count = static_cast<int>(Leagues.size());
        for (int index = 0; index < count; ++index)
        {
            auto& button = *Leagues[static_cast<size_t>(index)];
            button.SetCaption(std::to_string(LeagueData::GetLeague(index).Number));
            button.SetInteractable(LeagueData::IsLeagueActive(*currentCharacterState_, citizens_, index));
            button.SetSelected(index == currentCharacterState_->League);
        }
        // In the last league there is no next one, so the index stays there and its own needs are
        // shown.
        const auto& next = LeagueData::GetLeague(std::min(currentCharacterState_->League + 1, count - 1));
        LevelPointCount->Content = fmt::format("{}/{}", currentCharacterState_->Level, next.NeededLevel);
        TerraPointCount->Content = fmt::format("{}/{}", citizens_, next.NeededCitizensCount);
        Level->FillAmount = WayOver(currentCharacterState_->Level, count, &League::NeededLevel);
        Lands->FillAmount = WayOver(citizens_, count, &League::NeededCitizensCount);
    }

    void ChangeLeagueController::ShowAbout(int index)
    {
        const auto& league = LeagueData::GetLeague(index);
        // A blank hero of the needed level serves to ask how many class points that level gives.
        Character newcomer;
        newcomer.Level = league.NeededLevel;
        About->Content = LocalText::Get("LeagueGives", league.Number, league.NeededLevel, league.NeededCitizensCount,
                                        newcomer.GetClassPoints(), Respec::GetPointWorth(league));
        if (const int free = currentCharacterState_->GetClassPoints(); free > 0)
            About->Content += " " + LocalText::Get("LeagueFreeClasses", free);
    }

    void ChangeLeagueController::ShowMeans()
    {
        // In cheat mode more can be spent than there is; the player then sees 0, not a negative
        // number.
        const int left = std::max(FreeXP(), 0);
        SkillPointsText->Content = std::to_string(SkillPoints());
        FreeXPText->Content = std::to_string(left);
        // The skill bar is measured against the original hero, the experience bar against the
        // copy.
        ProgressBarSkillPoints->FillAmount = Share(SkillPoints(), Respec::CalculationMaxSkillPoints(*hero_));
        ProgressBarFreeXP->FillAmount = Share(left, Respec::MaxFreeXP(*currentCharacterState_));
    }

    // ---- changes ----

    int ChangeLeagueController::SkillPoints() const
    {
        // The count is negative while points are still to be spent, so the sign is turned: -5
        // gives 5 left, and 3 gives 0.
        return std::max(-Respec::CountSkillPoints(*hero_, *currentCharacterState_), 0);
    }

    int ChangeLeagueController::FreeXP() const
    {
        // What the copy has, less what the changes from the original cost. Below zero means that
        // the changes cost too much.
        return Respec::CalculationFreeXP(*currentCharacterState_) -
               Respec::Reckon(*hero_, *currentCharacterState_).Experience;
    }

    bool ChangeLeagueController::IsAffordable() const
    {
        // Spending exactly everything is still allowed.
        return CheatMode || FreeXP() >= 0;
    }

    bool ChangeLeagueController::CanRaise(Characteristic& skill)
    {
        if (skill.Percent >= skill.GetLimitSckillPersent(*currentCharacterState_))
            return false;
        // The step is tried on the skill itself, since the cost is reckoned from the whole copy.
        // The skill must therefore belong to currentCharacterState_, and nothing may return before
        // it is set back.
        ++skill.Percent;
        const bool isAffordable = IsAffordable();
        --skill.Percent;
        return isAffordable;
    }

    void ChangeLeagueController::ChangeChar(const ClassLineController& line, int add)
    {
        auto& skill = currentCharacterState_->Characteristics->GetCharacteristic(line.ViewType);
        // The same limits as for the buttons, so a press can neither pass the limit nor go below
        // 0.
        if (add > 0 ? !CanRaise(skill) : skill.Percent < 1)
            return;
        // Must come before the open cells are counted. If 4 of 6 cells remain open during a reset,
        // the classes of cells 4 and 5 are erased; for a class that is not held the erase does
        // nothing. Outside a reset the classes stay.
        skill.Percent += add;

        // During a reset a class goes with the skill that has opened it.
        for (auto cell = static_cast<size_t>(line.GetOpenCells(*currentCharacterState_));
             FullResetMode && cell < line.Cells.size(); ++cell)
            std::erase(currentCharacterState_->Classes, line.Cells[cell]->Class);
        Redraw();
    }

    void ChangeLeagueController::FullReset()
    {
        // Set before Redraw, which keeps the mode only if the hero had classes to lose. For one
        // without any it ends within this same call.
        FullResetMode = true;
        currentCharacterState_->Classes.clear();
        for (auto* skill : currentCharacterState_->Characteristics->GetPrimaryCharacteristics())
            skill->Percent = 0;
        ClassesView->OnCloseButtonClick();
        Redraw();
    }

    int ChangeLeagueController::GetPrice(EHeroClass kind) const
    {
        // Priced by the original hero, so choices made in the window do not alter it.
        return Respec::GetClassPrice(*hero_, kind);
    }

    bool ChangeLeagueController::CheckAddClassOnFullResetMode(EHeroClass kind)
    {
        // Tried on the copy and taken back, as in CanRaise; the answer leaves no trace in the list
        // of classes.
        currentCharacterState_->Classes.push_back(kind);
        const bool isAffordable = IsAffordable();
        currentCharacterState_->Classes.pop_back();
        return isAffordable;
    }

    void ChangeLeagueController::AddClass(EHeroClass kind)
    {
        currentCharacterState_->AddClass(kind);
        // Also ends a reset once the hero has as many classes as before.
        Redraw();
    }

    // ---- saving ----

    void ChangeLeagueController::CheckActiveSaveButton()
    {
        constexpr float Seconds = 2;
        // Missing classes block saving. With no skill points left it saves at once; otherwise the
        // player is told the price in gold and must confirm that he leaves points unspent.
        if (currentCharacterState_->Classes.size() < hero_->Classes.size())
            MessageBox::I().Show(LocalText::Get("LeagueSpendClasses"), Seconds);
        else if (SkillPoints() == 0)
            Close();
        else
            MessageBox::I().Show(
                LocalText::Get("LeagueSpendSkills") + "\n" +
                    LocalText::Get("LeagueGold", Respec::Reckon(*hero_, *currentCharacterState_).Gold),
                [self = Link(this)]
                {
                    // The window may be gone before the player answers, so the link is checked
                    // first.
                    if (self)
                        self->Close();
                },
                "OK");
    }

    // After a refusal the window stays, with all that was chosen.
    void ChangeLeagueController::Close()
    {
        // Goes before the respec, which may carry a league that only this number of citizens
        // allows.
        if (CheatMode)
            ServerController::Game->SendChangeCitizensTotal(citizens_);
        // The gold is reckoned again at the moment of sending, from the same two heroes as in the
        // message.
        ServerController::Game->SendRespec(*currentCharacterState_,
                                           Respec::Reckon(*hero_, *currentCharacterState_).Gold);
        ReplyWait::Begin(
            *SaveButton, OperationCode::Respec,
            [this](bool isDone)
            {
                if (!isDone)
                    return;
                // The league is taken over only after the server agrees, and before Leave destroys
                // the window that holds the copy.
                LeagueData::SetLeague(currentCharacterState_->League);
                Leave();
            },
            "LeagueClassLost");
    }

    // ---- for developers ----

    void ChangeLeagueController::ActiveCheat()
    {
        // Only an admin can switch it on, but switching it off works for anyone.
        CheatMode = !CheatMode && DeveloperToggle::IsAdmin;
        TestButtonsForLeague->SetActive(CheatMode);
        // With cheats on, the citizens start at the maximum; off, they return to the player's real
        // count.
        citizens_ = CheatMode ? LeagueData::MaxCitizensCount : PlayerModel::I->Player->Results.TotalCitizensCount;
        CheckLeague();
        Redraw();
    }

    void ChangeLeagueController::OnAddLands(int add)
    {
        constexpr int Step = 1000;
        if (!CheatMode)
            return;
        citizens_ = std::clamp(citizens_ + add * Step, 0, LeagueData::MaxCitizensCount);
        // Adding 0 leaves the level as it is but runs the checks of league, classes and skills for
        // the new number of citizens.
        OnAddLevel(0);
    }

    void ChangeLeagueController::OnAddLevel(int add)
    {
        constexpr int Step = 10'000, Last = MainConstants::MaxHeroLevel;
        if (!CheatMode)
            return;
        // At the last level the steps go into experience: each +1 adds 10,000, up to 150,000. On
        // the way down the experience is used up first, and only at 0 does -1 lower the level.
        if (currentCharacterState_->Level + add > Last ||
            (currentCharacterState_->Level == Last && add < 0 && currentCharacterState_->Experience > 0))
            currentCharacterState_->Experience =
                std::clamp(currentCharacterState_->Experience + add * Step, 0, LastLevelExperience);
        else
            currentCharacterState_->Level = std::max(currentCharacterState_->Level + add, 0);

        // The order matters: the level and the citizens set the league, the league limits the
        // classes, and the classes limit the skills.
        CheckLeague();
        CheakKillClass();
        DropSkills();
        Redraw();
    }

    // He holds one more than the number of his league.
    void ChangeLeagueController::CheakKillClass()
    {
        auto& classes = currentCharacterState_->Classes;
        // League index 0 leaves one class and index 2 leaves three, with the last ones in the list
        // dropped. The minimum keeps a shorter list from growing by blank classes.
        classes.resize(std::min(classes.size(), static_cast<size_t>(currentCharacterState_->League) + 1));
    }

    // As far as the classes let them count.
    void ChangeLeagueController::DropSkills()
    {
        for (auto* skill : currentCharacterState_->Characteristics->GetPrimaryCharacteristics())
            skill->Percent = std::min(skill->Percent, skill->GetLimitSckillPersent(*currentCharacterState_));
    }
}
