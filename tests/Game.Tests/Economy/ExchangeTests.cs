/*
 * Checks that exchanges are neither lost nor doubled when a list is refused, a listener throws or
 * the game is killed. ProcessAtomic applies a list at once and takes it back if something fails.
 * Rewards that arrive later go through Commit, which notes a promise, then Submit, which pays it,
 * or Revert, which drops it; the next run pays what is still open. Some tests drive
 * ExchangeCommitLog directly and announce saves to it by SavePoint, to set up an exact order of
 * events. Others use ExchangeManagerWrapper, whose promises can be kept or broken.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Exchange.Commits;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Tests.Economy;

public sealed class ExchangeTests
{
    /// <summary>
    /// Commit and the Submit or Revert that answers it are given the same reason. The number behind
    /// it, such as 7 or 8, tells two promises for one reason apart.
    /// </summary>
    private const int Reason = 200010;

    private static readonly ExchangeData Reward = new(ExchangeType.Score, ScoreType.Coin, 50);

    /// <summary>The player holds 10 coins, 3 wood and an avatar.</summary>
    public static TheoryData<string, ExchangeData[], bool, int, int> Lists => new()
    {
        { "two costs that fit", [Coins(-5), Coins(-5)], true, 0, 3 },
        { "two costs that fit only one by one", [Coins(-6), Coins(-6)], false, 10, 3 },
        { "a cost that is too high at the end", [Coins(-5), Wood(-4)], false, 10, 3 },
        { "a gain that pays for the cost", [Coins(-15), Coins(20)], true, 15, 3 },
        { "more given than taken", [Wood(-5), Wood(10)], true, 10, 8 },
        { "something that is kept for good", [new(ExchangeType.Avatar, 4, -1), Coins(50)], false, 10, 3 },
        { "something nobody can give", [Coins(-5), new(77, 1, 1)], false, 10, 3 },
        { "nothing", [], true, 10, 3 },
    };

    /// <summary>
    /// What counts is the sum for one kind. -6 and -6 each fit into 10, but 12 don't; -15 and 20
    /// end at 15, though 15 alone couldn't be paid. Wood goes from 3 to 8 by -5 + 10. An avatar
    /// can't be given away even if it is held, an unknown type spoils the whole list, and an empty
    /// list succeeds.
    /// </summary>
    [Theory]
    [MemberData(nameof(Lists))]
    public void A_list_is_applied_as_a_whole_or_not_at_all(string what, ExchangeData[] exchanges, bool isApplied, int coins, int wood)
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 10);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 3);
        game.Set(ExchangeType.Avatar, 4, 1);
        Assert.True(isApplied == game.Exchanges.ProcessAtomic(exchanges, Reason, 0), what);
        Assert.Equal((coins, wood), (game.Coins, game.Count(ExchangeType.ResourceItem, EconomyGame.Wood)));
    }

    /// <summary>Spending energy may let some grow in the same moment.</summary>
    [Fact]
    public void What_a_change_leads_to_is_logged_behind_it()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 10);
        game.Signals.Subscribe<InventoryUpdatedSignal>(signal =>
        {
            // 10 - 3 = 7 sets this off in the midst of the outer exchange; its own result of 8
            // doesn't.
            if (signal.Current == 7) game.Exchanges.ProcessAtomic(Coins(1), Reason + 1, 0);
        });
        var log = RecordingLogger.Add(isMain: false);
        game.Exchanges.ProcessAtomic(Coins(-3), Reason, 0);
        // The inner exchange is over first, yet its record has to follow the one that caused it.
        Assert.Equal([Reason, Reason + 1],
            log.Records.Where(record => record.Kind == LogTypes.Diff).Select(record => record.Id).TakeLast(2));
        Assert.Equal(8, game.Coins);
    }

    /// <summary>Else the log would tell of something taken back that nobody ever got.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void What_is_taken_back_was_logged_when_it_came(int answer)
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 10);
        game.Signals.Subscribe<InventoryUpdatedSignal>(signal =>
        {
            // Reacts to 10 + 5 alone, so an answer that leads to 17 and the return to 10 don't set
            // it off again.
            if (signal.Current != 15) return;
            game.Exchanges.ProcessAtomic(Coins(answer), Reason + 1, 0);
            throw new InvalidOperationException("a broken screen");
        });
        var log = RecordingLogger.Add(isMain: false);
        Assert.False(game.Exchanges.ProcessAtomic(Coins(5), Reason, 0));
        // An answer of 0 leaves no record. With 2 the amount stood at 17, so 7 have to be undone
        // to reach 10 again: 5, 2, -7.
        int[] expected = answer == 0 ? [5, -5] : [5, answer, -5 - answer];
        Assert.Equal(expected, log.Records.Where(record => record.Kind == LogTypes.Diff).Select(record => record.Difference));
        Assert.Equal(10, game.Coins);
    }

    [Fact]
    public void What_fails_half_way_leaves_exactly_what_was_there()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 49_995);
        game.Exchanges.ProcessAtomic(new ExchangeData(ExchangeType.GoldPass, 0, 1), Reason, 0);
        game.Signals.Subscribe<InventoryUpdatedSignal>(signal =>
        {
            if (signal is { Type: ExchangeType.Avatar, Current: 1 }) throw new InvalidOperationException("a broken screen");
        });
        var buffs = 0; // nobody could take them back
        game.Signals.Subscribe<ExchangeBuffAddedSignal>(() => buffs++);

        // The avatar fails last, so what comes before it has to be put back. The buff stands
        // first, yet its signal mustn't go out before the rest has succeeded, as the count of 0
        // shows.
        Assert.False(game.Exchanges.ProcessAtomic(
            [new(ExchangeType.Buff, 1, 60), Wood(20), new(ExchangeType.GoldPass, 0, -1), new(ExchangeType.Avatar, 4, 1)], Reason, 0));

        Assert.Equal(49_995, game.Count(ExchangeType.ResourceItem, EconomyGame.Wood));
        Assert.Equal((0, 0), (buffs, game.Count(ExchangeType.Avatar, 4)));
        Assert.Equal(1, game.Get<DataManager>()
            .GetData<WispGoldPassEventData>(WispDataConstants.WISPDATA_KEYWORD_GOLDPASSEVENT)!.IsGoldPassActivated);
    }

    [Fact]
    public void What_could_not_be_put_back_in_peace_is_named_in_the_log()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 10);
        // Subscribed after Set, so that just the exchange meets it. It fails at the change and
        // again when that is undone, which is why the rollback is logged although the 10 coins are
        // back.
        game.Signals.Subscribe<InventoryUpdatedSignal>(_ => throw new InvalidOperationException("a broken screen"));
        var log = RecordingLogger.Add(isMain: false);

        Assert.False(game.Exchanges.ProcessAtomic(Coins(-3), Reason, 7));

        var error = Assert.Single(log.Dev("Cannot rollback exchange. Check Details!"));
        var info = Assert.IsType<Dictionary<string, object?>>(error.Extra!["exchangeCommitInfo"]);
        Assert.Equal((ExchangeType.Score, ScoreType.Coin, -3, Reason, 7),
            (info["type"], info["subType"], info["value"], info["reasonId"], info["reasonItemId"]));
        Assert.Equal(10, game.Coins);
    }

    [Fact]
    public void Only_what_succeeded_is_told_to_those_who_count_spending()
    {
        using var game = new EconomyGame().Start();
        var wrapper = game.Get<ExchangeManagerWrapper>();
        var told = 0;
        game.Signals.Subscribe<ExchangeTransactionSignal>(() => told++);
        game.Set(ExchangeType.Score, ScoreType.Coin, 10);

        // A tuple is evaluated from left to right, so told is read after the refused exchange.
        Assert.Equal((false, 0), (wrapper.ProcessAtomic(Coins(-11), Reason), told));
        Assert.True(wrapper.ProcessAtomic(Coins(-10), Reason));
        Assert.Equal(1, told);
        wrapper.Submit(Reward, Reason); // nobody has promised it
        Assert.Equal(1, told);
        wrapper.Commit(Reward, Reason);
        wrapper.Submit(Reward, Reason);
        Assert.Equal(2, told);
    }

    // The deed is the player's name; the reward is committed in the same call.
    [Theory]
    [InlineData("before the deed is saved", false, 0)]
    [InlineData("after the deed is saved", true, 50)]
    [InlineData("after the reward arrived", true, 50)]
    [InlineData("after the reward is saved", true, 50)]
    [InlineData("after the reward is saved and more was played", true, 50)]
    public void A_reward_is_paid_once_if_its_deed_is_known_whenever_the_game_is_killed(string moment, bool isDeedKnown, int coins)
    {
        // The name of the case decides how many of the steps below are taken. If the deed isn't
        // saved, its promise must lapse with it, or something that never happened would be
        // rewarded; once it is saved, exactly 50 are due.
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        game.Save();

        Rename(game, "Clearer");
        game.Exchanges.Commit(Reward, Reason, 7);
        // Two frames let the log reach the disk without a save, so the first case starts again
        // with a promise that is newer than its save.
        game.Game.Frames(2);
        if (moment != "before the deed is saved") game.Save();
        if (moment.StartsWith("after the reward", StringComparison.Ordinal))
        {
            // In the case that stops here the coins aren't saved, so the next run has to pay them
            // again.
            Assert.True(game.Exchanges.Submit(Reward, Reason, 7));
            game.Game.Frames(2);
        }
        if (moment.StartsWith("after the reward is saved", StringComparison.Ordinal)) game.Save();
        if (moment.EndsWith("played", StringComparison.Ordinal))
        {
            // A promise made and dropped after the last save changes the log once more; that
            // mustn't bring number 7, which is paid, back to life.
            game.Exchanges.Commit(Reward, Reason, 8);
            game.Exchanges.Revert(Reward, Reason, 8);
            game.Game.Frames(2);
        }

        // Killed again at once, nothing changes any more.
        for (var i = 0; i < 3; i++)
        {
            // The third round starts from the save made in the second. A reward paid twice would
            // show as 100.
            game.Kill().Start();
            game.Game.Seconds(2);
            Assert.Equal(isDeedKnown, Name(game) == "Clearer");
            Assert.Equal(coins, game.Coins);
            if (i == 1) game.Save();
        }
    }

    [Fact]
    public void A_reward_is_paid_again_if_the_save_that_held_it_is_damaged()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        Rename(game, "Clearer");
        game.Exchanges.Commit(Reward, Reason, 7);
        // This save holds the name and the promise, the next one the coins as well.
        game.Save();
        Assert.True(game.Exchanges.Submit(Reward, Reason, 7));
        game.Game.Frames(2);
        game.Save();
        // With this file damaged and the copy in the preferences gone, the start has to go back to
        // a state that knows the name but lacks the coins, and owes 50 once more.
        File.WriteAllText(Directory.GetFiles(Path.Combine(Files.DataFolder, "PelkoSave")).Single(), "damaged");
        Preferences.Delete("Pelko.LocalStorage.PlayerSave");
        Preferences.Flush();

        game.Kill().Start();
        game.Game.Seconds(2);
        Assert.Equal(("Clearer", 50), (Name(game), game.Coins));
    }

    [Fact]
    public void A_reward_that_was_never_saved_is_owed_even_if_a_later_save_bears_the_number()
    {
        using var game = new EconomyGame().Start();
        var begin = SavePoint.BeginLine();
        var killed = OpenLog(game, begin);
        var reward = new ExchangeCommit { Exchange = Reward, ReasonId = Reason };
        killed.Add(reward);
        ((ISaveCompanion)killed).OnSaving(begin.Next);
        // Applied after begin.Next was announced, so a save that holds the reward would be
        // begin.Next.Next, and this run doesn't get that far.
        killed.MarkApplied(reward);
        killed.Write();

        // The next run uses the number begin.Next.Next for a save of its own. The number alone
        // thus proves no payment, and the promise has to stay open.
        var killedInItsStart = OpenLog(game, begin.Next);
        ((ISaveCompanion)killedInItsStart).OnSaving(begin.Next.Next);
        Assert.Single(OpenLog(game, begin.Next.Next).Pending);
    }

    [Fact]
    public void After_a_start_that_saved_nothing_an_older_save_still_gets_what_it_is_owed_and_no_more()
    {
        using var game = new EconomyGame().Start();
        // Three saves in a row: without the deed, with the deed and its promise, and with the
        // reward too.
        var beforeDeed = SavePoint.BeginLine();
        var (withDeed, withReward) = (beforeDeed.Next, beforeDeed.Next.Next);
        var log = OpenLog(game, beforeDeed);
        var reward = new ExchangeCommit { Exchange = Reward, ReasonId = Reason };
        log.Add(reward);
        Save(withDeed);
        log.MarkApplied(reward);
        Save(withReward);

        // From the newest save to the oldest, as if each were damaged in turn. The one with the
        // reward is owed nothing, the one with the deed one reward, and the one before the deed
        // nothing. Writing the log in between mustn't wipe out what an older save needs.
        Assert.Equal(0, CountOwed(withReward));
        Assert.Equal(1, CountOwed(withDeed));
        Assert.Equal(0, CountOwed(beforeDeed));

        void Save(SavePoint state)
        {
            ((ISaveCompanion)log).OnSaving(state);
            ((ISaveCompanion)log).OnSaved(state);
        }

        // Each of these starts writes the log and is killed. Then the save that it has read is damaged.
        int CountOwed(SavePoint last)
        {
            var started = OpenLog(game, last);
            started.Write();
            return started.Pending.Count();
        }
    }

    [Theory]
    [InlineData("promised in the last run", 1)]
    [InlineData("promised earlier", 1)]
    [InlineData("promised earlier, applied in the last run", 0)]
    public void The_save_of_the_cloud_gets_what_is_owed_but_nothing_twice(string course, int owed)
    {
        // The save of the cloud belongs to another line, so its place among the saves in the log
        // can't be told. A promise still open is then owed, whether it was made in the last run or
        // earlier; one applied in the last run isn't paid again.
        using var game = new EconomyGame().Start();
        var last = SavePoint.BeginLine().Next;
        var log = OpenLog(game, last);
        log.Add(new ExchangeCommit { Exchange = Reward, ReasonId = Reason });
        Save();
        if (course.StartsWith("promised earlier", StringComparison.Ordinal))
        {
            log = OpenLog(game, last);
            if (course.EndsWith("applied in the last run", StringComparison.Ordinal)) log.MarkApplied(log.Pending.Single());
            Save();
        }

        log = OpenLog(game, last);
        ((ISaveCompanion)log).OnSaveOpened("Somebody", SavePoint.BeginLine()); // the player takes the one of the cloud
        Assert.Equal(owed, log.Pending.Count());

        // Moves last on first, so that the next OpenLog starts from the save announced here.
        void Save()
        {
            last = last.Next;
            ((ISaveCompanion)log).OnSaving(last);
        }
    }

    [Fact]
    public void Goods_are_given_at_once_and_scores_when_their_icon_arrives()
    {
        using var game = new EconomyGame().Start();
        var before = game.Coins;
        var wrapper = game.Get<ExchangeManagerWrapper>();
        wrapper.HandleConditionalExchange([Wood(5), Reward], Reason);
        Assert.Equal((5, before), (game.Count(ExchangeType.ResourceItem, EconomyGame.Wood), game.Coins));
        // The wood was given at once and has no open promise, so asking again changes nothing; the
        // coins were just promised and come now.
        wrapper.TrySubmit(Wood(5), Reason);
        wrapper.TrySubmit(Reward, Reason);
        Assert.Equal((5, before + 50), (game.Count(ExchangeType.ResourceItem, EconomyGame.Wood), game.Coins));
    }

    [Fact]
    public void A_listener_that_fails_costs_the_player_neither_a_reward_nor_what_they_pay_for()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 10);
        game.Signals.Subscribe<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.ResourceItem) throw new InvalidOperationException("No counter");
        });
        game.Signals.Subscribe<ExchangeTransactionSignal>(_ => throw new InvalidOperationException("No score"));
        var wrapper = game.Get<ExchangeManagerWrapper>();
        var wood = wrapper.HandleConditionalExchange(Wood(5), Reason);
        // The failed gift is taken back but still owed. The listener stays subscribed, so Keep
        // meets it too and has to give the wood all the same.
        Assert.Equal((0, true), (game.Count(ExchangeType.ResourceItem, EconomyGame.Wood), wood.IsOwed));
        wood.Keep();
        Assert.Equal(5, game.Count(ExchangeType.ResourceItem, EconomyGame.Wood));
        // The listener for transactions throws once the coins are spent; that mustn't turn a paid
        // exchange into a refused one.
        Assert.True(wrapper.ProcessAtomic(Coins(-10), Reason));
        Assert.Equal(0, game.Coins);
    }

    [Fact]
    public void Whoever_holds_a_promise_gives_just_that_and_only_once()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        var wrapper = game.Get<ExchangeManagerWrapper>();
        // Equal contents, yet each answer must touch its own promise: second is paid once however
        // often it is kept, and first can't be kept once it is broken.
        var (first, second) = (wrapper.Commit(Reward, Reason), wrapper.Commit(Reward, Reason));
        wrapper.Commit(Reward, Reason); // nobody keeps it before the game ends
        second.Keep();
        second.Keep();
        Assert.Equal(50, game.Coins);
        Assert.True(first.Break());
        Assert.False(second.Break());
        first.Keep();
        Assert.Equal(50, game.Coins);

        game.Game.Frames(2);
        game.Save();
        game.Kill().Start();
        game.Game.Seconds(2);
        // 50 from second and 50 from the promise that nobody answered; the broken one stays out.
        Assert.Equal(100, game.Coins);
    }

    [Fact]
    public void What_an_earlier_run_owes_is_paid_once_also_if_somebody_asks_for_it_first()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        game.Exchanges.Commit(Reward, Reason, 7);
        game.Game.Frames(2);
        game.Save();
        game.Kill().Start();
        // Asks before the new run has had time to pay by itself. A second payment in the two
        // seconds after it would show as 100.
        Assert.True(game.Exchanges.Submit(Reward, Reason, 7));
        game.Game.Seconds(2);
        Assert.Equal(50, game.Coins);
    }

    /// <summary>
    /// Opens a log beside the game's own, with the same player name at each call, so that one reads
    /// what the one before it wrote. The save that this run is meant to start from is last.
    /// </summary>
    private static ExchangeCommitLog OpenLog(EconomyGame game, SavePoint last)
    {
        game.Game.Frames(2); // what was written before is on the disk
        var log = new ExchangeCommitLog();
        ((ISaveCompanion)log).OnSaveOpened("Somebody", last);
        return log;
    }

    private static ExchangeData Coins(int value) => new(ExchangeType.Score, ScoreType.Coin, value);
    private static ExchangeData Wood(int value) => new(ExchangeType.ResourceItem, EconomyGame.Wood, value);

    private static void Rename(EconomyGame game, string name)
    {
        var record = Common(game);
        // The name stands for a deed: it lives in the save, while promises have a file of their
        // own, so a kill can leave one on the disk without the other.
        record.Name = name;
        game.Get<DataManager>().SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, record);
    }

    private static string? Name(EconomyGame game) => Common(game).Name;

    private static WispCommonData Common(EconomyGame game) =>
        game.Get<DataManager>().GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)!;
}
