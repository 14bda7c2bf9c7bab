using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Features;
using BrindleCove.Game.Moments;

namespace BrindleCove.Game.Messages;

/// <summary>Letters come while the player is on an island. Those from support are shown to him first thing.</summary>
public sealed class MessageDelivery : Component, IGreeting
{
    private const int SupportPriority = 100;

    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public GreetingOrder Order => GreetingOrder.Notice;

    public void Greet()
    {
        foreach (var message in _messageManager.GetSupportMessages())
            _popupManager.Queue(new PopupData("SupportPopup", "SupportPopup", SupportPriority, null, [message]));
    }

    protected override void OnCreate() => Listen<MainSceneReadySignal>(_messageManager.StartMessageSync);
    protected override void OnDisable() => _messageManager.StopMessageSync();
}
