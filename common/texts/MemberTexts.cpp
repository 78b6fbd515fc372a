/*
 * Turns members of the enumerations for chats, quests, orders, ratings, research and settings into
 * words for the player. Most functions hold a constant table that pairs members with strings of
 * TextResource and pass it to Find, which falls back on the member's own name, or to FindOr, which
 * falls back on a text they choose. A switch takes over where the text needs a number, the
 * player's own place or the words of another enumeration. Nothing is cached here, so a call
 * returns the strings as they stand at that moment, and the functions can be called in whatever
 * order suits the caller.
 */
#include "common/texts/MemberTexts.h"

#include "common/operations/EOperation.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EBonusGroup.h"
#include "common/player/rewards/ELootbox.h"
#include "common/protocol/ETerraObject.h"
#include "common/protocol/people/EMessageType.h"
#include "common/protocol/people/ERatingOrder.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/Location.h"
#include "common/terra/holding/EOrderType.h"
#include "common/terra/holding/ResearchBlock.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/MemberWords.h"
#include "common/texts/TextResource.h"
#include "common/util/EChatContent.h"
#include "common/util/ESettingsTitle.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common::TextLocalExt
{
    using T = TextResource;

    std::string GetText(EBattleSkill e)
    {
        using enum EBattleSkill;
        // A row holds the address of a static string, which is a constant expression, so the table
        // can be constexpr; the characters are read later, in Find. The using enum stays inside
        // the function because names such as Boss and Building occur in several enumerations and
        // would clash in a wider scope.
        static constexpr Text<EBattleSkill> texts[] = {{Gold, &T::ЗолотыеМонеты},
                                                       {Black, &T::ЧёрныеМонеты},
                                                       {Mastery, &T::Мастерство},
                                                       {Luck, &T::Удача},
                                                       {Multykill, &T::Мультикил}};
        // The compiler does not report a member that has no row. A new skill builds without one
        // and then appears under its NameOf result.
        return Find(texts, e);
    }

    std::string GetText(EBonusGroup e)
    {
        using enum EBonusGroup;
        // Build, Super and Building share one word, so the group cannot be worked out again from
        // the text.
        static constexpr Text<EBonusGroup> texts[] = {{Uskor, &T::Ускорители}, {Usil, &T::Усилители},
                                                      {Fan, &T::Развлекатели}, {Build, &T::Здания},
                                                      {Super, &T::Здания},     {Building, &T::Здания}};
        // A group outside the table passes as Предметы and not under its code name, so a forgotten
        // row is easy to miss here.
        return FindOr(texts, e, TextResource::Предметы);
    }

    std::string GetText(EChatContent e)
    {
        using enum EChatContent;
        // Rows are found by comparing members, not by position. Their order is free, and
        // renumbering EChatContent does not disturb the table.
        static constexpr Text<EChatContent> texts[] = {{Weapon, &T::ОРУЖИЕ},
                                                       {Armor, &T::БРОНЯ},
                                                       {Ability, &T::СПОСОБНОСТИ},
                                                       {Mobs, &T::МОБЫ},
                                                       {Buildings, &T::ЗДАНИЯ},
                                                       {Publicks, &T::ЧАТЫ},
                                                       {Messages, &T::СООБЩЕНИЯ},
                                                       {System, &T::Система},
                                                       {OffReversReports, &T::ОффлайнУрон},
                                                       {Operations, &T::Операции},
                                                       {DaysReports, &T::ОтчетыПоДням},
                                                       {Market, &T::Аукцион},
                                                       {Social, &T::Социалка},
                                                       {Events, &T::События}};
        return Find(texts, e);
    }

    std::string GetText(EGerb e)
    {
        using enum EGerb;
        static constexpr Text<EGerb> texts[] = {{DefendTerra, &T::АтакаПолностьюОтбита},
                                                {CaptureTerra, &T::ЗемляЗахвачена},
                                                {LevelUp, &T::НовыйУровень},
                                                {Boss, &T::БоссПовержен},
                                                {Day, &T::НаградаЗаПрошлыйДень}};
        // The fallback is a full headline, ЗаданиеВыполнено, shared by the members without a row.
        // With Find in its place the victory window would show their code names.
        return FindOr(texts, e, TextResource::ЗаданиеВыполнено);
    }

    std::string GetText(ELevelBonus e)
    {
        using enum ELevelBonus;
        // The same member name can have other words in another enumeration: Boss is НовыеБоссы
        // here, but БоссПовержен in the table for EGerb.
        static constexpr Text<ELevelBonus> texts[] = {
            {Boss, &T::НовыеБоссы},           {Points, &T::НовыеРежимыИгры},      {Terra, &T::НовыеЗемли},
            {Building, &T::НовыеЗдания},      {Ally, &T::НовыйНаёмник},           {Element, &T::НовыйЭлемент},
            {Ability, &T::СлотСпособности},   {Class, &T::НовыеТактики},          {Craft, &T::НовыеРецептыКрафта},
            {Skill, &T::РостУронаИПрочности}, {Round, &T::КФизическомуПараметру}, {QuestPerson, &T::НовыеСоюзники},
            {Attack, &T::БонусКНавыкуБоя}};
        return Find(texts, e);
    }

    std::string GetText(EMainTarget e)
    {
        using enum EMainTarget;
        // The prefixes Main, Save and Explore do not show in the text: the three
        // CaptureTerraSilver members give one instruction, and so do the three LoseTerraSilver
        // members. The word for the group comes from GetText(EMainTargetGroup).
        static constexpr Text<EMainTarget> texts[] = {{TCaptureTerra, &T::ЗахватывайтеЗемли},
                                                      {TBossHunt, &T::ПобеждайтеБоссов},
                                                      {MainCaptureTerraSilver, &T::ЗахватСеребра},
                                                      {SaveCaptureTerraSilver, &T::ЗахватСеребра},
                                                      {ExploreCaptureTerraSilver, &T::ЗахватСеребра},
                                                      {MainLoseTerraSilver, &T::ПотеряСеребра},
                                                      {SaveLoseTerraSilver, &T::ПотеряСеребра},
                                                      {ExploreLoseTerraSilver, &T::ПотеряСеребра},
                                                      {MainNabeg, &T::СовершайтеНабеги},
                                                      {MainReverse, &T::ОбороняйтеЗемли},
                                                      {TAdd4Builds, &T::СтройтеЗдания},
                                                      {TBuildTemplate, &T::ВосстанавливайтеЗдания},
                                                      {SaveUpgrade, &T::УлучшайтеЗдания},
                                                      {SaveCovcheg, &T::ГибернируйтеВыживших},
                                                      {TAdd2Loyalists, &T::ВыполняйтеЗадания},
                                                      {TCitizensNeeds, &T::УдовлетворяйтеНуждыВыживших},
                                                      {ExploreKillCastleBoss, &T::ПобеждайтеБоссовГруппировок},
                                                      {ExploreFindCastleBoss, &T::ОбнаруживайтеБоссов},
                                                      {ExploreStone, &T::НаходитеСведения},
                                                      {ExploreTresure, &T::НаходитеСокровища}};
        return Find(texts, e);
    }

    // Names the thing achieved where GetText(EMainTarget) gives an instruction: TBossHunt is Боссы
    // here and ПобеждайтеБоссов there. The two tables are independent, so a new target needs a row
    // in each to be worded in both.
    std::string GetTextFinish(EMainTarget e)
    {
        using enum EMainTarget;
        static constexpr Text<EMainTarget> texts[] = {{TCaptureTerra, &T::Земли},
                                                      {TBossHunt, &T::Боссы},
                                                      {MainCaptureTerraSilver, &T::ЗахватыСеребра},
                                                      {SaveCaptureTerraSilver, &T::ЗахватыСеребра},
                                                      {ExploreCaptureTerraSilver, &T::ЗахватыСеребра},
                                                      {MainLoseTerraSilver, &T::ПотериСеребра},
                                                      {SaveLoseTerraSilver, &T::ПотериСеребра},
                                                      {ExploreLoseTerraSilver, &T::ПотериСеребра},
                                                      {MainNabeg, &T::Набеги},
                                                      {MainReverse, &T::Обороны},
                                                      {TAdd4Builds, &T::Здания},
                                                      {TBuildTemplate, &T::Восстанавления},
                                                      {SaveUpgrade, &T::Улучшения},
                                                      {SaveCovcheg, &T::Гибернации},
                                                      {TAdd2Loyalists, &T::Задания},
                                                      {ExploreKillCastleBoss, &T::БоссыГруппировок},
                                                      {ExploreFindCastleBoss, &T::НайденныеБоссов},
                                                      {ExploreStone, &T::Сведения},
                                                      {ExploreTresure, &T::Сокровища}};
        return Find(texts, e);
    }

    std::string GetTextTutor(EMainTarget e)
    {
        using enum EMainTarget;
        // Just four targets have words of this kind. For another target Find returns its code
        // name, so a caller should ask only for these four.
        static constexpr Text<EMainTarget> texts[] = {{TCaptureTerra, &T::ЗахватиNземлю},
                                                      {TBossHunt, &T::ОдолейОтступника},
                                                      {TAdd4Builds, &T::ПостройNоборону},
                                                      {TAdd2Loyalists, &T::ПозаботьсяОВыживших}};
        return Find(texts, e);
    }

    std::string GetText(EMainTargetGroup e)
    {
        using enum EMainTargetGroup;
        // GetText(ERatingOrder) borrows these three words for its orders Main, Save and Explore,
        // so a change here also renames those ratings.
        static constexpr Text<EMainTargetGroup> texts[] = {
            {Main, &T::Экспансия}, {Save, &T::Развитие}, {Explore, &T::Влияние}};
        return Find(texts, e);
    }

    std::string GetTextWin(EMainTargetGroup e)
    {
        using enum EMainTargetGroup;
        // Each kind of victory is one whole string. It is not put together from the group's name,
        // because the noun changes its ending inside the phrase.
        static constexpr Text<EMainTargetGroup> texts[] = {
            {Main, &T::Победадоминацией}, {Save, &T::Победастроительством}, {Explore, &T::Победавлиянием}};
        return Find(texts, e);
    }

    // Gives the group in the case that Russian needs after a preposition: Main is Экспансия in
    // GetText and Экспансии here. The ending cannot be derived by a common rule in code, so the
    // forms are strings of their own.
    std::string GetTextIn(EMainTargetGroup e)
    {
        using enum EMainTargetGroup;
        static constexpr Text<EMainTargetGroup> texts[] = {
            {Main, &T::Экспансии}, {Save, &T::Развитии}, {Explore, &T::Влиянии}};
        return Find(texts, e);
    }

    std::string GetText(EMessageType e)
    {
        using enum EMessageType;
        // Sosedy and Korpus share КОРПУС. These are the general words; the overload with
        // PlayerParams returns to them when it has no particular place to name.
        static constexpr Text<EMessageType> texts[] = {
            {World, &T::МИР},     {Location, &T::СЕКТОР}, {SubLocation, &T::ЗОНАКОНФЛИКТА},
            {Sosedy, &T::КОРПУС}, {Korpus, &T::КОРПУС},   {Brigada, &T::БРИГАДА}};
        return Find(texts, e);
    }

    // Prefers the name of the player's actual place to the general word. p.Player must not be null
    // for Location, SubLocation and Sosedy, where it is followed without a check; the remaining
    // types do not touch it.
    std::string GetText(EMessageType e, const PlayerParams& p)
    {
        // ELocation::None means that there is no place to name, so the general word stands in, for
        // example СЕКТОР for Location. The call inside picks the overload with one argument, so
        // this is not a recursion.
        const auto nameOf = [e](ELocation place) { return place == ELocation::None ? GetText(e) : Name(place); };
        switch (e)
        {
        // The sector is the parent of the player's location, one step up, while SubLocation below
        // names the location itself.
        case EMessageType::Location: return nameOf(p.Player->GetLocation().Parent);
        case EMessageType::SubLocation: return nameOf(p.Player->Location);
        case EMessageType::Sosedy: return "ЗОНА №" + p.Player->SocialMap;
        case EMessageType::Brigada:
            // TerraPlayer and its Social may be null, and an empty name counts as no name; in
            // these cases the general word БРИГАДА is returned. Each pointer is tested before it
            // is followed, so the order of the conditions must stay. The name goes through
            // InLanguage first, so that the capitals are made from the text that is shown.
            if (p.TerraPlayer && p.TerraPlayer->Social && !p.TerraPlayer->Social->BrigadName.empty())
                return StringExtensions::ToUpper(InLanguage(p.TerraPlayer->Social->BrigadName));
            return GetText(e);
        default: return GetText(e);
        }
    }

    std::string GetText(EOperationMember e)
    {
        using enum EOperationMember;
        // HeroTopCP and HeroTopDay have complete strings of their own, so a change to Герой does
        // not carry over to them.
        static constexpr Text<EOperationMember> texts[] = {{Loyalist, &T::Лоялист},
                                                           {Officer, &T::Офицер},
                                                           {Quest, &T::Союзник},
                                                           {Hero, &T::Герой},
                                                           {HeroTopCP, &T::ГеройВТоп10ПоБП},
                                                           {HeroTopDay, &T::ГеройВТоп10ПоУдержанию}};
        return Find(texts, e);
    }

    std::string GetText(EOrderType e)
    {
        using enum EOrderType;
        // Both block orders read Блокировка, so the text alone does not tell which of them is
        // meant. GetText(ESlot) does have separate words for Delivery and Melt.
        static constexpr Text<EOrderType> texts[] = {
            {Element, &T::Элементы},         {Ally, &T::Наёмники},       {Dron, &T::Дроны}, {Collection, &T::Материалы},
            {BlockDelivery, &T::Блокировка}, {BlockMelt, &T::Блокировка}};
        return Find(texts, e);
    }

    std::string GetText(ERatingOrder e)
    {
        using enum ERatingOrder;
        // Time, TimeAlly and TimeEnemy share one title, so a screen that offers them side by side
        // has to tell them apart by other means.
        static constexpr Text<ERatingOrder> texts[] = {{Rating, &T::Рейтинг},
                                                       {Favorite, &T::Избранное},
                                                       {Friends, &T::Друзья},
                                                       {Clans, &T::Клан},
                                                       {Time, &T::Удержание},
                                                       {TimeAlly, &T::Удержание},
                                                       {TimeEnemy, &T::Удержание},
                                                       {Referrals, &T::Реферралы},
                                                       {Sosedy, &T::Соседи},
                                                       {TitanSosedy, &T::ЧленыБригады},
                                                       {TitanBrigady, &T::РейтингБригад},
                                                       {TitanBuild, &T::СтройкаЕгеря}};
        // These four are settled before the table is searched. None has to be caught here, since
        // FindOr would otherwise title it БоевойПотенциал. Main, Save and Explore take the words
        // of their target groups, which keeps a rating and its group under the same name.
        switch (e)
        {
        case None: return "";
        case Main: return GetText(EMainTargetGroup::Main);
        case Save: return GetText(EMainTargetGroup::Save);
        case Explore: return GetText(EMainTargetGroup::Explore);
        default: break;
        }
        // An order with neither a case nor a row is titled as a rating by БоевойПотенциал.
        return FindOr(texts, e, TextResource::БоевойПотенциал);
    }

    std::string GetText(EResearchBlock e)
    {
        using enum EResearchBlock;
        // Titles without a level. The overload with nextLevel uses other strings and does not
        // build on these, so a new block has to be added in both places.
        static constexpr Text<EResearchBlock> texts[] = {
            {Ally, &T::ПовышениеНаёмников}, {Dron, &T::УлучшениеДронов}, {Building, &T::ПовышениеЭффективностиЗданий}};
        return Find(texts, e);
    }

    std::string GetText(EResearchBlock e, int nextLevel)
    {
        // For Ally and Dron the number follows the text directly, so a gap between them has to be
        // part of the resource string; Building adds a blank and a percent sign itself. With
        // nextLevel 5 the endings are "5" and " 5%". The number is printed as passed, so for
        // Building the caller supplies the percentage.
        switch (e)
        {
        case EResearchBlock::Ally: return fmt::format("{0}{1}", T::ИзучитьПовышениеНаёмниковДоУровня, nextLevel);
        case EResearchBlock::Dron: return fmt::format("{0}{1}", T::ИзучитьУлучшениеДроновДоУровня, nextLevel);
        case EResearchBlock::Building:
            return fmt::format("{0} {1}%", T::ИзучитьПовышениеЭффективностиЗданийДо, nextLevel);
        // Without a wording for the block the level is dropped and the name stands alone.
        default: return NameOf(e);
        }
    }

    std::string GetText(ESettingsTitle e)
    {
        using enum ESettingsTitle;
        static constexpr Text<ESettingsTitle> texts[] = {
            {Graphic, &T::Графика}, {GamePlay, &T::Геймплей}, {Localisation, &T::Язык}, {Sound, &T::Звук}};
        // A title without a row stays blank instead of showing its code name. The literal becomes
        // a temporary string that lives until FindOr has copied it into the result.
        return FindOr(texts, e, "");
    }

    std::string GetText(ESlot e)
    {
        using enum ESlot;
        // The words name the slot itself; what an order in it contains is worded by
        // GetText(EOrderType).
        static constexpr Text<ESlot> texts[] = {{Delivery, &T::СлотДоставки}, {Melt, &T::СлотСборки}};
        return Find(texts, e);
    }

    std::string GetText(ETerraObject e)
    {
        using enum ETerraObject;
        // The words do not always follow the member names: RockYellow is ТехногенныеОбломки and
        // Trigger is Аномалии. This table is the place to match what the player reads with its
        // member.
        static constexpr Text<ETerraObject> texts[] = {
            {Trigger, &T::Аномалии},        {RockBrown, &T::КоричневыеКамни},
            {RockBlue, &T::СиниеКамни},     {RockYellow, &T::ТехногенныеОбломки},
            {Column, &T::ПодземныеКолонны}, {Cube, &T::КубыПоверхности}};
        return Find(texts, e);
    }

    std::string LoadInfoAddLimit(EOrderType e)
    {
        using enum EOrderType;
        static constexpr Text<EOrderType> texts[] = {{Ally, &T::ПостройтеБольшеКазарм},
                                                     {Dron, &T::ПостройтеБольшеЗаводов},
                                                     {Collection, &T::НужноБольшеИнгридиентов}};
        // The rows tell the player what there should be more of. Other orders, such as Element,
        // have no such advice and get the plain statement that the limit is exceeded.
        return FindOr(texts, e, TextResource::ПревышенЛимит);
    }

    std::string GetBonusXpText(EBonus e)
    {
        // The amounts are taken from MainConstants on each call, so the text follows when a
        // constant is changed.
        switch (e)
        {
        case EBonus::DaylikXpAlly: return fmt::format("+{0}XP", MainConstants::DaylikXpAlly);
        case EBonus::DaylikXpDron: return fmt::format("+{0}XP", MainConstants::DaylikXpDron);
        // The constant is a share of one, and the factor 100 turns it into per cent, as 0.5 into
        // 50. The two cases above print their constants unscaled as points.
        case EBonus::DaylikXpBuilding: return fmt::format("+{0}%", MainConstants::DaylikXpBuilding * 100);
        // Other bonuses have no such text. Empty is the normal answer for them, not an error.
        default: return "";
        }
    }
}
