#pragma once

#include "client/toolkit/looks/SimpleAnimator.h"
#include "common/player/goods/PlayerCollections.h"
#include "common/protocol/EMeltType.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/Info.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct CollectionItemController;
    struct InfoImageController;

    // Tells where more allies or drones come from.
    struct SourcesInfoController : Component
    {
        Required<Text> Title;
        std::vector<Link<InfoImageController>> Sources;

        FIELDS_AFTER(Component, Title, Sources)

        void ShowAllies();
        void ShowDrons();
        void Hide() { SetActive(false); }

    private:
        void Show(const char* title, const Ref<Sprite>& ruins, EBuilding capsule);
    };

    // Melts collections into an ally, a drone or the form of a building, or into a collection of a higher level. There
    // is one, which the windows hand to each other.
    struct CollectionsMeltUIController : Component
    {
        EMeltType MeltType{};
        int ResearchForm = 0; // of a building
        int MeltCount = 1;
        std::vector<PlayerCollection> Needs; // of one melt
        bool IsSelected = true;              // the present form is shown
        bool IsInfo = false;
        Required<SourcesInfoController> Sources;
        std::vector<Link<CollectionItemController>> Collections; // of what a melt needs
        Required<CollectionItemController> TargetCollection;
        Required<Button> UseBonusXpButton;
        Required<Text> UseBonusXpText, SpecInfoText;
        Required<Image> UseBonusXpImage;
        Required<Button> MeltButton;
        Required<Text> MeltText, FromInfo, ToInfo;
        Required<Object> MeltSide, InfoRoot;
        Required<Text> InfoTitle, InfoText;
        Required<Button> InfoButton, ActivateButton;
        Required<Text> InfoButtonText, ActivateButtonText;
        Required<SimpleAnimator> MeltAnimator;       // plays once when an order is given
        std::vector<Link<SimpleAnimator>> Animators; // as long as a slot melts

        FIELDS_AFTER(Component, Sources, Collections, TargetCollection, UseBonusXpButton, UseBonusXpText, SpecInfoText,
                     UseBonusXpImage, MeltButton, MeltText, FromInfo, ToInfo, MeltSide, InfoRoot, InfoTitle, InfoText,
                     InfoButton, ActivateButton, InfoButtonText, ActivateButtonText, MeltAnimator, Animators)
        OPERATIONS(&CollectionsMeltUIController::AddCount, &CollectionsMeltUIController::OrderMelt,
                   &CollectionsMeltUIController::SelectNextForm, &CollectionsMeltUIController::SwichInfo)

        // Without a parent it stays where it is.
        void Show(Object* parent, const PlayerAlly& ally, bool isCurrentForm);
        void Show(Object* parent, const PlayerDron& dron, bool isCurrentForm);
        void Show(Object* parent, const ResearchLine& line, int form);
        void Show(Object* parent, ECollection id);
        void Refresh();

        void AddCount(int count);
        void OrderMelt();
        void SelectNextForm();
        void SwichInfo() { ShowInfo(!IsInfo); }
        void StartAnimate(bool start);

        void OnWake() override;
        void OnEnable() override;

    private:
        void Enter(Object* parent, std::vector<PlayerCollection> needs, const Ref<Sprite>& picture, const Info& info,
                   bool showMore);
        void SetNeeds(std::vector<PlayerCollection> needs);
        void Reenter();
        int ShowTarget(); // answers how many it has had
        void ShowNeeds();
        void ShowButtons(bool canMelt, bool canActivate);
        void ShowActivated();
        void ShowInfo(bool show);
        void ShowXpBoost(EBonus bonus);
        void HasBuild(EBuilding kind);

        int id_ = 0; // of the target, in the enumeration of its kind
    };
}
