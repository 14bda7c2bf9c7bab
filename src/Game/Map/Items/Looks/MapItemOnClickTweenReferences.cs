namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>How items move when they are tapped, by name.</summary>
public sealed class MapItemOnClickTweenReferences : Component
{
    public const string DefaultTweenName = "Default";

    public Dictionary<string, TweenInfo> TweenLibrary { get; } = new(StringComparer.Ordinal)
    {
        [DefaultTweenName] = new(
            Curve.Straight((0, 0)),
            Curve.Straight((0, 0)),
            new Curve(new Keyframe(0, 1), new Keyframe(0.35f, 0.94f), new Keyframe(0.7f, 1.04f), new Keyframe(1, 1)),
            0.28f),
    };

    /// <summary>An unknown name gives the usual one.</summary>
    public TweenInfo GetTweenInfo(string animationName) => TweenLibrary.GetValueOrDefault(animationName) ?? TweenLibrary[DefaultTweenName];
}

/// <summary>
/// Curves from 0 to 1. The scale is that of the item's height: it is squashed about its foot. The position is added to its own.
/// </summary>
public sealed record TweenInfo(Curve XPosition, Curve YPosition, Curve Scale, float Duration);
