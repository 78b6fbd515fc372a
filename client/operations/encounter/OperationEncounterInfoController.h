/*
 * Declares the window that the map opens for a point, and that can also show the way between two
 * points. One of the two Show methods has to run first, since the operation and the ends they
 * store are what the rows, the chat and the party view work from. The lists of parties arrive
 * later through OnOperationParties, so the window is at first shown without rows.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct ChatMessage;
    struct OperationFightHistoryMember;
    struct OperationParty;
    struct OperationPartyMember;
    struct OperationPath;
    struct PartyUserResult;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct ChatSendController;
    struct EventInformerController;
    struct OperationEncounterImageController;
    struct OperationItemsController;
    struct OperationPartyGroupController;
    struct PartyUserController;

    // An encounter of an operation, or the way between two, with the parties that are there, their fights and their
    // chat.
    struct OperationEncounterInfoController : Component
    {
        Required<OperationEncounterImageController> Encounter;
        Required<OperationItemsController> Trofeys;
        Required<Object> PartyRoot;
        Required<OperationPartyGroupController> PartyGroup;
        Required<Object> EncounterFrom;
        Required<Image> EncounterFromImage;
        // Names the start of a way, but for a point it carries the total cost of the loot.
        Required<Text> EncounterFromTitle;
        Required<Image> FonImage;
        Required<Button> CloseButton, BackFonButton, ChatCloseButton, PartyCloseButton, ChatButton;
        // Grows with each hit; its area is made higher and scrolled to match.
        Required<Text> LogText;
        Required<ChatSendController> Chat;
        Required<Object> ChatGround;
        Required<EventInformerController> ChatInformer;
        Required<Object> UsersRoot;
        Required<PartyUserController> UsersPrefab;
        // Rows are matched to parties_ on each redraw and hidden when another point or way is
        // opened.
        PoolInstancer<Ref<PartyUserResult>, PartyUserController> Users;

        FIELDS_AFTER(Component, Encounter, Trofeys, PartyRoot, PartyGroup, EncounterFrom, EncounterFromImage,
                     EncounterFromTitle, FonImage, CloseButton, BackFonButton, ChatCloseButton, PartyCloseButton,
                     ChatButton, LogText, Chat, ChatGround, ChatInformer, UsersRoot, UsersPrefab)

        void Show(const Ref<PlayerOperation>& operation, int pos);
        void Show(const Ref<PlayerOperation>& operation, const OperationPath& path);
        void ShowOperationParties();
        void OnOperationParties(const std::vector<Ref<PartyUserResult>>& parties);
        // Called for the server's event and also directly by a click on a row; a null party is
        // ignored.
        void OnOperationPartyOther(const Ref<OperationParty>& p);
        void ShowChatMessages();
        std::string GetChatId() const;
        // Resets the window for a point (true) or a way (false); it does not set the operation or
        // the ends.
        void ShowEnc(bool enc);

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;
        void OnFrame() override;

        // A line of the log of a fight.
        static std::string Tell(const OperationFightHistoryMember& hit, const OperationPartyMember& attacker,
                                const OperationPartyMember& defender);

    private:
        void ShowParty(PartyUserController& row, const Ref<PartyUserResult>& party, float allResults);
        void OpenChat();
        void ShowChat(bool isShown);
        void AppendToLog(const std::string& line);

        // Empty until the first Show, which is why the handlers that can run earlier test it.
        Ref<PlayerOperation> operation_;
        // The last list received, kept so that the rows can be redrawn without a new request.
        std::vector<Ref<PartyUserResult>> parties_;
        int prev_ = 0, next_ = 0; // the point, or the ends of the way
        // Spaces out the redraws of the rows that OnFrame makes.
        FrameSkiper refresh_{5};
    };
}
