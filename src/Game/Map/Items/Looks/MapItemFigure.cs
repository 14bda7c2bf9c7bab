using System.Text.Json;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>
/// Something that moves at an item: the sails of a mill, a cook beside their stove. Its row tells it under "figure", with joints and
/// views as in <see cref="RigShape"/> and with its clips under "moves", by name.
/// </summary>
public sealed class MapItemFigure : IMapItemPart
{
    /// <summary>The clip that is played until something happens.</summary>
    public const string Idle = "Idle";

    /// <summary>The clip for when something is made there.</summary>
    public const string Producing = "Producing";

    /// <summary>Slots of this name show what the picture of the item shows anyway. Only copies elsewhere need them.</summary>
    private const string Still = "still";

    private readonly RigShape _shape;
    private readonly List<Clip> _clips;
    private readonly List<string> _sprites;
    private bool _isDressed;

    public MapItemFigure(Rig rig, JsonElement figure)
    {
        (Rig, _shape) = (rig, RigShape.Parse(figure.GetRawText()));
        _clips = [.. figure.GetProperty("moves").EnumerateObject().Select(move => Clip.Parse(move.Name, move.Value.GetRawText()))];
        _sprites = [.. figure.GetProperty("views").EnumerateObject().SelectMany(view => view.Value.EnumerateArray())
            .Where(row => row.TryGetProperty("sprite", out _)).Select(row => row.GetProperty("sprite").GetString()!).Distinct()];
    }

    public Rig Rig { get; }

    public void Fit(MapItemDefinition definition, Func<SpriteNameAtlasTuple, Sprite?> sprites) => Dress(sprites);

    /// <param name="sprites">Finds a sprite; none if there is none.</param>
    public void Dress(Func<SpriteNameAtlasTuple, Sprite?> sprites)
    {
        if (_isDressed) return;
        _isDressed = true;
        var pictures = _sprites.Select(name => (Name: name, Sprite: sprites(new(name, MapItemBuilder.WorldAtlas))))
            .Where(picture => picture.Sprite != null);
        Rig.Become(_shape, new SpriteAtlas(pictures.ToDictionary(picture => picture.Name, picture => picture.Sprite!), []), _clips);
        Rig.SetPart(Still, null);
        Rig.Track0.Play(Idle, loop: true);
    }
}
