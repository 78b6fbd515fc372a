/*
 * Holds the current player, his hero, inventory and map, and turns news from the server into
 * changes of them. A handler stores what came, works out what depends on it and then raises an
 * event, so listeners find the new state. A profile passes its hero on to UpdateCharacter(), which
 * goes through equipment, combat profile and quests in that order. Params is a view built from the
 * player, the map and the inventory, so UpdateParams() has to follow a replacement of one of them.
 * Placeholders fill the player and hero until the first profile arrives.
 */
#include "client/core/player/PlayerModel.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/HitInfoTypeE.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/chat/mail/LetterBox.h"
#include "client/core/Statics.h"
#include "client/core/player/FolderSave.h"
#include "client/core/player/ReportsSaver.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/DoNotDestroyedObjects.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/quests/NotificationController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/LocalText.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/EErrorCode.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/protocol/results/ListContainers.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CLog.h"
#include "common/util/Saver.h"
#include "platform/files/EngineLog.h"
#include "platform/files/Preferences.h"

namespace Trelvane::Client
{
    RECORDS(PlayerModel)
    RESETS(Run, PlayerModel::IsPlayer, PlayerModel::Params)
    RESETS(Player, LeagueData::CurrentLeague)

    namespace
    {
        constexpr float ProgressDamage = 1.3F;

        // Tells of the first characteristic that differs; the hero himself remarks on one that has grown.
        void ShowCharacteristicChange(const CharacterChange& change)
        {
            // Different names mean another hero, not a change of this one. The placeholder hero's
            // name normally differs, too, so the first login shows nothing.
            if (!change.Old || !change.New || change.Old->Name != change.New->Name)
                return;
            const auto before = std::as_const(*change.Old->Characteristics).GetPrimaryCharacteristics();
            const auto after = std::as_const(*change.New->Characteristics).GetPrimaryCharacteristics();
            // Percent decides what counts as different, and the search stops at the first: 10, 20,
            // 30 against 10, 25, 35 finds only the 20 and the 25.
            const auto [was, is] =
                std::ranges::mismatch(before, after, {}, &Characteristic::Percent, &Characteristic::Percent);
            if (was == before.end())
                return;

            NotificationController::ShowDelayed(change);
            // Value decides whether it has grown; a drop is shown, but without a remark.
            if ((*was)->Value() < (*is)->Value())
                PlayerLinks::ShowReplica(TextLocalExt::GetRandomReplica((*is)->Type));
        }

        // In place of a hero, for who asks before there is one.
        Ref<Character> Nobody()
        {
            // A new object at each call, so that a change to one placeholder does not show in
            // another.
            auto hero = MakeRef<Character>();
            hero->NewId();
            hero->Name = "NoCharacter";
            return hero;
        }

        // Each player of this device has settings of his own. Who is new keeps those that he sees.
        void TakeOptions()
        {
            // Loaded settings are assigned into this shared object. The Options pointer taken in
            // OnWake() therefore sees them without being set again.
            auto& options = PlayerOptions::I();
            if (!Saver::I)
                return;
            // The file is looked for in the folder of the new player, so SetPathId() has to come
            // first.
            if (!Saver::I->Exists(PlayerOptions::Path))
                return options.Save();
            options = PlayerOptions::Load(); // the world's screen follows them when it opens
            PlayerOptionsExt::ApplyWithoutWorld();
            // A language set for this run goes before the one in his settings.
            if (LocalText::LanguageOfRun.empty())
                PlayerOptionsExt::ApplyLanguage();
            if (AudioManager::I)
                AudioManager::I->OnStart(); // with his volumes
        }

        // What does not come with every login.
        void ForgetPlayer(PlayerModel& model)
        {
            // This resets the Map scope as well, since it lies inside Player.
            Statics::Reset(Statics::EScope::Player);
            if (PreCraftController::I)
                PreCraftController::I->CraftHero = nullptr;
            model.Character = Nobody();
            model.Terra = nullptr;
            // An empty object rather than null, because UpdateCharacter() reads its counters
            // without a check, and a hero may come before the map.
            model.TerraPlayer = MakeRef<TerraPlayer>();
            model.Operations = nullptr;
            model.Archetype = nullptr;
            model.SocialMap = nullptr;
            model.SocialMapPlayer = nullptr;
            model.SocialMapPlayers = nullptr;
            model.SetBuildings(nullptr);
        }
    }

    // Made here because CreateDefaultPlayer() already reads its counters.
    PlayerModel::PlayerModel() : TerraPlayer(MakeRef<Common::TerraPlayer>()) {}

    PlayerModel::~PlayerModel() = default;

    void PlayerModel::OnWake()
    {
        // A second instance removes itself before it can join the client, and the first one stays
        // in I.
        if (I)
            return Destroy();
        I = this;
        Init();
        DoNotDestroyedObjects::Add(GetObject());
        Options = &PlayerOptions::I();
    }

    void PlayerModel::Init()
    {
        // A second pass would join the client's events twice and put the placeholders back over
        // the real player.
        if (isInit_)
            return;
        isInit_ = true;
        CreateDefaultPlayer();
        JoinClient();
    }

    // Whoever asks before the first profile arrives finds a player and a hero.
    void PlayerModel::CreateDefaultPlayer()
    {
        Player = MakeRef<Common::Player>();
        Character = Nobody();
        // The list and Character share one object, so a change to the hero shows in both.
        Player->Characters = {Character};
        // Built only now because it takes the player set above; there is no map or inventory yet.
        Params = PlayerParams(Player);
        TerraPlayer->Counters.TerraForce = std::max(TerraPlayer->Counters.TerraForce, 1);
    }

    void PlayerModel::JoinClient()
    {
        // The game client has to exist by now, so ServerController::Game must be set before this
        // object wakes.
        auto& game = *ServerController::Game;
        game.OnUpdateAuctionEvent.Add(this, &PlayerModel::SelfOnUpdateAuction);
        game.OnUpdateCharacterListEvent.Add(this, &PlayerModel::SelfOnUpdateCharacterList);
        game.OnUpdateRules.Add(this, &PlayerModel::SelfOnUpdateRules);
        game.OnRegistretedSuccess.Add(this, &PlayerModel::SelfRegistretedSuccess);
        game.OnRegistretedFailed.Add(this, &PlayerModel::SelfRegistretedFailed);
        game.OnGetCraftExperience.Add(this, &PlayerModel::SelfOnUpdateCraftExperience);
        game.OnStartCraft.Add(this, &PlayerModel::OnStartCraft);
        game.OnGetNextQuest.Add(this, &PlayerModel::OnGetNextQuest);
        game.OnUpdateElementPricesEvent.Add(this, &PlayerModel::SelfUpdateElementPricesEvent);
        game.OnDayReport.Add(&ReportsSaver::AddDayReport);
        LetterBox::Follow();
    }

    void PlayerModel::UpdateParams()
    {
        // Without a map there is no map player to look up, and null goes in for both.
        Params = PlayerParams(Player, Terra ? Terra->GetPlayer(*Player) : nullptr, Terra, Inventory);
    }

    bool PlayerModel::HasInventory(const char* news) const
    {
        // The name of the news goes into the log, and the caller then drops the news.
        if (!Inventory)
            CLog::Error(fmt::format("{0} came before the inventory", news));
        return Inventory != nullptr;
    }

    // ---- the profile and its heroes ----

    void PlayerModel::SelfOnPlayerProfile(const Ref<Common::Player>& profile)
    {
        // Compared before Player is replaced, as the old id is gone afterwards. The same player
        // logging in again keeps his map and operations.
        if (!Player->_id.empty() && Player->_id != profile->_id) // who was here before may have logged out
            ForgetPlayer(*this);
        Player = profile;
        UpdateParams();
        // The paths are compared, not the ids: a player whose folder is already open keeps the
        // settings in use, and nothing is loaded again.
        const auto before = FolderSave::BasePath();
        FolderSave::SetPathId(profile->_id);
        if (FolderSave::BasePath() != before)
            TakeOptions();
        // FolderSave::Init() reads this at the next start to open the same folder.
        Preferences::SetText("PlaId", profile->_id);
        Preferences::Save();
        IsPlayer = true;
        // A profile without a current hero leaves the earlier hero in place.
        if (const auto hero = Player->GetCurrentCharacter())
            UpdateCharacter(hero, true);
        SelfOnPlayerFeatures(Player->Features);
        // Raised last, when the folder, settings, hero and features all belong to this profile.
        OnUpdatePlayerProfile();
    }

    void PlayerModel::UpdateCharacter(const Ref<Common::Character>& newCharacter, bool showCharacteristicChange)
    {
        // Has to come before the assignment below, which would leave nothing to compare with.
        if (showCharacteristicChange)
            ShowCharacteristicChange({Character, newCharacter});
        Character = newCharacter;
        LeagueData::SetLeague(Character->League); // by it the rules reckon enemies and prices
        // The list gets the new object too; otherwise it would keep the old state of this hero.
        // Names decide, so a hero whose name is not in the list is not added to it.
        for (auto& hero : Player->Characters)
            if (hero->Name == newCharacter->Name)
                hero = newCharacter;
        // Like the default player, a map player is not left with a force of 0.
        if (TerraPlayer->Counters.TerraForce == 0)
            TerraPlayer->Counters.TerraForce = 1;
        // Ref() makes a copy, so the argument is not a reference to the very field that the call
        // assigns. The combat profile is worked out in there, before the events below.
        SelfOnUpdateEquipment(Ref(Character->Equipment));
        OnUpdateAbilities();
        OnUpdateCharacter();
        UpdateQuestProfile(newCharacter->QuestProfile);
    }

    void PlayerModel::SelfOnUpdateCharacterList(const CharactersListContainer& charsList)
    {
        Player->Characters = charsList.Characters;
        // Without any hero the last one stays, so that everybody still finds one.
        if (!Player->Characters.empty())
        {
            const auto selected = std::ranges::find_if(Player->Characters, &Common::Character::IsSelected);
            // With no hero selected, the first one is taken. Ref() copies the pointer because
            // UpdateCharacter() writes into this same list, and a plain reference would point into
            // it.
            UpdateCharacter(Ref(selected == Player->Characters.end() ? Player->Characters.front() : *selected), true);
        }
        // Raised for an empty list as well, so that listeners can show that there are no heroes.
        OnUpdateCharacterList();
    }

    bool PlayerModel::SelectCharacter(Ref<Common::Character> character)
    {
        // Null stands for the current hero, which is how SelectLastCharacter() asks for him. Only
        // when there is none either does the call fail.
        if (!character)
            character = Player->GetCurrentCharacter();
        if (!character)
            return false;
        // UpdateCharacter() sets the league as well, but only after Update(), so it is set here
        // first.
        LeagueData::SetLeague(character->League);
        character->Update();
        // No change is shown, since choosing a hero is not progress.
        UpdateCharacter(character, false);
        return true;
    }

    bool PlayerModel::SelectLastCharacter()
    {
        return SelectCharacter(nullptr);
    }

    bool PlayerModel::OnSelectCharacter(const std::string& name)
    {
        // If the name gives no hero, SelectCharacter() falls back to the current one, so true does
        // not prove that the named hero was found.
        return SelectCharacter(Player->ChangeSelectedCharacterTo(name));
    }

    void PlayerModel::UpdateQuestProfile(const Ref<Common::QuestProfile>& profile)
    {
        // Stored first, as the two systems below are called without the profile.
        Character->QuestProfile = profile;
        DialogLogicExt::I().InitDialogParametrs();
        QuestPersonControlSystem::I().SetQuestPersons();
        OnUpdateQuestProfile();
    }

    void PlayerModel::SelfOnPlayerFeatures(const PlayerFeatures& features)
    {
        Player->Features = features;
        OnUpdatePlayerFeatures();
    }

    void PlayerModel::SelfOnUpdateEquipment(const Ref<CharacterEquipment>& equipment)
    {
        Character->Equipment = equipment;
        // Before the event, so that listeners do not meet new equipment with the old combat
        // profile.
        Character->CalculateCombatProfile();
        OnUpdateEquipment();
    }

    void PlayerModel::SelfOnUpdateCraftExperience(int exp, int)
    {
        // The number replaces the old one and is not added to it; no event is raised.
        Character->CraftExperience = exp;
    }

    void PlayerModel::SelfRegistretedSuccess()
    {
        Log::ShowLog("Registration success", true);
        OnRegistretedSuccess();
    }

    void PlayerModel::SelfRegistretedFailed(EErrorCode code)
    {
        Log::ShowLog("SelfRegistretedFailed: " + NameOf(code), true);
        OnRegistretedFailed();
    }

    // ---- the inventory ----

    void PlayerModel::SelfOnUpdateInventory(const Ref<PlayerInventory>& inventory)
    {
        Inventory = inventory;
        // Params still holds the inventory from before until it is rebuilt.
        UpdateParams();
        OnUpdateInventory();
    }

    void PlayerModel::SelfOnUpdateInventory(const InventoryParams& params)
    {
        if (!HasInventory("InventoryParams"))
            return;
        // Only the parameters change; the items stay.
        Inventory->Params = params;
        OnUpdateInventory();
    }

    void PlayerModel::SelfOnUpdateItem(const InventoryItemCommand& command)
    {
        if (!command.Item)
            return CLog::Error("An item command without item");
        if (!HasInventory("An item"))
            return;
        const auto id = command.Item->_id;
        // False means that the inventory did not take the command, and the item is then looked for
        // on the hero. That branch goes through SelfOnUpdateEquipment(), so the combat profile is
        // worked out anew.
        if (Inventory->TryChangeItem(command))
            OnUpdateInventory();
        else
        {
            // A piece that the hero wears.
            if (command.Command == EItemCommand::Add)
                CLog::Error("Cannot add to equipment");
            Character->Equipment->ReplaceEquipment(id, command.Item);
            SelfOnUpdateEquipment(Ref(Character->Equipment));
        }
        Inventory->DiscoveryItem(*command.Item);
    }

    void PlayerModel::SelfOnUpdateItem(const Ref<BaseElement>& element)
    {
        if (!HasInventory("An element"))
            return;
        // The change is kept for the trigger below. An element of unknown type raises no trigger,
        // but the inventory event still follows.
        const int change = Inventory->TryChangeItem(element);
        if (const auto* type = BaseElementTypes::Type(*element))
            GameEvents::OnUpdateElement(type->Trigger, change);
        OnUpdateInventory();
    }

    void PlayerModel::SelfOnUpdateRules(const std::vector<Ref<IEntity>>& rules)
    {
        Log::ShowLog("Bonus added rules", true);
        auto& known = Player->NoneInventoryItems;
        // The list grows while the news is walked, so repeats within the news are dropped, too:
        // with A known, the rules A, B, B add a single B.
        for (const auto& rule : rules)
            if (std::ranges::none_of(known, [&](const auto& other) { return other->Name == rule->Name; }))
                known.push_back(rule);
        OnUpdateRules();
    }

    void PlayerModel::SelfUpdateElementPricesEvent(const ElementsPricesContainer& data)
    {
        const auto& prices = data.ElementPriceItemResults;
        Log::ShowLog(fmt::format("Receive elements prices. Count: {0}", prices.size()), true);
        // The news replaces the whole table, so an element that is not in it has no price
        // afterwards. If an id comes twice, the later price stays.
        ElementsPrices.clear();
        for (const auto& price : prices)
            ElementsPrices[price.ElementId] = price;
        OnUpdateElementsPrices();
    }

    // ---- the map ----

    void PlayerModel::InitTerraPlayer(const Ref<BaseTerra>& terra)
    {
        Terra = terra;
        SocialMap = nullptr; // the land's own comes after it, if it has one
        SocialMapPlayer = nullptr;
        SocialMapPlayers = nullptr;
        // Needs the new Terra, and the next line needs its result: this is where the player is
        // looked up on the map.
        UpdateParams();
        TerraPlayer = Params.TerraPlayer;
        if (!TerraPlayer)
        {
            CLog::Error("No player in terra: " + terra->ToString());
            TerraPlayer = MakeRef<Common::TerraPlayer>(); // an empty one: everybody reads it
        }
        else if (TerraPlayer->Dayliks)
            TerraPlayer->Dayliks->LoadFractions();
    }

    void PlayerModel::UpdateMainPlayerBuffs(const PlayerActiveBonus& changed)
    {
        Player->Bonuses.Change(changed);
        // Goes over all active bonuses, not just the changed one, so a bonus that still runs is
        // applied again at each change.
        for (const auto& bonus : Player->Bonuses.ActiveBonuses)
        {
            // Bonuses that are counted rather than timed have no effect to start here.
            if (bonus.IsCount() || bonus.IsOver())
                continue;
            if (bonus.Id == EBonus::B08RaidShield)
            {
                if (ReverseAttackSystem::I)
                    ReverseAttackSystem::I->Stop(false);
                PersonList::I().MobsGoHomeShield();
                if (GlobalMapGenerator2::I)
                    GlobalMapGenerator2::I->RefreshBordres();
            }
            else if (bonus.Id == EBonus::ProgressDmg && PlayerLinks::PlayerPerson)
            {
                auto& person = *PlayerLinks::PlayerPerson;
                // The buff gets the time that is left, not the full length, so one that is half
                // over lasts only for the other half.
                const int left = Times::GlobalSecondsFromNow(bonus.Stop);
                person.AddBuff(PersonBuff::ProgressDamage(ProgressDamage, static_cast<float>(left)), &person);
            }
        }
    }

    // ---- the craft ----

    void PlayerModel::OnStartCraft(const Ref<BaseReciept>& recipe)
    {
        if (PreCraftController::I)
            PreCraftController::I->ResetHeroHealth();
        CraftCommon::LoadQuest(recipe);
        EngineLog::Info(" Start Reciepts " + recipe->Name);
    }

    void PlayerModel::OnGetNextQuest(const Ref<BaseReciept>& recipe)
    {
        EngineLog::Info("Get next Quest" + (recipe ? recipe->Name : ""));
        // The cast gives null both for no recipe and for one that is not a quest, so one check
        // covers the two.
        const auto quest = std::dynamic_pointer_cast<BaseQuestReciept>(recipe);
        if (!quest)
            return EngineLog::Error("Recive null");
        // A quest without a name marks the end of the chain.
        if (quest->Name.empty())
            return CraftCommon::EndCraft();
        // Only a quest with none before it resets the hero's health; within a chain he goes on
        // with what he has.
        if (quest->PrevQuest.empty() && PreCraftController::I)
            PreCraftController::I->ResetHeroHealthOnlyLocal();
        CraftCommon::StartCraft(quest);
    }
}
