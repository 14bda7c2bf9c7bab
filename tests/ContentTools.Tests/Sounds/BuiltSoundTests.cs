/*
 * Sends the built sounds through a headless GameLoop whose audio output is the nested Device,
 * which collects the samples instead of sounding them. PlayAll loads a sound and starts an
 * AudioSource; that leads to Device.Play, which fills _samples, and PlayAll then files them in
 * Heard under the sound's name. The tests measure loudness, peaks and edges there. Names come from
 * the sound sources but samples from the built content, so the build has to come first.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Sounds;
using BrindleCove.ContentTools.Sounds.Music;
using BrindleCove.ContentTools.Sounds.Signal;
using BrindleCove.Support.Headless;

namespace BrindleCove.ContentTools.Tests.Sounds;

/// <summary>Plays every sound as the game does, from the built file to the device, and listens to what arrives there.</summary>
public sealed class BuiltSoundTests
{
    private const double QuietestMoment = -32;
    private const double LoudestMoment = -16;
    /// <summary>
    /// Ten milliseconds, counted in samples of one side.
    /// </summary>
    private const int AMoment = Tone.SampleRate / 100;

    public static TheoryData<string> Loops => [.. NamesOfLoops];

    [Fact]
    public void Every_sound_is_as_loud_as_it_should_be_and_begins_and_ends_without_a_crack()
    {
        var (mistakes, device, loops) = (new List<string>(), new Device(), NamesOfLoops.ToHashSet());
        device.PlayAll(Sources.SelectMany(source => source.Names()), isLooped: false);
        foreach (var (name, mix) in device.Heard)
        {
            var moment = Loudness.Of(mix).LoudestMoment;
            // Both bounds are still allowed: -32 and -16 pass, -32.1 and -15.9 don't.
            if (moment is < QuietestMoment or > LoudestMoment) mistakes.Add($"{name}: {moment:0.0} LUFS");
            if (mix.Peak() > 0.99) mistakes.Add($"{name} is cut off at {mix.Peak():0.00}");
            // A loop needn't begin or end in silence, since its end runs into its start. The test
            // below looks at that seam.
            if (loops.Contains(name)) continue;
            if (Math.Abs(mix.Left[0]) > 0.02) mistakes.Add($"{name} begins with a crack of {mix.Left[0]:0.000}");
            if (mix.Left[^AMoment..].Max(Math.Abs) > 0.01) mistakes.Add($"{name} breaks off");
        }

        // An empty list of sounds would have no mistakes either.
        Assert.True(device.Heard.Count > 100, "most sounds are missing");
        Assert.Empty(mistakes);
    }

    [Theory]
    [MemberData(nameof(Loops))]
    public void Music_goes_on_from_its_end_to_its_start_without_a_gap_or_a_crack(string tune)
    {
        var device = new Device();
        device.PlayAll([tune], isLooped: true);
        var mix = device.Heard[tune];
        foreach (var side in (float[][])[mix.Left, mix.Right])
        {
            // The device plays a loop twice, so the first sample of the second round lies exactly
            // halfway.
            var round = side.Length / 2;
            // The steps between neighbouring samples in the ten milliseconds on either side,
            // without the step over the seam. That one may be at most half as large again as the
            // largest of them, which suits soft and harsh tunes alike.
            var steps = Enumerable.Range(round - AMoment, AMoment * 2).Where(i => i != round).Select(i => Math.Abs(side[i] - side[i - 1]));
            Assert.InRange(Math.Abs(side[round] - side[round - 1]), 0, steps.Max() * 1.5f);
            // Measured against the tune's own peak, so that a quiet tune isn't taken for a gap:
            // with a peak of 0.8, more than 0.002 must be heard on both sides of the seam.
            var least = mix.Peak() / 400;
            Assert.True(side[(round - AMoment)..round].Max(Math.Abs) > least
                && side[round..(round + AMoment)].Max(Math.Abs) > least, "silence at the seam");
            Assert.Equal(side[..AMoment], side[round..(round + AMoment)]);
        }
    }

    private static IEnumerable<SoundSource> Sources => SoundSource.In(ContentFolders.Find().Sounds);

    /// <summary>
    /// IsTune is asked first, so Tune.Read gets only files that are tunes.
    /// </summary>
    private static IEnumerable<string> NamesOfLoops =>
        Sources.Where(source => source.IsTune && Tune.Read(source.File).IsLoop).Select(source => source.Key);

    /// <summary>Takes what would be heard. A loop is played twice.</summary>
    private sealed class Device : IAudioOutput
    {
        /// <summary>
        /// Left and right in turn, for the latest sound only, as Play clears the list each time.
        /// </summary>
        private readonly List<float> _samples = [];

        public Dictionary<string, Stereo> Heard { get; } = [];

        public void PlayAll(IEnumerable<string> names, bool isLooped)
        {
            using var machine = new HeadlessHost();
            using var loop = new GameLoop(new Host
            {
                Clock = machine.Clock,
                Platform = machine.Window,
                Audio = this,
                Http = machine.Http,
                WorksInline = true,
                DataFolder = machine.Host.DataFolder,
                ContentFolder = machine.Host.ContentFolder,
            });
            var source = new SceneObject("Source").Add<AudioSource>();
            source.Loop = isLooped;
            foreach (var name in names)
            {
                Assets.Load<Sound>("sounds", name, sound => source.Sound = sound);
                // The frame between Load and Play lets the loaded sound reach the source before it
                // is played.
                loop.RunFrame();
                source.Play();
                // Relies on Play having read the whole stream before it returns. A name that comes
                // twice makes Add throw.
                Heard.Add(name, ToStereo(_samples));
                // A loop was heard twice, hence the half: 20 seconds heard mean a sound of 10.
                if (isLooped) Assert.Equal(Heard[name].Length / 2.0 / Tone.SampleRate, source.Sound!.Length, tolerance: 0.001);
            }
        }

        public IVoice Play(ISampleStream stream, float volume, bool loop)
        {
            // ToStereo and the measures count on two channels at this rate and full volume;
            // anything else would be measured wrongly without notice.
            Assert.Equal((2, Tone.SampleRate, 1f), (stream.Channels, stream.SampleRate, volume));
            _samples.Clear();
            var piece = new float[Tone.SampleRate];
            for (var round = 0; round < (loop ? 2 : 1); round++)
            {
                if (round > 0) stream.Rewind();
                // Read may fill only a part of the piece, so just the counted samples are taken,
                // and 0 means the end.
                for (int count; (count = stream.Read(piece)) > 0;) _samples.AddRange(piece.AsSpan(0, count));
            }

            stream.Dispose();
            return new Voice();
        }

        private static Stereo ToStereo(List<float> samples)
        {
            var mix = new Stereo(samples.Count / 2, isLoop: false);
            for (var i = 0; i < mix.Length; i++) (mix.Left[i], mix.Right[i]) = (samples[i * 2], samples[(i * 2) + 1]);
            return mix;
        }

        /// <summary>
        /// Has nothing to do, because all samples are already taken when Play returns it.
        /// </summary>
        private sealed class Voice : IVoice
        {
            public float Volume { set { } }
            public void Pause(bool paused) { }
            public void Stop() { }
        }
    }
}
