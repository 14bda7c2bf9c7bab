/*
 * Tests the shop over the backend's requests and, for faulty packages and calendar dates, the
 * Catalogue directly. An order is placed with Order, which keeps the order's token, and ended with
 * End, which sends that token along. What comes of it is read from the player's messages through
 * Letters. The later tests check who may write such messages, and how they are numbered, paged and
 * deleted.
 */
using System.Text.Json.Nodes;
using BrindleCove.Backend.Messages;
using BrindleCove.Backend.Shop;
using BrindleCove.Calendar;

namespace BrindleCove.Backend.Tests;

public sealed class ShopTests : IDisposable
{
    /// <summary>
    /// A package of the shipped catalogue, which sells it for 1.99 USD, as the test of an order's
    /// price shows.
    /// </summary>
    private const int Package = 101;

    private readonly TestBackend _backend = new();
    private readonly TestPlayer _player;
    /// <summary>
    /// Belongs to the order placed last. The short form of End needs it, so Order has to be called
    /// first.
    /// </summary>
    private string _orderToken = "";

    public ShopTests() => _player = _backend.AddPlayer("abc");

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void The_shipped_catalogue_has_no_mistake_and_comes_in_pages()
    {
        var all = Ids("");
        Assert.NotEmpty(all);
        // The offset counts packages, not pages: the first three and those from the fourth on must
        // together give the whole list in the same order.
        Assert.Equal(all, [.. Ids("?_offset=0&_limit=3"), .. Ids("?_offset=3&_limit=100")]);
        // An offset behind the end gives an empty page, while a negative one is refused.
        Assert.Empty(Ids("?_offset=100&_limit=100"));
        Assert.Equal(400, _player.Get(TestBackend.App + "/packages?_offset=-1").Status);
        Assert.DoesNotContain(_backend.Log, line => line.Contains("isn't sold", StringComparison.Ordinal));
    }

    [Fact]
    public void A_wrong_package_is_left_out_and_named()
    {
        var good = _player.Get(TestBackend.App + "/packages").Data[0]!;
        // The same package twice: the first is sold, and the second is the first mistake because
        // its id is taken.
        var packages = new JsonArray(good.DeepClone(), good.DeepClone());
        foreach (var (member, value) in new (string, JsonNode?)[] {
            ("type", "cheap"), ("items", new JsonArray()), ("vendors", new JsonObject()), ("testGroups", new JsonArray("A")),
            ("id", "x"), ("cycle", "x") })
        {
            // The number comes from the length of the list, which already holds two packages: the
            // first wrong one gets 1002, the next 1003.
            var wrong = good.DeepClone();
            (wrong["id"], wrong["referenceId"]) = (1000L + packages.Count, "wrong " + member); // a namesake would be refused anyway
            // Has to come after the new id, or the case that spoils the id itself would be
            // overwritten.
            wrong[member] = value;
            packages.Add(wrong);
        }
        var forGems = good.DeepClone();
        (forGems["id"], forGems["referenceId"]) = (999L, "for_gems");
        // Here google has a price but the list of "self" is empty, and the package must be
        // refused.
        forGems["vendors"] = JsonNode.Parse("""{"self":{"prices":[]},"google":{"prices":[{"currency":"USD","amount":1}]}}""");
        packages.Add(forGems);

        var catalogue = new Catalogue(packages);
        // Nine packages went in. One is sold, and eight are refused: the namesake, the six with a
        // spoilt member and the one for gems.
        Assert.Single(catalogue.Page(0, 100, 0));
        Assert.Equal(8, catalogue.Mistakes.Count);
        // Mistakes stand in the order of the packages. The namesake has place 0, so place 1 is the
        // one with the unknown type.
        Assert.Equal("Package 1002 isn't sold: its type is unknown", catalogue.Mistakes[1]);
        Assert.StartsWith("Package 999 isn't sold", catalogue.Mistakes[^1], StringComparison.Ordinal);
    }

    /// <summary>A game that runs on into the next turn must know when it begins.</summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 1)]
    public void What_comes_with_the_calendar_has_the_dates_of_the_turn_that_runs_or_comes_next(int secondsAfterItsEnd, int turnsLater)
    {
        var package = _player.Get(TestBackend.App + "/packages").Data[0]!.DeepClone();
        package["cycle"] = LiveRows.Island;
        // The end no longer belongs to a turn. One second before it the package bears the dates of
        // turn 30, and at the end itself those of turn 31.
        var (turn, next) = (LiveCalendar.Ours.Turn(LiveRows.Island, 30), LiveCalendar.Ours.Turn(LiveRows.Island, 30 + turnsLater));
        var sold = new Catalogue([package]).Page(0, 1, turn.End + secondsAfterItsEnd)[0]!;
        Assert.Equal((next.Start, next.End), (sold["startTime"]!.GetValue<long>(), sold["endTime"]!.GetValue<long>()));
    }

    [Fact]
    public void An_order_costs_what_the_catalogue_says_and_ends_once()
    {
        // The price and currency sent here must have no effect: the letter below tells of 1.99
        // USD.
        var order =
            Order(new
            {
                packageId = Package,
                vendorId = "google",
                gateway = "dummy",
                price = 0.01,
                currency = new { code = "EUR", type = "fiat" }
            });
        Assert.False(End(_player, order, "Settled", token: null)); // whoever only has the player's login may not say that they have paid
        Assert.False(End(_player, order, "Settled", "guess"));
        Assert.Empty(Letters(_player));
        Assert.True(End(_player, order, "Settled"));
        Assert.True(End(_player, order, "Settled")); // a game that got no answer says it again
        Assert.False(End(_player, order, "Cancelled"));

        // One letter, although the order was reported as settled twice: the repetition is answered
        // with true but brings nothing more.
        var letter = Assert.Single(Letters(_player));
        Assert.Equal("order_update", letter["type"]!.GetValue<string>());
        var update = letter["message"]!;
        Assert.Equal(
            (order, 1.99m, "USD", "Init", "Settled", Package),
            (update["id"]!.GetValue<int>(), update["price"]!.GetValue<decimal>(), update["currency"]!.GetValue<string>(),
                update["previousStatus"]!.GetValue<string>(), update["status"]!.GetValue<string>(), update["packageId"]!.GetValue<int>()));
    }

    [Fact]
    public void Nobody_ends_the_order_of_another_or_orders_what_is_not_sold()
    {
        var order = Order(new { packageId = Package, vendorId = "google" });
        var other = _backend.AddPlayer("other");
        // The road is the other player's own, but the order isn't found under it. Below, the road
        // is the owner's and the login is not, which is forbidden.
        Assert.Equal(404, _backend.Send("PUT", $"{other.Me}/orders/{order}", other.Token, new { status = "Settled" }).Status);
        Assert.Equal(403, _backend.Send("PUT", $"{_player.Me}/orders/{order}", other.Token, new { status = "Settled" }).Status);
        // Even the owner can't set a status such as "Placed".
        Assert.Equal(400, _backend.Send("PUT", $"{_player.Me}/orders/{order}", _player.Token, new { status = "Placed" }).Status);
        Assert.Equal(404, _backend.Send("POST", _player.Me + "/orders", _player.Token, new { packageId = 7, vendorId = "google" }).Status);
        Assert.Empty(Letters(_player));
    }

    [Theory]
    [InlineData("order_update")]
    [InlineData("SupportMessage")]
    [InlineData("7")]
    [InlineData("GiftMessage")]
    public void No_player_can_write_letters_that_bring_goods(string type)
    {
        var other = _backend.AddPlayer("other");
        var message = new { exp = 100, type, message = new { rwl = new[] { new { t = 2, st = 2, v = 1000 } } } };
        // Tried with the inbox of somebody else and with the sender's own, as neither may take a
        // letter from a player.
        foreach (var to in new[] { _player, other })
            Assert.Equal(403, _backend.Send("POST", to.Me + "/messages", other.Token, message).Status);
        Assert.Empty(Letters(_player));
    }

    [Fact]
    public void Letters_rise_in_their_ids_even_if_the_clock_is_set_back()
    {
        var gift = new SupportGift("sorry", [Goods.Parse("2:2:50")]);
        Assert.False(_backend.Give("7.isle", gift));
        Assert.True(_backend.Give(_player.Id, gift));
        // Goes back 1000 seconds between the first gift and the second, so ids taken from the
        // clock alone would fall.
        _backend.Clock.Advance(-1000);
        _backend.Give(_player.Id, gift);
        _backend.Give(_player.Id, gift);

        var ids = Letters(_player).ConvertAll(letter => letter["mid"]!.GetValue<string>());
        // Sorted as text and without duplicates the list must stay as it is, so the ids rise
        // strictly in ordinal order.
        Assert.Equal(ids.Order(StringComparer.Ordinal).Distinct(), ids);
        // With a positive limit come the letters after the cursor, without the one it names.
        Assert.Equal(ids[1..], Letters(_player, $"?_cursor={ids[0]}&_limit=100").ConvertAll(letter => letter["mid"]!.GetValue<string>()));
        // A negative limit looks back: of three letters, -1 from the last gives the second.
        Assert.Equal(ids[..^1][^1..], Letters(_player, $"?_cursor={ids[^1]}&_limit=-1").ConvertAll(letter => letter["mid"]!.GetValue<string>()));

        // From a cursor behind them all, -2 gives the last two, still in rising order.
        Assert.Equal(ids[1..], Letters(_player, "?_cursor=9999999999&_limit=-2").ConvertAll(letter => letter["mid"]!.GetValue<string>()));

        // Without mids the request succeeds but deletes nothing. With the first and third id it
        // leaves just the second letter.
        Assert.Equal(200, _backend.Send("DELETE", _player.Me + "/messages", _player.Token).Status);
        Assert.Equal(3, Letters(_player).Count);
        _backend.Send("DELETE", $"{_player.Me}/messages?mids={ids[0]},{ids[2]}", _player.Token);
        Assert.Equal(ids[1], Assert.Single(Letters(_player))["mid"]!.GetValue<string>());
    }

    private List<int> Ids(string query) =>
        [.. _player.Get(TestBackend.App + "/packages" + query).Data.AsArray().Select(package => package!["id"]!.GetValue<int>())];

    /// <summary>
    /// Places an order for the player of this class and keeps its token for End. The result is the
    /// order's id.
    /// </summary>
    private int Order(object body)
    {
        var order = _backend.Send("POST", _player.Me + "/orders", _player.Token, body);
        _orderToken = order.Text("token");
        return order.Data["id"]!.GetValue<int>();
    }

    private bool End(TestPlayer player, int order, string status) => End(player, order, status, _orderToken);

    /// <summary>
    /// The result is the answer's own true or false, so a refused token shows as false.
    /// </summary>
    private bool End(TestPlayer player, int order, string status, string? token) =>
        _backend.Send("PUT", $"{player.Me}/orders/{order}?_message=x", player.Token, new { status, token }).Data.GetValue<bool>();

    private static List<JsonNode> Letters(TestPlayer player, string query = "?_cursor=0&_limit=100") =>
        [.. player.Get(player.Me + "/messages" + query).Data.AsArray().Select(letter => letter!)];
}
