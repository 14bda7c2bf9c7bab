/*
 * Checks the texts in two stages. First it gathers the keys that the game will ask for, by KeysIn
 * from fields of rows and by KeysOfNames from names that the game builds out of types, quests and
 * tasks, and looks for them in the first language. Then Compare holds each other language against
 * the first, so a key needs to be looked up only once to be ensured everywhere. Beside that,
 * Nameless finds fields for keys that were left empty, and Check finds texts that are themselves
 * keys.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Live.Winds;
using BrindleCove.Game.Live.Winds.Popup;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Interaction.Doubts;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Quests.Tasks.Clearing;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>Everything that has a name has one in every language.</summary>
public sealed partial class TextRule : IContentRule
{
    /// <summary>
    /// Mistakes in the first language are filed under this code, and Check leaves it out of
    /// Compare, where it would only meet itself.
    /// </summary>
    private const string First = LanguageCodeMapper.DefaultLanguageCode;

    /// <summary>
    /// A wanted key that is missing in the first language is reported once, not for each language.
    /// KeysIn can blame the row that names the key; KeysOfNames has no such field to show, so its
    /// mistakes point to the texts. A text equal to a key is refused in every language, the first
    /// included: if "shop_title" is a key, no text may read "shop_title".
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var texts = content.FirstTexts;
        return
        [
            .. Nameless(content),
            .. content.Rows.SelectMany(row => KeysIn(row).Where(key => !texts.ContainsKey(key)).Select(key => row.Wrong(
                $"the text \"{key}\" is missing. Add it to content/{GameContent.PlaceOfFirstTexts}."))),
            .. KeysOfNames(content).Where(key => !texts.ContainsKey(key)).Select(key => Missing(First, key)),
            .. from language in content.Texts
               from text in language.Value
               where texts.ContainsKey(text.Value)
               select new Mistake($"texts/{language.Key}", text.Key,
                   $"\"{text.Value}\" is a key itself, and the game would show the text of that. Write it differently."),
            .. content.Texts.Where(language => language.Key != First).SelectMany(language => Compare(texts, language.Value, language.Key)),
        ];
    }

    /// <summary>Players would see an empty button or bubble.</summary>
    private static IEnumerable<Mistake> Nameless(GameContent content) =>
        from part in TypedPart.AllIn(content)
        from field in ContentFormat.Options.GetTypeInfo(part.Class).Properties
        where field.Set != null && field.Name.EndsWith("TranslationKey", StringComparison.Ordinal) && $"{part.Json[field.Name]}" == ""
        select part.Row.Wrong($"players would read nothing here. Name a text in \"{part.PlaceOf(field.Name)}\".");

    /// <summary>
    /// Looks into all parts of the row and goes by the end of the field's name, so one key and a
    /// list of keys are told apart by the plural. "TranslationKey": "a" beside
    /// "HintTranslationKeys": ["b", ""] gives a and b. Empty keys are dropped, because there is no
    /// text to look up; an empty single key is a matter for Nameless.
    /// </summary>
    private static IEnumerable<string> KeysIn(ContentRow row) => row.Parts().SelectMany(part => part).SelectMany(field => field.Value switch
    {
        JsonValue key when field.Key.EndsWith("TranslationKey", StringComparison.Ordinal) => [(string)key!],
        JsonArray keys when field.Key.EndsWith("TranslationKeys", StringComparison.Ordinal) => keys.Select(key => (string)key!),
        _ => Enumerable.Empty<string>(),
    }).Where(key => key != "");

    /// <summary>Those that follow from a table, or stand there in a field that isn't called "TranslationKey".</summary>
    private static IEnumerable<string> KeysOfNames(GameContent content) =>
    [
        .. content.Table<CharacterInfoCollection>().CharacterInfos.Select(character => character.TranslationKey),
        .. content.Islands.Select(island => island.Source.Name)
            .SelectMany(map => new[] { MapDescriptorCinematic.TitleKeyOf(map), MapDescriptorCinematic.InfoKeyOf(map) }),
        .. content.Maps.SelectMany(map => map.TurningPoints.Select(quest => MapDescriptorCinematic.InfoKeyOf(map.TemplateName, quest))),
        .. content.Maps.Where(map => map.Rewards.Count > 0).Select(IslandRewards.TitleOf),
        .. content.Table<EncounterInfoCollection>().EncounterInfos.SelectMany(encounter => encounter.OwnTexts),
        .. content.MapItems.SelectMany(info => info.PickedPictures.Count == 0 ? info.Curiosities.Concat(info.Ornaments) : info.Curiosities)
            .Distinct().Select(ClearingDoubts.WordsFor),
        .. content.Table<ProductionBuildingInfoCollection>().ProductionBuildings.SelectMany(KeysOf),
        .. content.Table<FurnaceBuildingInfoCollection>().FurnaceBuildings.SelectMany(fire => FurnaceTexts.AllOf(fire.Type)),
        .. content.Named.All.Where(row => row.Bundle == ItemLooks.Bundle && (string?)row.Value?["use"] == RestorableTemplates.Restorable)
            .Select(row => LandmarkBehaviour.UseKeyOf(ItemKind.Parse(row.Name, row.Bundle).Subtype)),
        .. content.Table<AnimalBuildingInfoCollection>().AnimalBuildings.SelectMany(house => house.Recipes)
            .Select(animal => AnimalBuildingItem.LifeKeyOf(animal.AnimalType)),
        .. content.TablesWith<ILimitableInfoCollection>().SelectMany(table => table.GetLimitableInfoList())
            .Select(info => LevelUpUnlockedItem.MoreKeyOf(info.TranslationKey)).Distinct(),
        .. Enum.GetValues<FeatureType>().Where(feature => feature != FeatureType.None).SelectMany(FeatureTypeHelper.GetTranslationKeys),
        .. content.Events.SelectMany(island => new[] { island.Description, island.GetTokenKey() }),
        .. content.Table<PeriodicQuestEventCollection>().Events.Select(week => week.Description),
        .. content.Table<ChainOfferCollection>().ChainOfferData.Select(gangway => gangway.ChainOfferName),
        .. content.Table<BuffEventCollection>().BuffEvents.SelectMany(weekend => weekend.Buffs)
            .Select(wind => BuffEventInfoItem.EffectKeyOf(wind.Id)).Distinct(),
        .. content.Story.Where(quest => quest.TranslationKey != "").Select(quest => quest.GetStoryKey()),
        .. content.Story.Concat(content.LiveQuests.Select(row => row.Quest)).SelectMany(quest => quest.Tasks)
            .Select(task => ClearedBy(content, task)).OfType<MapItemTypeTuple>()
            .Select(thing => BasicTaskHandler.KeyFor(ClearMapItemTaskHandler.TitleKeyOf(thing.Type), thing.Subtype)).Distinct(),
    ];

    /// <summary>
    /// The popup asks for a hint for each workshop, but the button and the title for upgrading are
    /// wanted only where there are stages. MaxStage 0 gives one key, MaxStage 3 gives three.
    /// </summary>
    private static IEnumerable<string> KeysOf(ProductionBuildingInfo workshop)
    {
        yield return ProductionPopupHeaderArea.HintKeyOf(workshop.Type);
        if (workshop.MaxStage == 0) yield break;
        yield return ProductionUpgradeArea.ButtonKeyOf(workshop.Type);
        yield return BuildingUpgradePopup.TitleKeyOf(workshop.Type);
    }

    /// <summary>
    /// Finds the thing that a task wants cleared, because the task's title is built from its type
    /// and subtype. ClearMapItem names the thing itself; ClearPosition names only an island and a
    /// cell, so the item standing there is looked up. If the island or the item isn't found, the
    /// guard fails and the result is null, as for other types of task. KeysOfNames drops the nulls
    /// with OfType, so such a task asks for no text here.
    /// </summary>
    private static MapItemTypeTuple? ClearedBy(GameContent content, TaskInfo task) => task.Type switch
    {
        nameof(TaskType.ClearMapItem) => new(task.ItemType(), task.SubType()),
        nameof(TaskType.ClearPosition)
            when content.Islands.Find(island => island.Source.Name == task.MapIndex())?.ItemAt(task.Cell()) is { } item =>
            new(item.ItemType, item.ItemSubType),
        _ => null,
    };

    /// <summary>
    /// Reports keys that only one side has, then texts whose values differ. The last check uses
    /// TryGetValue so that a key missing in the other language isn't reported a second time. "Bring
    /// [[count]] fish" doesn't match a translation with [[number]], since the game could not fill
    /// that in.
    /// </summary>
    private static IEnumerable<Mistake> Compare(Dictionary<string, string> texts, Dictionary<string, string> others, string language) =>
    [
        .. texts.Keys.Except(others.Keys).Select(key => Missing(language, key)),
        .. others.Keys.Except(texts.Keys)
            .Select(key => new Mistake($"texts/{language}", key, $"\"{First}\" doesn't have it. Take it away, or add it there.")),
        .. texts.Where(text => others.TryGetValue(text.Key, out var other) && !ValuesIn(text.Value).SetEquals(ValuesIn(other)))
            .Select(text => new Mistake($"texts/{language}", text.Key, $"it must hold the same [[values]] as \"{text.Value}\".")),
    ];

    private static Mistake Missing(string language, string key) => new($"texts/{language}", key, "this text is missing.");
    /// <summary>
    /// The brackets stay part of each value, which does no harm as both sides keep them. Being a
    /// set, it ignores order and repetition, so a translation may move a value or use it twice.
    /// Texts without values give empty sets, which are equal.
    /// </summary>
    private static HashSet<string> ValuesIn(string text) => [.. Values().Matches(text).Select(match => match.Value)];

    /// <summary>
    /// The lazy ".*?" ends at the nearest "]]", so "[[a]] and [[b]]" gives two values and not one
    /// long one. The dot doesn't match a line feed, so a value must stand on one line.
    /// </summary>
    [GeneratedRegex(@"\[\[.*?\]\]")]
    private static partial Regex Values();
}
