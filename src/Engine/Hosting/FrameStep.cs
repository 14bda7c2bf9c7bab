namespace BrindleCove.Engine.Hosting;

/// <summary>
/// The steps of a frame, in order. Game code relies on it: updates before tweens before routines before late
/// updates, and whatever is new has started before it is drawn.
/// </summary>
public enum FrameStep
{
    Arrivals,
    Input,
    Start,
    Update,
    Tweens,
    Routines,
    Animation,
    StartNewcomers,
    LateUpdate,
    Destroy,
    Layout,
    Draw,
    EndOfFrame,
    DestroyLeftovers,
}
