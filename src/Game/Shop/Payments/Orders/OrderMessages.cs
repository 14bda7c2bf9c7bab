using BrindleCove.Framework.Backend.Services.PaymentService;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Shop.Payments.Orders;

/// <summary>
/// Letters about orders. Those of our backend say that one is settled; another's may bring goods that the people who help players have
/// placed.
/// </summary>
public sealed class OrderMessages : IDisposable
{
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly PackageCatalogue _catalogue = null!;
    [Inject] private readonly PaymentRecords _records = null!;
    [Inject] private readonly OrderBook _orderBook = null!;

    private StoreSales? _sales;

    /// <summary>Reads what is there and what will come.</summary>
    public void Listen(StoreSales sales)
    {
        _sales = sales;
        _messageManager.MessageArrived += Read;
        CheckOldMessages();
    }

    public void Dispose() => _messageManager.MessageArrived -= Read;

    private void CheckOldMessages() => Read(_messageManager.GetMessages(WispMessageType.OrderUpdateMessage));

    private void Read(IReadOnlyList<WispMessageInfo> messages)
    {
        foreach (var message in messages.Where(message => message.MessageType == WispMessageType.OrderUpdateMessage))
        {
            message.State = MessageState.Read;
            if (message.Message is WispOrderUpdateMessage update && Handle(message, update))
                _messageManager.RemoveMessage(message, immediateCheck: false);
        }
    }

    /// <summary>
    /// False: it is looked at again at the next start. So is a letter about an order that the save doesn't know, on purpose: an older copy
    /// of the save, which still has the order, may come back.
    /// </summary>
    private bool Handle(WispMessageInfo message, WispOrderUpdateMessage update)
    {
        var isFromSupport = update.Status == nameof(OrderStatus.Placed)
            && update.PreviousStatus is not (nameof(OrderStatus.Init) or nameof(OrderStatus.Processing));
        if (isFromSupport)
        {
            if (!IsGiven(message, update)) return false;
            _sales!.Settle(update.OrderId, "Settling order by support message");
        }
        else
        {
            // What an order brings comes when the store says so. That it was paid, the backend knows only from the game itself.
            var mayBring = update.Status is nameof(OrderStatus.Init) or nameof(OrderStatus.Processing)
                or nameof(OrderStatus.Placed) or nameof(OrderStatus.Settled);
            if (!_orderBook.TryGetOrderInfo(update.OrderId, out var order)
                || (mayBring && order.OrderStatus != (int)LocalOrderStatus.Settled)) return false;
        }
        _orderBook.DeleteLocalOrderInfo(update.OrderId);
        return true;
    }

    private bool IsGiven(WispMessageInfo message, WispOrderUpdateMessage update) =>
        _records.IsDelivered(message.MessageId)
        || (_catalogue.GetPackageByPackageId(update.PackageId) is { } package
            && _sales!.GivePackageItems(update.OrderId, package, update.Price, update.Currency, message.MessageId));
}
