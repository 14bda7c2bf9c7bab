namespace BrindleCove.ContentTools.Sounds.Signal;

/// <summary>Lifts the treble: plucked and struck things alone sound as if under a blanket.</summary>
public static class Daylight
{
    private const double FromHertz = 1700;
    private const double Strength = 2.0;

    public static void Apply(Stereo mix)
    {
        Lift(mix.Left, mix.IsLoop);
        Lift(mix.Right, mix.IsLoop);
    }

    private static void Lift(float[] channel, bool isLoop)
    {
        var treble = new Filter(FromHertz, 0.5);
        // A loop's start has to know what its end sounded like, or it clicks.
        if (isLoop)
        {
            foreach (var sample in channel[^(Tone.SampleRate / 5)..])
            {
                treble.High(sample);
            }
        }

        for (var i = 0; i < channel.Length; i++)
        {
            channel[i] += (float)(Strength * treble.High(channel[i]));
        }
    }
}
