namespace BrindleCove.Framework.Ui.Sprites;

public enum DynamicSpriteState
{
    Loading = 0,
    Loaded = 1,

    /// <summary>Nobody wants it any more, but it is still on its way.</summary>
    Cancelled = 2,
    Unloaded = 3,
}

/// <summary>A sprite that is kept for several screens.</summary>
public sealed class DynamicSprite
{
    public DynamicSpriteState State { get; internal set; }

    /// <summary>None while it loads, and if its bundle lacks it.</summary>
    public Sprite? Sprite { get; internal set; }
    public bool IsCompleted => State is DynamicSpriteState.Loaded or DynamicSpriteState.Unloaded;
}
