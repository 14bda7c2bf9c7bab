using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>The sky over an island in its first picture: a low sun, far islands, and the sea that leads to the one before.</summary>
public sealed class IslandSky : Horizon, IDisposable
{
    /// <summary>Where <see cref="Horizon.Line"/> is while all of it is seen.</summary>
    public const float FullLine = 0.295f;

    /// <summary>Of the view's height: so far below that line the land ends.</summary>
    public const float FarEdge = 0.035f;

    private const string Folder = "Skies/";

    /// <summary>The hour of the cove serves islands that have none of their own.</summary>
    private const string Usual = "Base";

    /// <summary>Of the picture's height: down to here it covers all, and below it melts into the sea.</summary>
    private const float Foot = 0.77f;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    /// <summary>Where fog lies on the left of the first picture, the sun has to stand on the right to be seen.</summary>
    private static readonly string[] SunOnRight = ["GardensOfGold", "BramsDen", "TreasureIsland", "Tutorial"];
    private static readonly Vector2 LowSun = new(0.08f, 0.08f);

    /// <summary>Of woods at the far end of the land, and of the air before them.</summary>
    private static readonly Dictionary<string, (uint Woods, uint Air)> Distances = new(StringComparer.Ordinal)
    {
        [Usual] = (0xff5f9a62, 0xffe9c79a),
        ["Tutorial"] = (0xff58a56a, 0xffb5e0cf),
        ["GardensOfGold"] = (0xffa8803c, 0xfff0b878),
        ["BramsDen"] = (0xff4a6076, 0xffb79ab4),
        ["GlimmerLake"] = (0xff9db3dc, 0xfff0dbe2),
        ["HiddenLibrary"] = (0xff4c9560, 0xffd3e6b4),
        ["TreasureIsland"] = (0xff5c8f58, 0xfff0ab84),
    };

    private readonly Sprite? _picture;
    private readonly FarWoods _woods;

    /// <param name="map">Over which it stands.</param>
    /// <param name="land">For each place of the <see cref="FarWoods"/>.</param>
    /// <param name="view">What the camera sees, in units.</param>
    [System.Diagnostics.CodeAnalysis.SetsRequiredMembers]
    public IslandSky(string map, IReadOnlyList<bool> land, Vector2 view)
    {
        (FirstStanding, Haze, Line) = (MapLayers.Shadow, FarEdge, FullLine);
        Sun = SunOnRight.Contains(map) ? LowSun with { X = 1 - LowSun.X } : LowSun;
        _picture = Assets.HasResource(Folder + map) ? Assets.Resource<Sprite>(Folder + map) : Assets.Resource<Sprite>(Folder + Usual);
        var (woods, air) = Distances.GetValueOrDefault(map, Distances[Usual]);
        _woods = new(land, view, woods, air);
        View = view;
    }

    /// <summary>Where its light comes from, as shares of the view's width and height.</summary>
    public Vector2 Sun { get; }

    private Vector2 View { get; }

    public void Dispose() => _woods.Dispose();

    /// <summary>It fills the view from side to side, and upwards.</summary>
    protected override void Draw(SKCanvas canvas, Vector2 view)
    {
        if (_picture?.Texture.Image is not { } image) return;
        var foot = Line * view.Y;
        var height = MathF.Max(view.X * image.Height / image.Width, FullLine * view.Y / Foot);
        var width = height * image.Width / image.Height;
        canvas.DrawImage(image, SKRect.Create((view.X - width) / 2, foot - (height * Foot), width, height), Smooth);
        canvas.Translate(0, (Line + FarEdge) * view.Y);
        canvas.Scale(view.X / View.X, view.Y / View.Y);
        _woods.Draw(canvas);
    }
}
