#pragma once

#include <map>
#include <vector>

#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/progress/EAchivement.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "server/Request.h"

namespace Trelvane::Common
{
    struct FriendCommand;
    struct PlayerArchetype;
    struct TemplateRequest;
    enum class EGerb : int;
}

// What several requests do or tell who asked.
namespace Trelvane::Server
{
    inline const Outcome TooDear = Failed("the player has not enough for this");

    void SendProfile(Request& request);
    void SendInventory(Request& request);
    void SendHeroes(Request& request);
    void SendCurrencies(Request& request);
    void SendElement(Request& request, const std::string& id); // how many of a kind he has now

    // Tells the player when he has reached a level of the achievement.
    void CountDeed(Request& request, Profile& doer, Common::EAchivement deed, int count = 1);
    Common::PlayerArchetype ArchetypeOf(const Common::Player& player);
    void GiveExperience(Request& request, int experience); // to the hero

    void UpdateHero(Request& request);  // after every change of what he wears
    Outcome SendGear(Request& request); // the same, and tells it with the inventory
    Outcome EjectModules(Request& request);
    Outcome SwitchWeapons(Request& request);

    // Gives the player what he has bought or won, and tells him.
    Outcome Receive(Request& request, const std::vector<Common::AnyItem>& items, Common::ECurrencySource source);
    Outcome SendMarket(Request& request);
    Outcome SendDayOffer(Request& request);
    // Of the occasion the player hears with the box.
    Outcome GiveBox(Request& request, const Ref<Common::Lootbox>& box, Common::EGerb occasion = {});
    int GoldInPlaceOf(Request& request, Common::Lootbox& box);              // for who has no room for it
    void TellWin(Request& request, Common::EGerb occasion);                 // the same without a box
    Outcome GiveOpenBox(Request& request, const Ref<Common::Lootbox>& box); // it waits while he chooses in another
    Outcome ReserveBox(Request& request);                                   // the open one, for a bonus
    Outcome TakeArtefact(Request& request, int prizeId);                    // a piece out of it, for a bonus
    // What boxes that he does not open promise in any case.
    Outcome GiveSurePrizes(Request& request, const std::vector<Ref<Common::Lootbox>>& boxes,
                           Common::ECurrencySource source);
    void SendDefeat(Request& request, Common::EDefeat defeat);
    bool IsAbility(Common::EBonus bonus);
    Outcome UseFieldBonus(Request& request, const Common::UseBonusRequest& use);
    bool SpendBonus(Request& request, Common::EBonus bonus); // one; false when he has none
    Outcome BuyAwardPoints(Request& request);                // for the open box
    Outcome BuySkin(Request& request);
    Outcome SendRecipePreviews(Request& request);
    void GiveReferralCode(Request& request); // to who has none
    void PayThanks(Profile& inviter);        // for friends who came by it, as far as the gifts of this day go

    // Newcomers bring a seller only so much gold a day: their accounts may be made for that.
    bool TryBuyFrom(const Profile& buyer, Profile& seller, int gold);

    // Lots that were taken back go home when their hand-out is over. Nobody asks for this.
    Outcome ReturnLot(Request& request, const Lots::Entry& due);

    Outcome FindLayouts(Request& request, const Common::TemplateRequest& wanted); // that developers have stored
    Outcome ChangeFriend(Request& request, const Common::FriendCommand& command);
    bool CountFriends(Profile& owner); // in his account; false when there are as many as before

    struct Command
    {
        EAsker Asker = EAsker::Player;
        std::function<Outcome(Request&)> Run;
    };
    using Commands = std::map<Common::EServerCommand, Command>;

    // The asker of each is what it needs beside the rights of a developer.
    const Commands& DeveloperCommands(); // all of them
    const Commands& MapDeveloperCommands();
    const Commands& CraftDeveloperCommands();
    const Commands& PeopleDeveloperCommands();
}
