/*
 * Lets the player leave the story's first chapters or go on with them. TutorialSkipButton opens
 * the page, on which TutorialSkipController owns two groups, Skip and Close. A group switches
 * between its title and its question and handles its own cancel button, while the controller wires
 * the other buttons and carries out the choice. Texts are set whenever the page or a group is
 * enabled.
 */
#include "client/tutorial/skip/TutorialSkipController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/Captions.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/tutorial/skip/TutorialSkipButton.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(TutorialSkipButton, TutorialSkipController, TutorialSkipGroupController)

    void TutorialSkipButton::OnWake()
    {
        SceneComponentsExt::SetOnClick(*Button,
                                       [] { UIPlayController::I->ShowShopWithCategory(ESubScreen::TutorialSkip); });
    }

    void TutorialSkipGroupController::OnWake()
    {
        SceneComponentsExt::AddListener(*CancelButton, [this] { ShowAccept(false); });
        ShowAccept(false);
    }

    void TutorialSkipGroupController::OnEnable()
    {
        AcceptText->Content = TextResource::Да;
        CancelText->Content = TextResource::Нет;
    }

    // Title and button are shown exactly when the question is not, so the two states never
    // overlap.
    void TutorialSkipGroupController::ShowAccept(bool a)
    {
        AcceptPanel->SetActive(a);
        Title->SetActive(!a);
        Button->SetActive(!a); // its edge would show between the answers
    }

    void TutorialSkipController::OnWake()
    {
        // Skipping takes two taps: this one only opens the question, and the accept button acts.
        SceneComponentsExt::AddListener(*Skip->Button, [this] { Skip->ShowAccept(true); });
        SceneComponentsExt::AddListener(*Skip->AcceptButton, [this] { SkipClick(); });
        // Going on takes a single tap, as the button itself calls CloseClick.
        SceneComponentsExt::SetOnClick(*Close->Button, [this] { CloseClick(); });
        SceneComponentsExt::AddListener(*Close->AcceptButton, [this] { CloseClick(); });
    }

    void TutorialSkipController::OnEnable()
    {
        constexpr float surprise = 2; // with the time in which it comes

        Skip->Title->Content = InOneLine(TextResource::ПерейтиNвОсновнуюИгру);
        Skip->Text->Content = TextResource::ВыУвереныЧтоХотитеПропуститьТуториал;
        Close->Title->Content = InOneLine(TextResource::ПродолжитьNобучающуюКомпанию);
        Close->Text->Content = TextResource::TrelvaneИзобилуетМеханик;
        Skip->Button->RestFor(surprise); // it comes by itself: he may have been tapping the land
        // The page may have been left with the question open; it begins with the title again.
        Skip->ShowAccept(false);
    }

    // The local step becomes Finish before the command goes out, and nothing here waits for an
    // answer. The 3D game is closed first, and the lobby is asked for last, with a delay of 0.1
    // seconds.
    void TutorialSkipController::SkipClick()
    {
        constexpr float untilLobby = 0.1F;

        GameEvents::OnTutorialSkip(true);
        UIController::I->CloseGame3d(true);
        PlayerModel::SetTutorialStepLocal(ETutorialStep::Finish);
        ServerController::Game->SendTutorialCommand(ETutorialCommand::Skip);
        UIController::I->GoToLobby(ESubScreen::LobbyRegistration, untilLobby);
    }

    // Only reports the choice and closes the page: no command is sent and the tutorial step stays
    // as it was, so the story goes on from there.
    void TutorialSkipController::CloseClick()
    {
        GameEvents::OnTutorialSkip(false);
        UIPlayController::I->CloseCurrentUI();
        SetActive(false);
    }
}
