using BrindleCove.Framework.Backend.Services.PaymentService;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>Letters about orders: most say that one is over, some bring goods that the people who help players have placed.</summary>
public sealed class OrderMessages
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
        Read(_messageManager.GetMessages(WispMessageType.OrderUpdateMessage));
    }

    private void Read(IReadOnlyList<WispMessageInfo> messages)
    {
        foreach (var message in messages.Where(message => message.MessageType == WispMessageType.OrderUpdateMessage))
        {
            message.State = MessageState.Read;
            if (message.Message is WispOrderUpdateMessage update && _catalogue.GetPackageByPackageId(update.PackageId) is { } package
                && Handle(message, update, package)) _messageManager.RemoveMessage(message, immediateCheck: false);
        }
    }

    /// <summary>False: it is looked at again at the next start.</summary>
    private bool Handle(WispMessageInfo message, WispOrderUpdateMessage update, Package package)
    {
        var isPaid = update.Status is nameof(OrderStatus.Placed) or nameof(OrderStatus.Settled);
        var isFromSupport = update.Status == nameof(OrderStatus.Placed)
            && update.PreviousStatus is not (nameof(OrderStatus.Init) or nameof(OrderStatus.Processing));
        var order = _orderBook.GetOrderInfo(package, update.OrderId);
        if (order == null && !isFromSupport) return false;

        // An order that ended without payment brings nothing, and one that was settled has brought everything.
        var isDue = isFromSupport || (isPaid && order!.OrderStatus != (int)LocalOrderStatus.Settled);
        if (isDue && !isFromSupport && _sales!.IsWaitingAtStore(package)) return false; // the store brings it
        if (isDue && !_records.IsDelivered(message.MessageId)
            && !_sales!.GivePackageItems(update.OrderId, package, update.Price, update.Currency, message.MessageId)) return false;
        _orderBook.DeleteLocalOrderInfo(update.OrderId);
        return true;
    }
}
