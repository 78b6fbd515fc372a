/*
 * Runs the social map screen, which shows either the whole map or one place in focus. Waking lays
 * out the biomes and camps, enabling binds the buttons, starts listening and asks the server for
 * the map. After that each frame turns wheel, close button and taps into closing or flying, and
 * the late frame sets the eye and lets the places follow it. What the server sends goes into the
 * camp's view first and from there into the menus, but the menus wait while a window covers the
 * map. The taps and flights themselves are in SocialMapSelection.cpp.
 */
#include "client/socialmap/map/SocialMapUIController.h"

#include "base/Records.h"
#include "client/chat/EventInformerController.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/SocialCloudController.h"
#include "client/socialmap/map/LocationSocialMapControl.h"
#include "client/socialmap/map/MapPlace.h"
#include "client/socialmap/map/SocMapBuildingController.h"
#include "client/socialmap/map/SocialMapLayout.h"
#include "client/socialmap/map/SocialMapMineOrLairController.h"
#include "client/socialmap/map/SocialMapMonster.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/socialmap/menus/ExchangeItemController.h"
#include "client/socialmap/menus/MenuBiomController.h"
#include "client/socialmap/menus/MenuExchangeController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/MenuResourceController.h"
#include "client/socialmap/menus/MenuTrofeyController.h"
#include "client/socialmap/menus/PersonMoveController.h"
#include "client/socialmap/menus/SocMapSpaceportController.h"
#include "client/socialmap/menus/SocialMapCurrencyPanelController.h"
#include "client/socialmap/menus/SocialMapInfoPlayerController.h"
#include "client/socialmap/titan/TitanRatingController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/EEnviroment.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/InfoMessageController.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ERatingOrder.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/actions/SocialRound.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/texts/TextResource.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(SocialMapUIController)
    RESETS(Player, SocialMapUIController::state, SocialMapUIController::stateOne, SocialMapUIController::PlayerCurrent,
           SocialMapUIController::camMain)

    namespace
    {
        // The close button sets zoom to 1 and so passes this at once, while the wheel has to add
        // up to it.
        constexpr float ZoomToClose = 0.8F;

        // The eye sees the whole height of the map on a wide screen, and as much of its width on an upright one.
        float AngleFor(Vector2 screen)
        {
            constexpr float wide = 45, upright = 62;
            return screen.X > screen.Y ? wide : upright;
        }
    }

    // ---- the life of the screen ----

    void SocialMapUIController::OnWake()
    {
        I = this;
        for (auto* biom : BiomRoot->GetComponentsBelow<LocationSocialMapControl>(true))
            biom->GetObject().GetOrAddComponent<MapPlace>().Put(SocialMapLayout::Biom(biom->BiomId));
        // The order of the four roots gives the site numbers 0 to 3. The place is counted from 0
        // again under each root, so the second camp of the third root is put at site 2, place 1.
        for (int site = 0; auto* root : {UsersRoot1.Get(), UsersRoot2.Get(), UsersRoot3.Get(), UsersRoot4.Get()})
        {
            for (int place = 0; auto* view : root->GetComponentsBelow<SocialMapPlayerController>(true))
                view->GetObject().GetOrAddComponent<MapPlace>().Put(SocialMapLayout::Player(site, place++));
            ++site;
        }
        // A button that exists already is kept, so a second one isn't laid over it.
        if (!ButtonTitan)
            MakeTitanButton();
    }

    void SocialMapUIController::MakeTitanButton()
    {
        ButtonTitan = PrefabExt::Instantiate<Button>(EEnviroment::OpenTitanButton, &*Canvas);
        ButtonTitan->GetObject().SetSiblingIndex(0); // every window lies above it
        ButtonTitan->SetCaption(TextResource::Бригада);
        // From now on the button counts among the bars that OnLateFrame hands to MapPlace::Follow
        // while they are active.
        Bars.emplace_back(ButtonTitan->GetComponent<Rectangle>());
        SceneComponentsExt::SetOnClick(*ButtonTitan,
                                       [this]
                                       {
                                           const auto titan = UIObjects::Titan<TitanRatingController>(*Canvas);
                                           titan->Show(ERatingOrder::TitanBuild);
                                           CloseInterface();
                                           // The window's close button is bound here at each
                                           // opening, because it has to bring back the interface
                                           // that was hidden just before.
                                           SceneComponentsExt::SetOnClick(*titan->CloseButton,
                                                                          [this, titan]
                                                                          {
                                                                              titan->SetActive(false);
                                                                              ShowInterface();
                                                                          });
                                       });
    }

    void SocialMapUIController::OnEnable()
    {
        auto& game = *ServerController::Game;
        Listen(game.OnSocialMap, [this](const Ref<SocialMapInfo>& map) { Show(map); });
        Listen(game.OnSocialMapPlayer, &SocialMapUIController::OnSocialMapPlayer);
        for (auto* goods : {&game.OnUpdateCollections, &game.OnUpdateBonuses})
            Listen(*goods, &SocialMapUIController::OnGoods);
        for (auto* money : {&game.OnUpdateCurrency, &game.OnUpdateAllies})
            Listen(*money, [this] { CurrencyPanel->ShowCurrencies(); });
        // Replies to every kind of operation may come through here; those about exchanges are
        // passed on.
        Listen(game.OnReply,
               [this](OperationCode code, bool isDone)
               {
                   if (code == OperationCode::ResourceExchange)
                       OnTrade(isDone);
               });
        // Sent after the listeners are in place, so that the answer can't arrive before anybody
        // hears it.
        game.SendGetSocialMap();
        LOG(Info, "SocialMap: OnEnable");

        Cover(false); // one that was closed while something covered it must take taps again
        Enter(EStep::Whole);
        for (const auto& panel : {&*MenuRoot, &*MenuBiomRoot, &*MenuEncounterRoot, &MenuSpaceport->GetObject(),
                                  &*TimerEncouter, &InfoPlayer->GetObject(), &message->GetObject()})
            panel->SetActive(false);
        BindControls();
        socialMapBioms.clear(); // it may have been on before
        for (const auto& [id, biom] : BiomInfo::SocialMapBioms())
            socialMapBioms.push_back(biom);
        linkBioms = BiomInfo::linkBioms();
        const auto views = BiomRoot->GetComponentsBelow<LocationSocialMapControl>(true);
        // MoveBiom and MoveFromToBiom look for a land's view in this list. It is replaced as a
        // whole, so enabling again leaves no doubles.
        listBiom.assign(views.begin(), views.end());
        Person->UnShow();
        ShowChatSocial();
    }

    void SocialMapUIController::BindControls()
    {
        const auto bind = [](const Required<Button>& button, auto action)
        { SceneComponentsExt::SetOnClick(*button, action); };
        // The camp is read from SelectedPlayer at the time of the tap, not at binding, when there
        // may be none. So the button needs a camp in focus.
        if (ButtonSetExchange)
            SceneComponentsExt::SetOnClick(*ButtonSetExchange, [this] { ClickExchange(SelectedPlayer->SocMapPl->Id); });

        // The order is the tier: the loop below counts from 1 and hands each button its number.
        listLeftButton = {LeftTayer1.Get(), LeftTayer2.Get(), LeftTayer3.Get()};
        listRightButton = {RightTayer1.Get(), RightTayer2.Get(), RightTayer3.Get()};
        for (const bool isLeft : {true, false})
        {
            const auto& side = isLeft ? listLeftButton : listRightButton;
            for (int tier = 1; const auto& button : side)
            {
                // The tier is captured by value. By reference each button would see a counter that
                // has moved on and is gone after the loop.
                SceneComponentsExt::SetOnClick(*button,
                                               [this, button, tier, isLeft] { CheckTayer(*button, tier, isLeft); });
                ++tier;
            }
            // Sets the looks alone: the first button of each side is lit, but CheckTayer isn't
            // called and no panel is refilled.
            UnVisible(side);
            Tint(*side.front(), Color::White);
        }

        // Nothing closes here. OnFrame finds the zoom above its bound and closes the focus if
        // there is one, or else the whole map.
        bind(ButtonClose, [this] { zoom = 1; });
        bind(ButtonLocation, [this] { MoveToMy(); });
        bind(ButtonMoveBiom, [this] { MoveBiom(); });
        bind(ButtonMoveBiomTwo, [this] { MoveBiom(); });
        bind(RewardButton, [this] { ShowChests(!MenuSpaceport->Rewaed->IsActive()); });
        for (const auto* button : {&ButtonMoveBiom, &ButtonMoveBiomTwo, &RewardButton, &ButtonHistory})
            (*button)->SetActive(false);
        bind(ChatCloseButton, [this] { CloseSidePanel(false); });
        bind(HistoryCloseButton, [this] { CloseSidePanel(true); });
        for (const auto& window : {Chat, History})
            if (window)
                window->SetActive(false);
    }

    void SocialMapUIController::OnDestroy()
    {
        // The flight moves the camera of this screen and must not go on without it.
        flight_.Kill();
    }

    void SocialMapUIController::Show(Camera* camera)
    {
        camMain = camera;
        cam->SetActive(true);
    }

    void SocialMapUIController::ShowChests(bool isShown)
    {
        MenuSpaceport->Rewaed->SetActive(isShown);
        RewardButtonText->Content = LocalText::Get(isShown ? "SocialHideChests" : "SocialShowChests");
    }

    // The chat, or a player's history.
    void SocialMapUIController::CloseSidePanel(bool isHistory)
    {
        // Either window may be missing; the map is uncovered all the same.
        if (const auto& window = isHistory ? History : Chat)
            window->SetActive(false);
        Cover(false);
        MenuLocation->SetActive(true);
        CurrencyPanel->SetActive(true);
        // The round and the titan button belong to the whole map, so they come back when no place
        // is in focus.
        RaundRoot->SetActive(state);
        ButtonTitan->SetActive(state);
        if (BuildingSelect)
            MenuEncounterRoot->SetActive(true);
        if (!SelectedPlayer)
        {
            BiomSelect || BuildingSelect ? ShowChatMessages() : ShowChatSocialMessages(); // what he has read just now
            return ChatButton->SetActive(step_ != EStep::FlyingOut); // it comes back when he has arrived
        }
        SelectedPlayer->Header->SetActive(true);
        ShowDetals(); // a map may have come meanwhile
    }

    int SocialMapUIController::NextRound()
    {
        // The server's round is used while it still lies ahead. If it is missing or already past,
        // the next one is worked out from the present time, so the bar doesn't wait for new data.
        const auto& operations = PlayerModel::I->Operations;
        return operations && operations->NextRound > Times::Now ? operations->NextRound
                                                                : SocialRound::NextRound(Times::Now);
    }

    void SocialMapUIController::OnFrame()
    {
        // The bar shows the part of the round that is over: with a quarter of it left, it stands
        // at 0.75.
        RaundProgress->FillAmount = 1 - static_cast<float>(Times::GlobalSecondsFromNow(NextRound())) /
                                            static_cast<float>(SocialMapInfo::RoundSeconds);
        if (state)
        {
            // Who comes nearer goes down to the land again. Over a panel the wheel turns its list.
            const float wheel = stateOne && !Input::IsPointerOnInterface() ? Input::Axis("Mouse ScrollWheel") : 0;
            // Turns forward add up: three of 0.3 make 0.9 and pass the bound of 0.8. A single turn
            // back throws away what was gathered.
            if (wheel != 0)
                zoom = wheel > 0 ? zoom + wheel : 0;
            if (zoom >= ZoomToClose)
            {
                // Cleared before Close and not after it, because Close may set it again to be
                // called once more in the next frame.
                zoom = 0;
                Close();
            }
        }
        else if (zoom >= ZoomToClose)
        {
            zoom = 0;
            // With a place in focus the wheel isn't read, so it is the close button that leads
            // here.
            CloseObject(InFocus());
        }
        CheckSelect();
    }

    void SocialMapUIController::AimEye()
    {
        constexpr float leaning = 18, pace = 5;
        const auto screen = Interface::Current().Size();
        // Set in each frame, so the view is right again as soon as the screen has been turned.
        cam->Angle = AngleFor(screen);
        const bool isNear = step_ == EStep::FlyingIn || step_ == EStep::InFocus;
        // The eye leans by 18 degrees for a place in focus on an upright screen, and already on
        // the way there. On the way out it straightens again.
        const float wanted = isNear && screen.X <= screen.Y ? leaning : 0;
        if (lean_ == wanted)
            return;
        // Each frame goes a share of the way that is left: at 0.02 seconds a tenth, so 1.8 of the
        // first 18. The share is held to 1, or a long frame would overshoot. Such steps come near
        // the goal without quite meeting it, so the last hundredth is jumped; the comparison above
        // can then be exact.
        lean_ = std::abs(lean_ - wanted) < 0.01F ? wanted : Lerp(lean_, wanted, Clamp01(pace * Clock::FrameSeconds()));
        cam->GetTransform().SetLocalAngles({lean_, 0, 0});
    }

    void SocialMapUIController::OnLateFrame()
    {
        // The eye is set first, so that the places follow its angle of this frame and not of the
        // last one.
        AimEye();
        std::vector<Rect> bars;
        for (const auto& bar : Bars)
            if (bar && bar->GetObject().IsActive())
                bars.push_back(MapPlace::OnScreen(*bar));
        MapPlace::Follow(*cam, bars);
    }

    void SocialMapUIController::Close()
    {
        constexpr float allClouds = 4;
        const auto clouds = UIObjects::SocialMapClouds<SocialCloudController>();
        if (!clouds->flag) // they still part after his rise: he comes down when they are gone
        {
            // Keeps the wish alive: the next OnFrame comes back here until the clouds are done.
            // Turning the wheel back meanwhile sets the zoom to 0 and drops it.
            zoom = ZoomToClose;
            return;
        }
        // Yields the value from before, so the first call passes and a later one ends here.
        // Otherwise the clouds and CheckCamera would be started twice.
        if (std::exchange(isClosing_, true))
            return;
        clouds->Show(false, allClouds);
        Run(CheckCamera());
    }

    void SocialMapUIController::CloseObject(const Target& target)
    {
        AudioCollection::CameraOut();
        // The time is still that of the last flight, so the way out is given as long as the way
        // in.
        Run(UnShowAnyObject(time, target));
    }

    void SocialMapUIController::CloseInterface()
    {
        for (auto* panel : {&*MenuLocation, &CurrencyPanel->GetObject(), &*MenuEncounterRoot, &*MenuRoot, &*RaundRoot,
                            &ButtonTitan->GetObject()})
            panel->SetActive(false);
        Cover(true);
    }

    void SocialMapUIController::ShowInterface()
    {
        // The encounter panel and the menu root, which CloseInterface hides as well, are left off:
        // they belong to a place in focus.
        for (auto* panel : {&*MenuLocation, &CurrencyPanel->GetObject(), &ButtonTitan->GetObject(), &*RaundRoot})
            panel->SetActive(true);
        Cover(false);
    }

    // A button that was never shown doesn't know its picture yet.
    void SocialMapUIController::Tint(Button& button, const Color& color)
    {
        button.GetComponent<Image>()->Color = color;
    }

    void SocialMapUIController::UnVisible(const std::vector<Link<Button>>& buttons)
    {
        constexpr Color dim{1, 1, 1, 0.4F};
        // Looks at no more than three buttons and passes over missing ones.
        for (size_t i = 0; i < std::min<size_t>(3, buttons.size()); ++i)
            if (buttons[i])
                Tint(*buttons[i], dim);
    }

    // ---- the player in focus ----

    void SocialMapUIController::OnSocialMapPlayer(const MapEntry& player)
    {
        // The view has to take the new entry first, because ShowDetals reads it from there. Show
        // has also just switched the details off, and the call below brings them back.
        if (const auto view = FindPlayerController(player.get()))
            view->Show(player);
        if (SelectedPlayer && SelectedPlayer->SocMapPl->Id == player->Id && !isCovered_)
            ShowDetals();
    }

    // They come after the offer that they pay.
    void SocialMapUIController::OnGoods()
    {
        if (!SelectedPlayer || isCovered_ || !MenuRoot->IsActive())
            return;
        // In his own camp the goods panels list what he holds, so everything is filled again. In
        // another's camp the list of offers is enough.
        if (SelectedPlayer->IsOwn())
            ShowDetals();
        else
            MenuExchange->Show(*SelectedPlayer);
    }

    // The statistics hear of a trade when the server has made it.
    void SocialMapUIController::ExpectTrade(const AnyItem& received, const AnyItem& given)
    {
        // The key is the number of exchange requests sent, and OnTrade looks it up by the number
        // answered: a trade kept under 3 is taken out when the third answer comes. This holds as
        // long as answers come in the order of the requests.
        trades_.insert_or_assign(RequestCounts::Counts[OperationCode::ResourceExchange].Sent,
                                 std::pair{received, given});
    }

    void SocialMapUIController::OnTrade(bool isDone)
    {
        // Taken out before the result is looked at, so that a refused trade doesn't stay behind.
        // Requests that expected no trade, such as a new offer, find nothing here and aren't
        // reported.
        const auto trade = trades_.extract(RequestCounts::Counts[OperationCode::ResourceExchange].Answered);
        if (!isDone)
            TellFor(LocalText::Get("SocialNoExchange"));
        else if (trade)
            GameEvents::OnSocialBuy(trade.mapped().first, trade.mapped().second);
    }

    // The player offers goods at his own camp, once his group has a spaceport.
    bool SocialMapUIController::IsTrading() const
    {
        // Needs a camp in focus. A missing port counts the same as one of level 0.
        const auto port = BuildingOf(BiomPlace);
        return SelectedPlayer->IsOwn() && port && port->LevelBuilding > 0;
    }

    // Whether he may make one more.
    void SocialMapUIController::CheckOffer()
    {
        constexpr size_t mostOffers = 3;
        if (ButtonSetExchange)
            ButtonSetExchange->IsInteractable =
                SelectedPlayer->SocMapPl->ListExchanges.size() < mostOffers && MenuResourceLeft->Chosen();
    }

    void SocialMapUIController::ShowDetals()
    {
        const auto& shown = SelectedPlayer->SocMapPl;
        // Comes before CheckOffer, which asks the left panel for its choice and would otherwise
        // judge by the old contents. Until the viewer's own entry has come, the trophies get a
        // limit of 0.
        SelectedPlayer->ShowDetals(*MenuTrofey, *MenuResourceLeft, *MenuResourceRight, *MenuExchange, *MenuPersons,
                                   PlayerCurrent ? PlayerCurrent->LimitOfAction : 0);
        const bool isOwn = shown->Id == PlayerModel::Id(), isMadeUp = SocialMapSample::IsNeighbour(shown->Id);
        MenuResourceRoot->SetActive(IsTrading());
        MenuRoot->SetActive(true);
        // An empty list in his own camp has two reasons, and the text tells them apart: he has no
        // spaceport to trade with, or there are simply no offers.
        if (auto* words = MenuExchange->Nothing ? MenuExchange->Nothing->GetComponent<Text>() : nullptr)
            words->Content = LocalText::Get(isOwn && !IsTrading() ? "SocialNeedsPort" : "SocialNoOffers");
        CheckOffer();
        if (!isOwn && !isMadeUp) // nobody would answer
            ShowChatPlayer(shown->Id);
        ShowHistoryOfPlayer();
    }

    Ref<Sprite> SocialMapUIController::CaptureScreenShoot()
    {
        // The caller gets null when there is no camera and has to allow for it.
        if (!cam)
        {
            LOG(Warning, "Can't make a Screen, no camera found");
            return nullptr;
        }
        const auto size = Interface::Current().Size();
        // The casts drop fractions of a pixel: a width of 1080.7 gives 1080.
        return Sprite::Whole("SocialMap", cam->Take(static_cast<int>(size.X), static_cast<int>(size.Y)));
    }
}
