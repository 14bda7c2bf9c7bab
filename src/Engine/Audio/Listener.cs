using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Audio;

/// <summary>The ears of the game: what is set here holds for every source.</summary>
public static class Listener
{
    public static float Volume { get => Room.Volume; set => Room.Volume = value; }

    /// <summary>A share of <see cref="Volume"/>, for what is played once.</summary>
    public static float EffectsVolume { get => Room.EffectsVolume; set => Room.EffectsVolume = value; }

    /// <summary>The same for what is looped.</summary>
    public static float LoopsVolume { get => Room.LoopsVolume; set => Room.LoopsVolume = value; }

    public static bool Paused { get => Room.Paused; set => Room.Paused = value; }

    private static SoundRoom Room => GameLoop.Current.Get<SoundRoom>();
}
