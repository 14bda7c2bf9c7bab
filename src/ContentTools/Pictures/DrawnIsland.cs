using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Map.Model;
using BrindleCove.Painting.Ground;

namespace BrindleCove.ContentTools.Pictures;

/// <summary>The island of a picture. What several layers want to know is worked out once.</summary>
public sealed class DrawnIsland
{
    private readonly Lazy<MapLayout> _layout;
    private readonly Lazy<MapDefinitions> _definitions;

    public DrawnIsland(ContentFolders folders, string name)
    {
        (Folders, Name, Looks) = (folders, name, new(folders));
        Plan = MapPainter.PlanOf(folders, name);
        _layout = new(() => MapBundles.LayoutOf(folders, name, Looks));
        _definitions = new(() => new MapCompiler(Looks, new(folders)).Compile(Layout));
    }

    public ContentFolders Folders { get; }
    public string Name { get; }
    public GroundPlan Plan { get; }
    public ItemLooks Looks { get; }
    public MapLayout Layout => _layout.Value;

    /// <summary>The island as the game reads it.</summary>
    public MapDefinitions Definitions => _definitions.Value;
}
