using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Hud.Tweens.Targets;

/// <summary>Below what the icons of an exchange fly.</summary>
public sealed class TweenRootComponent : Component
{
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    public RectTransform DefaultRoot = null!; // set by the scene

    /// <summary>By exchange type.</summary>
    public Dictionary<int, TweenRootDictionaryItem> TweenRootDictionary { get; } = [];

    public RectTransform GetExchangeRootTransform(ExchangeData exchange) => TweenRootDictionary.TryGetValue(exchange.Type, out var roots)
        ? roots.TweenSubRootDictionary.GetValueOrDefault(GetSubCategory(exchange)) ?? roots.DefaultRoot
        : DefaultRoot;

    /// <summary>The category of goods, the subtype of everything else.</summary>
    public int GetSubCategory(ExchangeData exchange) =>
        exchange.Type == ExchangeType.ResourceItem ? (int)_resourceItemManager.GetResourceItemInfo(exchange.SubType).Category : exchange.SubType;
}

public sealed record TweenRootDictionaryItem(RectTransform DefaultRoot, IReadOnlyDictionary<int, RectTransform> TweenSubRootDictionary);
