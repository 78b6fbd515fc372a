// What a player has paid for a craft that is not finished, and what he may claim for it.

#include "common/equipment/BaseArmor.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/WeaponCraft.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/util/MathExtensions.h"
#include "server/craft/Craft.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server::Craft
{
    using namespace Common;

    namespace
    {
        constexpr size_t PiecesNoted = 100; // the last ones
        constexpr Allowance::Bounds Lessons{.InStore = 3000, .RefillsIn = 4500};

        // How many wins a melt allows: three times as many as the furnaces bring. So an honest player hardly ever has
        // more luck than is paid (one win in 16,000), and nobody lives from claiming all of it: ten melts cost three
        // times what one win brings.
        constexpr double WinsOfAMelt = 0.1, WinsWithAKey = 0.2, FirstWins = 4, MostWins = 8;

        // The dearest scheme that he can have in the furnaces, when a melt of it costs no more than this.
        const BaseArmor* FindDearest(Request& request, int most)
        {
            const BaseArmor* dearest = nullptr;
            for (const auto& armor : request.Me().Inventory.Read().OfType<BaseArmor>())
                if (armor->IsScheme && ArmorCraft::MeltPrice(*armor) <= most &&
                    (!dearest || armor->Price > dearest->Price))
                    dearest = armor.get();
            return dearest;
        }

        // Crystals, when three furnaces agree.
        int WinOf(const BaseArmor* scheme)
        {
            return scheme ? MathExtensions::Round(static_cast<float>(scheme->Price) * ArmorCraft::CrystalShare /
                                                  ArmorCraft::GoldInACrystal)
                          : 0;
        }

        // What may yet be won is counted in wins of the dearest scheme that he has ever had: others cost less, and pay
        // as much less, also while that one is put away. A much dearer one begins as the first did.
        void NoteDearest(Request& request)
        {
            auto& credit = request.Me().Ledger->Craft;
            const int win = WinOf(FindDearest(request, std::numeric_limits<int>::max()));
            if (win <= credit.DearestWin)
                return;
            const double worth = credit.WinsDue * credit.DearestWin / win;
            credit.WinsDue = credit.DearestWin > 0 ? std::max(worth, std::min(credit.WinsDue, FirstWins)) : FirstWins;
            credit.DearestWin = win;
        }

        int TakeWin(Request& request, int wanted)
        {
            auto& credit = request.Me().Ledger->Craft;
            const int win = std::min(wanted, WinOf(FindDearest(request, credit.DearestMelt)));
            if (credit.Wins >= credit.Melts || win < 1)
                return 0;
            const double share = static_cast<double>(win) / credit.DearestWin;
            if (share > credit.WinsDue)
                return 0;
            // A day of honest melting brings half of this.
            const Allowance::Bounds ofADay{.InStore = std::max(500, 4 * credit.DearestWin), .RefillsIn = 86'400};
            const int paid = request.Me().Ledger->MeltedCrystals.Take(win, ofADay);
            if (paid < 1)
                return 0;
            credit.WinsDue -= share;
            ++credit.Wins;
            return paid;
        }

        // The elements of one that was never melted.
        int WorthOfFound(const BaseArmor& scheme)
        {
            return ToIntTruncated(static_cast<float>(scheme.Price) * MainConstants::SellCostCoefficient);
        }
    }

    bool IsAtWork(Request& request)
    {
        const auto screen = request.By().Place.Screen;
        return screen == EScreen::CraftUI || screen == EScreen::MeltUI || screen == EScreen::WeaponCraftUI;
    }

    // The client tells that the hero menu is open, but not which of its pages. It asks for the boards that were put
    // aside when the craft's page opens: there nothing else costs as much.
    void NotePayment(Request& request, ECurrency currency, int count)
    {
        if (currency != ECurrency::Gold || count != ArmorCraft::Fee || request.By().Place.Screen != EScreen::InnerUI)
            return;
        ++request.Me().Ledger->Craft.Fees;
    }

    void OpenPage(Request& request)
    {
        const auto& known = request.Me().Ledger.Read().Craft;
        if (known.Fees == 0 && known.NewBoard.empty())
            return;
        auto& credit = request.Me().Ledger->Craft;
        credit.Fees = 0;
        credit.NewBoard.clear(); // an untouched one has asked for its fee by now
    }

    void BeginMelting(Request& request)
    {
        auto& credit = request.Me().Ledger->Craft;
        if (credit.Fees < 1)
            return;
        --credit.Fees;
        credit.MeltGold += ArmorCraft::Fee;
    }

    // With a key, or a lock, which costs crystals, the furnaces agree more often.
    void NoteMelt(Request& request, ECurrency currency, int count)
    {
        NoteDearest(request);
        auto& credit = request.Me().Ledger->Craft;
        double crystals = 0;
        if (currency == ECurrency::Keys)
            credit.HasKey |= count > 0;
        else if (currency == ECurrency::Crystal)
            crystals = count;
        else if (currency == ECurrency::Gold)
        {
            if (credit.Melts++ == 0)
                BeginMelting(request);
            credit.MeltGold += count;
            credit.DearestMelt = std::max(credit.DearestMelt, count);
            if (const int win = WinOf(FindDearest(request, count)); win > 0)
                crystals = win * (std::exchange(credit.HasKey, false) ? WinsWithAKey : WinsOfAMelt);
        }
        if (credit.DearestWin > 0)
            credit.WinsDue = std::min(credit.WinsDue + crystals / credit.DearestWin, MostWins);
    }

    void NoteUsed(Request& request, const BaseElementType& type, int count)
    {
        auto& credit = request.Me().Ledger->Craft;
        if (request.By().Place.Screen == EScreen::WeaponCraftUI)
        {
            credit.WeaponCells += count;
            credit.WeaponCost += count * type.Price;
        }
        else if (count > 0)
            credit.Elements[type._id] += count;
    }

    // What a turned back time has returned to his hand. He gets no more than he had laid.
    int TakeBack(Request& request, const BaseElementType& type, int count)
    {
        if (request.By().Place.Screen != EScreen::CraftUI)
            return 0;
        auto& laid = request.Me().Ledger->Craft.Elements;
        const int returned = std::min(count, laid[type._id]);
        if ((laid[type._id] -= returned) == 0)
            laid.erase(type._id);
        return returned;
    }

    int Claim(Request& request, ECurrency currency, int wanted)
    {
        auto& credit = request.Me().Ledger->Craft;
        if (currency == ECurrency::Gold && Forget(request, std::exchange(credit.NewBoard, "")))
            return std::min(wanted, ArmorCraft::Refund);
        if (currency == ECurrency::Gold && credit.Fees > 0)
        {
            --credit.Fees;
            return std::min(wanted, ArmorCraft::Refund);
        }
        return currency == ECurrency::Crystal ? TakeWin(request, wanted) : 0;
    }

    void NoteCost(Request& request, const std::string& piece, int gold)
    {
        auto& made = request.Me().Ledger->Craft.Made;
        made[piece] = gold;
        if (made.size() > PiecesNoted)
            made.erase(std::string(made.begin()->first));
    }

    void NoteMoreCost(Request& request, const std::string& piece, int gold)
    {
        if (request.Me().Ledger.Read().Craft.Made.contains(piece))
            request.Me().Ledger->Craft.Made.at(piece) += gold;
    }

    void ForgetCost(Request& request, const std::string& piece)
    {
        if (request.Me().Ledger.Read().Craft.Made.contains(piece))
            request.Me().Ledger->Craft.Made.erase(piece);
    }

    // What a client makes of it in the furnaces raises its price, and not what comes out of it.
    void NoteFound(Request& request, const BaseArmor& scheme)
    {
        if (scheme.RecieptId.empty() && !request.Me().Ledger.Read().Craft.Made.contains(scheme._id))
            NoteCost(request, scheme._id, WorthOfFound(scheme));
    }

    int WorthOf(Request& request, const std::string& piece)
    {
        if (const auto* gold = request.Me().Ledger.Read().Craft.Made.TryGet(piece))
            return *gold;
        // Bought, or made so long ago that its note is gone.
        const auto* item = request.Me().Inventory.Read().Equipments.TryGet(piece);
        const auto* armor = item ? dynamic_cast<const BaseArmor*>(item->get()) : nullptr;
        if (armor && armor->RecieptId.empty() && !armor->IsScheme)
            return WorthOfFound({armor->ArmorType, armor->Rarety, armor->Prok, armor->StructureType, armor->Race});
        const bool isForged =
            item && ((armor && !armor->RecieptId.empty()) || (*item)->AutorName == BaseEquipment::AutorCraft);
        return isForged ? ArmorCraft::Fee : std::numeric_limits<int>::max();
    }

    void Teach(Request& request, int experience)
    {
        Claims::Learn(request, request.Me().Ledger->ForgeExperience.Take(experience, Lessons));
    }

    // A board that is done is never lost for the fee: who cannot pay it all pays what he has.
    void TakeFee(Request& request)
    {
        if (auto& fees = request.Me().Ledger->Craft.Fees; fees > 0)
        {
            --fees;
            return;
        }
        auto& player = request.Player();
        player.TryBuy(ECurrency::Gold, std::min(ArmorCraft::Fee, player.Currencies.Gold));
        SendCurrencies(request);
    }

    bool IsUsedOnABoard(EBonus bonus)
    {
        return WeaponCraft::IsVial(bonus) ||
               (bonus >= EBonus::D1ObstacleDestroyer && bonus <= EBonus::D1SatelliteArmor);
    }

    Outcome UseBonus(Request& request, EBonus bonus)
    {
        auto* held = request.Player().Bonuses.GetBonus(bonus);
        if (!held || held->Count < 1)
            return Failed("the player has none");
        --held->Count;
        request.Send(EventCode::Bonus, *held);
        return Done;
    }

    void SendItem(Request& request, EItemCommand command, const Ref<BaseEquipment>& item)
    {
        request.Send(EventCode::UpdateInventoryItem, InventoryItemCommand{command, item});
    }

    void GiveItem(Request& request, const Ref<BaseEquipment>& item)
    {
        item->OwnerId = request.Me().Id();
        request.Me().Inventory->TryAddToInventory(item, true);
        SendItem(request, EItemCommand::Add, item);
        AddHistory(request, EHistory::ItemAdd);
        if (item->Rarety == ERarety::Legend)
            TellDeed(request, EChatReplica::LegendItem);
    }
}
