using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Tests.Sounds;

/// <summary>What measures and levels all sounds.</summary>
public sealed class SignalTests
{
    /// <summary>The standard gives this tone as its example. Silence doesn't count, or pauses would make music louder.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_full_tone_on_one_side_has_the_loudness_that_the_standard_names(int silentSeconds)
    {
        var mix = new Stereo((5 + silentSeconds) * Tone.SampleRate, isLoop: false);
        for (var i = 0; i < 5 * Tone.SampleRate; i++) mix.Left[i] = (float)Math.Sin(2 * Math.PI * 997 * i / Tone.SampleRate);
        var loudness = Loudness.Of(mix);
        Assert.Equal(-3.01, loudness.Integrated, tolerance: 0.2);
        Assert.Equal(-3.01, loudness.LoudestMoment, tolerance: 0.1);
    }

    /// <summary>In a loop, the end comes shortly before the start.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_peak_is_turned_down_with_what_lies_around_it_and_nothing_else(bool isLoop)
    {
        const float usual = 0.5f;
        var mix = new Stereo(Tone.SampleRate, isLoop);
        Array.Fill(mix.Left, usual);
        mix.Left[10] = 2;
        Limiter.Apply(mix, ceiling: 0.8);
        Assert.InRange(mix.Peak(), usual, 0.8001);
        Assert.InRange(mix.Left[9], 0.1, 0.3);
        Assert.Equal(isLoop, mix.Left[^1] < usual);
        Assert.Equal(usual, mix.Left[mix.Length / 2]);
    }
}
