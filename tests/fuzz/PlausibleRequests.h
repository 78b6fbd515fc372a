/*
 * Makes requests that a server can take seriously, because their ids, names and enum members come
 * from two live profiles and the game's own lists. A caller looks up a maker by operation code in
 * All and calls it with an object of the class; the maker draws what it needs through the private
 * helpers and returns the finished table. The object has no state besides its references, so each
 * request follows the profiles as they are at that moment. Where a player has nothing suitable, an
 * empty id or an empty table goes out instead.
 */
#pragma once

#include <functional>
#include <map>

#include "base/Random.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMember.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/shop/EShopItem.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/LotRequest.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/requests/ChengeReferalCodeRequest.h"
#include "common/protocol/requests/DialogRequest.h"
#include "common/protocol/requests/FriendCommand.h"
#include "common/protocol/requests/GetTerraCommand.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/requests/ProgressTreeRequest.h"
#include "common/protocol/requests/ReferalCodeRequest.h"
#include "common/protocol/requests/RespecRequest.h"
#include "common/protocol/requests/UpgradeEquipmentFeatureRequest.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/social/requests/GiftCommand.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/network/Table.h"
#include "server/Profile.h"

namespace Trelvane::Server
{
    using namespace Common;

    // Requests of the right form about things that are there, mostly the asker's own. Random bytes never get as far
    // as these do.
    class PlausibleRequests
    {
    public:
        using Makers = std::map<OperationCode, std::function<Network::Table(PlausibleRequests&)>>;

        // The three references are kept, not copied: the random source and both profiles must
        // outlive this object.
        PlausibleRequests(Random& random, Profile& me, Profile& other) : random_(random), me_(me), other_(other) {}

        // The table is built once and shared, since its makers capture nothing and get the object
        // as an argument. The bare numbers are parameter keys, and whole records go through
        // Packed. Many ranges reach a little past what makes sense: Small(8) - 2 runs from -2 to
        // 5, so an amount to sell can be zero or negative, and Small(20) - 15 runs from -15 to 4.
        // A new maker should draw from the helpers too, so that one random source decides
        // everything.
        static const Makers& All()
        {
            using Code = OperationCode;
            using T = Network::Table;
            // clang-format off
            static const Makers makers = {
                {Code::TryWearEquipment,   [](auto& r) { return T{{7, r.Piece()}, {8, r.Small(5)}}; }},
                {Code::TryUnwearEquipment, [](auto& r) { return T{{7, r.Piece()}, {8, r.Small(5)}}; }},
                {Code::InsertModule,       [](auto& r) { return T{{66, r.Piece()}, {69, r.Small(20)}}; }},
                {Code::RemoveModule,       [](auto& r) { return T{{66, r.Piece()}}; }},
                {Code::EnchantEquipment,   [](auto& r) { return T{{7, r.Piece()}, {34, r.Small(4)}, {38, r.Element()}, {92, r.Small(3) == 0}}; }},
                {Code::DestroyEquipment,   [](auto& r) { return T{{7, r.Piece()}}; }},
                {Code::Objedinitj,         [](auto& r) { return Packed(ListContainer<std::string>(r.FourAlike())); }},
                {Code::UpgradeEquipmentFeature, [](auto& r) { return Packed(UpgradeEquipmentFeatureRequest{r.Piece(), r.Small(5)}); }},
                {Code::SetEquipmentState,  [](auto& r) { return r.Lock(); }},
                {Code::OrderElement,       [](auto& r) { return T{{38, r.Element()}, {39, r.Small(25)}}; }},
                {Code::SellElement,        [](auto& r) { return T{{38, r.Element()}, {39, r.Small(8) - 2}, {122, r.Small(2) == 0}}; }},
                {Code::RemoveElement,      [](auto& r) { return T{{38, r.Element()}, {39, r.Small(25)}}; }},
                {Code::PublishLot,         [](auto& r) { return r.Offer(); }},
                {Code::UnpublishLot,       [](auto& r) { return T{{41, r.IdIn(r.Owner().Inventory->MyLots)}}; }},
                {Code::VidachaLots,        [](auto& r) { return Packed(LotRequest{{}, r.template Any<EEquipmentType>(), r.Small(2) == 0}); }},
                {Code::TryBuyLot,          [](auto& r) { return T{{7, r.IdIn(r.Owner().Inventory->Lots)}}; }},
                {Code::SaveReciept,        [](auto& r) { return r.Recipe(); }},
                {Code::GetReciept,         [](auto& r) { return T{{47, r.Name(10)}}; }},
                {Code::GetReciepts,        [](auto& r) { return T{{46, r.Small(3)}, {51, r.Small(4)}, {52, r.Small(6)}}; }},
                {Code::RemoveReciept,      [](auto& r) { return T{{112, r.Name(10)}}; }},
                {Code::Respec,             [](auto& r) { return r.Skills(); }},
                {Code::CreateCharacter,    [](auto& r) { return r.NewHero(); }},
                {Code::SelectCharacter,    [](auto& r) { return T{{5, r.Hero()}}; }},
                {Code::RemoveCharacter,    [](auto& r) { return T{{5, r.Small(3) ? "" : r.Hero()}}; }}, // seldom the last
                {Code::AddClass,           [](auto& r) { return T{{70, ToNumber(r.template Any<EHeroClass>())}}; }},
                {Code::AddAbility,         [](auto& r) { return T{{112, ToNumber(r.template Any<EAbility>())}, {71, r.Small(8) - 1}}; }},
                {Code::UseShop,            [](auto& r) { return T{{100, ToNumber(r.template Any<EShopItem>())}}; }},
                {Code::BuyCurrency,        [](auto& r) { return Packed(CurrencyAmmout{r.template Any<ECurrency>(), r.Small(20)}); }},
                {Code::ChangeCurrency,     [](auto& r) { return T{{88, r.Small(20) - 15}, {89, ToNumber(r.template Any<ECurrency>())}}; }},
                {Code::PyramidReward,      [](auto& r) { return T{{112, ToNumber(EBonus::Kristall) + r.Small(8)}}; }},
                {Code::UsePyramid,         [](auto& r) { return T{{112, ToNumber(EBonus::Kristall) + r.Small(2)}}; }},
                {Code::DayBonus,           [](auto& r) { return T{{112, ToNumber(EBonus::D1ObstacleDestroyer) + r.Small(10)}}; }},
                {Code::UnlockProgress,     [](auto& r) { return Packed(AnyItem(static_cast<ECurrency>(r.Small(12)), 0)); }},
                {Code::Gift,               [](auto& r) { return Packed(GiftCommand{r.other_.Id(), r.template Any<ESocialPacks>()}); }},
                {Code::FriendCommand,      [](auto& r) { return Packed(FriendCommand(r.other_.Id(), r.template Any<EFriendCommand>(), r.template Any<ERatingOrder>())); }},
                {Code::ChatMessage,        [](auto& r) { return r.Message(); }},
                {Code::ReferalCode,        [](auto& r) { return Packed(ReferalCodeRequest(r.other_.Player->Account.ReferalCode, r.Name(8), false)); }},
                {Code::ChengeReferalCode,  [](auto& r) { return Packed(ChengeReferalCodeRequest(r.Name(20))); }},
                {Code::OperationCommand,   [](auto& r) { return r.Order(); }},
                {Code::GetTerra,           [](auto& r) { return Packed(GetTerraCommand{r.me_.Player->CurrentTerra}); }},
                {Code::Dialog,             [](auto& r) { return r.Talk(); }},
                {Code::DaylikAction,       [](auto& r) { return r.Quest(); }},
                {Code::SessionQuest,       [](auto&) { return T{{112, ToNumber(EMob::GeneralArgus)}}; }},
                {Code::GetProgressTree,    [](auto& r) { return Packed(ProgressTreeRequest{r.Small(12) - 1}); }},
                {Code::ProgressTreeSelect, [](auto& r) { return T{{112, ToNumber(r.template Any<ETerraTrigger>())}}; }},
                {Code::GoalTake,           [](auto& r) { return r.Goal(); }},
                {Code::OpenBox,            [](auto& r) { return T{{112, std::to_string(r.Small(90)) + ",0,-" + std::to_string(1 + r.Small(90))}}; }},
                {Code::OpenLootbox,        [](auto& r) { return T{{112, r.IdIn(r.me_.Boxes.Read().List)}}; }},
                {Code::SelectLootbox,      [](auto& r) { return r.Prizes(); }},
                {Code::AddItem,            [](auto&)   { return Packed(AnyItem(BonusList::Fials().front(), 1)); }},
                {Code::AllyKilled,         [](auto& r) { return T{{112, r.Ally()}, {39, r.Small(3)}}; }},
                {Code::SetAllyExperience,  [](auto& r) { return T{{112, r.Ally()}, {ToNumber(EParameterCode::Experience), r.Small(900)}}; }},
                {Code::ChangeAllyCount,    [](auto& r) { return T{{112, r.Ally()}, {39, r.Small(3) - 1}}; }},
                {Code::ArtBonusRemove,     [](auto& r) { return T{{112, r.Small(4)}}; }},
                {Code::ArtBonusCombine,    [](auto& r) { return T{{112, r.Small(4)}}; }},
                {Code::AddBonus,           [](auto& r) { return T{{124, ToNumber(r.template Any<EServerCommand>())}}; }},
            };
            // clang-format on
            return makers;
        }

    private:
        template <class T>
        static Network::Table Packed(const T& record, uint8_t key = 123)
        {
            // The record is written out here and now, so makers may pass temporaries. Key 123
            // serves for all but the recipe, which asks for 48.
            return {{key, Serialization::ToBsonA(record)}};
        }

        template <class Enum>
        Enum Any()
        {
            // Only listed members come out, so the request gets past the reading of the enum and
            // is judged by its meaning.
            return random_.Pick(ValuesOf<Enum>());
        }

        template <class T>
        std::string IdIn(const std::vector<Ref<T>>& list)
        {
            // Nothing can be picked from an empty list, so the id is then an empty text. The
            // entries themselves must not be null.
            return list.empty() ? "" : random_.Pick(list)->_id;
        }

        // From 0 to bound - 1, so Small(n) == 0 is true once in n draws and Small(n) > 0 in the
        // others.
        int Small(int bound) { return random_.Next(bound); }
        // The small bound makes names meet again: saving, asking for and removing a recipe all
        // draw from name0 to name9, so a later request often finds what an earlier one stored.
        std::string Name(int bound) { return "name" + std::to_string(Small(bound)); }
        // One draw in ten takes the other player, so that requests about someone else's things are
        // tried as well.
        Profile& Owner() { return Small(10) > 0 ? me_ : other_; }
        // Picks among the first five types, so the list must have at least that many.
        std::string Element() { return BaseElementTypes::ElementsTypesList()[static_cast<size_t>(Small(5))]->_id; }

        std::string Hero()
        {
            const auto& heroes = me_.Player.Read().Characters;
            // Heroes are addressed by name, under the same key 5 that NewHero uses for the name it
            // gives.
            return heroes.empty() ? "" : random_.Pick(heroes)->Name;
        }

        Network::Table NewHero()
        {
            // A named copy, because hero refers into it until the table is built.
            const auto all = HeroTypeData::Heroes();
            const auto& hero = random_.Pick(all);
            return {{5, Name(100)},
                    {16, ToNumber(hero.Race)},
                    {13, ToNumber(hero.Hero)},
                    {15, ToNumber(EStartHeroBonus{})},
                    {6, int32_t{ToNumber(hero.Class)}},
                    {60, 1000}};
        }

        Ref<BaseEquipment> AnyPiece()
        {
            auto& owner = Owner();
            const auto hero = owner.Player->GetCurrentCharacter();
            const auto pieces =
                hero && Small(4) == 0 ? hero->Equipment->GetAllEqipments() : owner.Inventory->GetItems();
            return pieces.empty() ? nullptr : random_.Pick(pieces);
        }

        std::string Piece()
        {
            // Each call picks afresh, so two calls within one request may name different pieces,
            // even of different owners.
            const auto piece = AnyPiece();
            return piece ? piece->_id : "";
        }

        std::vector<std::string> FourAlike()
        {
            // The piece may belong to the other player or be null, but the search for its like is
            // made in the asker's inventory.
            const auto alike = me_.Inventory->GetSameItems(AnyPiece().get());
            std::vector<std::string> ids;
            // The result has four entries in any case. With two alike pieces, a and b, it starts
            // with a, b and goes on with two random picks among them, so an id repeats; with none
            // it is four empty ids.
            for (size_t i = 0; i < 4; ++i)
                ids.push_back(i < alike.size() ? alike[i]->_id : IdIn(alike));
            return ids;
        }

        int Ally()
        {
            // Whether the map exists is asked before it is read. Without a map, and otherwise once
            // in five draws, any creature is named, whether or not it is an ally.
            if (!me_.Map->Exists() || Small(5) == 0)
                return ToNumber(Any<EMob>());
            const auto& allies = me_.Map->ReadHolding().Allies.Allies;
            // 0 goes out when the holding has no allies.
            return allies.empty() ? 0 : ToNumber(random_.Pick(allies)->Id);
        }

        // Of the box that is open, if any.
        Network::Table Prizes()
        {
            std::vector<int32_t> chosen;
            for (const auto& box : me_.Boxes.Read().List)
                for (const auto& prize : box->Items)
                    if (box->State == ELootboxState::Open && Small(3) == 0)
                        chosen.push_back(prize.PrizeId);
            return {{ToNumber(EParameterCode::VictoryIds), chosen}, {ToNumber(EParameterCode::Money), 0}};
        }

        Network::Table Offer()
        {
            const auto piece = AnyPiece();
            // The price asked lies between nothing and 219 hundredths of the piece's own price, so
            // it can fall on either side of a limit. Without a piece the table is empty.
            return piece ? Network::Table{{7, piece->_id}, {12, piece->Price / 100 * Small(220)}} : Network::Table();
        }

        Network::Table Order()
        {
            // Command and operation are drawn separately, so many pairs do not fit each other.
            // Both numbers run from -1 to 22, which includes one below zero.
            OperationCommand order(Any<EOperationCommand>(), Any<EOperation>(), Small(24) - 1, Small(24) - 1);
            // One order in four has no party at all.
            if (Small(4) > 0)
            {
                order.Party = MakeRef<OperationParty>();
                order.Party->PlayerId = Owner().Id();
                // From none to seven members, each with a last number from -5 to 54. They are
                // drawn from all creatures, so the same one can appear twice.
                for (int i = Small(8); i > 0; --i)
                    order.Party->Members.push_back(MakeRef<OperationPartyMember>(Any<EMob>(), 1, Small(60) - 5));
            }
            return Packed(order);
        }

        Network::Table Talk()
        {
            const auto& dialogs = DialogList::I.Dialogs;
            DialogRequest request;
            // The bound is the size, so the step ends before end(); the list of dialogs must not
            // be empty.
            request.Dialog = std::next(dialogs.begin(), Small(static_cast<int>(dialogs.size())))->first;
            // Half of the requests take the latest offer of the ledger instead, if there is one,
            // because a dialog drawn from the whole list is seldom one that was offered.
            if (const auto& offers = me_.Ledger.Read().Offers; !offers.empty() && Small(2) == 0)
                request.Dialog = offers.back();
            request.Npc = Small(2) ? EMob::No : Any<EMob>();
            request.ImmidiateShow = Small(2) == 0;
            // In a quarter of the requests the answer stays unset. Otherwise it runs from -1 to 2,
            // so it can lie outside the choices.
            if (Small(4) > 0)
                request.Answer = Small(4) - 1;
            return Packed(request);
        }

        Network::Table Quest()
        {
            // The quests lie in the holding, which is read only if the map exists.
            if (!me_.Map->Exists())
                return {};
            const auto& open = me_.Map->ReadHolding().Dayliks->Dayliks;
            return open.empty()
                       ? Network::Table()
                       : Packed(DaylikAction{Serialization::DeepClone(random_.Pick(open)), Any<EDaylikAction>()});
        }

        Network::Table Goal()
        {
            if (!me_.Map->Exists())
                return {};
            const auto& goals = me_.Map->ReadHolding().Goals->Goals;
            // Only the id of the goal is sent, whether or not the goal has been reached.
            return goals.empty() ? Network::Table() : Network::Table{{112, ToNumber(random_.Pick(goals)->Id)}};
        }

        Network::Table Lock()
        {
            const auto piece = AnyPiece();
            if (!piece)
                return {};
            // The piece is shared with its owner's goods. The new state is therefore set on a
            // clone; set on the piece itself, it would change the player's goods before the server
            // has seen the request.
            const auto said = Serialization::DeepClone(piece);
            said->State = Any<EEquipmentState>();
            return Packed(said);
        }

        Network::Table Recipe()
        {
            BaseCustomReciept recipe;
            // Only the id is set, and the rest keeps its defaults. The name comes from the same
            // ten that GetReciept and RemoveReciept use.
            recipe._id = Name(10);
            return Packed(recipe, 48);
        }

        Network::Table Skills()
        {
            const auto hero = me_.Player->GetCurrentCharacter();
            if (!hero)
                return {};
            // Starts from the hero as he is and changes a few things, so that the request differs
            // from a valid one in little and reaches the finer checks.
            RespecRequest request(*hero, 0);
            const auto lines = request.Characteristics->GetPrimaryCharacteristics();
            // One primary characteristic moves by -3 to 5, which may or may not fit the points the
            // hero has.
            random_.Pick(lines)->Percent += Small(9) - 3;
            // The comparison counts as 1 or 0, so one request in eight asks for the next league.
            request.League += Small(8) == 0;
            // The emptiness is checked first because pop_back needs an element. A class may be
            // dropped and another added in the same request, and the new one may repeat one that
            // is there.
            if (Small(4) == 0 && !request.Classes.empty())
                request.Classes.pop_back();
            if (Small(2) == 0)
                request.Classes.push_back(Any<EHeroClass>());
            return Packed(request);
        }

        Network::Table Message()
        {
            ChatMessage message;
            // At least half of the messages are private. The receiver is drawn separately, so a
            // private message may go to "W" and another kind to a single player.
            message.Type = Small(2) ? EMessageType::Private : Any<EMessageType>();
            message.Reciver = Small(2) ? other_.Id() : "W";
            message.Text = Name(100);
            return Packed(message);
        }

        Random& random_;
        // me_ is the player who asks; other_ is the source of foreign ids and, now and then, of
        // foreign pieces and lots.
        Profile& me_;
        Profile& other_;
    };
}
