/*
 * Follows an order at the market from its dismissal to its replacement. DeleteOrder only marks it:
 * the order stays on the board, and IsDeleting is true, until the wait is over or SkipTimeWithGem
 * ends it. The tests reach this through the manager or the window's question, then let time pass,
 * close the game or set the clock back. Orders are compared by OrderId once the game has been
 * closed.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;

namespace BrindleCove.Game.Tests.Buildings.Trade;

/// <summary>Whom the player doesn't want to serve leaves, and after a while somebody else comes.</summary>
public sealed class SentAwayCustomerTests
{
    /// <summary>The next one may step up while the player still thinks about the price.</summary>
    [Fact]
    public void Nobody_pays_gems_for_a_customer_who_is_there_already()
    {
        const int Price = 3;
        using var trade = new TradeGame();
        trade.Building(TradeGame.Market);
        var (merchants, order, gems) = (trade.Get<IMerchantManager>(), trade.Board.Orders[0], trade.Gems);
        // The same order is tried twice: first while its customer is there, then after the
        // dismissal. With 10 gems, the first try is refused and leaves 10, the second leaves 7 and
        // takes the order off the board.
        foreach (var isAwaited in (bool[])[false, true])
        {
            if (isAwaited) merchants.DeleteOrder(order);
            Assert.Equal(isAwaited, merchants.SkipTimeWithGem(trade.Board, order, Price));
            Assert.Equal((isAwaited ? gems - Price : gems, !isAwaited), (trade.Gems, trade.Board.Orders.Contains(order)));
        }
    }

    [Fact]
    public void Whoever_is_sent_away_makes_room_for_somebody_else_also_while_nobody_plays()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var (gone, places) = (trade.Board.Orders[0], trade.Board.Orders.Count);
        trade.Choose(gone);
        // The player first says no, then yes. Either answer closes the question, but only the
        // second marks the order.
        foreach (var isSentAway in (bool[])[false, true])
        {
            trade.Whole.Tap("DeleteButton");
            trade.Whole.Seconds(1);
            var question = trade.Get<PopupManager>().GetActivePopup<MerchantOrderDeleteConfirmationPopup>()!;
            trade.Whole.Loop.Finger.Tap(UIUtils.GetWorldRectCenter((isSentAway ? question.SendAwayButton : question.KeepButton).Rect()));
            trade.Whole.Seconds(1);
            Assert.Equal((isSentAway, false), (trade.Get<IMerchantManager>().IsDeleting(gone), question.IsAlive()));
        }

        var wait = trade.Get<IMerchantManager>().GetUsualWait();
        trade.Whole.CloseFor(1);
        // One second is shorter than the wait, so the dismissal itself must have outlasted the
        // closing of the game.
        Assert.Contains(gone.OrderId, trade.Board.Orders.Where(trade.Get<IMerchantManager>().IsDeleting).Select(order => order.OrderId));
        trade.Whole.CloseFor(wait * 2);
        trade.Whole.Seconds(1);
        // The number of orders is as at the start, but the old one is missing: it was replaced,
        // not just removed.
        Assert.Equal((places, false), (trade.Board.Orders.Count, trade.Board.Orders.Any(order => order.OrderId == gone.OrderId)));
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void Nobody_reads_that_the_next_customer_takes_days_when_the_clock_is_set_back()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var gone = trade.Board.Orders[0];
        trade.Choose(gone);
        trade.Get<IMerchantManager>().DeleteOrder(gone);
        trade.Whole.Loop.Clock.Start -= TimeSpan.FromDays(2);
        trade.Whole.Seconds(3);
        var window = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!;
        var wait = trade.Get<IMerchantManager>().GetRemainingTime(trade.Board, gone);
        // Counted from the old time, the wait would show about two days, or 172,800 seconds. It
        // may be at most what the manager says, with one second to spare.
        Assert.InRange(window.OrderDetailItem.RemainingDeleteTime.Time.GetDuration().TotalSeconds, 1, wait + 1);
        trade.Whole.Loop.Clock.Skip(wait);
        trade.Whole.Seconds(1);
        Assert.DoesNotContain(gone.OrderId, trade.Board.Orders.Select(order => order.OrderId));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>Their old wishes would read as if they had come back.</summary>
    [Fact]
    public void The_note_of_somebody_who_was_sent_away_leaves_as_it_was()
    {
        using var trade = new TradeGame();
        trade.Get<PopupManager>().Show(new MerchantPopupData(trade.Building(TradeGame.Market)));
        trade.Whole.Seconds(1);
        var gone = trade.Board.Orders[0];
        // The note is kept from before, as it can't be found by its order once that has been
        // replaced.
        var note = trade.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems().Single(note => note.GetOrderModel() == gone);
        trade.Get<IMerchantManager>().DeleteOrder(gone);
        trade.Get<IMerchantManager>().SkipTimeWithGem(trade.Board, gone, 1);
        // Just three frames, so that the note is caught while it is leaving. It must still show
        // the dismissal, not the wishes.
        trade.Whole.Frames(3);
        Assert.Equal((true, false), (note.CanceledOrderInfo.Object.ActiveSelf, note.OrderInfo.Object.ActiveSelf));
        Assert.False(note.ReadyIcon.Object.ActiveSelf);
    }
}
