/*
 * Compares three things: the keys that the game plays, the rows that lead from a key to an asset,
 * and the files in content/sounds. Check reports rows whose asset no file provides, and keys from
 * Wanted that have no row. Unheard goes the other way, from known keys over rows and their takes
 * to the files, and reports files that nothing reaches. Wanted is strict about what counts as
 * playing and Unheard is generous, so that neither raises false alarms.
 */
using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Sounds;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>
/// Whatever the game plays can be heard: it passes over a key that it doesn't find, and nobody would notice. And nothing is made that
/// nobody plays.
/// </summary>
public sealed partial class SoundRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var rows = content.Table<SoundAssetCollection>().SoundAssetDictByKey;
        var sources = SoundSource.In(content.Folders.Sounds).ToList();
        // One source can provide several names, so assets are looked up among all names and not
        // among the keys of the sources.
        var made = sources.SelectMany(source => source.Names()).ToHashSet();
        // Unheard needs the program's text: without it hardly any key would be known, and sounds
        // in use would be reported. Wanted can do without, as the search in the program then finds
        // nothing and only the keys from constants and tables remain.
        return
        [
            .. rows.Values.Where(sound => !made.Contains(sound.AssetName))
                .Select(sound => Mistake.InTable<SoundAssetCollection>(
                    $"Key {sound.Key}", $"there is no \"{sound.AssetName}\" in content/sounds.")),
            .. Wanted(content).Where(wanted => !rows.ContainsKey(wanted.Key))
                .Select(wanted => new Mistake("sounds/effects", wanted.Key,
                    $"{wanted.Who} plays this sound. Add it, or a row in Sounds that names another.")),
            .. content.Program.IsThere ? Unheard(content, sources, made, rows.Values) : [],
        ];
    }

    /// <summary>
    /// Keys() catches only literals in a call that plays sound or in an assignment to a name ending
    /// in Sound or SOUND. PlaySound("chop") in Tree.cs gives the key "chop" with "Tree.cs" as the
    /// one who plays it.
    /// </summary>
    private static IEnumerable<(string Key, string Who)> Wanted(GameContent content) =>
    [
        .. content.Program.Find(Keys()),
        .. EncounterViewConstants.All.Select(sound => (sound, "Helping somebody")),
        .. BoardSounds.All.Select(sound => (sound, "The merge table")),
        .. TouchSounds.All.Select(sound => (sound, "Work in a bed or a pen")),
        (AnimalPopup.SoundOf(null), "Touching an empty place in a pen"),
        .. content.Islands.SelectMany(island => island.Items).Where(item => item.ItemType.IsBasicMapItem())
            .Select(item => (ItemWork.SoundOf(item), $"Clearing a {item.ItemType}")).Distinct(),
        .. SoundsOfBuildings(content),
    ];

    private static IEnumerable<(string Key, string Who)> SoundsOfBuildings(GameContent content) =>
    [
        .. content.Table<FurnaceBuildingInfoCollection>().FurnaceBuildings
            .Select(furnace => (FurnaceIngredientItem.SoundOf(furnace.Type), $"Feeding the {furnace.Type}")),
        .. content.Table<AnimalBuildingInfoCollection>().AnimalBuildings.SelectMany(building => building.Recipes)
            .Select(recipe => (AnimalPopup.SoundOf(recipe.AnimalType), $"Touching a {recipe.AnimalType}")).Distinct(),
    ];

    private static IEnumerable<Mistake> Unheard(
        GameContent content, IEnumerable<SoundSource> sources, HashSet<string> made, IEnumerable<SoundAsset> rows)
    {
        // These are keys, not assets. Any quoted word of the program and any parameter of a
        // cutscene counts, since a key may reach the player by way of a variable. Map items go by
        // the whole enum here, whereas Wanted asks only for those that stand on islands.
        HashSet<string> known =
        [
            .. content.Program.Find(Words()).Select(word => word.Name),
            // An island's tune bears its name
            .. Directory.EnumerateDirectories(content.Folders.Maps).Select(island => Path.GetFileName(island)),
            .. content.Table<CutsceneInfoCollection>().Cutscenes.SelectMany(scene => scene.Data)
                .SelectMany(command => command.Parameters.Values.Values),
            .. Enum.GetValues<MapItemType>().Select(type => ItemWork.SoundOf(new() { ItemType = type })),
            .. SoundsOfBuildings(content).Select(sound => sound.Key),
        ];
        // A key and its asset may differ in name, so the way leads through the rows; a known key
        // without a row makes no file count as played.
        var played = rows.Where(row => known.Contains(row.Key))
            .SelectMany(row => Takes.Of(row.AssetName, made.Contains)).ToHashSet();
        return sources.Where(source => !played.Contains(source.Key))
            .Select(source => new Mistake(source.IsTune ? "sounds/music" : "sounds/effects", source.Key,
                "nobody plays this sound. Play it somewhere, or take it away. Takes of one are numbered from 2 on without a gap."));
    }

    /// <summary>They are handed to whoever plays them, or have a name that says what they are.</summary>
    [GeneratedRegex(@"(?<=Sound(?:IfExists|OnceAFrame|s\.Play)?\([^)]*|(?:Sound|SOUND) = )""(\w+)""")]
    private static partial Regex Keys();

    /// <summary>Any of them may be the key of a sound.</summary>
    [GeneratedRegex(@"""(\w+)""")]
    private static partial Regex Words();
}
