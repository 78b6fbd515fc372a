/*
 * Fills another player's card in two steps. Show draws what the caller already has, opens the card
 * and asks the server for the rest; OnPlayerInfo then completes it. The id kept in _player ties
 * the two together, so Show has to run before an answer can count.
 */
#include "client/socialmap/brigade/PlayerInfoController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/GivenNames.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/protocol/people/PlayerInfo.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(PlayerInfoController)

    void PlayerInfoController::OnEnable()
    {
        Listen(ServerController::Game->OnPlayerInfo, &PlayerInfoController::OnPlayerInfo);
    }

    void PlayerInfoController::Show(const LocationWarPlayer& player)
    {
        // Kept beyond this call: the friend button's handler and the check of the answer both read
        // the id from here.
        _player = player;
        Portret->Sprite = ImageExt::GetSprite(player.Hero);
        PlayerName->Content = NameOfPlayer(player.Id, player.Name);
        HeroName->Content = TextLocalExt::Name(player.Hero);
        HeroCP->Content = std::to_string(player.CP);
        Days->Content = std::to_string(player.Days);
        Message->Content = HeroLvl->Content = ""; // the rest of another player's card goes
        HeroRace->Sprite = Sprites::Get(&Sprites::Invisible);
        Medals->Show({});
        Classes->Show({});
        // The card is activated before the request goes out, so that OnEnable has begun to listen
        // by the time the answer comes.
        SetActive(true);
        SceneComponentsExt::SetOnClick(*CloseButton, [this] { SetActive(false); });
        // On his own card the player finds no button to befriend himself.
        AddFriendButton->SetActive(player.Id != PlayerModel::Id());
        SceneComponentsExt::SetOnClick(*AddFriendButton,
                                       [this]
                                       {
                                           ServerController::Game->SendFriendCommand(
                                               {_player.Id, EFriendCommand::Add, ERatingOrder::Favorite});
                                           // One tap sends one request; the button opens again
                                           // when an answer says that the two are not friends.
                                           AddFriendButton->IsInteractable = false;
                                       });
        ServerController::Game->SendGetPlayerInfo(player.Id);
    }

    // An answer for an earlier card comes too late.
    void PlayerInfoController::OnPlayerInfo(const PlayerInfo& player)
    {
        if (player.Id != _player.Id)
            return;
        Message->Content = player.Message.empty() ? TextResource::ОбращениеНеУказано : player.Message;
        PlayerName->Content = NameOfPlayer(player.Id, player.PlayerName);
        // Until now this field had the name of the hero's kind; the hero's given name takes its
        // place.
        HeroName->Content = NameOfPlayer(player.Id, player.HeroName);
        HeroRace->Sprite = ImageExt::GetSprite(player.Race);
        HeroLvl->Content = std::to_string(player.Level);
        Medals->Show(player.Medals);
        Classes->Show(player.Classes);
        AddFriendButton->IsInteractable = !player.IsFriend;
    }
}
