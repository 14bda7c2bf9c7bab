/*
 * Runs one game with speakers that keep their samples, and lists each sound as it starts. Run goes
 * through the title, then lets Play or Watch fill the time; after that Tell measures the recording
 * and prints the tunes, effects and silent deeds. Deeds gets its effects from the Started handler
 * and must exist before the first tap, so that presses in the title count too. A peak that is too
 * high, a tune twice in a row or an error of the game fails the run.
 */
using BrindleCove.ContentTools.Sounds.Signal;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Support;
using BrindleCove.Support.Headless;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak.Sound;

/// <summary>
/// Records what the speakers get while somebody plays or a scene of the cove is shown, from the first frame on, and tells what was heard,
/// how loud, and which deeds were silent.
/// </summary>
internal static class SoundOfPlay
{
    private const string NewPlayer = "new";
    private const string Scene = "cs_";
    private const string Home = "Base";
    private const float SecondsToRead = 3;

    /// <summary>The sea lies below all tunes.</summary>
    private const string Shore = BackgroundMusicComponent.ShoreSound;

    /// <summary>Of the greatest sample. Beyond it some converters crack.</summary>
    private const double LoudestPeak = -1;

    /// <summary>In LUFS.</summary>
    private const double Silence = -60;

    public static bool Run(int minutes, string? island, string? file)
    {
        // No island or "new" means a new player, a name that begins with "cs_" a scene shown on
        // Base, and anything else the island itself.
        var (isNew, scene, sounds) = (island is null or NewPlayer, island?.StartsWith(Scene, StringComparison.Ordinal) == true
            ? island
            : null, new List<(string Name, bool IsLooped, double At)>());
        Speakers speakers = null!; // the game asks for them as it starts
        // With Enters false the game waits at its title, so the steps below deal with the consent
        // and PlayButton themselves and their sounds are recorded.
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.HasConsent, options.Enters) = (isNew ? null : scene == null ? island : Home, !isNew, false);
            options.Speakers = clock => speakers = new(clock);
        });
        // The minutes count from here, so the time at the title is part of them.
        var (deeds, start) = (new Deeds(), Time.RealNow);
        speakers.Started += (name, isLooped) =>
        {
            sounds.Add((name, isLooped, Time.RealNow - start));
            // A looped tune starts by itself and would make a silent deed look heard.
            if (!isLooped) deeds.HearEffect();
        };

        if (isNew)
        {
            game.RunUntil(() => game.IsShown("ConsentPopup"));
            game.Seconds(SecondsToRead);
            game.TapIn("ConsentPopup", "Button");
        }

        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        game.Seconds(SecondsToRead);
        game.Enter();
        deeds.LookAt(game);
        if (scene == null) Play(game, start + (minutes * 60));
        else Watch(game, scene, start + (minutes * 60));

        speakers.CatchUp();
        var mix = ToStereo(speakers.Heard);
        if (file != null) WavWriter.Write(file, speakers.Heard);
        foreach (var fault in game.Errors.Distinct()) Say(fault);
        // Tell stands first, so the report is printed even when the game has errors.
        return Tell(mix, sounds, deeds) & !game.Errors.Any();
    }

    private static void Play(TestGame game, double end)
    {
        var player = new PatientPlayer(game) { IsHuman = true };
        // Errors and the time are looked at between slices of ten seconds, so the end may be
        // passed by a little.
        while (!game.Errors.Any() && Time.RealNow < end)
        {
            if (player.IsDone) game.Seconds(SecondsToRead); // they just sit there and listen
            else player.Play(10);
        }
    }

    private static void Watch(TestGame game, string scene, double end)
    {
        game.TapTitleAway();
        SmallStory.Queue(game, scene);
        // Ends when the scene is over or the time is up. Each turn leaves three seconds to read,
        // then goes on to the next speech or gives the first answer; without that the scene would
        // wait there.
        while (!game.Get<ICutscenePlayQueue>().IsIdle && Time.RealNow < end)
        {
            game.Seconds(SecondsToRead);
            if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
            else if (game.IsShown("Answer")) game.Press(Key.Digit1);
        }

        game.Seconds(SecondsToRead);
    }

    private static bool Tell(Stereo mix, List<(string Name, bool IsLooped, double At)> sounds, Deeds deeds)
    {
        // A peak of 1 is 0 dB and one of 0.5 about -6 dB, so the limit of -1 dB lies near 0.89.
        var (loudness, peak) = (Loudness.Of(mix), 20 * Math.Log10(mix.Peak()));
        Say($"{mix.Length / (double)Tone.SampleRate / 60:0.0} minutes: {loudness.Integrated:0.0} LUFS, loudest moment {loudness.LoudestMoment:0.0}, peak {peak:0.0} dB");
        Say($"silent until {FirstSound(mix):0.0} s");
        Say("\nTunes:");
        foreach (var (name, _, at) in sounds.Where(sound => sound.IsLooped)) Say($"{(int)at / 60,4}:{(int)at % 60:00}  {name}");
        // The shore is left out because it would stand between two starts of the same tune and
        // hide that it was repeated.
        var repeated = sounds.Where(sound => sound.IsLooped && sound.Name != Shore).Select(sound => sound.Name).ToList();
        // Pairs each tune with the one after it: A, B, B, C gives A-B, B-B and B-C, and so B is
        // reported.
        repeated = [.. repeated.Zip(repeated.Skip(1)).Where(pair => pair.First == pair.Second).Select(pair => pair.First)];
        Say(repeated.Count == 0 ? "No tune came twice in a row." : $"Twice in a row: {string.Join(", ", repeated)}");
        Say("\nEffects:");
        foreach (var same in sounds.Where(sound => !sound.IsLooped).GroupBy(sound => sound.Name).OrderByDescending(same => same.Count()))
            Say($"{same.Count(),7}  {same.Key}");
        Say("\nDeeds, and how often nothing was heard:");
        foreach (var (what, times, silent) in deeds.All) Say($"{times,7}{silent,5}  {what}");
        if (peak > LoudestPeak) Say($"\nToo loud: a peak of {peak:0.0} dB");
        // Loudness and silent deeds are only told, they don't fail the run.
        return peak <= LoudestPeak && repeated.Count == 0;
    }

    private static void Say(string line) => Console.WriteLine(line);

    private static double FirstSound(Stereo mix)
    {
        var loudest = Stereo.Decibels(Silence);
        // FindIndex gives -1 when no sample is loud enough, which becomes 0, so a recording
        // without any sound also reads 0.0 s. Only the left side is searched.
        return Math.Max(0, Array.FindIndex(mix.Left, sample => Math.Abs(sample) > loudest)) / (double)Tone.SampleRate;
    }

    private static Stereo ToStereo(List<float> samples)
    {
        // The samples lie as left, right, left, right: six of them make three moments, and moment
        // 1 takes samples 2 and 3. The indices below hold for two channels only.
        var mix = new Stereo(samples.Count / Speakers.Channels, isLoop: false);
        for (var i = 0; i < mix.Length; i++) (mix.Left[i], mix.Right[i]) = (samples[i * 2], samples[(i * 2) + 1]);
        return mix;
    }
}
