using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.ContentTools.Maps;
using BrindleCove.ContentTools.Merging;
using BrindleCove.ContentTools.Texts;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Ui.Texts.Colors;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.ContentTools.Checks;

/// <summary>All that designers have written, read by the classes that read it in the game, though less forgiving.</summary>
public sealed class GameContent
{
    /// <summary>Where the <see cref="FirstTexts"/> lie, below the folder "content".</summary>
    public const string PlaceOfFirstTexts = "texts/" + LanguageCodeMapper.DefaultLanguageCode;

    /// <summary>A field that the game doesn't know would be dropped in silence, and rules don't look for numbers in quotes.</summary>
    private static readonly JsonSerializerOptions Strict = new(ContentFormat.Options)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        NumberHandling = JsonNumberHandling.Strict,
        AllowDuplicateProperties = false,
    };

    private readonly Dictionary<string, object> _tables = [];
    private List<StoryQuestInfo>? _story;

    private GameContent(ContentFolders folders) => (Folders, Program) = (folders, new(folders));

    public ContentFolders Folders { get; }
    internal ProgramText Program { get; }
    public List<ContentRow> Rows { get; } = [];

    /// <summary>The texts of each language by key.</summary>
    public Dictionary<string, Dictionary<string, string>> Texts { get; } = [];

    /// <summary>Those that all others are translated from.</summary>
    public Dictionary<string, string> FirstTexts => Texts.GetValueOrDefault(LanguageCodeMapper.DefaultLanguageCode) ?? [];

    /// <summary>What the game finds by name, as "task-thumbnails/Task_Tree".</summary>
    public NamedThings Named { get; private set; } = null!; // Read fills it
    public List<MapLayout> Islands { get; } = [];
    public JsonObject Server { get; private set; } = [];
    public JsonObject Remote { get; private set; } = [];

    /// <summary>What the shop sells and gives.</summary>
    public JsonArray Packages { get; private set; } = [];

    /// <summary>How the weeks at the merge table look.</summary>
    public MergeThemeInfoCollection MergeThemes { get; private set; } = new();

    /// <summary>What the backend knows of the neighbours: the files in "company", such as "people" and "lines.en".</summary>
    public Dictionary<string, JsonObject> Company { get; } = [];

    /// <summary>The save with which everybody begins.</summary>
    public JsonObject NewPlayer { get; private set; } = [];

    /// <summary>Quests that count as finished before the player begins.</summary>
    public IReadOnlyList<int> Passed { get; private set; } = [];

    public List<StoryQuestInfo> Story =>
        _story ??= Table<StoryQuestCollection>().StoryQuests.FindAll(quest => !Passed.Contains(quest.QuestId));
    public IEnumerable<BaseQuestInfo> SideQuests =>
        Table<MapSideQuestsCollection>().MapSideQuests.SelectMany(island => island.MapSideQuestInfos);
    public List<MapItemInfo> MapItems => Table<MapItemInfoCollection>().MapItemInfos;

    /// <summary>Of the story.</summary>
    public List<MapInfo> Maps => Table<MapInfoCollection>().Maps;

    /// <summary>Islands that come and go, each with quests of its own.</summary>
    public List<EventInfo> Events => Table<EventInfoCollection>().MapEvents;

    /// <summary>What events and tides ask for, by the name of their table.</summary>
    public IEnumerable<(string Table, BaseQuestInfo Quest)> LiveQuests =>
    [
        .. Events.SelectMany(island => island.AllQuests)
            .Select(quest => (ContentTables.NameOf<EventInfoCollection>(), (BaseQuestInfo)quest)),
        .. Table<PeriodicQuestEventCollection>().Events.SelectMany(week => week.QuestGroups)
            .SelectMany(day => day.QuestSetList)
            .SelectMany(set => set.QuestList)
            .Select(quest => (ContentTables.NameOf<PeriodicQuestEventCollection>(), (BaseQuestInfo)quest)),
    ];
    public Dictionary<int, ResourceItemInfo> Goods => Table<ResourceItemCollection>().InfosByType;

    public static GameContent Read(ContentFolders folders, out IReadOnlyList<Mistake> unreadable)
    {
        var content = new GameContent(folders);
        var mistakes = new List<Mistake>();
        Try("collections", () => content.ReadTables(mistakes));
        Try("texts", content.ReadTexts);
        Try("company", content.ReadCompany);
        Try("bundles", () => content.Named = NamedThings.Read(folders));
        Try("server", () =>
        {
            content.Server = ContentJson.ReadObject(Path.Combine(folders.Sources, "server", "settings.json"));
            content.NewPlayer = ContentJson.ReadObject(Path.Combine(folders.Sources, "server", "user.json"));
            content.Remote = ContentJson.ReadObject(Path.Combine(folders.Sources, "server", "remote.json"));
            content.Packages = ContentJson.ReadObject(Path.Combine(folders.Sources, "server", "packages.json"))["packages"]!.AsArray();
        });
        Try("merge", () => content.MergeThemes =
            ReadStrictly<MergeThemeInfoCollection>(MergeRows.FileOf(folders, nameof(MergeThemeInfoCollection))));
        var colors = $"resources/{TextColorInfoProvider.TEXT_COLOR_COLLECTION_PATH}.json";
        Try(colors, () => ReadStrictly<TextColorInfoCollection>(Path.Combine(folders.Sources, colors)));
        Try("maps", content.ReadIslands);
        unreadable = mistakes.ConvertAll(new TableFiles(folders).Locate);
        return content;

        void Try(string place, Action read)
        {
            try
            {
                read();
            }
            catch (Exception error)
            {
                var beginning = folders.Sources + Path.DirectorySeparatorChar;
                foreach (var mistake in AuthorMistakes.In(error) is { Count: > 0 } told ? told : [AuthorMistakes.ExplainStumble(error)])
                    mistakes.Add(new(place, "can't be read", mistake.Replace(beginning, "", StringComparison.Ordinal)));
            }
        }
    }

    /// <summary>As it looks to somebody who passes over these quests.</summary>
    public GameContent Without(IReadOnlyList<int> quests)
    {
        var content = (GameContent)MemberwiseClone();
        (content.Passed, content._story) = (quests, null);
        return content;
    }

    /// <summary>As it looks to somebody on that island: an event has a story of its own.</summary>
    public GameContent On(string map)
    {
        if (EventOf(map) is not { } island) return this;
        var content = (GameContent)MemberwiseClone();
        (content.Passed, content._story) = ([], [.. island.MapQuestInfosByMap[map].Values.Where(quest => quest.IsEventStoryQuest)]);
        return content;
    }

    /// <summary>None for an island of the story.</summary>
    public EventInfo? EventOf(string map) => Events.Find(island => island.MapQuestInfosByMap.ContainsKey(map));

    public bool HasQuest(int id) => Story.Exists(quest => quest.QuestId == id);

    /// <summary>The quest that a piece of an island waits for on this opening path; 0: none.</summary>
    public int QuestOf(PlacedItem? piece) =>
        piece is { OtherPathQuest: > 0 and var quest } && !Passed.Contains(quest) ? quest : piece?.Quest ?? 0;

    public bool HasMap(string map) => EventOf(map) != null || Maps.Exists(info => info.TemplateName == map);

    /// <param name="id">As saves and scenes know it: "DecorationSlot_LampStand_1_2".</param>
    public bool HasItem(string id) => Islands.Exists(island => island.Pieces.ContainsKey(id));

    /// <summary>A whole number among the settings, 0 if nobody has written it.</summary>
    /// <exception cref="FormatException">Something else stands there.</exception>
    public int Setting(string name)
    {
        var text = Table<ConfigurationCollection>().GetStringConfiguration(name, default, "0");
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"The setting \"{name}\" must be a whole number, not \"{text}\".");
    }

    /// <summary>A table in the form in which the game has it.</summary>
    public T Table<T>() => Table<T>(ContentTables.NameOf<T>());

    /// <summary>The same for tables that are alike in something.</summary>
    public T Table<T>(string name) => (T)_tables[name];

    /// <summary>All tables that are alike in something.</summary>
    public IEnumerable<T> TablesWith<T>() => _tables.Values.OfType<T>();

    /// <summary>The same as its rows are written.</summary>
    public IEnumerable<ContentRow> RowsOf<T>() => RowsOf(ContentTables.NameOf<T>());

    public IEnumerable<ContentRow> RowsOf(string table) => Rows.Where(row => row.Table == table);

    /// <summary>The name in <see cref="Company"/> of what the neighbours say.</summary>
    public static string LinesIn(string language) => $"lines.{language}";

    /// <summary>And of what they understand.</summary>
    public static string WordsIn(string language) => $"words.{language}";

    private static T ReadStrictly<T>(string file) => ContentJson.Read(file, text => JsonSerializer.Deserialize<T>(text, Strict)!);

    private void ReadTables(List<Mistake> mistakes)
    {
        var written = CollectionsBundle.Read(Folders);
        foreach (var (name, reader) in ContentTables.Readers)
        {
            if (!written.TryGetValue(name, out var table)) mistakes.Add(Mistake.InTable(name, "the whole file",
                "it is missing, and the game reads it. An empty object {} will do."));
            else if (ContentTables.Read(reader, table, Strict, out var mistake) is { } data) _tables.Add(name, data);
            else mistakes.Add(Mistake.InTable(name, "can't be read", mistake));
        }

        mistakes.AddRange(
            from table in Folders.FilesByName(CollectionsBundle.Folder)
            where !ContentTables.Readers.ContainsKey(table.Key)
            from file in table
            select new Mistake($"{CollectionsBundle.Folder}/{Path.GetFileName(file)}", "the whole file",
                $"the game has no table \"{table.Key}\" and would never read it. Part a table as in \"MapItems.farming.json\"."));

        foreach (var (name, table) in written)
            Rows.AddRange(CollectionJoiner.RecordsOf(name, table).Select(row => new ContentRow(name, row.Name, row.Record)));
    }

    private void ReadTexts()
    {
        foreach (var language in Translations.Languages(Folders))
        {
            Texts.Add(language, Translations.Read(Folders, language)["KeyValueList"]!.AsArray()
                .ToDictionary(row => (string)row!["Key"]!, row => (string)row!["Value"]!));
        }
    }

    private void ReadCompany()
    {
        foreach (var name in (string[])["people", "clans", "tasks", .. Texts.Keys.Select(LinesIn), .. Texts.Keys.Select(WordsIn)])
            Company.Add(name, ContentJson.ReadObject(Path.Combine(Folders.Sources, "company", name + ".json")));
    }

    private void ReadIslands()
    {
        var looks = new ItemLooks(Folders);
        foreach (var map in MapSource.AllNames(Folders))
            Islands.Add(MapBundles.LayoutOf(Folders, map, looks));
    }
}
