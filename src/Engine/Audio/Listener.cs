using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Audio;

/// <summary>The ears of the game: what is set here holds for every source.</summary>
public static class Listener
{
    /// <summary>For what is played once.</summary>
    public static float EffectsVolume { get => Room.EffectsVolume; set => Room.EffectsVolume = value; }

    /// <summary>The same for what is looped.</summary>
    public static float LoopsVolume { get => Room.LoopsVolume; set => Room.LoopsVolume = value; }

    private static SoundRoom Room => GameLoop.Current.Get<SoundRoom>();
}
