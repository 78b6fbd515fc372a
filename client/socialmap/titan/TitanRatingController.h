/*
 * Declares the window with its widgets, its two pools of rows and the page that is open. Show
 * picks a page and asks the server; the handlers declared after it take the answers and fill the
 * widgets. Both pools share one root, so one is hidden before the other is filled.
 */
#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "client/socialmap/brigade/BrigadaEditController.h"
#include "client/socialmap/brigade/SocialMapBrigadaItemController.h"
#include "client/socialmap/brigade/SocialRatingUserItemController.h"
#include "client/socialmap/titan/TitanController.h"
#include "client/ui/widgets/InfoListController.h"
#include "common/protocol/people/ERatingOrder.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    // The window of the player's group: its titan, its rating, that of all brigades, the brigade's settings, and help.
    struct TitanRatingController : Component
    {
        Required<Rectangle> ThisRect; // the panel, whose width changes with the page
        Required<Button> ShowSosedyButton, ShowBrigadyButton, ShowBuildButton, CloseButton, EditButton, InfoButton;
        Required<Button> StartBuildButton; // ends the building
        // TimerText holds the time left of the rating on a list page, and may hold the readiness
        // on the titan page.
        Required<Text> StartBuildText, TitleText, TimerText;
        Required<InfoListController> InfoList;
        Required<TitanController> Titan;
        // Filled by ShowTitan alone; changing the page or showing rating rows empties it.
        Required<Image> TitanProgress;
        Required<SocialRatingUserItemController> UserPrefab;
        Required<Object> UserRoot;
        Required<SocialMapBrigadaItemController> BrigadsPrefab;
        Required<BrigadaEditController> BrigadaEdit;

        FIELDS_AFTER(Component, ThisRect, ShowSosedyButton, ShowBrigadyButton, ShowBuildButton, CloseButton, EditButton,
                     InfoButton, StartBuildButton, StartBuildText, TitleText, TimerText, InfoList, Titan, TitanProgress,
                     UserPrefab, UserRoot, BrigadsPrefab, BrigadaEdit)

        PoolInstancer<Ref<ChatUserResult>, SocialRatingUserItemController> Users;
        PoolInstancer<SocialMapBrigada, SocialMapBrigadaItemController> Brigads;
        // The last titan that came, empty before the first. ShowOwnPart replaces the player's part
        // in it.
        std::optional<Common::Titan> _titan;
        // The open page, by which late user lists are sorted out.
        ERatingOrder Order{};

        void Show(ERatingOrder order);
        void SetSize(float x, float time);
        void SetTitle(const std::string& title, const std::string& timer);
        void ShowUserList(const UserListResult& users);
        void ShowBrigads(const std::vector<SocialMapBrigada>& brigads);
        void ShowTitan(const Common::Titan& titan);
        void ShowOwnPart();

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

    private:
        // The pointers lead to buttons that this component refers to, and own nothing.
        std::array<std::pair<Button*, ERatingOrder>, 5> Pages() const;
        void AskForUsers() const;
        std::string TitleOf(ERatingOrder order) const;

        // Kept so that SetSize can stop a running tween before it starts another.
        Tween widening_;
    };
}
