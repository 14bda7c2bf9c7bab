using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>Asks for goods, which may be given one by one, and for money at the end, and makes something of the player's larger.</summary>
public abstract class CapacityUpgradePopup : BrcBasePopup
{
    /// <summary>So long one sees what it has cost, before the news covers that.</summary>
    private const float SecondsOfCosts = 1;

    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly UpgradeObstacles _obstacles = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private readonly List<PartialProgressRequiredItem> _items = [];
    private IReadOnlyList<ExchangeData> _requirements = [];
    private bool _isPaid;
    private PopupData? _news; // until it is told

    public RectTransform RequirementItemRoot { get; set; } = null!; // all of these are set by the template
    public Template<PartialProgressRequiredItem> RequirementItemTemplate { get; set; } = null!;
    public PartialProgressUpgradeButtonController UpgradeButton { get; set; } = null!;
    public Label CurrentCapacityText { get; set; } = null!;
    public Label NextCapacityText { get; set; } = null!;

    protected abstract IPartialProgressController Controller { get; }
    protected abstract int PartialReason { get; }
    protected abstract (int Now, int Next) Capacity { get; }

    /// <summary>There is a next size, and the player's level allows it.</summary>
    protected abstract bool CanUpgrade { get; }
    protected abstract (string Key, int Level) LevelRemark { get; }

    /// <summary>What is said when the rest can be bought, and the number of that purchase.</summary>
    protected abstract (string InfoKey, int Reason) MissingItems { get; }

    public sealed override void OnOutsideClick()
    {
        if (_news == null) Leave();
        else TellNews();
    }

    public sealed override void OnCrossPressed() => OnOutsideClick();
    public sealed override void OnEscapePressed() => OnOutsideClick();

    /// <param name="requirements">What the next size costs.</param>
    /// <param name="showsScores">Whether money has a row, too.</param>
    protected void Open(IReadOnlyList<ExchangeData> requirements, bool showsScores)
    {
        _requirements = requirements;
        foreach (var requirement in requirements.Where(requirement => showsScores || requirement.Type != ExchangeType.Score))
        {
            var item = RequirementItemTemplate.Create(RequirementItemRoot);
            item.Init(null, requirement, OnHint, true, Controller, PartialReason);
            _items.Add(item);
        }

        Listen<InventoryUpdatedSignal>(Refresh);
        Listen<LevelChangedSignal>(Refresh);
        Refresh();
    }

    /// <summary>The player asks where to find something: whatever lies over the map closes.</summary>
    protected virtual void OnHint() => PopupManager.Hide(this);

    /// <summary>The player wants it no larger today.</summary>
    protected virtual void Leave() => PopupManager.Hide(this);

    protected abstract string DescribeUpgrade(LocalizationManager texts);

    /// <summary>Everything has been paid.</summary>
    /// <returns>The window that tells the news.</returns>
    protected abstract PopupData Upgrade();

    private void Refresh()
    {
        if (_isPaid || Controller.GetPartialProgressModel(null) is not { } model) return;
        CurrentCapacityText.Text = Capacity.Now.ToString(CultureInfo.InvariantCulture);
        NextCapacityText.Text = Capacity.Next.ToString(CultureInfo.InvariantCulture);
        _obstacles.SetUp(UpgradeButton, DescribeUpgrade(_localizationManager), _requirements, _items, new(
            model, () => CanUpgrade, TellWhy, BankPopupShowSource.InventoryUpgrade, MissingItems, () => Complete(model)));
    }

    private void TellWhy() => _tooltip.AnimateShow(LevelRemark.Key, ["level", LevelRemark.Level.ToString(CultureInfo.InvariantCulture)]);

    /// <summary>What is still owed goes now, goods and money. From here on the next size has other rows.</summary>
    private void Complete(PartialProgressModel model)
    {
        if (!_partialProgressManager.TryGiveRemainingRequirements(model, PartialReason, _items, UpgradeButton.UpgradeButton)) return;
        _isPaid = true;
        _news = Upgrade();
        UpgradeButton.ClearButtonListener();
        Tween.Delay(SecondsOfCosts, () =>
        {
            _news.ComesByItself = true;
            TellNews();
        }).On(this);
    }

    private void TellNews()
    {
        if (IsClosing) return; // the player was faster
        PopupManager.Hide(this);
        PopupManager.Show(_news!);
    }
}
