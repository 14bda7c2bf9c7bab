namespace BrindleCove.Framework.Ui.Kit.Windows;

/// <summary>How most windows, bubbles and parts of the screen take their leave.</summary>
public static class Farewells
{
    /// <summary>It shrinks a little and is gone.</summary>
    public static ClipBuilder ShrinkAway(this ClipBuilder clip, float seconds) => clip
        .Animate("", Property.Scale, new(0, 1), new(seconds, 0.85f, Ease.InQuad))
        .Animate("", Property.Alpha, new(0, 1), new(seconds, 0, Ease.InQuad));
}
