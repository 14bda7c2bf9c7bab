/*
 * Looks up a decoration's info by type in the decoration manager and reads from it the thumbnail,
 * the translation keys and the energy. An unknown type gives an empty sprite name, null keys and 0
 * energy.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Decorations;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>How decorations look and what they are called wherever rewards are shown, and how much energy they are worth.</summary>
public sealed class DecorationLook : IExchangeLook, IDecorationEnergy
{
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly DecorationItemIconProvider _iconProvider = null!;

    public int Type => ExchangeType.DecorationItem;

    public string GetSpriteName(int subType) => InfoOf(subType)?.ThumbnailName ?? "";

    public bool TrySetIcon(Image image, ExchangeData exchange)
    {
        // An unknown type still counts as handled; the provider then gets an empty name.
        _iconProvider.SetAndCacheIcon(image, GetSpriteName(exchange.SubType));
        return true;
    }

    public string? GetNameTranslationKey(int subType) => InfoOf(subType)?.NameTranslationKey;
    public string? GetDescriptionTranslationKey(int subType) => InfoOf(subType)?.DescTranslationKey;

    /// <summary>
    /// The energy reward times Limit: 5 with a Limit of 4 makes 20. Only the first energy reward
    /// counts, and without one it is 0.
    /// </summary>
    public int GetWholeEnergy(int decorationType) => InfoOf(decorationType) is { } info
        && info.Rewards.FirstOrDefault(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Energy }) is { } energy
        ? energy.Value * info.Limit
        : 0;

    private DecorationItemInfo? InfoOf(int type) => _decorationManager.GetDecorationItemInfoByType(type);
}
