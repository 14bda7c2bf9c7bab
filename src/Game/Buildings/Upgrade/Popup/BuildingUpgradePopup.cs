using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Upgrade.Popup;

/// <summary>The steps of a building, and what the next one takes.</summary>
public sealed class BuildingUpgradePopup : GamePopup<BuildingUpgradePopupData>
{
    private const float BuffCenteringTime = 0.5f;

    [Inject] private readonly IBuildingUpgradeManager _buildingUpgradeManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly UpgradeObstacles _obstacles = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private readonly List<PartialProgressRequiredItem> _items = [];

    public ScrollView BuffContainer { get; set; } = null!; // all are set by the template
    public ScrollRectEnsureVisible BuffEnsureVisible { get; set; } = null!;
    public ScrollArrows StepArrows { get; set; } = null!;
    public BubbleInfoComponent BuffBubble { get; set; } = null!;
    public Label InfoText { get; set; } = null!;
    public ScrollView RequiredItemsContainer { get; set; } = null!;
    public PartialProgressUpgradeButtonController UpgradeButtonController { get; set; } = null!;

    internal static string TitleKeyOf(string building) => "workshop.better." + building;

    /// <summary>For the staff's tools, which press the button.</summary>
    public CallList GetUpgradeButtonClickedEvent() => UpgradeButtonController.UpgradeButton.Clicked;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        Data.Callback?.Invoke();
    }

    /// <summary>Hands over what is still owed, and the building grows.</summary>
    public void OnUpgradeButtonClick()
    {
        if (Progress is not { } progress
            || !_partialProgressManager.TryGiveRemainingRequirements(
                progress, LogConstants.BUILDING_UPGRADE_PARTIAL_COMPLETE, _items, UpgradeButtonController.UpgradeButton))
            return;
        _buildingUpgradeManager.UpgradeTheBuilding(Building); // which closes this window
    }

    protected override void OnStart()
    {
        var (steps, stage) = (Data.UpgradeInfoList, Data.Stage);
        this.Frame().Title.Text = _localizationManager.GetLocalizedString(TitleKeyOf(Building.ItemSubType));
        for (var i = 0; i < steps.Count; i++) BuildingUpgradeTemplates.Step.Create(BuffContainer.Content).Init(i, stage, steps, BuffBubble);
        StepArrows.Refresh();
        BuffContainer.Changed.Add(_ => BuffBubble.Hide()); // it speaks of a step that moves away
        if (stage >= steps.Count) return;

        foreach (var requirement in Data.GetRequiredNotScoreItems)
        {
            var item = BuildingUpgradeTemplates.Requirement.Create(RequiredItemsContainer.Content);
            item.Init(Building, requirement, CloseBoth, true, Data.UpgradeableBuildingManager,
                LogConstants.BUILDING_UPGRADE_PARTIAL_COMPLETE);
            _items.Add(item);
        }
        this.ShrinkTo(RequiredItemsContainer);
        Refresh();
        if (UpgradeButtonController.UpgradeButton.Face().Color == ButtonColor.Green)
            UpgradeButtonController.UpgradeButton.Beckon(after: BuffCenteringTime);
        Listen<InventoryUpdatedSignal>(Refresh);
        Listen<LevelChangedSignal>(Refresh);
        Listen<BuildingUpgradedSignal>(CloseIfOpen);
        if (Data.PreviewStage < 0) CenterOnCurrentBuff();
        else CenterOnPreviewBuff(Data.PreviewStage);
    }

    private MapItemDefinition Building => Data.MapItem.Definition;

    private PartialProgressModel? Progress => Data.UpgradeableBuildingManager.GetPartialProgressModel(Building);

    private void CloseBoth()
    {
        PopupManager.Hide(this);
        if (Data.BasePopup is { IsClosing: false } below) PopupManager.Hide(below);
    }

    private void CenterOnCurrentBuff() => CenterOnPreviewBuff(Data.Stage);

    private void CenterOnPreviewBuff(int step)
    {
        if (step < BuffContainer.Content.Children.Count)
            BuffEnsureVisible.CenterOnItem(
                BuffContainer.Content.Children[step].Object.Get<BuildingUpgradeBuffItemsContainer>()!.ItemRectTransform, BuffCenteringTime);
    }

    private string GetCurrentBuffsText(int stage) => string.Join(
        $" {_localizationManager.GetLocalizedString("building.upgrade.popup.info.and")} ",
        Data.UpgradeInfoList[stage].Buffs.Select(_buffManager.GetInfoTranslation));

    private void Refresh()
    {
        if (IsClosing || Progress is not { } progress) return;
        ShowInfo();
        InitUpgradeButton(progress);
    }

    private void InitUpgradeButton(PartialProgressModel progress)
    {
        var verb = _localizationManager.GetLocalizedString("building.upgrade.popup.button");
        _obstacles.SetUp(UpgradeButtonController, verb, Data.GetRequiredScoreItems, _items, new(
            progress, () => _buildingUpgradeManager.CanUpgradeBuilding(Building), TellWhy, BankPopupShowSource.BuildingUpgrade,
            ("buildingupgrade.missingitems.popup.info", LogConstants.BUILDING_UPGRADE_BUY_MISSING_INGREDIENTS), OnUpgradeButtonClick));
    }

    /// <summary>What comes next, and what is in the way: nobody is to collect goods for later in vain.</summary>
    private void ShowInfo()
    {
        InfoText.Text = _localizationManager.GetLocalizedString("building.upgrade.popup.info", "buff", GetCurrentBuffsText(Data.Stage));
        if (_buildingUpgradeManager.CanUpgradeBuilding(Building)) return;
        var obstacle = _localizationManager.GetLocalizedString(Obstacle.Text, Obstacle.Values);
        InfoText.Text += $". <color=#{RequiredItem.GetColorString(isReady: false)}>{obstacle}</color>";
    }

    private void TellWhy() => _tooltip.AnimateShow(Obstacle.Text, Obstacle.Values);

    private (string Text, string[] Values) Obstacle => _buildingUpgradeManager.IsNextStageLevelReached(Building)
        ? (_buildingUpgradeManager.GetSpecialUpgradeRequirementNotMetTweenLocalKey(Building), [])
        : ("tooltip.building.upgrade.level",
            ["level", _buildingUpgradeManager.GetNextStageLevel(Building).ToString(CultureInfo.InvariantCulture)]);
}

/// <param name="mapItem">The building.</param>
/// <param name="manager">Owns it.</param>
/// <param name="basePopup">
/// Opened this one, if it stays below. When the player goes to look for something both close first, and then all others: none stays open
/// for not being named here.
/// </param>
/// <param name="previewStage">The step to show first; -1 for the next one.</param>
public sealed class BuildingUpgradePopupData(MapItem mapItem, IUpgradeableBuildingManager manager, BasePopup? basePopup, int previewStage)
    : PopupData(nameof(BuildingUpgradePopup))
{
    public MapItem MapItem { get; } = mapItem;
    public IUpgradeableBuildingManager UpgradeableBuildingManager { get; } = manager;
    public BasePopup? BasePopup { get; } = basePopup;
    public int PreviewStage { get; } = previewStage;

    /// <summary>The steps of the building.</summary>
    public IReadOnlyList<BuildingUpgradeInfo> UpgradeInfoList { get; } = manager.GetUpgradeInfoList(mapItem.Definition);

    /// <summary>How many of them were done when the player asked for the window. It closes with the next one.</summary>
    public int Stage { get; } = manager.GetStage(mapItem.Definition);

    /// <summary>What the next step costs of money and the like; nothing after the last one.</summary>
    public List<ExchangeData> GetRequiredScoreItems => [.. Required.Where(item => item.Type == ExchangeType.Score)];

    /// <summary>The goods that it asks for.</summary>
    public List<ExchangeData> GetRequiredNotScoreItems => [.. Required.Where(item => item.Type != ExchangeType.Score)];

    private IEnumerable<ExchangeData> Required => UpgradeInfoList.ElementAtOrDefault(Stage)?.RequiredItems ?? [];
}
