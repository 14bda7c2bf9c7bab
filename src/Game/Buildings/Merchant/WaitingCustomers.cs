using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>
/// Nobody asks for milk before there is a goat: whoever wants what the player can have by now steps in front of the others. Whom the
/// story speaks of comes when it does.
/// </summary>
internal sealed class WaitingCustomers
{
    [Inject] private readonly MerchantOrderDrawing _drawing = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    /// <summary>For the places of the board that have become free. Whoever has a place that it no longer has waits for another.</summary>
    /// <returns>How many places are taken then. For the others nobody waits who could be served.</returns>
    public int CallForward(MerchantModel merchant, int places)
    {
        foreach (var order in merchant.Orders.Where(order => order.SortOrder > places)) order.SortOrder = 0;
        var place = merchant.Orders.Count(order => order.SortOrder != 0);
        for (; place < places; place++)
        {
            if (merchant.Orders.Skip(place).FirstOrDefault(CanBeServed) is not { } next) break;
            merchant.MoveOrder(next, place);
        }

        return place;
    }

    /// <summary>
    /// Whoever the story speaks of is there, and doesn't wait for a place: the last customer whom the player sees lets her in.
    /// </summary>
    /// <param name="places">Those that the player sees. None if a film covers the only one.</param>
    public void LetStoryIn(MerchantModel merchant, int places)
    {
        if (!_storyQuestManager.IsActive(EggOrders.ForPella)) return;
        if (!merchant.Orders.Any(OpeningOrders.IsOfStory)) merchant.AddOrder(OpeningOrders.CreateOfStory());
        if (places > 0 && merchant.Orders.Skip(places).FirstOrDefault(OpeningOrders.IsOfStory) is { } awaited)
        {
            var last = merchant.Orders[places - 1];
            (awaited.SortOrder, last.SortOrder) = (last.SortOrder, 0);
            merchant.MoveOrder(awaited, places - 1);
        }

        merchant.SetSortOrders(places);
    }

    /// <summary>After a new version the goods that somebody wants may be gone.</summary>
    /// <returns>Somebody has left.</returns>
    public bool SendHome(MerchantModel merchant)
    {
        var lost = merchant.Orders.Where(order => order.Requirements.Exists(wanted =>
            wanted.Type == ExchangeType.ResourceItem && _resourceItemManager.FindResourceItemInfo(wanted.SubType) == null)).ToList();
        lost.ForEach(merchant.DeleteOrder);
        return lost.Count > 0;
    }

    /// <summary>Nor does Pella come before the story speaks of her: by then she would have had her eggs.</summary>
    private bool CanBeServed(MerchantOrderModel order) =>
        order.Requirements.TrueForAll(wanted =>
            wanted.Type != ExchangeType.ResourceItem || _drawing.CanBeHad(wanted.SubType, wanted.Value));
}
