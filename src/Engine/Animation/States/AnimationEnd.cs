namespace BrindleCove.Engine.Animation.States;

/// <summary>How something that was played once came to its end.</summary>
public enum AnimationEnd
{
    Finished,

    /// <summary>Another state took its place.</summary>
    Replaced,

    /// <summary>There is no such state, or it has no clip.</summary>
    Missing,

    /// <summary>The player was switched off.</summary>
    Disabled,
    Destroyed,
}
