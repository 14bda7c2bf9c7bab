using BrindleCove.Framework.Data;
using static BrindleCove.Game.Economy.Items.GoodsIds;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>
/// The first customers of the home island, in an order that teaches the trade. Whoever wants what a newcomer can't have yet waits for a
/// place; see <see cref="WaitingCustomers"/>.
/// </summary>
internal static class OpeningOrders
{
    /// <summary>Among the faces of the customers.</summary>
    private const string Pella = "1";

    private sealed record Order(int Coins, int Experience, params (int Item, int Amount)[] Wanted)
    {
        /// <summary>None: anybody.</summary>
        public string? Customer { get; init; }
    }

    private static readonly Order First = new(23, 12, (Wheat, 2));

    /// <summary>On purpose they pay no more than <see cref="First"/>, though they want more.</summary>
    private static readonly Order FirstOfOtherOpenings = new(23, 12, (Wheat, 4), (Egg, 3));

    private static readonly Order OfStory = new(45, 18, (Egg, 2)) { Customer = Pella }; // it speaks of her eggs

    private static readonly Order[] Others =
    [
        OfStory,
        new(36, 16, (Wood, 4), (Stone, 2)),
        new(42, 19, (Corn, 6)),
        new(48, 24, (Egg, 1), (Carrot, 4)),
        new(46, 17, (Wheat, 4)), // wheat was worth as much to the first customer
        new(86, 32, (Egg, 1), (Milk, 1), (Wood, 6)),
        new(83, 44, (Wheat, 5), (Stone, 4)), // wheat is worth as much to all who come later, too
        new(87, 34, (Milk, 2)),
        new(79, 36, (Plank, 4), (Clay, 3)),
        new(66, 31, (Carrot, 3), (Beet, 5), (Corn, 3)),
        new(102, 44, (Tomato, 5), (Egg, 3)),
        new(94, 40, (Milk, 2), (Clay, 2)),
    ];

    /// <summary>Eggs for Pella. Among those who pay energy, her number is somebody else's.</summary>
    public static bool IsOfStory(MerchantOrderModel order) =>
        order is { OrderType: MerchantOrderType.Normal, CharacterName: Pella, OnlyGoods: Egg };

    public static IEnumerable<MerchantOrderModel> Create(bool isDefaultTutorial, Func<string> drawCustomer) =>
        Others.Prepend(isDefaultTutorial ? First : FirstOfOtherOpenings).Select(order => Write(order, order.Customer ?? drawCustomer()));

    /// <summary>In older saves she may have been served before the story spoke of her.</summary>
    public static MerchantOrderModel CreateOfStory() => Write(OfStory, Pella);

    private static MerchantOrderModel Write(Order order, string name) => new(Guid.NewGuid().ToString(), name, MerchantOrderType.Normal)
    {
        Requirements = [.. order.Wanted.Select(wanted => new ExchangeData(ExchangeType.ResourceItem, wanted.Item, wanted.Amount))],
        Rewards = [new(ExchangeType.Score, ScoreType.Coin, order.Coins), new(ExchangeType.Score, ScoreType.Experience, order.Experience)],
    };
}
