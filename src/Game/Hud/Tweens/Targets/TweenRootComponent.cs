using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Hud.Tweens.Targets;

/// <summary>
/// Below what the icons of an exchange fly. They stay behind the bars of a scene, and behind a question that is to be read first.
/// </summary>
public sealed class TweenRootComponent : Component
{
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    private int? _usualOrder;
    private bool _isSceneOn;
    private bool _isQuestionOpen;

    public RectTransform DefaultRoot = null!; // these three are set by the scene
    public RectTransform BehindWindows = null!;

    /// <summary>For what flies off the island. It steps behind every window that opens: whoever reads one isn't disturbed.</summary>
    public RectTransform OffIsland = null!;

    public bool IsWindowOpen { get; private set; }

    /// <summary>By exchange type.</summary>
    public Dictionary<int, TweenRootDictionaryItem> TweenRootDictionary { get; } = [];

    public RectTransform GetExchangeRootTransform(ExchangeData exchange) => TweenRootDictionary.TryGetValue(exchange.Type, out var roots)
        ? roots.TweenSubRootDictionary.GetValueOrDefault(GetSubCategory(exchange)) ?? roots.DefaultRoot
        : DefaultRoot;

    /// <summary>The category of goods, the subtype of everything else.</summary>
    public int GetSubCategory(ExchangeData exchange) =>
        exchange.Type == ExchangeType.ResourceItem
            ? (int)_resourceItemManager.GetResourceItemInfo(exchange.SubType).Category
            : exchange.SubType;

    protected override void OnEnable()
    {
        Listen<CutscenePlayStartedSignal>(() => StepBackFor(isSceneOn: true, _isQuestionOpen));
        Listen<CutscenePlayFinishedSignal>(() => StepBackFor(isSceneOn: false, _isQuestionOpen));
        Listen<PopupStateChangeSignal>(signal =>
        {
            IsWindowOpen = signal.PopupData != null;
            OffIsland.SetParent(IsWindowOpen ? BehindWindows : DefaultRoot, keepWorld: false);
            StepBackFor(_isSceneOn, isQuestionOpen: signal.PopupData is ConfirmationPopupData);
        });
    }

    private void StepBackFor(bool isSceneOn, bool isQuestionOpen)
    {
        (_isSceneOn, _isQuestionOpen) = (isSceneOn, isQuestionOpen);
        if (isSceneOn || isQuestionOpen)
        {
            _usualOrder ??= Transform.SiblingIndex;
            Transform.MoveToBack();
        }
        else if (_usualOrder is { } order)
        {
            Transform.SiblingIndex = order;
            _usualOrder = null;
        }
    }
}

public sealed record TweenRootDictionaryItem(RectTransform DefaultRoot, IReadOnlyDictionary<int, RectTransform> TweenSubRootDictionary);
