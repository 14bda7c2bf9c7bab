/*
 * Lets the player pay for the next energy stage, below a text about the view and perhaps a book.
 * CapacityUpgradePopup does the common work and asks the overrides here for numbers, text keys and
 * log reasons, which come mostly from the IEnergyCapacityManager. After an upgrade the data for
 * the reward window is handed back.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Economy.Energy.Popup;

/// <summary>What more room for energy costs.</summary>
public sealed class EnergyCapacityUpgradePopupData(IReadOnlyList<ExchangeData> requiredItems)
    : PopupData(nameof(EnergyCapacityUpgradePopup))
{
    public IReadOnlyList<ExchangeData> RequiredItems { get; } = requiredItems;

    /// <summary>What the player sees from the lighthouse.</summary>
    public string View { get; init; } = "";

    /// <summary>What lies there to be read, if anything does yet.</summary>
    public string Book { get; init; } = "";
}

/// <summary>The lighthouse: what one sees and reads there, and below it how the player gets room for more energy.</summary>
public sealed class EnergyCapacityUpgradePopup : CapacityUpgradePopup
{
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;

    public Label ViewText { get; set; } = null!; // both are set by the template
    public Label BookText { get; set; } = null!;

    protected override IPartialProgressController Controller => _energyCapacityManager;
    protected override int PartialReason => LogConstants.ENERGY_PARTIAL_COMPLETE;
    /// <summary>
    /// At the last stage both numbers are equal, as the increase is then 0.
    /// </summary>
    protected override (int Now, int Next) Capacity =>
        (_energyCapacityManager.GetEnergyCapacity(), _energyCapacityManager.GetNextStageEnergyCapacity());
    protected override bool CanUpgrade => _energyCapacityManager.CanUpgradeEnergyCapacity();
    protected override (string Key, int Level) LevelRemark =>
        ("tooltip.energycapacity.upgrade.level", _energyCapacityManager.GetNextStageUnlockLevel);
    protected override (string InfoKey, int Reason) MissingItems =>
        ("enerycapacity.missingitems.popup.info", LogConstants.ENERGY_UPGRADE_BUY_MISSING_INGREDIENTS);

    /// <summary>
    /// The cast in OnStart relies on this type.
    /// </summary>
    protected override bool Takes(BasePopupData data) => data is EnergyCapacityUpgradePopupData;

    protected override void OnStart()
    {
        var data = (EnergyCapacityUpgradePopupData)Data;
        ViewText.Text = data.View;
        // Book is empty unless whoever opens the window sets it; the label is then switched off.
        BookText.Object.SetActive(data.Book != "");
        BookText.Text = data.Book;
        Open(data.RequiredItems, showsScores: false);
    }

    protected override string DescribeUpgrade(LocalizationManager texts) =>
        texts.GetLocalizedString("enerycapacity.upgradepopup.upgrade.button");

    protected override PopupData Upgrade()
    {
        // Read before the upgrade, because afterwards the manager answers for the following stage,
        // or with 0 if there is none.
        var increase = _energyCapacityManager.GetNextStageEnergyCapacityIncrease();
        _energyCapacityManager.UpgradeEnergyCapacity();
        return new EnergyCapacityUpgradeRewardPopupData(increase);
    }
}
