/*
 * Describes how a workshop on the map is put together: a restorable item whose last stage carries
 * smoke, rising letters and an upgrade animation with sparkles. The behaviours added here get
 * these objects handed over and hold them from then on. Each SleepLetter draws itself and moves by
 * a tween that runs only while it is enabled, so switching the letters' common parent on or off
 * starts or ends the motion.
 */
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using SkiaSharp;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>What workshops look like on the map.</summary>
public static class WorkshopTemplates
{
    /// <summary>A workshop that begins as a ruin; see <see cref="RestorableTemplates.Restorable"/>.</summary>
    public const string Workshop = "MapItem.Workshop";

    // It crouches, shoots up and settles, larger in everybody's eyes.
    private static readonly Clip UpgradeClip = Clip.Build(BuildingUpgradeBehaviour.STATE_NAME, 1.1f, clip => clip
        .Animate("", Property.ScaleY, new(0, 1), new(0.2f, 0.82f, Ease.OutQuad), new(0.45f, 1.22f, Ease.OutQuad), new(0.7f, 0.94f, Ease.InOutSine),
            new(0.9f, 1.04f, Ease.InOutSine), new(1.1f, 1, Ease.InOutSine))
        .Animate("", Property.ScaleX, new(0, 1), new(0.2f, 1.1f, Ease.OutQuad), new(0.45f, 0.92f, Ease.OutQuad), new(0.7f, 1.05f, Ease.InOutSine),
            new(1.1f, 1, Ease.InOutSine)));

    // A puff now and then.
    private static readonly ParticleEffect Smoke = new()
    {
        Loops = true,
        Rate = 1.6f,
        Area = new(-0.08f, -0.1f, 0.16f, 0.1f),
        Life = new(2, 3),
        Direction = new(75, 100),
        Speed = new(0.4f, 0.7f),
        Force = new(0.12f, 0),
        Size = new(0.35f, 0.6f),
        SizeOverLife = Curve.Straight((0, 0.6f), (1, 1.8f)),
        FirstColor = Color.White.WithAlpha(0.85f),
        LastColor = Color.White.WithAlpha(0),
    };

    public static void Register() => Templates.AddKind(Workshop, (builder, row) =>
    {
        // Comes first: the steps below hang their objects on the stage anchors and roots, and [^1]
        // throws if there are none.
        var item = builder.NewRestorable(row);
        item.AddBehaviour<ProductionBuildingBehaviour>();
        var sleep = item.AddSleep<ProductionSleepItemBehaviour>(builder);
        sleep.Smoke = ClearingEffects.AddTo(builder, item.StageAnchors[^1], Smoke, "particle-dust-puff");
        item.AddUpgrade(builder);
        return item;
    });

    /// <summary>Letters rise from the roof while nothing is done inside.</summary>
    private static TBehaviour AddSleep<TBehaviour>(this MapItem item, Builder builder) where TBehaviour : BuildingSleepItemBehaviour
    {
        var letters = builder.New("Sleep", item.StageAnchors[^1]);
        for (var i = 0; i < 3; i++) builder.New<SleepLetter>("Letter", letters.Transform).Begin(i);
        // Only the parent is switched off, so one call on SleepObject shows or hides all three
        // letters.
        letters.SetActive(false);
        var behaviour = item.AddBehaviour<TBehaviour>();
        behaviour.SleepObject = letters;
        return behaviour;
    }

    private static void AddUpgrade(this MapItem item, Builder builder)
    {
        var whole = item.StageRoots[^1];
        var player = whole.Get<StatePlayer>()!;
        // The state bears the name the behaviour knows it by, and leads back to Idle once the clip
        // has played. The last stage must already have a player with a graph, or this throws.
        player.Graph!.Add(BuildingUpgradeBehaviour.STATE_NAME, UpgradeClip).Then("Idle");
        var stars = builder.New("UpgradeEffect", item.StageAnchors[^1]);
        // The sparkles play as soon as their object is enabled, which is why it is switched off
        // below.
        ClearingEffects.AddTo(builder, stars.Transform, ClearingEffects.SparkleEffect, "particle-sparkle", "particle-star").PlaysOnEnable = true;
        stars.SetActive(false);
        var upgrade = item.AddBehaviour<BuildingUpgradeBehaviour>();
        (upgrade.UpgradeAnimator, upgrade.UpgradeEffectTemplate) = (player, stars);
    }
}

/// <summary>One of the letters that rise from somebody who sleeps.</summary>
public sealed class SleepLetter : CustomRenderer
{
    private const float RiseSeconds = 2.4f;
    private const float Height = 1.3f;
    private const float Size = 0.34f;

    /// <summary>
    /// Share of the way by which this letter is ahead: 0, 1/3 or 2/3. Rise reads it anew at each
    /// step, so Begin may come before or after OnEnable.
    /// </summary>
    private float _start;

    /// <param name="place">The later ones follow the first.</param>
    public void Begin(int place) => _start = place / 3f;

    protected override void OnEnable()
    {
        base.OnEnable();
        // A square of 0.68 around the origin. The letter reaches 0.136 from the middle, plus half
        // the widest stroke, 0.075: 0.211 in all, well within 0.34.
        Area = new(-Size, -Size, 2 * Size, 2 * Size);
        SortingLayer = Map.Scene.MapLayers.MapUI;
        // Linear, so that the letters keep their distance and the restart shows no change of pace.
        Tween.Value(0f, 1f, RiseSeconds, Rise).Eased(Ease.Linear).Repeat(-1, LoopKind.Restart).On(this);
    }

    protected override void OnDisable()
    {
        // An endless tween doesn't end by itself; left alive, it would run beside the one that the
        // next OnEnable starts.
        Tween.Kill(this);
        base.OnDisable();
    }

    protected override void Draw(SKCanvas canvas, in DrawInfo info)
    {
        using var builder = new SKPathBuilder();
        const float half = Size * 0.4f;
        // Three strokes in one line make a Z; it is left open, as closing it would add a fourth.
        builder.MoveTo(-half, half);
        builder.LineTo(half, half);
        builder.LineTo(-half, -half);
        builder.LineTo(half, -half);
        using var letter = builder.Detach();
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        // The wide dark stroke has to come first: the white one, half as wide, covers its middle
        // and leaves a rim of 0.0375 on either side.
        foreach (var (width, color) in new[] { (0.15f, new SKColor(0x4b, 0x2a, 0x2c)), (0.075f, SKColors.White) })
        {
            (paint.StrokeWidth, paint.Color) = (width, color.WithAlpha((byte)(info.Tint.A * 255)));
            canvas.DrawPath(letter, paint);
        }
    }

    private void Rise(float share)
    {
        // Wraps around at the top: with a start of 1/3, a share of 0.8 gives 1.13 and so 0.13,
        // near the roof again. As whole rounds drop out, the tween's jump from 1 to 0 moves no
        // letter.
        var way = (share + _start) % 1;
        Transform.LocalPosition = new((way * 0.5f) + (0.12f * MathF.Sin(way * 9)), way * Height, 0);
        Transform.LocalScale = new(0.5f + (way * 0.7f));
        // Zero at both ends and full halfway, which hides the leap from the top back to the roof.
        Tint = Color.White.WithAlpha(MathF.Sin(way * MathF.PI));
    }
}
