/*
 * Fills the message box with more lines than the chat can show and checks how the list loads,
 * draws and keeps its place. ReadFromBeginning puts older lines in front of those already there,
 * reopens the clan window and scrolls back until the first line is loaded. In the scroll's
 * normalized position 1 is the oldest end and 0 the newest, and the tests move by setting it. Time
 * stamps order the lines, so each made-up line gets a second of its own.
 */
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using static BrindleCove.Game.Tests.Company.Clans.ClanTalk;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>What the player reads where more was said than fits.</summary>
public sealed class OlderTalkTests
{
    /// <summary>
    /// The list holds an item for each of the 500 lines and perhaps for some that were there
    /// before, hence at least 500. The cells that draw them stay at 20 or fewer, however long the
    /// talk is.
    /// </summary>
    [Fact]
    public void A_long_talk_has_rows_only_for_what_is_seen()
    {
        using var game = StartInClan();
        var list = ReadFromBeginning(game, 500);
        var lines = list.ChatScroll.Items.Where(line => line.Kind == ChatLineKind.Talk).Select(line => line.Entry.Timestamp).ToList();
        Assert.True(lines.Count >= 500 && lines.SequenceEqual(lines.Order()));
        Assert.InRange(Scenes.All<ChatCell>().Count(), 1, 20);
    }

    /// <summary>
    /// The list stands at the oldest lines when the message is sent, so the new row can only be
    /// seen if the list goes to the newest end by itself.
    /// </summary>
    [Fact]
    public void Who_reads_what_was_said_before_sees_their_own_words_all_the_same()
    {
        using var game = StartInClan();
        ReadFromBeginning(game, 50);
        var tab = Scenes.All<ClanChatTab>().Single();
        tab.MessageField.Text = "Hello";
        tab.SendMessageButton.OnSubmit();
        game.RunUntil(() => Rows<ClanChatItem>().Exists(row => row.Message.PlainText == "Hello"), 5);
    }

    [Fact]
    public void Who_reads_what_was_said_before_goes_on_reading_while_others_speak()
    {
        using var game = StartInClan();
        var scroll = ReadFromBeginning(game, 100).ChatScroll;
        game.IsOnline = false; // so that nobody else speaks
        var halfAScreen = scroll.Viewport.Rect.Height / 2;
        // Half a screen above the newest line. With a viewport of 600 and a content of 6600 the
        // way to scroll is 6000, and 300 / 6000 gives 0.05.
        scroll.NormalizedPosition = new(0, halfAScreen / (scroll.Content.Rect.Height - scroll.Viewport.Rect.Height));
        var box = game.Get<ClanMessageBox>();
        box.AddOrUpdateMessage(Line(game, box.GetNewestMessageTime() + 1, "Good morning!"));
        Scenes.All<ClanChatList>().Single().AddNewer();
        game.Seconds(1);
        // Measured in the same unit as before, the distance to the newest end must have grown by
        // what was added below, since the lines being read stay where they were.
        Assert.True(scroll.NormalizedPosition.Y * (scroll.Content.Rect.Height - scroll.Viewport.Rect.Height) > halfAScreen);
    }

    [Fact]
    public void Who_reads_back_gets_past_those_whom_they_dont_hear()
    {
        const string Silenced = "999999.brindlecove";
        using var game = ClanGame.Start();
        var other = new OtherPlayer(game, "open"); // nobody else lives there
        game.JoinClan(other.Clan);
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        game.Get<UserBlockManager>().BlockUser(Silenced);
        // A thousand seconds back, so that all 120 lines, a second apart, lie in the past.
        var first = Timestamp.GetServerTimeInSeconds() - 1000;
        game.Get<ClanMessageBox>().AddOrUpdateMessages(
            Enumerable.Range(0, 120).Select(i => Line(i is > 0 and < 100 ? Silenced : other.Id, first + i, $"Line {i}")));
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Chat));
        game.Seconds(1);
        var scroll = Scenes.All<ClanChatList>().Single().ChatScroll;
        // One jump to the top has to be enough: the list must go on by itself until it has
        // something to show.
        scroll.NormalizedPosition = Vector2.One;
        game.Seconds(1);
        Assert.Equal(first, scroll.Items[0].Entry.Timestamp);
    }

    /// <summary>More was said than fits, and the player has gone back to the first line.</summary>
    private static ClanChatList ReadFromBeginning(TestGame game, int lines)
    {
        // The lines are in the box before the window is closed and opened again, so the list is
        // built with them.
        game.Get<ClanMessageBox>().AddOrUpdateMessages(ManyLines(game, lines));
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Tap("ClanButton");
        game.Seconds(1);
        var list = Scenes.All<ClanChatList>().Single();
        // Each jump to the top makes the list fetch older lines in the next frame, which moves the
        // top away again. For 500 lines there are 250 jumps, enough if each brings two or more.
        for (var i = 0; i < lines / 2; i++)
        {
            list.ChatScroll.NormalizedPosition = Vector2.One;
            game.Frames(1);
        }

        return list;
    }

    private static IEnumerable<WispMessageInfo> ManyLines(TestGame game, int count)
    {
        // Starts early enough to end before the oldest line: with the oldest at 1000 and a count
        // of 50, the lines run from 949 to 998. They are thus older than the rest and share no
        // time stamp with it.
        var first = game.Get<ClanMessageBox>().GetOldestMessageTime() - count - 1;
        return Enumerable.Range(0, count).Select(i => Line(game, first + i, $"Line {i}"));
    }
}
