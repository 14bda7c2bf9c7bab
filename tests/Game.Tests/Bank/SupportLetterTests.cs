/*
 * Checks how letters from the message gateway are fetched, shown and turned into goods, also
 * across kills and restarts. The interceptor plays the gateway: Letter builds one entry, and
 * AnswerPage returns the entries after the cursor in the request. Most tests wait for
 * SupportPopup, press Enter and compare the inventory. Variables captured by the interceptor
 * decide when a letter exists or what kind it has, so a test can change the answers while the game
 * runs.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;
using static BrindleCove.Game.Tests.Live.SeasonGame;

namespace BrindleCove.Game.Tests.Bank;

public class SupportLetterTests
{
    /// <summary>Letters of unknown kinds stand in nobody's way.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_letter_from_support_brings_its_goods_once(bool isKilled)
    {
        // The letter of unknown kind has the lower id and comes first, so the game has to get past
        // it to reach the one from support.
        var letters = new JsonArray(
            Letter("1.001", "SomethingNew", new JsonObject()),
            Letter("2000000000.002", "SupportMessage", JsonNode.Parse("""{"smt":1,"mi":"","rwl":[{"t":2,"st":2,"v":40},{"t":3,"st":10,"v":2}]}""")!));
        // Only requests with cursor 0 get the letters. A game that asks from the beginning again
        // after a restart is given the same two once more, which is what could bring the goods
        // twice.
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            request.Method == "GET" && request.Url.Contains("/messages?_cursor=0&", StringComparison.Ordinal)
                ? GatewayAnswer.With(letters) : null));
        game.RunUntil(() => game.IsShown("SupportPopup"));
        Assert.Equal(["+2", "+40"], Scenes.All<RewardUIElement>().Select(gift => gift.Parts.Text.Text)); // the last one comes first
        // The kill comes while the window is open and before Enter is pressed, so nothing has been
        // confirmed yet. The counts below must be the same with and without it.
        if (isKilled) game.Kill();
        game.Seconds(2);
        game.Press(Key.Enter);
        game.Seconds(4);
        // The letter brings 40 gems, so 70 means that the player held 30 before. Goods given twice
        // would make it 110.
        Assert.Equal((70, 2), (game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(10)));
        // After this restart neither the window nor the goods may come again, so the counts are
        // compared a second time.
        game.CloseFor(5);
        game.Seconds(4);
        Assert.False(game.IsShown("SupportPopup"));
        Assert.Equal((70, 2), (game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(10)));
    }

    [Fact]
    public void A_letter_may_bring_more_than_its_window_has_room_for()
    {
        // Seven rewards in one letter. The 40 gems stand last, so the count of 70 shows that the
        // end of the list is given out too.
        var letter = Letter("2000000000.002", "SupportMessage", JsonNode.Parse("""
            {"smt":1,"mi":"","rwl":[{"t":4,"st":1,"v":1},{"t":4,"st":2,"v":1},{"t":4,"st":3,"v":1},{"t":4,"st":4,"v":1},
            {"t":2,"st":1,"v":5},{"t":2,"st":3,"v":5},{"t":2,"st":2,"v":40}]}
            """)!);
        using var game = TestGame.Start(options =>
            (options.Island, options.Interceptor) = ("Base", request => AnswerPage(request, letter)));
        game.RunUntil(() => game.IsShown("SupportPopup"));
        game.Seconds(2);
        game.Press(Key.Enter);
        game.Seconds(4);
        Assert.Equal(70, game.Count(ExchangeType.Score, ScoreType.Gem));
    }

    [Fact]
    public void A_letter_may_hold_what_only_a_newer_game_knows()
    {
        // Both rewards carry the number 61. The window must open, react to the mouse and close
        // without errors, and the amount of 5 must be kept under that number.
        var letter = Letter("2000000000.002", "SupportMessage",
            JsonNode.Parse("""{"smt":1,"mi":"","rwl":[{"t":3,"st":61,"v":5},{"t":7,"st":61,"v":1}]}""")!);
        using var game = TestGame.Start(options =>
            (options.Island, options.Interceptor) = ("Base", request => AnswerPage(request, letter)));
        game.RunUntil(() => game.IsShown("SupportPopup"));
        // ToList fixes the set of cards before the first is touched, so whatever OnMouseRest adds
        // to the scene cannot disturb the loop.
        foreach (var card in Scenes.All<RewardUIElement>().ToList()) card.OnMouseRest();
        game.Seconds(2);
        game.Press(Key.Enter);
        game.Seconds(4);
        Assert.False(game.IsShown("SupportPopup"));
        Assert.Equal(5, game.Count(61)); // the newer game will find them
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_fails_at_reading_a_letter_keeps_nobody_else_from_theirs()
    {
        // The letter is held back until both handlers are subscribed. Otherwise it could arrive
        // with nobody listening.
        var (isWritten, hasArrived) = (false, false);
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isWritten ? AnswerPage(request, Letter("2000000000.002", "GiftMessage", new JsonObject())) : null));
        var messages = game.Get<IMessageManager>();
        // The faulty handler is subscribed first on purpose. A plain call of the event runs
        // handlers in order and stops at an exception, so hasArrived would stay false.
        messages.MessageArrived += _ => throw new InvalidOperationException("They have a fault");
        messages.MessageArrived += _ => hasArrived = true;
        isWritten = true;
        messages.CheckMessages();
        game.Seconds(2);
        Assert.True(hasArrived);
    }

    /// <summary>It may also come to somebody who has one, or be killed before or after it was taken.</summary>
    [Theory]
    [InlineData(false, null)]
    [InlineData(false, 0)]
    [InlineData(false, 1)]
    [InlineData(true, null)]
    [InlineData(true, 1)]
    public void A_pass_that_makes_up_for_a_fault_opens_one_season(bool hasPass, int? claimsBeforeKill)
    {
        // For claimsBeforeKill, null means no kill, 0 a kill before Enter is pressed, and 1 a kill
        // just after it.
        var letter = Letter("2000000000.002", "SupportMessage",
            JsonNode.Parse("""{"smt":1,"mi":"","rwl":[{"t":2,"st":2,"v":40},{"t":5,"st":0,"v":1}]}""")!);
        var isWritten = false;
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Interceptor) =
            ("Base", 12, request => isWritten ? AnswerPage(request, letter) : null));
        if (hasPass) Give(game, new(ExchangeType.GoldPass, 0, 1));
        // The gems are read and the counter starts only after Give, so a pass that the player
        // already had does not count as one from the letter.
        var (gems, exchanged) = (Gems(game), 0);
        game.Get<SignalBus>().Subscribe<ExchangeTransactionSignal>(signal =>
            exchanged += signal.ExchangeDatas.Count(exchange => exchange.Type == ExchangeType.GoldPass));
        isWritten = true;
        game.Get<IMessageManager>().CheckMessages();
        game.RunUntil(() => game.IsShown("SupportPopup"));
        game.Seconds(2);
        if (claimsBeforeKill != 0) game.Press(Key.Enter);
        // Just two frames pass, so that with 1 the kill falls right after the claim.
        game.Frames(2);
        // With (false, 0) the pass is still closed and nothing was exchanged. With (false, 1) it
        // is open without a GoldPass in the signal. With (true, 1) it was open before, and the
        // second pass shows up as one exchange.
        Assert.Equal((claimsBeforeKill != 0 || hasPass, hasPass ? 1 : 0), (Season(game).IsGoldPassActivated, exchanged));
        if (claimsBeforeKill != null) game.Kill();
        else game.Seconds(4);
        game.Seconds(4);
        // With 0, nobody presses Enter after the restart either, yet the pass and the 40 gems must
        // have come.
        Assert.Equal((true, gems + 40), (Season(game).IsGoldPassActivated, Gems(game)));

        GoToNextSeason(game);
        // A player with one pass before the letter has two in total, so the next season is open as
        // well. For the others the pass is used up.
        Assert.Equal(hasPass, Season(game).IsGoldPassActivated);
        game.CloseFor(60);
        // Two seasons on, after another restart, no pass may be left in any case.
        GoToNextSeason(game);
        Assert.False(Season(game).IsGoldPassActivated);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_letter_that_came_too_early_is_read_after_the_update()
    {
        // AnswerPage is given a new letter at each request, built with the current value of this
        // variable. Changing it later acts like a game that understands the same letter.
        var kind = "SomethingNew";
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request => AnswerPage(
            request,
            Letter("2000000000.001", kind, JsonNode.Parse("""{"smt":1,"mi":"","rwl":[{"t":2,"st":2,"v":40}]}""")!),
            Letter("2000000000.002", "GiftMessage", new JsonObject()))));
        var messages = game.Get<IMessageManager>();
        // The second letter has the higher id. Once it has arrived, the game has read past the one
        // that it didn't understand.
        game.RunUntil(() => messages.GetMessages(WispMessageType.GiftMessage).Count == 1);
        kind = "SupportMessage";
        game.Seconds(70); // only a new start can be a newer game
        Assert.Empty(messages.GetMessages(WispMessageType.SupportMessage));
        game.CloseFor(5);
        game.RunUntil(() => game.IsShown("SupportPopup"));
        // The manager is fetched anew after the restart. The letter that was understood the first
        // time must not be there twice.
        Assert.Single(game.Get<IMessageManager>().GetMessages(WispMessageType.GiftMessage));
    }

    [Fact]
    public void A_full_letter_box_is_read_to_its_end_although_some_letters_are_too_old()
    {
        // The ids run from .001 to .150 after one much older letter, 151 in all. The first page
        // holds the old one and numbers 1 to 99, the second the remaining 51.
        JsonObject[] letters =
        [
            Letter("1000000000.001", "GiftMessage", new JsonObject()),
            .. Enumerable.Range(1, 150).Select(number => Letter($"2000000000.{number:000}", "GiftMessage", new JsonObject())),
        ];
        using var game = TestGame.Start(options =>
            (options.Island, options.Interceptor) = ("Base", request => AnswerPage(request, letters)));
        game.RunUntil(() => game.Get<IMessageManager>().IsMessagesFetched);
        game.Seconds(10); // nobody looks again for a minute
        // The first page yields only 99 letters that count. A game that took fewer than 100 for
        // the last page would stop there and miss 51.
        Assert.Equal(150, game.Get<IMessageManager>().GetMessages(WispMessageType.GiftMessage).Count);
    }

    /// <summary>At most a hundred of the letters after the last one that the game knows.</summary>
    private static HttpAnswer? AnswerPage(HttpRequest request, params JsonObject[] letters)
    {
        // Anything but a GET for the messages gives null. The pattern needs exactly two pieces, so
        // the address must contain the cursor once.
        if (request.Method != "GET" || request.Url.Split("/messages?_cursor=") is not [_, var rest]) return null;
        var last = Number(rest.Split('&')[0]);
        // The comparison is strict, so the letter at the cursor is not repeated. Take follows the
        // order of the arguments, so callers have to list ids in rising order. Each letter is
        // cloned because a JSON node can have only one parent, and the same letter may be sent
        // again.
        return GatewayAnswer.With(new JsonArray([.. letters.Where(letter => Number(letter["mid"]!.GetValue<string>()) > last).Take(100)
            .Select(letter => letter.DeepClone())]));

        // The ids are compared as numbers: 2000000000.002 comes after 2000000000.001. The
        // invariant culture keeps the dot a decimal point on any machine.
        static decimal Number(string id) => decimal.Parse(id, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The message becomes a child of the new object, so a node that already belongs to another
    /// tree can't be passed. Sender and exp are the same in each letter, which leaves id, type and
    /// message to tell them apart.
    /// </summary>
    private static JsonObject Letter(string id, string type, JsonNode message) =>
        new() { ["mid"] = id, ["type"] = type, ["from"] = "1.brindlecove", ["message"] = message, ["exp"] = 2_100_000_000 };
}
