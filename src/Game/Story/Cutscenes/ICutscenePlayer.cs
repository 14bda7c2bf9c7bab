using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>The scene that is being played.</summary>
public interface ICutscenePlayer
{
    /// <summary>While it holds a name, the scene can't be skipped.</summary>
    StringLockBin SkipLockBin { get; }

    bool IsPlaying();
    bool IsSkipping();
    bool CanSkip();

    /// <summary>Hurries on to the end, or to the next thing that must be seen. Ask <see cref="CanSkip"/> before.</summary>
    void Skip();
}
