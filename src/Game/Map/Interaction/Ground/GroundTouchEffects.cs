using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Interaction.Ground;

/// <summary>What a tap on the ground stirs up. It goes by itself.</summary>
public sealed class GroundTouchEffect : Component
{
    /// <summary>When the ring is widest. Its picture belongs to the interface and is measured in the pixels of a screen.</summary>
    private const float RippleScale = 1 / Sprite.WorldPixelsPerUnit;

    /// <summary>Spreads over the ground; none where something splashes.</summary>
    public SpriteRenderer? Ripple { get; set; }

    protected override void OnEnable()
    {
        if (Ripple is not { } ripple) return;
        const float seconds = 0.45f;
        ripple.Transform.LocalScale = new(RippleScale * 0.3f);
        ripple.Transform.ScaleTo(RippleScale, seconds).On(this);
        ripple.ColorTo(ripple.Tint.WithAlpha(0), seconds).Eased(Ease.InQuad).On(this);
    }
}

/// <summary>
/// A ring on ground that can be opened, though perhaps nobody gets there yet, and a red one on any other. From water, rock, trees and fog
/// something flies up.
/// </summary>
public static class GroundTouchEffects
{
    private const float LifeSeconds = 1.2f;

    private static readonly ParticleEffect Splash = new()
    {
        Duration = 0.1f,
        Bursts = [new(0, 8)],
        Life = new(0.4f, 0.7f),
        Direction = new(50, 130),
        Speed = new(1, 2.4f),
        Force = new(0, -6),
        Size = new(0.5f, 0.8f),
    };

    public static Template<GroundTouchEffect> Walkable { get; } = Ring("WalkableTarget", Color.White);
    public static Template<GroundTouchEffect> Blocked { get; } = Ring("BlockedTarget", Color.FromHex("#ff8f7a"));
    public static Template<GroundTouchEffect> Water { get; } = Burst("WaterSplash", Splash, "particle-splash-drop");
    public static Template<GroundTouchEffect> Mountain { get; } =
        Burst("MountainSplash", Splash with { Spin = new(-200, 200) }, "particle-stone-chip");
    public static Template<GroundTouchEffect> Tree { get; } =
        Burst("TreeSplash", Splash with { Force = new(0, -2), Spin = new(-200, 200) }, "particle-leaf");
    public static Template<GroundTouchEffect> Cloud { get; } =
        Burst("CloudSplash", Splash with { Force = new(0, 0.5f), Speed = new(0.4f, 1) }, "particle-dust-puff");

    private static Template<GroundTouchEffect> Ring(string name, Color tint) => new(name, b =>
    {
        var effect = New(b, name);
        effect.Ripple = b.New<SpriteRenderer>("Ripple", effect.Transform);
        (effect.Ripple.Sprite, effect.Ripple.Tint, effect.Ripple.SortingLayer) = (Pictures.Ui("tap-ripple"), tint, MapLayers.Shadow);
        return effect;
    });

    private static Template<GroundTouchEffect> Burst(string name, ParticleEffect particles, string picture) => new(name, b =>
    {
        var effect = New(b, name);
        var emitter = ClearingEffects.AddTo(b, effect.Transform, particles, picture);
        emitter.PlaysOnEnable = true;
        return effect;
    });

    private static GroundTouchEffect New(Builder b, string name)
    {
        var effect = b.New<GroundTouchEffect>(name);
        effect.Object.Add<AutoDestroyComponent>().Seconds = LifeSeconds;
        return effect;
    }
}
