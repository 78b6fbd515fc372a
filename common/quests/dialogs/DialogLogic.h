#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/dialogs/DialogParamParser.h"

namespace Trelvane::Common
{
    struct Character;
    struct Daylik;
    struct Dialog;
    class DialogList;
    struct NextDialog;
    struct QuestPerson;
    struct QuestProfile;

    // Leads one hero through dialogs: picks what is said and what can be answered, and lets both take effect.
    // Client and server run the same class; each adds its world through the two hooks.
    class DialogLogic
    {
    public:
        using Condition = DialogParamParser<EDialogCondition>;
        using Effect = DialogParamParser<EDialogEffect>;

        // What texts may name besides hero and person.
        struct DialogLogicDop
        {
            std::string Obj;
            std::optional<AnyItem> Item;
        };

        Ref<QuestPerson> Npc; // who is talked to, or none
        PlayerParams Params{nullptr};
        Ref<Common::Character> Character;
        Ref<Common::QuestProfile> QuestProfile;
        std::optional<DialogLogicDop> Dop;
        DialogCommand Current; // on show
        Ref<Daylik> SelectedDaylik;

        // The conditions that need the world; they never hold by default.
        static std::function<bool(const Condition&)> ExternalCondition;
        // Applies one effect; InnerEffect by default.
        static std::function<void(DialogLogic&, const Effect&)> ExternalEffect;

        // The one answer to a replica that has none.
        static const Ref<DialogLine>& DefaultNext();

        void Init(const PlayerParams& pp, const Ref<Common::Character>& character);
        void SetContext(const Ref<QuestPerson>& npc) { Npc = npc; }
        Ref<QuestPerson> GetNpc(EMob p);

        // ---- a conversation ----

        // Goes on where the hero stopped, or begins anew.
        void DialogStart(const Ref<Dialog>& dialog, bool startNew);
        void DialogShowAnswers(const Ref<DialogLine>& line); // none ends the dialog
        void DialogSelectAnswer(int number);
        void DialogSelectAnswer(const Ref<DialogLine>& line);

        std::vector<Ref<DialogLine>> GetNextDialogLines(const Dialog& dialog);
        std::vector<Ref<DialogLine>> GetNextDialogLines(const std::vector<Ref<DialogLine>>& lines);
        std::vector<Ref<DialogLine>> GetNextDialogLines(const DialogLine& line);
        bool CanStartDialog(const Dialog& dialog);

        bool IsCondition(const std::string& condition);
        bool IsCondition(const Condition& c);

        // ---- effects ----

        void SetEffect(const std::string& effect);
        static void InnerEffect(DialogLogic& dialog, const Effect& c);
        std::optional<DialogEffect> ExternalEffectTest(const Effect& e); // what it gives, for display
        static std::vector<Effect> GetEffectList(std::string_view effects) { return Effect::ParseLine(effects); }

        void SetVar(const Effect& c);
        std::optional<DialogEffect> AddTrast(const Effect& c);
        std::optional<DialogEffect> SetTrait(const Effect& c);
        void RndEffect(const Effect& c);

        // ---- what the person offers next ----

        void SetNextDialog(const std::string& title, bool removeCurrent);
        void RemoveNextDialog(const std::string& title);
        const NextDialog* FirstNextActiveDialog(const Ref<QuestPerson>& person);

        // ---- texts ----

        // Placeholders filled in. Without colours, coloured words stand in square brackets.
        std::string GetVisibleText(const std::string& text, bool color);
        std::string GetVisibleText(const DialogLine* line);
        std::string GetDialogTextReplace(std::string_view v);
        static std::string RemoveColorTags(const std::string& s);

        // ---- reports for those who write dialogs ----

        std::string GetEditorText(const DialogLine& line);
        std::string GetEffectsEditorInfo(const DialogLine& line);
        static std::string GetConditionsEditor(const std::string& condition,
                                               const std::function<bool(const std::string&)>& isCondition);
        std::string GetEffectsEditor(const std::string& effs,
                                     const std::function<std::vector<DialogEffect>(const std::string&)>& effects);
        std::vector<DialogEffect> SetEffectTest(const std::string& effect);
        std::string TestQuest(const DialogLine& l); // what is wrong with a line
        std::string ToTestString(const Dialog& d);
        std::string ToTestString(const DialogList& dl);
        void TestInit(); // a hero, a person and a map to try dialogs on

    private:
        template <class Lines>
        Ref<DialogLine> FirstOf(const Lines& lines); // whose condition holds
        static std::vector<Ref<DialogLine>> AllNext(const DialogLine& line);

        void ShowReplica(const Ref<DialogLine>& line);
        void ShowParts(const DialogLine& line, const std::vector<std::string>& parts);

        bool IsHeroCondition(const Condition& c) const;
        bool IsPlayerCondition(const Condition& c) const;
        static bool IsHoldingCondition(const Condition& c, TerraPlayer& tp);
    };
}
