/*
 * Shows the count of one bonus as a progress bar and runs a larger view with a film of the hero.
 * While that view is on offer it holds the start button, whose stage serves as the shared state:
 * SwichView sets or gives back the stage and then opens or closes the view through ShowFon.
 * OnFrame watches the stage and closes the view when something else has taken the button.
 */
#include "client/heroes/creation/ProgressToArmorControler.h"

#include <algorithm>
#include <string>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/PlayButtonController.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/CreateHeroStageE.h"
#include "common/terra/EMob.h"

namespace Trelvane::Client
{
    RECORDS(ProgressToArmorControler)

    namespace
    {
        // The count that fills the bar: 25 pieces give 0.25.
        constexpr float PiecesOfCostume = 100;

        // Empty where the game has no host for large files.
        std::string GetVideoAddress(EMob hero)
        {
            const auto& host = ConnectionSettings::I().CloudDrive;
            if (host.empty())
                return {};
            // A host that already names its scheme is used as it is; otherwise https is put before
            // it.
            return fmt::format("{}{}/video/{}.mp4", host.find("://") == host.npos ? "https://" : "", host,
                               NameOf(hero));
        }
    }

    void ProgressToArmorControler::OnWake()
    {
        // The still picture goes only once the film really begins, so it stays if there is no
        // address to play.
        Video->OnBegin.Add(this, [this] { FonImage->SetActive(false); });
    }

    void ProgressToArmorControler::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateCharacter, [this](const auto&...) { Show(); });
        Listen(ServerController::Game->OnUpdateBonuses, &ProgressToArmorControler::Show);
        Listen(ServerController::Game->OnUpdateUnlocks, &ProgressToArmorControler::Show);
        Show();
        Delay(2, [this] { StartSwichView(); });
    }

    // Whatever else takes the start button ends the offer.
    void ProgressToArmorControler::OnFrame()
    {
        // ShowFon is enough here: the button already has another stage, so there is nothing to
        // give back.
        if (FullView->IsActive() && !IsOffered())
            ShowFon(false);
    }

    bool ProgressToArmorControler::IsOffered() const
    {
        return PlayButton->CurStage == CreateHeroStageE::ProgressToArmor;
    }

    void ProgressToArmorControler::Show()
    {
        const auto& player = PlayerModel::I->Player;
        const bool hasHeroes = player && !player->Characters.empty();
        TargetButton->SetActive(hasHeroes);
        // A refresh closes the open view, which also releases the start button.
        if (FullView->IsActive())
            SwichView(false);
        if (hasHeroes)
            ProgressImage->FillAmount = static_cast<float>(player->Bonuses.Count(EBonus::UniShikatu)) / PiecesOfCostume;
    }

    // Unasked it opens only to show its film.
    void ProgressToArmorControler::StartSwichView()
    {
        // The view opens by itself only on the map view, outside hero creation, for a hero whose
        // skin is not yet unlocked and who has a film address.
        const auto& hero = PlayerModel::I->Character;
        const auto screen = CharacterCreationController::I;
        if (hero && screen && screen->CurCenterView == CharacterCreationController::CenterViewE::MapCourse &&
            PlayButton->CurStage != CreateHeroStageE::CreateHero &&
            !std::ranges::count(PlayerModel::I->Player->Unlock.HeroSkins, hero->HeroType) &&
            !GetVideoAddress(hero->HeroType).empty())
            SwichView(true);
    }

    void ProgressToArmorControler::Toggle()
    {
        SwichView(!IsOffered());
    }

    void ProgressToArmorControler::SwichView(bool show)
    {
        // The button is refreshed only while it still holds this offer; a stage set by others is
        // left alone.
        if (show)
            PlayButton->SetState(CreateHeroStageE::ProgressToArmor);
        else if (IsOffered())
            PlayButton->UpdateStartButton();
        ShowFon(show);
        if (show)
            ShowVideo();
    }

    void ProgressToArmorControler::ShowFon(bool show)
    {
        // Without a change of state the lockers and the still picture are not touched again.
        if (FullView->IsActive() == show)
            return;
        FullView->SetActive(show);
        FonImage->SetActive(true);
        auto& screen = *CharacterCreationController::I;
        if (show)
        {
            screen.ShowNewTerraButton(false);
            screen.SetLockers(true);
            PlayButton->SetLockers(false, false);
            return;
        }
        // No earlier state is kept: the screen and the start button work out their lockers anew.
        screen.ShowNewTerraButton();
        screen.CheckLockers();
        PlayButton->CheckLockers();
    }

    void ProgressToArmorControler::ShowVideo()
    {
        const auto& hero = PlayerModel::I->Character;
        Video->Address = hero ? GetVideoAddress(hero->HeroType) : "";
        if (!Video->Address.empty())
            Video->Play();
    }
}
