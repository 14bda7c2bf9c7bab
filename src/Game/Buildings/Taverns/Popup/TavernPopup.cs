using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>The kitchen: open, with its guests and their orders, or closed until the dishes are done.</summary>
public sealed class TavernPopup : LockablePopup<TavernPopupData>
{
    private const string POPUP_CLOSING_LOCK_NAME = "PopupClosing";

    /// <summary>Whoever clicks sooner means what lay there before the kitchen opened or closed.</summary>
    private const float SecondsToNotice = 0.5f;

    internal static readonly Vector2 OpenSize = new(1560, 880);
    private static readonly Vector2 ClosedSize = new(1000, 800);

    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private bool _isOpen;

    // Set by the template.
    public TavernOpenStateView OpenStateView { get; set; } = null!;
    public TavernClosedStateView ClosedStateView { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public StaffButton ResetButton { get; set; } = null!;

    /// <summary>Takes all clicks, also where only the open kitchen reaches.</summary>
    public Image Shield { get; set; } = null!;

    public override void PlayPopupOpenSound() => SoundManager.PlaySoundIfExists("tavernOpen");

    public override void OnClose()
    {
        base.OnClose();
        if (!_isOpen) return;
        OpenStateView.OrdersArea.OrderInteractionLockBin.Add(POPUP_CLOSING_LOCK_NAME);
        OpenStateView.RewardTrackItem.Bar.HandOverRest();
        _signalBus.Fire(new TavernPopupClosedSignal());
        Data.Callback?.Invoke();
    }

    /// <summary>Shows what the tavern is by now.</summary>
    public void Refresh()
    {
        if (IsClosing || _tavernManager.GetTavernModel(Tavern.MapIndex, Tavern.Id!) is not { } tavern) return;
        var isTavernOpen = tavern.State == TavernState.Opened;
        this.Rect().SetSize(isTavernOpen ? OpenSize : ClosedSize);
        InfoButton.Object.SetActive(isTavernOpen);
        OpenStateView.Object.SetActive(isTavernOpen);
        ClosedStateView.Object.SetActive(!isTavernOpen);
        if (isTavernOpen) OpenStateView.Activate();
        else ClosedStateView.Activate();
    }

    protected override void OnStart()
    {
        _tavernManager.CheckInitial(Tavern.MapIndex, Tavern.Id!, Tavern.ItemSubType);
        _isOpen = true;
        InfoButton.Clicked.Add(() => PopupManager.Show<TavernInfoPopup>());
        ResetButton.Init(() =>
        {
            _tavernManager.RenewOrders(Tavern);
            RequestHide();
        });
        OpenStateView.Init(this, Tavern);
        ClosedStateView.Init(Tavern);
        Listen<TavernOpenedSignal>(_ =>
        {
            OpenStateView.OrdersArea.PutNearestFirst();
            Follow();
        });
        Listen<TavernUpTimeEndedWithTimeSignal>(_ => Follow());
        Refresh();
        _signalBus.Fire(new TavernPopupShownSignal());
    }

    /// <summary>The kitchen may have opened or closed, by itself or at a click: another one may be on its way.</summary>
    internal void Follow()
    {
        var wasOpen = OpenStateView.Object.ActiveSelf;
        Refresh();
        if (OpenStateView.Object.ActiveSelf == wasOpen) return;
        Shield.Object.SetActive(true);
        Tween.Delay(SecondsToNotice, () => Shield.Object.SetActive(false)).On(Shield);
    }

    private MapItemDefinition Tavern => Data.MapItemDefinition;
}

/// <summary>How a tavern works, in three steps.</summary>
public sealed class TavernInfoPopup : BrcBasePopup
{
    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart() => AcceptButton!.Clicked.Add(OnOutsideClick);
}

/// <param name="mapItemDefinition">The tavern.</param>
public sealed class TavernPopupData(MapItemDefinition mapItemDefinition) : PopupData(nameof(TavernPopup))
{
    public MapItemDefinition MapItemDefinition { get; } = mapItemDefinition;
}
