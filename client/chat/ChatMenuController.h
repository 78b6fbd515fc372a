#pragma once

#include <functional>
#include <optional>

#include "base/Ref.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/people/EMessageType.h"
#include "common/protocol/people/ERatingOrder.h"
#include "platform/interface/Button.h"
#include "platform/time/Tween.h"

namespace Trelvane::Common
{
    enum class EFriendCommand : int;
    struct Character;
    struct ChatUserResult;
    struct UserCharacter;
}

namespace Trelvane::Client
{
    struct ChatController;
    struct ChatSendController;
    struct ChatUserItemController;
    struct HeroNameController;
    struct HeroUIController;
    struct LevelupTakeController;
    struct OverviewController;

    // What the player can do with somebody of a list: the buttons beside his row, and behind them the wide part of the
    // chat panel, which shows the talk with him, or his hero.
    struct ChatMenuController : Component
    {
        using Action = std::function<void()>;

        // What the wide part shows, or is about to show.
        enum class EState
        {
            None,
            Chat,
            Armor,
            Profile,
            Stats,
            Levelup
        };

        Required<Object> CenterOverviewPlace, LeftOverviewPlace; // where copies of the next two go
        Required<HeroUIController> CenterOverviewPrefab;
        Required<OverviewController> LeftOverviewForChatPrefab;
        Required<LevelupTakeController> LevelupPrefab;
        Required<Object> WaitLodingAnimation; // while a hero is fetched
        Required<ChatSendController> Chat;
        Required<Rectangle> BackImage;
        Required<Button> ButtonFriendAdd, ButtonFriendRemove, ButtonAddFavorite, ButtonRemoveFavorite, ButtonChat,
            ButtonJumpToTerra, ButtonInviteToBrigada, ButtonGift, ButtonAcceptFrend, ButtonCancelFrend, ButtonOpenArmor;

        FIELDS_AFTER(Component, CenterOverviewPlace, LeftOverviewPlace, CenterOverviewPrefab, LeftOverviewForChatPrefab,
                     LevelupPrefab, WaitLodingAnimation, Chat, BackImage, ButtonFriendAdd, ButtonFriendRemove,
                     ButtonAddFavorite, ButtonRemoveFavorite, ButtonChat, ButtonJumpToTerra, ButtonInviteToBrigada,
                     ButtonGift, ButtonAcceptFrend, ButtonCancelFrend, ButtonOpenArmor)
        OPERATIONS(&ChatMenuController::CloseView)

        EState State = EState::None;
        ERatingOrder SelectedGroup = ERatingOrder::None; // of the list that was asked for last
        Link<ChatUserItemController> SelectedItem;
        Link<HeroUIController> CenterOverviewInstance;
        Link<OverviewController> LeftOverviewForChatInstance;
        Link<LevelupTakeController> LevelupInstance;
        std::string currentChat; // opened last by its id

        static ChatMenuController* I(); // without one it says so in the log
        static bool Exists() { return i_; }

        void Init(ChatController& panel);

        // ---- the selected row ----

        void SelectItem(ChatUserItemController& item); // a second time: no longer
        void ShowHideButtons();
        void SwichButtons(ERatingOrder o, const ChatUserResult& u);

        // ---- the wide part ----

        bool ChatActive() const;
        void Show(EState state);
        void ShowNull() { Show(EState::None); }
        void ShowArmor() { Show(EState::Armor); }
        void ShowProfile() { Show(EState::Profile); }
        void ShowStat() { Show(EState::Stats); }
        void ShowArmorForce(const Action& d);
        void ShowSpeaker(const std::string& id); // the hero of who has said something; behind him waits their talk
        void OnGetUserCharacter(const Ref<Character>& character);
        void OnGetUserCharacter(const UserCharacter& other);
        static void ShowLeftOverview(bool show);
        void SetActiveOverviews(bool active);
        bool TryShowLevelup();

        void OpenChat();
        void CloseChat();
        void CloseMenu() { SetActive(false); }
        void ClearPrefabPlace();
        void DeactivationPrefabPlace() { State = EState::None; }
        void CloseView(); // back to the list, or to the talk

        // ---- buttons ----

        void OnChatButtonClick(const std::string& user, EMessageType ctype); // opens that chat
        void OnChatButtonClick();                                            // with the selected player
        void OpenArmorButtonClick();

        void OnWake() override;
        void OnEnable() override;
        void OnLateFrame() override;

    private:
        void Clear();
        void BindButtons();
        void SendUserAct(EFriendCommand command, ERatingOrder list, Button* button);
        bool HasTrofey() const; // enough for a gift
        void OnNoHero();        // the one who was asked for has none
        void ShowTalk();
        void ShowCenterOverview(const Ref<Character>& c);
        void ShowLeftOverview(const Ref<Character>& c);
        HeroNameController* NamePlate() const; // of the hero in sight
        void StandBeside(const ChatUserItemController& row);
        void FadeButtons(float to);

        // What the player reads when something was done that no list shows, or refused.
        struct Notice
        {
            OperationCode Of;
            const char *Done, *Refused;
        };

        static inline Link<ChatMenuController> i_;

        Link<ChatController> panel_;
        bool hasTalkBehind_ = false; // the hero came from a message
        Tween fading_;
        std::optional<Notice> notice_; // of the last such request
    };
}
