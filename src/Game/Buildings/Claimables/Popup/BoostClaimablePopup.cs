using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Interaction.Ground;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Claimables.Popup;

/// <param name="mapItem">The building.</param>
public sealed class BoostClaimablePopupData(MapItem mapItem) : PopupData(nameof(BoostClaimablePopup))
{
    public MapItem MapItem { get; } = mapItem;
}

/// <summary>What makes a building give more: a present, for a number of times. The building stays in sight.</summary>
public sealed class BoostClaimablePopup : GamePopup<BoostClaimablePopupData>
{
    private const string LockName = nameof(BoostClaimablePopup);

    [Inject] private readonly IClaimableManager _claimableManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly GroundInteractionHandler _groundInteractionHandler = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ClickBeside _clickBeside = null!;

    private (Vector3 Place, float Zoom) _previousView; // set by OnStart
    private bool _isGiving;

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;

    // Set by the template.
    public Label BuildingName { get; set; } = null!;
    public Image InfoIcon { get; set; } = null!;
    public Label InfoExchangeText { get; set; } = null!;
    public Label BoostedInfoExchangeText { get; set; } = null!;
    public Label InfoTimeText { get; set; } = null!;
    public Label BoostInfoText { get; set; } = null!;
    public Label RemainingBoostText { get; set; } = null!;
    public RectTransform BoostArea { get; set; } = null!;
    public Image BeforeBoostIcon { get; set; } = null!;
    public Label BeforeBoostExchangeText { get; set; } = null!;
    public Image AfterBoostIcon { get; set; } = null!;
    public Label AfterBoostExchangeText { get; set; } = null!;

    /// <summary>What it brings beside that: while it is offered, and while it works.</summary>
    public AmountParts AlsoAfterBoost { get; set; } = null!;
    public AmountParts AlsoNow { get; set; } = null!;
    public RequiredItem RequirementItem { get; set; } = null!;
    public VelButton UseBoostButton { get; set; } = null!;
    public VelButton BoostedButton { get; set; } = null!;

    public override void OnOutsideClick()
    {
        PopupManager.Hide(this);
        _clickBeside.Repeat(Data.MapItem);
    }

    public override void OnClose()
    {
        base.OnClose();
        _hudController.RemoveHideLockFromAll(LockName);
        if (!IsDestroying) _cameraController.ReturnTo(_previousView);
        Data.Callback?.Invoke();
        _signalBus.Fire(new BoostClaimablePopupClosedSignal(Building));
    }

    protected override void OnStart()
    {
        _hudController.AddHideLockToAll(LockName);
        _previousView = _cameraController.NoteView();
        if (!Data.MapItem.IsThere) // the player has left the island before it was this window's turn
        {
            PopupManager.Hide(this);
            return;
        }

        BesideBuilding.Stand(this, Data.MapItem, this.Rect());
        UseBoostButton.Clicked.Add(Boost);
        BoostedButton.Clicked.Add(() => _tooltip.AnimateShow("ui.claimable.tooltip.alreadyboosted"));
        Listen<ClaimableTimerFinishedSignal>(signal =>
        {
            if (signal.MapItemDefinition == Building) CloseIfOpen();
        });
        Listen<InventoryUpdatedSignal>(() =>
        {
            if (!_isGiving) RequirementItem.Refresh();
        });
        Fill();
    }

    private MapItemDefinition Building => Data.MapItem.Definition;
    private ClaimableBuildingInfo Info => _buildingInfoManager.GetClaimableBuildingInfo(Building.ItemSubType);
    private BoosterInfo Booster => Info.BoosterInfos[0];

    private void Fill()
    {
        var isBoosted = _claimableManager.IsBoosterEnabled(Building);
        var (usual, boosted) = (Info.BaseRewards[0], Booster.BoostedRewards[0]);
        BuildingName.Text = _localizationManager.GetLocalizedString(Info.TranslationKey);
        _inventoryInfoProvider.SetIcon(InfoIcon, isBoosted ? boosted : usual);
        InfoExchangeText.Object.SetActive(!isBoosted);
        BoostedInfoExchangeText.Object.SetActive(isBoosted);
        InfoExchangeText.Text = Number("+", usual.Value);
        BoostedInfoExchangeText.Text = Number("+", boosted.Value);
        InfoTimeText.Text = WriteRest();

        BoostArea.Object.SetActive(!isBoosted);
        BoostInfoText.Object.SetActive(!isBoosted);
        RemainingBoostText.Object.SetActive(isBoosted);
        RemainingBoostText.Text = _localizationManager.GetLocalizedString(
            "claimable.boost.left", "count", Number("", _claimableManager.GetRemainingBoostCount(Building)));
        BoostInfoText.Text = _localizationManager.GetLocalizedString("claimable.boost.info", "count", Number("", Booster.BoostAmount));
        Show(BeforeBoostIcon, BeforeBoostExchangeText, usual);
        Show(AfterBoostIcon, AfterBoostExchangeText, boosted);
        var also = Booster.BoostedRewards.ElementAtOrDefault(1);
        ShowAlso(AlsoAfterBoost, also);
        ShowAlso(AlsoNow, isBoosted ? also : null);
        RequirementItem.Init(Booster.BoosterRequirement, () => PopupManager.Hide(this), true, true);
        UseBoostButton.Object.SetActive(!isBoosted);
        BoostedButton.Object.SetActive(isBoosted);
    }

    private void Boost()
    {
        _isGiving = true; // the last one was there, and isn't missing now
        var isBoosted = _claimableManager.BoostMapItem(Building, Booster.Id, UseBoostButton.Transform);
        _isGiving = false;
        if (isBoosted)
        {
            _groundInteractionHandler.CreateTouchAnimation(Data.MapItem.GetRectCenterWorldPosition(), GroundColliderType.Water);
            PopupManager.Hide(this);
        }
        else _tooltip.AnimateShow("ui.claimable.tooltip.cannotboost", ["resourceItem", _goodsNames.Of(Booster.BoosterRequirement)]);
    }

    /// <summary>Whole hours; below one, minutes.</summary>
    private string WriteRest()
    {
        var seconds = _claimableManager.GetCooldownTime(Building);
        return (seconds / 3600) switch
        {
            0 => _localizationManager.GetLocalizedString("claimable.boost.minutes", "minute", Number("", seconds / 60)),
            1 => _localizationManager.GetLocalizedString("claimable.boost.hourly"),
            var hours => _localizationManager.GetLocalizedString("claimable.boost.time", "hour", Number("", hours)),
        };
    }

    private void Show(Image icon, Label text, ExchangeData reward)
    {
        _inventoryInfoProvider.SetIcon(icon, reward);
        text.Text = Number("", reward.Value);
    }

    private void ShowAlso(AmountParts parts, ExchangeData? reward)
    {
        parts.Root.Object.SetActive(reward != null);
        if (reward != null) Show(parts.Icon, parts.Text, reward);
    }

    private static string Number(string sign, int value) => string.Create(CultureInfo.InvariantCulture, $"{sign}{value}");
}
