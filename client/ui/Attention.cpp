#include "client/ui/Attention.h"

#include <ranges>

#include "base/Flags.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/chat/ChatController.h"
#include "client/core/Statics.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/lobby/rewards/LevelupController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/NotificationController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/StoryRules.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/HelpOverlay.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/windows/LootgetController.h"
#include "client/ui/windows/WinnerController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/buildings/Building.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RESETS(Map, Attention::Waiting)

    namespace
    {
        enum class EOpen
        {
            Page = 1,      // anything but the plain world and its battle, with the chat
            Talk = 2,      // its panel stays for a moment when its page has gone
            Level = 4,     // the card of a new one, over the plain world's page
            Prizes = 8,    // there, too, or what was in a chest
            Fight = 16,    // until its result is there
            Ring = 32,     // that he has to tap
            Hint = 64,     // any other
            News = 128,    // a banner
            Figures = 256, // of a building that he has tapped
            Press = 512,   // a drone may be on its way to what he holds, or he walks with the stick
            Errand = 1024, // he has just been told to tap something in the world
            Change = 2048, // of the page, a moment ago
            Lesson = 4096, // of the story, that waits for its moment: all news together would keep it for minutes
            Queue = 8192,  // of lessons
            Away = 16384,  // the world's screen itself, or its hero: how he gets up is chosen first
            Next = 32768,  // who comes over any page, within a second
        };
        FLAGS(EOpen)

        struct Row
        {
            EGuest Who;
            EOpen WaitsFor;
        };

        using enum EOpen;

        // clang-format off
        constexpr Row Table[] = {
            {EGuest::Prizes,         Page | Talk | Level          | Fight | Ring                         | Press                                   },
            {EGuest::Boxes,          Page | Talk | Level | Prizes | Fight | Ring | Hint | News           | Press | Next                            },
            {EGuest::Found,                 Talk | Level | Prizes                                                                                  },
            {EGuest::Forge,          Away | Talk | Level | Prizes                                                                                  },
            {EGuest::Window,         Page | Talk | Level | Prizes | Fight | Ring | Hint | News | Figures | Press          | Change                 },
            {EGuest::News,           Page | Talk | Level | Prizes | Fight | Ring | Hint | News | Figures                  | Change | Lesson        },
            {EGuest::Lesson,         Page | Talk | Level | Prizes | Fight | Ring | Hint | News           | Press | Errand | Change                 },
            {EGuest::Guidance,       Page | Talk | Level | Prizes | Fight | Ring | Hint | News                   | Errand                          },
            {EGuest::Pointer,        Page | Talk | Level | Prizes | Fight | Ring | Hint                  | Press                                   },
            {EGuest::Sign,           Page | Talk | Level | Prizes | Fight | Ring | Hint | News                   | Errand                          },
            {EGuest::Words,          Page | Talk | Level | Prizes | Fight | Ring | Hint                  | Press                                   },
            {EGuest::Advice,         Page | Talk | Level | Prizes | Fight | Ring | Hint | News           | Press | Errand | Change                 },
            {EGuest::FlagWords,      Page | Talk | Level | Prizes         | Ring | Hint | News                                                     },
            {EGuest::Reminder,       Page | Talk | Level | Prizes | Fight | Ring | Hint | News                   | Errand                          },
            {EGuest::Captain,        Page | Talk | Level | Prizes         | Ring | Hint                                                            },
            {EGuest::CaptainOnPages,               Level | Prizes         | Ring | Hint                                                            },
            {EGuest::Question,       Page | Talk | Level | Prizes | Fight                      | Figures                                           },
            {EGuest::AttackQuestion, Page | Talk | Level | Prizes | Fight | Ring | Hint | News                   | Errand                          },
            {EGuest::Talk,           Away | Talk | Level | Prizes                                                                                  },
            {EGuest::Briefing,       Page | Talk | Level | Prizes | Fight | Ring | Hint                  | Press                                   },
            {EGuest::Ship,           Page | Talk | Level | Prizes | Fight | Ring | Hint                  | Press                                   },
            {EGuest::Scene,          Page | Talk | Level | Prizes | Fight | Ring | Hint | News           | Press | Errand | Change                 },
            {EGuest::Wave,                                 Prizes         | Ring | Hint                                                     | Queue},
        };
        // clang-format on

        static_assert(std::ranges::equal(Table, std::views::iota(0, static_cast<int>(EGuest::Count)), {},
                                         [](const Row& row) { return static_cast<int>(row.Who); }),
                      "a row for each guest, in their order");

        bool WaitsFor(EGuest who, EOpen what)
        {
            return HasAny(Table[static_cast<int>(who)].WaitsFor, what);
        }

        // These come first: a moment later they would lie over another's window.
        bool ComesOverPages(const Attention::Guest& guest)
        {
            return !WaitsFor(guest.Who, Page);
        }

        // The bits of what is there.
        EOpen If(bool isThere, EOpen what)
        {
            return isThere ? what : EOpen{};
        }

        EOpen OpenPage()
        {
            using enum ESubScreen;

            const auto& screen = UIPlayController::I;
            if (!UIController::I || !screen || UIObjects::IsActive<ChatController>())
                return Page;
            if (!screen->OuterRoot->IsActive()) // a developer makes a video
                return Page;
            const auto page = UIController::I->PageBelowHints();
            return page == OuterNormal ? EOpen{} : page == OuterBattle ? Fight : Page;
        }

        EOpen OpenHints()
        {
            EOpen open{};
            for (const auto& hint : TutorialHelper::Hints())
                open = open | (hint->IsBlocking() ? Ring : Hint);
            return open;
        }

        bool HasNews()
        {
            const auto& screen = UIPlayController::I;
            return UIObjects::IsActive<NotificationPersonController>() ||
                   (screen && (screen->Notification->IsActive() || screen->NotificationAchiv->IsActive()));
        }

        // A flag shows its figures for good: only those count that a tap has brought for a while.
        bool AreFiguresOpen()
        {
            const auto isBrief = [](const auto& panel)
            {
                return panel && panel->ShowAll && panel->Building && !panel->Building->Building->IsFlag() &&
                       panel->GetObject().IsActive();
            };
            return UIImages::I && std::ranges::any_of(UIImages::I->Infos, isBrief);
        }

        bool HasPageChanged()
        {
            return UIController::I &&
                   UIController::I->LastScreenChange + UIPlayController::DopDelay > Times::TimeFromStartup;
        }

        bool IsLessonDue()
        {
            return StoryRules::NewsWaitsForLessons() &&
                   (!TutorialHelper::NextHelps.empty() || TutorialHelper::IsHeldBack());
        }

        bool IsAway()
        {
            const auto& screen = UIPlayController::I;
            return !screen || !screen->IsActive() || !DefeatUIController::IsRespawned();
        }

        EOpen WhatIsOpen()
        {
            return OpenPage() | OpenHints() | If(TaskMapQuestControllerSingle::IsDialogShown(), Talk) |
                   If(UIObjects::IsActive<LevelupController>(), Level) |
                   If(UIObjects::IsActive<LootboxUIController>(), Prizes) |
                   If(UIObjects::IsActive<LootgetController>(), Page | Prizes) |
                   If(UIObjects::IsActive<WinnerController>(), Page) | If(PlayerLinks::IsBattle, Fight) |
                   If(HasNews(), News) | If(AreFiguresOpen(), Figures) | If(Input::IsPointerHeld(), Press) |
                   If(TutorialHelper::IsHeldBack(), Errand) | If(HasPageChanged(), Change) | If(IsLessonDue(), Lesson) |
                   If(!TutorialHelper::NextHelps.empty(), Queue) | If(IsAway(), Away) |
                   If(std::ranges::any_of(Attention::Waiting, ComesOverPages), Next);
        }
    }

    bool Attention::MayCome(EGuest who)
    {
        if (!UIController::I)
            return false; // there is no screen to come to
        return !WaitsFor(who, WhatIsOpen());
    }

    void Attention::Await(EGuest who, Action come)
    {
        if (MayCome(who))
            come();
        else
            Waiting.emplace_back(who, std::move(come));
    }

    void Attention::LetNextCome()
    {
        auto ready = Waiting | std::views::filter([](const Guest& guest) { return MayCome(guest.Who); });
        // News last: after a night away there may be a dozen.
        const auto haste = [](const Guest& guest)
        {
            return ComesOverPages(guest) ? 2 : guest.Who == EGuest::News ? 0 : 1;
        };
        const auto next = std::ranges::max_element(ready, {}, haste);
        if (next == ready.end())
            return;
        const auto come = std::move(next->Come);
        Waiting.erase(next.base());
        come();
    }

    // The captain's words may hold them up for longer.
    void Attention::TurnToMenu()
    {
        auto& latest = UIController::I->LastScreenChange;
        latest = std::max(latest, Times::TimeFromStartup);
    }
}
