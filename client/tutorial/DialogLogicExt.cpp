/*
 * Ties the rules' dialog interpreter to the client's world. The constructor plants two static
 * hooks in it: one answers conditions from the hero, the clock and the person who speaks, the
 * other carries out effects. An effect goes through Act, and what Act accepts is put to the
 * interpreter once more, whose answer, if there is one, lands in Effects and is told to the
 * listeners of OnEffect. A chest or door must be in UsedObject before an effect asks for it, while
 * doors and crafting are put off through Dock.
 */
#include "client/tutorial/DialogLogicExt.h"

#include "client/base/chests/BoxController.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/IOpened.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/StoryRules.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/equipment/BaseItem.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/EHelp.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/persons/QuestPerson.h"
#include "platform/maths/Chance.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        // Counts entries, not amounts: two entries of exactly this name give 2. Without an
        // inventory the list is empty and the answer 0.
        int ItemCount(const std::string& name)
        {
            const auto items =
                PlayerModel::I->Inventory ? PlayerModel::I->Inventory->GetItems() : std::vector<Ref<BaseEquipment>>{};
            return static_cast<int>(std::ranges::count(items, name, [](const auto& item) { return item->Name; }));
        }

        // The fraction is cut off, so 7.9 is compared as 7, and a stat that the profile lacks
        // counts as 0. The hero has to be in the world.
        int HeroStat(EParamType stat)
        {
            const auto attribute = PlayerLinks::PlayerPerson->CombatProfile->GetAttribute(stat);
            return attribute ? static_cast<int>(attribute->GetProfileValue()) : 0;
        }

        // How hard a puzzle may be: that follows from the hero's perks.
        EPuzzleDiffOnLvL PuzzleLevel()
        {
            using enum EPuzzleDiffOnLvL;
            static const std::set<std::string> hardest{"G2", "H1", "A3", "C2"}, medium{"E2", "F2", "G1", "F1"};

            // Null remains when he has no perk at all. One of the hardest settles it at once, and
            // Medium is not lowered by a later perk: F1 followed by one from neither set gives
            // Medium, that other one alone Minimum.
            auto level = Null;
            for (const auto& rule : PlayerModel::I->Player->NoneInventoryItems)
                if (const auto perk = std::dynamic_pointer_cast<BasePerk>(rule))
                {
                    if (hardest.contains(perk->Number))
                        return Maximum;
                    level = medium.contains(perk->Number) || level == Medium ? Medium : Minimum;
                }
            return level;
        }

        // A name that begins with Puz is not looked up: it stands for some puzzle of the hero's
        // level, drawn by chance. Null when none fits, and StartCraft then starts nothing.
        Ref<BaseReciept> FindRecipe(const std::string& name)
        {
            if (!name.starts_with("Puz"))
                return Base::FindReciept(name);
            std::vector<Ref<BaseReciept>> fitting;
            for (const auto& recipe : Base::I->PuzzleList)
                if (const auto puzzle = std::dynamic_pointer_cast<BasePuzzleReciept>(recipe);
                    puzzle && puzzle->diffOnLvL == PuzzleLevel())
                    fitting.push_back(recipe);
            return fitting.empty() ? nullptr : Chance::Source().Pick(fitting);
        }
    }

    DialogLogicExt& DialogLogicExt::I()
    {
        static DialogLogicExt instance;
        return instance;
    }

    DialogLogicExt::DialogLogicExt() : DialogLogic(MakeRef<Common::DialogLogic>())
    {
        // Both hooks are static, so a second instance would take them over from the first. The
        // effect hook holds this; the instance from I() lives until the program ends.
        Common::DialogLogic::ExternalCondition = &DialogExternalCondition;
        Common::DialogLogic::ExternalEffect = [this](auto& dialog, const auto& e) { DialogExternalEffect(dialog, e); };
    }

    void DialogLogicExt::InitDialogParametrs()
    {
        // Without a player or a hero the interpreter keeps what it had, so this has to be called
        // again once both are there.
        if (PlayerModel::I && PlayerModel::I->Character)
            DialogLogic->Init(PlayerModel::Params, PlayerModel::I->Character);
    }

    void DialogLogicExt::AddEffect(const DialogEffect& effect)
    {
        // Stored before the event, so that a listener who reads Effects finds the new one there.
        Effects.push_back(effect);
        OnEffect(effect);
        // A hint or a page of the codex leaves nothing to look at, and a chest's key is no loss.
        const bool isKey =
            effect.Effect == EResult::Currency && effect.Subtype == ToNumber(ECurrency::Keys) && effect.Count < 0;
        // Raised here but not lowered: one effect worth showing is enough, whatever follows it.
        // Keys with a count of -1 leave the flag as it was, keys with +1 raise it.
        if (effect.Effect != EResult::None && !isKey)
            NeedLastShowForEffect = true;
    }

    QuestPersonProfile* DialogLogicExt::GetNpc() const
    {
        // Looked up at each call, since he can leave the world in the middle of a dialog:
        // RemoveNPC does just that.
        return DialogLogic->Npc ? QuestPersonControlSystem::I().GetQuestPerson(*DialogLogic->Npc) : nullptr;
    }

    Vector3 DialogLogicExt::GetNpcPos() const
    {
        const auto* npc = GetNpc();
        return npc ? npc->GetTransform().Position() : Vector3{};
    }

    // ---- what the interpreter asks ----

    bool DialogLogicExt::DialogExternalCondition(const Common::DialogLogic::Condition& c)
    {
        // The numbers handed on are places in the condition. HeroStat has the stat's name at 1 and
        // so the value to compare with at 2; time and distance have that value at 1.
        switch (c.Type)
        {
        case EDialogCondition::TimeFromStart:
            return c.TestEquality(static_cast<int>(Times::TimeFromStartup), 1, nullptr);
        case EDialogCondition::HeroStat: return c.TestEquality(HeroStat(c.GetSubCondition<EParamType>(1)), 2, nullptr);
        case EDialogCondition::Item: return c.TestEqualityOrMore1(ItemCount(c.GetWord(1)), nullptr);
        case EDialogCondition::NpcNear: return PlayerLinks::IsOnOneLand(I().GetNpcPos());
        case EDialogCondition::NpcDistance:
            return c.TestEquality(static_cast<int>(PlayerLinks::GetDistance(I().GetNpcPos())), 1, nullptr);
        // A new external type needs a case of its own: an unknown one throws instead of passing
        // for a condition that is not met.
        default: throw std::invalid_argument("Внешняя проверка не реализована: " + NameOf(c.Type));
        }
    }

    // ---- what it does ----

    void DialogLogicExt::DialogExternalEffect(Common::DialogLogic& dialog, const Common::DialogLogic::Effect& e)
    {
        // False ends it here, with no entry in Effects, no event and no last page.
        // ExternalEffectTest can give nothing as well; then the deed is done but not reported.
        if (!Act(e))
            return;
        if (const auto effect = dialog.ExternalEffectTest(e))
            AddEffect(*effect);
    }

    bool DialogLogicExt::Act(const Common::DialogLogic::Effect& e)
    {
        constexpr float untilLobby = 0.1F;

        switch (e.Type)
        {
        // These three have nothing to do in the world, and false keeps them from being reported
        // through this hook.
        case EDialogEffect::Trait:
        case EDialogEffect::Trast:
        case EDialogEffect::Rnd: return false;
        case EDialogEffect::SetAsAlly:
        case EDialogEffect::RemoveNPC:
        case EDialogEffect::AttackNPC: return ActOnNpc(e);
        case EDialogEffect::Help: TutorialHelper::ShowHelpDelay(e.GetSubCondition<EHelp>(1)); return true;
        case EDialogEffect::EndOfGame: // he has asked for a new land: the victory is paid as he chooses one
            CharacterCreationController::IsNewTerra = !StoryRules::HasNoOtherLand();
            UIController::I->GoToLobby(e.GetSubCondition(ESubScreen::LobbyRegistration, 1), untilLobby);
            return true;
        case EDialogEffect::OpenBox:
            // The object may be of another kind, or gone. That is logged, but the effect still
            // goes on to ExternalEffectTest, and so it is with a door.
            if (auto* box = dynamic_cast<BoxController*>(UsedObject.Get()))
                box->Open();
            else
                Log::Error("No Box", EColor::Dialog);
            return true;
        // The bare effect opens; a word after it, whatever it says, turns that into false.
        case EDialogEffect::OpenDoor: OpenDoor(!e.Has(1)); return true;
        case EDialogEffect::Codex:
            TaskMapQuestControllerSingle::TryAddToCodex(e.GetSubCondition<ECodex>(1),
                                                        e.GetSubCondition(ECodexNotify::Delay, 2));
            return true;
        // The effect is copied into the callback, which runs after the window has closed, when the
        // reference may no longer be valid.
        case EDialogEffect::StartCraft: Dock::DoAfterCloseUI(Ownerless, [e] { StartCraft(e); }); return true;
        // A type without a case does nothing here, yet true lets the interpreter decide whether it
        // is reported.
        default: return true;
        }
    }

    bool DialogLogicExt::ActOnNpc(const Common::DialogLogic::Effect& e)
    {
        auto* npc = GetNpc();
        if (!npc || !npc->Person)
        {
            Log::Error(NameOf(e.Type) + " - No NPC", EColor::Dialog);
            return false;
        }
        if (e.Type == EDialogEffect::SetAsAlly)
            PlayerLinks::PlayerAllies->AddAlly(*npc->Mob, PlayerLinks::PlayerTransform, true, EMoveType::MoveToOwner);
        else if (e.Type == EDialogEffect::AttackNPC)
            PlayerLinks::PlayerPerson->ForceAttak(*npc->Person);
        else
        {
            // The light comes first, because it needs his position and he is destroyed right after
            // it.
            EffectsDb::ShowSpawnLight(npc->Person->Position());
            npc->DestroyObject();
        }
        return true;
    }

    void DialogLogicExt::OpenDoor(bool isOpen) const
    {
        // Tested now, so that a wrong object is logged at once and the cast to a reference below,
        // which throws on a wrong type, meets one that fits.
        if (!dynamic_cast<IOpened*>(UsedObject.Get()))
            return Log::Error("No Door", EColor::Dialog);
        // The callback has its own copy of the link: UsedObject may point to something else by the
        // time the 3D view is back.
        Dock::DoWhen3dGame(UsedObject, 1,
                           [door = UsedObject, isOpen] { dynamic_cast<IOpened&>(*door).OpenKey(isOpen); });
    }

    void DialogLogicExt::StartCraft(const Common::DialogLogic::Effect& e)
    {
        // What the dialog names goes before the recipe that the player's craft has next.
        const auto name = e.Has(1) ? e.GetWord(1) : PlayerModel::I->Player->Craft->NextCraftQuest;
        LOG(Info, "Recept Name: " + name);
        const auto recipe = FindRecipe(name);
        // ShowPrinter is a routine and needs the Hub to run it; crafting starts in its callback,
        // not here.
        if (recipe && UIPlayController::I)
            FrameLoop::Hub().Run(
                UIPlayController::I->ShowPrinter([recipe] { CraftCommon::StartCraftFromTask(recipe); }));
    }
}
