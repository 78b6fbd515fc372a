/*
 * Runs the sliding chat panel with its tabs for chat, friends, logs and settings, and the back
 * that widens beside the lists for a talk, a hero or a report. Opening goes in two stages, first
 * the slide and then the widening, and closing goes the other way; each stage starts the next from
 * the end of its tween. isClosing_ and backState_ tell the stages apart, so that a tap in the
 * middle can turn the movement round. The tabs work as a group of which one stays on, and the
 * buttons of the sections fold and unfold the lists.
 */
#include "client/chat/ChatController.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/params/ParamPanel.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/mail/MailUIController.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/chat/pages/ChatButtonExt.h"
#include "client/chat/pages/ChatContent.h"
#include "client/chat/pages/ChatPageController.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/chat/reports/Report.h"
#include "client/chat/reports/ReprtsPanelMain.h"
#include "client/core/Dock.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/wargear/WarGearController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/options/OptionsController.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/UserCharacter.h"
#include "common/util/Saver.h"

namespace Trelvane::Client
{
    RECORDS(ChatController)

    namespace
    {
        constexpr float SlideTime = 0.25F, WidenTime = 1;
        constexpr float Beside = 195; // stays free at the right of the wide back
        constexpr float ContentHeight = 916;

        void HideReport()
        {
            if (Report::reprtsPanel)
                Report::reprtsPanel->Hide();
        }

        // The ends of the tweens pass their follow-up through here, so an empty Action is allowed
        // everywhere.
        void Call(const ChatController::Action& next)
        {
            if (next)
                next();
        }
    }

    void ChatController::OnWake()
    {
        auto& own = *GetComponent<Rectangle>();
        // The panel starts a full width to the left, the same place to which CloseMainPanel slides
        // it. ShowMainPanel brings it to 0.
        own.SetPosition({-ChatBackWidth, own.Position().Y});
        CloseButton->OnClick.Add(this, &ChatController::OnCloseButtonClick);
        toggles_ = {ChatToggle, FriendsToggle, LogsToggle, SettingsToggle};
        // Buttons and sections are paired by index here and in the loops below, so both lists need
        // the same order and length.
        chatbuttons_ = {PersonagesBtn, ChatsBtn};
        sections_ = {Personage, Chat};
        BindToggles();
        ChatMenu->Init(*this);
        for (size_t i = 0; i < sections_.size(); ++i)
            chatbuttons_[i]->OnClick.Add(this, [this, i] { SwitchSection(*sections_[i], *chatbuttons_[i]); });
        // A duration of 0 puts the filters away without a visible slide.
        ShowHideFilters(false, 0);
        CreateInformer(ChatsBtn->GetObject(), EEventInformer::ChatCommunication);
        Dock::I->Run(CreateSections());
        const auto showTitle = [this]
        {
            if (PirmidaTitle)
                PirmidaTitle->Content = LocalText::Get("ChatFirstMembers");
        };
        // The title is set once now and again at each change of language.
        showTitle();
        PlayerOptionsExt::OnLanguage.Add(this, showTitle);
    }

    // One a frame.
    Routine ChatController::CreateSections()
    {
        // The routine runs over several frames, so a section is held by a Link and tested after
        // the wait, not before it.
        for (const auto& section : std::vector<Link<ChatContent>>(sections_.begin(), sections_.end()))
        {
            co_await NextFrame();
            if (section)
                section->Create();
        }
    }

    void ChatController::OnEnable()
    {
        Listen(CombatLogic2::OnCalcResult, &ChatController::AddCombatLogItem);
        Listen(ServerController::Game->OnGetUserCharacter,
               [this](const UserCharacter& c) { ChatMenu->OnGetUserCharacter(c); });
    }

    void ChatController::OnDisable()
    {
        // A window may have come beside it, above all that of a defeat: the world rests until that is closed.
        const auto* window = UIPlayController::I ? UIPlayController::I->CurrentUI() : nullptr;
        if (UIController::I && UIController::I->ActiveUI() == EScreen::OuterUI && !(window && window->IsActive()))
            UIController::I->SetStatus(PlayerLinks::IsBattle ? ESubScreen::OuterBattle : ESubScreen::OuterNormal);
    }

    void ChatController::OnDestroy()
    {
        if (Saver::I)
            ChatSaver::I().SaveUnreadCount();
    }

    void ChatController::OnFrame()
    {
        // The height is written only if it is off by more than 0.01, so rounding noise doesn't set
        // it anew each frame.
        if (std::abs(MainContRectTransform->Height() - ContentHeight) > 0.01F)
            MainContRectTransform->SetHeight(ContentHeight);
        if (!ChatInLobby && LogsToggle->IsOn() && fs_.Frame())
            ShowParamPanelInfo();
        // A running tween is left alone, since setting the width here would fight with it.
        if (IsBackOpened() && !Tweens::IsMoving(*BackImage)) // the screen may have another shape by now
            BackImage->SetWidth(GetWideWidth());
        const bool isTalking = ChatMenu->ChatActive();
        for (auto* toggle : toggles_)
        {
            constexpr float dim = 0.35F;
            // The tabs stay visible in a battle, but can't be tapped, and their icons are dimmed
            // to match.
            toggle->SetInteractable(!PlayerLinks::IsBattle);
            toggle->GetObject().Child("Icon")->GetComponent<Image>()->SetAlpha(PlayerLinks::IsBattle ? dim : 1);
        }
        // The settings need the wide back for themselves, so their tab is offered only while that
        // is open and no talk lies on it. The tab for system messages appears in a talk instead.
        SettingsToggle->SetActive(!ChatInLobby && IsBackOpened() && !isTalking);
        HideSystemMessagesTogle->SetActive(isTalking);
    }

    // The lists and the land are seen until the back is wide. Only a report is there at once.
    void ChatController::OnLateFrame()
    {
        const bool hasReport = Report::reprtsPanel && Report::reprtsPanel->IsOpen();
        Cover->SetActive(IsBackOpened() || hasReport);
        Beyond->SetActive(IsBackOpened());
    }

    void ChatController::Trace(const char* what) const
    {
        Log::Info(fmt::format("ChatController {0}  {1}  {2}", what, NameOf(backState_), IsBackOpened()));
    }

    // ---- sliding ----

    void ChatController::KillTweens()
    {
        Tweens::Kill(*GetComponent<Rectangle>());
    }

    void ChatController::ShowMainPanel(const Action& next)
    {
        // This also calls off a closing under way: the callback in CloseChatMenu tests the flag
        // and then doesn't slide the panel out.
        isClosing_ = false;
        SetActive(true);
        Tweens::Move(*GetComponent<Rectangle>(), EAxis::X, 0, SlideTime).OnDone(this, [next] { Call(next); });
    }

    void ChatController::CloseMainPanel()
    {
        Tweens::Move(*GetComponent<Rectangle>(), EAxis::X, -ChatBackWidth, SlideTime)
            .OnDone(this,
                    [this]
                    {
                        // Flag and activity change in the same callback, so whoever waits for the
                        // flag, as ShowMail does, finds the panel already inactive.
                        isClosing_ = false;
                        // The next opening starts at the chat. This comes before the panel is
                        // switched off, and the handlers of the tabs hide the page that was on.
                        ChatToggle->SetOn(true);
                        SetActive(false);
                        OnChatClose();
                        if (UIPlayController::I)
                            UIPlayController::I->AfterChatHide();
                    });
    }

    float ChatController::GetWideWidth() const
    {
        // In a parent 1920 wide the back becomes 1725 wide.
        return GetObject().Parent()->GetComponent<Rectangle>()->Width() - Beside;
    }

    // Widens the back and then runs the follow-up. IsBackOpened is asked each frame by OnFrame and
    // OnLateFrame, so what depends on the wide back waits for the end of the tween.
    void ChatController::ShowChatPanel(const Action& next)
    {
        Trace("ShowChatPanel");
        isClosing_ = false;
        Tweens::Kill(*BackImage); // it may be on its way back
        UIController::I->SetStatusFast(ESubScreen::OuterOpeningChat);
        Tweens::Resize(*BackImage, EAxis::X, GetWideWidth(), WidenTime)
            .OnDone(this,
                    [this, next]
                    {
                        // The follow-up fills the back before the state becomes Open, so the
                        // content is in place when the cover comes up.
                        Call(next);
                        UIController::I->SetStatus(ESubScreen::OuterChatOpen);
                        backState_ = EBackState::Open;
                    });
    }

    void ChatController::CloseChatPanel(const Action& next)
    {
        if (isClosing_ && !next) // it narrows already, and all of the panel goes then
            return;
        // A call with a follow-up gets past the test above even while the panel is closing: it
        // drops the old tween and narrows from the present width.
        Tweens::Kill(*BackImage);
        backState_ = EBackState::Close; // from now on: what is opened meanwhile has to widen it again
        Tweens::Resize(*BackImage, EAxis::X, ChatBackWidth, WidenTime).OnDone(this, [next] { Call(next); });
    }

    // ---- opening ----

    void ChatController::Show()
    {
        // The panel slides in first, and the back widens only if a talk was left active. The talk
        // itself is opened when there is room for it.
        ShowMainPanel(
            [this]
            {
                if (ChatMenu->ChatActive())
                    ShowChatPanel([this] { ChatMenu->OpenChat(); });
            });
        AudioCollection::UiBlue_panel2();
    }

    void ChatController::ShowPublickChats()
    {
        // The back is declared closed at once, without a tween, as this is a fresh start at the
        // lists.
        backState_ = EBackState::Close;
        PrefabPlace->SetActive(false);
        Trace("ShowPublickChats");
        ShowMainPanel();
        // The tabs are set silently, so none of their handlers run. That is why the pages are
        // switched by hand below.
        for (auto* toggle : toggles_)
            toggle->SetSilently(toggle == ChatToggle.Get());
        Friends->SetActive(false);
        Logs->SetActive(false);
        MainChat->SetActive(true);
        ForceOpenWhiteButton(*Chat, *ChatsBtn);
    }

    void ChatController::ShowLogs()
    {
        Trace("ShowLogs");
        // With the panel in view, the back narrows before the logs are shown; otherwise the slide
        // begins directly. Either way LogsOn runs after the slide has ended.
        const auto show = [this] { ShowMainPanel([this] { LogsOn(); }); };
        if (IsActive())
            CloseChatPanel(show);
        else
            show();
    }

    void ChatController::LogsOn()
    {
        LogsToggle->SetOn(true);
        LogsPage->OpenClose(true); // the toggle may have been on
    }

    void ChatController::ShowRatingFullScreen()
    {
        SetActive(true);
        AudioCollection::UiOpenChat2();
        FriendsToggle->SetOn(true); // first: on an upright screen a tab ends what lies over the lists
        ShowMainPanel(
            [this]
            {
                ShowChatPanel(
                    [this]
                    {
                        // The armour page is opened even if there is no MainPlayer to select.
                        if (MainPlayer)
                            ChatMenu->SelectItem(*MainPlayer);
                        ChatMenu->ShowArmor();
                    });
            });
    }

    void ChatController::ShowChatForLobby()
    {
        // This comes first, while the pages still have their content. The flag set next keeps
        // OnFrame from filling the logs and from bringing back the settings tab.
        ShowPublickChats();
        ChatInLobby = true;
        for (auto* toggle : toggles_)
        {
            toggle->SetActive(false);
            // The pages of the logs and friends are emptied below, so no tab may act on them any
            // more.
            toggle->OnChange.Clear();
        }
        // The namespace is named because the member Show would hide the free function here.
        Client::Show(MailButton, false);
        Logs->DestroyChildren();
        Friends->DestroyChildren();
    }

    // ---- closing ----

    bool ChatController::ChatDOKill()
    {
        KillTweens();
        if (!IsActive() || !IsEnabled() || isClosing_)
        {
            if (UIPlayController::I && UIPlayController::I->PlayerBar)
                Tweens::Kill(*UIPlayController::I->PlayerBar);
            return false;
        }
        OnCloseButtonClick();
        // The content of the back goes at once and doesn't wait for the narrowing.
        PrefabPlace->SetActive(false);
        return true;
    }

    void ChatController::OnCloseButtonClick()
    {
        if (SettingsToggle->IsOn()) // the lists are back in their place; one that he reads stays until it has gone
            ChatToggle->SetOn(true);
        if (WarGearController::I && WarGearController::I->IsActive())
            WarGearController::I->HideWargear();
        AudioCollection::UiBlue_panel2();
        CloseChatMenu();
    }

    void ChatController::ShowMail()
    {
        OnCloseButtonClick();
        // The panel changes the page when it is gone.
        Dock::DoWaitUntil(
            this, [this] { return !isClosing_; },
            [this]
            {
                // The wait also ends if the panel was opened again meanwhile, as that clears
                // isClosing_ too. It is active then, and the mail stays away.
                if (!IsActive() && UIPlayController::I)
                    UIPlayController::I->ShowWindow(ESubScreen::OuterReport, UIObjects::Mail()->GetObject());
            });
    }

    void ChatController::CloseChatMenu()
    {
        // It takes its time: with each impatient tap that would begin anew.
        if (isClosing_ && (Tweens::IsMoving(*BackImage) || Tweens::IsMoving(*GetComponent<Rectangle>())))
            return;
        KillTweens(); // it may be on its way in, to be widened then
        ClearBack();
        // Set before either tween starts, since the callback below goes on only while it holds.
        isClosing_ = true;
        // The width decides and not backState_, because a back stopped halfway through widening is
        // not Open yet but still has to narrow. That takes a second, and the slide another
        // quarter; a back within 1 of its narrow width goes straight to the slide.
        if (BackImage->Width() > ChatBackWidth + 1)
            CloseChatPanel(
                [this]
                {
                    if (isClosing_) // else it was opened again meanwhile
                        CloseMainPanel();
                });
        else
            CloseMainPanel();
        ChatMenu->CloseMenu();
    }

    // ---- toggles and sections ----

    void ChatController::BindToggles()
    {
        // Makes the toggles act as a group. With the chat on, a tap on friends shows the friends,
        // closes the menu and switches the chat off; that runs this handler again for the chat,
        // which finds friends on and just hides its page.
        const auto bind = [this](Toggle& toggle, bool hasSound, std::function<void(bool)> action)
        {
            const auto change = [this, &toggle, action](bool isOn)
            {
                const auto isOther = [&](const auto* other) { return other != &toggle && other->IsOn(); };
                const auto other = std::ranges::find_if(toggles_, isOther);
                if (!isOn && other == toggles_.end())
                {
                    // Set silently, so the handler is not entered again and the page stays as it
                    // is.
                    toggle.SetSilently(true); // a second tap: one of them is always on
                    return UncoverLists();
                }
                action(isOn);
                if (isOn)
                    ChatMenu->CloseMenu(); // whom it was for is not seen any more
                // The other one is switched off last, when this one is on already. In the opposite
                // order it would find no toggle on and switch itself back.
                if (isOn && other != toggles_.end())
                    (*other)->SetOn(false);
                if (isOn)
                    UncoverLists();
            };
            if (hasSound)
                SceneComponentsExt::AddListener(toggle, change);
            else
                toggle.OnChange.Add(this, change);
        };
        bind(*SettingsToggle, false, [this](bool isOn) { OpenCloseSettings(isOn); });
        bind(*ChatToggle, true, [this](bool isOn) { MainChat->SetActive(isOn); });
        bind(*FriendsToggle, true, [this](bool isOn) { Friends->SetActive(isOn); });
        bind(*LogsToggle, true,
             [this](bool isOn)
             {
                 Logs->SetActive(isOn);
                 // A report is opened from the logs and doesn't outlive their page.
                 if (!isOn)
                     return HideReport();
                 InitParamPanelInfo();
                 LogsPage->OpenClose(true);
             });
        SceneComponentsExt::AddListener(*HideSystemMessagesTogle,
                                        [this](bool isOn) { ChatMenu->Chat->SetHideSystemMessages(isOn); });
    }

    // Empties the back but leaves its width and backState_ alone, so the callers narrow it
    // afterwards where needed.
    void ChatController::ClearBack()
    {
        Tweens::Kill(*BackImage);
        ChatMenu->State = ChatMenuController::EState::None;
        ChatMenu->ClearPrefabPlace();
        HideReport();
    }

    // On an upright screen a hero, a talk or a report lies over them, or is about to.
    void ChatController::UncoverLists()
    {
        // A back that is still widening counts too, although its state is not Open yet.
        const bool isWide = IsBackOpened() || Tweens::IsMoving(*BackImage);
        // On a horizontal screen the lists have their own room beside the back. The settings lie
        // in the back themselves and would be narrowed away.
        if (UIPlayController::IsHorisontal || !isWide || isClosing_ || SettingsToggle->IsOn())
            return;
        ClearBack();
        CloseChatPanel();
    }

    void ChatController::OpenCloseSettings(bool b)
    {
        // The settings take the place of both the lists and the content of the back, and closing
        // them brings both back.
        MainContent->SetActive(!b);
        HideBack(b);
        UIObjects::Options(BackImage->GetObject())->SetActive(b);
        if (!b)
            return;
        // Opening the settings ends the talk and the menu. Closing them doesn't start these again.
        ChatMenu->CloseChat();
        ChatMenu->CloseMenu();
    }

    void ChatController::HideBack(bool b)
    {
        PrefabPlace->SetActive(!b);
    }

    // Folds and unfolds the sections, with whiteBtnsIsOpen telling whether one is unfolded. If
    // none is, a tap leaves only this button and shows its section; the next tap hides the section
    // and brings all the buttons back.
    void ChatController::SwitchSection(ChatContent& section, Button& button)
    {
        for (size_t i = 0; i < sections_.size(); ++i)
        {
            sections_[i]->SetActive(false);
            // The flag still has its value from before the tap here, and is turned over only after
            // the loop and the test below.
            chatbuttons_[i]->SetActive(whiteBtnsIsOpen || chatbuttons_[i] == &button);
        }
        if (!whiteBtnsIsOpen)
            section.SetActive(true);
        ChatMenu->CloseMenu();
        AudioCollection::UiOpenList();
        whiteBtnsIsOpen = !whiteBtnsIsOpen;
        ChatButtonExt::Rotate(button, whiteBtnsIsOpen);
    }

    // Ends with this section unfolded whatever the flag was before, where SwitchSection would fold
    // it on every second call. It makes no sound and leaves the menu alone.
    void ChatController::ForceOpenWhiteButton(ChatContent& g, Button& button)
    {
        for (size_t i = 0; i < sections_.size(); ++i)
        {
            chatbuttons_[i]->SetActive(false);
            sections_[i]->SetActive(false);
        }
        button.SetActive(true);
        g.SetActive(true);
        whiteBtnsIsOpen = true;
        ChatButtonExt::Rotate(button, true);
    }

    void ChatController::ShowHideFilters(bool show, float duration)
    {
        isFilterShowed_ = show;
        // Shown and hidden places lie half a height to either side of 0: filters 80 high move
        // between 40, hidden, and -40, shown. The height is read at each call, so a changed layout
        // is followed.
        const float half = FiltersTransform->Height() / 2;
        Tweens::Move(*FiltersTransform, EAxis::Y, show ? -half : half, duration);
    }

    EventInformerController& ChatController::CreateInformer(Object& t, EEventInformer informer)
    {
        auto& badge = *Clone(informerController, {.Parent = &t, .IsInactive = true});
        badge.Type = informer; // before it wakes up and joins the events of its kind
        badge.SetActive(true);
        return badge;
    }
}
