/*
 * Plays the table over whole weeks and checks what comes of it. One test lets TableWeeks.Play go
 * through eight weeks and holds their averages against planned figures. The other keeps the
 * question about selling a boat open until the week has changed, and only then answers it.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.MergeGame.Play;
using BrindleCove.Soak.MergeTable;
using static BrindleCove.Game.Tests.Merge.TableGame;

namespace BrindleCove.Game.Tests.Merge;

public sealed class MergeWeeksTests
{
    /// <summary>
    /// The figures for which orders, stages and drops were written. Whoever changes one of them sees here what it does to a week.
    /// </summary>
    [Theory]
    [InlineData(false, 780, 60, 1900)]
    [InlineData(true, 770, 57, 1800)]
    public void Who_comes_once_a_day_has_eight_good_weeks(bool isCareless, int things, int orders, int coins)
    {
        var weeks = TableWeeks.Play(8, isCareless, seed: 1, out var errors);
        Assert.Empty(errors);
        // Eight different names show that no week was played twice.
        Assert.Equal(8, weeks.Select(week => week.Name).Distinct().Count());
        Assert.All(weeks, played =>
        {
            Assert.Equal(0, played.Week.Sold); // nobody was ever stuck
            Assert.InRange(played.Week.StageDays[4], 1, 4); // the keepsake
            Assert.InRange(played.Week.LeastFree, 5, 48);
        });
        IsNear(things, weeks.Average(week => week.Week.Draws));
        IsNear(orders, weeks.Average(week => week.Week.Orders));
        IsNear(coins, weeks.Average(week => week.Week.Coins));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_Odda_has_bought_at_the_end_of_a_week_cant_be_sold_to_her_again(bool isTableGone)
    {
        const int boat = 407;
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(boat);
        var weeks = game.Get<MergeEventManager>();
        // Ten seconds are left when the boat is tapped. The two waits below use up one of them, so
        // the question is asked while the old week still runs.
        game.Minimize(weeks.SecondsLeft - 10);
        game.Loop.Finger.Tap(PixelOf(Find(boat).Cell));
        game.Seconds(0.5f);
        game.Tap("TrashButton");
        game.Seconds(0.5f);
        var (question, week) = (Scenes.First<ConfirmationPopup>()!, weeks.GetActiveEvent());
        game.RunUntil(() => weeks.GetActiveEvent() != week, 20);
        if (isTableGone) game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        // Counted only after the change, so that coins the end of the week might bring don't pass
        // for a sale.
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        question.RedButton.OnSubmit();
        game.Seconds(1);
        Assert.Equal(coins, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A fifth either way is near enough: 60 planned orders allow 48 to 72.
    /// </summary>
    private static void IsNear(int planned, double played) => Assert.InRange(played, planned * 0.8, planned * 1.2);
}
