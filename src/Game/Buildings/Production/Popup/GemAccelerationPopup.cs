using System.Globalization;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>All places are taken: shall one be finished for gems? Only a click agrees.</summary>
public sealed class GemAccelerationPopup : GamePopup<GemAccelerationPopupData>
{
    private const double SecondsBetweenUpdates = 0.25;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    private double _next;

    public override bool CanFreezeCamera => false;

    public Image Icon { get; set; } = null!; // these are set by the template
    public Label AmountText { get; set; } = null!;
    public Label NameText { get; set; } = null!;
    public BarParts Bar { get; set; } = null!;
    public NoConfirmationGemButton GemButton { get; set; } = null!;
    public Button CancelButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        if (IsClosing) return;
        base.OnClose();
        GemButton.Interactable = false;
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        if (!Data.IsSourceActive())
        {
            PopupManager.Hide(this);
            return;
        }

        var deed = Data.Deed;
        _inventoryInfoProvider.SetIcon(Icon, deed.Product);
        AmountText.Text = deed.Amount > 1 ? "x" + deed.Amount.ToString(CultureInfo.InvariantCulture) : "";
        NameText.Text = _localizationManager.GetLocalizedString(_resourceItemManager.GetResourceItemInfo(deed.Product).TranslationKey);
        GemButton.Init(deed.Price(), OnGemButtonPressed, GemSpendReasonType.TimeSkip);
        CancelButton.Clicked.Add(() => PopupManager.Hide(this));
        ShowTime();
    }

    protected override void OnUpdate()
    {
        if (!IsClosing && Time.Now >= _next) ShowTime();
    }

    private void ShowTime()
    {
        _next = Time.Now + SecondsBetweenUpdates;
        var (whole, left) = (Data.Deed.Whole, Data.Deed.Remaining());
        Bar.Show(whole > 0 ? (whole - left) / whole : 1);
        Bar.Label.Text = new DurationText(TimeFormat.Stopwatch, 2, TimeSpanKey.Hour)
            .Write(TimeSpan.FromSeconds(MathF.Ceiling(left)), _localizationManager);
        GemButton.Refresh(Data.Deed.Price());
    }

    private void OnGemButtonPressed()
    {
        PopupManager.Hide(this);
        Data.Deed.Finish();
    }
}
