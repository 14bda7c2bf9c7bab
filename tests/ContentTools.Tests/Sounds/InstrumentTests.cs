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
        var end = sound.AsSpan((int)(tone.Seconds * Tone.SampleRate), Tone.SampleRate / 10);
        Assert.True(StrengthOf(tone.EndHertz, end) > 3 * StrengthOf(tone.Hertz, end));
    }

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
