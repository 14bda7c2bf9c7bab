using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Decorations.Popup;

/// <summary>A card of the list: how many lie in storage, what one costs, or that it is still to be earned.</summary>
public sealed class DecorationSelectItemView : Cell<DecorationItemViewData, DecorationItemViewContext>
{
    [Inject] private readonly DecorationItemIconProvider _iconProvider = null!;
    [Inject] private readonly IDecorationItemTemplateManager _templateManager = null!;
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly GemDiscount _gemDiscount = null!;

    private RigImage? _moving;
    private int _fullPrice;

    public Image Bg { get; set; } = null!; // all of these are set by the template
    public Glow Light { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public SceneObject CurrencyArea { get; set; } = null!;
    public Label CurrencyText { get; set; } = null!;
    public Label ItemCount { get; set; } = null!;
    public VelButton Button { get; set; } = null!;

    public override void UpdateContent(DecorationItemViewData item)
    {
        var info = item.DecorationItemInfo;
        var count = _decorationManager.GetUnPlacedItemCount(info.Type);
        var isAvailable = count > 0 || _decorationManager.IsForSaleNow(info);
        var isSelected = Context.SelectedIndex == Index;
        Object.Name = string.Create(CultureInfo.InvariantCulture, $"Decoration_{info.Type}");
        Bg.Sprite = Pictures.Ui(isSelected ? "card-chosen" : isAvailable ? "card" : "inset");
        Light.Object.SetActive(isSelected);
        _iconProvider.SetAndCacheIcon(Icon, info.ThumbnailName);
        Icon.ShowGrey(!isAvailable);
        ShowMoving(isSelected && isAvailable ? info : null);
        ItemCount.Text = CountText.Of(count);
        CurrencyArea.SetActive(count < 1 && info.IsForSale && isAvailable);
        _fullPrice = info.GemValue;
        ShowPrice();
        Button.Clicked.Replace(() => Context.OnCellClicked?.Invoke(Index));
    }

    /// <summary>A discount may begin or end while the list is open, and the button that buys follows it, too.</summary>
    protected override void OnStart()
    {
        Listen<BuffAddedSignal>(ShowPrice);
        Listen<BuffRemovedSignal>(ShowPrice);
    }

    private void ShowPrice() => CurrencyText.Text = _gemDiscount.Reduce(_fullPrice).ToString(CultureInfo.InvariantCulture);

    /// <summary>The chosen one moves as it will on the map, if it does there.</summary>
    private void ShowMoving(DecorationItemInfo? info)
    {
        _moving?.Object.Destroy();
        _moving = info == null ? null : _templateManager.GetUISkeletonAnimation(info.Type, info.TemplateName, Icon.RectTransform);
        if (_moving != null) Icon.Color = Color.White.WithAlpha(0);
    }
}
