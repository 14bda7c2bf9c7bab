using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Sea;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.Support.Headless;

/// <summary>
/// All games of a process share what was read from a file of the build and never changes afterwards. Reading was a third of each start.
/// </summary>
public sealed class ReadOnce : AssetReader
{
    private static readonly ConcurrentDictionary<(string Name, string File, Type? Type), Lazy<object?>> Known = new();
    private static readonly PropertyInfo[] PartsOfMap = [.. typeof(MapDefinitions).GetProperties().Where(property => property.CanWrite)];

    /// <summary>No game writes into them. Others get dates, or are sorted and filled up while it runs.</summary>
    private static readonly HashSet<Type> OnlyRead =
    [
        typeof(string), typeof(Translation), typeof(CutsceneInfoCollection), typeof(DialogueCollection),
        typeof(SpeechBubbleCollection), typeof(IdleSpeechBubbleCollection), typeof(StoryQuestCollection), typeof(MapSideQuestsCollection),
        typeof(CharacterAnimationInfo), typeof(SeaWaves), typeof(MapItemInfoCollection), typeof(ResourceItemCollection),
        typeof(DecorationItemsCollection), typeof(EncounterInfoCollection),
        typeof(WildLifeInfoCollection), typeof(MergeOrderInfoCollection), typeof(MergeEventDataCollection), typeof(TileGeneratorTable),
        typeof(TileDefinitionTable), typeof(MergeTileSpecialLockCollection), typeof(EventInfoCollection),
        typeof(PeriodicQuestEventCollection),
        typeof(CascadeEventInfoCollection), typeof(GoldPassThemeCollection), typeof(ProfileAvatarInfoCollection),
        typeof(ClanRewardableActionCollection),
        typeof(CharacterInfoCollection), typeof(RewardedAdInfoCollection), typeof(ProductionBuildingInfoCollection),
        typeof(AnimalBuildingInfoCollection),
        typeof(MineBuildingInfoCollection), typeof(MerchantBuildingInfoCollection), typeof(ClaimableBuildingInfoCollection),
        typeof(TavernFoodInfoCollection), typeof(FurnaceBuildingInfoCollection), typeof(FurnacePrizeInfoCollection),
    ];

    private readonly AssetReader _reader;

    private ReadOnce(AssetReader reader) => _reader = reader;

    public override string Kind => _reader.Kind;
    public override bool MindsType => _reader.MindsType;

    /// <param name="reader">Stays as it is if a game may change what it reads.</param>
    /// <param name="isSeen">Then an atlas has pictures, and they belong to one game.</param>
    public static AssetReader Wrap(AssetReader reader, bool isSeen) =>
        reader.Kind is "rig" or "clip" or "data" or "text" || (reader.Kind == "atlas" && !isSeen) ? new ReadOnce(reader) : reader;

    public override object? Decode(AssetRow row) => Share(row, () => _reader.Decode(row));

    public override object? Decode(AssetRow row, Type wanted)
    {
        if (!MindsType) return Decode(row);
        if (wanted == typeof(MapDefinitions)) return OwnItems((MapDefinitions?)Share(row, () => _reader.Decode(row, wanted), wanted));
        return OnlyRead.Contains(wanted) ? Share(row, () => _reader.Decode(row, wanted), wanted) : _reader.Decode(row, wanted);
    }

    public override object? Finish(AssetRow row, object? decoded) => _reader.Finish(row, decoded);
    public override void Release(object asset) => _reader.Release(asset);

    /// <summary>
    /// The names of those into which a test has written all the same. Any other test of the process may fail by that, and seldom does.
    /// </summary>
    public static List<string> FindChanged() =>
        [.. Known.Where(known => known.Value.IsValueCreated && IsChanged(known.Key, known.Value.Value)).Select(known => known.Key.Name)];

    private static bool IsChanged((string Name, string File, Type? Type) key, object? value)
    {
        if (key.Type is not { } type) return false;
        var read = new DataReader(ContentFormat.Options).Decode(new("", key.Name, "data", key.File, default), type);
        return Write(read) != Write(value);

        string Write(object? table) => JsonSerializer.Serialize(table, type, ContentFormat.Options);
    }

    private static object? Share(AssetRow row, Func<object?> read, Type? wanted = null) =>
        SharedFile.OfBuild(row.Path) is { } file ? Known.GetOrAdd((row.Name, file, wanted), _ => new(read)).Value : read();

    /// <summary>A game notes on the items in which order they are drawn. It writes nothing else into an island.</summary>
    private static MapDefinitions? OwnItems(MapDefinitions? shared)
    {
        if (shared == null) return null;
        var own = new MapDefinitions();
        foreach (var part in PartsOfMap) part.SetValue(own, part.GetValue(shared));
        own.MapItemDefinitions = [.. shared.MapItemDefinitions.Select(item => item.Clone())];
        own.OnDeserialized();
        return own;
    }
}
