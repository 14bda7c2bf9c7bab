using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// What looks as if it should stay, such as a hedge in the shape of a swan. Nobody proposes to clear it, and whoever would
/// lose it is asked.
/// </summary>
public sealed class Ornaments
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;

    public bool Contains(MapItem item) => _mapItemInfoManager.GetInfo(item.Definition) is { Ornaments.Count: > 0 } info
        && PictureOf(item) is { } picture && info.Ornaments.Contains(picture);

    /// <summary>Which of the pictures of its kind stands there.</summary>
    public static string? PictureOf(MapItem item) => (item.Renderers.FirstOrDefault() as SpriteRenderer)?.Sprite?.Name;

    /// <summary>Some of its kind are ornaments, which is all that is known of what lies in the fog.</summary>
    public bool MayBeOne(MapItemDefinition item) => _mapItemInfoManager.GetInfo(item) is { Ornaments.Count: > 0 };
}
