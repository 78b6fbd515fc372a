// What only developers may ask: things for nothing, and looks into the server.

#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/operations/PlayersCount.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/goods/PlayerCollectionType.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/requests/DebugAddEquipmentWithAbiCommand.h"
#include "common/protocol/requests/DeviceStatistic.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/ListContainers.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/operations/Operations.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/requests/Feats.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int Some = 10; // of each kind that is given
        constexpr int Plenty = 100;
        constexpr int Riches = 1'000'000;

        // ---- the profile ----

        // For the developers' overlay, which asks all the time: no more than what it shows.
        Outcome SendPlayersCount(Request& request)
        {
            request.Send(EventCode::PlayersCount, PlayersCount{static_cast<int>(request.In().Online.size()), 0});
            return Done;
        }

        // Turns a plain change of the player into a command that makes the change and then sends
        // the whole profile. The function is captured by value because the command is kept in a
        // static table, long after this call has returned.
        Command OnPlayer(std::function<void(Player&)> change)
        {
            return {EAsker::Player, [change](Request& request)
                    {
                        change(request.Player());
                        SendProfile(request);
                        return Done;
                    }};
        }

        // One maker serves both AddFlag and AddFlag100, with the count fixed when the table is
        // built. Only the rating is sent, since nothing else of the hero changes.
        Command AddFlags(int count)
        {
            return {EAsker::Hero, [count](Request& request)
                    {
                        request.Hero().Rating.Flags.Add(count);
                        request.Send(EventCode::HeroRating, request.Hero().Rating);
                        return Done;
                    }};
        }

        void AddSpecialCurrencies(Player& player)
        {
            for (const auto currency : PlayerCurrencies::SpecialCurs())
                player.AddMoney(currency, Some, ECurrencySource::ChangeCurrency);
        }

        void AddCollections(Player& player)
        {
            // ValuesOf also yields None and End, which are no collections, so they are left out by
            // hand.
            for (const auto id : ValuesOf<ECollection>())
                if (id != ECollection::None && id != ECollection::End)
                    player.Collections.AddCollection(id, Some, true);
        }

        void AddUnlockers(Player& player)
        {
            for (const auto bonus : BonusData::LocationPrises())
                player.Unlock.Add(bonus, Some);
        }

        void AddSkins(Player& player)
        {
            // The list is emptied first, so a second run leaves each hero in it once and not
            // twice.
            player.Unlock.HeroSkins.clear();
            for (const auto& type : HeroTypeData::Heroes())
                player.Unlock.HeroSkins.push_back(type.Hero);
        }

        void OpenForms(Player& player)
        {
            // The lambda is generic so that one body serves the three sets. Whatever progress an
            // entry had is set to zero together with the jump to the highest form, so none is left
            // over from a lower one.
            const auto open = [](auto& set)
            {
                for (auto& one : set.Progress)
                {
                    one.Form = MainConstants::MaxForm;
                    one.Progress = 0;
                }
            };
            open(player.Unlock.Allies);
            open(player.Unlock.Drons);
            open(player.Unlock.Builds);
        }

        void SkipHints(Player& player)
        {
            // The hints are bits of one value. Joining them with "or" sets them all: values 1, 2
            // and 4 would give 7, and a member worth 0 adds nothing. DropExpressTutor is the way
            // back, as it sets None.
            int all = 0;
            for (const auto hint : ValuesOf<ETutorialExpress>())
                all |= ToNumber(hint);
            player.Tutorial.Addition = static_cast<ETutorialExpress>(all);
        }

        // ---- equipment ----

        Command OnWorn(std::function<void(BaseEquipment&)> change)
        {
            // Applies the change to each item that the hero wears, brings the item up to date and
            // sends the gear once at the end. The changes passed in may therefore write fields
            // directly and need not send or recount anything themselves.
            return {EAsker::Hero, [change](Request& request)
                    {
                        for (const auto& item : request.Hero().Equipment->GetAllEqipments())
                        {
                            change(*item);
                            // The item gets its own value back, so the call is there for what the
                            // setter does besides storing it. MakePerfect, for one, writes Prok
                            // directly and relies on this step. The price comes last, when the
                            // other values are settled.
                            item->SetProk(item->Prok);
                            item->UpdatePrice();
                        }
                        return SendGear(request);
                    }};
        }

        void Sharpen(BaseEquipment& item, int add)
        {
            // The item's own maximum is the ceiling, however much is added. With a maximum of 50,
            // an item at 45 that gets 10 more ends at 50, and so it does with 1000 more.
            item.Sharpening = std::min(item.Sharpening + add, item.GetMaxSharpening());
        }

        void RaiseComplects(BaseEquipment& item)
        {
            for (const auto& complect : item.Complects)
                complect->Upgrade();
        }

        // Takes an item to the top in every respect that it sets. The rarety is changed first, so
        // that the sharpening limit and the features are read from an item that is a legend
        // already. The price is left to OnWorn, which updates it after each change.
        void MakePerfect(BaseEquipment& item)
        {
            item.SetRarety(ERarety::Legend);
            item.Prok = 100;
            item.Sharpening = item.GetMaxSharpening();
            // Each feature is raised one step at a time until it reports its highest level. One
            // that is there already is not touched, because the test comes before the first step.
            for (const auto& feature : item.GetAllFeatures())
                while (!feature->IsMaxLevel())
                    feature->Upgrade();
        }

        Outcome AddAllItems(Request& request)
        {
            // Every kind of item is put in as a piece of its own: weapons are made from their
            // type, armours are cloned and modules are built anew. The configured pieces must not
            // go in themselves, or a later change to the player's item would change the
            // configuration too.
            auto& inventory = *request.Me().Inventory;
            for (const auto* type : BaseWeaponTypes::WeaponsList())
                inventory.TryAddToInventory(type->ToWeapon(ERarety::Regular, 0), true);
            for (const auto& armor : DomainConfiguration::Armors())
                inventory.TryAddToInventory(armor->Clone(), true);
            for (const auto& module : DomainConfiguration::Modules())
                inventory.TryAddToInventory(DomainConfiguration::NewModule(*module), true);
            SendInventory(request);
            return Done;
        }

        Outcome AddSpecialModules(Request& request)
        {
            for (const auto kind : {EModuleType::Doubler, EModuleType::Teleporter})
                request.Me().Inventory->TryAddToInventory(BaseModuleTypes::Type(kind)->ToModule(ERarety::Legend, 0),
                                                          true);
            SendInventory(request);
            return Done;
        }

        // Creates a second hero of the same type, name and class just to take over what such a
        // hero starts with. That hero is never attached to the player and goes away at the end,
        // while its items live on in the inventory. Modules are not among them.
        Outcome AddStartItems(Request& request)
        {
            const auto& hero = request.Hero();
            const auto& type = HeroTypeData::GetHeroType(hero.HeroType);
            const auto fresh = type.Create(hero.Name, type.Class);
            for (const auto& item : fresh->Equipment->GetNonModules())
                request.Me().Inventory->TryAddToInventory(item, true);
            SendInventory(request);
            return Done;
        }

        Outcome AddEquipment(Request& request, const std::string& name)
        {
            // The prisoner's armour has a maker of its own, so its name is caught before the
            // lookup by name. All other pieces come from the configuration with a sharpness of 0,
            // and an unknown name ends as an empty reference, which is refused below.
            const Ref<BaseEquipment> item = name == BaseArmor::PrisonerArmor
                                                ? EquipmentFactory::CreateTutorArmor()
                                                : DomainConfiguration::GetEquipmentByName(name, 0);
            if (!item)
                return Invalid("there is no such piece");
            request.Me().Inventory->TryAddToInventory(item, true);
            SendInventory(request);
            return Done;
        }

        // Wears a piece that need not have been in the inventory, which is why nothing is taken
        // out of it. The worn pieces that had to make room are moved to the inventory, so they are
        // not lost. DoEffect and WearWithAbility both finish here.
        Outcome PutOn(Request& request, const Ref<BaseEquipment>& item, EEquipmentPlace place)
        {
            const auto result = request.Hero().Equipment->PutOn(item, place);
            // On a refusal the method leaves before the inventory is touched, and the new piece is
            // simply dropped.
            if (!result.Success)
                return Failed("it cannot be worn there");
            for (const auto& taken : result.TakeOffEquipments)
                request.Me().Inventory->TryAddToInventory(taken, false);
            return SendGear(request);
        }

        // Also the armours of all races, by both names: "TerronHeavy".
        Ref<BaseEquipment> MakePiece(const std::string& name, int sharpness)
        {
            // A match needs the race and the armour name joined without a gap, as NameOf gives
            // them. A name that fits no such pair falls through to the configuration, so ordinary
            // pieces and weapons are found by the same method.
            for (const auto race : ValuesOf<EHeroRace>())
                for (const auto armor : ValuesOf<EArmorType>())
                    if (name == NameOf(race) + NameOf(armor))
                        return MakeRef<BaseArmor>(armor, ERarety::Regular, 0, EArmorStructure::Metall, race);
            return DomainConfiguration::GetEquipmentByName(name, sharpness);
        }

        // "Item ResonatorSword RightHand 100" puts the piece on, sharpened so far. Anything else is what a dialog does.
        Outcome DoEffect(Request& request, const std::string& text)
        {
            // The operation is registered for developers, which says nothing about a hero being
            // there. PutOn reads the hero's equipment, so that is checked first.
            if (const auto check = request.CheckAsker(EAsker::Hero); !check.IsDone())
                return check;
            const auto effects = DialogLogic::GetEffectList(text);
            // Words are counted from 0, so Has(2) asks for the place. "Item ResonatorSword
            // RightHand" is worn at once, while "Item ResonatorSword" names no place and goes to
            // Quests::Apply with the whole text.
            if (std::ranges::none_of(effects, [](const auto& effect)
                                     { return effect.Type == EDialogEffect::Item && effect.Has(2); }))
                return Quests::Apply(request, text);
            // Once one effect names a place, each effect of the text is taken as a piece to wear.
            // The first that fails ends the loop with its own outcome, and the pieces before it
            // stay on.
            for (const auto& effect : effects)
            {
                // In the example above, word 1 is ResonatorSword, word 2 is RightHand and word 3
                // is the sharpness, 100. The sharpness may be left out, hence TryGetInt.
                const auto item = MakePiece(effect.GetWord(1), effect.TryGetInt(3));
                const auto place = ParseEnum<EEquipmentPlace>(effect.Has(2) ? effect.GetWord(2) : "");
                if (!item || !place)
                    return Invalid("there is no such piece or place");
                if (const auto outcome = PutOn(request, item, *place); !outcome.IsDone())
                    return outcome;
            }
            return Done;
        }

        Outcome WearWithAbility(Request& request, const DebugAddEquipmentWithAbiCommand& wanted)
        {
            if (const auto check = request.CheckAsker(EAsker::Hero); !check.IsDone())
                return check;
            const auto item = DomainConfiguration::GetEquipmentByName(wanted.Equipment, 0);
            // The ability arrives from the client as a value of an enum, which in C++ may hold a
            // number that is no member. It is tested along with the piece, before anything is
            // built from it.
            if (!item || !IsMember(wanted.Abi))
                return Invalid("there is no such piece");
            // The ability must be in place before the next line, which dereferences it to upgrade
            // it and count its cost.
            item->SpecialAttack = MakeRef<EquipmentSpecAttack>(wanted.Abi);
            item->UpgradeFeatureAndCost(*item->SpecialAttack);
            return PutOn(request, item, wanted.Place);
        }

        Outcome AddTerraForce(Request& request)
        {
            // Registered for developers only, as with DoEffect, so being on a map has to be
            // checked before Holding is used.
            if (const auto check = request.CheckAsker(EAsker::OnMap); !check.IsDone())
                return check;
            auto& counters = request.Holding().Counters;
            counters.AddTerraForce();
            request.Send(EventCode::Counters, counters);
            return Done;
        }

        Outcome AddAllElements(Request& request)
        {
            // Gives 100 of each type of element, which AddElements can do for chosen types and
            // amounts.
            for (const auto* type : BaseElementTypes::ElementsTypesList())
                request.Me().Inventory->TryAddToInventory(MakeRef<BaseElement>(type->GetNewElement(Plenty)));
            SendInventory(request);
            return Done;
        }

        Outcome AddElements(Request& request, const ElementPackListContainer& packs)
        {
            for (const auto& pack : packs.ElementPack)
            {
                const auto* type = BaseElementTypes::Type(pack.ElemType);
                // Both the type and the amount come from the client. A type that is not known
                // gives null, and amounts such as 0 or -5 are refused, so a pack can never take
                // elements away. The smallest accepted amount is 1.
                if (!type || pack.ElemQuantity < 1)
                    return Invalid("there are no such elements");
                request.Me().Inventory->TryAddToInventory(MakeRef<BaseElement>(type->GetNewElement(pack.ElemQuantity)));
            }
            SendInventory(request);
            return Done;
        }

        Outcome ClearInventory(Request& request)
        {
            request.Me().Inventory->Clear();
            SendInventory(request);
            return Done;
        }

        // A weapon with each ability that weapons can have.
        Outcome AddGearWithAbilities(Request& request)
        {
            // Abilities for weapons are told from the rest by their name alone. A new member of
            // EBuff whose name begins with "Weapon" is thus given out without a change here, and
            // renaming one can take it out.
            for (const auto ability : ValuesOf<EBuff>())
                if (NameOf(ability).starts_with("Weapon"))
                {
                    // The type of weapon is left to chance, since the ability is what matters. Two
                    // runs give the same abilities on different weapons.
                    const auto weapon = Util::Rnd.Pick(BaseWeaponTypes::WeaponsList())->ToWeapon(ERarety::Rare, 100);
                    weapon->Ability = MakeRef<EquipmentSpecAttack>(ability);
                    weapon->UpgradeFeatureAndCost(*weapon->Ability);
                    request.Me().Inventory->TryAddToInventory(weapon, true);
                }
            SendInventory(request);
            return Done;
        }

        // Everything that the commands for single things give.
        Outcome MakeRich(Request& request)
        {
            // Calls the plain changes and not the commands made from them by OnPlayer, so the
            // profile goes out once and not after each step. The items come last because
            // AddAllItems sends the inventory itself and supplies the outcome.
            auto& player = request.Player();
            AddSpecialCurrencies(player);
            AddCollections(player);
            AddUnlockers(player);
            AddSkins(player);
            OpenForms(player);
            for (const auto currency : {ECurrency::Gold, ECurrency::Crystal})
                player.AddMoney(currency, Riches, ECurrencySource::ChangeCurrency);
            SendProfile(request);
            return AddAllItems(request);
        }

        // ---- boxes, the market and the server ----

        Outcome CountSkillAnew(Request& request)
        {
            // The skill is reckoned from the recorded feats and the fights are reckoned after it.
            // The profile is sent only when both are done, so the client sees no half-counted
            // state.
            auto& skill = *request.Player().Skill;
            skill.CalcLastCraftSkill(request.Me().Feats.Read());
            Feats::ReckonFights(request);
            SendProfile(request);
            return Done;
        }

        Outcome CloseAllBoxes(Request& request)
        {
            request.Cells().Map.OpenBoxes.clear();
            return Done;
        }

        // For what this server need not do, or should not; the console shows the words.
        Command Only(const char* words)
        {
            // Only the pointer is captured, not the text. The words must outlive the static table
            // that holds the command, as string literals do; a pointer into a temporary string
            // would dangle.
            return {EAsker::Player, [words](Request&) { return Failed(words); }};
        }

        Outcome GiveSampleBox(Request& request)
        {
            // The sample is shared by all who ask for it. Each box is a deep copy, so opening or
            // changing one leaves the sample and the other boxes alone.
            return GiveBox(request, Serialization::DeepClone(Lootbox::GetOpros()));
        }

        Outcome FillUpBoxes(Request& request)
        {
            // The length is read anew for each round, as GiveSampleBox is what makes the list
            // grow. With 7 boxes and a limit of 10, three are given; with 10, none, and the
            // outcome is still Done. A refusal leaves the loop at once, for otherwise the list
            // would stay short and the loop would not end. The signed std::ssize fits the
            // comparison with a signed limit.
            while (std::ssize(request.Me().Boxes->List) < MainConstants::LootboxesLimit)
                if (const auto outcome = GiveSampleBox(request); !outcome.IsDone())
                    return outcome;
            return Done;
        }

        Outcome RenewMarket(Request& request)
        {
            // Closing comes before SendMarket, so the answer is not drawn from the market as it
            // stood before the command.
            request.In().Market.Close();
            return SendMarket(request);
        }

        // What a tool of theirs has measured, for the log.
        Outcome KeepText(Request&, const std::string& text)
        {
            Log::Write(text);
            return Done;
        }

        Outcome ListDevices(Request& request)
        {
            // The list goes into the answer to this request under BsonData, and not out as an
            // event as most replies here do.
            request.Answer(EParameterCode::BsonData,
                           ListContainer<Ref<DeviceStatistic>>{request.In().DeviceReports.Latest()});
            return Done;
        }

        // Holds this file's own commands, built on the first call and kept for good. An entry's
        // asker tells only what state the function needs: Hero for what reads the hero, OnMap for
        // the cells of a map. That the asker is a developer is checked by the code that runs the
        // command, so an entry must not be run without that check.
        const Commands& ProfileCommands()
        {
            using C = EServerCommand;
            // clang-format off
            static const Commands commands = {
                {C::UpdateInfo,        {EAsker::Player, &SendPlayersCount}},
                {C::AddAchivements,    OnPlayer([](Player& p) { p.Achivements.InitAchivementDebug(); })},
                {C::DeleteAchivements, OnPlayer([](Player& p) { p.Achivements.AchivementsClear(); })},
                {C::AddDayInGame,      OnPlayer([](Player& p) { ++p.Account.DaysInGame; })},
                {C::TestAddLikes,      OnPlayer([](Player& p) { p.AddMoney(ECurrency::Like, Some, ECurrencySource::ChangeCurrency); })},
                {C::SpecCurrencies,    OnPlayer(&AddSpecialCurrencies)},
                {C::Collections,       OnPlayer(&AddCollections)},
                {C::Unlockers,         OnPlayer(&AddUnlockers)},
                {C::ArmorSkins,        OnPlayer(&AddSkins)},
                {C::AllForms,          OnPlayer(&OpenForms)},
                {C::SkipExpressTutor,  OnPlayer(&SkipHints)},
                {C::DropExpressTutor,  OnPlayer([](Player& p) { p.Tutorial.Addition = ETutorialExpress::None; })},
                {C::AddFlag,           AddFlags(1)},
                {C::AddFlag100,        AddFlags(100)},

                {C::EnchEquipment,     OnWorn([](BaseEquipment& item) { Sharpen(item, 10); })},
                {C::EnchEquipment60,   OnWorn([](BaseEquipment& item) { Sharpen(item, 60); })},
                {C::EnchEquipment1000, OnWorn([](BaseEquipment& item) { Sharpen(item, 1000); })},
                {C::UpEquipment,       OnWorn([](BaseEquipment& item) { item.AddRarety(); })},
                {C::UpEquipment5,      OnWorn([](BaseEquipment& item) { item.SetRarety(ERarety::Legend); })},
                {C::UpComplects,       OnWorn(&RaiseComplects)},
                {C::UpEquipmentFull,   OnWorn(&MakePerfect)},
                {C::StartItems,        {EAsker::Hero,   &AddStartItems}},
                {C::AllItems,          {EAsker::Player, &AddAllItems}},
                {C::SpecModules,       {EAsker::Player, &AddSpecialModules}},
                {C::AllElements,       {EAsker::Player, &AddAllElements}},
                {C::ClearInventory,    {EAsker::Player, &ClearInventory}},
                {C::HlamSAbilkami,     {EAsker::Player, &AddGearWithAbilities}},
                {C::BigAccunt,         {EAsker::Player, &MakeRich}},

                {C::AddBigPrize,       {EAsker::Player, &GiveSampleBox}},
                {C::Loot100,           {EAsker::Player, &FillUpBoxes}},
                {C::ResetMarket,       {EAsker::Player, &RenewMarket}},
                {C::ReOperations,      {EAsker::Player, &RenewOperations}},
                {C::ResetVictoryBonus, OnPlayer([](Player& p) { p.VictoryBonus = nullptr; })},
                {C::DayCalcSkill,      {EAsker::Player, &CountSkillAnew}},
                {C::DropOpenCounter,   {EAsker::OnMap,  &CloseAllBoxes}},

                // The console says these by itself.
                {C::SendLogs,          {EAsker::Player, [](Request&) { return Done; }}},
                {C::DevMod,            {EAsker::Player, [](Request&) { return Done; }}},

                {C::SaveDB,            Only("everything is stored as soon as it is answered")},
                {C::SaveDBToGlobal,    Only("there is one database only")},
                {C::ClearBD,           Only("to wipe the server, stop it and remove server.db")},
                {C::PushAndWipe,       Only("to wipe the server, stop it and remove server.db")},
                {C::SendLogsAll,       Only("the server writes its log to where it was started")},
                {C::SendDropRatingCash, Only("ratings are counted anew each time that they are asked for")},
                {C::SendDebugDDoS,     Only("this server does not flood anybody; bench-ServerLoad measures what it bears")},
                {C::ElementByCrystall, Only("nobody knows what this command did")},
                {C::Podstvolnik,       Only("nobody knows what this command did")},
                {C::StertResEvent,     Only("nobody knows what this command did")},
                {C::ConnectToRandom,   Only("nobody knows what this command did")},
                {C::ConnectToRandomOnline, Only("nobody knows what this command did")},
            };
            // clang-format on
            return commands;
        }
    }

    // Joins the four tables of developers' commands into the one that Run searches. It is built
    // once, on the first call, and C++ guarantees that other threads wait until it is complete.
    // The reference stays valid for as long as the program runs.
    const Commands& DeveloperCommands()
    {
        static const Commands all = []
        {
            // This is a copy, as auto drops the reference, so the merging leaves the table of
            // ProfileCommands as it was.
            auto commands = ProfileCommands();
            // The tables are listed by address because an initializer list cannot hold references.
            // Insert does not replace a key that is present, so when two tables name the same
            // command the earlier one wins, with this file's own first.
            for (const auto* more : {&MapDeveloperCommands(), &CraftDeveloperCommands(), &PeopleDeveloperCommands()})
                commands.insert(more->begin(), more->end());
            return commands;
        }();
        return all;
    }

    // Registers the developers' requests that have an operation code of their own and do not pass
    // through the table of commands. The template argument names the parameter that is handed to
    // the function. The table can ask for one kind of asker only, here Developer, so functions
    // that also need a hero or a map check that themselves.
    void AddDeveloperRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        table.Add<Key::EquipmentData>(Code::AddNewEquipment, EAsker::Developer, &AddEquipment);
        table.Add<>(Code::IncreaseMaxAllyForce, EAsker::Developer, &AddTerraForce);
        table.Add<Key::Effect>(Code::DialogEffect, EAsker::Developer, &DoEffect);
        table.Payload(Code::EquipAbilityWeapon, EAsker::Developer, &WearWithAbility);
        table.Add<Key::GetElementPack>(Code::GetElementPack, EAsker::Developer, &AddElements);
        // This function writes to the log and the next one reads reports of devices. Neither
        // changes a player, which is why both entries carry KeepsProfiles. A function that starts
        // to change one must lose the flag.
        table.Id(Code::SaveText, EAsker::Developer, &KeepText).KeepsProfiles = true;
        table.Add<>(Code::DeviceStatisticGet, EAsker::Developer, &ListDevices).KeepsProfiles = true;
    }
}
