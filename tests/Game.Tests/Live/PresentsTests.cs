/*
 * Plays days of opening, closing and clock changes to check the daily gift, the welcome after a
 * long absence and how often a pack gives its rewards. Most tests begin with Start, which leaves
 * the game just opened with the first gift due. Time passes in three ways: Seconds and RunUntil
 * let the game run, Clock.Skip jumps ahead while it is open, and CloseFor lets time pass while it
 * is closed, backwards too if the number is negative. The choice matters, because time in an open
 * game doesn't count as being away.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Presents.Popup;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tests.Live;

public class PresentsTests
{
    private const int Day = 86400;

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(25, 200, 300)]
    [InlineData(100, 1000, 1000)]
    public void What_a_present_may_hold_comes_as_often_as_it_says(int percent, int least, int most)
    {
        // At 25 percent about 250 of the 1000 draws should bring the single reward, so 200 to 300
        // leaves room for luck. At 0 and 100 percent there is no luck, and the bounds are exact.
        var pack = new RewardPack
        {
            Rewards = [new() { Probability = percent, Rewards = [new(ExchangeType.Score, ScoreType.Gem, 1)] }],
        };
        var chance = new Chance(7);
        Assert.InRange(Enumerable.Range(0, 1000).Sum(_ => pack.GetRewards(chance).Count), least, most);
    }

    /// <summary>
    /// Seven days in a row, then a week away: each gift comes once, and none is skipped. Only the first brings itself, the others wait in
    /// the bell.
    /// </summary>
    [Fact]
    public void A_gift_waits_each_day_and_is_taken_however_the_window_closes()
    {
        using var game = Start();
        var gifts = new List<(int Day, int Coins, int Gems)>();
        // Visits 0 to 6 bring days 1 to 7, visit 7 begins again with day 1, and visit 8 comes
        // after the long break and still finds day 2.
        for (var visit = 0; visit < 9; visit++)
        {
            game.Seconds(5);
            Assert.Equal(visit == 0, game.IsShown("DailyGiftPopup"));
            if (visit > 0)
            {
                game.AnswerGreetings();
                game.TapInDock<DailyGiftArea>();
            }

            game.RunUntil(() => game.IsShown("DailyGiftPopup"), 20);
            // Taken before the keys are pressed, so that the list holds what the gift added and
            // not what the player owns.
            var before = (Score(game, ScoreType.Coin), Score(game, ScoreType.Gem));
            var manager = game.Get<DailyGiftManager>();
            game.Seconds(1); // they have to see it first
            game.Press(Key.Escape);
            game.Press(Key.Escape); // a second one while the gift flies brings nothing
            // The window may simply close or give way to the one that shows the reward. Either
            // ends the wait, and the second needs another key.
            game.RunUntil(() => !game.IsShown("DailyGiftPopup") || game.IsShown("AnimatedRewardPopup"), 20);
            if (game.IsShown("AnimatedRewardPopup"))
            {
                game.Seconds(3);
                game.Press(Key.Escape);
            }

            game.Seconds(5);
            // The day is still that of the gift just taken, since the next becomes due only while
            // the game is closed. The first visit therefore notes (1, 60, 0).
            gifts.Add((manager.GetCurrentGiftDay(), Score(game, ScoreType.Coin) - before.Item1, Score(game, ScoreType.Gem) - before.Item2));
            // The extra minute puts the next start safely past the full day between two gifts.
            game.CloseFor(visit == 7 ? 8 * Day : Day + 60);
        }

        // Coins and gems are all that is counted here, so a row with two zeros says nothing about
        // other things in that gift.
        Assert.Equal([(1, 60, 0), (2, 0, 0), (3, 0, 0), (4, 0, 3), (5, 0, 0), (6, 0, 0), (7, 150, 5), (1, 60, 0), (2, 0, 0)], gifts);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the window goes with the game
    public void A_gift_that_nobody_took_waits_for_the_next_start(bool isKilled)
    {
        using var game = Start();
        game.RunUntil(() => game.IsShown("DailyGiftPopup"), 20);
        game.Seconds(30); // until the save is written
        // Both ways lead to a new start; they differ in whether the game gets to close its window
        // in an orderly way.
        if (isKilled) game.Kill();
        else game.CloseFor(60);
        game.Seconds(5);
        Assert.True(game.Get<DailyGiftManager>().IsGiftInReach);
        game.TapInDock<DailyGiftArea>();
        game.RunUntil(() => game.IsShown("DailyGiftPopup"), 20);
        // An untaken gift keeps its place in the row, so the day is still 1.
        Assert.Equal(1, game.Get<DailyGiftManager>().GetCurrentGiftDay());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_leaves_the_game_open_for_days_gets_the_next_gift_a_day_after_this_one()
    {
        using var game = Start();
        game.RunUntil(() => game.IsShown("DailyGiftPopup"), 20);
        // The three days pass with the first gift still on offer. They must not move the row on,
        // or day 2 would be lost.
        game.Loop.Clock.Skip(3 * Day);
        game.Seconds(3);
        game.Press(Key.Enter);
        game.RunUntil(() => !game.IsShown("DailyGiftPopup"), 20);
        // The wait counts from the taking a moment ago, not from when the gift fell due, so a day
        // and a second is enough.
        game.Loop.Clock.Skip(Day + 1);
        game.RunUntil(() => game.Get<DailyGiftManager>().IsGiftInReach, 20);
        Assert.Equal(2, game.Get<DailyGiftManager>().GetCurrentGiftDay());
    }

    [Fact]
    public void The_next_gift_is_laid_out_before_whoever_watches_its_clock()
    {
        using var game = Start();
        game.RunUntil(() => game.IsShown("DailyGiftPopup"), 20);
        game.Seconds(1); // they have to see it first
        game.Press(Key.Enter);
        game.RunUntil(() => !game.IsShown("DailyGiftPopup"), 20);
        var gifts = game.Get<DailyGiftManager>();
        // Stops three seconds before the gift is due. One second passes before the window opens
        // and one after, so the card is still counting when it is first looked at, and the next
        // three seconds carry it past zero.
        game.Loop.Clock.Skip(gifts.GetRemainingTimeInSeconds() - 3);
        game.Seconds(1);
        gifts.ShowGifts();
        game.Seconds(1);
        // The cards count from zero, so this is the one for the second day.
        var card = game.Get<PopupManager>().GetActivePopup<DailyGiftPopup>()!.PopupItems[1];
        Assert.True(card.TextTimer.Root.Object.ActiveSelf);
        game.Seconds(3);
        Assert.Equal((false, true), (card.TextTimer.Root.Object.ActiveSelf, card.ReadyStateButton.Object.ActiveInHierarchy));
        // The key must take the gift in the window that was already open, without opening it anew.
        game.Press(Key.Enter);
        Assert.Equal((2, true), (gifts.GetCurrentGiftDay(), gifts.IsCurrentGiftClaimed()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Gifts_begin_with_the_third_level()
    {
        // Start has already let a day pass, so the level is what holds the gift back.
        using var game = Start(level: 2);
        game.Seconds(1);
        Assert.False(game.Get<DailyGiftManager>().IsGiftInReach || game.Get<PopupManager>().IsInQueue<DailyGiftPopup>());
        game.Get<LevelManager>().SetLevel(3);
        game.RunUntil(() => game.IsShown(nameof(DailyGiftPopup)), 60);
    }

    /// <summary>The gift becomes due while the game is closed, and then counts as soon as the quests are there.</summary>
    [Fact]
    public void Quests_hear_of_somebody_who_comes_on_the_next_day()
    {
        const int quest = 9001;
        // The added quest stands first in the table and asks for seven days, so two days don't
        // finish it and its progress can still be read among the active quests.
        using var game = Start(configure: options => options.Content = content =>
            content.ChangeTable("StoryQuests", quests => quests["StoryQuests"]!.AsArray().Insert(0, new JsonObject
            {
                ["QuestId"] = quest,
                ["MapIndex"] = "Base",
                ["TranslationKey"] = "Come again",
                ["Tasks"] = new JsonArray(new JsonObject { ["TaskId"] = 1, ["Type"] = nameof(TaskType.DailyLogin), ["Target"] = 7 }),
            })));
        game.Seconds(5);
        Assert.Equal(1, CountDays());
        // Taking the first gift lets the row move on to the next day. The second is not claimed
        // before the count is read, so its falling due is enough for the quest.
        game.Get<DailyGiftManager>().ClaimDailyGift();
        game.CloseFor(Day + 60);
        game.Seconds(5);
        Assert.Equal(2, CountDays());

        int CountDays() => game.Get<StoryQuestManager>().GetActiveQuests().First(active => active.QuestInfo.QuestId == quest)
            .TaskModels[0].Progress;
    }

    [Fact]
    public void Without_a_time_between_them_gifts_still_come_one_by_one()
    {
        // The interval has to be in the content before the game starts, which is why it goes in
        // through the options.
        using var game = Start(configure: options =>
            options.Content = content => content.SetConfiguration("DailyGift.TimeInterval", "0"));
        game.RunUntil(() => game.IsShown("DailyGiftPopup"), 20);
        Assert.NotEmpty(game.Get<DailyGiftManager>().ClaimDailyGift());
        Assert.Empty(game.Errors);
    }

    /// <summary>A clock that was three days ahead has brought the gifts of these days. They don't come again when it is right.</summary>
    [Fact]
    public void No_clock_brings_the_gift_of_a_day_twice()
    {
        using var game = Start();
        // Counted from the first gift, these are taken on days 0, 1 and 2, and the clock then
        // stands on day 3.
        for (var day = 0; day < 3; day++) Assert.True(TakeGift());
        game.CloseFor(-3 * Day);
        // The clock is back on day 0, where the waiting fourth gift is taken. Days 1, 2 and 3
        // bring nothing, and day 4 brings the fifth: five gifts for five days.
        Assert.Equal([true, false, false, false, true], Enumerable.Range(0, 5).Select(_ => TakeGift())); // that of the fourth day waits
        Assert.Empty(game.Errors);

        bool TakeGift()
        {
            game.Seconds(5);
            var gifts = game.Get<DailyGiftManager>();
            // Has to be read before the claim, after which the gift counts as claimed whether or
            // not it was there.
            var isThere = !gifts.IsCurrentGiftClaimed();
            gifts.ClaimDailyGift();
            game.CloseFor(Day + 60);
            return isThere;
        }
    }

    [Fact]
    public void The_clock_that_counts_down_to_the_last_day_covers_none_of_its_gifts()
    {
        using var game = Start();
        // With the sixth gift due, the last card still has a day to wait and shows its clock.
        game.Get<DailyGiftManager>().SetGiftDay(6);
        game.CloseFor(Day + 60);
        game.RunUntil(() => game.Get<DailyGiftManager>().IsGiftInReach, 20);
        game.Get<DailyGiftManager>().ShowGifts();
        game.Seconds(1);
        var card = game.Get<PopupManager>().GetActivePopup<DailyGiftPopup>()!.PopupItems[^1];
        Assert.True(card.TextTimer.Root.Object.ActiveSelf);
        // Heights grow upwards, so the lower edge of each gift must be at or above the upper edge
        // of the clock.
        var top = UIUtils.GetWorldRect(card.TextTimer.Root.Rect()).YMax;
        Assert.All(card.Content, gift => Assert.InRange(UIUtils.GetWorldRect(gift.Root).Y, top, float.MaxValue));
    }

    /// <summary>It makes room for somebody beside it, where there is any.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    public void The_window_lies_on_the_screen_with_its_cross(int width, int height)
    {
        using var game = Start();
        game.Loop.Window.Resize(new(width, height));
        game.RunUntil(() => game.IsShown("DailyGiftPopup"), 20);
        game.Seconds(1);
        var cross = UIUtils.GetWorldRect(game.Get<PopupManager>().GetActivePopup<DailyGiftPopup>()!.Frame().CloseButton.Rect());
        // For a width of 1280 the right edge of the cross must lie between 640 and 1280: on the
        // screen, and in its right half.
        Assert.InRange(cross.XMax, width / 2, width);
    }

    /// <summary>
    /// Two limits meet here, fourteen days and level 8. Each row that isn't welcomed misses just
    /// one of them.
    /// </summary>
    [Theory]
    [InlineData(13, 8, false)]
    [InlineData(15, 8, true)]
    [InlineData(15, 7, false)]
    public void Whoever_was_away_for_two_weeks_is_welcomed_once(int days, int level, bool isWelcomed)
    {
        using var game = Start(level);
        game.CloseFor(days * Day);
        game.Seconds(5);
        Assert.Equal(isWelcomed, game.IsShown("ComebackPopup"));
        // This depends on the days alone: at level 7 after 15 days it is true although no welcome
        // is shown.
        Assert.Equal(days >= 14, game.Get<ComebackManager>().IsIgnoreRewardPopups());
        // A minute is no absence, so this start must not repeat the welcome of the one before.
        game.CloseFor(60);
        game.Seconds(5);
        Assert.False(game.IsShown("ComebackPopup"));
    }

    /// <summary>A clock that is ahead at one start has brought the present of an absence that is yet to come.</summary>
    [Fact]
    public void No_clock_brings_the_present_for_coming_back_twice()
    {
        using var game = Start();
        // Counted in days from the beginning, the starts fall on 15, 0 and 15. The third is no
        // later than the first, whose present has been given, so it brings none.
        Assert.Equal([true, false, false], new[] { 15, -15, 15 }.Select(IsWelcomedAfter));
        // Now the clock reaches day 30, fifteen days later than any start before it, and that is a
        // new absence.
        Assert.True(IsWelcomedAfter(15));
        Assert.Empty(game.Errors);

        bool IsWelcomedAfter(int days)
        {
            game.CloseFor(days * Day);
            game.Seconds(5);
            return game.IsShown("ComebackPopup");
        }
    }

    [Fact]
    public void Whoever_never_closed_the_game_was_never_away()
    {
        using var game = Start();
        game.AnswerGreetings();
        // The clock jumps while the game is open, and saving before the kill records that the
        // player was there until now.
        game.Loop.Clock.Skip(15 * Day);
        game.Seconds(3);
        game.SaveAndKill();
        Assert.False(game.Get<ComebackManager>().IsIgnoreRewardPopups());
        game.Seconds(5);
        Assert.False(game.IsShown("ComebackPopup"));
    }

    [Fact]
    public void After_a_month_away_another_pack_is_due_than_after_two_weeks()
    {
        using var game = Start();
        // Looking at the title doesn't end an absence, so the second 15 days add to the first and
        // make 30.
        Assert.Equal("Comeback-ShortTerm-Small", PackAfter(15));
        Assert.Equal("Comeback-LongTerm-Small", PackAfter(15)); // they have only looked at the title in between

        string? PackAfter(int days)
        {
            game.CloseFor(days * Day, enters: false);
            // The pack can be asked for at the title, before the player enters.
            game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
            return game.Get<ComebackManager>().GetRewardPack();
        }
    }

    [Theory]
    [InlineData(0, "Small")]
    [InlineData(1, "Medium")]
    [InlineData(100, "Medium")]
    [InlineData(101, "Large")]
    public void Who_has_paid_more_finds_more_when_they_come_back(int paid, string size)
    {
        using var game = Start();
        // Fifteen days keep to the short absence, so the size depends on the payment alone:
        // nothing is small, 1 to 100 medium, and 101 large.
        game.Get<ComebackManager>().SetAndSaveCheatData(day: 15, paid);
        Assert.Equal($"Comeback-ShortTerm-{size}", game.Get<ComebackManager>().GetRewardPack());
    }

    /// <summary>They are still at the door.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_only_saw_the_title_is_still_to_be_welcomed(bool isClosed)
    {
        using var game = Start();
        game.CloseFor(15 * Day, enters: false);
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        // Neither a new start nor a short time in the background may use up the welcome before the
        // player has entered.
        if (isClosed) game.CloseFor(60, enters: false);
        else game.Minimize(5);
        game.Enter();
        game.RunUntil(() => game.IsShown("ComebackPopup"), maxSeconds: 20);
        Assert.True(game.Get<ComebackManager>().IsIgnoreRewardPopups());
    }

    [Fact]
    public void Whoever_was_away_for_long_hears_where_the_story_goes_on()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2012);
        game.Seconds(3);
        game.CloseFor(15 * Day);
        game.RunUntil(() => game.IsShown("ComebackPopup"), maxSeconds: 20);
        // Single also fails if there is no reminder or more than one.
        Assert.Contains("\"Room for everything\"", Scenes.All<StoryReminder>().Single().Text.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>The first gift is due.</summary>
    private static TestGame Start(int level = 10, Action<TestGameOptions>? configure = null)
    {
        var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", level);
            // Runs after the island and level are set, so a test can replace these as well.
            configure?.Invoke(options);
        });
        // Setting the day doesn't make the gift due by itself; the time away that follows does.
        // The game is open again when it is returned.
        game.Get<DailyGiftManager>().SetGiftDay(1);
        game.CloseFor(Day + 60);
        return game;
    }

    private static int Score(TestGame game, int score) => game.Get<InventoryManager>().GetValue(ExchangeType.Score, score);
}
