/*
 * Plays the end of a mission in two stages: first the results with their texts, then the prizes.
 * ShowWin fills both stages at once, and WinTextsShow only switches which of them is seen. The
 * flag button drives the change: the first click opens the prizes and hides the flag, and the
 * prize tiles bring it back through their OnTake event once AreAllTaken holds. The next click
 * closes the window and goes on to registration.
 */
#include "client/lobby/rewards/LobbyWinController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/LobbyController.h"
#include "client/lobby/LobbyHelpController.h"
#include "client/lobby/rewards/LobbyBigPriseController.h"
#include "client/lobby/rewards/LobbyWinPriseController.h"
#include "client/quests/achievements/AchiverResultsController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/player/Player.h"
#include "common/player/rewards/WinResult.h"
#include "common/terra/Location.h"
#include "common/texts/TextLocalExt.h"
#include "platform/maths/Chance.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LobbyWinController)

    void LobbyWinController::OnWake()
    {
        FlagImage->OnClick.Add(this, &LobbyWinController::OnFlagClick);
        // The pulse loops for ever, so it is started here and not in ShowWin, where each further
        // win would add another one to the same texts.
        for (const auto& text : {RewardsText, RewardsGetText})
            Tweens::Scale(text->GetTransform(), 1.05f, 0.4f).SetLoops(-1, ELoop::BackAndForth);
    }

    void LobbyWinController::OnEnable()
    {
        // The event reports later changes only, so the present number is drawn at once by the call
        // below.
        Listen(ServerController::Game->OnUpdateUnlocks, &LobbyWinController::ShowBalls);
        ShowBalls();
    }

    void LobbyWinController::ShowBalls()
    {
        DayBallsText->Content = LocalText::Get("WinPoints", PlayerModel::I->Player->Unlock.Days);
    }

    void LobbyWinController::ShowWin(const Ref<WinResult>& result)
    {
        constexpr float outside = 1000;
        SetActive(true);
        WinFonLocationImage->Sprite = ImageExt::GetSprite(*LocationTypeData::Type(result->Location));
        MissionText->Content = LocalText::Get("WinMission");
        RewardsText->Content = LocalText::Get("WinAsk");
        RewardsGetText->Content = LocalText::Get("WinTake");
        // Stays hidden until the last small prize is out; the OnTake handler in ShowPrises turns
        // it on.
        RewardsGetText->SetActive(false);
        FlagImage->SetActive(true);
        Help->Close();
        Results->ShowAll(*result);
        ShowPrises(*result);
        WinTextsShow(true);

        SceneComponentsExt::SetLocalX(GeneralImage->GetTransform(), outside);
        Tweens::MoveLocal(GeneralImage->GetTransform(), EAxis::X, 0, 2);
        SceneComponentsExt::SetLocalX(FlagImage->GetTransform(), outside);
        Tweens::MoveLocal(FlagImage->GetTransform(), EAxis::X, -220, 1);
        AudioCollection::UiWinScreen();
    }

    void LobbyWinController::ShowPrises(const WinResult& result)
    {
        Prises.Clear();
        // Each tile gets the mission's location with its prize, because the pictures of its roll
        // and the colour of its name come from there.
        Prises.ShowAll(result.Prizes, *PrisesPrefab, *PrisesRoot,
                       [this, location = result.Location](const AnyItem& prize, LobbyWinPriseController& view)
                       {
                           view.Show(prize, location);
                           view.OnTake.Add(this,
                                           [this]
                                           {
                                               // Asked anew after each reveal: with three prizes
                                               // the first two leave the flag hidden and the third
                                               // shows it.
                                               RewardsGetText->SetActive(AreAllTaken());
                                               FlagImage->SetActive(AreAllTaken());
                                           });
                           view.OnClick.Add(this,
                                            [this, &view]
                                            {
                                                // A tile raises OnClick for the tap that starts its
                                                // roll too. Help is opened only by taps that come
                                                // after the prize is out.
                                                if (!view.Taked)
                                                    return;
                                                Help->SetActive(true);
                                                Help->Text->Content =
                                                    TextLocalExt::LoadInfo(view.Prize).FullInfoFormat();
                                            });
                       });

        // The result may be shown again: the share place goes into a copy.
        auto big = result.BigPrizes;
        // An entry of type None marks the share place among the big prizes.
        AnyItem share;
        share.Type = EVictoryPrizeType::None;
        // With no big prizes the draw is skipped, as there is no range to draw from, and the share
        // place stands alone at position 0.
        big.insert(big.begin() + (big.empty() ? 0 : Chance::Source().Next(static_cast<int>(big.size()))), share);
        BigPrises.Clear();
        BigPrises.ShowAll(big, *BigPrisesPrefab, *BigPrisesRoot,
                          [](const AnyItem& prize, auto& view) { view.Show(prize); });
    }

    void LobbyWinController::WinTextsShow(bool show)
    {
        // The small prizes and the texts take turns on the screen. The big prizes and the flag are
        // not touched here.
        PrisesRoot->SetActive(!show);
        MissionText->SetActive(show);
        Results->SetActive(show);
        RewardsText->SetActive(show);
    }

    // An empty list counts as all taken, so a mission without small prizes is left with the very
    // first click on the flag.
    bool LobbyWinController::AreAllTaken() const
    {
        return std::ranges::all_of(Prises.Instances, [](const auto& view) { return view->Taked; });
    }

    void LobbyWinController::OnFlagClick()
    {
        WinTextsShow(false);
        if (!AreAllTaken())
            return FlagImage->SetActive(false); // until every small prize is uncovered
        LobbyController::I->CloseWin();
        LobbyController::I->ShowRegistration(); // the window stood in its place
    }
}
