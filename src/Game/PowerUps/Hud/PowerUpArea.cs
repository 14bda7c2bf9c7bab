using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.PowerUps.Popup;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.PowerUps.Hud;

/// <summary>
/// The player's dynamite: a tap takes one in hand, or leads to the shop when there is none. It can be dragged from here, too. For players
/// who want no offers it comes with the first stick and leaves with the last.
/// </summary>
public sealed class PowerUpArea : HudAreaBaseComponent
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly DynamiteLock _lock = null!;
    [Inject] private readonly DynamiteAtHand _atHand = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    public SceneObject LockedArea { get; set; } = null!; // all are set by the scene
    public Image UnlockedArea { get; set; } = null!;
    public SceneObject PlusSign { get; set; } = null!;
    public VelButton Button { get; set; } = null!;
    public DragOffButton Drag { get; set; } = null!;
    public Label AmountText { get; set; } = null!;
    public SceneObject AmountBadge { get; set; } = null!;

    public override bool Takes(ExchangeData exchange) =>
        exchange.Type == ExchangeType.PowerUp && Dynamites.Kinds.Contains(exchange.SubType);

    protected override bool WantsToBeSeen => !_lock.IsOpen || Count > 0 || _gemOffers.AreOn;

    public override void RefreshView()
    {
        CheckLocks();
        UnlockedArea.Sprite = Pictures.Icon(Dynamites.PictureOf(_atHand.Kind));
        AmountText.Text = Count > 0 ? Count.ToString(CultureInfo.InvariantCulture) : "";
        AmountBadge.SetActive(_lock.IsOpen && Count > 0);
        PlusSign.SetActive(_lock.IsOpen && Count == 0 && _gemOffers.AreOn);
    }

    public void CheckVisiblityLock()
    {
        LockedArea.SetActive(!_lock.IsOpen);
        UnlockedArea.Object.SetActive(_lock.IsOpen);
        HideWhile(!_lock.IsOpen, _configurationManager);
    }

    public void Refresh()
    {
        CheckVisiblityLock();
        RefreshView();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Button.Clicked.Add(() => TakeOne(isDragged: false));
        Drag.Begun.Add(() => TakeOne(isDragged: true));
        Listen<PowerUpPopupClosedSignal>(() => Button.Interactable = true);
        Listen<PowerUpShopPopupClosedSignal>(() => Button.Interactable = true);
    }

    protected override void OnEnable() => StartRoutine(SetUp());

    private int Count => _atHand.Amount;

    private IEnumerator SetUp()
    {
        while (!_popupManager.IsReady() || !_mapLoadManager.IsReady() || !_inventoryManager.IsReady() || !_storyQuestManager.IsReady()
            || !_configurationManager.IsReady()) yield return null;
        Refresh();
        ListenWhileEnabled<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.PowerUp) RefreshView();
        });
        ListenWhileEnabled<GemOffersSwitchedSignal>(RefreshView);
        ListenWhileEnabled<StoryQuestActivatedSignal>(Refresh);
        ListenWhileEnabled<StoryQuestFinishedSignal>(Refresh);
        ListenWhileEnabled<MapLoadingCompletedSignal>(Refresh); // the lock asks for the island, and at the start there is none yet
    }

    private void TakeOne(bool isDragged)
    {
        if (!Button.CanInteract) return; // it is on its way, or the screen is locked, which holds no drag back
        if (!_lock.IsOpen)
        {
            Remark("powerup.hud.unavailable");
            return;
        }

        if (!WantsToBeSeen) return; // it is leaving
        Button.Interactable = false; // until the window has closed
        if (Count < 1) _popupManager.Queue(new PowerUpShopPopupData());
        else _popupManager.Queue(new PowerUpPopupData(_atHand.Kind) { IsInHand = isDragged });
    }
}
