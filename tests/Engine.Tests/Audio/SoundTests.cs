/*
 * Checks how an AudioSource plays, ends, pauses, loops and falls silent in a game that a TestLoop
 * moves on by seconds, frames or a time in the background. Source makes a scene object with a
 * silent tone of the length asked for, and the tests then read IsPlaying or what _loop.Audio has
 * noted. xUnit builds a new instance for each test and disposes of it afterwards, so each has a
 * loop of its own.
 */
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
        // The minute in the background counts for neither: early has now played 0.5 + 0.6 = 1.1
        // seconds and is over, while late has played 0.6 and goes on.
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

        // Shy switched the object off during the pause, so the source was inactive when the game
        // came back. If it still counted as paused, its second would not run out below.
        source.Object.SetActive(true);
        source.Play();
        _loop.Seconds(1.1f);
        Assert.False(source.IsPlaying);
    }

    /// <summary>Else the music of an island would go on under that of the next.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Music_falls_silent_with_its_object(bool isDestroyed)
    {
        var source = Source(seconds: 1);
        source.Loop = true;
        source.Play();
        Assert.Equal(1, _loop.Audio.Unstopped);
        if (isDestroyed) source.Object.Destroy();
        else source.Object.SetActive(false);
        _loop.Frames(1);
        Assert.Equal(0, _loop.Audio.Unstopped);
    }

    [Fact]
    public void The_volume_of_loops_concerns_them_alone_and_at_once()
    {
        var source = Source(seconds: 1);
        (source.Loop, source.Volume) = (true, 0.5f);
        source.Play();
        // No frame passes before the checks, so the change must reach the playing loop inside the
        // call. Effects at 0 would silence it if they counted; instead 0.5 * 0.5 gives 0.25.
        Listener.SetVolumes(effects: 0, loops: 0.5f);
        Assert.Equal(0.25f, _loop.Audio.VolumeOfLoop);
        source.Volume = 1;
        Assert.Equal(0.5f, _loop.Audio.VolumeOfLoop);
        Listener.SetVolumes(effects: 1, loops: 0);
        Assert.Equal(0, _loop.Audio.VolumeOfLoop);
    }

    [Fact]
    public void Takes_of_one_sound_follow_each_other()
    {
        var folder = Directory.CreateTempSubdirectory("takes-").FullName;
        foreach (var (name, recording) in new[] { ("tap", "Select"), ("tap_2", "questComplete") }) // half a second, and more than three
            File.Copy(Path.Combine(ContentFolder.Find(), "sounds", recording + ".ogg"), Path.Combine(folder, name + ".ogg"));
        var source = new SceneObject("Source").Add<AudioSource>();
        source.Sound = new Sound("tap", Recording.ReadTakes(Path.Combine(folder, "tap.ogg")));
        Directory.Delete(folder, true);

        var isLong = new List<bool>();
        for (var i = 0; i < 3; i++)
        {
            source.Play();
            // Two seconds lie between the lengths of the two takes, so IsPlaying tells which one
            // ran: the short, the long, then the short again.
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
        // One second makes 1000 * 2 = 2000 shorts, that is 1000 for each of two channels.
        source.Sound = new("tone", [new(new short[(int)(seconds * 1000) * 2], 2, 1000)]);
        return source;
    }
}
