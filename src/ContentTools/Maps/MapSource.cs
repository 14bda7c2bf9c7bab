using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Maps;

/// <summary>An island as its author writes it: "content/maps/NAME/map.json". Rectangles are [x, y, width, height].</summary>
public sealed class MapSource
{
    public const string FileName = "map.json";

    private static readonly JsonSerializerOptions Strict = new(ContentFormat.Options)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
    };

    [JsonIgnore] public string Name { get; private set; } = "";

    /// <summary>Its place on the journey. It is part of the ids of all items, so it never changes.</summary>
    public int Order { get; set; }

    public RectI Map { get; set; }
    public RectI Camera { get; set; }

    /// <summary>Where every walk begins.</summary>
    public Vector2I Pivot { get; set; }

    public Vector2 Zoom { get; set; } = new(6, 15);
    public MapView? FirstView { get; set; }

    /// <summary>The light in its clouds.</summary>
    public Color Fog { get; set; } = Color.White;

    /// <summary>The light of a morning by the sea, if nothing else is said. The fourth number says how strong it is.</summary>
    public Color Sun { get; set; } = new(1, 0.8f, 0.55f, 0.95f);

    /// <summary>How cool it gets on the side away from the sun: what the colours there are multiplied by.</summary>
    public Color Air { get; set; } = new(0.92f, 0.95f, 1);

    public NaturalStationaryElementType Weather { get; set; }

    /// <summary>Open ground, by name. Fog leaves a zone as a whole.</summary>
    public Dictionary<string, MapZone> Zones { get; set; } = [];

    /// <summary>Narrow ways between zones, each closed by an item.</summary>
    public List<RectI> Corridors { get; set; } = [];

    public List<PlacedItem> Items { get; set; } = [];
    public List<PlacedMeta> Metas { get; set; } = [];

    public static string FileOf(ContentFolders folders, string map) => Path.Combine(folders.Maps, map, FileName);

    public static IEnumerable<string> AllNames(ContentFolders folders) => folders.MapsWith(FileName);

    public static MapSource Read(ContentFolders folders, string map)
    {
        var file = FileOf(folders, map);
        var source = ContentJson.Read(file, text => JsonSerializer.Deserialize<MapSource>(text, Strict))
            ?? throw new ContentException($"{file}: it is empty.");
        source.Name = map;
        return source;
    }
}

public sealed class MapZone
{
    public RectI Cells { get; set; }

    /// <summary>Kinds of items that are scattered here, and how many of each.</summary>
    public Dictionary<string, int> Fillers { get; set; } = [];

    /// <summary>Stays free of them: paths, and the view of what matters.</summary>
    public List<RectI> Keep { get; set; } = [];

    /// <summary>Comes out of the fog together with the zone, such as the water around a jetty.</summary>
    public List<RectI> View { get; set; } = [];

    /// <summary>Buildings of other zones that are seen from here, though their gates are still shut: "TavernBuilding-BaseTavern".</summary>
    public List<string> Sights { get; set; } = [];
}

/// <summary>An item with a place of its own.</summary>
public sealed class PlacedItem
{
    /// <summary>Type and sub-type: "Tree-Banyan".</summary>
    public string Item { get; set; } = "";

    /// <summary>Tells items of a kind apart. Saves know it, so it never changes and is never given anew.</summary>
    public int Number { get; set; } = 1;

    public Vector2I At { get; set; }

    /// <summary>That of its picture, unless it is said.</summary>
    public Vector2I? Size { get; set; }

    /// <summary>The first quest that needs it. Until then it is locked.</summary>
    public int Quest { get; set; }

    /// <summary>It may be cleared before its quest begins, and counts all the same.</summary>
    public bool IsFree { get; set; }

    /// <summary>Its quest on the other opening path, where <see cref="Quest"/> counts as finished from the first day.</summary>
    public int OtherPathQuest { get; set; }

    /// <summary>People walk across it once it is mended, or once its key has changed it.</summary>
    public bool Crossing { get; set; }
}

/// <summary>A remark on each cell of some rectangles.</summary>
public sealed class PlacedMeta
{
    public MetaType Type { get; set; }
    public List<string> Data { get; set; } = [];
    public List<RectI> Cells { get; set; } = [];
}
