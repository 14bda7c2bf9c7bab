using BrindleCove.Desktop;
using BrindleCove.Engine.Audio;
using SDL;

namespace BrindleCove.Tests.Desktop;

[Collection(nameof(SDL3))]
public sealed class SdlAudioTests
{
    /// <summary>After the computer has slept, the device may come back later than the game.</summary>
    [Fact]
    public async Task Music_that_begins_while_the_device_is_away_waits_for_it()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        using var audio = new SdlAudio();
        Assert.True(audio.HasDevice, SDL3.SDL_GetError());
        audio.Hush();
        var hum = new Hum();
        var voice = await Task.Run(() => audio.Play(hum, 1, loop: true)).WaitAsync(TimeSpan.FromSeconds(10));
        var readAhead = hum.Seconds;
        Assert.InRange(readAhead, 0.1, 1);

        voice.Pause(false);
        for (var i = 0; i < 100 && hum.Seconds <= readAhead; i++) await Task.Delay(50);
        Assert.True(hum.Seconds > readAhead, "nothing is heard");
    }

    private sealed class Hum : ISampleStream
    {
        private int _samples;

        public int Channels => 1;
        public int SampleRate => 44100;
        public double Seconds => Volatile.Read(ref _samples) / (double)SampleRate;

        public int Read(Span<float> into)
        {
            into.Clear();
            Volatile.Write(ref _samples, _samples + into.Length);
            return into.Length;
        }

        public void Rewind() { }
        public void Dispose() { }
    }
}
