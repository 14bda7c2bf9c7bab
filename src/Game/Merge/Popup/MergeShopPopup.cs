using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Merge.Popup;

/// <summary>More energy for the table: three packs, and now and then a film.</summary>
public sealed class MergeShopPopup : BrcBasePopup
{
    private const float Step = 330;
    private const float Sides = 120;
    private const float HintWidth = 500; // without a clock beside it
    private const float HintHeight = 84;

    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;

    private int _items;

    public RectTransform ItemRoot { get; set; } = null!; // all of these are set by the template
    public Component Hint { get; set; } = null!;

    /// <summary>Beside the hint, while something is missing.</summary>
    public ClockParts Clock { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        _hudController.SetHudLayerToPrevious();
    }

    protected override void OnStart()
    {
        _hudController.SetHudLayerToDefault();
        TrySpawnAdItem();
        SpawnShopItems();
        this.Rect().SetSize(new((_items * Step) + Sides, this.Rect().Rect.Height));
        CountDown();
    }

    private void CountDown()
    {
        var isFull = _mergeEnergyManager.IsAtMaxEnergy();
        Clock.Root.Object.SetActive(!isFull);
        if (isFull) Hint.Sized(HintWidth, HintHeight).At(Align.MiddleCenter, 0, 4);
        else Clock.Count(_timerManager.GetSecondsToFinish(_mergeEnergyManager.GetTimerIdentifier()), CountDown);
    }

    private void TrySpawnAdItem()
    {
        if (_rewardedAdInfoManager.GetRewardedAdInfo(AdKeys.MERGE_SHOP_POPUP_AD) is { } info
            && _adActivationManager.IsAdActivateable(AdKeys.MERGE_SHOP_POPUP_AD))
            Place(MergePopupTemplates.Film.Create(ItemRoot)).Init(info, this);
    }

    private void SpawnShopItems()
    {
        foreach (var (i, pack) in MergePopupTemplates.Packs.Index()) Place(pack.Create(ItemRoot)).Init(i + 1, this);
    }

    private T Place<T>(T item) where T : Component => item.At(Align.MiddleLeft, (Sides / 2) + 15 + (_items++ * Step), 0);
}
