/*
 * Checks that letters between players are kept, sent, fetched and announced correctly when the
 * connection, the disk or the backend lets the game down. An interceptor sees each request before
 * the backend does: it can count it, answer it in the backend's place, or return null to let it
 * pass. IsForFriend recognises outgoing letters by the friend's id in the body, and Answer wraps
 * data as a successful reply. The tests change shared local variables while the game runs, so the
 * order of those changes and of the waits between them matters.
 */
using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Letters;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Company;

public sealed class LetterBoxTests
{
    /// <summary>
    /// The id to which the tests address their letters. It has to be one that occurs in no other
    /// request body, because IsForFriend goes by it alone.
    /// </summary>
    private const string Friend = "4711.brindlecove";

    /// <summary>Whoever began without the backend gets another id with their account.</summary>
    [Fact]
    public void A_letter_that_is_still_to_be_sent_outlives_the_first_connection()
    {
        var (isBusy, isSent) = (true, false);
        using var game = TestGame.Start(options => (options.IsOnline, options.Interceptor) = (false, request =>
        {
            // Noted before the answer is chosen, so an attempt that then ends in a timeout counts
            // as well.
            isSent |= IsForFriend(request);
            return isBusy && request.Url.Contains("/messages", StringComparison.Ordinal)
                ? new(HttpEnd.ReadTimeout, 0, "", [], new Dictionary<string, string>())
                : null;
        }
        ));
        var (users, letters) = (game.Get<UserManager>(), game.Get<IMessageManager>());
        // The letter is written under this id. The wait below ends when the first login has
        // replaced it.
        var id = users.GetWispAppUID();
        letters.SendOrSchedule(new WispGiftRequestMessage(), Friend, WispMessageType.GiftRequestMessage, _ => { });
        game.IsOnline = true;
        game.RunUntil(() => users.GetWispAppUID() != id, 60);
        game.Seconds(IMessageManager.UsualCheckPeriod * 2);
        // With two check periods gone and the messages timing out, the letter hasn't even been
        // tried. It still has to be in the box when the game is killed next.
        Assert.False(isSent);

        game.Kill();
        isBusy = false;
        game.RunUntil(() => isSent, 60);
    }

    [Fact]
    public void A_letter_that_had_to_wait_comes_once_however_long_the_backend_takes()
    {
        // The interceptor can run before the game has been returned, when http is still null. That
        // is why it uses http?. below.
        var (timesSent, http) = (0, default(OrderlyHttp));
        using var game = TestGame.Start(options => options.Interceptor = request =>
        {
            var isLetter = IsForFriend(request);
            if (isLetter) timesSent++;
            // A letter stays under way for 1000 frames and everything else for one, so the checks
            // go on quickly while the letter is still waiting for its answer.
            http?.FramesUnderWay = isLetter ? 1000 : 1;
            return null;
        });
        http = game.Loop.Http;
        var letters = game.Get<IMessageManager>();
        game.IsOnline = false;
        letters.SendOrSchedule(new WispGiftRequestMessage(), Friend, WispMessageType.GiftRequestMessage, _ => { });
        game.Seconds(5);
        game.IsOnline = true;
        letters.CheckMessagePeriod = 1;
        game.RunUntil(() => timesSent > 0, 60);
        // With a check each second, several fall into these five seconds. A letter that wasn't
        // marked as under way would go out again and raise the count to 2.
        game.Seconds(5);
        Assert.Equal(1, timesSent);
    }

    [Fact]
    public void No_letter_is_lost_while_another_program_holds_the_box()
    {
        var (isWritten, isSent, holder) = (false, false, default(FileStream));
        using var game = TestGame.Start(options =>
        {
            options.Interceptor = request =>
            {
                isSent |= IsForFriend(request);
                return null;
            };
            options.WhileClosed = folder =>
            {
                // FileShare.None keeps others from opening the file, so the game starts up against
                // a locked box. This waits for isWritten, as there is no box to hold before that.
                if (isWritten) holder = File.Open(Directory.GetFiles(folder, "Messages*.json", SearchOption.AllDirectories).Single(),
                    FileMode.Open, FileAccess.Read, FileShare.None);
            };
        });
        game.IsOnline = false;
        game.Get<IMessageManager>().SendOrSchedule(
            new WispGiftRequestMessage(), Friend, WispMessageType.GiftRequestMessage, waits => isWritten = waits);
        // The callback gets true when the letter has been put by for later, so the box exists from
        // here on.
        game.RunUntil(() => isWritten, 60);
        game.CloseFor(5, enters: false);
        // The game runs for three seconds with the box locked. It mustn't take the failed reading
        // for an empty box and write that over the letter once the lock is gone.
        game.Seconds(3);
        holder!.Dispose();
        game.IsOnline = true;
        game.EnterIfAsked();
        game.RunUntil(() => isSent, 120);
    }

    [Fact]
    public void A_letter_that_nobody_can_read_keeps_no_other_from_leaving()
    {
        var (isSent, box, file) = (false, "", "");
        using var game = TestGame.Start(options =>
        {
            options.Interceptor = request =>
            {
                isSent |= IsForFriend(request);
                return null;
            };
            // The box is exchanged while the game is closed, since a running game could write its
            // own state over it. The empty path before the first closing means that there is
            // nothing to write yet.
            options.WhileClosed = _ =>
            {
                if (file != "") File.WriteAllText(file, box);
            };
        });
        // The path depends on the player's id, so it can be worked out only after the game has
        // started.
        file = JsonSupport.GetPersistentFilePath(PlayerFile.LettersOf(game.Get<UserManager>().GetWispAppUID()));
        // Two waiting letters, one with an empty object as its content and one with a bare string
        // where an object belongs. The test passes as soon as either of them goes out.
        box = JsonSupport.Serialize(new WispMessageInfoCollection
        {
            ScheduleMessages = [.. new JsonNode[] { new JsonObject(), "damaged" }.Select(content => new ScheduledMessage
            {
                Content = content,
                targetWispAppId = Friend,
                messageType = WispMessageType.GiftRequestMessage,
                messageTime = Timestamp.GetServerTimeInSeconds(),
            })],
        });
        game.CloseFor(5);
        game.RunUntil(() => isSent, 60);
    }

    [Fact]
    public void A_present_from_support_finds_whoever_plays()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        // The present goes to the player's own id. The last part of "2:2:50" is the amount, which
        // comes back below as "+50" and as 50 more gems.
        using (var desk = game.OpenDesk())
            Assert.True(desk.Give(game.Get<UserManager>().GetWispAppUID(), new("", [Goods.Parse("2:2:50")])));
        // The present arrives with the regular check for messages, so two periods leave room for
        // one that has just been missed.
        game.RunUntil(() => game.IsShown(nameof(SupportPopup)), IMessageManager.UsualCheckPeriod * 2);
        Assert.Equal("+50", Scenes.First<RewardUIElement>()!.Parts.Text.Text);
        game.Get<PopupManager>().GetActivePopup<SupportPopup>()!.OnClaimButtonClick();
        game.Seconds(5);
        Assert.Equal(gems + 50, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.Empty(game.Errors);
    }

    /// <summary>The backend has a list of its own.</summary>
    [Theory]
    [InlineData(ExchangeType.Score, typeof(ScoreType))]
    [InlineData(ExchangeType.PowerUp, typeof(PowerUpType))]
    public void Support_can_give_whatever_the_game_counts(int type, Type kinds) =>
        Assert.All(kinds.GetFields().Select(kind => (int)kind.GetRawConstantValue()!).Where(kind => kind > 0),
            kind => Assert.Equal(kind, Goods.Parse($"{type}:{kind}:1").SubType));

    [Fact]
    public void A_subscriber_hears_of_letters_that_come_and_go_until_it_leaves()
    {
        // Goes up with each answer to a check, so every check brings a letter with a number that
        // hasn't been used before.
        var letter = 4_000_000_000;
        using var game = TestGame.Start(options => options.Interceptor = request => request switch
        {
            _ when IsForFriend(request) => Answer("""{"mid":"1"}"""),
            { Method: "GET" } when request.Url.Contains("/messages?", StringComparison.Ordinal) =>
                Answer($$"""[{"mid":"{{letter++}}","type":"GiftMessage","from":"{{Friend}}","message":{} }]"""),
            _ => null,
        });
        var (letters, subscriber) = (game.Get<MessageManager>(), new Subscriber());
        // A null subscriber has to be put up with, both here and when the news is passed on to the
        // real one.
        letters.AddDelegate(null);
        letters.AddDelegate(subscriber);
        Exchange();
        // Distinct folds repeated news into one, because the game's own checks may bring further
        // letters meanwhile. The order still counts: sent first, then arrived.
        Assert.Equal(["sent to " + Friend, "arrived"], subscriber.Heard.Distinct());
        var heard = subscriber.Heard.Count;
        // No game time passes between the counting and the leaving, so nothing can be heard in
        // between.
        letters.RemoveDelegate(subscriber);
        Exchange();
        Assert.Equal(heard, subscriber.Heard.Count);

        void Exchange()
        {
            // Waits for the letter to be answered before asking for new ones, which gives the two
            // pieces of news their order.
            var isSent = false;
#pragma warning disable CS0618 // the older form has to go on working
            letters.SendMessage(new WispGiftMessage { FriendWispId = Friend }, Friend, WispMessageType.GiftMessage, _ => isSent = true);
#pragma warning restore CS0618
            game.RunUntil(() => isSent, 60);
            letters.CheckMessages();
            game.Seconds(2);
        }
    }

    [Fact]
    public void Without_a_connection_a_letter_of_the_older_form_is_refused()
    {
        using var game = TestGame.Start(options => options.IsOnline = false);
#pragma warning disable CS0618 // it has to go on working
        // The refusal is thrown by the call itself and doesn't come through the callback, so
        // callers of this form have to catch it.
        var error = Assert.Throws<InvalidOperationException>(() => game.Get<MessageManager>().SendMessage(
            new WispGiftMessage(), Friend, WispMessageType.GiftMessage, _ => { }));
#pragma warning restore CS0618
        Assert.Equal("Offline mode send message is not supported!", error.Message);
    }

    /// <summary>What waits to be sent neither leaves nor gets lost.</summary>
    [Fact]
    public void While_sending_is_switched_off_letters_come_but_none_leaves()
    {
        var (asked, sent) = (0, 0);
        using var game = TestGame.Start(options => options.Interceptor = request => Count(request, ref asked, ref sent));
        var letters = game.Get<MessageManager>();
        game.IsOnline = false;
        // Written offline, so it already waits in the box when sending is switched off.
        letters.SendOrSchedule(new WispGiftRequestMessage(), Friend, WispMessageType.GiftRequestMessage, _ => { });
        game.Seconds(5);
        (letters.enableSendData, game.IsOnline, letters.CheckMessagePeriod, asked) = (false, true, 1, 0);
        // Counts whatever is reported back for the next two letters, be it success, failure or
        // having been put by.
        var answers = 0;
        letters.Send(new WispGiftMessage(), Friend, WispMessageType.GiftMessage, _ => answers++, _ => answers++);
        letters.SendOrSchedule(new WispGiftMessage(), Friend, WispMessageType.GiftMessage, _ => answers++);
        // Two checks show that receiving goes on. By then nothing has left and no callback has
        // come: with sending switched off, callers hear neither yes nor no.
        game.RunUntil(() => asked > 1, 60);
        Assert.Equal((0, 0), (sent, answers));

        letters.enableSendData = true;
        game.RunUntil(() => sent > 0, 60);
    }

    [Fact]
    public void A_letter_box_that_is_forced_offline_neither_asks_nor_sends_until_it_is_released()
    {
        var (asked, sent) = (0, 0);
        using var game = TestGame.Start(options => options.Interceptor = request => Count(request, ref asked, ref sent));
        game.RunUntil(() => asked > 0, 60);
        // Lets the requests of the start finish, so that none of them is counted after the
        // counters are set back to 0.
        game.Seconds(5);
        var letters = game.Get<MessageManager>();
        (letters.forceOffline, letters.CheckMessagePeriod, asked) = (true, 1, 0);
        var (error, waits) = (default(ApiException), false);
        letters.Send(new WispGiftMessage(), Friend, WispMessageType.GiftMessage, _ => { }, e => error = e);
        letters.SendOrSchedule(
            new WispGiftRequestMessage(), Friend, WispMessageType.GiftRequestMessage, isScheduled => waits = isScheduled);
        game.Seconds(5);
        // Unlike with sending switched off, callers get an answer here: Send fails as if nobody
        // had replied, and SendOrSchedule reports that the letter waits.
        Assert.Equal((0, 0, true, true), (asked, sent, waits, error!.IsUnanswered()));

        letters.forceOffline = false;
        game.RunUntil(() => sent > 0, 60);
        Assert.Empty(game.Errors);
    }

    /// <summary>The next version may understand it.</summary>
    [Fact]
    public void A_letter_that_nobody_could_read_is_asked_for_again_after_the_next_start()
    {
        var (written, cursors) = (0L, new List<string>());
        using var game = TestGame.Start(options => options.Interceptor = request =>
        {
            if (request.Method != "GET" || !request.Url.Contains("/messages?", StringComparison.Ordinal)) return null;
            cursors.Add(request.Url);
            // Just the first check after cursors was cleared gets the three letters, later ones
            // get an empty list. While written is 0 there are none at all.
            return Answer(written == 0 || cursors.Count > 1 ? "[]" : $$"""
                [{"mid":"{{written}}","type":"GiftMessage","from":"{{Friend}}","message":{} },
                 {"mid":"{{written + 1}}","type":"LetterOfTomorrow","from":"{{Friend}}","message":{} },
                 {"mid":"{{written + 2}}","type":"GiftMessage","from":"{{Friend}}","message":{} }]
                """);
        });
        game.RunUntil(() => cursors.Count > 0, 60);
        game.Seconds(2);
        cursors.Clear();
        written = Timestamp.GetServerTimeInSeconds();
        game.Get<IMessageManager>().CheckMessages();
        game.RunUntil(() => cursors.Count > 0, 60);
        game.Seconds(2);
        // The first and the third letter are taken in. The one of an unknown type between them is
        // passed over and doesn't stop the third.
        Assert.Equal(2, game.Get<IMessageManager>().GetMessages(WispMessageType.GiftMessage).Count);
        // If written were 1000, the letters would be 1000, 1001 and 1002. In this run the next
        // check asks after 1002, past the unreadable one. After the restart it asks after 1000, so
        // that 1001 is offered again.
        AssertNextAsksAfter(written + 2);

        game.CloseFor(10);
        AssertNextAsksAfter(written);

        // The empty entry takes the place of the first check, so the interceptor answers the next
        // one with an empty list and not with the three letters again. The address of that check
        // is then found at index 1.
        void AssertNextAsksAfter(long letter)
        {
            cursors.Clear();
            cursors.Add("");
            game.RunUntil(() => cursors.Count > 1, IMessageManager.UsualCheckPeriod * 2);
            Assert.Contains($"{letter}", cursors[1], StringComparison.Ordinal);
        }
    }

    /// <summary>It has lost its store since, and what it sends now is older than the letter that the game knows.</summary>
    [Fact]
    public void Letters_still_come_from_a_backend_whose_clock_was_ahead()
    {
        var written = 4_000_000_000L;
        // Behaves like a backend that compares numbers: it returns the letter if the cursor is
        // lower than written and otherwise an empty list. Requests without a cursor in this form
        // pass through.
        using var game = TestGame.Start(options => options.Interceptor = request =>
            request.Method != "GET" || request.Url.Split("/messages?_cursor=") is not [_, var rest] ? null
            : Answer(double.Parse(rest.Split('&')[0], CultureInfo.InvariantCulture) >= written ? "[]" : $$"""
                [{"mid":"{{written}}","type":"GiftMessage","from":"{{Friend}}","message":{} }]
                """));
        game.RunUntil(() => Count() == 1, 60);
        // From here the letter is numbered with the present time, far below the 4000000000 that
        // the game has seen. If it went on asking after that number, it would get nothing.
        written = Timestamp.GetServerTimeInSeconds();
        game.CloseFor(10);
        // Two, because the letter from before the restart is still there and the new one has
        // joined it.
        game.RunUntil(() => Count() == 2, 60);

        int Count() => game.Get<IMessageManager>().GetMessages(WispMessageType.GiftMessage).Count;
    }

    private sealed class Subscriber : IMessageSubscriber
    {
        public List<string> Heard { get; } = [];

        /// <summary>
        /// Notes one entry for each call, however many letters it brings.
        /// </summary>
        public void MessageArrived(IReadOnlyList<WispMessageInfo> messages) => Heard.Add("arrived");
        public void MessageSent(WispMessageBase payload, string toFriend, WispMessageType messageType) => Heard.Add("sent to " + toFriend);
    }

    /// <summary>
    /// Keeps count without interfering, as null sends every request on to the backend. Letters to
    /// the friend count as sent and checks for messages as asked; the rest is ignored.
    /// </summary>
    private static HttpAnswer? Count(HttpRequest request, ref int asked, ref int sent)
    {
        if (IsForFriend(request)) sent++;
        else if (request.Method == "GET" && request.Url.Contains("/messages?", StringComparison.Ordinal)) asked++;
        return null;
    }

    /// <summary>
    /// The data is pasted in as it stands, so it has to be valid JSON. The space before the last
    /// brace keeps it apart from the braces that close the placeholder.
    /// </summary>
    private static HttpAnswer Answer(string data) => new(
        HttpEnd.Finished, 200, "OK", Encoding.UTF8.GetBytes($$"""{"status":"success","data":{{data}} }"""),
        new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });

    /// <summary>
    /// A request without a body gives false, so checks that carry none aren't taken for letters.
    /// </summary>
    private static bool IsForFriend(HttpRequest request) =>
        request.Body is { } body && Encoding.UTF8.GetString(body).Contains(Friend, StringComparison.Ordinal);
}
