/*
 * Runs the letter sync from the moment the main scene is ready until this component is disabled,
 * and queues a popup for each support letter. Greet takes those already in the box, and the
 * MessageArrived event brings later ones. Both go through Show.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Company.Letters;

/// <summary>Letters come while the player is on an island. Those from support are shown by themselves, in a quiet moment.</summary>
public sealed class MessageDelivery : Component, IGreeting
{
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly PaymentRecords _paymentRecords = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public GreetingOrder Order => GreetingOrder.Notice;

    public void Greet()
    {
        CheckSupportMessages();
        _messageManager.MessageArrived += Show;
    }

    protected override void OnCreate() => Listen<MainSceneReadySignal>(_messageManager.StartMessageSync);

    protected override void OnDisable()
    {
        _messageManager.StopMessageSync();
        // Does nothing if Greet never ran, as removing an absent handler is harmless.
        _messageManager.MessageArrived -= Show;
    }

    private void CheckSupportMessages() => Show(_messageManager.GetMessages(WispMessageType.SupportMessage));

    private void Show(IReadOnlyList<WispMessageInfo> letters)
    {
        // The event hands over new letters of all types, so they are filtered here.
        foreach (var letter in letters.Where(letter => letter.MessageType == WispMessageType.SupportMessage))
        {
            // A letter already recorded as delivered is removed, not shown again. Without the
            // immediate check, the backend hears of it at a later sync.
            if (_paymentRecords.IsDelivered(letter.MessageId)) _messageManager.RemoveMessage(letter, immediateCheck: false);
            else _popupManager.Queue(new SupportPopupData(letter) { ComesUnasked = true });
        }
    }
}
