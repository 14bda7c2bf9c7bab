/*
 * Checks SdlAudio without a loudspeaker: a driver of SDL stands in for the device, and Hum, a
 * silent stream, counts the samples that are taken from it. Play reads some ahead, so a test notes
 * the count after it and waits up to about five seconds for more, which shows that the device is
 * asking for sound. The driver hint must be set before audio starts.
 */
using BrindleCove.Desktop;
using SDL;

namespace BrindleCove.Tests.Desktop;

[Collection(nameof(SDL3))]
public sealed class SdlAudioTests
{
    private const double NoChannels = -2;

    /// <summary>After the computer has slept, the device may come back later than the game.</summary>
    [Fact]
    public async Task Music_that_begins_while_the_device_is_away_waits_for_it()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        using var audio = new SdlAudio();
        audio.Hush();
        var hum = new Hum();
        // On a thread of its own and with a time limit, a Play that waits for the device fails the
        // test instead of hanging it.
        var voice = await Task.Run(() => audio.Play(hum, 1, loop: true)).WaitAsync(TimeSpan.FromSeconds(10));
        var readAhead = hum.Seconds;
        Assert.InRange(readAhead, 0.1, 1);

        voice.Pause(false);
        for (var i = 0; i < 100 && hum.Seconds <= readAhead; i++) await Task.Delay(50);
        Assert.True(hum.Seconds > readAhead, "nothing is heard");
    }

    /// <summary>Some programs want the whole device for themselves.</summary>
    [Fact]
    public async Task Music_is_heard_as_soon_as_another_program_lets_go_of_the_device()
    {
        var folder = Directory.CreateTempSubdirectory("cove-sound-");
        // Only the unique name is kept. Until the folder is created again, the disk driver can't
        // open its output file, just like a device in use.
        folder.Delete();
        EndAudio();
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "disk"u8);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE, Path.Combine(folder.FullName, "heard"));
        try
        {
            using var audio = new SdlAudio();
            var hum = new Hum();
            audio.Play(hum, 1, loop: true);
            var readAhead = hum.Seconds;
            folder.Create();
            for (var i = 0; i < 100 && hum.Seconds <= readAhead; i++) await Task.Delay(50);
            Assert.True(hum.Seconds > readAhead, "nothing is heard");
        }
        finally
        {
            // Audio has to end first, as it may still be writing to the folder.
            EndAudio();
            if (folder.Exists) folder.Delete(recursive: true);
        }
    }

    [Fact]
    public async Task A_sound_is_heard_though_the_one_before_was_stopped_in_a_pause()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        using var audio = new SdlAudio();
        var first = audio.Play(new Hum(), 1, loop: true);
        first.Pause(true);
        first.Stop();
        var next = new Hum();
        audio.Play(next, 1, loop: true);
        var readAhead = next.Seconds;
        for (var i = 0; i < 100 && next.Seconds <= readAhead; i++) await Task.Delay(50);
        Assert.True(next.Seconds > readAhead, "nothing is heard");
    }

    /// <summary>Most of it is read on a thread where an error would end the game.</summary>
    [Theory]
    [InlineData(NoChannels)]
    [InlineData(-1)] // not even opened
    [InlineData(0.7)]
    public async Task A_tune_that_can_not_be_read_on_breaks_off(double seconds)
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        using var audio = new SdlAudio();
        var hum = new Hum { BreaksAfter = seconds };
        audio.Play(hum, 1, loop: true);
        for (var i = 0; i < 100 && !hum.IsDisposed; i++) await Task.Delay(50);
        Assert.True(hum.IsDisposed);
    }

    /// <summary>The next one takes the driver that it asks for.</summary>
    private static void EndAudio()
    {
        while (SDL3.SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0) SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private sealed class Hum : ISampleStream
    {
        /// <summary>
        /// Written in Read, which may run on an audio thread, while the test looks at Seconds,
        /// hence the volatile access.
        /// </summary>
        private int _samples;
        private volatile bool _isDisposed;

        public double BreaksAfter { get; init; } = double.PositiveInfinity;
        public bool IsDisposed => _isDisposed;

        /// <summary>
        /// The order matters, as -2 would match the second case too. So -2 gives no channels, -1
        /// throws here, and 0.7 gives one channel and fails later in Read.
        /// </summary>
        public int Channels => BreaksAfter switch
        {
            NoChannels => 0,
            < 0 => throw new InvalidDataException("No sound"),
            _ => 1,
        };
        public int SampleRate => 44100;
        public double Seconds => Volatile.Read(ref _samples) / (double)SampleRate;

        public int Read(Span<float> into)
        {
            // With 0.7 this throws at the first call after more than 30870 samples; with the
            // default, infinity, it never does.
            if (Seconds > BreaksAfter) throw new IOException("The disk has gone");
            into.Clear();
            Volatile.Write(ref _samples, _samples + into.Length);
            return into.Length;
        }

        /// <summary>
        /// Read fills whatever it is given and never reports an end, so there is nothing to rewind.
        /// </summary>
        public void Rewind() { }
        public void Dispose() => _isDisposed = true;
    }
}
