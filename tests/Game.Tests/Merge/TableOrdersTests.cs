/*
 * Checks the orders beside the merge table: how slips move up, what a click on one shows, when
 * things are taken, what is paid and how orders sway the trunk. The tests take the active orders
 * from MergeOrderManager, make the wanted things with TileGenerateManager and hand them in, by key
 * or by TryHandIn. Orders are known by their index, and GetMergeOrderInfo turns that into the
 * order whose requirements and rewards are read.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Tests.Merge;

/// <summary>The customers who wait beside the table.</summary>
public sealed class TableOrdersTests
{
    /// <summary>
    /// Serves as the count of completed orders and as the index of the first active one. So 16, 17
    /// and 18 wait at first, and 18, 19 and 20 after two were served.
    /// </summary>
    private const int Done = 16;

    /// <summary>On the line is room for three slips.</summary>
    [Fact]
    public void Who_comes_next_waits_until_somebody_who_was_served_has_left()
    {
        using var game = TableGame.Open();
        var orders = game.Get<MergeOrderManager>();
        orders.LoadTotalCompletedOrderCount(Done);
        orders.LoadActiveOrders([Done, Done + 1, Done + 2]);
        // The table is left and opened again after the orders were put in, so the slips below
        // belong to a newly loaded scene.
        game.Press(Key.Escape);
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        game.Seconds(1);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(2);
        foreach (var order in orders.GetActiveOrders().Take(2))
            foreach (var (thing, count) in orders.GetRequirements(orders.GetMergeOrderInfo(order)))
                for (var i = 0; i < count; i++) TileGenerateManager.Instance.GenerateTile(thing);
        game.Seconds(1);
        // Taken while three slips hang at rest, this is the lowest place that a slip may have
        // later on.
        var lowest = Slips().Min(PlaceOf);

        game.Press(Key.Enter);
        // The second order is handed in shortly after the first, and the list of active orders has
        // to be up to date at once, before the slips have finished moving.
        game.Seconds(0.7f);
        game.Press(Key.Enter);
        Assert.Equal([Done + 2, Done + 3, Done + 4], orders.GetActiveOrders());
        // Every frame is looked at, because a fourth slip below the others might be there only for
        // a moment.
        for (var frames = 0; frames < 240; frames++)
        {
            game.Frames(1);
            Assert.InRange(Slips().Min(PlaceOf), lowest - 50, 0); // each swings a little as it comes
        }

        // From top to bottom the slips must match the active orders, which also proves that the
        // served ones are gone.
        Assert.Equal(orders.GetActiveOrders(), Slips().OrderByDescending(PlaceOf).Select(slip => slip.OrderIndex));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_clicks_on_an_order_sees_what_is_missing()
    {
        using var game = TableGame.Open();
        var order = Scenes.First<MergeOrderItem>()!;
        var lens = new List<MergeOrderRequirement>();
        order.Object.GetAll(lens, below: true);
        Assert.Contains(lens, thing => thing.Lens.Object.ActiveSelf);
        order.PaperButton.OnSubmit();
        game.Seconds(0.1f);
        // The things pulse: their scale differs shortly after the click and has to be exactly one
        // again two seconds later.
        Assert.Contains(lens, thing => thing.Transform.LocalScale != Vector3.One);
        game.Seconds(2);
        Assert.All(lens, thing => Assert.Equal(Vector3.One, thing.Transform.LocalScale));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_wants_two_things_takes_none_before_both_are_there()
    {
        using var game = TableGame.Open();
        var orders = game.Get<MergeOrderManager>();
        var order = orders.GetMergeOrderInfo(orders.GetActiveOrders()[0]);
        var (thing, count) = Assert.Single(orders.GetRequirements(order));
        // The loop below relies on this start: nothing on the board and one requirement of two. It
        // tries with none and makes the first, then tries with one and makes the second.
        Assert.Equal((0, 2), (TileRemoveManager.Instance.GetItemCountOnBoard(thing), count));
        for (var i = 1; i <= count; i++)
        {
            Assert.Null(orders.TryHandIn(order));
            TileGenerateManager.Instance.GenerateTile(thing);
            game.Seconds(1);
            Assert.Equal(i, TileRemoveManager.Instance.GetItemCountOnBoard(thing));
        }

        Assert.Equal(count, orders.TryHandIn(order)?.Count);
        Assert.Empty(game.Errors);
    }

    /// <summary>By then the things are gone, and so is the customer.</summary>
    [Fact]
    public void What_a_customer_pays_comes_later_if_somebody_fails_at_counting_it()
    {
        using var game = TableGame.Open();
        var orders = game.Get<MergeOrderManager>();
        var order = orders.GetMergeOrderInfo(orders.GetActiveOrders()[0]);
        foreach (var (thing, count) in orders.GetRequirements(order))
            for (var i = 0; i < count; i++) TileGenerateManager.Instance.GenerateTile(thing);
        game.Seconds(1);
        // Both are read before the order is handed in, as the coins must later have grown by
        // exactly this reward.
        var (held, pay) = (Coins(), order.Rewards.Single(reward => reward.Type == ExchangeType.Score).Value);
        // The exception strikes whenever the inventory reports a change, and handing in still has
        // to succeed.
        game.Get<SignalBus>().Subscribe<InventoryUpdatedSignal>(() => throw new InvalidOperationException("They have a fault"));
        Assert.NotNull(orders.TryHandIn(order));
        game.CloseFor(10);
        Assert.Equal(held + pay, Coins());

        int Coins() => game.Count(ExchangeType.Score, ScoreType.Coin);
    }

    [Fact]
    public void What_a_customer_waits_for_comes_out_of_the_trunk_more_often()
    {
        using var game = TableGame.Open();
        var (orders, definitions) = (game.Get<MergeOrderManager>(), TileDefinitionManager.Instance);
        var trunk = GatewayService.Instance.GetModule<IMergeGeneratorGateway>()!;
        var wanted = ChainOf(orders.GetRequirements(orders.GetMergeOrderInfo(orders.GetActiveOrders()[0]))[0].DefinitionId);
        // Drawn before the orders are replaced, since the second draw has to happen without the
        // wish for this chain.
        var whileWanted = Draw();
        // Looks among the first twenty orders for one that asks for nothing of the wanted chain,
        // and throws if there is none.
        var other = Enumerable.Range(0, 20).First(order =>
            orders.GetRequirements(orders.GetMergeOrderInfo(order)).TrueForAll(ask => ChainOf(ask.DefinitionId) != wanted));
        orders.LoadActiveOrders([other]);
        // If 200 of 1000 draws hit the chain without the wish, at least 300 must have hit it with
        // the wish. The upper bound is just the number of draws.
        Assert.InRange(whileWanted, 1.5 * Draw(), 1000);

        int Draw() => Enumerable.Range(0, 1000).Count(_ => ChainOf(trunk.TryGetGeneratedItemKey(0)) == wanted);
        object? ChainOf(int thing) => definitions.GetRecipeForTileDefinition(thing);
    }

    private static IEnumerable<MergeOrderItem> Slips() => Scenes.All<MergeOrderItem>();
    private static float PlaceOf(MergeOrderItem slip) => slip.Rect().AnchoredPosition.Y;
}
