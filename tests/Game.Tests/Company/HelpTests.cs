/*
 * Plays a player who writes to support, gets answers and is asked to rate the game, all against a
 * headless game. Tests start a game of their own (one starts two, another a bare framework), act
 * through its windows and keys, and let game time pass with Seconds or RunUntil before they look
 * at the outcome. Open shows a window and waits for it, Answer takes the part of support at the
 * desk, and Finish announces a finished quest. Answer needs exactly one letter to have reached the
 * backend, so tests wait for the field to empty first.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.AccountDeletion;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Help;
using BrindleCove.Game.Company.Help.Popup;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Reviews;
using BrindleCove.Game.Reviews.Popup;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Company;

public class HelpTests
{
    [Fact]
    public void A_letter_gets_its_answer_and_the_gear_says_so_until_it_is_read()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        // Taken from the help window before a letter exists and looked at again after the sending,
        // while the letter window lies on top. The same button has to turn from hidden to shown
        // without a reopening.
        var answers = Open<ZendeskSupportPopup>(game).MyTicketsButton.Object;
        Assert.False(answers.ActiveSelf);
        var letter = Open<WriteLetterPopup>(game);
        // A zero-width space makes the text one character long, so a test for an empty string
        // would let it through. The remark has to appear all the same.
        letter.Field.SetQuietly("\u200B"); // nothing that anybody would see
        letter.SendButton.OnSubmit();
        Assert.True(letter.Remark.Object.ActiveSelf);
        letter.Field.SetQuietly("Who ate my carrots?");
        game.IsOnline = false;
        letter.SendButton.OnSubmit();
        game.Seconds(5);
        Assert.Equal("Who ate my carrots?", letter.Field.Text); // every word is still there
        game.IsOnline = true;
        // A minute for the connection to come back, because the second submit must find the
        // backend online.
        game.Seconds(60);
        letter.SendButton.OnSubmit();
        game.Seconds(3);
        // Three results of one successful sending: the words are gone, an empty field blocks the
        // button, and the help window behind now offers the answers.
        Assert.Equal(("", false, true), (letter.Field.Text, letter.SendButton.Interactable, answers.ActiveSelf));
        letter.Field.Text = "And my peas?";
        Assert.True(letter.SendButton.Interactable);
        // One Escape for each open window, the letter first and the help window beneath it second,
        // with a second between them so that the first can close.
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Press(Key.Escape);

        Answer(game, "The goat. She is sorry.");
        game.Minimize(5);
        // The count goes from 0 to 1 for the single unread answer. It is awaited because the
        // answer was given at the desk and the game has to fetch it.
        game.RunUntil(() => game.Get<ISupportDesk>().UpdateCount == 1);
        var window = game.Loop.Window;
        window.Report(new PlatformEvent.Focused(false)); // the game stays open behind another window
        game.Frames(1);
        // One frame after the focus is lost the reminder must already be planned. This happens
        // while the answer is unread, so the answers window may be opened only after this check.
        Assert.Contains(window.PlannedReminders, reminder => reminder.Text == "Somebody wrote back.");
        window.Report(new PlatformEvent.Focused(true));
        game.Seconds(1);
        Open<AnswersPopup>(game);
        // Single also fails if the letter is listed twice or not at all.
        var answer = Scenes.All<LetterRow>().Single();
        Assert.Equal("The goat. She is sorry.", answer.Answered.Text);
        var flag = UIUtils.GetWorldRect((RectTransform)answer.NewFlag.Transform);
        Assert.True(flag.XMax <= UIUtils.GetWorldRect(answer.Rect()).XMax); // the list cuts off the rest
        // Having the answers window open is enough to count as reading: nothing is pressed between
        // opening it and the fall from 1 to 0.
        game.RunUntil(() => game.Get<ISupportDesk>().UpdateCount == 0);
        // The subscription has to stand before the clock jumps, or a reminder that comes due in
        // the jump would go unheard. 25 * 3600 is 90000 seconds, an hour more than a day. Other
        // notifications may come; just the one about support is ruled out.
        var reminded = new List<int>();
        game.Get<SignalBus>().Subscribe<NotificationReceivedSignal>(signal => reminded.Add(signal.NotificationId));
        game.Loop.Clock.Skip(25 * 3600);
        game.Seconds(2);
        Assert.DoesNotContain(NotificationConstants.NOTIFICATION_ID_ZENDESK_MESSAGE, reminded);
    }

    [Fact]
    public void An_answer_that_came_meanwhile_is_found_as_soon_as_the_player_is_logged_in()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var letter = Open<WriteLetterPopup>(game);
        letter.Field.Text = "Who ate my carrots?";
        letter.SendButton.OnSubmit();
        // An empty field means that the letter has arrived. Without this wait Answer could find no
        // question at the desk and fail there.
        game.RunUntil(() => letter.Field.Text == "");
        Answer(game, "The goat. She is sorry.");
        // The connection is cut before the closing and comes back after it, so the game starts
        // offline and has to log in late.
        game.IsOnline = false;
        game.CloseFor(60);
        game.IsOnline = true;
        game.RunUntil(() => game.Get<UserManager>().PelkoStatus == PelkoStatus.Online, maxSeconds: 60);
        // The short limit is the point here. Two seconds after the login the count must be right,
        // so a game that waited for some later regular check would fail.
        game.RunUntil(() => game.Get<ISupportDesk>().UpdateCount == 1, maxSeconds: 2);
    }

    /// <summary>A complaint about somebody opens the same window.</summary>
    [Fact]
    public void A_letter_that_couldnt_be_sent_is_there_again_and_in_no_complaint()
    {
        // The unsent letter and the complaint share a window but not their words. The test goes
        // from a failed letter to a complaint and back, then sends the letter and makes sure that
        // nothing of it stays behind.
        const string Words = "Who ate my carrots?";
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.IsOnline = false;
        var letter = Open<WriteLetterPopup>(game);
        letter.Field.Text = Words;
        letter.SendButton.OnSubmit();
        // The button can be pressed again once the failed attempt is over, which is the sign to go
        // on.
        game.RunUntil(() => letter.SendButton.Interactable, maxSeconds: 60);
        Close();
        game.Get<ISupportDesk>().WriteReport("What somebody said");
        game.Seconds(2);
        var complaint = game.Get<PopupManager>().GetActivePopup<WriteLetterPopup>()!;
        Assert.Equal("", complaint.Field.Text);
        // These words are left unsent on purpose. If the complaint were kept in the same place as
        // the letter, they would replace it and the next check would find "How rude!".
        complaint.Field.Text = "How rude!";
        Close();
        letter = Open<WriteLetterPopup>(game);
        Assert.Equal(Words, letter.Field.Text);

        game.IsOnline = true;
        game.Seconds(60);
        letter.SendButton.OnSubmit();
        game.RunUntil(() => letter.Field.Text == "");
        Close();
        // A letter that has arrived must leave no kept copy, or it would turn up here and could be
        // sent a second time.
        Assert.Equal("", Open<WriteLetterPopup>(game).Field.Text);
        // Errors that don't name ZendeskManager are let pass, since the test spends a while
        // offline.
        Assert.DoesNotContain(game.Errors, error => error.Contains(nameof(ZendeskManager), StringComparison.Ordinal));

        void Close()
        {
            game.Press(Key.Escape);
            game.Seconds(1);
        }
    }

    [Fact]
    public void On_a_bad_line_the_game_goes_on_and_the_next_letter_can_be_written()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.IsOnline = false;
        var letter = Open<WriteLetterPopup>(game);
        letter.Field.Text = "Who ate my carrots?";
        letter.SendButton.OnSubmit();
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());

        // The second letter is begun while the first hasn't arrived yet, and the connection
        // returns after that.
        Open<WriteLetterPopup>(game).Field.Text = "And my peas?";
        game.IsOnline = true;
        game.RunUntil(() => game.Get<ZendeskManager>().HasWritten, maxSeconds: 60);
        game.Press(Key.Escape);
        game.Seconds(1);
        // The arrival of the first letter must clear neither the second one on the screen nor its
        // kept copy.
        Assert.Equal("And my peas?", Open<WriteLetterPopup>(game).Field.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_writes_on_while_a_letter_is_under_way_sends_no_word_twice(bool isComplaint)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        if (isComplaint) game.Get<ISupportDesk>().WriteReport("What somebody said");
        else Open<WriteLetterPopup>(game);
        game.Seconds(2);
        var letter = game.Get<PopupManager>().GetActivePopup<WriteLetterPopup>()!;
        // The field holds "Who ate my carrots? And my peas?" while the first sentence is under
        // way. When that has arrived, the sent part and the space after it are cut off, and "And
        // my peas?" remains.
        SendAndWriteOn("Who ate my carrots?", " And my peas?");
        game.RunUntil(() => letter.SendButton.Interactable);
        Assert.Equal("And my peas?", letter.Field.Text);
        // The rest reopens the window through Open, which starts an ordinary letter and not a
        // complaint.
        if (isComplaint) return;

        game.IsOnline = false;
        SendAndWriteOn("Who ate my beans?", " They were blue.");
        game.Press(Key.Escape);
        game.Seconds(120);
        // After a failure the sent words come back and what was written on follows as a paragraph
        // of its own, so the single space between the two has become a blank line.
        Assert.Equal("Who ate my beans?\n\nThey were blue.", Open<WriteLetterPopup>(game).Field.Text);

        // No game time passes between the submit and the added words, so these are surely written
        // before an answer can come.
        void SendAndWriteOn(string words, string more)
        {
            letter.Field.Text = words;
            letter.SendButton.OnSubmit();
            letter.Field.Text += more;
        }
    }

    /// <summary>Until then nobody can send it twice.</summary>
    [Theory]
    [InlineData(null, "Who ate my carrots?\n\nAnd my peas?")]
    [InlineData("What somebody said", "Who ate my carrots?\n\nWhat somebody said\n\nAnd my peas?")]
    public void Whoever_has_closed_a_letter_hears_that_it_couldnt_be_sent_and_finds_it_again(string? report, string found)
    {
        // What comes back is joined in a fixed order with blank lines between: the words that
        // failed, then the report if there was one, then what has been written since. With a
        // report this makes three paragraphs, without one it makes two.
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        if (report == null) Open<WriteLetterPopup>(game);
        else game.Get<ISupportDesk>().WriteReport(report);
        game.Seconds(2);
        game.IsOnline = false;
        var letter = game.Get<PopupManager>().GetActivePopup<WriteLetterPopup>()!;
        letter.Field.Text = "Who ate my carrots?";
        letter.SendButton.OnSubmit();
        game.Press(Key.Escape);
        game.Seconds(1);
        letter = Open<WriteLetterPopup>(game);
        // While the first letter is still under way the new window has to be blank.
        Assert.Equal("", letter.Field.Text);
        letter.Field.Text = "And my peas?";
        // The window that sent the letter is closed, so the failure is told in a tooltip. That
        // moment also changes the text of the window that is open now.
        game.RunUntil(() => game.Get<TooltipComponent>().Text.Text.StartsWith("The letter box is stuck", StringComparison.Ordinal), 120);
        Assert.Equal(found, letter.Field.Text);
        game.Press(Key.Escape);
        game.Seconds(1);
        // The joined text has to be kept as well and not just shown, so the window is closed and
        // opened once more.
        Assert.Equal(found, Open<WriteLetterPopup>(game).Field.Text);
    }

    /// <summary>That may be what they write about.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_letter_outlasts_a_game_that_crashes(bool isUnderWay, bool hasFailed)
    {
        const string Words = "Who ate my carrots?";
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.IsOnline = false;
        var letter = Open<WriteLetterPopup>(game);
        letter.Field.Text = Words;
        // The three cases differ in when the crash comes: after the window was closed with the
        // letter unsent, about a second after the submit, or once the remark has told of the
        // failure.
        if (isUnderWay) letter.SendButton.OnSubmit();
        else game.Press(Key.Escape);
        if (hasFailed) game.RunUntil(() => letter.Remark.Object.ActiveSelf, maxSeconds: 300);
        game.Seconds(1);
        // Nothing runs between the kill and the reopening, so the words must have been stored
        // before the game died.
        game.Kill();
        Assert.Equal(Words, Open<WriteLetterPopup>(game).Field.Text);
    }

    [Fact]
    public void Each_letter_about_a_complaint_says_what_it_is_about()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<ISupportDesk>().WriteReport("What somebody said");
        game.Seconds(2);
        var complaint = game.Get<PopupManager>().GetActivePopup<WriteLetterPopup>()!;
        foreach (var words in (string[])["How rude!", "And it wasn't the first time."])
        {
            complaint.Field.Text = words;
            complaint.SendButton.OnSubmit();
            // Waits until one letter has arrived before the next is written, which also fixes
            // their order at the desk.
            game.RunUntil(() => complaint.Field.Text == "");
        }

        game.Press(Key.Escape);
        game.Seconds(1);
        var letter = Open<WriteLetterPopup>(game);
        letter.Field.Text = "Who ate my carrots?";
        letter.SendButton.OnSubmit();
        game.RunUntil(() => letter.Field.Text == "");
        using var desk = game.OpenDesk();
        // Both letters from the complaint window carry the report, not just the first. The third
        // comes from the ordinary window and has no such entry, for which GetValueOrDefault gives
        // null.
        Assert.Equal(["What somebody said", "What somebody said", null],
            desk.ReadQuestions().Select(question => question.Facts.GetValueOrDefault(ZendeskTicketKeys.REPORT_INFO)));
    }

    [Fact]
    public void Whoever_shares_a_server_knows_who_can_read_their_letter()
    {
        var backend = default(BackendInMemory);
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            // The test keeps hold of the backend it makes. If the game asks for one again, ??=
            // hands back the same one with whatever it has stored.
            options.Backend = (clock, own) => backend ??= new(clock, own with { IsShared = true });
        });
        // The test made this backend and so disposes of it. Variables declared with using go in
        // reverse order, which ends the backend before the game.
        using var _ = backend;
        game.IsOnline = false; // it may come back before the letter is sent
        var letter = Open<WriteLetterPopup>(game);
        Assert.Equal(
            [
                "Your game shares its server with others. Whoever looks after it can read your letter and answer.",
                "Replies wait under \"Answers\". Presents find you by themselves.",
            ],
            Scenes.All<HonestText>().Select(text => text.Object.Get<LocalizedLabelUI>()!.GetText()));
        Assert.True(letter.Number.Object.ActiveSelf);
    }

    [Fact]
    public void Only_the_newest_window_is_to_be_seen()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var popups = game.Get<PopupManager>();
        popups.Show(new SettingsPopupData());
        Open<ZendeskSupportPopup>(game);
        // The cast gives the bare new(...) entries their type, PopupData, and lets the one of a
        // derived type stand among them.
        foreach (var page in (PopupData[])[new(nameof(TipsPopup)), new HousePagePopupData("ui.popup.terms"), new(nameof(AnswersPopup)),
            new(nameof(DeleteAccountPopup))])
        {
            popups.Show(page);
            game.Seconds(1);
            Assert.Equal([page.Name], Seen());
            game.Press(Key.Escape);
            game.Seconds(1);
            Assert.Equal([nameof(ZendeskSupportPopup)], Seen());
        }

        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal([nameof(SettingsPopup)], Seen());

        // Covered windows may well stay open. They count as unseen when the alpha of their canvas
        // group is 0, so the checks compare the complete list of visible names.
        static IEnumerable<string> Seen() =>
            Scenes.All<PopupFrame>().Where(frame => frame.Window.Object.Get<CanvasGroup>()!.Alpha > 0).Select(frame => frame.Object.Name);
    }

    /// <summary>The question is only asked where a yes leads somewhere, and never again after it.</summary>
    [Fact]
    public void Whoever_likes_it_is_asked_once()
    {
        using (var silent = TestGame.Start(options => options.Island = "Base"))
        {
            // Waiting for the manager matters most where no question is expected: before it is
            // ready, silence would prove nothing.
            silent.RunUntil(silent.Get<RateAppManager>().IsReady);
            Finish(silent);
            Assert.False(silent.Get<PopupManager>().IsAnyPopupOpen());
        }

        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Settings["storeUrlGgl"] = "https://example.org/cove";
        });
        game.RunUntil(game.Get<RateAppManager>().IsReady);
        game.Get<RateAppManager>().RequestTrigger(RateAppType.StoreReview, isForce: true);
        game.RunUntil(() => game.IsShown(nameof(LikeAppConfirmationPopup)));
        game.Seconds(3);
        game.Press(Key.Escape); // whoever puts that off is left in peace all the same when they say no later
        game.Seconds(1);
        // A tap just before the quest holds the question back. It isn't there when Finish returns
        // after its one second, but it is five seconds later.
        game.Loop.Finger.Tap(new(3, 3));
        Finish(game);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen()); // nor does anything cover what they are at
        game.Seconds(5);
        game.Press(Key.Enter); // nobody agrees by accident
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(LikeAppConfirmationPopup)));
        game.TapIn(nameof(LikeAppConfirmationPopup), "CloseButton");
        game.Seconds(1);
        Finish(game);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen()); // left in peace for a while
        game.Loop.Clock.Start -= TimeSpan.FromHours(2); // which doesn't last for hours if the clock was wrong
        Finish(game);
        game.Seconds(3); // clicks meant for the island don't answer it
        game.TapIn(nameof(LikeAppConfirmationPopup), "CloseButton");
        // The refusal a moment ago silences the question for a while. 61 seconds later the next
        // quest brings it up again.
        game.Seconds(61);
        Finish(game);
        game.Get<PopupManager>().GetActivePopup<LikeAppConfirmationPopup>()!.YesButton.OnSubmit();
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<RateAppConfirmationPopup>()!.YesButton.OnSubmit();
        game.Seconds(61);
        // The yes must be remembered across a restart. The 61 seconds before it and the 90 here
        // make sure that the silence doesn't come from the pause that follows a refusal.
        game.CloseFor(90);
        game.RunUntil(game.Get<RateAppManager>().IsReady);
        Finish(game);
        Assert.False(game.IsShown(nameof(LikeAppConfirmationPopup)));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("")]
    [InlineData("https://example.org/cove")]
    public void The_settings_help_to_tell_others(string page)
    {
        using var game = TestGame.Start(options => (options.Island, options.Settings["storeUrlGgl"]) = ("Base", page));
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        game.Tap("ShareButton");
        Assert.Contains("hens", game.Loop.Window.Clipboard, StringComparison.Ordinal);
        // The tooltip has non-breaking spaces where the clipboard has ordinary ones, so they are
        // exchanged before the two are compared.
        Assert.Contains(game.Loop.Window.Clipboard, game.Get<TooltipComponent>().Text.Text.Replace('\u00a0', ' '),
            StringComparison.Ordinal);
        // Without a store page there is nowhere to rate the game and the button stays away, while
        // sharing works in both cases.
        Assert.Equal(page != "", game.IsShown("RateUsButton"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_backend_that_shows_no_letters_is_noted()
    {
        using var framework = new StartedFramework(install: Installer.Install<HelpDeskInstaller>).UntilReady();
        // Just the request for the letters is refused with 400. For others the null lets them go
        // on to the backend, so the login still succeeds.
        framework.Interceptor = request => request.Url.EndsWith("/questions", StringComparison.Ordinal)
            ? new(HttpEnd.Finished, 400, "Refused", "{}"u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" })
            : null;
        framework.Game.RunUntil(() => framework.Get<UserManager>().PelkoStatus == PelkoStatus.Online);
        var log = RecordingLogger.Add();
        var isAnswered = false;
        // The callback has to come after a refusal too, or whoever waits for the letters would
        // wait forever.
        framework.Get<ZendeskManager>().ReadLetters(_ => isAnswered = true);
        framework.Game.RunUntil(() => isAnswered, maxSeconds: 60);
        // Single demands that one refused request leaves exactly one entry in the log.
        Assert.Equal("ZendeskManager.UpdateCommentCountInternal",
            log.Dev("Cannot update comment count reason. Check Details!").Single().Source);
    }

    /// <summary>Whoever looks after the backend replies to the only letter.</summary>
    private static void Answer(TestGame game, string text)
    {
        // Assert.Single stops the test unless exactly one question is waiting, so this can't be
        // used once a second letter has been sent.
        using var desk = game.OpenDesk();
        Assert.True(desk.AnswerQuestion(Assert.Single(desk.ReadQuestions()).Id, text));
    }

    /// <summary>One of the quests after which players are asked.</summary>
    private static void Finish(TestGame game)
    {
        // Fires the signal straight on the game's bus, so no quest has to be played. The second
        // afterwards gives the question time to appear, and callers look right after this returns.
        var claimed = DelayedStoryQuestClaimedSignal.GetInstance();
        claimed.SetOrAdd(new(new(new() { QuestId = 2041 })));
        claimed.Fire(game.Get<SignalBus>());
        game.Seconds(1);
    }

    /// <summary>
    /// Shows the window and lets two seconds pass, so callers get one that has had time to open.
    /// Those two seconds count towards whatever else is going on in the game.
    /// </summary>
    private static T Open<T>(TestGame game) where T : BasePopup
    {
        var popup = game.Get<PopupManager>().Show<T>()!;
        game.Seconds(2);
        return popup;
    }
}
