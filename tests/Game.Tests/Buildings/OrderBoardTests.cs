/*
 * Checks that the board beside the stall has a note for each customer and one for the film, as far
 * as its places go, while customers come and go.
 */
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.OnMap;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class OrderBoardTests
{
    /// <summary>Besides the customers a film has a note.</summary>
    [Fact]
    public void The_board_beside_the_stall_shows_who_is_there()
    {
        using var trade = new TradeGame();
        var (market, merchants) = (trade.Building(TradeGame.Market), trade.Get<IMerchantManager>());
        var board = trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(market.Rect.Position)!
            .GetMapItemBehaviour<OrderBoardBehaviour>()!;
        int CountNotes() => board.BoardItemList.Count(note => note.Object.ActiveSelf);
        var places = merchants.GetMaxOrderCount();
        Assert.Equal(places, CountNotes());

        // With the film there is one more than the board has places for. Three customers fewer
        // leave places - 3 and the film, thus places - 2 notes. ToList picks the three before the
        // first is deleted.
        foreach (var order in trade.Board.Orders.Take(3).ToList()) merchants.DeleteOrder(order);
        Assert.Equal(places - 2, CountNotes()); // whoever stood behind the film comes into sight
        merchants.SkipTimeWithGem(trade.Board, trade.Board.Orders[0], 0);
        Assert.Equal(places - 1, CountNotes());
        merchants.DeleteAd();
        Assert.Equal(places - 2, CountNotes());
        Assert.Empty(trade.Whole.Errors);
    }
}
