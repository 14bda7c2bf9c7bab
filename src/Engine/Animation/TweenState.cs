/*
 * Tells whether a tween runs, waits or is over.
 */
namespace BrindleCove.Engine.Animation;

internal enum TweenState
{
    /// <summary>
    /// Value 0, so an unset field reads as this.
    /// </summary>
    Playing,
    Paused,
    Finished,
    Killed,
}
