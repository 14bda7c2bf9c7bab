/*
 * Plays single tones through Orchestra.Play and judges the bare samples by their strength at a
 * pitch, their largest swing at the start, or how often they change sign. Each tone gets its own
 * Random with the same seed, so results repeat and two tones differ only in what is tested.
 */
using BrindleCove.ContentTools.Sounds.Instruments;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Tests.Sounds;

public sealed class InstrumentTests
{
    [Theory]
    [InlineData("fiddles")]
    [InlineData("flute")]
    [InlineData("accordion")]
    public void A_tone_that_rises_ends_on_its_last_pitch(string instrument)
    {
        var tone = new Tone(200, 0.6, new Random(1)) { EndHertz = 300 };
        var sound = Orchestra.Play(instrument, tone);
        // Looks at the tenth of a second after the tone's 0.6 seconds, when the rise is over. The
        // sound must ring on that long, or AsSpan throws.
        var end = sound.AsSpan((int)(tone.Seconds * Tone.SampleRate), Tone.SampleRate / 10);
        Assert.True(StrengthOf(tone.EndHertz, end) > 3 * StrengthOf(tone.Hertz, end));
    }

    [Theory]
    [InlineData("fiddles")]
    [InlineData("flute")]
    [InlineData("accordion")]
    public void Whoever_writes_a_sound_chooses_how_slowly_it_swells(string instrument)
    {
        // Compares the largest swing in the first fifth of a second.
        Assert.True(StartOf(rise: 0.8) < StartOf(rise: 0) / 2);

        double StartOf(double rise) => Orchestra.Play(instrument, new Tone(200, 1, new Random(1)) { Rise = rise })
            .Take(Tone.SampleRate / 5).Max(sample => Math.Abs(sample));
    }

    [Fact]
    public void Cloth_that_rises_grows_brighter()
    {
        var sound = Orchestra.Play("cloth", new Tone(700, 0.6, new Random(1)) { EndHertz = 2800 });
        var middle = sound.Length / 2;
        Assert.True(CountCrossings(sound.AsSpan(middle)) > 1.3 * CountCrossings(sound.AsSpan(0, middle)));
    }

    /// <summary>The brighter a noise is, the more often it changes its sign.</summary>
    private static int CountCrossings(ReadOnlySpan<float> sound)
    {
        var count = 0;
        for (var i = 1; i < sound.Length; i++)
        {
            if (sound[i] < 0 != sound[i - 1] < 0) count++;
        }

        return count;
    }

    /// <summary>
    /// Compares the sound with a sine and a cosine, so the phase doesn't matter. The sum isn't
    /// divided by the length, so only spans of equal length compare. In 0.1 seconds, 200 and 300
    /// hertz make 20 and 30 whole turns, which keeps one from counting towards the other.
    /// </summary>
    private static double StrengthOf(double hertz, ReadOnlySpan<float> sound)
    {
        double across = 0, along = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var (sin, cos) = Math.SinCos(2 * Math.PI * hertz * i / Tone.SampleRate);
            across += sound[i] * sin;
            along += sound[i] * cos;
        }

        return Math.Sqrt((across * across) + (along * along));
    }
}
