/*
 * Checks that letters written without a connection come back into the letter field and reach the
 * desk later. The tests cut the connection with IsOnline, send, and wait for the field or
 * SendButton to show that the attempt is over. Open shows the letter popup and gives it time to
 * fill in what wasn't sent. Some tests then restart the game or go online again to see that text
 * is neither lost nor sent twice.
 */
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Help.Popup;

namespace BrindleCove.Game.Tests.Company;

/// <summary>Not a word to the help desk is lost because the backend is away.</summary>
public sealed class UnsentLetterTests
{
    [Fact]
    public void Letters_that_come_back_and_are_too_long_for_one_are_sent_one_after_the_other()
    {
        // 2700 characters, too many for one letter. The change from a to b shows which part a
        // piece of text came from.
        var words = new string('a', 1500) + new string('b', 1200);
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.IsOnline = false;
        var letter = Open(game);
        letter.Field.Text = words[..1500];
        letter.SendButton.OnSubmit();
        game.Press(Key.Escape);
        game.Seconds(1);
        letter = Open(game);
        letter.Field.Text = words[1500..];
        // The second part was put in while the first was still on its way. An a in front means the
        // first has come back and been placed before it.
        game.RunUntil(() => letter.Field.Text[0] == 'a', maxSeconds: 120);
        letter.Field.Text = letter.Field.Text[..^1]; // they go on writing
        game.IsOnline = true;
        game.Seconds(60);
        // Two letters are needed, and the field must change after each: first to what is left
        // over, then to nothing.
        for (var i = 0; i < 2; i++)
        {
            var sent = letter.Field.Text;
            letter.SendButton.OnSubmit();
            game.RunUntil(() => letter.Field.Text != sent);
        }

        Assert.Equal("", letter.Field.Text);
        using var desk = game.OpenDesk();
        // Sorting puts the a's before the b's, whatever order the desk lists them in. The line
        // breaks added between the parts are taken out before comparing.
        var arrived = string.Concat(desk.ReadQuestions().Select(question => question.Text).Order(StringComparer.Ordinal));
        Assert.Equal(words[..^1], arrived.Replace("\n", "", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_a_connection_help_closes_but_not_on_whoever_is_writing(bool isWriting)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<PopupManager>().Show<ZendeskSupportPopup>();
        if (isWriting) Open(game);
        // Only the signal says that the connection is gone, which is all the popups need to react
        // here.
        game.Get<SignalBus>().Fire(new InternetStatusChangedSignal(default, InternetReachability.NoInternet, false));
        game.Seconds(1);
        Assert.Equal((isWriting, isWriting, !isWriting),
            (game.IsShown(nameof(WriteLetterPopup)), game.IsShown(nameof(ZendeskSupportPopup)), game.IsShown(nameof(NoConnectionPopup))));
    }

    [Fact]
    public void Two_letters_that_couldnt_be_sent_are_there_again_in_their_order()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.IsOnline = false;
        foreach (var words in (string[])["Who ate my carrots?", "And my peas?"])
        {
            var letter = Open(game);
            letter.Field.Text = words;
            letter.SendButton.OnSubmit();
            game.Seconds(1);
            // Only the first letter is closed. The second stays open, so that its button can show
            // when sending has failed.
            if (words[0] == 'W') game.Press(Key.Escape);
        }

        var open = game.Get<PopupManager>().GetActivePopup<WriteLetterPopup>()!;
        game.RunUntil(() => open.SendButton.Interactable, maxSeconds: 120);
        Assert.Equal("Who ate my carrots?\n\nAnd my peas?", open.Field.Text);
    }

    [Fact]
    public void A_complaint_that_couldnt_be_sent_is_there_after_its_window_is_closed()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.IsOnline = false;
        game.Get<ISupportDesk>().WriteReport("What somebody said");
        game.Seconds(2);
        var complaint = game.Get<PopupManager>().GetActivePopup<WriteLetterPopup>()!;
        complaint.Field.Text = "How rude!";
        // Fails twice with the same text. The complaint must still be kept only once, and in its
        // latest wording, when it turns up in an ordinary letter.
        for (var i = 0; i < 2; i++)
        {
            complaint.SendButton.OnSubmit();
            game.RunUntil(() => complaint.SendButton.Interactable, maxSeconds: 60);
        }

        complaint.Field.Text = "How very rude!";
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal("How very rude!\n\nWhat somebody said", Open(game).Field.Text);
    }

    [Theory]
    [InlineData(false)] // the letter is still on its way
    [InlineData(true)]
    public void A_letter_that_hasnt_arrived_is_there_again_after_the_next_start(bool isToldSo)
    {
        const string Words = "Who ate my carrots?";
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.IsOnline = false;
        var letter = Open(game);
        letter.Field.Text = Words;
        letter.SendButton.OnSubmit();
        // Without this wait the game closes in the middle of sending, before the player has heard
        // of a failure.
        if (isToldSo) game.RunUntil(() => letter.SendButton.Interactable, maxSeconds: 60);
        game.CloseFor(60);
        game.IsOnline = true;
        game.Seconds(60);
        letter = Open(game);
        Assert.Equal(Words, letter.Field.Text);
        letter.SendButton.OnSubmit();
        game.RunUntil(() => letter.Field.Text == "");
        // Another restart, now after a letter that did arrive: it must not come back.
        game.CloseFor(60);
        Assert.Equal("", Open(game).Field.Text);
    }

    /// <summary>
    /// The two seconds let the popup open and take in unsent text before a test reads or replaces
    /// the field.
    /// </summary>
    private static WriteLetterPopup Open(TestGame game)
    {
        var popup = game.Get<PopupManager>().Show<WriteLetterPopup>()!;
        game.Seconds(2);
        return popup;
    }
}
