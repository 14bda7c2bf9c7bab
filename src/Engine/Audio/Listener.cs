using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Audio;

/// <summary>The ears of the game: what is set here holds for every source.</summary>
public static class Listener
{
    public static float Volume { get => Room.Volume; set => Room.Volume = value; }
    public static bool Paused { get => Room.Paused; set => Room.Paused = value; }

    private static SoundRoom Room => GameLoop.Current.Get<SoundRoom>();
}
