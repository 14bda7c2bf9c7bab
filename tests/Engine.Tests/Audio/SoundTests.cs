using System.Buffers.Binary;
using BrindleCove.Support;

namespace BrindleCove.Tests.Engine.Audio;

public sealed class SoundTests : IDisposable
{
    private readonly TestLoop _loop = TestLoop.Start();

    [Fact]
    public void Without_a_device_a_sound_ends_by_the_clock()
    {
        var source = Source(seconds: 1);
        source.Play();
        _loop.Seconds(0.9f);
        Assert.True(source.IsPlaying);
        _loop.Seconds(0.2f);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        _loop.Seconds(60);
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_pause_stops_the_music_where_it_is()
    {
        var (early, late) = (Source(seconds: 1), Source(seconds: 1));
        early.Play();
        _loop.Seconds(0.5f);
        late.Play();
        _loop.Minimize(60);
        Assert.True(early.IsPlaying && late.IsPlaying);
        _loop.Seconds(0.6f);
        Assert.Equal((false, true), (early.IsPlaying, late.IsPlaying));
    }

    [Fact]
    public void A_source_that_was_switched_off_in_a_pause_plays_when_it_is_back()
    {
        var source = Source(seconds: 1);
        var panel = new SceneObject("Panel").Add<Shy>();
        panel.Hidden = source.Object;
        _loop.Minimize(60);
        _loop.Frames(1);

        source.Object.SetActive(true);
        source.Play();
        _loop.Seconds(1.1f);
        Assert.False(source.IsPlaying);
    }

    [Theory]
    [InlineData(1, 16)] // whole numbers
    [InlineData(3, 32)] // floats
    public void Wav_files_are_read(int kind, int bits)
    {
        var path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".wav");
        File.WriteAllBytes(path, Wav((short)kind, (short)bits, seconds: 2));
        var sound = new Sound("bell", Recording.ReadTakes(path));
        File.Delete(path);
        Assert.Equal(("bell", 2.0), (sound.Name, sound.Length));
    }

    [Fact]
    public void Takes_of_one_sound_follow_each_other()
    {
        var folder = Directory.CreateTempSubdirectory("takes-").FullName;
        foreach (var (name, seconds) in new[] { ("tap", 1), ("tap_2", 3) })
            File.WriteAllBytes(Path.Combine(folder, name + ".wav"), Wav(1, 16, seconds));
        var source = new SceneObject("Source").Add<AudioSource>();
        source.Sound = new Sound("tap", Recording.ReadTakes(Path.Combine(folder, "tap.wav")));
        Directory.Delete(folder, true);

        var isLong = new List<bool>();
        for (var i = 0; i < 3; i++)
        {
            source.Play();
            _loop.Seconds(2);
            isLong.Add(source.IsPlaying);
            source.Stop();
        }

        Assert.Equal([false, true, false], isLong);
    }

    public void Dispose() => _loop.Dispose();

    /// <summary>Switches something off when the game goes to the background.</summary>
    private sealed class Shy : Component
    {
        public SceneObject Hidden { get; set; } = null!; // set by the test

        protected override void OnApplicationPause(bool paused) => Hidden.SetActive(false);
    }

    private static AudioSource Source(float seconds)
    {
        var source = new SceneObject("Source").Add<AudioSource>();
        source.Sound = new("tone", [new(new float[(int)(seconds * 1000) * 2], 2, 1000)]);
        return source;
    }

    private static byte[] Wav(short kind, short bits, int seconds)
    {
        const int rate = 8000;
        var size = rate * 2 * bits / 8 * seconds;
        var file = new byte[44 + size];
        "RIFF"u8.CopyTo(file);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), kind);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 2);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), rate);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), bits);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), size);
        return file;
    }
}
