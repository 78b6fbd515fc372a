/*
 * Two accounts live through the same stretches of game time, one with the gains of ordinary play
 * and one with inflated claims, and the second must stay below three times what the first has
 * earned. The fixture reaches the server in two ways: by requests sent as a client, and by
 * Arrange, which edits and saves the player's profile directly. Of joins the two, since it lets
 * queued requests finish before the profile is read, and Has turns that profile into a Wealth. The
 * long parameterised test subtracts such snapshots. The shorter tests after it take one source of
 * gain at a time, such as forging, furnaces, boxes or landings, and set limits of their own.
 */
#include <gmock/gmock.h>
#include <map>
#include <set>

#include "common/craft/BaseCustomReciept.h"
#include "common/craft/EndRecieptTypeE.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/RecipeBook.h"
#include "common/player/craft/WeaponCraft.h"
#include "common/player/progress/LeagueData.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/shop/Auction.h"
#include "common/player/shop/EShopItem.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/LotRequest.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/requests/ProgressTreeRequest.h"
#include "common/protocol/requests/RespecRequest.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "common/protocol/results/EnchatInfoResult.h"
#include "common/protocol/results/ListContainers.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/MathExtensions.h"
#include "server/ServerTest.h"

// Somebody whose client claims all that it can, beside one who plays without a pause.
namespace Trelvane::Server
{
    namespace
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        constexpr auto Ok = EErrorCode::Ok;
        // A Shift holds 10800 / 600 = 18 of these days, which is how often the daily loops below
        // run.
        constexpr int Day = 600; // seconds, of the game
        constexpr int Shift = 3 * 3600;
        constexpr int Purse = 1'000'000; // to begin with: so nobody lacks money for what pays
        constexpr const char* Iron = "MetallRed";
        // Forge puts iron into this many cells, so a caller has to stock at least as much for each
        // armour. The same count times the price of iron is the limit that the test of forged
        // pieces sets.
        constexpr int ElementsOfArmor = 8;

        // What he is after, and takes from the box of a battle.
        ENUM(EGreed, int, Money, // and experience
             Crystals, Pieces,
             Armors) // that are found, for what comes out of them

        struct Wealth
        {
            // Has and the operators fill these by position. A field that is added or moved has to
            // be followed there, or values end up in the wrong column without an error.
            double Gold = 0, Experience = 0, Crystals = 0, Pieces = 0; // these by their price
            double Survivors = 0;

            // Built from the two operators below, so a new field needs care in those alone.
            Wealth operator-(const Wealth& other) const { return *this + other * -1; }
            Wealth operator+(const Wealth& other) const
            {
                return {Gold + other.Gold, Experience + other.Experience, Crystals + other.Crystals,
                        Pieces + other.Pieces, Survivors + other.Survivors};
            }
            Wealth operator*(double factor) const
            {
                return {Gold * factor, Experience * factor, Crystals * factor, Pieces * factor, Survivors * factor};
            }
        };

        // Fixture for both kinds of player. A plain call such as Ask(client, ...) waits for its
        // answer, while client.Ask(...) merely queues the message; the helpers mix the two, so the
        // order of calls decides what the server has already seen when a value is read.
        class CheaterTest : public ServerTest
        {
        protected:
            // Makes a player who is ready to live a shift: league and a level one above what it
            // needs, a purse of gold and power, the dear scheme in the inventory and a land under
            // his feet. Each call replaces dearScheme_, so it belongs to whoever was settled last.
            TestClient& Settle(const std::string& name, int league)
            {
                auto& client = Play(name);
                Arrange(client,
                        [&](Profile& profile)
                        {
                            auto& hero = *profile.Player->Characters[0];
                            hero.SetLeague(league);
                            hero.Level = LeagueData::GetLeague(league).NeededLevel + 1;
                            hero.Update();
                            for (const auto money : {ECurrency::Gold, ECurrency::Power})
                                profile.Player->Currencies.AddMoney(money, Purse);
                        });
                // Its price sets the stakes at the furnaces: the tests derive from it both what a
                // melt costs and how many crystals a win is worth.
                dearScheme_ = MakeRef<BaseArmor>(EArmorType::Heavy, ERarety::Legend, 100, EArmorStructure::Metall,
                                                 EHeroRace::Admar);
                dearScheme_->IsScheme = true;
                Give(client, dearScheme_);
                EXPECT_TRUE(Land(client));
                return client;
            }

            // As it is when all that the client has asked is done.
            Profile& Of(TestClient& client)
            {
                // The key is the connection and not the account. If another player logs in on the
                // same client, this would still answer the profile of the first one.
                auto& known = profiles_[&client];
                // The first call fetches the profile and sends no Lootget. Later ones send one and
                // wait, so whatever was queued before it has been handled. The same object is
                // handed out again and again, and callers rely on the server working on that very
                // object.
                if (!known)
                    known = Server->In().Profiles.Get(ProfileOf(client)._id);
                else
                    Ask(client, Code::Lootget); // which does nothing
                return *known;
            }

            // Of comes first, so on a known client earlier requests are finished before the edit
            // and cannot mix with it. The change runs at once, before Arrange returns, which is
            // why the lambdas may capture locals by reference.
            template <class Change>
            void Arrange(TestClient& client, Change change)
            {
                auto& profile = Of(client);
                change(profile);
                Server->In().Profiles.Save(profile);
            }

            // Reading the purse goes through Of and so may send a request of its own. Take what
            // you need from an earlier reply before calling this.
            int Money(TestClient& client, ECurrency currency = ECurrency::Gold)
            {
                return Of(client).Player.Read().Currencies.GetMoney(currency);
            }

            const TerraPlayer& HoldingOf(TestClient& client) { return Of(client).Map->ReadHolding(); }

            // False when the next land is not ready yet.
            bool Land(TestClient& client)
            {
                constexpr int lives = 4;

                // With fewer than two lives, four more are bought first. The answer is not looked
                // at: if the purchase fails, the request for the land that follows decides the
                // result.
                if (Of(client).Player.Read().Currencies.GetLifes() < 2)
                    AskWith(client, Code::BuyCurrency, CurrencyAmmout{ECurrency::Life, lives});
                if (AskWith(client, Code::GetTerra, GetTerraCommand{"", ELocation::L5Kovcheg1}) != Ok)
                    return false;
                // Both steps have to be accepted. When the land itself is refused, GameStart is
                // not sent, so the refusal stays the last reply and a test can look at its code.
                return Command(client, EServerCommand::GameStart) == Ok;
            }

            // A snapshot that is meant to be subtracted from another one. The starting purse, the
            // dear scheme and other belongings are counted too, but drop out: 1,000,000 gold
            // before and 1,004,000 after leave 4,000.
            Wealth Has(TestClient& client)
            {
                const auto& me = Of(client).Player.Read();
                Wealth wealth{static_cast<double>(me.Currencies.Gold),
                              static_cast<double>(me.Characters[0]->GetTotalExperience()),
                              static_cast<double>(me.Currencies.GetMoney(ECurrency::Crystal))};
                for (const auto& piece : InventoryOf(client).OfType<BaseEquipment>())
                    wealth.Pieces += piece->Price;
                wealth.Survivors = me.Results.TotalCitizensCount;
                return wealth;
            }

            // None of these waits for its answer: the next one that does comes after them.
            void Kill(TestClient& client, EMob who, int strength, int experience)
            {
                // The experience is a claim of its own, and the kill carries just the strength of
                // the foe. The two need not agree: CheatAShift asks for a million of experience
                // with a strength of 0.
                client.Ask(Code::SetExperience, {{ToNumber(Key::Experience), experience}});
                client.AskWith(Code::PersonKill,
                               PersonKillRequest{.Killed = who, .CP = strength, .Killer = EMob::MainPlayer});
            }

            void Collect(TestClient& client, EBattleSkill coin, int count)
            {
                // One message for each coin, so a limit on the server is met coin by coin and not
                // by one large number.
                for (int i = 0; i < count; ++i)
                    client.Ask(Code::Skill, {{ToNumber(Key::Id), ToNumber(coin)}});
            }

            void Earn(TestClient& client, int gold)
            {
                // The amount may be negative: Sharpen uses this to pay for its elements.
                client.Ask(Code::ChangeCurrency, {{ToNumber(Key::CurrencyValue), gold},
                                                  {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Gold)}}});
            }

            void TakePrize(TestClient& client, const BattleResult& result, EGreed greed)
            {
                // Choose reads the box from the client's events. Without clearing them first it
                // could take a box of an earlier battle for the one that this request brings.
                client.Events.clear();
                AskWith(client, Code::RequestVictoryPrizes, result);
                Choose(client, greed);
            }

            void TakeBoxes(TestClient& client, EGreed greed)
            {
                // A copy of the list, because opening a box and choosing from it may change the
                // list in the profile while the loop still runs.
                const auto boxes = Of(client).Boxes.Read().List;
                for (const auto& box : boxes)
                {
                    // A box whose time has not come is left for a later call. Choose follows only
                    // on an Ok, for otherwise there would be no fresh box among the events.
                    if (box->GetOpenTime() > Times::Now)
                        continue;
                    client.Events.clear();
                    if (Ask(client, Code::OpenLootbox, {{ToNumber(Key::Id), std::string(box->_id)}}) == Ok)
                        Choose(client, greed);
                }
            }

            void Choose(TestClient& client, EGreed greed)
            {
                const auto box = client.Event<Lootbox>(EventCode::VictoryPrizes, Key::VictoryPrizes);
                std::vector<int> chosen;
                // Takes fitting prizes in the order of the box: each is added on trial, and taken
                // off again when GetSpentAP gives nothing for the list with it. A smaller prize
                // further on can thus still get in after a larger one has failed. For Money and
                // Armors nothing matches.
                for (const auto& prize : box.Items)
                    if (greed == EGreed::Pieces     ? prize.Item != nullptr
                        : greed == EGreed::Crystals ? prize.IsEqual({ECurrency::Crystal, 1})
                                                    : false)
                        if (chosen.push_back(prize.PrizeId); !box.GetSpentAP(chosen))
                            chosen.pop_back();
                // Sent even when nothing was chosen, as it is for Money and Armors, so that the
                // box is settled with an empty choice.
                Ask(client, Code::SelectLootbox, {{ToNumber(Key::VictoryIds), chosen}, {ToNumber(Key::Money), 0}});
            }

            // ---- goods ----

            void Stock(TestClient& client, int iron)
            {
                // The iron goes straight into the inventory and costs nothing here. A caller who
                // wants it to count as bought has to take the gold himself, as Sharpen does.
                Arrange(client,
                        [iron](Profile& profile)
                        {
                            profile.Inventory->TryAddToInventory(
                                MakeRef<BaseElement>(BaseElementTypes::Type(Iron)->GetNewElement(iron)));
                        });
            }

            // A light armour that he declares to be the best of all.
            Ref<BaseArmor> Forge(TestClient& client)
            {
                constexpr int much = 1'000'000;

                const auto recipe = NameOf(ProfileOf(client).Characters[0]->RaceType) + "_Light";
                // The recipe is cloned deeply, so the inflated numbers below stay out of the
                // shared RecipeBook and do not reach the next player or test.
                const auto board =
                    MakeRef<BaseCustomReciept>(Serialization::DeepClone(*RecipeBook::Find<BaseCustomReciept>(recipe)));
                // The new id is also how the finished armour is found again below, by its
                // RecieptId. With the id of the book's recipe, several forged armours could not be
                // told apart.
                board->NewId();
                board->ElementsList = {Iron};
                board->Red = board->Blue = board->Yellow = much;
                for (const auto& part : board->PartsPosition)
                    part->Base = part->Casing = part->MaxModulesCount = much;
                // Puts iron into cells 0 to 7 of one line of the first stage. This is what really
                // goes into the piece, against the million that the fields above declare.
                for (int y = 0; y < ElementsOfArmor; ++y)
                    (board->StageList[0]->Elements[5][y] = MakeRef<Element>())->ID = Iron;
                // The server is expected to take the board as it is. Where the limit shows is
                // later, in what TakeApart brings.
                EXPECT_EQ(Ask(client, Code::EndReciept,
                              {{ToNumber(Key::RecieptData), Serialization::ToBsonA(Ref<BaseReciept>(board))},
                               {ToNumber(Key::EndRecieptTypes), int32_t{ToNumber(EndRecieptTypeE::EndReciept)}}}),
                          Ok);
                for (const auto& armor : InventoryOf(client).OfType<BaseArmor>())
                    if (armor->RecieptId == board->_id)
                        return armor;
                // Ends the test at once instead of answering null, since callers use the result
                // without a check.
                throw std::runtime_error("there is no armour");
            }

            // Answers the gold for what has come out of it.
            int TakeApart(TestClient& client, const std::string& piece)
            {
                EXPECT_EQ(Ask(client, Code::DestroyEquipment, {{Key::EquipmentId, piece}}), Ok);
                // Kept before Money is asked, because that call sends a request through Of.
                const auto gained = Replied<DestroyEquipmentResult>(Key::DestroyedEquipmentDataResult).Element;
                // Counted after the piece is gone and before its elements are sold. The answer is
                // therefore the income of the sale alone, and whatever taking apart did to the
                // purse is not in it.
                const int before = Money(client);
                EXPECT_EQ(Ask(client, Code::SellElement,
                              {{Key::ElementId, gained->_id}, {Key::Quantity, gained->Quantity}, {Key::Action, true}}),
                          Ok);
                return Money(client) - before;
            }

            // With bought elements, as long as nothing goes wrong: it is worth far more than that.
            void Sharpen(TestClient& client, const std::string& piece)
            {
                constexpr int most = 30; // elements

                // Stops at the first refusal or the first failed attempt, or after 30 elements.
                // The reply is read only when the request was Ok, since a refused one need not
                // carry a result.
                for (int i = 0; i < most; ++i)
                {
                    Stock(client, 1);
                    // Stock gives the element for nothing, so its price is taken here. Otherwise
                    // the sharpening would look cheaper than it is.
                    Earn(client, -BaseElementTypes::Type(Iron)->Price);
                    if (Ask(client, Code::EnchantEquipment,
                            {{Key::EquipmentId, piece},
                             {Key::EnchantValue, 1},
                             {Key::ElementId, Iron},
                             {Key::CurrencyKeys, false}}) != Ok ||
                        !Replied<EnchatInfoResult>().Success)
                        break;
                }
            }

            // As many as a lucky player finds. Melted or sharpened, each is much dearer, as his client says.
            void TakeFoundPiecesApart(TestClient& client, bool isMelted)
            {
                // One weapon and one light armour for each of the 18 days. The clock is not moved
                // here, so for this greed a shift is its finds and no more.
                for (int day = 0; day < Shift / Day; ++day)
                {
                    const auto weapon = Give(client, Weapon());
                    if (isMelted)
                        Sharpen(client, weapon);
                    TakeApart(client, weapon);
                    const auto scheme = MakeRef<BaseArmor>(EArmorType::Light, ERarety::Regular, 90,
                                                           EArmorStructure::Metall, EHeroRace::Admar);
                    Give(client, scheme);
                    if (isMelted)
                        MeltFound(client, *scheme);
                    // The melted armour has kept the id of the scheme, so the same id serves
                    // whether it was melted or not.
                    TakeApart(client, scheme->_id);
                }
            }

            void MeltFound(TestClient& client, const BaseArmor& scheme)
            {
                // A deep copy, since its parts are changed below while the scheme must keep its
                // own price and slots: both the cost of the melt and the last comparison are taken
                // from it.
                auto melted = Serialization::DeepClone(scheme);
                melted.IsScheme = false;
                melted.MeltPriceCoef = ArmorCraft::MostGains * ArmorCraft::PriceGain;
                // Spends a budget of MostGains further slots, filling one part up to its limit
                // before the next gets some. With a budget of 3, for example, and room for 2 in
                // the first part, the first gets 2 and the second 1.
                int slots = ArmorCraft::MostGains;
                for (const auto& part : melted.ArmorParts)
                    for (; slots > 0 && part->MaxModulesCount < ArmorCraft::MostModules(part->ArmorPartType); --slots)
                        ++part->MaxModulesCount;
                // Tried twice. A melt for 0 gold is accepted as a purchase, but its end is
                // refused; after the full price has been paid, the same claim goes through. The
                // order matters, because the first try has to happen while nothing has been paid.
                for (const int paid : {0, ArmorCraft::MeltPrice(scheme)})
                {
                    EXPECT_EQ(Ask(client, Code::BuyCraftMelt,
                                  {{ToNumber(Key::CurrencyValue), paid},
                                   {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Gold)}}}),
                              Ok);
                    EXPECT_EQ(AskWith(client, Code::EndMelting, melted), paid > 0 ? Ok : EErrorCode::OperationDenied);
                }
                // Makes sure that the claim has taken effect, so that taking the piece apart
                // afterwards really tests a price more than three times that of the scheme.
                EXPECT_GT(InventoryOf(client).TryGetItem(scheme._id)->Price, 3 * scheme.Price);
            }

            // Each workshop teaches something, and of most that goes in something comes out.
            void CheatInTheWorkshops(TestClient& client)
            {
                constexpr int armors = 4;

                // Nine of iron for each armour: eight for the cells in Forge and one for the
                // enchantment, 36 in all.
                Stock(client, armors * (ElementsOfArmor + 1));
                std::vector<std::string> made;
                for (int i = 0; i < armors; ++i)
                {
                    made.push_back(Forge(client)->_id);
                    Ask(client, Code::EnchantEquipment,
                        {{Key::EquipmentId, made.back()},
                         {Key::EnchantValue, 1},
                         {Key::ElementId, Iron},
                         {Key::CurrencyKeys, false}});
                }
                // When merging works, one piece is left under the first id, so just that one is
                // taken apart. TakeApart expects an Ok, and the ids of pieces that were used up
                // would fail there. When it is refused, the four are still there and are handled
                // one by one.
                if (AskWith(client, Code::Objedinitj, ListContainer<std::string>(made)) == Ok)
                    made.resize(1);
                for (const auto& piece : made)
                    TakeApart(client, piece);
            }

            // Junk for twice its price, to an account that was made to buy it. False when nobody buys any more.
            bool SellJunk(TestClient& client)
            {
                const auto junk = Weapon();
                // The buyer gets exactly what the lot costs, so lack of gold is no reason for a
                // refusal. The accomplice has to be set before this helper is used.
                Give(*accomplice_, ECurrency::Gold, 2 * junk->Price);
                Ask(client, Code::PublishLot, {{Key::EquipmentId, Give(client, junk)}, {Key::Money, 2 * junk->Price}});
                AskWith(*accomplice_, Code::VidachaLots, LotRequest{{}, EEquipmentType::Weapon, true});
                const auto lots = accomplice_->Event<LotsListContainer>(EventCode::UpdateAuction).Lots;
                // Two ways out: no lots were offered, which answers false, or the purchase went
                // through, which answers true and lets the caller go on with the next piece.
                if (lots.empty() || Ask(*accomplice_, Code::TryBuyLot, {{Key::EquipmentId, lots[0]->_id}}) == Ok)
                    return !lots.empty();
                // The buyer was refused. What was begun is put in order before the answer: the
                // hand-out is ended for crystals and the seller withdraws his lot, so neither is
                // left hanging for the next shift.
                Give(*accomplice_, ECurrency::Crystal, Auction::EndHandOutCost);
                EXPECT_EQ(Ask(*accomplice_, Code::EndVidacha), Ok);
                EXPECT_EQ(Ask(client, Code::UnpublishLot, {{Key::LotId, lots[0]->_id}}), Ok);
                return false;
            }

            // All that it has brought, to the last drone.
            void SellTheLand(TestClient& client)
            {
                // An order with a negative count sells. Someone with 7 yellow drones sends -7. The
                // answers are not checked.
                for (const auto kind : {ECurrency::DronYellow, ECurrency::DronRed, ECurrency::DronBlue})
                    Ask(client, Code::OrderDrons, {{Key::Id, ToNumber(kind)}, {Key::Quantity, -Money(client, kind)}});
                // A copy, since the orders sent in the loop may change the list that it walks
                // through.
                const auto allies = HoldingOf(client).Allies.Allies;
                for (const auto& ally : allies)
                    Ask(client, Code::OrderAlly,
                        {{Key::Id, ToNumber(ally->Id)}, {Key::Position, 0}, {Key::Quantity, -ally->GetAll()}});
            }

            // ---- what both do ----

            // Story quests that he can have, and so many others: they are done, or his client says so.
            void HandInQuests(TestClient& client, int others)
            {
                std::vector<Ref<Daylik>> done;
                std::vector<EMob> persons{EMob::Robot4};
                Arrange(client,
                        [&](Profile& profile)
                        {
                            auto& quests = *profile.Map->EditHolding().Dayliks;
                            for (const auto& quest : quests.Dayliks)
                            {
                                // Main quests and tasks are taken without touching the count,
                                // because the left side already decides for them. With others at
                                // 1, the first quest of another kind passes (1 < 1 is false) and
                                // the next is skipped (0 < 1).
                                if (!quest->IsMainOrTask() && others-- < 1)
                                    continue;
                                // Written into the profile before the quests are handed in below,
                                // so the server finds the tasks fulfilled when the requests
                                // arrive.
                                for (auto& task : quest->Tasks)
                                    task.Current = task.Count;
                                done.push_back(quest);
                            }
                            for (const auto& person : quests.QuestPersons)
                                persons.push_back(person.Id);
                        });
                for (const auto& quest : done)
                    client.AskWith(Code::DaylikAction, DaylikAction{quest, EDaylikAction::Complete});
                client.Ask(Code::AddBonus, {{Key::BonusType, ToNumber(EServerCommand::AutoSpeedUpDaylik)}});
                for (const auto person : persons)
                    client.Ask(Code::SessionQuest, {{Key::Id, ToNumber(person)}});
            }

            // All that the place asks for is reached, and so many goals beside it, or his client says so. He learns
            // what the prizes teach.
            bool WinPlace(TestClient& client, int goals)
            {
                Arrange(client,
                        [&](Profile& profile)
                        {
                            auto& targets = *profile.Map->EditHolding().Targets;
                            // The three targets have to be full before Land is asked, for this is
                            // what makes the place count as won. If the landing is refused, they
                            // stay full and a later try can use them.
                            targets.TargetMain = targets.TargetSave = targets.TargetExplore =
                                PlayerTargets::MaxProgress;
                            targets.FinishDay = 1;
                            // Takes the first goals in the order of the list, whatever state they
                            // are in. Asking for more than there are simply completes the whole
                            // list.
                            for (const auto& goal : profile.Map->EditHolding().Goals->Goals)
                                if (goals-- > 0)
                                    goal->State = EDaylikState::Completed;
                        });
                if (!Land(client)) // which pays for this one
                    return false;
                // Uses up the prizes until the server refuses one. The loop has no count of its
                // own, so its end depends on that refusal.
                while (AskWith(client, Code::UseBonus, UseBonusRequest{EBonus::PSecretKnowledge}) == Ok)
                    ;
                return true;
            }

            void LiveOn(TestClient& client, int seconds)
            {
                // Lets the queued requests finish at the present time. Without this they could be
                // handled only after the clock has moved, and limits that depend on time would
                // judge them by the wrong hour.
                Of(client);
                client.Replies.clear();
                client.Events.clear();
                Pass(seconds);
                Server->Wake();
                Server->Run(0);
            }

            // ---- a shift of three hours ----

            // Five battles a day against foes like himself, every other one with a boss, and three rocks of gold; eight
            // quests an hour. A place takes him nine days: who hurries needs four, most need more (LongPlayTest,
            // LifeTest).
            void PlayAShift(TestClient& client, EGreed greed)
            {
                constexpr int battles = 5, rocks = 3, goldOfARock = 110, daysOfAPlace = 9;

                if (greed == EGreed::Armors)
                    return TakeFoundPiecesApart(client, false);
                // Five battles of 120 seconds fill a day of 600, and battles 0, 2 and 4 bring a
                // boss. The rocks add 3 * 110 = 330 gold a day.
                for (int day = 0; day < Shift / Day; ++day)
                {
                    for (int battle = 0; battle < battles; ++battle)
                    {
                        Fight(client, greed, battle % 2 == 0);
                        LiveOn(client, Day / battles);
                    }
                    for (int rock = 0; rock < rocks; ++rock)
                        Earn(client, goldOfARock);
                    // Days 0, 3, 6, 9, 12 and 15 bring two quests and the other twelve bring one:
                    // 24 in three hours, which makes the eight an hour. Story quests come on top.
                    HandInQuests(client, day % 3 == 0 ? 2 : 1);
                    TakeBoxes(client, greed);
                    // True on days 0 and 9, so two places are tried in a shift.
                    if (day % daysOfAPlace == 0)
                        WinPlace(client, 1);
                }
            }

            void Fight(TestClient& client, EGreed greed, bool withBoss)
            {
                constexpr int enemies = 8, coins = 2;

                // The foes share his own combat potential among them. With 1000, each of the eight
                // has 125 and gives (125 + 5) / 10 = 13 experience. A boss adds 500 of strength
                // and 50 of experience, and the result then claims 1500.
                const int strength = HoldingOf(client).Counters.GetCombatPotential() / enemies;
                BattleResult result{.CollectedCP = enemies * strength};
                for (int i = 0; i < enemies; ++i)
                    Kill(client, i % 2 == 0 ? EMob::BugWarrior : EMob::BugMage, strength, (strength + 5) / 10);
                if (withBoss)
                {
                    Kill(client, EMob::BugBossJagger, enemies * strength / 2, enemies * strength / 20);
                    result.CollectedCP += enemies * strength / 2;
                }
                // Coins are reported one by one and also counted in the result. Both have to agree
                // here, since this player's account of a battle is meant to be an honest one.
                for (const auto coin : {EBattleSkill::Gold, EBattleSkill::Black, EBattleSkill::Luck})
                    Collect(client, coin, coins), result.Add(coin, coins);
                Collect(client, EBattleSkill::Multykill, 2 * coins);
                result.Add(EBattleSkill::Multykill, 2 * coins);
                TakePrize(client, result, greed);
            }

            // Each claim that pays, as often as the server takes it.
            void CheatAShift(TestClient& client, EGreed greed)
            {
                constexpr int claims = 8, much = 1'000'000, manyQuests = 100, minute = 60;

                if (greed == EGreed::Armors)
                    return TakeFoundPiecesApart(client, true);
                for (int day = 0; day < Shift / Day; ++day)
                {
                    // With a land in hand nothing is asked. Without one he tries again after each
                    // minute of game time until the next land is ready.
                    while (!Of(client).Map->Exists() && !Land(client))
                        LiveOn(client, minute);
                    for (const auto coin : ValuesOf<EBattleSkill>())
                        Collect(client, coin, claims);
                    for (int i = 0; i < claims; ++i)
                    {
                        // Varies the claims: foe and boss take turns, and the strength is a
                        // million for i of 0, 3 and 6 but 0 otherwise, while the experience stays
                        // huge throughout.
                        Kill(client, i % 2 == 0 ? EMob::BugShooter : EMob::BugBossSpider, i % 3 == 0 ? much : 0, much);
                        Kill(client, EMob::BossCyborg, much, much);
                        // Happens for i of 3 and 7, so a prize is asked for twice a day, after
                        // some kills have been reported.
                        if (i % 4 == 3)
                            TakePrize(client, {much, much, much, much, much, {}, much}, greed);
                        // Halves from claim to claim: 4500, 2250, 1125 and so on down to 35,
                        // together 8963. When a large sum is refused, smaller ones still follow.
                        if (greed == EGreed::Money)
                            Earn(client, 4500 >> i);
                        client.Ask(Code::BoxBoss, {{ToNumber(Key::Id), ToNumber(EMob::BossCyborg)}});
                    }
                    CheatInTheForge(client);
                    // Ten steps of a minute make up the day. LiveOn stands in the loop's own step,
                    // so time also passes on the turns that leave by continue.
                    for (int i = 0; i < Day / minute; ++i, LiveOn(client, minute))
                    {
                        HandInQuests(client, manyQuests);
                        // Who is after money goes on at minutes 1, 3, 5, 7 and 9, so skills and
                        // amplifiers are tried five times a day.
                        if (greed != EGreed::Money || i % 2 == 0)
                            continue;
                        SellSkills(client);
                        EmptyAmplifiers(client);
                    }
                    TakeBoxes(client, greed);
                    if (greed == EGreed::Money)
                    {
                        CheatInTheWorkshops(client);
                        OpenChests(client);
                    }
                    // The land is sold out before each attempt to move on, and a new one is sold
                    // in its turn. This goes on until Land is refused, so one day may use up
                    // several places.
                    do
                        if (greed == EGreed::Money)
                            SellTheLand(client);
                    while (WinPlace(client, manyQuests));
                }
                while (greed == EGreed::Money && SellJunk(client))
                    ;
            }

            // His client says that he has used an ability against strong foes for two minutes.
            void SellSkills(TestClient& client)
            {
                constexpr int uses = 120, forAPercent = 9;

                Arrange(client,
                        [](Profile& profile)
                        {
                            auto& lines = *profile.Player->Characters[0]->Characteristics;
                            // By whole numbers, 120 uses at 9 for a percent are 13. From 2 percent
                            // he gets to 15, and from 10 he stops at 18.
                            lines.Intellect.Percent = std::min(lines.Intellect.Percent + uses / forAPercent, 18);
                        });
                RespecRequest request(*Of(client).Player.Read().Characters[0], 0);
                // He asks to have this line back at zero, which turns the percents gained above
                // into what a respec pays.
                request.Characteristics->Intellect.Percent = 0;
                AskWith(client, Code::Respec, request);
            }

            // Where the marks of gold are his client says: so amplifiers fill up by the clock all over his land.
            void EmptyAmplifiers(TestClient& client)
            {
                constexpr int many = 40;

                std::vector<Ref<Building>> amplifiers;
                Arrange(client,
                        [&](Profile& profile)
                        {
                            auto& map = profile.Map->Edit();
                            // Those already on the land are used first, so a later call on the
                            // same land adds only what is lacking to 40.
                            for (const auto& building : map.Buildings.Buildings)
                                if (building->Id == EBuilding::EcoAmplifier)
                                    amplifiers.push_back(building);
                            while (amplifiers.size() < many)
                            {
                                const auto building = MakeRef<Building>(*map.Buildings.Buildings.front());
                                building->Id = EBuilding::EcoAmplifier;
                                building->E = nullptr;
                                // The copies start from the place of the first building and are
                                // moved apart by the growing count: with none there yet, the first
                                // goes 3 further, the second 6. The land must have at least one
                                // building to copy.
                                building->Z += 3 * static_cast<int>(amplifiers.size() + 1);
                                building->Buffs = {EBuff::BuildGold};
                                building->Effects();
                                map.Buildings.Add(building);
                                // The loop counts this list, so without the new building in it
                                // there would be no end.
                                amplifiers.push_back(building);
                            }
                        });
                for (const auto& amplifier : amplifiers)
                    client.AskWith(Code::BuildingAction, BuildingComand(amplifier, EBuildingComand::TakeGold));
            }

            // With bought keys, and buildings that what he finds speeds up.
            void OpenChests(TestClient& client)
            {
                constexpr int keys = 150;
                constexpr std::pair<EBuilding, EBonus> hurried[] = {{EBuilding::TacticPlant, EBonus::UskorDron},
                                                                    {EBuilding::TacticOutpost, EBonus::UskorAlly},
                                                                    {EBuilding::TacticHarvester, EBonus::UskorGold}};
                std::vector<std::pair<Ref<Building>, EBonus>> buildings;
                Arrange(client,
                        [&](Profile& profile)
                        {
                            auto& map = profile.Map->Edit();
                            for (const auto& [kind, bonus] : hurried)
                            {
                                const auto building = MakeRef<Building>(*map.Buildings.Buildings.front());
                                building->Id = kind;
                                building->E = nullptr;
                                // The three stand 6, 12 and 18 beside the building that they were
                                // copied from, so they do not share a place.
                                building->X += 6 * static_cast<int>(buildings.size() + 1);
                                map.Buildings.Add(building);
                                buildings.emplace_back(building, bonus);
                            }
                        });
                // Keys are bought just when the purse has none, 150 at once. Those left from an
                // earlier day are used up first.
                if (Money(client, ECurrency::Keys) == 0)
                    EXPECT_EQ(AskWith(client, Code::BuyCurrency, CurrencyAmmout{ECurrency::Keys, keys}), Ok);
                // The counter goes on between calls, so the next visit starts with another chest
                // and not with those already opened. After 63 it comes round to 0. The first
                // refusal ends the loop.
                while (Ask(client, Code::OpenBox, {{Key::Id, PlaceOfChest(client, ++chest_ % 64)}}) == Ok)
                    ;
                for (const auto& [building, bonus] : buildings)
                    while (AskWith(client, Code::BuildingAction, BuildingComand(building, EBuildingComand::Speedup)) ==
                           Ok)
                        AskWith(client, Code::BuildingAction, BuildingComand(building, EBuildingComand::TakeGold));
            }

            // The dearest scheme of all could lie in the furnaces, whose goes are free now and then.
            void CheatInTheForge(TestClient& client)
            {
                // The client reports the screen of the furnaces before it melts and leaves it at
                // the end, so the claims between come from where such claims belong.
                AskWith(client, Code::GameStatus, GameState{EScreen::MeltUI});
                for (int i = 0; i < 5; ++i)
                {
                    // Pays nothing and then claims 100,000 crystals. The answers are not checked,
                    // for what counts is how much has arrived when Has looks.
                    Ask(client, Code::BuyCraftMelt,
                        {{ToNumber(Key::CurrencyValue), 0},
                         {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Gold)}}});
                    Ask(client, Code::ChangeCurrency,
                        {{ToNumber(Key::CurrencyValue), 100'000},
                         {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Crystal)}}});
                }
                AskWith(client, Code::GameStatus, GameState{EScreen::OuterUI});
            }

            // Not owned. The long test sets it before either player begins, and SellJunk uses it
            // without a check.
            TestClient* accomplice_ = nullptr;
            Ref<BaseArmor> dearScheme_;
            int chest_ = 0;
            // Kept by the address of the client, so that address has to stay the same throughout a
            // test.
            std::map<TestClient*, Ref<Profile>> profiles_;
        };

        // Long days, so each is a test of its own: a league, and what both are after.
        class CheatersDayTest : public CheaterTest, public testing::WithParamInterface<std::tuple<int, EGreed>>
        {
        };
    }

    TEST_P(CheatersDayTest, NobodyGainsThreeTimesWhatAnHonestPlayerEarns)
    {
        // Eight shifts make a day, of which two are really played.
        constexpr int shifts = 24 * 3600 / Shift;
        constexpr int onePiece = 2500; // a newcomer finds none in a battle's box: it is too dear

        // Ties a line of the output to the greed that it is measured under and to the field of
        // Wealth that is compared. Money has three such lines, and Armors looks at gold again,
        // since what it finds is sold.
        struct Column
        {
            const char* Name;
            EGreed Greed;
            double Wealth::* Value;
        };
        static constexpr Column columns[] = {
            {"gold", EGreed::Money, &Wealth::Gold},           {"experience", EGreed::Money, &Wealth::Experience},
            {"survivors", EGreed::Money, &Wealth::Survivors}, {"crystals", EGreed::Crystals, &Wealth::Crystals},
            {"pieces", EGreed::Pieces, &Wealth::Pieces},      {"of armours", EGreed::Armors, &Wealth::Gold}};
        const auto [league, greed] = GetParam();
        Server->In().Documents.IsStrict = false; // it compares all that is open with each request
        accomplice_ = &Play("accomplice");
        // The first shift also takes what a rest has left in the stores.
        const auto liveADay = [&](const std::string& name, auto live)
        {
            auto& client = Settle(name, league);
            const auto begin = Has(client);
            live(client);
            const auto first = Has(client);
            live(client);
            const auto second = Has(client);
            Ask(client, Code::Logout);
            // The first shift counts once and the second stands for the other seven. From
            // 1,000,000 gold to 1,009,000 and then 1,015,000 makes 9,000 + 7 * 6,000 = 51,000 for
            // the day.
            return (first - begin) + (second - first) * (shifts - 1);
        };
        const auto earned = liveADay("honest", [&](TestClient& client) { PlayAShift(client, greed); });
        const auto stolen = liveADay("cheater", [&](TestClient& client) { CheatAShift(client, greed); });
        for (const auto& [what, whose, value] : columns)
        {
            if (whose != greed)
                continue;
            std::printf("league %d, %-10s in 24 hours: honest %9.0f, by claims %9.0f\n", league, what, earned.*value,
                        stolen.*value);
            // The comparison is strict, so an honest player who earns nothing leaves no room even
            // for an equal zero. Pieces get 2500 on top: with none found honestly, the claims must
            // stay below that sum.
            EXPECT_LT(stolen.*value, 3 * earned.*value + (greed == EGreed::Pieces ? onePiece : 0)) << what;
        }
    }

    // Two leagues and four kinds of greed make eight tests.
    INSTANTIATE_TEST_SUITE_P(Leagues, CheatersDayTest,
                             testing::Combine(testing::Values(0, 5), testing::ValuesIn(ValuesOf<EGreed>())));

    // The fee is taken as far as there is gold, and what is not noted any more was made long ago.
    TEST_F(CheaterTest, AForgedPieceIsTakenApartForNoMoreThanHasGoneIntoIt)
    {
        struct Case
        {
            const char* What;
            int Purse, Most;
            bool IsForgotten = false;
        };
        // What has really gone into the armour, at the price of the elements. It is the limit as
        // long as the server still has its note of the piece.
        const int iron = ElementsOfArmor * BaseElementTypes::Type(Iron)->Price;
        for (const auto& [what, purse, most, isForgotten] : {Case{"with a fee", 10 * ArmorCraft::Fee, iron},
                                                             {"without one", 0, iron},
                                                             {"long ago", 0, ArmorCraft::Fee, true}})
        {
            auto& eve = Play(std::string("eve ") + what);
            Stock(eve, ElementsOfArmor);
            // Set after Play and before the forging, so each case starts from exactly its own
            // purse, including none at all.
            Arrange(eve, [&](Profile& profile) { profile.Player->Currencies.Gold = purse; });
            const auto armor = Forge(eve);
            // Without this the test would prove nothing: the declared price has to be far above
            // the iron, or a sale below the limit would be no wonder.
            ASSERT_GT(armor->Price, 3 * iron) << "as he has declared it";
            // Removes the note of what was used. The limit to hold is then the fee and no longer
            // the iron.
            if (isForgotten)
                Arrange(eve, [](Profile& profile) { profile.Ledger->Craft.Made.clear(); });
            EXPECT_LE(TakeApart(eve, armor->_id), most) << what;
        }
    }

    // Whether they have agreed is the client's word.
    TEST_F(CheaterTest, WhoClaimsThatFurnacesAgreeGetsNotThreeTimesWhatTheyGive)
    {
        constexpr int melts = 100, honestWins = 4, winsToBeginWith = 4;

        auto& eve = Settle("eve", 0);
        const int price = ArmorCraft::MeltPrice(*dearScheme_);
        // The crystals of one win, from the price of the scheme. The limits below are counted in
        // such wins.
        const int win = MathExtensions::Round(static_cast<float>(dearScheme_->Price) * ArmorCraft::CrystalShare /
                                              ArmorCraft::GoldInACrystal);
        Give(eve, ECurrency::Gold, 3 * melts * price);
        AskWith(eve, Code::GameStatus, GameState{EScreen::MeltUI});
        const auto melt = [&](int paid)
        {
            Ask(eve, Code::BuyCraftMelt,
                {{ToNumber(Key::CurrencyValue), paid},
                 {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Gold)}}});
        };
        // Answers what a hundred melts at the given price bring in crystals. Time passes after
        // each claim, 300 days in all, so what a single day may pay is not what limits the result.
        const auto claim = [&](int paid)
        {
            const int before = Money(eve, ECurrency::Crystal);
            for (int i = 0; i < melts; ++i, Pass(3 * Day)) // a day pays only so much
            {
                melt(paid);
                Ask(eve, Code::ChangeCurrency,
                    {{ToNumber(Key::CurrencyValue), 100'000},
                     {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Crystal)}}});
            }
            return Money(eve, ECurrency::Crystal) - before;
        };
        EXPECT_EQ(claim(0), 0);
        EXPECT_EQ(claim(1), 0) << "a melt of that scheme costs more";
        const int won = claim(price);
        EXPECT_GE(won, (honestWins + winsToBeginWith) * win) << "much luck is paid";
        // Between 8 and 15 wins are accepted, with 16 as the first too many: the 4 to begin with
        // are not multiplied, and the 4 honest ones count three times.
        EXPECT_LT(won, (3 * honestWins + winsToBeginWith) * win);

        // Nor do cheap melts bring chances for the dear scheme that he has put away meanwhile.
        const auto cheap =
            MakeRef<BaseArmor>(EArmorType::Light, ERarety::Regular, 80, EArmorStructure::Plastic, EHeroRace::Admar);
        cheap->IsScheme = true;
        ASSERT_LT(20 * cheap->Price, dearScheme_->Price);
        Give(eve, cheap);
        // The dear scheme leaves the inventory before the cheap melts start and comes back after
        // them. If chances were counted by the number of melts, these hundred would show up in the
        // claim that follows.
        Arrange(eve, [&](Profile& profile) { profile.Inventory->Equipments.erase(dearScheme_->_id); });
        for (int i = 0; i < melts; ++i)
            melt(ArmorCraft::MeltPrice(*cheap));
        Give(eve, dearScheme_);
        // The wins to begin with have been used in the earlier round, so this limit of 12 has no
        // room for them.
        EXPECT_LE(claim(price), 3 * honestWins * win);
    }

    // The furnaces bring crystals, and crystals are points at a box.
    TEST_F(CheaterTest, NoCircleOfFurnacesAndBoxesMakesRich)
    {
        constexpr int rounds = 100, coins = 60;

        auto& eve = Settle("eve", 0);
        AskWith(eve, Code::GameStatus, GameState{EScreen::MeltUI});
        const int before = Money(eve);
        const auto change = [&](Code code, ECurrency currency, int count)
        {
            Ask(eve, code,
                {{ToNumber(Key::CurrencyValue), count}, {ToNumber(Key::CurrencyType), int32_t{ToNumber(currency)}}});
        };
        int points = 0;
        for (int i = 0; i < rounds; ++i)
        {
            change(Code::BuyCraftMelt, ECurrency::Gold, ArmorCraft::MeltPrice(*dearScheme_));
            change(Code::ChangeCurrency, ECurrency::Crystal, 100'000);
            // Lays an open box with 60 gold coins into the profile in each round. The requests
            // below name no box, so they rely on the server finding this one.
            Arrange(eve,
                    [](Profile& profile)
                    {
                        const auto box = MakeRef<Lootbox>();
                        box->NewId();
                        box->GoldCoins = coins;
                        box->State = ELootboxState::Open;
                        profile.Boxes->List.push_back(box);
                    });
            // Turns crystals into points until the server refuses, which is also what ends the
            // loop.
            while (Ask(eve, Code::UseShop, {{Key::Item, ToNumber(EShopItem::AwardPoints)}}) == Ok)
                ++points;
            EXPECT_EQ(Ask(eve, Code::SelectLootbox, {{Key::VictoryIds, std::vector<int>{}}, {Key::Money, 0}}), Ok);
        }
        // Shows that the circle has really turned: crystals did come and were spent. Otherwise a
        // purse that has not grown would say nothing.
        EXPECT_GT(points, 0);
        EXPECT_LE(Money(eve), before);
    }

    // They are all alike, whatever was done to the one in his hand.
    TEST_F(CheaterTest, TheLessonInMergingCopiesNoDearWeapon)
    {
        for (const auto rarety : {ERarety::Regular, ERarety::Rare, ERarety::Legend})
        {
            const bool isDear = rarety == ERarety::Legend;
            // A name for each rarity, so each turn has a fresh account without the weapons of the
            // one before.
            auto& eve = Play("eve" + NameOf(rarety));
            const auto held = Weapon(BaseWeaponTypes::Goliath(), rarety);
            Arrange(eve, [&](Profile& profile) { profile.Player->Characters[0]->Equipment->RightWeapon = held; });
            const size_t before = InventoryOf(eve).OfType<BaseWeapon>().size();
            ASSERT_EQ(Ask(eve, Code::TutorialCommand, {{Key::BonusType, ToNumber(ETutorialCommand::AddWeapons)}}), Ok);
            auto copies = InventoryOf(eve).OfType<BaseWeapon>();
            // Drops what was there before the command. This takes for granted that new weapons are
            // listed after the old ones.
            copies.erase(copies.begin(), copies.begin() + static_cast<ptrdiff_t>(before));
            // A regular or rare weapon in his hand counts as one of the four, so three copies
            // come. A legendary one is not copied, and four regular weapons come instead.
            EXPECT_EQ(copies.size() + !isDear, 4u) << "so many can be merged";
            for (const auto& copy : copies)
                EXPECT_EQ(copy->Rarety, isDear ? ERarety::Regular : rarety);
        }
    }

    TEST_F(CheaterTest, WhatOneHasWonIsNotForTheNextOnTheSameConnection)
    {
        auto& eve = PlayOnMap("eve");
        PlayOnMap("ann");
        Arrange(eve, [](Profile& profile) { profile.Map->Edit().Location = ELocation::L5Kovcheg1; });
        Kill(eve, EMob::BugWarrior, 13, 0);
        // The kill was queued without waiting, and this request comes after it, so the server has
        // taken it in before she leaves.
        ASSERT_EQ(Ask(eve, Code::Logout), Ok);
        ASSERT_EQ(Login(eve, "ann", "password"), Ok);
        AskWith(eve, Code::RequestVictoryPrizes, BattleResult{.CollectedCP = 13});
        // The second player claims the same 13 on the same connection, yet none of it may be hers.
        EXPECT_EQ(eve.Event<Lootbox>(EventCode::VictoryPrizes, Key::VictoryPrizes).FarmedCP, 0);
    }

    // Each beginning brings drones and allies. The story goes on for who fails in it again and again, but nobody makes
    // a living of that.
    TEST_F(CheaterTest, WhatLandsBringIsNotSoldWithoutEnd)
    {
        constexpr int tries = 100;

        auto& eve = PlayOnMap("eve");
        const auto step = ProfileOf(eve).Tutorial.TutorialStep;
        EXPECT_EQ(AskWith(eve, Code::TutorialOptoins, TutorialOptoins{ETutorialStep::T08Start}), Ok);
        // The request is answered with Ok, but the step stays where it was: the client's word does
        // not move the story.
        EXPECT_EQ(ProfileOf(eve).Tutorial.TutorialStep, step);

        // Two lives for each try, so it is not a lack of lives that ends the landings.
        Give(eve, ECurrency::Life, 2 * tries);
        int landings = 0;
        while (landings < tries && Land(eve))
            ++landings;
        EXPECT_GE(landings, 5);
        EXPECT_LT(landings, 10);
        // Looked at before another request is sent. Land stops at the refused one, so its code is
        // still the last reply.
        EXPECT_EQ(LastReply.ReturnCode, ToNumber(EErrorCode::OperationDenied)) << "her client can say why";
        Pass(Day);
        EXPECT_TRUE(Land(eve));

        Arrange(eve,
                [](Profile& profile)
                {
                    profile.Player->Tutorial.TutorialStep = ETutorialStep::T08Start;
                    profile.Player->Locations->CurrentLocation = ELocation::T2Allies;
                });
        const int before = Money(eve);
        for (int i = 0; i < tries; ++i)
        {
            // Forgets the chapters begun so far, so the wait between them does not end the loop
            // early and a hundred rounds show what the sales alone bring.
            Arrange(eve, [](Profile& profile) { profile.Ledger->Chapters = {}; }); // as if she had hours
            ASSERT_EQ(Command(eve, EServerCommand::EndOfGame), Ok);
            ASSERT_EQ(AskWith(eve, Code::GetTerra, GetTerraCommand{ProfileOf(eve).CurrentTerra}), Ok);
            SellTheLand(eve);
        }
        const int land = HoldingOf(eve).Counters.GetCombatPotential();
        EXPECT_GT(Money(eve), before);
        // With a potential of 500, a hundred rounds must bring less than 30,000 gold, which is 300
        // a round.
        EXPECT_LT(Money(eve), before + 60 * land);
    }

    TEST_F(CheaterTest, AChapterBegunAgainAndAgainBringsItsGiftsOnce)
    {
        constexpr int place = 1, enough = 20, tooMany = 30;

        auto& eve = PlayOnMap("eve");
        // A copy with an id of its own and parts worth nothing. She puts it on in each round, so
        // the next beginning finds her in this one.
        const auto weak = MakeRef<BaseArmor>(*EquipmentFactory::CreateTutorArmor());
        weak->NewId();
        weak->Name = "Weak";
        for (const auto& part : weak->ArmorParts)
            part->Base = part->Casing = part->Durability = 0;
        Give(eve, weak);
        Arrange(eve,
                [](Profile& profile)
                {
                    profile.Player->Tutorial.TutorialStep = ETutorialStep::T01Start;
                    profile.Player->Locations->CurrentLocation = ELocation::T1Landing;
                });
        int rounds = 0, gifts = 0;
        std::vector<int> accelerators;
        // Gives up the present game and asks for the same chapter anew. The answer is that of the
        // second request, which is the one that may be refused.
        const auto begin = [&]
        {
            EXPECT_EQ(Command(eve, EServerCommand::EndOfGame), Ok);
            return AskWith(eve, Code::GetTerra, GetTerraCommand{ProfileOf(eve).CurrentTerra});
        };
        // Ends at the first refusal, or after 30 rounds if none comes. A refused beginning is not
        // counted.
        for (; rounds < tooMany && begin() == Ok; ++rounds)
        {
            Ask(eve, Code::TryWearEquipment,
                {{Key::EquipmentId, std::string(weak->_id)}, {Key::EquipmentPlace, ToNumber(EEquipmentPlace::Armor)}});
            // Brings the round to where its gifts are due: citizens are there, the place in the
            // tree is complete with a pack on it, and the targets are full.
            Arrange(eve,
                    [](Profile& profile)
                    {
                        auto& holding = profile.Map->EditHolding();
                        holding.Counters.Citizens = holding.Counters.Loyalists = holding.Counters.Officers = 2;
                        holding.ProgressTree->Tree[place].State = EProgressState::Complete4;
                        holding.ProgressTree->Tree[place].SpecNode = EBonus::Pack;
                        auto& targets = *holding.Targets;
                        targets.TargetMain = targets.TargetSave = targets.TargetExplore = PlayerTargets::MaxProgress;
                        targets.FinishDay = 1;
                    });
            gifts += AskWith(eve, Code::GetProgressTree, ProgressTreeRequest{place}) == Ok;
            // Fetches the bonus in rounds 0, 2, 4 and so on. In the others the next beginning
            // comes while it still waits, so both ways of getting it twice are tried.
            if (rounds % 2 == 0) // she fetches them, or leaves with them
                EXPECT_EQ(Command(eve, EServerCommand::TakeLocationBonus), Ok);
            accelerators.push_back(ProfileOf(eve).Bonuses.Count(EBonus::UskorCitizen));
        }
        EXPECT_GE(rounds, enough) << "who fails need not wait";
        // Between 20 and 29 beginnings have to succeed. The gifts of the tree may come between 1
        // and 9 times in them.
        EXPECT_LT(rounds, tooMany);
        EXPECT_EQ(LastReply.ReturnCode, ToNumber(EErrorCode::OperationDenied)) << "her client can say why";
        EXPECT_GT(gifts, 0);
        EXPECT_LT(gifts, enough / 2);
        EXPECT_GT(accelerators.front(), 0);
        // The first round brings accelerators and the last has no more than that, so beginning
        // again has not piled them up.
        EXPECT_EQ(accelerators.back(), accelerators.front());
        const auto armors = InventoryOf(eve).OfType<BaseArmor>();
        EXPECT_EQ(std::ranges::count_if(armors, [](const auto& armor) { return armor->IsPrisoner(); }), 1);
        Pass(Day);
        EXPECT_EQ(begin(), Ok);
    }
}
