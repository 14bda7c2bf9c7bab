using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Tools.Bot;

/// <summary>What is needed, given and spent, in words for remarks and the report.</summary>
public sealed class ItemNames
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>Goods as players read them.</summary>
    public string OfResource(int resourceItemType) =>
        _localizationManager.GetLocalizedString(
            _inventoryInfoProvider.GetNameTranslationKey(new ExchangeTypeTuple(ExchangeType.ResourceItem, resourceItemType)));

    public string Of(int type, int subType) => type switch
    {
        ExchangeType.Score => ScoreNames.Of(subType),
        ExchangeType.ResourceItem => OfResource(subType),
        _ => string.Create(CultureInfo.InvariantCulture, $"{type} {subType}"),
    };
}
