using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Storage.Popup;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>
/// Leads to the storage and says how full it is. Its bar comes out when that changes: for gains when they have flown here, for
/// losses at once. When there is hardly any room left it stays.
/// </summary>
public sealed class InventoryArea : HudAreaBaseComponent
{
    private const float SET_LIMIT_AREA_FALSE_WAIT_DURATION = 2;
    private const float StaysOpenFrom = 0.9f;
    private const ResourceItemCategory UsualCategory = ResourceItemCategory.Farm;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IInventoryCapacityController _capacityController = null!;

    private ResourceItemCategory _initialCategory = UsualCategory;
    private Routine? _capacityRoutine;
    private bool _isFilledCapacityUpdated;

    public Button Button = null!; // all of these are set by the scene
    public SceneObject CapacityArea = null!;
    public InventoryLimitSliderController LimitSliderController = null!;
    public ArrivedGood ArrivedGood = null!;

    public override bool IsCounter => true;
    public override bool HasNews => CapacityArea.ActiveSelf;

    /// <summary>Also what has a button of its own, while that isn't there.</summary>
    public override bool Takes(ExchangeData exchange) => exchange.Type == ExchangeType.ResourceItem
        || exchange is { Type: ExchangeType.Score, SubType: ScoreType.SlotToken or ScoreType.MergeEnergy };

    public override void RefreshView() { }

    public override void TellFlying(ExchangeData thing)
    {
        if (thing.Type == ExchangeType.ResourceItem) ArrivedGood.Tell(thing);
    }

    public void SetInitialCategory(ResourceItemCategory category) => _initialCategory = category;
    public void ResetInitialCategory() => _initialCategory = UsualCategory;

    public void OpenStorage() => _popupManager.QueueOnce(new InventoryPopupData(_initialCategory));

    public bool LimitBarStaysOpen() => (double)_capacityController.FilledCapacity / _capacityController.Capacity >= StaysOpenFrom;

    protected override void OnEnable()
    {
        CapacityArea.SetActive(false);
        StartRoutine(Activate());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _capacityRoutine = null;
        Button.Clicked.RemoveAll();
    }

    protected override void OnAnimateHide()
    {
        LimitSliderController.Refresh(_capacityController.FilledCapacity, _capacityController.Capacity);
        if (LimitBarStaysOpen()) ShowBar(); // nobody will see what is still on its way arrive
    }

    protected override void OnAnimateTweenReach()
    {
        if (!Enabled || !_isFilledCapacityUpdated) return;
        ShowBar();
        LimitSliderController.PlayTweens();
        _isFilledCapacityUpdated = false;
    }

    private IEnumerator Activate()
    {
        while (!_popupManager.IsReady() || !_capacityController.IsReady()) yield return null;
        Button.Clicked.Replace(OpenStorage);
        LimitSliderController.Init(
            _capacityController.FilledCapacity, _capacityController.Capacity, autoPlay: false, animate: true, OnFilledCapacityUpdated,
            OnCapacityUpdated);
        CapacityArea.SetActive(LimitBarStaysOpen());
    }

    private void OnFilledCapacityUpdated(InventoryFilledCapacityUpdatedSignal signal)
    {
        _isFilledCapacityUpdated = true;
        SpeakUp();
        if (signal.NewFilledCapacity >= signal.OldFilledCapacity)
        {
            // The goods are still on their way; but where this counter is hidden, nobody will see them arrive.
            if (!IsShown() && LimitBarStaysOpen()) ShowBar();
        }
        else if (LimitBarStaysOpen()) ShowBar();
        else if (_capacityRoutine == null) ShowBarForAWhile();
    }

    private void OnCapacityUpdated(InventoryCapacityUpdatedSignal signal) => ShowBar();

    private void ShowBar()
    {
        StopCapacityRoutine();
        if (LimitBarStaysOpen()) CapacityArea.SetActive(true);
        else ShowBarForAWhile();
    }

    private void ShowBarForAWhile() => _capacityRoutine = StartRoutine(ShowThenHide());

    private void StopCapacityRoutine()
    {
        _capacityRoutine?.Stop();
        _capacityRoutine = null;
    }

    private IEnumerator ShowThenHide()
    {
        CapacityArea.SetActive(true);
        yield return null; // the change starts after this call
        while (LimitSliderController.FillTween != null) yield return null;
        yield return Wait.Seconds(SET_LIMIT_AREA_FALSE_WAIT_DURATION);
        CapacityArea.SetActive(false);
        _capacityRoutine = null;
    }
}
