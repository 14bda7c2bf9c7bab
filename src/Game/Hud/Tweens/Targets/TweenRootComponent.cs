using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Hud.Tweens.Targets;

/// <summary>Below what the icons of an exchange fly. While a scene plays, they stay behind its bars.</summary>
public sealed class TweenRootComponent : Component
{
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    private int? _usualOrder;

    public RectTransform DefaultRoot = null!; // set by the scene

    /// <summary>By exchange type.</summary>
    public Dictionary<int, TweenRootDictionaryItem> TweenRootDictionary { get; } = [];

    public RectTransform GetExchangeRootTransform(ExchangeData exchange) => TweenRootDictionary.TryGetValue(exchange.Type, out var roots)
        ? roots.TweenSubRootDictionary.GetValueOrDefault(GetSubCategory(exchange)) ?? roots.DefaultRoot
        : DefaultRoot;

    /// <summary>The category of goods, the subtype of everything else.</summary>
    public int GetSubCategory(ExchangeData exchange) =>
        exchange.Type == ExchangeType.ResourceItem ? (int)_resourceItemManager.GetResourceItemInfo(exchange.SubType).Category : exchange.SubType;

    protected override void OnEnable()
    {
        Listen<CutscenePlayStartedSignal>(StepBack);
        Listen<CutscenePlayFinishedSignal>(StepForward);
    }

    private void StepBack()
    {
        _usualOrder ??= Transform.SiblingIndex;
        Transform.MoveToBack();
    }

    private void StepForward()
    {
        if (_usualOrder is { } order) Transform.SiblingIndex = order;
        _usualOrder = null;
    }
}

public sealed record TweenRootDictionaryItem(RectTransform DefaultRoot, IReadOnlyDictionary<int, RectTransform> TweenSubRootDictionary);
