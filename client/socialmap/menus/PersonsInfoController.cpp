/*
 * Draws one place in a list of persons, filled or empty, and handles its button and blinking. The
 * Show methods set the list kind and the click action, on which later calls depend. SelectMove
 * closes the button of somebody who has just been sent away, and UnMove opens it again. OnFrame
 * reads the shared statics to learn which list the person was picked from, and starts or stops
 * blinking in each row by itself.
 */
#include "client/socialmap/menus/PersonsInfoController.h"

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/GivenNames.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/player/Player.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(PersonsInfoController)
    RESETS(Player, PersonsInfoController::MoveTo, PersonsInfoController::startAnim2,
           PersonsInfoController::SelectedLevelMenu)

    Ref<Sprite> PersonsInfoController::SwitchSprite(const SocialPerson& p)
    {
        return MenuPersonsController::SwitchSprite(p);
    }

    // Only heroes have names of their own.
    std::string PersonsInfoController::ShownName(const SocialPerson& p)
    {
        if (!p.IsKind(ESocialPerson::Hero))
            return TextLocalExt::LoadInfo(p.Type).Name;
        return NameOfPlayer(p.IdPlayer, p.Name);
    }

    // A null person stands for an empty place: its name is blank, which OnFrame uses to recognise
    // a free target. The number is written from two upwards, which SelectMove relies on.
    void PersonsInfoController::ShowPerson(const SocialPerson* person)
    {
        Ico->Color = Color::White;
        Name->Content = person ? ShownName(*person) : "";
        Count->Content = person && person->Count > 1 ? std::to_string(person->Count) : "";
        Ico->Sprite = person ? SwitchSprite(*person) : IcoNull;
        Ico->SetEnabled(Ico->Sprite != nullptr);
        Line->SetEnabled(person != nullptr);
    }

    void PersonsInfoController::Show(const Person& person)
    {
        ShowPerson(person.get());
        ProgressBricks->SetActive(false);
    }

    void PersonsInfoController::Show(const Person& person, int l, Action onClick)
    {
        LevelMenu = l;
        ShowPerson(person.get());
        IsBiom = !person;
        SocPersonForRemove = nullptr;
        PersonOfCurrentPlayer = IsHead = false;
        // An empty action keeps the one given earlier, which UnMove then binds again.
        if (onClick)
            ButtononClick = std::move(onClick);
        UnMove();
        ProgressBricks->SetActive(false);
    }

    void PersonsInfoController::ShowToQueue(const Person& person, bool q, double briks, Action onClick)
    {
        IsBiom = false;
        SocPersonForRemove = person;
        LevelMenu = q ? QueueList : EncounterList;
        IsHead = !q;
        PersonOfCurrentPlayer = person && person->IdPlayer == PlayerModel::I->Player->_id;
        ShowPerson(person.get());
        // For 30 bricks out of 120 the bar is filled to 0.25. Without a person, or with a total of
        // zero, it stays empty and no division takes place.
        ProgressBricks->FillAmount = person && briks > 0 ? static_cast<float>(person->Bricks / briks) : 0;
        if (onClick)
            SceneComponentsExt::SetOnDown(*Button, std::move(onClick), true);
        ProgressBricks->SetActive(!q);
    }

    // ---- who was sent away cannot be sent again ----

    void PersonsInfoController::UnMove()
    {
        if (ButtononClick)
            SceneComponentsExt::SetOnDown(*Button, ButtononClick, true);
        Button->IsInteractable = true;
    }

    void PersonsInfoController::SelectMove(const SocialPerson& sp)
    {
        // Rows are matched by the shown name. A visible number means that more than one is there,
        // so that row stays open.
        if (Name->Content != ShownName(sp) || !Count->Content.empty())
            return;
        Button->OnDown.Clear();
        Button->IsInteractable = false;
    }

    // ---- blinking ----

    Routine PersonsInfoController::Blink()
    {
        constexpr float step = 0.5F, larger = 1.1F;
        while (true)
        {
            // Growing by 1.1 and dividing by 1.1 take turns, so the picture goes from 1 to 1.1 and
            // back to 1 every second without drifting.
            const float factor = TimeTick ? 1 / larger : larger;
            TimeTick = !TimeTick;
            const auto scale = Ico->GetTransform().Scale();
            Ico->GetTransform().SetScale({scale.X * factor, scale.Y * factor, 0});
            co_await Seconds{step};
        }
    }

    void PersonsInfoController::StartAnimation()
    {
        picked_ = Run(Blink());
        startAnim2 = true;
    }

    void PersonsInfoController::StopAnimation()
    {
        std::exchange(picked_, {}).Stop();
        // The routine may be stopped in its enlarged half, so size and tick are both put back to
        // where the next run starts.
        Ico->GetTransform().SetScale(1);
        TimeTick = false;
    }

    void PersonsInfoController::StopAnimationTo()
    {
        std::exchange(waiting_, {}).Stop();
        Ico->GetTransform().SetScale(1);
        TimeTick = false;
        // Allows OnFrame to start the target blinking again.
        startAnimTo = true;
    }

    void PersonsInfoController::OnDisable()
    {
        StopAnimation();
        StopAnimationTo();
    }

    // From a biome one joins a queue; from a building one goes back to the biome.
    void PersonsInfoController::OnFrame()
    {
        // StartAnimation sets the shared flag; clearing it stops the picked row, whichever that
        // is.
        if (!startAnim2 && picked_.IsRunning())
            StopAnimation();
        const bool isTarget = (SelectedLevelMenu == BiomList && LevelMenu == QueueList) ||
                              (SelectedLevelMenu == EncounterList && LevelMenu == BiomList);
        if (MoveTo && startAnimTo && Name->Content.empty() && isTarget)
        {
            // Cleared before the routine starts, or every following frame would start another one.
            startAnimTo = false;
            waiting_ = Run(Blink());
        }
        if (!MoveTo && !startAnimTo && waiting_.IsRunning())
            StopAnimationTo();
    }
}
