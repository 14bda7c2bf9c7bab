/*
 * Runs a stick of dynamite from the lighting of its fuse to the end of its smoke. Init dresses the
 * stick and starts one clip, which sets the pace from then on: at 3 s its event calls RemoveItems,
 * which shows the effects and fires the signal for the removal, and at 4.5 s another calls
 * Complete. The listener takes no items off the map itself; that is left to whoever hears the
 * signal.
 */
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.PowerUps.Blast;

/// <summary>Dynamite whose fuse burns: three seconds, then a bang and its smoke.</summary>
public sealed class BarrelBomb : Component
{
    /// <summary>
    /// The swelling, the bang and SecondsLeft follow this value, but the trembling doesn't: its 25
    /// keys lie 0.12 s apart and end at 24 * 0.12 = 2.88 s, however long the fuse is.
    /// </summary>
    public const float FuseSeconds = 3;
    public const float StickScale = 1.45f;
    private const float SmokeSeconds = 1.5f;
    private const string Animation = "BombAnimation";

    [Inject] private readonly MapItemTemplateManager _templateManager = null!;

    // It trembles more and more, swells and is gone.
    private static readonly Clip Burning = Clip.Build(Animation, FuseSeconds + SmokeSeconds, clip => clip
        .Animate("Stick", Property.Rotation,
            [.. Enumerable.Range(0, 25).Select(i => new Keyframe(i * 0.12f, (i % 2 == 0 ? 1 : -1) * i * 0.28f, Ease.InOutSine))])
        .Animate("Stick", Property.Scale, new(0, 1), new(FuseSeconds - 0.3f, 1), new(FuseSeconds, 1.35f, Ease.InQuad))
        .Show("Stick", 0, FuseSeconds)
        .Event(FuseSeconds, nameof(SmallDynamiteEventListener.RemoveItems))
        .Event(FuseSeconds + SmokeSeconds, nameof(SmallDynamiteEventListener.Complete)));

    public StatePlayer Animator { get; set; } = null!; // all are set by the template
    public SpriteRenderer BarrelSprite { get; set; } = null!;
    public SmallDynamiteEventListener SmallDynamiteEventListener { get; set; } = null!;
    public BlastSquare Square { get; set; } = null!;

    /// <summary>Until the bang; below 0 while it smokes.</summary>
    public float SecondsLeft
    {
        get
        {
            var burning = Animator.Current();
            // The share played times the clip's 4.5 s gives the seconds gone by: at 0.5 that is
            // 2.25, so 0.75 are left; at 1 the result is -1.5. It holds only while the burning
            // clip is the current state.
            return FuseSeconds - (burning.NormalizedTime * burning.Length);
        }
    }

    public static Template<BarrelBomb> Template { get; } = new(nameof(BarrelBomb), b =>
    {
        var barrel = b.New<BarrelBomb>(nameof(BarrelBomb));
        // The clip addresses this child by the name "Stick", so the two must be renamed together.
        barrel.BarrelSprite = b.New<SpriteRenderer>("Stick", barrel.Transform);
        barrel.BarrelSprite.SortingLayer = MapLayers.MapUI;
        barrel.BarrelSprite.Transform.LocalRotation = MapConstants.CameraLookRotation;
        barrel.BarrelSprite.Transform.LocalScale = new(StickScale);
        barrel.Square = b.New<BlastSquare>("Square", barrel.Transform);
        barrel.Animator = barrel.Object.Add<StatePlayer>();
        barrel.Animator.Graph = new();
        barrel.Animator.Graph.Add("Idle");
        barrel.Animator.Graph.Add(Animation, Burning);
        barrel.SmallDynamiteEventListener = barrel.Object.Add<SmallDynamiteEventListener>();
        return barrel;
    });

    public void Init(int powerUpType, bool spendFromInventory, int gridSize)
    {
        BarrelSprite.Sprite = _templateManager.GetSprite(new(Dynamites.PictureOf(powerUpType), MapItemBuilder.WorldAtlas));
        Square.Show(gridSize, isAllowed: true);
        // Set before the clip starts, since RemoveItems reads it at the bang and hands it on with
        // the signal.
        SmallDynamiteEventListener.SpendFromInventory = spendFromInventory;
        Animator.Play(Animation, from: 0);
        FuseClock.ShowOver(this);
    }
}

/// <summary>Hears from the barrel's animation how far it is.</summary>
public sealed class SmallDynamiteEventListener : Component
{
    private const float EffectSeconds = 2;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapFxManager _mapFxManager = null!;

    public bool SpendFromInventory { get; set; } = true;

    public void RemoveItems()
    {
        foreach (var effect in BlastEffects.All) _mapFxManager.CreateFX(effect, Transform.Position, 1, EffectSeconds);
        // The object itself lives on until its smoke is over, so the square has to be hidden
        // separately.
        Object.GetBelow<BlastSquare>()?.Object.SetActive(false);
        _signalBus.Fire(new PowerUpUseRemoveItemsSignal(SpendFromInventory));
    }

    public void Complete() => _signalBus.Fire<PowerUpUseCompleteSignal>();
}
