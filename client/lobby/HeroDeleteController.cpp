/*
 * Asks for the password before a hero is removed and shows how many deletions of the week are used
 * up. Show has to run before Delete: it stores the name that Delete later sends and clears what
 * the last visit left behind. The button waits from the request until a failure, a change of the
 * connection or the next Show.
 */
#include "client/lobby/HeroDeleteController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LobbyMessages.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/ScreenParts.h"
#include "common/player/Player.h"
#include "common/player/heroes/NewHero.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(HeroDeleteController)

    void HeroDeleteController::OnWake()
    {
        ServerController::Game->OnCharacterRemovedFailed.Add(this, &HeroDeleteController::OnFailed);
        // The new connection answers nothing that was asked before it, or while there was none.
        for (auto* change : {&ServerController::Game->OnDisconnect, &ServerController::Game->OnConnectToServer})
            change->Add(this, &HeroDeleteController::StopWaiting);
    }

    // The player must have a hero here, as SelectedHero gives none otherwise.
    void HeroDeleteController::Show()
    {
        constexpr int most = HeroDeletesPerWeek;
        const auto hero = CharacterCreationController::SelectedHero();
        const int deletes = PlayerModel::I->Player->HeroDeletes;
        // Kept by name, so that Delete removes the hero of the warning even if another is selected
        // meanwhile.
        hero_ = hero->Name;
        WarningText->Content = LocalText::Get("DeleteWarning", hero->Name, hero->Level);
        LimitText->Content = fmt::format("{0}{1}/{2}", TextResource::ЛимитУдаленийГероевВНеделю, deletes, most);
        HeroDeletePassword->SetContent("");
        // Once deletes reaches most, the button is off.
        HeroDeleteButton->SetInteractable(deletes < most);
        Client::Show(WrongPassword, false);
        StopWaiting();
    }

    void HeroDeleteController::Delete()
    {
        const auto right = ServerController::GetPassword();
        // Without a known password nothing matches, not even a field left empty.
        const bool isWrong = right.empty() || HeroDeletePassword->Content() != right;
        Client::Show(WrongPassword, isWrong);
        if (isWrong)
        {
            SceneComponentsExt::DOScaleAnimationSaveScale(HeroDeletePassword->GetTransform(), 1, 1.1f, 0.2f);
            return;
        }
        HeroDeleteButton->SetWaiting(true);
        PlayerModel::I->RemoveCharacter(hero_);
    }

    void HeroDeleteController::OnFailed(EErrorCode)
    {
        StopWaiting();
        LobbyMessages::Tell("HeroNotDeleted");
    }
}
