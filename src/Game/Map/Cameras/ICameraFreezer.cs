namespace BrindleCove.Game.Map.Cameras;

/// <summary>Holds a still picture before the camera while anybody has a lock on it.</summary>
public interface ICameraFreezer
{
    /// <summary>Ends with the fade that it starts, also if another one takes its place; at once if it starts none.</summary>
    /// <param name="lockName">Who wants it.</param>
    /// <param name="fadeDuration">Seconds.</param>
    /// <param name="forceDuration">Fades in that time even where the picture is there already, or would be sooner.</param>
    Task AddLock(string lockName, float fadeDuration, bool forceDuration);

    /// <summary>The picture fades when nobody wants it any more.</summary>
    Task RemoveLock(string lockName, float fadeDuration);
}
