/*
 * Sets up the hero menu: clones the navigation bar, joins its buttons to the screens and to the
 * advisor, and starts the theme that OnDestroy stops. The bar's callbacks go through static entry
 * points, apart from OnQ and OnI, which act on this object. OnI opens the map of tasks over the
 * menu and leaves a callback that undoes the blur and the fade when it closes.
 */
#include "client/heroes/menu/InnerUIController.h"

#include "base/Records.h"
#include "client/lobby/LobbyMessages.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/socialmap/center/CenterMapController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(InnerUIController)

    void InnerUIController::OnWake()
    {
        I = this;
        auto& bar = *Clone(NavigationPanelPrefab, {.Parent = TopTransform});
        NavPan = bar.GetComponent<Rectangle>();
        bar.Init(NavigationE::InnerUi);
        bar.OnQ = [this] { OnQ(); };
        bar.OnI = [this] { OnI(); };
        bar.OnClose = []
        {
            // An open map of a location is left first; only the next close leaves the menu.
            if (const auto& map = CenterMapController::I; map && map->IsActive() && map->SubMap)
                return map->CloseSubMap();
            UIController::I->SwitchScreen(EScreen::OuterUI, true, ESubScreen::OuterNormal, true);
        };
        SceneComponentsExt::SetOnClick(
            *bar.ButtonGame,
            [] { UIController::I->SwitchScreen(EScreen::OuterUI, true, ESubScreen::OuterNormal, true); });
        bar.OnLobby = []
        { UIController::I->SwitchScreen(EScreen::LobbyUI, true, ESubScreen::LobbyRegistration, false); };
        // Hardly a word here is a template's: in another language all pages are made anew.
        PlayerOptionsExt::OnLanguage.Add(
            this,
            [] { UIController::I->SwitchScreen(EScreen::InnerUI, false, UIController::I->PageBelowHints(), false); });
        AudioTheme::Inner();
        if (UIController::I && UIController::I->LastScreen() == EScreen::OuterUI && !bar.CanClose())
            LobbyMessages::Tell("MenuNoLife"); // else the way back would be missing without a word
    }

    void InnerUIController::OnDestroy()
    {
        // The audio manager may already be gone when the menu is torn down.
        if (AudioManager::I)
            AudioManager::I->StopTheme();
    }

    void InnerUIController::OnQ()
    {
        // While the captain has the desk the advisor is off, so this only notes that he is wanted.
        Helper->IsActive() ? Helper->HideHelper() : Helper->ShowHelper();
    }

    void InnerUIController::OnI()
    {
        if (!UIObjects::Exists<TaskMapControllerBig>())
            return;
        const auto map = UIObjects::TaskMap();
        // The links are copied rather than this: the menu may be gone when the map closes, and
        // then the empty fader link ends the call.
        map->OnCloseMap = [fader = MapFader, behind = BehindMap]
        {
            if (!fader)
                return;
            behind->SetActive(false);
            Tweens::Fade(*fader, 0, 1);
        };
        map->SwichView(MapStatus::FullMap, 0);
        BehindMap->SetActive(true);
        Tweens::Fade(*MapFader, 0.5f, 1);
    }
}
