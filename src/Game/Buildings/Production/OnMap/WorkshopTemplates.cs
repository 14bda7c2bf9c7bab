/*
 * Registers how a workshop is put together on the map. For each row the lambda takes a restorable
 * item from the builder, then adds production, sleep with its smoke, and upgrading. Smoke, upgrade
 * clip and sparkles all hang on the last entry of the item's stage lists, so they belong to the
 * finished building and not to its ruin. The clip and the puffs are static and shared by the
 * workshops built here.
 */
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Production.OnMap;

/// <summary>What workshops look like on the map.</summary>
public static class WorkshopTemplates
{
    /// <summary>A workshop that begins as a ruin; see <see cref="RestorableTemplates.Restorable"/>.</summary>
    public const string Workshop = "MapItem.Workshop";

    // It crouches, shoots up and settles, larger in everybody's eyes.
    private static readonly Clip UpgradeClip = Clip.Build(BuildingUpgradeBehaviour.STATE_NAME, 1.1f, clip => clip
        .Animate("", Property.ScaleY, new(0, 1), new(0.2f, 0.82f, Ease.OutQuad), new(0.45f, 1.22f, Ease.OutQuad),
            new(0.7f, 0.94f, Ease.InOutSine),
            new(0.9f, 1.04f, Ease.InOutSine), new(1.1f, 1, Ease.InOutSine))
        .Animate("", Property.ScaleX, new(0, 1), new(0.2f, 1.1f, Ease.OutQuad), new(0.45f, 0.92f, Ease.OutQuad),
            new(0.7f, 1.05f, Ease.InOutSine),
            new(1.1f, 1, Ease.InOutSine)));

    // A puff now and then.
    private static readonly ParticleEffect Puffs = new()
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
        var item = builder.NewRestorable(row);
        item.AddBehaviour<ProductionBuildingBehaviour>();
        var sleep = item.AddSleep<ProductionSleepItemBehaviour>(builder);
        // The sleep behaviour sets the smoke on each view refresh without a null check, so the
        // emitter has to be assigned here.
        sleep.Smoke = builder.Smoke(item);
        item.AddUpgrade(builder);
        return item;
    });

    /// <summary>Over the chimney of the whole building, as soon as somebody plays it.</summary>
    internal static ParticleEmitter Smoke(this Builder builder, MapItem item) =>
        ClearingEffects.AddTo(builder, item.StageAnchors[^1], Puffs, "particle-dust-puff");

    private static void AddUpgrade(this MapItem item, Builder builder)
    {
        // The last stage root must carry a StatePlayer, or the next use of it fails.
        var whole = item.StageRoots[^1];
        var player = whole.Get<StatePlayer>()!;
        // Both scales are back at 1 when the clip ends at 1.1 seconds, so Idle takes over without
        // a jump.
        player.Graph.Add(BuildingUpgradeBehaviour.STATE_NAME, UpgradeClip).Then(StageChangeClips.Idle);
        var stars = builder.New("UpgradeEffect", item.StageAnchors[^1]);
        ClearingEffects.AddTo(builder, stars.Transform, ClearingEffects.SparkleEffect, "particle-sparkle", "particle-star").PlaysOnEnable =
            true;
        // The sparkles play on enable, so the object stays inactive until something switches it
        // on.
        stars.SetActive(false);
        var upgrade = item.AddBehaviour<BuildingUpgradeBehaviour>();
        (upgrade.UpgradeAnimator, upgrade.UpgradeEffectTemplate) = (player, stars);
    }
}
