using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.Story.Night;

/// <summary>Something that shines in the night.</summary>
/// <param name="Place">It may move.</param>
/// <param name="Offset">From there, on the screen, in units of the world.</param>
/// <param name="Radius">How far it shines.</param>
public readonly record struct NightLight(Transform Place, Vector2 Offset, float Radius);

/// <summary>The dark over the whole view. Where something shines one sees the colours of the day.</summary>
public sealed class NightSky : CustomRenderer
{
    private const float BeamLength = 46;

    /// <summary>From its middle to its rim, as a share of the whole round.</summary>
    private const float BeamWidth = 0.035f;

    /// <summary>How much of the light is seen where it falls on nothing.</summary>
    private const float InTheAir = 0.35f;

    /// <summary>From there on all shines with its whole strength. The lightest nights are as dark as this.</summary>
    private const float DarkEnough = 0.5f;

    /// <summary>The ground is seen from the side: a circle on it is half as high as wide.</summary>
    private const float Flatness = 0.5f;

    /// <summary>Over the fog, below the bubbles.</summary>
    public const int OverFog = -100;

    private static readonly Color Dark = Color.FromHex("#2b3a86");
    private static readonly SKColor Warm = SKColor.Parse("#fff0cc");
    private static readonly SKColor Dim = Warm.WithAlpha(0);

    private readonly SKPaint _layer = new();
    private readonly SKPaint _glow = new() { Shader = CreateGlow() };
    private readonly SKPaint _beams = new() { Shader = CreateBeams() };

    /// <summary>0 is day, 1 is deep night.</summary>
    public float Darkness { get; set; }

    public List<NightLight> Lights { get; } = [];

    /// <summary>They come and go while the night lasts.</summary>
    public List<NightLight> LightsOfPeople { get; } = [];

    /// <summary>The lamp of the lighthouse; none as long as it is dark.</summary>
    public NightLight? Lamp { get; set; }

    /// <summary>The same lamp, whose two beams turn; none as long as it is too weak for them.</summary>
    public NightLight? Beacon { get; set; }

    /// <summary>Where the beams point, in radians.</summary>
    public float BeamAngle { get; set; }

    protected override void OnEnable()
    {
        base.OnEnable();
        (SortingLayer, Order, Area) = (MapLayers.MapUI, OverFog, Everywhere);
    }

    protected override void OnDestroy()
    {
        foreach (var paint in (SKPaint[])[_layer, _glow, _beams])
        {
            paint.Shader?.Dispose();
            paint.Dispose();
        }
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        // What is white in the first layer stays as it is by day; the second one is the light in the air.
        DrawLayer(canvas, SKBlendMode.Multiply, Color.Lerp(Color.White, Dark, Darkness), Math.Min(1, Darkness / DarkEnough));
        DrawLayer(canvas, SKBlendMode.Screen, Color.Clear, Darkness * InTheAir);
    }

    private void DrawLayer(SKCanvas canvas, SKBlendMode mode, Color ground, float strength)
    {
        _layer.BlendMode = mode;
        _glow.Color = _beams.Color = SKColors.White.WithAlpha((byte)(255 * strength));
        canvas.SaveLayer(_layer);
        canvas.DrawColor(ground.ToSkia());
        foreach (var light in Lights) DrawGlow(canvas, light);
        foreach (var light in LightsOfPeople) DrawGlow(canvas, light);
        if (Lamp is { } lamp) DrawGlow(canvas, lamp);
        if (Beacon is { } beacon)
        {
            DrawBeams(canvas, beacon);
            DrawGlow(canvas, beacon);
        }

        canvas.Restore();
    }

    private void DrawGlow(SKCanvas canvas, in NightLight light)
    {
        var place = PlaceOf(light);
        canvas.Save();
        canvas.Translate(place.X, place.Y);
        canvas.Scale(light.Radius);
        canvas.DrawCircle(0, 0, 1, _glow);
        canvas.Restore();
    }

    private void DrawBeams(SKCanvas canvas, in NightLight lamp)
    {
        var place = PlaceOf(lamp);
        canvas.Save();
        canvas.Translate(place.X, place.Y);
        canvas.Scale(1, Flatness);
        canvas.RotateRadians(BeamAngle);
        canvas.DrawCircle(0, 0, BeamLength, _beams);
        canvas.Restore();
    }

    /// <summary>With a radius of 1; each light has it in its own size.</summary>
    private static SKShader CreateGlow() =>
        SKShader.CreateRadialGradient(default, 1, [Warm, Warm.WithAlpha(127), Dim], [0, 0.4f, 1], SKShaderTileMode.Clamp);

    private static SKShader CreateBeams()
    {
        using var round = SKShader.CreateSweepGradient(
            default, [Warm, Dim, Dim, Warm, Dim, Dim, Warm], [0, BeamWidth, 0.5f - BeamWidth, 0.5f, 0.5f + BeamWidth, 1 - BeamWidth, 1]);
        using var away = SKShader.CreateRadialGradient(default, BeamLength, [SKColors.White, SKColors.Transparent], SKShaderTileMode.Clamp);
        return SKShader.CreateCompose(round, away, SKBlendMode.Modulate);
    }

    /// <summary>Where something lies on the canvas of a drawing.</summary>
    public static Vector2 PlaceOn(Transform drawing, Vector3 thing)
    {
        var away = Vector3.Transform(thing - drawing.Position, Quaternion.Conjugate(MapConstants.CameraLookRotation));
        return new(away.X, -away.Y);
    }

    private Vector2 PlaceOf(NightLight light) => PlaceOn(Transform, light.Place.Position) + (light.Offset * new Vector2(1, -1));
}
