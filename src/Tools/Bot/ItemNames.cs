using System.Globalization;
using BrindleCove.Framework.Core.Reflection;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Tools.Bot;

/// <summary>What is needed, given and spent, in words for remarks and the report.</summary>
public sealed class ItemNames
{
    private static readonly Dictionary<int, string> Scores = ConstantNames.In(typeof(ScoreType));

    [Inject] private readonly GoodsNames _goodsNames = null!;

    /// <summary>Goods as players read them.</summary>
    public string OfResource(int resourceItemType) => _goodsNames.Of(resourceItemType);

    public string Of(int type, int subType) => type switch
    {
        ExchangeType.Score => Scores.GetValueOrDefault(subType, ""),
        ExchangeType.ResourceItem => OfResource(subType),
        _ => string.Create(CultureInfo.InvariantCulture, $"{type} {subType}"),
    };
}
