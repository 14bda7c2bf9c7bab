/*
 * Names the states of a tween; the first is the default, so a new one plays at once.
 */
namespace BrindleCove.Engine.Animation.Tweens;

internal enum TweenState
{
    Playing,
    Paused,
    Finished,
    Killed,
}
