using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.Story.Night;

/// <summary>
/// Light on the sea at night: below each boat her lantern trembles on the waves, and round them it glitters. It lies below the dark, so
/// that it is pale far from all lamps, and golden where one shines.
/// </summary>
public sealed class NightWater : CustomRenderer
{
    private const int GlintsPerBoat = 34;
    private const int Streaks = 7;

    /// <summary>How far round a boat it glitters on the screen, in units of the world. The ground is seen from the side.</summary>
    private static readonly Vector2 Reach = new(5.5f, 2.6f);

    private static readonly SKColor Pale = SKColor.Parse("#e8f4ff");
    private static readonly SKColor Golden = SKColor.Parse("#ffe9a8");

    /// <summary>Spreads any number of things evenly: its multiples never come close to each other.</summary>
    private static readonly Vector2 Spread = new(0.7548777f, 0.5698403f);

    private readonly SKPaint _paint = new() { IsAntialias = true };
    private float _strength = 1;

    public List<Transform> Boats { get; } = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        (SortingLayer, Area) = (MapLayers.Shadow, Everywhere);
    }

    protected override void OnDestroy() => _paint.Dispose();

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        var now = (float)(Time.Now % 3600);
        _strength = info.Tint.A;
        for (var i = 0; i < Boats.Count; i++)
        {
            var boat = NightSky.PlaceOn(Transform, Boats[i].Position);
            DrawGlints(canvas, boat, i, now);
            DrawLantern(canvas, boat, i, now);
        }
    }

    /// <summary>They travel with her, but none lives long enough to be seen doing so.</summary>
    private void DrawGlints(SKCanvas canvas, Vector2 boat, int number, float now)
    {
        for (var i = 0; i < GlintsPerBoat; i++)
        {
            var share = Spread * (i + 1 + (number * GlintsPerBoat));
            var place = (new Vector2(share.X % 1, share.Y % 1) * 2) - Vector2.One;
            var twinkle = MathF.Sin((now * (0.9f + (i % 5 * 0.23f))) + (i * 2.4f) + number);
            if (twinkle <= 0 || place.LengthSquared() > 1) continue;
            _paint.Color = Pale.WithAlpha((byte)(200 * _strength * twinkle * twinkle * (1 - place.LengthSquared())));
            canvas.DrawOval(boat.X + (place.X * Reach.X), boat.Y + (place.Y * Reach.Y), 0.1f + (0.16f * twinkle), 0.03f, _paint);
        }
    }

    /// <summary>A broken line of light towards whoever looks.</summary>
    private void DrawLantern(SKCanvas canvas, Vector2 boat, int number, float now)
    {
        for (var i = 0; i < Streaks; i++)
        {
            var sway = MathF.Sin((now * 1.7f) + (i * 1.3f) + number);
            _paint.Color = Golden.WithAlpha((byte)((220 - (i * 26)) * _strength));
            canvas.DrawOval(boat.X + (sway * 0.12f), boat.Y + 0.15f + (i * 0.24f), 0.62f - (i * 0.06f) + (sway * 0.08f), 0.055f, _paint);
        }
    }
}
