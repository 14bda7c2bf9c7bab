/*
 * Feeds made-up sound through a Loudener, which changes the array in place, and checks the highest
 * sample left: once in small stereo pieces, once as a single mono block.
 */
namespace BrindleCove.Tests.Engine.Audio;

public sealed class LoudenerTests
{
    private const int SampleRate = 44_100;

    [Theory]
    [InlineData(0.1f, 0.158f)] // usual music becomes louder
    [InlineData(0.9f, 0.87f)] // ten sounds at once are held back
    [InlineData(3f, 0.87f)]
    public void All_is_louder_and_nothing_is_cut_off(float peak, float expected)
    {
        // The whole division i / 2 gives both channels the same value, and the last factor fades
        // the sound in over 2000 samples.
        var sound = Enumerable.Range(0, SampleRate * 2).Select(i => peak * MathF.Sin(i / 2 * 0.05f) * MathF.Min(1, i / 2000f)).ToArray();
        var loudener = new Loudener(channels: 2, SampleRate);
        // As a device asks for it
        foreach (var piece in Enumerable.Range(0, sound.Length / 900)) loudener.Apply(sound.AsSpan(piece * 900, 900));
        Assert.InRange(sound.Max(MathF.Abs), expected * 0.97f, expected * 1.02f);
    }

    [Fact]
    public void A_sudden_bang_is_turned_down_before_it_comes()
    {
        var sound = new float[SampleRate];
        for (var i = 20_000; i < 20_020; i++) sound[i] = 2;
        new Loudener(channels: 1, SampleRate).Apply(sound);
        Assert.InRange(sound.Max(), 0.84f, 0.89f);
    }
}
