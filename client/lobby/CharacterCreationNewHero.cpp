/*
 * Leads the player from asking for a new hero to the request that goes to PlayerModel, and deals
 * with the reply. OnClickNewCharacter checks the limits, StartCreateHero clears the board and
 * proposes a name, and PreCreateHero either sends the hero at once or opens the editor. Two things
 * hold the state: CurCenterView tells whether a hero is being made, isWaiting_ whether a request
 * is still unanswered. Each change of the name or of the chosen way ends in OnHeroNameChange,
 * which decides whether the player may go on.
 */
#include "base/Utf8.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/creation/CharacterCreationHeroCreateControler.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LobbyMessages.h"
#include "client/lobby/PlayButtonController.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/ScreenParts.h"
#include "common/player/Player.h"
#include "common/player/heroes/NewHero.h"
#include "common/texts/TextLocalExt.h"
#include "platform/interface/Theme.h"
#include "platform/objects/Clone.h"

// How the hero screen makes a hero: a name, then a random one or the editor, then the server's answer.
namespace Trelvane::Client
{
    using Screen = CharacterCreationController;

    namespace
    {
        constexpr float LeftOutAlpha = 0.4f; // of the way that is not chosen

        // One that no hero of the player has, if it is found soon.
        std::string ProposeName()
        {
            // Up to eleven names are drawn, one before the loop and ten in it. The last is
            // returned even if it is taken, so the name must still be checked once it stands in
            // the field.
            constexpr int tries = 10;
            auto name = TextLocalExt::GetRandomName();
            for (int i = 0; i < tries && !PlayerModel::I->IsNewNameOk(name); ++i)
                name = TextLocalExt::GetRandomName();
            return name;
        }

        void Mark(Button& way, bool isChosen)
        {
            way.SetSelected(isChosen);
            way.Image->SetAlpha(isChosen ? 1 : LeftOutAlpha);
        }
    }

    bool Screen::IsCreating() const
    {
        return CurCenterView == CenterViewE::PreCreateHero || CurCenterView == CenterViewE::CreateHero;
    }

    // The first hero always passes the tutorial's rule, which asks for more than zero. The slots
    // are compared with >=, since the new hero needs one too: with 2 slots and 2 heroes the player
    // is refused, with 1 hero he goes on.
    void Screen::OnClickNewCharacter()
    {
        const int heroes = static_cast<int>(PlayerModel::I->Player->Characters.size());
        if (heroes > 0 && StoryRules::IsForOneHero())
            LobbyMessages::Tell("AfterTutorial");
        else if (heroes >= PlayerModel::I->Player->GetFeatureValue(EShopItem::HeroSlots))
            LobbyMessages::Tell("BuyPremium");
        else
            SwitchCenterView(CenterViewE::PreCreateHero);
    }

    void Screen::StartCreateHero()
    {
        SwitchView(ViewE::Character);
        ShowNewTerraButton(false);
        ShowModel(false);
        Client::Show(HeroImages, false);
        Client::Show(HeroStats, false);
        Client::Show(BonusPanel, false);
        // The name must be in the field before OnCustomRandomHeroSwitchClick, whose last step
        // judges it and sets the start button.
        NewheroName->SetContent(ProposeName());
        NewheroName->Activate();
        OnCustomRandomHeroSwitchClick(true);
        CheckLockers();
    }

    void Screen::OnCustomRandomHeroSwitchClick(bool random)
    {
        IsRandomHero = random;
        PlayButton->SetState(CreateHeroStageE::EntereName);
        PlayButton->StartButtonText->Content = random ? TextResource::CreateDEFAULTHERO : TextResource::Openheroeditor;
        Mark(*RandomHeroButton, random);
        Mark(*CustomHeroButton, !random);
        OnHeroNameChange();
    }

    // ---- his name ----

    bool Screen::IsNewNameOk() const
    {
        return PlayerModel::I->IsNewNameOk(NewheroName->Content());
    }

    void Screen::OnHeroNameChange()
    {
        if (!IsCreating())
            return;
        // Counts decoded signs, not bytes: twelve Cyrillic letters are 24 bytes and are cut to ten
        // letters, 20 bytes. A cut in the UTF-8 text itself could split a letter.
        if (const auto signs = FromUtf8(NewheroName->Content()); signs.size() > LongestName)
            return NewheroName->SetContent(ToUtf8(signs.substr(0, LongestName))); // which leads here again

        const bool isOk = IsNewNameOk();
        // A field that is empty or holds only spaces shows the rule instead of calling the name
        // taken. Colour and button still follow isOk alone.
        const bool isBlank = NewheroName->Content().find_first_not_of(' ') == std::string::npos;
        NameHint->Content = LocalText::Get(isOk || isBlank ? "NameRule" : "NameTaken", LongestName);
        NameHint->Color = Theme::Current().ColorOf(isOk ? "Quiet" : "Worse");
        // In the editor the name is just one of the conditions, so the editor judges its own
        // button. It must exist by then, which OpenEditor sees to.
        if (CurCenterView == CenterViewE::CreateHero)
            HeroCreateControler->CheckNextStep();
        else
            PlayButton->StartButton->SetInteractable(isOk);
    }

    // ---- who he is ----

    void Screen::PreCreateHero()
    {
        if (IsRandomHero)
            CreateHero({"", EMob::Geox, EHeroClass::Warrior, EStartHeroBonus::RangedWeapon});
        else
            SwitchCenterView(CenterViewE::CreateHero);
    }

    void Screen::OpenEditor()
    {
        // The editor is cloned once and kept, but PreCreateNewHero runs at each opening.
        if (!HeroCreateControler)
            HeroCreateControler = Clone(HeroCreateControlerPrefab, {.Parent = CenterPanel});
        HeroCreateControler->PreCreateNewHero();
    }

    // ---- the server's answer ----

    // The view stays until the answer is there: after a refusal the player has lost nothing of what he chose.
    void Screen::CreateHero(const NewHero& hero)
    {
        // Drops a second click while the first request is unanswered.
        if (isWaiting_ || !IsNewNameOk())
            return;
        // Comes before the request, so that even an immediate answer finds the flag set and can
        // clear it.
        SetWaiting(true);
        // The name is read from the input field; of the hero only these three values are sent.
        PlayerModel::I->CreateCharacter(NewheroName->Content(), hero.Hero, hero.HeroClass, hero.Bonus);
    }

    void Screen::OnCreateHero()
    {
        StopWaiting();
        SwitchCenterView(CenterViewE::MapCourse);
    }

    void Screen::OnCreateHeroFailed(EErrorCode)
    {
        StopWaiting();
        LobbyMessages::Tell("HeroNotCreated");
    }

    void Screen::SetWaiting(bool isWaiting)
    {
        isWaiting_ = isWaiting;
        PlayButton->StartButton->SetWaiting(isWaiting);
        // There is no editor yet if the player has so far made only random heroes.
        if (HeroCreateControler)
            HeroCreateControler->NextStepButton->SetWaiting(isWaiting);
    }
}
