// The server's side of a conversation. The rules' interpreter leads it here as it does in the client; here its effects
// are paid. What was said last is kept in the session, so an answer always belongs to the line that was shown.

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/combat/Atribute.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/craft/QuestLine.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/requests/BossComand.h"
#include "common/protocol/requests/DialogRequest.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/TaskList.h"
#include "common/social/map/ESocMapBuilding.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/EOrderType.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/maps/Deeds.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/social/SocialTests.h"
#include "server/story/Story.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Keeps the list of offers in the ledger from growing without end. Offer drops the oldest
        // when a new one would go beyond it.
        constexpr size_t MostOffers = 50;

        using Effect = DialogLogic::Effect;
        using Condition = DialogLogic::Condition;

        // The static is set up by the first call and later calls go straight to the loaded list.
        // If loading throws, the static stays unset and the next call tries again.
        const DialogList& Dialogs()
        {
            static const bool areLoaded = []
            {
                // A loader that is already installed is left alone, so the host program's own way
                // of finding texts stays in force.
                if (TextLocalExt::LoadersInstalled() == 0) // in another program than its own
                    TextLocalExt::Init(&FileResource::Load);
                DialogList::I.ServerLoadAllDialogs();
                return true;
            }();
            static_cast<void>(areLoaded);
            return DialogList::I;
        }

        // ---- who may begin what ----

        bool IsGift(const Effect& effect)
        {
            // Kinds that are not listed do not count as gifts, so a new effect that gives
            // something has to be added here, or a dialog with it may be begun without an offer.
            switch (effect.Type)
            {
            // A price is no gift: an amount of -5 gives false, 5 gives true. An effect that states
            // no amount is taken for a gift.
            case EDialogEffect::Currency: return !effect.Has(2) || effect.GetInt(2) >= 0;
            case EDialogEffect::Trait:
            case EDialogEffect::Trast:
            case EDialogEffect::Ally:
            case EDialogEffect::Bonus:
            case EDialogEffect::Item:
            case EDialogEffect::ItemType:
            case EDialogEffect::Collection:
            case EDialogEffect::CapsulePoint:
            case EDialogEffect::Task:
            case EDialogEffect::XP:
            case EDialogEffect::Recept:
            case EDialogEffect::Rnd:
            case EDialogEffect::Order:
            case EDialogEffect::BossProgress:
            case EDialogEffect::PlayerProgress:
            case EDialogEffect::SocialTask:
            case EDialogEffect::TerraElementByGold:
            case EDialogEffect::TerraArtefact: return true;
            default: return false;
            }
        }

        // Looks through all lines and ignores their conditions, so one gift in a branch that this
        // player could not reach is enough to make the dialog need an offer.
        bool GivesNothing(const Dialog& dialog)
        {
            return std::ranges::none_of(
                dialog.GetAllLines(),
                [](const auto& line) { return std::ranges::any_of(DialogLogic::GetEffectList(line->Effect), IsGift); });
        }

        // Scenes of a chapter are named after its steps: T08-2-EventBrutos.
        bool IsChapterScene(const std::string& name)
        {
            // At least three characters are needed, so "T0" fails. The cast matters because
            // isdigit is undefined for negative values, which a plain char may hold.
            return name.size() > 2 && name[0] == 'T' && std::isdigit(static_cast<unsigned char>(name[1])) != 0;
        }

        bool Has(const std::vector<std::string>& list, const std::string& name)
        {
            return std::ranges::find(list, name) != list.end();
        }

        // A scene of the chapter on this map that has not played yet.
        bool IsAhead(Request& request, const std::string& name)
        {
            // Once Start has put the name into Told this turns false, and the scene then needs
            // another reason to be begun.
            return request.ReadTerra().IsChapter() && IsChapterScene(name) &&
                   !Has(request.Me().Ledger.Read().Told, name);
        }

        // Whether the dialog waits with the person, is offered, or belongs to the scene that plays.
        bool IsOffered(Request& request, const Dialog& dialog, const QuestPerson* person)
        {
            // The tests run from the person's own list over the ledger to the chapter, and one hit
            // is enough. A null person skips the first test.
            const auto& name = dialog.Quest;
            if (person && std::ranges::find(person->NextDialogs, name, &NextDialog::Title) != person->NextDialogs.end())
                return true;
            const auto& ledger = request.Me().Ledger.Read();
            if (Has(ledger.Offers, name))
                return true;
            if (IsAhead(request, name))
                return true;
            // What gives nothing can be begun by anybody, as there is nothing to be gained by it.
            // Developers need no offer at all.
            return GivesNothing(dialog) || request.IsDeveloper();
        }

        bool IsFraction(Request& request, const QuestPerson& person)
        {
            return request.ReadHolding().Dayliks->GetFraction(person.Id) != nullptr;
        }

        // Who is talked to. A fraction's trust opens its quests, so it is the holding's own.
        Ref<QuestPerson> PersonOf(Request& request, EMob id)
        {
            // The hero's profile is asked only for those who are no fraction of this holding.
            // Mixing the two up would change the trust of a person whom the quests do not look at.
            if (request.ReadHolding().Dayliks->GetFraction(id))
                return request.Holding().Dayliks->GetFraction(id);
            return request.Hero().QuestProfile->GetAddQuestPerson(id);
        }

        // The commander's words on how a land is won, and after a victory.
        bool IsCommanders(const std::string& name)
        {
            return name == DialogList::StartInfo || name == DialogList::LocationTargetComplete;
        }

        // A battle may close the window: he has heard them once he has answered. Who asks for a new land gets it with
        // his next answer.
        bool HasHeardCommander(const DialogLine& answer)
        {
            constexpr std::string_view newLand = "1.2";

            // Any answer to StartInfo counts as heard. For the victory, answer 1.2 leaves the
            // offer in place, and the next answer with another number removes it.
            return IsCommanders(answer.Quest) &&
                   (answer.Quest != DialogList::LocationTargetComplete || answer.Number != newLand);
        }

        // A chapter asks for its last scene until the next map comes, but not while somebody talks: he has closed it.
        // One that gives something he hears again until his first answer.
        bool HasClosedLastScene(Request& request, const Dialog& dialog)
        {
            constexpr std::string_view firstLine = "1";

            const auto& talk = request.By().Talk.Current;
            // The dialog asked for must be the one the session is in, with a line still shown, and
            // be this map's last scene that has already been told. If it gives something, a last
            // answer of "1" keeps it open.
            return talk.Replica && talk.GetDialog() == dialog.Quest &&
                   IsLastScene(request.ReadTerra().Location, dialog.Quest) && !IsAhead(request, dialog.Quest) &&
                   (GivesNothing(dialog) || request.Hero().QuestProfile->GetLastAnswer(dialog.Quest) != firstLine);
        }

        // ---- one turn ----

        // While it exists, what the interpreter meets is asked and paid here.
        class Turn
        {
        public:
            // The hooks are static members of DialogLogic and not part of Logic. A second Turn
            // made while this one lives would take them over, and its end would reset them for
            // both, so turns must not be nested.
            explicit Turn(Request& request) : request_(request)
            {
                Logic.Init(request.Params(), request.Player().GetCurrentCharacter());
                DialogLogic::ExternalEffect = [this](DialogLogic& logic, const Effect& effect)
                { Apply(logic, effect); };
                DialogLogic::ExternalCondition = [this](const Condition& condition) { return Holds(condition); };
            }

            // The hooks hold a pointer to this object. Left in place, they would call into a dead
            // Turn as soon as the interpreter is used again.
            ~Turn()
            {
                DialogLogic::ExternalEffect = &DialogLogic::InnerEffect;
                DialogLogic::ExternalCondition = [](const Condition&) { return false; };
            }

            // A copy would leave the hooks pointing at the first object, and its destructor would
            // take them away while that one still works.
            Turn(const Turn&) = delete;
            Turn& operator=(const Turn&) = delete;

            DialogLogic Logic;
            std::optional<Outcome> Refusal; // the first thing that could not be paid or given

        private:
            bool Holds(const Condition& condition);
            void Apply(DialogLogic& logic, const Effect& effect);
            void Give(const DialogEffect& result, const Effect& effect);
            void OpenChest();
            bool WasGivenBefore(const DialogEffect& result);
            void Change(ECurrency currency, int count);
            void ChangeTask(ETask id, ETaskStatus status);
            void GiveEquipment(const std::string& name);
            void GiveArtefact();
            void GiveCharges(ESlot kind, int count);
            void GiveCraftQuest();
            void HelpBoss(EMob boss, int points);
            void Refuse(const Outcome& outcome)
            {
                // Later failures do not replace the first, so the player is told what went wrong
                // to begin with. Outcomes that are done pass without effect.
                if (!Refusal && !outcome.IsDone())
                    Refusal = outcome;
            }

            // Only referred to, so a Turn must not outlive its request.
            Request& request_;
            // True while an Rnd effect is worked out. It softens losses in Change and makes Apply
            // send the result to the client.
            bool isByChance_ = false;
            // Set by Change when a key is taken, and read by OpenChest later in the same turn.
            bool hasPaidKey_ = false;
        };

        // How far somebody stands the server does not know: who talks to him is near.
        bool Turn::Holds(const Condition& condition)
        {
            switch (condition.Type)
            {
            case EDialogCondition::NpcNear: return true;
            // The distance is taken as 0, in keeping with the near test above.
            case EDialogCondition::NpcDistance: return condition.TestEquality(0, 1, nullptr);
            case EDialogCondition::HeroStat:
            {
                // The profile is worked out only when a condition first needs it and the character
                // has none yet.
                if (!Logic.Character->CombatProfile)
                    Logic.Character->CalculateCombatProfile();
                // A stat that the character lacks counts as 0, and fractions are cut off: 12.9 is
                // compared as 12.
                const auto stat =
                    Logic.Character->CombatProfile->GetAttribute(condition.GetSubCondition<EParamType>(1));
                return condition.TestEquality(stat ? static_cast<int>(stat->GetProfileValue()) : 0, 2, nullptr);
            }
            case EDialogCondition::Item:
            {
                // Pieces are counted by name, so several of the same kind add up.
                const auto& pieces = Logic.Params.Inventory->Equipments;
                const auto count =
                    std::ranges::count(pieces, condition.GetWord(1),
                                       [](const auto& piece) -> const std::string& { return piece.second->Name; });
                // A short condition asks just whether he owns one. A longer one compares the
                // number: with three such pieces, 3 is tested against what the condition states.
                return condition.Count() < 4 ? count > 0 : condition.TestEquality(static_cast<int>(count), 2, nullptr);
            }
            default: return false;
            }
        }

        void Turn::Apply(DialogLogic& logic, const Effect& effect)
        {
            switch (effect.Type)
            {
            // Leads the talk on and pays nothing, so the interpreter handles it alone.
            case EDialogEffect::AddNext: return DialogLogic::InnerEffect(logic, effect);
            case EDialogEffect::Rnd:
                // The flag has to be up before the inner call and down right after it, so that
                // effects which come back to Apply in between are known as drawn, and those that
                // follow are not.
                isByChance_ = true;
                DialogLogic::InnerEffect(logic, effect);
                isByChance_ = false;
                return;
            case EDialogEffect::OpenBox: return OpenChest();
            case EDialogEffect::TerraArtefact: return GiveArtefact();
            default: break;
            }
            // Trust is measured before and after the interpreter applies the effect, and the
            // difference goes to the goal: from 40 to 45 counts 5. Moving the call of
            // ExternalEffectTest out of this pair would make it count 0.
            const int trust = Quests::CountTrust(request_);
            const auto result = logic.ExternalEffectTest(effect);
            CountGoal(request_, ETask::GoalTrust, Quests::CountTrust(request_) - trust);
            if (effect.Type == EDialogEffect::Trait) // his way moves whatever the other thinks of it
                request_.Send(EventCode::Character, *Logic.Character);
            // Stops when the interpreter has nothing to hand over or when this dialog has been
            // paid already. Trust and traits are dealt with above by then.
            if (!result || WasGivenBefore(*result))
                return;
            Give(*result, effect);
            // A fraction belongs to the holding, so the profile that is sent at the end of the
            // turn does not carry its new trust.
            if (result->Effect == EResult::Trast && IsFraction(request_, *Logic.Npc))
                request_.Send(EventCode::Dayliks, *request_.ReadHolding().Dayliks);
            // The client reckons the others by itself.
            if (isByChance_ || effect.Type == EDialogEffect::Trait || effect.Type == EDialogEffect::Trast)
                request_.Send(EventCode::DialogEffect, *result);
        }

        // The chest itself is opened by a request of its own. One that asks for no key is given once.
        void Turn::OpenChest()
        {
            // The key is tested first, so a chest that was paid for does not use up the one free
            // chest of the dialog. It also means that the key has to be taken before the chest
            // comes up in the turn. Each chest counted here is spent by WasOpened.
            auto& ledger = *request_.Me().Ledger;
            if (hasPaidKey_ || ledger.PaysFirstTime("Chest " + Logic.Current.GetDialog()))
                ++ledger.PaidChests;
        }

        // A chapter that is begun anew gives what the new map needs, but nothing that has outlasted the old one.
        bool Turn::WasGivenBefore(const DialogEffect& result)
        {
            // Only gains of the listed kinds are held back. A price is asked again, since its
            // count is negative, and kinds such as allies, charges or tasks are given each time.
            switch (result.Effect)
            {
            case EResult::Currency:
            case EResult::Bonus:
            case EResult::Collection:
            case EResult::Element:
            case EResult::Item:
            case EResult::Recept:
            case EResult::XP: return result.Count > 0 && request_.Me().Ledger.Read().HasPaid(Logic.Current.GetDialog());
            default: return false;
            }
        }

        void Turn::Give(const DialogEffect& result, const Effect& effect)
        {
            // Passes a failed receipt on to Refuse, so that one gift he cannot take refuses the
            // turn.
            const auto receive = [this](const AnyItem& item)
            { Refuse(Receive(request_, {item}, ECurrencySource::Dialog)); };
            const int count = result.Count;
            switch (result.Effect)
            {
            case EResult::Currency: return Change(static_cast<ECurrency>(result.Subtype), count);
            case EResult::Mob:
            {
                const auto& allies = request_.ReadHolding().Allies.Allies;
                const auto wanted = static_cast<EMob>(result.Subtype);
                // Any ally means one of those he has already. Without this return there would be
                // nobody to choose from.
                if (wanted == EMob::Any && allies.empty())
                    return;
                return receive({wanted == EMob::Any ? MathExtensions::RandomS(allies)->Id : wanted, count});
            }
            case EResult::Bonus: return receive({static_cast<EBonus>(result.Subtype), count});
            case EResult::Collection: return receive({static_cast<ECollection>(result.Subtype), count});
            case EResult::Element: return receive({static_cast<ETrigger>(result.Subtype), count});
            // The result carries no name for a piece of equipment, so it is read from the effect's
            // own words.
            case EResult::Item: return GiveEquipment(effect.GetWord(1));
            case EResult::XP: return GiveExperience(request_, count);
            // For a task the two fields have other roles: Count holds the task and Subtype its
            // status.
            case EResult::Task: return ChangeTask(static_cast<ETask>(count), static_cast<ETaskStatus>(result.Subtype));
            case EResult::CapsulePoint:
                request_.Holding().Counters.AdditionCapsulesPoints += count;
                return request_.Send(EventCode::Counters, request_.ReadHolding().Counters);
            case EResult::Boss: return HelpBoss(static_cast<EMob>(result.Subtype), count);
            case EResult::MainTargetGroup:
                return CountRace(request_, static_cast<EMainTargetGroup>(result.Subtype), count);
            case EResult::SocialTask:
                return CountSocialTest(request_, static_cast<ESocMapBuildingType>(result.Subtype), count);
            case EResult::Recept: return GiveCraftQuest();
            case EResult::Slot: return GiveCharges(static_cast<ESlot>(result.Subtype), count);
            default: return;
            }
        }

        // What he cannot pay ends the turn: nothing of it has happened. Bad luck takes only what he has.
        void Turn::Change(ECurrency currency, int count)
        {
            auto& player = request_.Player();
            // Caps a loss at what he owns: with 3 coins a loss of 10 becomes max(-10, -3) = -3.
            // Gains pass unchanged, and the purchase below then has a price he can pay.
            if (isByChance_)
                count = std::max(count, -player.Currencies.GetMoney(currency));
            // Comes after the cap, so bad luck that finds no key to take does not count as a paid
            // key.
            hasPaidKey_ = hasPaidKey_ || (currency == ECurrency::Keys && count < 0);
            // TryBuy wants the price as a positive number, hence the sign. On failure nothing is
            // sent.
            if (count < 0 && !player.TryBuy(currency, -count))
                return Refuse(TooDear);
            if (count > 0)
                player.AddMoney(currency, count, ECurrencySource::Dialog);
            SendCurrencies(request_);
        }

        void Turn::ChangeTask(ETask id, ETaskStatus status)
        {
            // Relies on the order of ETaskStatus: what comes after Return ends the task, and the
            // rest starts it. A new status has to be put on the right side.
            if (status > ETaskStatus::Return)
                return static_cast<void>(Quests::EndTask(request_, id, status));
            // An effect may run without a person, as one typed by a developer does, and the task
            // then has no giver.
            const auto giver = Logic.Npc ? Logic.Npc->Id : EMob::No;
            Quests::StartTask(request_, id, giver, status);
            Quests::GiveMission(request_, id, giver);
        }

        void Turn::GiveEquipment(const std::string& name)
        {
            // A name that the configuration does not know gives nothing and refuses nothing, so
            // the conversation goes on.
            if (const auto piece = DomainConfiguration().GetEquipmentByName(name, -1))
                Refuse(Receive(request_, {AnyItem(piece)}, ECurrencySource::Dialog));
        }

        void Turn::GiveArtefact()
        {
            auto& bonuses = *request_.Holding().ArtBonuses;
            // When there is no room the turn is refused and no list is sent.
            if (!bonuses.Add(ArtBonusData::DrawKind(), ERarety::Regular))
                return Refuse(Failed("he has no room for an artefact"));
            request_.Send(EventCode::ArtBonuses, bonuses);
        }

        void Turn::GiveCharges(ESlot kind, int count)
        {
            auto& slots = request_.Holding().Slots;
            // Fills the slots in order and hands the rest on. With 5 charges, a slot at 2 of 4
            // takes 2 and an empty one after it takes 3. A negative count takes away in the same
            // manner, and what fits nowhere is lost.
            for (const auto& slot : slots.Slots)
            {
                const bool isMelt = kind == ESlot::Melt;
                auto& charges = isMelt ? slot->Melt : slot->Delivery;
                // The lower bound keeps charges from falling below zero. The max with 0 is for a
                // slot that holds more than its limit: at 6 of 4 the room would be -2, but it
                // counts as 0, so a gift takes nothing away.
                const int added =
                    std::clamp(count, -charges, std::max(0, (isMelt ? slot->MeltMax : slot->DeliveryMax) - charges));
                charges += added;
                count -= added;
            }
            request_.Send(EventCode::Slots, slots);
        }

        void Turn::GiveCraftQuest()
        {
            // When no chain opens there is nothing to tell, and this is not treated as a refusal.
            if (!QuestLine::OpenNextChain(request_.Player(), request_.ReadHero().Level))
                return;
            request_.Send(EventCode::UpdateRecepts, request_.ReadPlayer().QuestReciepts);
            Quests::UpdateTasks(request_);
        }

        void Turn::HelpBoss(EMob boss, int points)
        {
            // The champion may have left the map since the line was shown, and then the whole turn
            // is refused.
            const auto found = request_.Cells().GetBoss(boss);
            if (!found)
                return Refuse(Failed("this champion is gone"));
            found->AddProgress(found->Target, points); // that is what he wins by
            request_.Send(EventCode::TerraBoss, BossComand(found, EBossComand::None));
        }

        // ---- requests ----

        // Tells where the conversation has got to, after what has changed on the way.
        Outcome Tell(Request& request, Turn& turn)
        {
            // Comes before the session is touched, so after a refusal the talk still stands at the
            // line he has seen, and he can choose another answer.
            if (turn.Refusal)
                return *turn.Refusal;
            auto& talk = request.By().Talk;
            // Answer sets up its new Turn from these two, as the interpreter itself does not
            // outlive the request.
            talk.Npc = turn.Logic.Npc ? turn.Logic.Npc->Id : EMob::No;
            talk.Current = turn.Logic.Current;
            request.Send(EventCode::QuestProfile, *turn.Logic.QuestProfile);

            // The end of a conversation must not open a window that he has closed already.
            auto command = talk.Current;
            command.ImmidiateShow = command.Replica != nullptr;
            request.Send(EventCode::Dialog, command);
            return Done;
        }

        // Without a person the one who speaks first is meant.
        Outcome Start(Request& request, const Ref<Dialog>& dialog, EMob npc)
        {
            Turn turn(request);
            const auto person = PersonOf(request, npc == EMob::No ? dialog->GetPerson() : npc);
            // The dialogs that wait with a person open only for a caller who has named him, or for
            // a chapter scene. Otherwise IsOffered gets null and looks at the other reasons.
            const bool isHis = npc != EMob::No || IsChapterScene(dialog->Quest);
            // Has to come before the last answer is asked for below, or the old run would pass for
            // a conversation that goes on.
            if (IsAhead(request, dialog->Quest)) // he may have left it in the middle when he played this chapter before
                turn.Logic.QuestProfile->FinishDialog(dialog->Quest);
            // A conversation with an answer on record is taken up again: it needs no offer, and
            // the ledger stays as it is.
            const bool goesOn = turn.Logic.QuestProfile->GetLastAnswer(*dialog) != nullptr;
            if (!goesOn && !IsOffered(request, *dialog, isHis ? person.get() : nullptr))
            {
                // A chapter asks for its last scene until the next map comes.
                const bool isOver =
                    request.ReadTerra().IsChapter() && Has(request.Me().Ledger.Read().Told, dialog->Quest);
                return isOver ? Done : Denied("nobody has offered him this dialog");
            }
            // Starting uses the offer up, so the dialog cannot be begun twice on one offer. The
            // commander's stay until HasHeardCommander agrees, and a chapter scene is noted once
            // as told.
            if (!goesOn)
            {
                auto& ledger = *request.Me().Ledger;
                if (!IsCommanders(dialog->Quest))
                    std::erase(ledger.Offers, dialog->Quest);
                if (IsChapterScene(dialog->Quest) && !Has(ledger.Told, dialog->Quest))
                    ledger.Told.push_back(dialog->Quest);
            }
            // The person has to be known before the start, as the effects of the first line may
            // already concern him.
            turn.Logic.SetContext(person);
            turn.Logic.DialogStart(dialog, false);
            return Tell(request, turn);
        }

        Outcome Answer(Request& request, int answer)
        {
            // A copy, because Tell writes the session's talk anew while this function still works
            // from the old one.
            const auto talk = request.By().Talk;
            // With three answers 0 to 2 are valid. Without a conversation the list is empty, so
            // every index is refused.
            if (answer < 0 || answer >= std::ssize(talk.Current.Answers))
                return Invalid("there is no such answer");
            Turn turn(request);
            turn.Logic.Current = talk.Current;
            if (talk.Npc != EMob::No)
                turn.Logic.SetContext(PersonOf(request, talk.Npc));
            const auto line = Ref(talk.Current.Answers[static_cast<size_t>(answer)]);
            // The condition is tested again although the answer was shown, since he may have spent
            // or lost what it asks for in the meantime.
            if (!turn.Logic.IsCondition(line->Condition))
                return Failed("this answer is not open any more");
            if (HasHeardCommander(*line))
                std::erase(request.Me().Ledger->Offers, line->Quest);
            turn.Logic.DialogSelectAnswer(line);
            return Tell(request, turn);
        }

        // A start opens a window at once or names no answer. An answer in a conversation that this server does not
        // remember, after a reconnect, shows the line again that he has stopped at.
        Outcome Talk(Request& request, const DialogRequest& asked)
        {
            const auto dialog = Dialogs().GetDialog(asked.Dialog);
            if (!dialog)
                return Invalid("there is no such dialog");
            // An answer without the immediate flag is the one form that is not a start. If the
            // session is in another dialog or in none, it falls through to Start, which resumes
            // from the profile.
            const bool isStart = asked.ImmidiateShow || !asked.Answer;
            if (!isStart && request.By().Talk.Current.GetDialog() == asked.Dialog)
                return Answer(request, *asked.Answer);
            // Must be asked before Start, which would put the line up once more.
            if (isStart && HasClosedLastScene(request, *dialog))
            {
                request.By().Talk.Current = {}; // the next map comes
                return Done;
            }
            return Start(request, dialog, asked.Npc);
        }

        // ---- who comes by himself ----

        std::string NewsOfTheCamp()
        {
            using D = DialogList;
            // SendNews falls back on this list when no champion speaks, so it must not become
            // empty.
            static constexpr std::array news{D::EanAlly, D::EanDron,     D::EanGold,    D::EstAlly,    D::EstArtefact,
                                             D::EstBiom, D::EstDron,     D::EstElement, D::EstExplore, D::EstLair,
                                             D::EstMain, D::EstMaterial, D::EstMine,    D::EstSave,    D::EtrAlly,
                                             D::EtrDron, D::EtrGold,     D::EtrMaterial};
            return MathExtensions::RandomS(news);
        }

        // About the line that he is on, if he has such words.
        std::string WordOf(const TerraBoss& boss, EDialogType occasion)
        {
            // Takes the first words found for this champion and lets those of his present line
            // replace them. With lines A, B and C and a champion on B, A is taken, B replaces it
            // and C changes nothing. If none is his line, A stays.
            const std::vector<std::string>* words = nullptr;
            if (const auto* lines = Dialogs().BossDialogs.TryGet(occasion))
                for (const auto& [line, champions] : *lines)
                    if (const auto* names = champions.TryGet(boss.Id); names && (!words || line == boss.Target))
                        words = names;
            // An empty string means that he has nothing to say, and both callers test for it.
            return words && !words->empty() ? MathExtensions::RandomS(*words) : "";
        }

        Outcome SendNewsDue(Request& request)
        {
            constexpr int first = 480, pause = 900; // seconds

            const auto& map = request.ReadTerra();
            const auto& ledger = request.Me().Ledger.Read();
            // Copied before NextEvent is written below. Zero stands for a land where no news has
            // come yet; it is never later than now, so the first run gets through at once.
            const int due = ledger.NextEvent;
            // Leaves NextEvent alone, so news held up by a quiet time is tried again at the next
            // run instead of waiting for another full pause.
            if (due > Times::Now || request.By().QuietUntil > Times::Now || map.GetLocation().NoEvents ||
                map.IsChapter())
                return Done;
            // The commander's own words come again until they were heard. Offers outlast their land.
            const auto& victory = map.GetLocation().FinishDialog;
            const bool isBeginning = due == 0 || Has(ledger.Offers, DialogList::StartInfo); // how a land is won
            // Because an offer may come from an earlier land, the target of this one has to be
            // completed too.
            const bool isWon = Has(ledger.Offers, victory) && request.ReadHolding().Targets->IsTargetCompleted();
            // The first news is followed by the next after 480 seconds, which is 8 minutes, and
            // from then on they are 900 seconds, or 15 minutes, apart.
            request.Me().Ledger->NextEvent = Times::After(due == 0 ? first : pause);
            if (!isBeginning && !isWon)
                return Quests::SendNews(request);
            // If both are due, the words on how the land is won go first and the victory waits for
            // a later run.
            Quests::SendMessenger(request, isBeginning ? DialogList::StartInfo : victory);
            return Done;
        }
    }

    void Quests::SendChampion(Request& request, const TerraBoss& boss, EDialogType occasion)
    {
        // A champion without words for this occasion stays silent; there is no fallback to news of
        // the camp here.
        if (const auto dialog = WordOf(boss, occasion); !dialog.empty())
            SendMessenger(request, dialog);
    }

    Outcome Quests::SendNews(Request& request)
    {
        constexpr int champions = 25; // percent

        // The list is tested first because a champion is drawn from it. Timers and quiet times are
        // not looked at here, so the developer's command gets its news at once.
        const auto& bosses = request.ReadTerra().Bosses;
        auto dialog = !bosses.empty() && Util::Rand(100) < champions
                          ? WordOf(*MathExtensions::RandomS(bosses), EDialogType::Daylik)
                          : "";
        // Covers both cases: no champion was picked, or the one picked has no such words.
        if (dialog.empty())
            dialog = NewsOfTheCamp();
        SendMessenger(request, dialog);
        return Done;
    }

    void Quests::Offer(Request& request, const std::string& dialog)
    {
        // A dialog that is offered already keeps its place and is not added twice. At 50 entries
        // the front one, which is the oldest, goes, so the list stays at 50.
        auto& offers = request.Me().Ledger->Offers;
        if (Has(offers, dialog))
            return;
        if (offers.size() >= MostOffers)
            offers.erase(offers.begin());
        offers.push_back(dialog);
    }

    void Quests::Show(Request& request, const std::string& name)
    {
        const auto dialog = Dialogs().GetDialog(name);
        if (!dialog)
            return;
        // Must come before Start, which would deny a dialog with gifts that nobody has offered.
        Offer(request, name);
        Start(request, dialog, EMob::No);
    }

    void Quests::SendMessenger(Request& request, const std::string& name)
    {
        const auto dialog = Dialogs().GetDialog(name);
        // The messenger is the person of the first start line, so a dialog without one cannot be
        // announced.
        if (!dialog || dialog->StartLines.empty())
            return;
        request.Hero().QuestProfile->FinishDialog(name); // he may have left the last one in the middle
        Offer(request, name);
        // Only announces who wants to talk and about what. No line is played and no effect is paid
        // until the client asks for the dialog and Talk starts it.
        DialogCommand command;
        command.Replica = MakeRef<DialogLine>();
        command.Replica->Quest = name;
        command.Replica->Person = dialog->StartLines.front()->Person;
        request.Send(EventCode::Dialog, command);
    }

    Outcome Quests::Apply(Request& request, const std::string& effect)
    {
        // No person is set for this turn, so an effect runs without anybody to talk to.
        Turn turn(request);
        try
        {
            turn.Logic.SetEffect(effect);
        }
        catch (const StorageFailure&)
        {
            // Passed on before the general handler, so that a failing storage is not reported as a
            // typing mistake.
            throw;
        }
        catch (const std::exception& mistake) // of the developer who has typed it
        {
            return Invalid(mistake.what());
        }
        if (turn.Refusal)
            return *turn.Refusal;
        request.Send(EventCode::QuestProfile, *turn.Logic.QuestProfile);
        return Done;
    }

    Outcome Quests::ListDialogs(Request& request)
    {
        ListContainer<TextPair> list;
        // A dialog without a start line is still listed, with an empty text.
        for (const auto& [name, dialog] : Dialogs().Dialogs)
            list.List.push_back({name, dialog->StartLines.empty() ? "" : dialog->StartLines.front()->Text});
        request.Send(EventCode::DialogsAdmin, list);
        return Done;
    }

    bool Quests::WasOpened(Request& request)
    {
        // Looks first and takes one only if there is one, so the count does not fall below zero. A
        // true result has already spent the chest, so ask once for each opening.
        if (request.Me().Ledger.Read().PaidChests < 1)
            return false;
        --request.Me().Ledger->PaidChests;
        return true;
    }

    void AddDialogRequests(RequestTable& table)
    {
        // Loads the dialogs while the table is being built, so that no player's first request has
        // to wait for it.
        Dialogs();
        table.Payload(OperationCode::Dialog, EAsker::OnMap, &Talk);
        table.MapChore("sending news", &SendNewsDue);
    }
}
