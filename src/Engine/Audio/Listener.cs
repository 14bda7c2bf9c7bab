using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Audio;

/// <summary>The ears of the game: what is set here holds for every source.</summary>
public static class Listener
{
    /// <param name="effects">Of what is played once.</param>
    /// <param name="loops">Of what is looped.</param>
    public static void SetVolumes(float effects, float loops) => GameLoop.Current.Get<SoundRoom>().SetVolumes(effects, loops);
}
