using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>
/// Keeps the screen awake for whoever only looks on. Nobody does who has minimised the game for the night, or works beside it.
/// </summary>
public sealed class ScreenSleep
{
    private bool _isUnwanted;

    /// <summary>From the next <see cref="Follow"/> on.</summary>
    public void Prevent() => _isUnwanted = true;

    /// <summary>Called in each frame, also in those of a minimised window.</summary>
    /// <param name="isLookedAt">The player has the game in front of them.</param>
    public void Follow(bool isLookedAt)
    {
        if (!_isUnwanted || SDL_ScreenSaverEnabled() != isLookedAt) return;
        if (isLookedAt) SDL_DisableScreenSaver();
        else SDL_EnableScreenSaver();
    }
}
