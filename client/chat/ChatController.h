#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "client/chat/EventInformerController.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Toggle.h"

namespace Trelvane::Common
{
    struct UserCharacter;
}

namespace Trelvane::Client
{
    enum class ChatSectionE : int;

    struct CalcResult2;
    struct ChatContent;
    struct ChatMenuController;
    struct ChatPageController;
    struct ChatUserItemController;
    struct ParamPanel2;
    struct Person;

    ENUM(EBackState, int, Open, Close) // of the back: wide or narrow

    // Whose values are written beside the combat log.
    ENUM(ECastProfileOwner, int, None, Player, MainTarget, Target, MainAlly)

    // The panel that slides in from the left edge, over the world and in the lobby. Its strip holds the lists of
    // players and chats; behind it the back widens for a talk or a hero.
    struct ChatController : Component
    {
        using Action = std::function<void()>;

        static constexpr int ChatBackWidth = 410; // of the strip
        static constexpr int MostLogRows = 99;

        Required<Object> MainContent;
        Required<Rectangle> MainContRectTransform;
        Required<Rectangle> BackImage;
        Required<Button> CloseButton;
        Link<Text> PirmidaTitle;
        Link<Button> MailButton; // not in the lobby
        Required<ChatContent> Personage, Chat;
        Link<ChatContent> People, Objects, Reports;
        Required<Object> MainChat, Friends, Logs; // what the first three toggles show
        Required<ChatPageController> LogsPage;
        Required<ChatMenuController> ChatMenu;
        Required<Button> PersonagesBtn, ChatsBtn;
        Required<Toggle> HideSystemMessagesTogle, ChatToggle, FriendsToggle, SettingsToggle, LogsToggle;
        Required<Rectangle> FiltersTransform;
        Required<Text> MessageTextPrefab; // a row of the combat log
        Required<ScrollView> LogsScroll;
        Required<Rectangle> LogsMainStatsSection, LogsCloseCombatSection, LogsRangeCombatSection, LogsDefenceSection,
            LogsTacticsSection, LogsLogSection;
        Required<ParamPanel2> PanelPrefab2;
        Required<Object> PrefabPlace; // of heroes and the choice of a new level
        Required<EventInformerController> informerController;
        Required<Object> Cover;  // under what the wide part shows: on an upright screen it lies over the strip
        Required<Object> Beyond; // its part at the right of the panel

        FIELDS_AFTER(Component, Cover, Beyond, MainContent, MainContRectTransform, BackImage, CloseButton, PirmidaTitle,
                     MailButton, Personage, Chat, People, Objects, Reports, MainChat, Friends, Logs, LogsPage, ChatMenu,
                     PersonagesBtn, ChatsBtn, HideSystemMessagesTogle, ChatToggle, FriendsToggle, SettingsToggle,
                     LogsToggle, FiltersTransform, MessageTextPrefab, LogsScroll, LogsMainStatsSection,
                     LogsCloseCombatSection, LogsRangeCombatSection, LogsDefenceSection, LogsTacticsSection,
                     LogsLogSection, PanelPrefab2, PrefabPlace, informerController)
        OPERATIONS(&ChatController::Show, &ChatController::SwitchFilters, &ChatController::ShowMail)

        static inline Link<ChatUserItemController> MainPlayer; // the player's own row, shared by all pages

        Event<> OnChatClose; // it has slid away
        bool ChatInLobby = false;
        bool IsShowAllStats = false; // empty rows of the parameters too
        std::vector<Link<ParamPanel2>> AllPanels;

        // ---- the panel ----

        void Show(); // with the talk that is open
        void ShowPublickChats();
        void ShowLogs();
        void ShowRatingFullScreen(); // wide, with the player's own hero
        void ShowChatForLobby();     // without what belongs to the world
        bool ChatDOKill();           // closes it, if it was open
        void KillTweens();
        void OnCloseButtonClick();
        void ShowMail(); // when the panel has slid away

        void ShowMainPanel(const Action& next = nullptr);
        void CloseMainPanel();
        void ShowChatPanel(const Action& next = nullptr); // widens the back
        void CloseChatPanel(const Action& next = nullptr);
        void CloseChatMenu();

        EBackState BackState() const { return backState_; }
        bool IsBackOpened() const { return backState_ == EBackState::Open; }
        bool IsLogOpened() const { return GetObject().IsActiveSelf() && Logs->IsActiveSelf(); }

        void HideBack(bool b);
        void ShowHideFilters(bool show, float duration);
        void SwitchFilters() { ShowHideFilters(!isFilterShowed_, 0.25F); }
        EventInformerController& CreateInformer(Object& t, EEventInformer informer);

        // ---- the combat log (ChatControllerLogs.cpp) ----

        void AddCombatLogItem(const Ref<CalcResult2>& calcResult);
        void InitParamPanelInfo();
        void ShowParamPanelInfo();
        void InitAllParams(Person* person, ECastProfileOwner owner);
        void ClearAllyValues();
        void ClearEnemyValues();

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;
        void OnLateFrame() override;
        void OnDisable() override;
        void OnDestroy() override;

    private:
        void BindToggles();
        void ClearBack();
        void UncoverLists();
        void OpenCloseSettings(bool b);
        void LogsOn();
        void SwitchSection(ChatContent& section, Button& button);
        void ForceOpenWhiteButton(ChatContent& g, Button& button);
        Routine CreateSections();
        float GetWideWidth() const; // of the back, beside what stays free
        void Trace(const char* what) const;
        Rectangle& SectionRoot(ChatSectionE section);
        void ClearValues(Required<Text> ParamPanel2::* value, bool& isCleared);

        static inline bool whiteBtnsIsOpen = false; // a section is open: only its button is seen
        static inline const Statics resets_{Statics::EScope::Run, whiteBtnsIsOpen};

        std::vector<ChatContent*> sections_;
        std::vector<Button*> chatbuttons_;
        std::vector<Toggle*> toggles_;
        EBackState backState_ = EBackState::Close;
        bool isClosing_ = false;
        bool isFilterShowed_ = false;
        bool allyPanelsCleared_ = false, enemyPanelsCleared_ = false;
        FrameSkiper fs_{0.5F};
    };
}
