/*
 * Plays the backend to a running game and sends it letters that tell of a changed order. Send lays
 * a letter into _letters, and Watch, which TestGame calls for the game's requests, answers every
 * later GET for messages with it, also after Kill. Watch also notes each PUT on an order, so that
 * a test can see what the game reported as ended. The tests then compare the gems with _before and
 * look at which orders are still open.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Services.PaymentService;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Letters that tell of the player's orders.</summary>
public sealed class OrderLetterTests : IDisposable
{
    private const int Pack = 50;

    /// <summary>
    /// The field initializers have run before Start hands Watch over, so a request that comes
    /// during the start finds an empty _settled and no letter.
    /// </summary>
    private readonly TestGame _game;
    private readonly int _before;
    /// <summary>
    /// Holds one unescaped address per PUT, so Assert.Single on it also proves that the game
    /// reported only once.
    /// </summary>
    private readonly List<string> _settled = [];
    /// <summary>
    /// Null until the first Send, and until then Watch has no letter to give. Nothing clears it
    /// later, which is how the same letter comes again after a restart.
    /// </summary>
    private JsonNode? _letters;

    /// <summary>What the backend was last told of an order.</summary>
    private byte[]? _lastEnd;

    public OrderLetterTests()
    {
        _game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", Watch));
        _game.RunUntil(() => _game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        _before = Gems;
    }

    private int Gems => _game.Count(ExchangeType.Score, ScoreType.Gem);
    private Game.Shop.Payments.Package Gems50 => _game.Get<IPaymentManager>().GetPackage("gems_50")!;
    /// <summary>
    /// Read from the payment data at each use, so it shows the orders as they are now. An order
    /// that is needed after it has ended must be kept in a variable first.
    /// </summary>
    private Dictionary<string, WispPaymentWaitingOrderData> OpenOrders =>
        _game.Get<DataManager>().GetData<WispPaymentData>(WispDataConstants.WISPDATA_KEYWORD_PAYMENT)!.PaymentWaitingOrders;

    public void Dispose() => _game.Dispose();

    /// <summary>Whoever has the player's token can end their orders as they like.</summary>
    [Theory]
    [InlineData(OrderStatus.Settled)]
    [InlineData(OrderStatus.Processing)]
    [InlineData(OrderStatus.Placed)]
    public void A_letter_neither_brings_goods_nor_ends_an_order_that_may_bring_some(OrderStatus status)
    {
        _game.Get<IPaymentManager>().BuyPackage(Gems50);
        _game.RunUntil(() => _game.IsShown(nameof(ToyStorePopup)));
        _game.Seconds(1);
        Send(OpenOrders.Values.Single().OrderId, OrderStatus.Init, status);
        // Shows that the letter has arrived. Without this, a gain of zero could just mean that
        // nobody had read it.
        Assert.Single(_game.Get<IMessageManager>().GetMessages(WispMessageType.OrderUpdateMessage));
        Assert.Equal(0, Gems - _before);

        // The purchase goes on to its end. Had the letter ended the order, these gems would be
        // missing, and had it brought goods, there would be more than 50.
        _game.TapIn(nameof(ToyStorePopup), "BuyButton");
        _game.RunUntil(() => _game.IsShown(nameof(PaymentSuccessPopup)));
        _game.CloseFor(5);
        _game.Seconds(20);
        Assert.Equal((Pack, 0), (Gems - _before, OpenOrders.Count));
    }

    /// <summary>The backend goes on sending the letter, as if it had never heard that it was read.</summary>
    [Fact]
    public void What_support_has_placed_for_the_player_comes_once()
    {
        // Nothing was bought in this test, so the letter's packageId is what tells the game which
        // goods to give.
        Send(orderId: 4711, OrderStatus.Failed, OrderStatus.Placed);
        Assert.Equal(Pack, Gems - _before);
        Assert.Contains("/orders/4711?_message=Settling order by support message", Assert.Single(_settled));
        // Both restarts get the same letter with the same mid. The gain must stay at 50 and not
        // grow to 100 and 150.
        for (var start = 0; start < 2; start++)
        {
            _game.Kill();
            _game.Seconds(20);
            Assert.Equal(Pack, Gems - _before);
        }
    }

    /// <summary>A game that ends now has never had them, and the letter brings them once more.</summary>
    [Fact]
    public void What_support_has_placed_counts_as_settled_only_once_it_is_saved()
    {
        _game.StopSaving();
        Send(orderId: 4711, OrderStatus.Failed, OrderStatus.Placed);
        // The gems are there, but no PUT may go out while they are unsaved. After Kill they are
        // gone, the letter brings them again, and the gain is 50 once more, now with one PUT.
        Assert.Equal((Pack, 0), (Gems - _before, _settled.Count));
        _game.Kill();
        _game.Seconds(20);
        Assert.Equal(Pack, Gems - _before);
        Assert.Contains("/orders/4711?", Assert.Single(_settled), StringComparison.Ordinal);
    }

    /// <summary>The game hadn't heard any more that this order had failed, so the save still has it.</summary>
    [Fact]
    public void An_order_that_support_has_placed_is_settled_with_its_token()
    {
        _game.Get<IPaymentManager>().BuyPackage(Gems50);
        _game.RunUntil(() => _game.IsShown(nameof(ToyStorePopup)));
        // Taken before the letter comes, because the order is no longer among OpenOrders
        // afterwards and its token is still to be compared.
        var order = OpenOrders.Values.Single();
        Send(order.OrderId, OrderStatus.Failed, OrderStatus.Placed);
        Assert.Equal((Pack, 0), (Gems - _before, OpenOrders.Count));
        Assert.Equal(order.OrderToken, JsonNode.Parse(_lastEnd!)!["token"]?.GetValue<string>());
    }

    private void Send(int orderId, OrderStatus from, OrderStatus to)
    {
        _letters = new JsonArray(new JsonObject
        {
            ["mid"] = "2000000000.001",
            ["type"] = "order_update",
            ["message"] = new JsonObject
            {
                ["id"] = orderId,
                ["previousStatus"] = from.ToString(),
                ["status"] = to.ToString(),
                ["price"] = 1.99,
                ["currency"] = "USD",
                ["packageId"] = Gems50.Id,
            },
        });
        // The letter must be in place before the game asks for messages. The two seconds let it
        // fetch and handle the letter before the test looks.
        _game.Get<IMessageManager>().CheckMessages();
        _game.Seconds(2);
    }

    private HttpAnswer? Watch(HttpRequest request)
    {
        if (request.Method == "PUT" && request.Url.Contains("/orders/", StringComparison.Ordinal))
        {
            _settled.Add(Uri.UnescapeDataString(request.Url));
            _lastEnd = request.Body;
        }

        // A PUT is only noted and gets null like other requests. Only a GET for messages is
        // answered here, and only once there is a letter.
        return _letters != null && request.Method == "GET" && request.Url.Contains("/messages", StringComparison.Ordinal)
            ? GatewayAnswer.With(_letters)
            : null;
    }
}
