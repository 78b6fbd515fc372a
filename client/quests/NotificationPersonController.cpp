/*
 * Queues spoken lines and says them one at a time on a banner. ShowNotification appends the texts
 * of a step to NotifQueue, and a poll through Dock calls ShowNext until the queue is empty.
 * ShowNext hands the first line that has room to Show, which places, fills and plays the banner.
 * The routine Hide, begun by Show as a time limit or by a tap through HideStart, ends in Close,
 * and the hidden banner is free for the next line. PutOff instead returns the current line to the
 * front of the queue.
 */
#include "client/quests/NotificationPersonController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/Attention.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "platform/interface/Interface.h"

namespace Trelvane::Client
{
    RECORDS(NotificationPersonController)

    void NotificationPersonController::OnWake()
    {
        CloseButton->OnClick.Add(this, [this] { HideStart(0); });
        GameEvents::OnScreenChange.Add(this,
                                       [this](ESubScreen, EScreen)
                                       {
                                           if (IsActive() && current_.InUI && UIController::IsInGame())
                                               TakePlace(); // what he says on a page outlives it
                                       });
        // Hidden from the start, since ShowNext takes an active banner for one that is still
        // speaking and would show nothing.
        SetActive(false);
    }

    void NotificationPersonController::OnEnable()
    {
        TutorialHelper::Opened(*this);
    }

    void NotificationPersonController::OnDisable()
    {
        TutorialHelper::Closed(*this);
        // Hiding by Close or by PutOff gives the desk back. The link is cleared first, so the next
        // TakePlace finds no old desk to return a second time.
        if (const auto desk = std::exchange(desk_, nullptr))
            desk->TakeDeskBack();
    }

    void NotificationPersonController::ShowNotification(ETutorialExpress s, bool inUi, EMob from)
    {
        const auto& texts = TextLocalExt::GetAllReplicas(s);
        if (texts.empty())
            return Log::Error("Replicas == null " + NameOf(s));
        // Read before the push: afterwards the queue is never empty and no poll would start. If
        // lines were waiting already, their poll takes the new ones too. Three texts become three
        // lines with Index 0, 1 and 2, by which Show later picks the speech.
        const bool isPolled = !NotifQueue.empty();
        for (int i = 0; i < std::ssize(texts); ++i)
            NotifQueue.push_back({from, s, texts[static_cast<size_t>(i)], inUi, i});
        if (!isPolled) // the hub goes on while the banner is hidden
            Dock::DoWhen(this, [this] { return ShowNext(); });
    }

    void NotificationPersonController::MakeRoom()
    {
        // A hidden banner is left alone because current_ then still holds a line that was already
        // said or put back.
        if (GetObject().IsActiveSelf() && !HasRoom(current_))
            PutOff();
    }

    void NotificationPersonController::PutOff()
    {
        const bool isPolled = !NotifQueue.empty();
        // In front, so the interrupted line comes before the later ones of its step. It is shown
        // again from the beginning with its full time, and unlike Close this does not report it as
        // said.
        NotifQueue.push_front(current_);
        SetActive(false);
        UIController::I->Leave(*this);
        if (!isPolled)
            Dock::DoWhen(this, [this] { return ShowNext(); });
    }

    void NotificationPersonController::Drop(ETutorialExpress step)
    {
        // Waiting lines vanish silently. One that is being said leaves through HideStart and is
        // still reported by Close.
        std::erase_if(NotifQueue, [step](const Notif& line) { return line.Replica == step; });
        if (IsActive() && current_.Replica == step)
            HideStart(0);
    }

    bool NotificationPersonController::IsHeard() const
    {
        return std::ranges::any_of(NotifQueue, &HasRoom);
    }

    bool NotificationPersonController::HasRoom(const Notif& line)
    {
        return Attention::MayCome(line.InUI ? EGuest::CaptainOnPages : EGuest::Captain);
    }

    bool NotificationPersonController::ShowNext()
    {
        // True ends the poll. While a line is shown, the poll goes on just as long as others wait
        // behind it.
        if (NotifQueue.empty() || GetObject().IsActiveSelf() || !UIController::I)
            return NotifQueue.empty();
        // Not simply the front: a world line without room does not hold up a page line behind it.
        // Lines of one step share InUI, so they keep their order.
        if (const auto next = std::ranges::find_if(NotifQueue, &HasRoom); next != NotifQueue.end())
        {
            // A copy, because erasing destroys the element the iterator points to.
            const auto line = *next;
            NotifQueue.erase(next);
            Show(line);
        }
        return NotifQueue.empty();
    }

    // Pages have their titles and tabs where he speaks in the world, and so has the open menu on an upright screen:
    // there he stands at the lower edge, and in the hero's menu at the advisor's desk.
    void NotificationPersonController::TakePlace()
    {
        constexpr float bottom = 0, top = 1; // edges of the screen
        constexpr float fromEdge = 24, belowTabs = 152, border = 24, besidePanels = 14;
        constexpr Vector2 wide{100, 14}, upright{0, 284}; // over the displays: below he would hide the hero
        constexpr Vector2 usual{960, 210}, flat{960, 150}, mostOfDesk{1300, 148};

        // Anchor and pivot share one edge, so the distance is counted from that edge into the
        // screen. At the top it is negated: 284 becomes -284, while 24 at the bottom stays 24.
        const auto stand = [this](float edge, Vector2 size, Vector2 fromIt)
        {
            auto& place = *GetComponent<Rectangle>();
            place.SetAnchor({0.5F, edge});
            place.SetPivot({0.5F, edge});
            place.SetSize(size);
            place.SetPosition({fromIt.X, edge > 0 ? -fromIt.Y : fromIt.Y});
        };
        const bool isOnPage = current_.InUI && !UIController::IsInGame();
        // When he moves away from the desk without being hidden, OnDisable does not run, so the
        // desk is returned here.
        const auto before = desk_;
        desk_ = isOnPage && InnerUIController::I && InnerUIController::I->IsActive()
                    ? InnerUIController::I->Helper.Get()
                    : nullptr;
        if (before && !desk_)
            before->TakeDeskBack();
        if (desk_)
        {
            const float width = GetObject().Parent()->GetComponent<Rectangle>()->Width() - border * 2;
            // A parent 1400 wide leaves 1352, cut to 1300; one of 1000 gives 952.
            stand(top, {std::min(width, mostOfDesk.X), mostOfDesk.Y}, {0, belowTabs});
            return desk_->LendDesk();
        }
        const auto screen = Interface::Current().Size();
        const bool isWide = screen.X > screen.Y;
        // As wide as the panels below him, whose ends would look out.
        const Vector2 broad{GetObject().Parent()->GetComponent<Rectangle>()->Width() - 2 * besidePanels, usual.Y};
        const bool hasMenuOpen = UIPlayController::I && UIPlayController::I->CategoryButtonsGroup->IsActive();
        if (isOnPage) // a conversation lies low on a wide screen
            stand(isWide && TaskMapQuestControllerSingle::IsDialogShown() ? top : bottom, isWide ? flat : usual,
                  {0, fromEdge});
        else if (!isWide && hasMenuOpen)
            stand(bottom, broad, {0, fromEdge});
        else
            stand(top, isWide ? usual : broad, isWide ? wide : upright);
    }

    void NotificationPersonController::Show(const Notif& n)
    {
        // Comes before TakePlace, which reads InUI from current_.
        current_ = n;
        if (const auto& world = UIPlayController::I; world && !n.InUI) // news stands where he does
            world->PutOffNews();
        TakePlace();
        Spiker = n.From;
        MessageText->Content = n.Text;
        UIController::I->LieOver(*this, ESubScreen::OuterNotification);
        SpikerImage->Sprite = ImageExt::GetSpriteForMessage(n.From);
        SetActive(true);
        // One animation serves both ways: reversed to come in, forwards in Hide to go out.
        FonAnimator->IsReverse = true;
        FonAnimator->Play();
        // Ends the Hide of an earlier line, which would otherwise close this one too soon.
        StopRoutines();
        AudioCollection::UiNotice();
        if (AudioManager::I)
            AudioManager::I->PlaySpeach(n.Replica, n.Index);
        NextText->Content = TextResource::Далее;
        Run(Hide(MaxReplikaTime));
        CloseButton->SetInteractable(true);
        // This moment lies 25 seconds ahead. After an early tap Close sets it back to the present,
        // so nothing waits for the rest.
        UIController::I->LastScreenChange = Times::TimeFromStartup + MaxReplikaTime; // windows wait until it is said
    }

    void NotificationPersonController::HideStart(float wait)
    {
        // Off at once, so a second tap cannot start another Hide.
        CloseButton->SetInteractable(false);
        Run(Hide(wait));
    }

    Routine NotificationPersonController::Hide(float wait)
    {
        co_await Seconds{wait};
        // Needed here as well, since the time limit begun by Show does not pass through HideStart.
        CloseButton->SetInteractable(false);
        AudioCollection::UiNotice();
        FonAnimator->IsReverse = false;
        FonAnimator->Play();
        // Leaves the banner a second to move out before it is deactivated.
        co_await Seconds{1};
        Close();
    }

    void NotificationPersonController::Close()
    {
        CloseButton->LetCoveredRest(Attention::Surprise); // who taps for the next words may order something instead
        SetActive(false);
        UIController::I->Leave(*this);
        UIController::I->LastScreenChange = Times::TimeFromStartup; // it has been said
        // Comes last, so listeners find the banner already hidden.
        GameEvents::OnShowNotificationReplika(current_);
    }
}
