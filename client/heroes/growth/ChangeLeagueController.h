#pragma once

#include <vector>

#include "common/equipment/abilities/Characteristic.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct ClassesViewController;
    struct ClassLineController;

    // The window in which a hero moves up to the league that he has earned, and deals his skills and classes out anew.
    // All is tried on a copy and priced as the server prices it; only saving sends anything.
    struct ChangeLeagueController : Component
    {
        static inline Link<ChangeLeagueController> I;

        Required<ClassesViewController> ClassesView;
        std::vector<Required<Button>> Leagues; // by their index
        Required<Image> Lands, Level, ProgressBarSkillPoints, ProgressBarFreeXP;
        Required<Text> About; // of the leagues, or of the one tapped last
        Required<Text> TerraPointCount, LevelPointCount, SkillPointsText, FreeXPText;
        Required<Button> SaveButton;
        Required<Object> TestButtonsForLeague;

        FIELDS_AFTER(Component, ClassesView, Leagues, Lands, Level, ProgressBarSkillPoints, ProgressBarFreeXP, About,
                     TerraPointCount, LevelPointCount, SkillPointsText, FreeXPText, SaveButton, TestButtonsForLeague)
        OPERATIONS(&ChangeLeagueController::CheckActiveSaveButton, &ChangeLeagueController::FullReset,
                   &ChangeLeagueController::Leave, &ChangeLeagueController::OnAddLands,
                   &ChangeLeagueController::OnAddLevel)

        bool FullResetMode = false; // until he has as many classes again as before
        bool CheatMode = false;

        static bool IsFullReset() { return I && I->FullResetMode; }

        void Show(bool show); // the lobby's hero screen is hidden meanwhile
        void FullReset();
        void CheckActiveSaveButton();
        void Leave(); // nothing is kept

        int GetPrice(EHeroClass kind) const; // in percent of the league's experience
        bool CheckAddClassOnFullResetMode(EHeroClass kind);
        void AddClass(EHeroClass kind);

        // For developers: steps cost nothing, and citizens and level can be set.
        void ActiveCheat();
        void OnAddLands(int add);
        void OnAddLevel(int add);

        void OnWake() override;

    private:
        void InitCharacterClasses();
        void Redraw();
        void CheckActiveFullResetMode();
        void CheckActiveLineButtons();
        void ShowLeagues();
        void ShowAbout(int league); // what it takes, and what it gives
        void ShowMeans();
        void CheckLeague();
        void ChangeChar(const ClassLineController& line, int add);
        bool CanRaise(Characteristic& skill);
        bool IsAffordable() const;
        void CheakKillClass();
        void DropSkills();
        int SkillPoints() const; // that were freed and not spent again
        int FreeXP() const;      // that is left; below 0 what was chosen is too dear
        void Close();

        Ref<Character> hero_; // as the server has him
        Ref<Character> currentCharacterState_;
        int citizens_ = 0;
    };
}
