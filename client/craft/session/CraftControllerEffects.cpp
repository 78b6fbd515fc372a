/*
 * Puts the board's numbers into bars, labels and music, explains cells and elements in the top
 * bar, and starts the effects that fly over the board. Each count leads to ShowStats, which also
 * redraws the balance and, unless the small bar is up, the chosen element. ShowSmallBar and
 * OpenElemInfoPanel swap the two bars, so one is on while the other is off. The flying signs take
 * a place in the world and turn it into the local one of the layer they are put on.
 */
#include "client/core/player/PlayerModel.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/CraftBackGroundPartController.h"
#include "client/craft/board/CraftSounds.h"
#include "client/craft/board/ElementShadow.h"
#include "client/craft/board/s_BubblePanel.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/quests/figures/Snake.h"
#include "client/craft/session/CraftController.h"
#include "client/craft/widgets/CraftWidgets.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/ui/LocalText.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/heroes/Character.h"

// What the screen shows of the board's numbers, and the effects that fly across it.
namespace Trelvane::Client
{
    namespace
    {
        // A beginner is spared some of the bars, and the numbers of two colours need none.
        bool IsOnlyDigits(EStat stat, int level)
        {
            // Both limits include their own level: at 3 the blue bar is still spared and at 4 it
            // can show; slots and casing follow from level 6.
            constexpr int LastWithoutModules = 5, LastWithoutBlue = 3;
            switch (stat)
            {
            case EStat::Red:
            case EStat::Yellow: return true;
            case EStat::Blue: return level <= LastWithoutBlue;
            case EStat::Slot:
            case EStat::Casin: return level <= LastWithoutModules;
            default: return false;
            }
        }

        // Null means that there is no text for the spell, and ExplainCell then leaves the bar as
        // it is.
        const char* HintOf(CraftSpellTypes spell)
        {
            using enum CraftSpellTypes;
            switch (spell)
            {
            case ShrederSmall:
            case ShrederBig: return "BoardShredder";
            case ShrederSmallClosed:
            case ShrederBigClosed: return "BoardShredderClosed";
            case ThreeLineCube: return "BoardGoldCube";
            case ThreeLineCubeBlock: return "BoardSilverCube";
            case ThreeLineGlassBlock: return "BoardGlass";
            case ThreeLineGlassBlockStrong: return "BoardGlassStrong";
            default: return nullptr;
            }
        }
    }

    // ---- numbers ----

    void CraftController::ShowStats()
    {
        const int level = PlayerModel::I->Character->Level;
        for (const auto& [stat, widget] : StatsList)
        {
            widget->SetValue(StatValue(stat));
            // A bar needs a goal above zero to fill towards, so a stat without one shows its
            // number alone. Anomaly gets no bar even with a goal.
            widget->ShowBar(!IsShowDigits && !IsOnlyDigits(stat, level) && Goals.contains(stat) && Goals.at(stat) > 0 &&
                            stat != EStat::Anomality);
            widget->SetFilled(GoalShare(stat));
            widget->FullKey->SetActive(!IsShowDigits);
        }
        Gauge->Recalculate(Fill.FinishPercent);
        ShowBalance();
        // The price follows RidList and is worked out at each count, but only for an armour, as a
        // quest hides this part of the bar.
        if (Custom())
            TopPanelContr->GoldPotracheno->Content = std::to_string(CraftCommon::CalculatePrice(RidList));
        // The small bar covers the place of the element's numbers, so there is nothing to refresh
        // while it is up.
        if (SmallBar->IsActiveSelf())
            return;
        // The element may have left the board since it was chosen; the weak link then locks to
        // null and the last numbers stay.
        if (const auto chosen = chosen_.lock(); chosen && chosen->IsSealed())
            ShowElementInfo(*chosen);
    }

    void CraftController::ShowBalance()
    {
        const auto good = static_cast<float>(GoodPowerS), evil = static_cast<float>(EvilPowerS), all = good + evil;
        // This turns the balance on but not off again: when both powers fall back to zero, the
        // labels are emptied instead.
        if (all > 0)
            Balance->SetActive(true);
        BluePowerInf->Content = all > 0 ? fmt::format("{}", good) : "";
        RedPowerInf->Content = all > 0 ? fmt::format("{}", evil) : "";
        PowerShow->Show(ToIntTruncated(good), ToIntTruncated(evil), true);

        // A side has its music when it has held the lead for two counts.
        const int lead = (good > evil) - (good < evil);
        // With leads of 0, 1, 1, 0 and 0 the first 1 is new and changes nothing, the second is
        // steady and brings the good theme, the first 0 after it brings the neutral theme at once,
        // and the next 0 does nothing. Equal powers thus need no second count, while a lead does.
        const bool isSteady = std::exchange(shownLead_, lead) == lead;
        if (AudioManager::I && isSteady == (lead != 0))
            AudioManager::I->PlayTheme(lead > 0   ? AudioTheme::GoodTheme
                                       : lead < 0 ? AudioTheme::EvilTheme
                                                  : AudioTheme::NeutralTheme,
                                       false);
    }

    void CraftController::OnLoseSteps()
    {
        auto& label = *CommonInf->statLabel;
        // The pulse below loops without end, so it must be killed before the scale is set back to
        // 1. Otherwise it would go on after new steps were won, or a second one would run beside
        // it.
        stepsSequence_.Kill();
        label.GetTransform().SetScale(1);
        label.Color = Recept->Steps > 0 ? Color::White : Color::Red;
        if (Recept->Steps < 1)
            stepsSequence_ = Tweens::Scale(label.GetTransform(), 1.4f, 1).SetLoops(-1, ELoop::BackAndForth);
    }

    void CraftController::ShowDigits()
    {
        IsShowDigits = !IsShowDigits;
        // The bars and the full keys depend on the flag, so they are drawn again at once instead
        // of at the next count.
        ShowStats();
    }

    void CraftController::ShowSmallBar(const char* key)
    {
        SmallBar->GetComponent<Text>()->Content = LocalText::Get(key);
        BigBar->SetActive(false);
        SmallBar->SetActive(true);
        TopPanelContr->SwitchInfoPanel(NavigationInfoPanel::Small);
    }

    void CraftController::ExplainCell(Position at)
    {
        const auto spell = SpellAt(at);
        const auto mark = MarkAt(at);
        // The first match decides: a spell comes before a mark, and a mark before the stock. A
        // spell without a hint gives null even where the cell has a mark too. A cell that can be
        // filled gets here from ClickOnCell only with an empty stock, hence "BoardNoStock".
        const char* key = spell && spell->isLives                            ? "BoardGoldCubeArmor"
                          : spell                                            ? HintOf(spell->SpellType)
                          : mark && mark->IsMove()                           ? "BoardMarkMove"
                          : mark && mark->Type == CraftQuestMarkTypes::Block ? "BoardMarkBlock"
                          : CanPlace(at)                                     ? "BoardNoStock"
                                                                             : nullptr;
        // With no key, the bar keeps what it showed, such as the general hint from ClickOnCell.
        if (key)
            ShowSmallBar(key);
    }

    void CraftController::OpenElemInfoPanel(const BoardElement& selected)
    {
        // A beginner's quests mask all that is told of an element. He reads what to do with it instead.
        if (std::ranges::all_of(std::array{TopDurability, TopAnamality, TopPower},
                                [](const auto& stat) { return stat->Color.A == 0; }))
            return ShowSmallBar(HasPerkWith("Chronograph") ? "BoardMakeRows" : "BoardFillCells");
        // Held weakly, so that the bar does not keep an element alive once the board has let it
        // go. ShowStats uses this to keep the numbers fresh.
        chosen_ = selected.weak_from_this();
        BigBar->SetActive(true);
        SmallBar->SetActive(false);
        TopPower->SetActive(true);
        TopPanelContr->SwitchInfoPanel(NavigationInfoPanel::Large);
        ShowElementInfo(selected);
    }

    void CraftController::ShowElementInfo(const BoardElement& element)
    {
        const auto& own = *element.Elem;
        const auto& type = *BaseElementTypes::Type(own.ID);
        ChosenElement->Sprite = Resources::Load<Sprite>("Elements/" + NameOf(own.Type) + NameOf(own.ColorType));
        // Durability is cut to its whole part before the balance is added, while the anomaly below
        // keeps its fraction.
        TopDurability->Content = std::to_string(ToIntTruncated(type.Durability) + element.Balance());
        TopAnamality->Content = fmt::format("{}", type.Anomality + static_cast<float>(own.Anamality));
        TopPower->Content = std::to_string(own.Power);
        auto& sign = *TopPower->GetObject().Child(0)->GetComponent<Image>();
        // A sign that shows UnknownStat is left alone, as an icon of good or evil would tell what
        // it hides.
        if (sign.Sprite != UnknownStat && (element.IsGood() || element.IsEvil()))
            sign.Sprite =
                Resources::Load<Sprite>(s_statInfo::IconPath(element.IsGood() ? EStat::GoodPower : EStat::EvilPower));
    }

    // ---- effects ----

    CustomAnimation& CraftController::CreateAnimationForAtlass(Vector2 pos, Object& father, const std::string& animname,
                                                               CustomAnimation::How how, Action onEnd)
    {
        // An empty onEnd goes on as null and is not wrapped, since a guard around it would look
        // like a callback and fail when called. A real one is tied to this controller's life.
        auto& player = GlobalTime::CreateAnimationForAtlass(pos, father, animname, std::move(how),
                                                            onEnd ? Lifetime(this).Guard(std::move(onEnd)) : nullptr);
        // Under the field an effect already takes on its zoom from its parents. Elsewhere it is
        // set by hand: at a zoom of 0.8, an effect on another layer gets the scale 0.8.
        if (!father.IsBelow(Field->GetObject()))
            player.GetTransform().SetScale(Field->Zoom());
        return player;
    }

    void CraftController::FlyingText(Vector2 pos, const std::string& text)
    {
        auto& sign = *Clone(Templates::Find("UI/Craft/Board/FlyingTextPref"), {.Parent = UILinks::I->FlyingTextUI});
        CellCover::Put(sign.GetTransform(), sign.Parent()->GetTransform().ToLocal({pos.X, pos.Y, 0}));
        sign.GetComponentBelow<Text>()->Content = text;
        // The move is relative, 100 up from wherever the sign was put. The fade's end destroys the
        // sign, so nothing else has to.
        Tweens::MoveLocal(sign.GetTransform(), EAxis::Y, 100, 1).ByAmount();
        Utils::Fade(sign, Utils::FromNow, 0, 1, 0.4f, [&sign] { sign.Destroy(); });
    }

    void CraftController::FlyingElementShadow(Vector2 pos, const std::string& elemId)
    {
        auto& shadow = GlobalTime::CreateElement(*UILinks::I->StartsUI, elemId);
        shadow.ImType->SetActive(false);
        shadow.Quantity->Content = fmt::format("+{}", BoardSpell::CubeElements);
        // The place is put before the move starts, because the 150 upwards are counted from it.
        // The shadow is destroyed when that second is over.
        CellCover::Put(shadow, UILinks::I->StartsUI->GetTransform().ToLocal({pos.X, pos.Y, 0}));
        shadow.GetTransform().SetScale(0.7f);
        Tweens::MoveLocal(shadow.GetTransform(), EAxis::Y, 150, 1)
            .ByAmount()
            .OnDone([&shadow] { shadow.DestroyObject(); });
    }

    void CraftController::CreateLineExplosive(Object& from, Object& to, Action onEnd)
    {
        PlayBoardSound("Quest/Good/GoodMagic", 0.5f);
        auto& snake = *Clone(Templates::Find<Snake>("UI/Craft/ExplosivePref"), {.Parent = UILinks::I->EffectUIOn});
        // Both ends must be set before ShowBubbles is called, as the effect runs between them.
        snake.Begin = &from;
        snake.End = &to;
        snake.ShowBubbles(std::move(onEnd));
    }

    void CraftController::CreateEqulibrium(Object& from, Object& to, Action onEnd, bool isGood)
    {
        constexpr float Near = 350, Far = 500;
        TopPanelContr->ShowHidePanel(true);
        // Dividing by the canvas's scale turns world units into canvas units, so the limits hold
        // at any screen size. A gap of 4 at a scale of 0.01 is 400, which gives 2; below 350 it is
        // 1, and from 500 on it is 3.
        const float distance = Vector3::Distance(from.GetTransform().Position(), to.GetTransform().Position()) /
                               UILinks::I->MainCanvas->GetTransform().WorldScale().X;
        Clone(Templates::Find<EqulibriumSnake>("UI/Craft/EqulibriumSnakePref"),
              {.Parent = isGood ? UILinks::I->OnElementUI : UILinks::I->CellUI})
            ->StartShake(from, to, ElementViews(), std::move(onEnd), isGood,
                         distance < Near  ? 1
                         : distance < Far ? 2
                                          : 3);
    }

    void CraftController::Equlibrium(Object& from, bool isGood)
    {
        ShowSmallBar();
        // Good flies to the blue number and evil to the red one, the same labels that ShowBalance
        // fills.
        CreateEqulibrium(from, (isGood ? BluePowerInf : RedPowerInf)->GetObject(), nullptr, isGood);
    }

    void CraftController::ClearFieldBorder(bool clearBack)
    {
        // The background may be gone already, so its link is tested first; the field's border is
        // cleared in either case.
        if (clearBack && CraftBackGroundPartController::I)
            CraftBackGroundPartController::I->DestroyObject();
        Field->ClearFieldBorder();
    }
}
