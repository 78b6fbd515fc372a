// Armours from the board and the furnaces, and weapons.

#include "common/craft/BaseCustomReciept.h"
#include "common/craft/EndRecieptTypeE.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/equipment/weapons/CraftWeapon.h"
#include "common/player/Player.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/craft/RecipeBook.h"
#include "common/player/craft/WeaponCraft.h"
#include "common/player/goods/EItemCommand.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/util/StringExtensions.h"
#include "server/RequestTable.h"
#include "server/craft/Craft.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int LongestAuthor = 40; // letters, as its field takes
        // Ids come from the client, and PayForMelt keeps one in the ledger, so their length is
        // bounded before they are used.
        constexpr size_t LongestId = 64;
        constexpr int LeastCellsOfAModule = 4; // three elements and a vial

        // Stars and experience stay 0 for a board that is not finished. A repeated finish gives
        // the stars again but no experience, as nothing new was earned.
        Outcome Tell(Request& request, RecieptStatus status, int stars = 0, int experience = 0)
        {
            CraftResult result;
            result.Status = ToNumber(status);
            result.Stars = stars;
            result.Experience = experience;
            request.Answer(EParameterCode::EndReciept, result);
            return Done;
        }

        std::string Author(const std::string& said)
        {
            // The name is cleaned first and cut afterwards, so the limit counts only letters that
            // remain: a cleaned name of 50 letters keeps its first 40.
            return StringExtensions::SubstringFirst(Request::CleanName(said), LongestAuthor);
        }

        // What the client has not reported as used is taken now, as far as the player has it. An element that has
        // changed its colour on the board was paid as another kind, and counts as that.
        ArmorCraft::Elements PayElements(Request& request, const BaseCustomReciept& board)
        {
            // This is what NoteUsed has counted and TakeBack has not returned. It is changed in
            // place, so an element reported once pays for one armour only.
            auto& paid = request.Me().Ledger->Craft.Elements;
            auto& inventory = *request.Me().Inventory;
            // Holds what was really paid, by kind, which may be less than the board shows. Forge
            // and CostOf work from this and not from the board.
            ArmorCraft::Elements given;
            int unpaid = 0;
            for (const auto& [id, count] : ArmorCraft::ElementsOn(board))
            {
                // Reported elements pay first, and only the rest comes from the inventory. If the
                // board shows 5 of a kind, 3 were reported and he holds 1, then before is 3, now
                // is 1, and 1 stays unpaid.
                const int before = std::min(count, paid[id]);
                // Only kinds named in the board's ElementsList are looked up in the inventory. For
                // others nothing is held, and what was not reported goes to unpaid.
                const int held =
                    std::ranges::count(board.ElementsList, id) ? inventory.GetElementForce(id)->Quantity : 0;
                const int now = std::min(count - before, held);
                unpaid += count - before - now;
                // Reading paid[id] above has made an entry even for a kind that was never
                // reported. Erasing it at zero keeps such entries out of the ledger.
                if ((paid[id] -= before) == 0)
                    paid.erase(id);
                if (now > 0)
                {
                    // An element with a negative quantity is added to take some away: for now = 2
                    // it is one of -2. As now is at most the quantity held, the stock does not
                    // fall below zero.
                    inventory.TryAddToInventory(MakeRef<BaseElement>(BaseElementTypes::Type(id)->GetNewElement(-now)));
                    SendElement(request, id);
                }
                // Kinds of which nothing was paid get no entry, so an empty result means that
                // nothing was paid at all. MakeArmor relies on that.
                if (before + now > 0)
                    given[id] = before + now;
            }
            // Covers the elements that changed colour: what is still unpaid is taken from any
            // reported kind that is left over. With 1 unpaid and 2 of another kind left, that kind
            // gets 1 in given and keeps 1 in the ledger. The total given so never exceeds what the
            // board shows.
            for (auto& [id, left] : paid)
                if (const int count = std::min(unpaid, left); count > 0)
                {
                    given[id] += count;
                    left -= count;
                    unpaid -= count;
                }
            return given;
        }

        int CostOf(const ArmorCraft::Elements& elements)
        {
            int cost = 0; // the fee is the work's, and may not have been there
            for (const auto& [id, count] : elements)
                cost += BaseElementTypes::Type(id)->Price * count;
            return cost;
        }

        // The hero's own craft experience grows by the full amount, and the client is told the new
        // sum. Teach then passes on only as much as the hourly allowance still holds.
        void GiveCraftExperience(Request& request, int experience)
        {
            auto& hero = request.Hero();
            hero.CraftExperience += experience;
            request.Events.push_back({request.By().Peer,
                                      EventCode::UpdateCraftExperience,
                                      {{ToNumber(EParameterCode::CraftExperience), hero.CraftExperience},
                                       {ToNumber(EParameterCode::CraftLevel), hero.Level}}});
            Craft::Teach(request, experience);
        }

        // The search for an armour already made from this board comes before any payment, so a
        // repeat costs neither elements nor the fee. Elements are taken before the fee, so that a
        // board with nothing on it fails without costing gold.
        Outcome MakeArmor(Request& request, BaseCustomReciept& board, const BaseCustomReciept& known)
        {
            // The client asks again when the answer was lost.
            for (const auto& made : request.Me().Inventory.Read().OfType<BaseArmor>())
                if (made->RecieptId == board._id)
                    return Tell(request, RecieptStatus::IsFinish, made->StarsForCraft);

            const auto paid = PayElements(request, board);
            if (paid.empty())
                return Failed("there is nothing on this board");
            // Forget also removes the board from those put aside. The fee is asked here only for a
            // board that was not among them.
            if (!Craft::Forget(request, board._id))
                Craft::TakeFee(request);
            board.AutorName = Author(board.AutorName);
            const auto armor = ArmorCraft::Forge(board, known, paid, request.ReadPlayer().Craft->ArmorParts);
            Craft::GiveItem(request, armor);
            // The noted cost is what WorthOf later returns as the bound for dismantling. It counts
            // the elements paid, not the price of the armour.
            Craft::NoteCost(request, armor->_id, CostOf(paid));

            auto& craft = *request.Player().Craft;
            ArmorCraft::CountMade(craft, armor->ArmorType);
            request.Send(EventCode::PlayerCraft, craft);
            CountDeed(request, request.Me(), EAchivement::ArmorCraft);
            CountGoal(request, ETask::GoalCraft, 2);
            const int experience = ArmorCraft::ExperienceFor(armor->Price);
            GiveCraftExperience(request, experience);
            return Tell(request, RecieptStatus::IsFinish, armor->StarsForCraft, experience);
        }

        // Takes the price first and notes the melt after it, so that NoteMelt credits wins only
        // for what was really paid. A negative count is refused, since it is no payment.
        Outcome PayForMelt(Request& request, int count, ECurrency currency)
        {
            if (count < 0 ||
                (currency != ECurrency::Gold && currency != ECurrency::Crystal && currency != ECurrency::Keys))
                return Invalid("the furnaces do not take this");
            // The client asks again when the answer was lost.
            auto& credit = request.Me().Ledger->Craft;
            const auto id = request.Read<std::string>(EParameterCode::Id).value_or("");
            if (id.size() > LongestId)
                return Invalid("this is no id");
            // The id is stored and compared in one step: the same id twice in a row is answered
            // without a second charge. A request without an id cannot be recognised as a repeat,
            // and pays each time.
            if (!id.empty() && std::exchange(credit.LastMelt, id) == id)
                return Done;
            if (!request.Player().TryBuy(currency, count))
                return Failed("the player has not so much");
            Craft::NoteMelt(request, currency, count);
            SendCurrencies(request);
            return Done;
        }

        // Closes what PayForMelt has opened. The scheme either becomes an armour, which needs a
        // paid melt, or comes out still a scheme; in both cases the gold spent is added to its
        // noted cost.
        Outcome EndMelting(Request& request, const BaseArmor& said)
        {
            auto& inventory = *request.Me().Inventory;
            auto armor = inventory.TryGetItem<BaseArmor>(said._id);
            auto& credit = request.Me().Ledger->Craft;
            // The client sends it as soon as it is made, and again with the name that the player gives it.
            if (armor && armor->_id == credit.Melted && credit.Melts == 0)
            {
                armor->AutorName = Author(said.AutorName);
                Craft::SendItem(request, EItemCommand::Change, armor);
                return Done;
            }
            if (!armor || !armor->IsScheme)
                return Failed("the player has no such scheme");
            const bool hasMelted = std::exchange(credit.Melts, 0) > 0;
            // With a melt, NoteMelt has moved the fee into MeltGold at the first gold payment.
            // Without one it is moved here, so that it is counted once either way.
            if (!hasMelted)
                Craft::BeginMelting(request);
            // TakeWin compares Wins with Melts and looks for a scheme within DearestMelt.
            // Resetting them with Melts keeps one session's payments from allowing wins in the
            // next.
            credit.Wins = credit.DearestMelt = 0;
            // The price is read before the scheme is replaced below, because the experience at the
            // end is for the difference between the two.
            const int paid = std::exchange(credit.MeltGold, 0), price = armor->Price;
            if (!said.IsScheme)
            {
                if (!hasMelted || paid < ArmorCraft::MeltPrice(*armor))
                    return Denied("no melt was paid for");
                const auto melted = ArmorCraft::Melt(*armor, said);
                if (!melted)
                    return Denied(melted.Error());
                // Must run while armor is still the scheme, whose price gives the first note. It
                // also comes before NoteMoreCost, which adds gold only to a piece that has a note
                // already.
                Craft::NoteFound(request, *armor);
                inventory.Equipments[said._id] = armor = *melted;
                armor->AutorName = Author(armor->AutorName);
                credit.Melted = armor->_id;
            }
            Craft::NoteMoreCost(request, armor->_id, paid);
            // The client says how much charge is left, and the value is held between 0 and a full
            // charge. Without a paid melt the charges stay as they were.
            if (hasMelted)
                armor->Charges = std::clamp(said.Charges, 0, ArmorCraft::FullCharge);
            Craft::SendItem(request, EItemCommand::Change, armor);
            Craft::Teach(request, ArmorCraft::ExperienceFor(armor->Price - price));
            return Done;
        }

        Outcome MakeWeapon(Request& request, const CraftWeapon& said)
        {
            const auto* type = BaseWeaponTypes::Weapons().TryGet(said.eWeapon);
            if (!type || !request.Me().Inventory.Read().DiscoveredItems.contains(type->Name))
                return Denied("the player does not know this weapon");
            // The client gets name and id in one text, joined by an underscore: a weapon named Axe
            // with the id 42 gives Axe_42.
            const auto answer = [](const BaseWeapon& weapon)
            { return Outcome{.Text = weapon.GetName() + "_" + weapon._id}; };
            auto& credit = request.Me().Ledger->Craft;
            // The client asks again when the answer was lost. For another weapon it would have reported elements.
            if (const auto made = request.Me().Inventory.Read().TryGetItem<BaseWeapon>(credit.Weapon);
                made && credit.WeaponCells == 0 && made->Type()->Id == type->Id)
                return answer(*made);

            // Taken out of the ledger, so that these elements count for one weapon. WeaponCells at
            // 0 is also how the check above knows a repeat.
            int cells = std::exchange(credit.WeaponCells, 0), cost = std::exchange(credit.WeaponCost, 0);
            for (const auto& [vial, count] : said.fials)
            {
                // A bonus that is no vial ends as null here and is refused like a missing one. A
                // count below 1 is refused too, as subtracting a negative one would add vials.
                auto* held = WeaponCraft::IsVial(vial) ? request.Player().Bonuses.GetBonus(vial) : nullptr;
                if (!held || count < 1 || held->Count < count)
                    return Failed("the player has not these vials");
                held->Count -= count;
                request.Send(EventCode::Bonus, *held);
                cells += count;
                cost += count * WeaponCraft::VialCost;
            }
            // Elements and vials count alike: a weapon of 3 modules needs 12 cells, which 9
            // elements and 3 vials fill.
            if (cells < LeastCellsOfAModule * WeaponCraft::ModulesOf(*type))
                return Denied("too little has gone into this weapon");
            const auto weapon = WeaponCraft::Make(*type, said);
            Craft::GiveItem(request, weapon);
            Craft::NoteCost(request, weapon->_id, cost);
            Craft::Teach(request, WeaponCraft::ExperienceFor(cost));
            credit.Weapon = weapon->_id;
            return answer(*weapon);
        }
    }

    Outcome Craft::EndArmor(Request& request, const Ref<BaseCustomReciept>& board, EndRecieptTypeE how)
    {
        const auto known = RecipeBook::Find<BaseCustomReciept>(board->Name);
        if (!known || board->_id.size() > LongestId)
            return Invalid("there is no such recipe");
        if (ArmorCraft::LockOf(*request.ReadPlayer().Craft, known->ArmorType))
            return Denied("this type of armour is not open yet");
        // A board needs an id of its own, since MakeArmor takes an armour with the same recipe id
        // for a repeat. Under the shared id of the recipe, a second armour of that kind would
        // never be made.
        if (board->_id.empty() || board->_id == known->_id)
            board->NewId();
        // Claim refunds gold for the board named here. Once the board is saved, moved on or
        // finished, that claim no longer finds it by this name.
        request.Me().Ledger->Craft.NewBoard.clear();
        switch (how)
        {
        case EndRecieptTypeE::SaveReciept:
            // The type comes from the known recipe, the same one whose lock was checked above, and
            // not from what the client sent.
            board->ArmorType = known->ArmorType;
            board->Status = RecieptStatus::InProgress;
            if (const auto saved = PutAside(request, board); !saved.IsDone())
                return saved;
            return Tell(request, RecieptStatus::InProgress);
        case EndRecieptTypeE::EndFilled:
        case EndRecieptTypeE::EndSettleModule:
            // Nothing is paid or stored in this step; it only names the next stage. A board
            // without slots goes straight to melting. With slots, EndFilled leads to the modules
            // first, and to melting when the board is already in that stage.
            return Tell(request, board->Slots > 0 && (how == EndRecieptTypeE::EndSettleModule ||
                                                      board->Status != RecieptStatus::InSettingModules)
                                     ? RecieptStatus::InSettingModules
                                     : RecieptStatus::InMelting);
        case EndRecieptTypeE::EndReciept: return MakeArmor(request, *board, *known);
        default: return Invalid("a board does not end so");
        }
    }

    void AddForgingRequests(RequestTable& table)
    {
        using Key = EParameterCode;
        // The keys are listed in the order of PayForMelt's parameters: the count first, then the
        // currency.
        table.Add<Key::CurrencyValue, Key::CurrencyType>(OperationCode::BuyCraftMelt, EAsker::Hero, &PayForMelt);
        table.Payload(OperationCode::EndMelting, EAsker::Hero, &EndMelting);
        table.Payload(OperationCode::CraftWeapon, EAsker::Hero, &MakeWeapon);
    }
}
