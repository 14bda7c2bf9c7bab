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
    private const string Woods = "-woods";
    private const string NearPlants = "-near";

    /// <summary>The hour of the cove serves islands that have none of their own.</summary>
    private const string Usual = "Base";

    /// <summary>Of the picture's height: down to here it covers all, and below it melts into the sea.</summary>
    private const float Foot = 0.77f;

    /// <summary>Of the view's height: so far before the far edge the air still takes some colour from the ground.</summary>
    private const float Air = 0.17f;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    /// <summary>The sun's place across the painted sky, its glow, and the shade far from it.</summary>
    private static readonly Dictionary<string, (float Sun, uint Glow, uint Shade)> Hours = new(StringComparer.Ordinal)
    {
        [Usual] = (0.55f, 0xffffd08a, 0xff8f9fd0),
        ["Tutorial"] = (0.755f, 0xfffff2c4, 0xff86b4dc),
        ["GardensOfGold"] = (0.775f, 0xffffb45c, 0xffe8b48c),
        ["BramsDen"] = (0.8f, 0xffffb494, 0xff7f88cc),
        ["GlimmerLake"] = (0.38f, 0xffffd8c0, 0xff98a8e0),
        ["HiddenLibrary"] = (0.415f, 0xfffff0a0, 0xff80b4b4),
        ["TreasureIsland"] = (0.665f, 0xffffa468, 0xffd0a8a8),
    };

    private readonly Sprite? _picture;
    private readonly Sprite? _near;
    private readonly FarWoods _woods;
    private readonly SKPaint _air = new();

    /// <param name="map">Over which it stands.</param>
    /// <param name="land">For each place of the <see cref="FarWoods"/>.</param>
    [System.Diagnostics.CodeAnalysis.SetsRequiredMembers]
    public IslandSky(string map, IReadOnlyList<bool> land)
    {
        (FirstStanding, Haze, Line) = (MapLayers.Shadow, FarEdge, FullLine);
        var name = Assets.HasResource(Folder + map) ? map : Usual;
        (_picture, _near) = (Assets.Resource<Sprite>(Folder + name), Assets.Resource<Sprite>(Folder + name + NearPlants));
        _woods = new(Assets.Resource<Sprite>(Folder + name + Woods), land);
        var (sun, glow, shade) = Hours[name];
        (Sun, Glow, Shade) = (new(sun, FullLine * 0.8f), glow, shade);
        _air.Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 1), [Glow.WithAlpha(120), Glow.WithAlpha(40), Glow.WithAlpha(0)], [0, 0.4f, 1],
            SKShaderTileMode.Clamp);
    }

    /// <summary>Where its light comes from, as shares of the view's width and height.</summary>
    public Vector2 Sun { get; }

    /// <summary>From so high above the sun the light of ordinary days comes meanwhile: it leaves the colours as they are.</summary>
    public Vector2 Light => new(Sun.X, -0.4f);

    public SKColor Glow { get; }
    public SKColor Shade { get; }

    /// <summary>The plants right before the viewer, once they have been read.</summary>
    public SKImage? Near => _near?.Texture.Image;

    public void Dispose()
    {
        _woods.Dispose();
        _air.Shader.Dispose();
        _air.Dispose();
    }

    /// <summary>It fills the view from side to side, and upwards.</summary>
    protected override void Draw(SKCanvas canvas, Vector2 view)
    {
        if (_picture?.Texture.Image is not { } image) return;
        DrawAir(canvas, view);
        var foot = Line * view.Y;
        var height = MathF.Max(view.X * image.Height / image.Width, FullLine * view.Y / Foot);
        var width = height * image.Width / image.Height;
        canvas.DrawImage(image, SKRect.Create((view.X - width) / 2, foot - (height * Foot), width, height), Smooth);
        canvas.Translate(0, (Line + FarEdge) * view.Y);
        _woods.Draw(canvas, view.X);
    }

    /// <summary>It lies on the ground, and not on what stands there.</summary>
    private void DrawAir(SKCanvas canvas, Vector2 view)
    {
        canvas.Save();
        canvas.Translate(0, Line * view.Y);
        canvas.Scale(view.X, Air * view.Y);
        canvas.DrawRect(0, 0, 1, 1, _air);
        canvas.Restore();
    }
}
