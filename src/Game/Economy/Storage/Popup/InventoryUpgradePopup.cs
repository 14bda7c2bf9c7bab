/*
 * Fills in what CapacityUpgradePopup leaves open for the storage: who keeps the partial payments,
 * the capacity now and next, the texts and the reasons for the log. OnStart announces and logs the
 * opening, then hands the required items to Open. Upgrade enlarges the storage and returns the
 * data of the window that celebrates it, and Leave may queue the storage itself.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>Makes the storage larger.</summary>
public sealed class InventoryUpgradePopup : CapacityUpgradePopup
{
    [Inject] private readonly IInventoryCapacityController _capacityController = null!;
    [Inject] private readonly IInventoryStageManager _stageManager = null!;
    [Inject] private readonly InventoryUpgradeController _upgradeController = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// Hides the property of the base class to give the data its own type. The cast holds only for
    /// data that Takes accepts, so the two must name the same class.
    /// </summary>
    private new InventoryUpgradePopupData Data => (InventoryUpgradePopupData)base.Data;

    protected override IPartialProgressController Controller => _capacityController;
    protected override int PartialReason => LogConstants.INVENTORY_PARTIAL_COMPLETE;
    /// <summary>
    /// Asked for anew at each reading, so after an upgrade both numbers come from the new stage.
    /// </summary>
    protected override (int Now, int Next) Capacity => (_capacityController.Capacity, _capacityController.NextInventoryStageCapacity);
    protected override bool CanUpgrade => _upgradeController.CanUpgradeInventory();
    protected override (string Key, int Level) LevelRemark => (InventoryUpgradeTemplates.LevelRemark, _stageManager.GetNextStageLevel());
    protected override (string InfoKey, int Reason) MissingItems =>
        ("inventory.missingitems.popup.info", LogConstants.INVENTORY_UPGRADE_BUY_MISSING_INGREDIENTS);

    protected override bool Takes(BasePopupData data) => data is InventoryUpgradePopupData;

    protected override void OnStart()
    {
        _signalBus.Fire<InventoryUpgradePopupOpenedSignal>();
        // Notes the stage from which the player starts, as nothing has been upgraded yet.
        LogManager.LogAction(Data.OpenLogConstant, _stageManager.CurrentStage);
        Open(Data.RequiredItems, showsScores: true);
    }

    protected override void OnHint()
    {
        base.OnHint();
        // Closes the window the player came from, if there was one, it still exists and it isn't
        // closing already. Without a source nothing more happens.
        if (Data.SourcePopup is { IsClosing: false } source && source.IsAlive()) PopupManager.Hide(source);
    }

    /// <summary>
    /// To the storage, on purpose also for whoever came from the island: there they can make room by selling. Not from another window: it
    /// would open when they leave that, and nobody would know why.
    /// </summary>
    protected override void Leave()
    {
        // Has to run first, so that the check below sees which windows remain after this one is
        // left. The look into the queue keeps the storage from being queued twice.
        base.Leave();
        if (PopupManager.Uppermost == null && !PopupManager.IsInQueue<InventoryPopup>())
            PopupManager.Queue(new InventoryPopupData(ResourceItemCategory.Farm));
    }

    protected override string DescribeUpgrade(LocalizationManager texts) => texts.GetLocalizedString(
        "inventory.upgradepopup.button", "capacity", _capacityController.NextInventoryStageCapacity.ToString(CultureInfo.InvariantCulture));

    protected override PopupData Upgrade()
    {
        // Read before the upgrade, so that nothing it changes in this window can move the point
        // from which the chest starts. Capacity is read after it, and so gives the new size.
        var start = NextCapacityText.Transform.Position;
        _upgradeController.UpgradeInventory();
        return new AnimatedRewardPopupData
        {
            TranslationKey = InventoryUpgradeTemplates.NewsTitle,
            Promises = [],
            OpenLogConstant = LogConstants.INVENTORY_UPGRADE_CAPACITY_REWARD,
            ChestSprite = Pictures.Icon("storage"),
            ChestAnimStartPos = new(start.X, start.Y),
            ChestWidthHeight = new(90),
            NewCapacity = _capacityController.Capacity,
        };
    }
}

/// <summary>What a larger storage costs.</summary>
public sealed class InventoryUpgradePopupData() : PopupData(nameof(InventoryUpgradePopup))
{
    /// <summary>Who opened it: the player or the game.</summary>
    public int OpenLogConstant { get; init; }

    /// <summary>Where the player came from.</summary>
    public BasePopup? SourcePopup { get; init; }
    public IReadOnlyList<ExchangeData> RequiredItems { get; init; } = [];
}

/// <summary>The price of a larger storage is on the screen.</summary>
public sealed record InventoryUpgradePopupOpenedSignal;
