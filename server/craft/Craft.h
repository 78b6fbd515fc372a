#pragma once

#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECurrency.h"
#include "server/Request.h"

namespace Trelvane::Common
{
    enum class EItemCommand : int;
    enum class EndRecieptTypeE : int;
    struct BaseArmor;
    struct BaseCustomReciept;
    struct BaseElementType;
    struct BaseEquipment;
    struct BaseReciept;
}

// What other requests have to do with the craft. It is played on the client, which pays and claims in requests of
// their own; the ledger ties those to the request that delivers.
namespace Trelvane::Server::Craft
{
    bool IsAtWork(Request& request); // he shows one of the three boards

    void Welcome(Request& request);  // a new hero
    void OpenPage(Request& request); // of the hero menu
    void NotePayment(Request& request, Common::ECurrency currency, int count);
    void NoteMelt(Request& request, Common::ECurrency currency, int count); // what the furnaces were paid
    void NoteUsed(Request& request, const Common::BaseElementType& type, int count);
    int TakeBack(Request& request, const Common::BaseElementType& type, int count); // off a board: how many of them
    int Claim(Request& request, Common::ECurrency currency, int wanted);            // how much of it is due

    // What has gone into a piece that he has made: dismantled, it gives no more back.
    void NoteCost(Request& request, const std::string& piece, int gold);     // of a new one
    void NoteMoreCost(Request& request, const std::string& piece, int gold); // if it is one of his
    void ForgetCost(Request& request, const std::string& piece);             // it is no more: others need its place
    void NoteFound(Request& request, const Common::BaseArmor& scheme);       // that is melted now
    int WorthOf(Request& request, const std::string& piece);                 // of others there is no bound

    // The craft teaches only so much in an hour.
    void Teach(Request& request, int experience);

    bool IsUsedOnABoard(Common::EBonus bonus);
    Outcome UseBonus(Request& request, Common::EBonus bonus);

    // ---- among its own requests ----

    Outcome EndArmor(Request& request, const Ref<Common::BaseCustomReciept>& board, Common::EndRecieptTypeE how);
    Outcome PutAside(Request& request, const Ref<Common::BaseCustomReciept>& board);
    bool Forget(Request& request, const std::string& board); // false when it was not put aside
    void TakeFee(Request& request);                          // unless it is paid
    void BeginMelting(Request& request);                     // the last fee was for that
    void SendItem(Request& request, Common::EItemCommand command, const Ref<Common::BaseEquipment>& item);
    void GiveItem(Request& request, const Ref<Common::BaseEquipment>& item);
}
