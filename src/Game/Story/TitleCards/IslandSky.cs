using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>The sky over an island in its first picture: a low sun, far islands, and the sea that leads to the one before.</summary>
public sealed class IslandSky : Horizon
{
    private const string Folder = "Skies/";

    /// <summary>The hour of the cove serves islands that have none of their own.</summary>
    private const string Usual = "Base";

    /// <summary>Of the picture's height: down to here it covers all, and below it melts into the sea.</summary>
    private const float Foot = 0.77f;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    /// <summary>Where fog lies on the left of the first picture, the sun has to stand on the right to be seen.</summary>
    private static readonly string[] SunOnRight = ["GardensOfGold", "BramsDen", "TreasureIsland", "Tutorial"];
    private static readonly Vector2 LowSun = new(0.08f, 0.08f);

    private readonly Sprite? _picture;

    [System.Diagnostics.CodeAnalysis.SetsRequiredMembers]
    public IslandSky(string map)
    {
        FirstStanding = MapLayers.MapItem;
        Sun = SunOnRight.Contains(map) ? LowSun with { X = 1 - LowSun.X } : LowSun;
        _picture = Assets.HasResource(Folder + map) ? Assets.Resource<Sprite>(Folder + map) : Assets.Resource<Sprite>(Folder + Usual);
    }

    /// <summary>Where its light comes from, as shares of the view's width and height.</summary>
    public Vector2 Sun { get; }

    /// <summary>It fills the view from side to side, and upwards.</summary>
    protected override void Draw(SKCanvas canvas, Vector2 view)
    {
        if (_picture?.Texture.Image is not { } image) return;
        var foot = Line * view.Y;
        var height = MathF.Max(view.X * image.Height / image.Width, FullLine * view.Y / Foot);
        var width = height * image.Width / image.Height;
        canvas.DrawImage(image, SKRect.Create((view.X - width) / 2, foot - (height * Foot), width, height), Smooth);
    }

    /// <summary>Where <see cref="Horizon.Line"/> is while all of it is seen.</summary>
    public const float FullLine = 0.295f;
}
