/*
 * Measures a clan's house in a running game whose chat has been filled with 500 made-up lines.
 * EnterClan joins, gets the reward window out of the way and adds the talk; Open then times
 * repeated openings, and Read scrolls through the whole list. The three share one game and must
 * run in this order. CostOf times every sample and takes out what the server spent.
 */
using System.Globalization;
using BrindleCove.Benchmarks.Frame;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Benchmarks.Interface;

/// <summary>A clan that has talked a lot: what its house costs when it opens, and what a frame costs while one reads back.</summary>
public sealed class ClanChatBenchmark : IBenchmark
{
    private const int Lines = 500;
    private const int FramesToOpen = 60;
    private const int Rounds = 7;

    public string Name => "clan-chat";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        using var game =
            TestGame.Start(options => (options.Island, options.Level, options.IsMeasured, options.Surface) = ("Base", 14, true, surface));
        EnterClan(game);
        Open(figures, game);
        Read(figures, game);
        return figures.AreFine;
    }

    private static void EnterClan(TestGame game)
    {
        game.Seconds(5);
        // A refused join throws, as MakeTalk needs members to speak the lines.
        game.Get<ClanManager>().JoinAClan(1, _ => { }, error => throw error);
        game.Seconds(10);
        game.Get<PopupManager>().Show(new ClanPopupData());
        // The reward window is awaited and closed here, before anything is measured.
        game.RunUntil(() => game.Get<PopupManager>().GetActivePopup<RewardPopup>() != null, 100);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(5);
        game.Get<ClanMessageBox>().AddOrUpdateMessages(MakeTalk(game));
    }

    private static void Open(Figures figures, TestGame game)
    {
        // Each place after the opening has a list of its own, so frame 5 of one round is compared
        // with frame 5 of the other six.
        var (idle, first, after) =
            (new List<double>(), new List<double>(), Enumerable.Range(0, FramesToOpen).Select(_ => new List<double>()).ToList());
        for (var round = 0; round < Rounds; round++)
        {
            for (var frame = 0; frame < FramesToOpen; frame++) idle.Add(CostOf(game));
            // Showing the window and the frame that follows are one sample.
            first.Add(CostOf(game, () => game.Get<PopupManager>().Show(new ClanPopupData())));
            for (var frame = 0; frame < FramesToOpen; frame++) after[frame].Add(CostOf(game));
            game.Get<PopupManager>().HideActivePopups();
            game.Seconds(2);
        }
        figures.Add("the frame in which it opens", Figures.Median(first) - Figures.Median(idle), "ms", most: 8);
        // The median is taken for each place before the maximum, so a frame that was slow in a
        // single round doesn't count, but one slow in four of seven does.
        figures.Add("the worst frame after that", after.Max(Figures.Median) - Figures.Median(idle), "ms", most: 8);
    }

    private static void Read(Figures figures, TestGame game)
    {
        game.Get<PopupManager>().Show(new ClanPopupData());
        game.Seconds(3);
        var list = Scenes.All<ClanChatList>().Single();
        // The list holds only part of the talk at first; keeping it at position 1 makes it grow
        // until all lines are there.
        while (list.ChatScroll.Items.Count < Lines)
        {
            list.ChatScroll.NormalizedPosition = Vector2.One;
            game.Frames(1);
        }

        game.IsOnline = false;
        game.Seconds(10);
        // Of 600 sorted costs the second figure takes index 594, which leaves out the five
        // dearest.
        var costs = new List<double>();
        for (var frame = 0; frame < 600; frame++)
        {
            // Runs from 0.99 down to about 0.02, so it never touches either end.
            list.ChatScroll.NormalizedPosition = new(0, 0.99f - (frame / 620f));
            costs.Add(CostOf(game));
        }
        figures.Add("a frame of scrolling", Figures.Median(costs), "ms", most: 8);
        // The collector stops the rest
        figures.Add("all but one in a hundred", costs.Order().ElementAt(costs.Count * 99 / 100), "ms", most: 16);
    }

    /// <summary>Of a frame. Here the backend answers on the game's own thread; that doesn't count.</summary>
    private static double CostOf(TestGame game, Action? deed = null)
    {
        // The counter is a running total, so only its growth is taken off: 9 ms measured while it
        // goes from 40 to 43 gives 6.
        var answering = game.ServerMilliseconds;
        var cost = GameWindowsBenchmark.CostOf(() =>
        {
            deed?.Invoke();
            game.Frames(1);
        });
        return cost - (game.ServerMilliseconds - answering);
    }

    private static IEnumerable<WispMessageInfo> MakeTalk(TestGame game)
    {
        var members = game.Get<ClanManager>().CachedMyClanMembers;
        // Starts 30,000 before the oldest message and steps by 50, so the last line still lies
        // 5,050 before it: ids are distinct, ascending and older than the talk already there.
        var first = game.Get<ClanMessageBox>().GetOldestMessageTime() - (Lines * 60);
        return Enumerable.Range(0, Lines).Select(i => new WispMessageInfo
        {
            MessageId = (first + (i * 50)).ToString(CultureInfo.InvariantCulture),
            senderId = members[i % members.Count].UserId,
            MessageType = WispMessageType.ClanChatMessage,
            MessageContext = $$"""{"m":"{{i}}: my hens say hello, and so do I.","typ":0,"id":"{{members[i % members.Count].UserId}}","name":"Wick","cd":""}""",
        });
    }
}
