/*
 * Tells the host, through GetState, how far a small game is.
 */
namespace BrindleCove.MergeGame.Attacher;

public enum MiniGameState
{
    NotReady = 0,
    Ready = 1,
    Started = 2,
    Stopped = 3,
    Paused = 4,
    Quitting = 5,
}
