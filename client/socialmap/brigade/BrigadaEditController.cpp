/*
 * Shows a brigade's name, emblems and star locks, and lets the leader change the first two.
 * Enabling asks the server for the brigade, and the answer arrives in Show, which keeps a copy in
 * _brigada and draws from it. A finished name or a tapped emblem changes that copy, and Save sends
 * it back whole. The leader's role is asked both when drawing and when saving.
 */
#include "client/socialmap/brigade/BrigadaEditController.h"

#include <numeric>

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/protocol/EServerCommand.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/FixedTexts.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(BrigadaEditController)

    namespace
    {
        // An emblem's number divided by 3, rounded down, is the average of stars it needs: number
        // 7 needs 2. The locks stand for 0 to 6 stars.
        constexpr int EmblemsOfStar = 3, LockRows = 7;

        // A player without a holding or without a social part in it counts as no leader.
        bool IsLider()
        {
            const auto& holding = PlayerModel::I->TerraPlayer;
            return holding && holding->Social && holding->Social->Role == EBrigadMember::Lider;
        }
    }

    void BrigadaEditController::OnWake()
    {
        Name->OnEnd.Add(this,
                        [this](const std::string&)
                        {
                            // With the old name back in the field, Save finds no difference and
                            // keeps the stored name as it is.
                            if (Input::WentDown(EKey::Escape)) // he has thought better of it
                                Name->SetContent(InLanguage(_brigada.Name));
                            Save();
                        });
    }

    void BrigadaEditController::OnEnable()
    {
        IcoSelector->SetActive(false); // it lies where it was before
        Listen(ServerController::Game->OnSocialBrigada, &BrigadaEditController::Show);
        ServerController::Game->SendAddBonus(EServerCommand::GetBrigada);
    }

    void BrigadaEditController::Show(const SocialMapBrigada& brigada)
    {
        constexpr float locked = 0.3F;
        // The copy comes first, as the handlers for the name and the emblems work on _brigada and
        // not on the argument.
        _brigada = brigada;
        const bool isLider = IsLider();
        EditRoot->SetActive(isLider);
        BlockText->Content = isLider ? ""
                                     : LocalText::Get("SocialBrigadeOf", InLanguage(brigada.GetNameOrLiderName())) +
                                           "\n\n" + LocalText::Get("SocialBrigadeLocked");
        if (!Name->IsActivated()) // else he is writing a new one
            Name->SetContent(InLanguage(brigada.Name));
        Name->IsInteractable = isLider;

        // Emblems out of reach stay visible at 0.3 opacity but take no taps. For those who do not
        // lead, the click handler is cleared, since a pooled button may still have one from an
        // earlier call.
        Icos.ShowInExists(SocialMapBrigada::Icos(), *IcosRoot,
                          [&](ESocialMapIco ico, Button& button)
                          {
                              button.Image->Sprite = ImageExt::GetSprite(ico);
                              button.IsInteractable = brigada.AvgStars >= ToNumber(ico) / EmblemsOfStar;
                              button.Image->Color = Color::White.WithAlpha(button.IsInteractable ? 1 : locked);
                              if (isLider)
                                  SceneComponentsExt::SetOnClick(button, [this, ico] { SelectIco(ico, 0); });
                              else
                                  button.OnClick.Clear();
                          });
        std::vector<int> rows(LockRows);
        std::iota(rows.begin(), rows.end(), 0);
        Locks.ShowInExists(rows, *LocksRoot,
                           [&](int stars, BrigadaIcoStarsController& lock)
                           {
                               // A lock is drawn while the average is below its row and turns
                               // transparent once it is reached: with an average of 2, rows 3 to 6
                               // stay locked.
                               lock.Ico->Color = brigada.AvgStars < stars ? Color::White : Color::Clear;
                               lock.ShowStars(stars);
                           });
        Mark(brigada.Ico, 1);
    }

    // The frame moves when the buttons have found their places.
    void BrigadaEditController::Mark(ESocialMapIco ico, int delay)
    {
        constexpr float seconds = 1;
        const auto& icos = SocialMapBrigada::Icos();
        // The search yields the list's length for an emblem that is not in it, and then the frame
        // is hidden.
        const auto index = std::ranges::find(icos, ico) - icos.begin();
        const bool isKnown = index < std::ssize(icos);
        if (!isKnown)
            return IcoSelector->SetActive(false);
        Dock::SetDelay(this, static_cast<float>(delay),
                       [this, index]
                       {
                           // The count is tested when the delay has run out, because the pool may
                           // hold fewer buttons by then.
                           if (index >= std::ssize(Icos.Instances))
                               return;
                           // A frame that was hidden jumps to its button in 0 seconds; one already
                           // in view glides there in 1.
                           const bool isShown = IcoSelector->IsActive();
                           IcoSelector->SetActive(true);
                           Tweens::Move(IcoSelector->GetTransform(),
                                        Icos.Instances[static_cast<size_t>(index)]->GetTransform().Position(),
                                        isShown ? seconds : 0);
                       });
    }

    void BrigadaEditController::SelectIco(ESocialMapIco ico, int delay)
    {
        // The copy must have the new emblem before Save sends it. A tap passes delay 0, as the
        // buttons already stand in place.
        _brigada.Ico = ico;
        Mark(ico, delay);
        Save();
    }

    void BrigadaEditController::Save()
    {
        if (!IsLider())
            return;
        if (Name->Content() != InLanguage(_brigada.Name)) // else a given name would stay in his language for all
            _brigada.Name = Name->Content();
        ServerController::Game->SendBrigadaEdit(_brigada);
    }
}
