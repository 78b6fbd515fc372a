/*
 * Runs the window of an encounter or of the way between two. Each Show stores the operation and
 * the ends, resets the window through ShowEnc and sends a command for the details. Party lists
 * come in as events, are kept in parties_ and drawn as rows, and the rows are redrawn from there
 * at intervals. A row can open the orders for its party, start a fight on a way, or open the party
 * itself, whose attacks are then written to the log. The chat belongs to the point in prev_.
 */
#include "client/operations/encounter/OperationEncounterInfoController.h"

#include <numeric>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/chat/EventInformerController.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/operations/calendar/OperationController.h"
#include "client/operations/calendar/OperationsUIController.h"
#include "client/operations/encounter/EcoTimerController.h"
#include "client/operations/encounter/OperationEncounterImageController.h"
#include "client/operations/encounter/PartyUserController.h"
#include "client/operations/party/OperationItemsController.h"
#include "client/operations/party/OperationPartyGroupController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIObjects.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationPath.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Times.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/StringExtensions.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(OperationEncounterInfoController)

    namespace
    {
        // The party of the card that is looked at would shine through.
        void ShowSelectedParty(bool isShown)
        {
            // Does nothing when the operations window is not loaded or has no card selected.
            if (const auto window = UIObjects::Loaded<OperationsUIController>(); window && window->Selected())
                window->Selected()->PartyRoot->SetActive(isShown);
        }

        template <class... Values>
        std::string Fill(const std::string& text, const Values&... values)
        {
            // The texts are resources known only at run time, so fmt cannot check them while
            // compiling and needs runtime(). A placeholder without a matching value throws when
            // the line is made.
            return fmt::format(fmt::runtime(text), values...);
        }
    }

    // ---- life ----

    void OperationEncounterInfoController::OnWake()
    {
        for (const auto& button : {CloseButton, BackFonButton})
            button->OnClick.Add(this, [this] { SetActive(false); });
        ChatCloseButton->OnClick.Add(this, [this] { ShowChat(false); });
        // Closing a party redraws the list from parties_ at once, without asking the server again.
        PartyCloseButton->OnClick.Add(this,
                                      [this]
                                      {
                                          PartyRoot->SetActive(false);
                                          ShowOperationParties();
                                      });
        ChatButton->OnClick.Add(this, &OperationEncounterInfoController::OpenChat);
        // The two line breaks set each hit apart from the heading that OnOperationPartyOther
        // writes and from the hit before it.
        PartyGroup->OnAttack = [this](const auto& hit, const auto& attacker, const auto& defender)
        { AppendToLog("\n\n" + Tell(hit, attacker, defender)); };
    }

    void OperationEncounterInfoController::OnEnable()
    {
        // Paired with OnDisable, which shows the party again however the window was closed.
        ShowSelectedParty(false);
        auto& game = *ServerController::Game;
        Listen(game.OnOperationPartyOther, &OperationEncounterInfoController::OnOperationPartyOther);
        Listen(game.OnOperationParties, &OperationEncounterInfoController::OnOperationParties);
        Listen(GameEvents::OnUnreadMessages, &OperationEncounterInfoController::ShowChatMessages);
    }

    void OperationEncounterInfoController::OnDisable()
    {
        ShowSelectedParty(true);
    }

    void OperationEncounterInfoController::OnFrame()
    {
        // ShowParty works out the seconds to the next round when it draws a row, so the rows are
        // redrawn while the window is open. Before the first Show there is no operation to draw
        // from.
        if (operation_ && refresh_.Frame())
            ShowOperationParties();
    }

    // ---- a point, or a way ----

    void OperationEncounterInfoController::ShowEnc(bool enc)
    {
        // The common start of both Show methods: true lays the window out for a point, false for a
        // way. It also closes the party and the chat left open from the last use.
        SetActive(true);
        Trofeys->SetActive(enc);
        Encounter->CpText->SetActive(enc);
        ChatButton->SetActive(enc);
        Encounter->InfoButton->SetEnabled(enc);
        EncounterFrom->SetActive(!enc);
        PartyRoot->SetActive(false);
        ShowChat(false);
        // Cleared along with the rows; otherwise the redraw in OnFrame would bring back the
        // parties of the previous point until a new list arrives.
        parties_.clear();
        Users.Hide();
    }

    void OperationEncounterInfoController::Show(const Ref<PlayerOperation>& operation, int pos)
    {
        operation_ = operation;
        auto& en = operation->GetEncounter(pos);
        // A point without a type cannot be opened here: the window logs its id and closes before
        // any command is sent.
        if (!en.Type())
        {
            Log::Error("No encounter type " + NameOf(en.Id));
            return SetActive(false);
        }
        ShowEnc(true);
        // A point is kept as a way with equal ends, so ShowParty and GetChatId can read prev_ in
        // both cases.
        prev_ = next_ = pos;
        // ShowEnc has just switched the button on; this narrows it to a point where the own party
        // is.
        ChatButton->SetActive(operation->Party && operation->Party->IsInEncounter(pos));
        // Has to follow the setting of prev_, from which the chat id is made.
        ShowChatMessages();
        Encounter->Show(operation, pos);
        Trofeys->Show(en);
        // A point has no second end, so -1 is sent in its place; a way sends both.
        ServerController::Game->SendOperationCommand(*operation, EOperationCommand::EncounterInfo, pos, -1);
        // For a point, the title that otherwise names the start of a way shows the total cost of
        // the loot. Items costing 10 and 25 give 35, and an empty list gives 0.
        const int worth = std::accumulate(en.Items.begin(), en.Items.end(), 0,
                                          [](int sum, const auto& item) { return sum + item.GetCost(); });
        EncounterFromTitle->Content = fmt::format("{}: {}", TextResource::Награды, worth);
    }

    void OperationEncounterInfoController::Show(const Ref<PlayerOperation>& operation, const OperationPath& path)
    {
        operation_ = operation;
        ShowEnc(false);
        // The main panel shows the far end of the way, and the smaller picture and title show its
        // start.
        Encounter->Show(operation, path.Next);
        const auto from = operation->GetEncounter(path.Prev).Id;
        EncounterFromImage->Sprite = ImageExt::GetSprite(from);
        EncounterFromTitle->Content = TextLocalExt::Name(from);
        prev_ = path.Prev;
        next_ = path.Next;
        ServerController::Game->SendOperationCommand(*operation, EOperationCommand::PathInfo, path.Prev, path.Next);
    }

    // ---- who is there ----

    void OperationEncounterInfoController::OnOperationParties(const std::vector<Ref<PartyUserResult>>& parties)
    {
        // Each event replaces the whole list, so a party that is not in it disappears from the
        // window.
        parties_ = parties;
        ShowOperationParties();
    }

    void OperationEncounterInfoController::ShowOperationParties()
    {
        // The sum starts just above zero, so when every Result is 0 the shares come out as 0 and
        // not as 0 divided by 0. Beside real results it is lost in rounding.
        constexpr float notZero = 0.00001F;
        const float all = std::accumulate(parties_.begin(), parties_.end(), notZero, [](float sum, const auto& party)
                                          { return sum + static_cast<float>(party->Result); });
        Users.ShowAll(parties_, *UsersPrefab, *UsersRoot,
                      [this, all](const auto& party, PartyUserController& row) { ShowParty(row, party, all); });
    }

    void OperationEncounterInfoController::ShowParty(PartyUserController& row, const Ref<PartyUserResult>& party,
                                                     float allResults)
    {
        constexpr float percent = 100;

        const auto& own = operation_->Party;
        // The own party decides what a row allows: orders need it in the encounter, a fight needs
        // it on this way. Without an own party both are off.
        const bool isHere = own && own->IsInEncounter(prev_), isOnWay = own && own->IsInPath(prev_, next_);
        row.Show(party);
        row.OpenCommandsButton->SetInteractable(isHere);
        // The party is fixed when the row is drawn, but operation_ is read at the click, so the
        // orders use the operation shown at that time.
        SceneComponentsExt::SetOnClick(*row.OpenCommandsButton,
                                       [this, party] { Encounter->ShowCommands(operation_, party); });
        // Goes through the same handler as the event from the server, here with the party that the
        // list already brought.
        SceneComponentsExt::SetOnClick(*row.Party->Button, [this, party] { OnOperationPartyOther(party->Party); });
        // The share of this party in the results of all: with results of 30 and 10 the rows show
        // 75 and 25. Each is rounded by itself, so the rows need not add up to 100.
        row.ResultsText->Content =
            LocalText::Get("OperationDamage", ToIntHalfAway(static_cast<float>(party->Result) * percent / allResults));
        row.PvpButton->SetInteractable(isOnWay && !ServerComponentsExt::IsMainPlayer(*party));
        // The player's id is enough for the command. The plain pointer to the button is used only
        // inside a click on that same button.
        SceneComponentsExt::SetOnClick(*row.PvpButton,
                                       [this, id = party->Id, button = row.PvpButton.Get()]
                                       {
                                           ServerController::Game->SendOperationCommandToPlayer(
                                               *operation_, EOperationCommand::Pvp, id, 0);
                                           ReplyWait::Begin(*button, OperationCode::OperationCommand);
                                       });
        const int toNextRound = Times::GlobalSecondsFromNow(PlayerModel::I->Operations->NextRound);
        // The build effect is passed on only while the own party is in this encounter; otherwise
        // the timer gets None.
        row.EcoTimer->Show(party->Party.get(),
                           isHere ? operation_->GetEncounter(prev_).GetBuildEffect() : EEcoEffect::None, toNextRound);
    }

    // ---- their fights ----

    void OperationEncounterInfoController::OnOperationPartyOther(const Ref<OperationParty>& p)
    {
        // A row may hold no party, and an event can come before the first Show.
        if (!p || !operation_)
            return;
        PartyRoot->SetActive(true);
        // The other party is put into a deep copy. Setting it on operation_ itself would replace
        // the player's own party, on which the buttons of the rows and the chat depend.
        const auto copy = Serialization::DeepClone(operation_);
        copy->Party = p;
        // Starts the log anew, so hits of the party seen before do not stay above those of this
        // one.
        LogText->Content = TextResource::ДоблестныеРыцариМолота;
        PartyGroup->Show(copy, true);
    }

    std::string OperationEncounterInfoController::Tell(const OperationFightHistoryMember& hit,
                                                       const OperationPartyMember& attacker,
                                                       const OperationPartyMember& defender)
    {
        const auto a = TextLocalExt::Name(attacker.Id), d = TextLocalExt::Name(defender.Id);
        const bool isDodged = hit.Attack == EOperationAttackState::Uklon;
        // Adds the losses only when there are any: a Count of 3 appends the number 3, the
        // defender's name and the given word.
        const auto withLosses = [&](std::string line, const std::string& what)
        { return hit.Count > 0 ? line + fmt::format(" {0} {1} {2}", hit.Count, d, what) : line; };
        // Tested before the attacker, so when both sides are builds the hit is told as
        // construction, and its Count as things finished, not killed.
        if (defender.IsBuild())
            return withLosses(isDodged ? Fill(TextResource::NN0ДелаетЧтоТоНеТоС1, a, d)
                                       : Fill(TextResource::NN0Строит1На2Ед, a, d, hit.CP),
                              TextResource::Достроено);
        // The names change places between these texts: the one for a dron begins with the
        // defender, the others with the attacker. The order of the values must match the
        // placeholders of each text.
        if (attacker.IsBuild())
            return withLosses(isDodged            ? fmt::format("{} {}", a, TextResource::УгрожающеБарахлит)
                              : defender.IsDron() ? Fill(TextResource::NN0Получает1СтроительныеТравмыОт2, d, hit.CP, a)
                                                  : Fill(TextResource::NN0Расходует1ЕдНаПостройку2, a, hit.CP, d),
                              TextResource::Погибает);
        const auto line = withLosses(isDodged ? Fill(TextResource::NN01ПромахиваетсяПо2, attacker.Count, a, d)
                                              : Fill(TextResource::NN01Наносит2Урона3, attacker.Count, a, hit.CP, d),
                                     TextResource::Погибает);
        // Only ordinary attacks reach this line, so the red of an enemy hit is not used for lines
        // about builds.
        return hit.IsEnemy ? StringExtensions::InColor(line, "f00") : line;
    }

    void OperationEncounterInfoController::AppendToLog(const std::string& line)
    {
        constexpr float rim = 20;

        LogText->Content += line;
        auto& area = LogText->Area();
        // The preferred height depends on the text and the width, so it is taken after the line is
        // added and before the scroll target is worked out.
        area.SetHeight(LogText->PreferredSize(area.Width()).Y);
        const auto* window = area.GetObject().Parent()->GetComponent<Rectangle>();
        // With a text 500 high in a window of 300 the area moves to 220, which leaves a rim of 20
        // under the last line. A text of 100 would give -180, so the bound holds it at -20, with
        // the rim above the first line.
        Tweens::Move(area, EAxis::Y, std::max(-rim, area.Height() + rim - window->Height()), 1); // the newest are seen
    }

    // ---- the chat ----

    std::string OperationEncounterInfoController::GetChatId() const
    {
        // Needs operation_ to be set. It uses prev_ alone, which for a point is the point itself.
        return operation_->GetChatId(prev_);
    }

    void OperationEncounterInfoController::OpenChat()
    {
        Chat->ChatType = EMessageType::Encounter;
        ShowChat(true);
        // Title is shared by the whole class, not kept by this chat, so it is set at each opening.
        ChatSendController::Title = TextLocalExt::Name(operation_->GetEncounter(prev_).Id);
        // The chat is addressed by the id of the point, passed where a user is expected.
        Chat->SetUser(GetChatId());
    }

    void OperationEncounterInfoController::ShowChat(bool isShown)
    {
        ChatGround->SetActive(isShown);
        Chat->SetActive(isShown);
    }

    void OperationEncounterInfoController::ShowChatMessages()
    {
        // The event for unread messages can arrive before the first Show, when no chat id can be
        // made yet.
        if (operation_)
            ChatInformer->Show(ChatSaver::I().UnreadCount(GetChatId()));
    }
}
