/*
 * Runs a game whose one cascade has a single track, and checks how that track gains progress, pays
 * its gifts, ends, and survives closing, kills and a changed clock. A test starts with Start and
 * then WaitForTrack, because the track is active for a week and asleep for the next, and the game
 * may begin in either. Pay books tokens through the exchange as one step, and Find or Way reads
 * the stage and the progress within it. Time is moved in two ways: CloseFor lets it pass while the
 * game is shut, and the loop's clock shifts it while the game runs.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cascades.Progress;

namespace BrindleCove.Game.Tests.Live;

public class CascadeTests
{
    /// <summary>
    /// Token and Week stand again as plain numbers in the JSON of Start, which takes no values from
    /// here, so both places must change together.
    /// </summary>
    private const int Token = 1290;
    private const int Week = 604800;

    /// <summary>Two stages of 10 and 20, for a week, then a week of sleep.</summary>
    private static TestGame Start() => TestGame.Start(options =>
    {
        options.Island = "Base";
        options.Level = 20;
        options.Content = content => content.Add("collections", new() { ["CascadeEvents"] = """
            { "CascadeEventInfos": [{
                "CascadeId": "my_echo", "FeatureType": "Slot", "StartDate": 0, "EndDate": 2147483647, "LevelRequirement": 18,
                "TrackInfos": [{
                    "TrackId": "song", "OrderId": 1, "ActiveDuration": 604800, "SleepDuration": 604800, "TokenType": { "t": 3, "st": 1290, "v": 1 },
                    "StageInfos": [
                        { "TargetProgress": 10, "Rewards": [{ "t": 2, "st": 2, "v": 3 }] },
                        { "TargetProgress": 20, "Rewards": [{ "t": 3, "st": 1200, "v": 2 }] }] }] }] }
            """ });
    });

    [Fact]
    public void Tokens_carry_the_player_along_their_track_and_every_stage_pays_once()
    {
        // Progress counts within a stage: 15 tokens fill the 10 of the first and leave 5, which
        // reads (1, 5).
        using var game = Start();
        WaitForTrack(game);
        var (compost, gems) = (game.Count(1200), Gems(game));

        Pay(game, 15);
        Assert.Equal((1, 5), Way(game));
        game.Seconds(30); // until the save is written
        game.Kill();
        // The killed game is a new start that has to read its save, so the track is looked for
        // again before the progress is compared.
        WaitForTrack(game);
        Assert.Equal((1, 5), Way(game));
        Assert.Equal(gems + 3, Gems(game));

        // 5 + 100 fills the 20 of the second stage and leaves 85. The second hundred finds no
        // further stage, so neither the progress nor the gift may change.
        Pay(game, 100);
        Pay(game, 100);
        Assert.Equal((2, 85), Way(game));
        Assert.Equal(compost + 2, game.Count(1200));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_track_ends_with_its_week_also_while_the_game_is_closed()
    {
        using var game = Start();
        WaitForTrack(game);
        Pay(game, 12);

        // A track active now is asleep a week later, whatever moment of its week it was, since
        // both phases last as long. The second week leads into its next run, which starts from (0,
        // 0).
        game.CloseFor(Week);
        Assert.Null(game.Get<CascadeManager>().GetActiveCascadeProgressModelByFeature("Slot"));
        Assert.Equal(0, game.Count(Token));
        game.CloseFor(Week);
        Assert.Equal((0, 0), Way(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_track_that_runs_again_begins_anew_though_nobody_saw_it_end()
    {
        using var game = Start();
        WaitForTrack(game);
        Pay(game, 100);
        Assert.Equal(2, Way(game).Stage);

        // Two weeks are one whole round of activity and sleep, so the track is active before and
        // after, and nothing ran in between that could have noticed its end.
        game.CloseFor(2 * Week);
        game.Seconds(2);
        Assert.Equal((0, 0), Way(game));
        Pay(game, 12);
        Assert.Equal((1, 2), Way(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_track_that_a_wrong_clock_has_ended_goes_on_when_it_is_right()
    {
        using var game = Start();
        WaitForTrack(game);
        var gems = Gems(game);
        Pay(game, 15);
        game.CloseFor(2 * Week);
        Assert.Equal((0, 0), Way(game));
        // Back in the first run, the old progress must return with the knowledge of what is paid:
        // 5 + 5 makes (1, 10), and the gems stay at 3 more than at the start.
        game.CloseFor(-2 * Week);
        game.Seconds(2);
        Assert.Equal((1, 5), Way(game));
        Pay(game, 5);
        Assert.Equal((1, 10), Way(game));
        Assert.Equal(gems + 3, Gems(game));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(1)] // the track sleeps then
    [InlineData(2)]
    public void A_clock_that_is_put_right_while_the_game_runs_brings_the_track_back(int weeks)
    {
        using var game = Start();
        WaitForTrack(game);
        Pay(game, 15);
        game.Loop.Clock.Start += TimeSpan.FromSeconds(weeks * Week);
        game.Seconds(3);
        // One week ahead no track runs and Find gives null, two weeks ahead the next run stands at
        // (0, 0). Find is used because Way would throw on the first.
        Assert.NotEqual((1, 5), Find(game));
        game.Loop.Clock.Start -= TimeSpan.FromSeconds(weeks * Week);
        game.Seconds(3);
        Assert.Equal((1, 5), Find(game));
        Pay(game, 5);
        game.CloseFor(60);
        Assert.Equal((1, 10), Find(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_clock_that_is_put_back_a_little_takes_nothing_from_an_older_save()
    {
        using var game = Start();
        WaitForTrack(game);
        Pay(game, 15);
        // The records are changed in place and loaded again, so that the manager meets a track
        // without a known beginning, as if it came from such a save.
        var tracks = game.Get<DataManager>().GetData<WispCascadesData>(WispDataConstants.WISPDATA_KEYWORD_CASCADES)!;
        foreach (var track in tracks.CascadeProgressList) track.Begun = 0; // they didn't know it
        game.Get<CascadeManager>().LoadData();
        game.Loop.Clock.Start -= TimeSpan.FromMinutes(5);
        game.Seconds(3);
        Assert.Equal((1, 5), Find(game));
    }

    /// <summary>It counts centuries, and is only exact to half an hour.</summary>
    [Fact]
    public void The_timer_of_a_cascade_without_an_end_goes_on_whenever_the_tracks_are_looked_at()
    {
        using var game = Start();
        WaitForTrack(game);
        // The cascade's id is my_echo, but its timer is found under my-echo, so a new id in Start
        // needs its hyphenated form here.
        TimerIdentifier identifier = new("Cascade", "my-echo_EventTimer_Active");
        var timer = game.Get<TimerManager>().GetTimer(identifier);
        Assert.NotNull(timer);
        // Sixty steps of a minute cross the half hour of inexactness. Assert.Same wants the very
        // same object, so a timer that is replaced by an equal one fails, too.
        for (var minute = 0; minute < 60; minute++)
        {
            game.Loop.Clock.Start += TimeSpan.FromMinutes(1);
            game.Frames(1);
            game.Get<CascadeInfoManager>().CalculateActiveTracks();
            Assert.Same(timer, game.Get<TimerManager>().GetTimer(identifier));
        }
    }

    [Fact]
    public void Whoever_has_all_gifts_of_a_track_reads_so_in_its_window()
    {
        using var game = Start();
        WaitForTrack(game);
        // The first hundred already passes both stages, 10 + 20, and the second shows that surplus
        // tokens don't disturb the full bar.
        Pay(game, 100);
        Pay(game, 100);
        game.Get<PopupManager>().Show(new MilestoneRewardsPopupData("Slot", "merge.help.title", Pictures.Ui("reward-chest-closed")));
        game.Seconds(1);
        var bar = game.Get<PopupManager>().GetActivePopup<MilestoneRewardsPopup>()!.ProgressBar.Slider;
        Assert.Equal((1, false), (bar.Value, bar.Text.Object.ActiveSelf));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_window_of_a_track_closes_when_its_time_is_up()
    {
        using var game = Start();
        WaitForTrack(game);
        game.Get<PopupManager>().Show(new MilestoneRewardsPopupData("Slot", "merge.help.title", Pictures.Ui("reward-chest-closed")));
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsOpen<MilestoneRewardsPopup>());
        game.Loop.Clock.Skip(Week);
        game.Seconds(3);
        Assert.False(game.Get<PopupManager>().IsOpen<MilestoneRewardsPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// If the track sleeps, a week of closing leads into its active week. The check at the end
    /// stops a test here, before it reads a track that isn't there.
    /// </summary>
    private static void WaitForTrack(TestGame game)
    {
        if (game.Get<CascadeInfoManager>().ActiveTracks.Count == 0) game.CloseFor(Week);
        Assert.Single(game.Get<CascadeInfoManager>().ActiveTracks);
    }

    /// <summary>
    /// A refused exchange fails at once, not later as a puzzling stage.
    /// </summary>
    private static void Pay(TestGame game, int tokens) =>
        Assert.True(game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Token, tokens), 1));

    /// <summary>
    /// Throws if no track runs, so it also checks that one does.
    /// </summary>
    private static (int Stage, int Progress) Way(TestGame game) => Find(game)!.Value;

    /// <summary>None: no track runs.</summary>
    private static (int Stage, int Progress)? Find(TestGame game) =>
        game.Get<CascadeManager>().GetActiveCascadeProgressModelByFeature("Slot") is { } model
            ? (model.TrackStage, model.StageProgress)
            : null;

    private static int Gems(TestGame game) => game.Get<InventoryManager>().GetValue(ExchangeType.Score, ScoreType.Gem);
}
