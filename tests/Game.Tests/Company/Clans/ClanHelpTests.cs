/*
 * Plays asking for, lending and collecting energy in the clan's chat, and checks both the rows on
 * screen and the player's energy. Tests start in a clan with neighbours from the game, or with a
 * second player whom the test steers through LookAtChat. Amounts are checked as the difference
 * from a count taken just before, within a range that leaves room for energy growing meanwhile.
 * Where a request has to fill or vanish at a given moment, the test changes the counter itself and
 * fires the signal that the chat listens to.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Quests.Story;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>Energy that neighbours lend each other, as the player sees it.</summary>
public sealed class ClanHelpTests
{
    private const int Energy = ScoreType.Energy;

    [Fact]
    public void Neighbours_lend_energy_and_borrow_some()
    {
        using var game = StartInClan();
        var before = game.Count(ExchangeType.Score, Energy);
        game.Tap("RequestButton");
        game.Seconds(1);
        game.Press(Key.Escape);
        // An hour with the popup closed gives the neighbours time to fill the request.
        game.Seconds(3600);
        game.Tap("ClanButton");
        game.RunUntil(() => Rows<ClanChatHelpItem>().Any(row => row.Deed.Button.Object.ActiveInHierarchy && IsOwn(row)));
        // Counted anew, as energy has grown during that hour and would blur what the request
        // brings.
        before = game.Count(ExchangeType.Score, Energy);
        Rows<ClanChatHelpItem>().First(IsOwn).Deed.Button.OnSubmit();
        game.Seconds(3);
        Assert.InRange(game.Count(ExchangeType.Score, Energy) - before, 30, 40); // it grows by itself, too

        game.Tap("RequestFilterToggle"); // or what others say would push it out of sight
        // Waits up to 40,000 seconds, a little over eleven hours, for somebody else to ask.
        game.RunUntil(() => Rows<ClanChatHelpItem>().Any(CanHelp), 40_000);
        before = game.Count(ExchangeType.Score, Energy);
        var row = Rows<ClanChatHelpItem>().First(CanHelp);
        row.Deed.Button.OnSubmit();
        game.Seconds(1);
        // The same row must stop offering help once it was given, and the helper gets 5 energy for
        // it.
        Assert.False(CanHelp(row));
        Assert.InRange(game.Count(ExchangeType.Score, Energy) - before, 5, 6);
        Assert.Empty(game.Errors);

        static bool IsOwn(ClanChatHelpItem row) => row.Name.Text == "Juno";
        static bool CanHelp(ClanChatHelpItem row) => !IsOwn(row) && row.Deed.Button.Object.ActiveInHierarchy;
    }

    [Fact]
    public void A_request_that_fills_before_their_eyes_still_says_what_it_is_for()
    {
        using var game = StartInClan();
        game.Tap("RequestButton");
        game.Tap("RequestFilterToggle"); // or what others say would push it out of sight
        // While it fills, the request shows the long bar; when full, the row changes to the other
        // one, which still has to carry the amount.
        game.RunUntil(() => Own() is { LongSlider.Object.ActiveSelf: true });
        game.RunUntil(() => Own() is { Slider.Object.ActiveSelf: true }, 1200);
        Assert.Equal("30/30", Own()!.Slider.Bar.Text.Text);

        // Looks the row up each time, as rows come and go. While there is none it gives null,
        // which matches neither pattern, so the wait goes on.
        static ClanChatHelpItem? Own() => Rows<ClanChatHelpItem>().Find(row => row.Name.Text == "Juno");
    }

    [Fact]
    public void Lent_energy_can_also_be_taken_where_the_player_has_asked_for_it()
    {
        using var game = StartInClan();
        game.Tap("RequestButton");
        var face = Scenes.All<ClanEnergyCard>().Single().RequestButton.Face();
        game.RunUntil(() => face.Color == ButtonColor.Grey);
        game.RunUntil(() => face.Label.PlainText == "Collect", 1200);
        // The count before is taken once for both turns. The first turn collects 30; the second
        // presses the same button again, and the total must still be within 30 to 32, so nothing
        // is paid twice.
        for (var (turn, before) = (0, game.Count(ExchangeType.Score, Energy)); turn < 2; turn++)
        {
            game.Tap("RequestButton");
            if (turn == 0)
            {
                game.Tap("RequestButton"); // a double click doesn't ask for more
                Assert.False(game.Get<TooltipComponent>().IsShowing);
            }

            game.Seconds(3);
            Assert.InRange(game.Count(ExchangeType.Score, Energy) - before, 30, 32); // it grows by itself, too
            Assert.Equal(("Ask for energy", ButtonColor.Grey), (face.Label.PlainText, face.Color));
        }

        game.Tap("RequestFilterToggle");
        // What was collected on the card must also show as done in the chat's row.
        game.RunUntil(() => Rows<ClanChatHelpItem>().Exists(row => row.Name.Text == "Juno" && row.Deed.DoneText.Object.ActiveInHierarchy));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_request_that_others_have_filled_goes_and_thanks_nobody()
    {
        using var game = LookAtChat(out var other);
        other.AskForEnergy();
        game.RunUntil(() => Rows<ClanChatHelpItem>().Count == 1, 30);
        var (row, request) = (Rows<ClanChatHelpItem>().Single(), game.Help.GetActiveClanCounters().Single());
        // Fills the request without the player's help, so the row must go without showing the text
        // for a deed done.
        request.FirstTask!.current = request.FirstTask.goal;
        game.Get<SignalBus>().Fire(new ClanHelpUpdateSignal(request));
        Assert.False(row.Deed.DoneText.Object.ActiveInHierarchy);
        game.Seconds(0.1f);
        // Comes while the row is already leaving, and must not start that over.
        game.Get<SignalBus>().Fire(new ClanHelpUpdateSignal(request)); // the game has looked once more
        var line = Scenes.All<ClanChatList>().Single().ChatScroll.Items.Single(entry => entry.Kind == ChatLineKind.Request);
        var share = 1f;
        game.RunUntil(() =>
        {
            // The share may shrink or stay but not grow: 1, 0.6, 0.3 passes, while 0.6 followed by
            // 0.7 fails. Each value becomes the upper limit for the next.
            Assert.InRange(line.Share, 0, share);
            share = line.Share;
            return Rows<ClanChatHelpItem>().Count == 0;
        }, 5);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_button_under_the_mouse_doesnt_run_away_when_somebody_speaks()
    {
        using var game = LookAtChat(out var other);
        other.AskForEnergy();
        game.RunUntil(() => Rows<ClanChatHelpItem>().Count == 1, 30);
        // Claims the welcome present first, as its popup would otherwise come between the mouse
        // and the chat.
        TakePresent(game);
        var deed = Rows<ClanChatHelpItem>().Single().Deed;
        var place = UIUtils.GetWorldRectCenter(deed.Button.Rect());
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(place));
        game.Frames(2);

        Hear("Good morning!");
        // The line has reached the message box by now, so its absence here shows that the list
        // holds it back while the mouse rests on the button.
        Assert.False(IsSeen("Good morning!"));
        game.Get<ClanMessageManager>().Say("Hello", error => throw error); // whoever speaks wants to see it
        game.RunUntil(() => IsSeen("Hello") && IsSeen("Good morning!"), 2);
        game.Seconds(1);

        // The player's own line has moved the rows, so the button's place has to be read again
        // before the mouse goes back to it.
        place = UIUtils.GetWorldRectCenter(deed.Button.Rect());
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(place));
        game.Frames(2);
        Hear("Lovely weather!");
        // Taps the place measured before the last line came. This works only if the button hasn't
        // moved, and once it is done the held line may appear.
        game.Loop.Finger.Tap(place);
        game.RunUntil(() => deed.DoneText.Object.ActiveInHierarchy, 2);
        game.RunUntil(() => IsSeen("Lovely weather!"), 2);
        Assert.Empty(game.Errors);

        // Lets the other player speak, waits until the words are in the message box, and then
        // gives the list a second in which it could show them.
        void Hear(string words)
        {
            other.Say(words);
            var box = game.Get<ClanMessageBox>();
            game.RunUntil(() => box.GetMessages().Any(line => line.Message is WispClanChatMessage said && said.message == words), 10);
            game.Seconds(1);
        }

        static bool IsSeen(string words) => Rows<ClanChatItem>().Exists(row => row.Message.PlainText == words);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // who has asked has left
    public void A_button_under_the_mouse_doesnt_run_away_when_a_request_goes(bool isFilled)
    {
        using var game = LookAtChat(out var other);
        TakePresent(game);
        other.AskForEnergy();
        game.RunUntil(() => Rows<ClanChatHelpItem>().Count == 1, 30);
        game.Do(game.Help.CreateLifeRequest);
        game.RunUntil(() => Rows<ClanChatHelpItem>().Count == 2, 30);
        // Set before the counters are changed by hand, or the next check would undo the change.
        game.Help.SetCheckPeriod(0, checkNow: false); // the clan would say that both still stand
        // The player's own request is filled first, which gives its row a button to rest the mouse
        // on.
        Fill(Request(isOwn: true));
        game.Seconds(1);
        var deed = Rows<ClanChatHelpItem>().Single(row => !row.Deed.Gift.ActiveSelf).Deed; // only helping brings one
        var place = UIUtils.GetWorldRectCenter(deed.Button.Rect());
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(place));
        game.Frames(2);

        var theirs = Request(isOwn: false);
        if (isFilled) Fill(theirs);
        else game.Get<SignalBus>().Fire(new ClanHelpDeletedSignal(theirs));
        game.Seconds(4);
        // Four seconds on, both rows still stand and the button hasn't moved, though one request
        // is over; that row has merely lost its button.
        Assert.Equal((2, place), (Rows<ClanChatHelpItem>().Count, UIUtils.GetWorldRectCenter(deed.Button.Rect())));
        Assert.Single(Rows<ClanChatHelpItem>(), row => row.Deed.Button.Object.ActiveInHierarchy);
        // Moves the mouse off the button, which lets the finished row go at last.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(default));
        game.RunUntil(() => Rows<ClanChatHelpItem>().Count == 1, 3);
        Assert.Empty(game.Errors);

        // The comparison runs from left to right: whether the player made the request is compared
        // with isOwn, so false picks the neighbour's.
        ActiveClanCounter Request(bool isOwn) =>
            game.Help.GetActiveClanCounters().Single(request => request.CreatorId == game.MyId == isOwn);

        void Fill(ActiveClanCounter request)
        {
            request.FirstTask!.current = request.FirstTask.goal;
            game.Get<SignalBus>().Fire(new ClanHelpUpdateSignal(request));
        }
    }

    [Fact]
    public void Help_counts_for_quests_even_if_the_game_ends_before_it_hears_of_it()
    {
        const int Quest = 990001;
        // Puts a quest at the head of the story whose one task is to help clanmates nine times, so
        // a single deed shows as progress 1 and doesn't finish it.
        using var game = ClanGame.Start(options => options.Content += content =>
            content.ChangeTable("StoryQuests", quests => quests["StoryQuests"]!.AsArray().Insert(0, new JsonObject
            {
                ["QuestId"] = Quest,
                ["MapIndex"] = "Base",
                ["TranslationKey"] = "Kind hands",
                ["Tasks"] = new JsonArray(new JsonObject { ["TaskId"] = 1, ["Type"] = "HelpClanmate", ["Target"] = 9 }),
            })));
        game.JoinClan(ClanGame.LanternRow);
        // Both callbacks do nothing, and the game is killed right after, before it can act on the
        // answer. Energy and quest must catch up after the next start.
        game.Help.Help(game.WaitForRequest(), (_, _) => { }, _ => { });
        game.Kill();
        game.OpenClan();
        game.Seconds(10);
        var quest = game.Get<StoryQuestManager>().GetActiveQuests().First(quest => quest.QuestInfo.QuestId == Quest);
        Assert.Equal((5, 1), (game.Energy, quest.TaskModels[0].Progress));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_has_lent_them_energy_is_still_known_after_a_start()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        game.Do(game.Help.CreateLifeRequest);
        // Ten minutes for the neighbours to lend.
        game.Seconds(600);
        var mine = game.Help.GetActiveClanCounters().Single(request => request.CreatorId == game.MyId);
        game.CloseFor(60);
        game.OpenClan();
        game.Seconds(10);
        // Asked with the counter from before the restart: the three who lent must still be found
        // for it.
        Assert.Equal(3, game.Help.GetActiveHelpNotifications(mine).Count);
    }

    /// <summary>They have moved in with somebody who plays, too.</summary>
    private static TestGame LookAtChat(out OtherPlayer other)
    {
        // The caller owns the game and disposes of it; the other player comes back through the out
        // parameter.
        var game = ClanGame.Start();
        other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        // Waits for popups that are still open to go, so that the chat comes up with nothing in
        // front of it.
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Chat));
        return game;
    }

    /// <summary>Whoever has just moved in gets one.</summary>
    private static void TakePresent(TestGame game)
    {
        // The present comes with joining, so this has to be called after moving in, and once; a
        // second call would wait for a popup that doesn't come.
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);
    }
}
