using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Expeditions.Chart;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <param name="from">The island that is left for good.</param>
/// <param name="to">Where the ship goes.</param>
/// <param name="onLeave">They are ready.</param>
public sealed class LastGoodbyePopupData(string from, string to, Action onLeave) : PopupData(nameof(LastGoodbyePopup))
{
    public string From => from;
    public string To => to;
    public Action OnLeave => onLeave;
}

/// <summary>The player isn't ready yet.</summary>
public sealed record GoodbyePutOffSignal;

/// <summary>
/// Sail at once, or have another look round? It waits for an answer: whoever clicks beside it would fell a palm with their next click, and
/// have no energy left for the sail.
/// </summary>
public sealed class LastGoodbyePopup : GamePopup<LastGoodbyePopupData>
{
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private bool _isLeaving;

    public CrossingParts Crossing { get; set; } = null!; // all are set by the template
    public Button StayButton { get; set; } = null!;
    public Button LeaveButton { get; set; } = null!;

    public override void OnClose()
    {
        base.OnClose();
        if (!_isLeaving) _signalBus.Fire<GoodbyePutOffSignal>();
    }

    protected override void OnStart()
    {
        Crossing.From.Show(_iconManager.GetExpeditionIcon(Data.From), IslandLook.Here);
        Crossing.To.Show(_iconManager.GetExpeditionIcon(Data.To), IslandLook.New);
        Crossing.ShowShip(true);
        StayButton.Clicked.Add(() => PopupManager.Hide(this));
        LeaveButton.Clicked.Add(() =>
        {
            if (IsClosing) return;
            _isLeaving = true;
            PopupManager.Hide(this);
            Data.OnLeave();
        });
        AcceptButton = LeaveButton;
    }
}
