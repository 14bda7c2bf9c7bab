using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;
using SkiaSharp;

namespace BrindleCove.Game.Buildings;

/// <summary>
/// One of the letters that rise from somebody who sleeps. None rises where goods wait: whoever calls the player isn't idle.
/// </summary>
public sealed class SleepLetter : CustomRenderer
{
    private const float RiseSeconds = 2.4f;
    private const float Height = 1.8f;
    private const float Size = 0.34f;

    /// <summary>On the canvas: so far below the counters it begins to fade. Behind them it would look like one of their signs.</summary>
    private const float FadeBelowCounters = 54;

    private static readonly (float Width, SKColor Color)[] Strokes = [(0.13f, new(0x4b, 0x2a, 0x2c)), (0.065f, SKColors.White)];
    private static readonly SKPath Letter = MakeLetter();

    [Inject] private readonly CallsOverItems _callsOverItems = null!;
    [Inject] private readonly IBuildingInteractionHandler _buildingInteractionHandler = null!;

    private readonly SKPaint _paint =
        new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
    private MapItem? _sleeper;
    private float _start;

    /// <param name="sleeper">Who sleeps.</param>
    /// <param name="place">The later ones follow the first.</param>
    public void Begin(MapItem sleeper, int place) => (_sleeper, _start) = (sleeper, place / 3f);

    protected override void OnEnable()
    {
        base.OnEnable();
        Area = new(-Size, -Size, 2 * Size, 2 * Size);
        SortingLayer = MapLayers.MapUI;
        Tween.Value(0f, 1f, RiseSeconds, Rise).Eased(Ease.Linear).Repeat(-1, LoopKind.Restart).On(this);
    }

    protected override void OnDisable()
    {
        Tween.Kill(this);
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        _paint.Dispose();
        base.OnDestroy();
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        foreach (var (width, color) in Strokes)
        {
            (_paint.StrokeWidth, _paint.Color) = (width, color.WithAlpha((byte)(info.Tint.A * 255)));
            canvas.DrawPath(Letter, _paint);
        }
    }

    private static SKPath MakeLetter()
    {
        const float width = Size * 0.48f;
        const float height = Size * 0.36f; // a square one on its side is an N
        using var builder = new SKPathBuilder();
        builder.MoveTo(-width, -height); // y runs down here
        builder.LineTo(width, -height);
        builder.LineTo(-width, height);
        builder.LineTo(width, height);
        return builder.Detach();
    }

    private void Rise(float share)
    {
        var way = (share + _start) % 1;
        Transform.LocalPosition = new((way * 1.3f) + (0.08f * MathF.Sin(way * 9)), way * Height, 0);
        Tint = Color.White.WithAlpha(_callsOverItems.HeightOver(_sleeper) > 0 ? 0 : MathF.Sin(way * MathF.PI) * ShareInSight());
    }

    private float ShareInSight()
    {
        var counters = (_buildingInteractionHandler.CanvasRT.Rect.Height / 2) - BelowCounters.CountersHeight;
        var height = _buildingInteractionHandler.GetUISpacePosition(Transform.Position).Y;
        return Math.Clamp((counters - height) / FadeBelowCounters, 0, 1);
    }
}

internal static class SleepBuilders
{
    /// <summary>Letters rise from the roof while the building sleeps.</summary>
    public static TBehaviour AddSleep<TBehaviour>(this MapItem item, Builder builder) where TBehaviour : BuildingSleepItemBehaviour
    {
        var behaviour = item.AddBehaviour<TBehaviour>();
        behaviour.SleepObject = builder.SleepLetters(item);
        return behaviour;
    }

    /// <summary>Over the roof of the whole building, as soon as somebody shows them.</summary>
    public static SceneObject SleepLetters(this Builder builder, MapItem item)
    {
        var letters = builder.New("Sleep", item.StageAnchors[^1]);
        for (var i = 0; i < 3; i++) builder.New<SleepLetter>("Letter", letters.Transform).Begin(item, i);
        letters.SetActive(false);
        return letters;
    }
}
