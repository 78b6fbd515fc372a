/*
 * Draws the hero's places for classes and answers taps on them. The classes he holds fill the
 * places from the front, his unspent class points free the next ones, and the rest are locked.
 * Init reads all this anew from PlayerModel on enabling and on each update of the character.
 * ClassesViewController calls Invite while it shows a class that can be taken, and a tap on the
 * inviting place goes back to it to take that class.
 */
#include "client/heroes/growth/ClassesLeftController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/growth/ClassesViewController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/player/bonuses/EActiveStatus.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(ClassSlot, ClassesLeftController)

    void ClassesLeftController::OnWake()
    {
        I = this;
        for (size_t i = 0; i < AnimButtons.size(); ++i)
            SceneComponentsExt::AddListener(*AnimButtons[i]->Button, [this, i] { OnClassButtonClick(i); });
    }

    void ClassesLeftController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateCharacter, &ClassesLeftController::Init);
        Init();
    }

    void ClassesLeftController::Init()
    {
        const auto& hero = *PlayerModel::I->Character;
        for (size_t i = 0; i < AnimButtons.size(); ++i)
        {
            auto& slot = *AnimButtons[i];
            const bool isHeld = i < hero.Classes.size();
            // With two classes held and one point, place 2 gives 0 < 1 and is free, place 3 gives
            // 1 < 1 and is locked. The subtraction is unsigned, so isHeld must be ruled out first.
            const bool isFree = !isHeld && static_cast<int>(i - hero.Classes.size()) < hero.GetClassPoints();
            slot.Icon->SetActive(isHeld);
            slot.Free->SetActive(isFree);
            slot.Lock->SetActive(!isHeld && !isFree);
            slot.Button->SetInteractable(isHeld || isFree);
            if (!isHeld)
            {
                slot.Title->Content =
                    isFree ? LocalText::Get("ClassFree")
                           : LocalText::Get("ClassAtLevel", static_cast<int>(i) * LeagueData::LevelPerLeague);
                slot.Note->Content = isFree ? LocalText::Get("ClassChoose") : "";
                continue;
            }
            const auto kind = hero.Classes[i];
            slot.Icon->Sprite = ImageExt::GetSprite(kind);
            slot.Title->Content = TextLocalExt::Name(kind);
            // A held class that is not active shows the number of its place's league instead of
            // its role.
            slot.Note->Content =
                hero.GetClassStatus(kind) == EActiveStatus::Active
                    ? TextLocalExt::LoadInfo(kind).Role
                    : LocalText::Get("ClassFromLeague", LeagueData::GetLeague(static_cast<int>(i)).Number);
        }
    }

    void ClassesLeftController::Invite(bool isInviting)
    {
        const auto next = PlayerModel::I->Character->Classes.size();
        for (size_t i = 0; i < AnimButtons.size(); ++i)
            AnimButtons[i]->Free->Invite(isInviting && i == next);
    }

    // A free place that is not inviting ignores the tap, since no class that it could take is in
    // view.
    void ClassesLeftController::OnClassButtonClick(size_t slot)
    {
        const auto& held = PlayerModel::I->Character->Classes;
        if (slot < held.size())
            ClassesViewController::I->ShowClassInfo(held[slot]);
        else if (AnimButtons[slot]->Free->IsInviting())
            ClassesViewController::I->AddClass();
    }
}
