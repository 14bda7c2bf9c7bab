using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Economy.Items;

/// <summary>Goods in words, for questions and offers.</summary>
public sealed class GoodsNames
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public string Of(int resourceItem) => Of(new ExchangeData(ExchangeType.ResourceItem, resourceItem, 1));
    public string Of(ExchangeData item) => _localizationManager.GetLocalizedString(_inventoryInfoProvider.GetNameTranslationKey(item));

    /// <summary>Such as "3 × Wheat, 1 × Egg". No line ends between an amount and its name.</summary>
    public string Count(IEnumerable<ExchangeData> goods) => string.Join(", ", goods.Select(item =>
        string.Create(CultureInfo.InvariantCulture, $"{item.Value}\u00a0×\u00a0{Of(item)}")));
}
