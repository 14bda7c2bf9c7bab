using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.HudShortcuts;

/// <summary>A plank that the shortcuts fold out of. Folded, it counts what can be done at all of them.</summary>
public sealed class ShortcutArea : HudAreaBaseComponent
{
    private const float Seconds = 0.22f;

    /// <summary>The next building is announced as soon as no more levels than this are missing.</summary>
    private const int LevelsToAnnounce = 2;
    private const string OrdersReady = "tooltip.shortcut.orders";

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private bool _isDetailedViewShowing;
    private bool _isOutdated;
    private int _orderCount;
    private Tweener? _move;

    /// <summary>Those that the open plank shows.</summary>
    private List<HudShortcut> _offered = [];

    /// <summary>Where they stand on it, as the scene has placed them.</summary>
    private float[] _places = [];

    // Set by the scene.
    public RectTransform Plank { get; set; } = null!;
    public VelButton Button { get; set; } = null!;
    public Label NotifText { get; set; } = null!;

    /// <summary>From left to right.</summary>
    public IReadOnlyList<HudShortcut> Shortcuts { get; set; } = [];

    /// <summary>Of the plank: folded, and with all shortcuts.</summary>
    public (float Folded, float Open) Widths { get; set; }

    public override void RefreshView()
    {
        _isOutdated = false;
        foreach (var shortcut in Shortcuts) shortcut.RefreshView();

        // Nothing is traded on other islands, and nobody needs a plank full of locks.
        if (_mapLoadManager.GetActiveMapIndex() is { } mapIndex)
            Plank.Object.SetActive(MapTypeHelper.IsBaseMap(mapIndex) && Shortcuts.Any(shortcut => shortcut.IsInReach));
        _orderCount = Shortcuts.Sum(shortcut => shortcut.OrderCount);
        NotifText.Text = _orderCount.ToString(CultureInfo.InvariantCulture);
        RefreshArrow();
        if (_isDetailedViewShowing && !FindOffered().SequenceEqual(_offered)) Arrange();
    }

    public void ShowShortcuts() => Fold(isOpen: true);

    public void HideShortcuts()
    {
        Fold(isOpen: false);
        RefreshView();
    }

    protected override void OnCreate()
    {
        _places = [.. Shortcuts.Select(shortcut => shortcut.Rect().AnchoredPosition.X)];
        foreach (var shortcut in Shortcuts) shortcut.SubscribeSignals(() => _isOutdated = true);
        Button.Clicked.Add(new SecondClick().LeftOutOf(Toggle));
        Listen<ExpeditionChangedSignal>(_ => RefreshView());
        Listen<MainSceneReadySignal>(_ => RefreshView());
        Listen<InventoryUpdatedSignal>(() => _isOutdated = true);
        Listen<RestorationFinishedSignal>(() => _isOutdated = true);
    }

    /// <summary>Much may happen in one frame.</summary>
    protected override void OnUpdate()
    {
        if (_isOutdated) RefreshView();
    }

    private void Toggle()
    {
        if (_isDetailedViewShowing)
        {
            HideShortcuts();
            return;
        }

        ShowShortcuts();
        if (_orderCount > 0) ExplainCount();
    }

    /// <summary>The number alone doesn't say what it counts.</summary>
    private void ExplainCount() =>
        _tooltip.ShowAt(Plank,
            _localizationManager.GetLocalizedString(OrdersReady, "count", _orderCount.ToString(CultureInfo.InvariantCulture)));

    private void Fold(bool isOpen)
    {
        if (_isDetailedViewShowing == isOpen) return;
        _isDetailedViewShowing = isOpen;
        Arrange();
        RefreshArrow();
    }

    private void Arrange()
    {
        _offered = _isDetailedViewShowing ? FindOffered() : [];
        foreach (var shortcut in Shortcuts) shortcut.Object.SetActive(_offered.Contains(shortcut));
        for (var i = 0; i < _offered.Count; i++)
            _offered[i].Rect().AnchoredPosition = _offered[i].Rect().AnchoredPosition with { X = _places[i] };
        var width = _offered.Count > 0 ? Widths.Open - (_places[^1] - _places[_offered.Count - 1]) : Widths.Folded;
        _move?.Kill();
        _move = Tween.Value(Plank.SizeDelta.X, width, Seconds,
            x => Plank.SizeDelta = Plank.SizeDelta with { X = x }).Eased(_isDetailedViewShowing ? Ease.OutBack : Ease.OutQuad).On(this);
    }

    /// <summary>What the player can open or mend, and the next one beside it once that isn't far.</summary>
    private List<HudShortcut> FindOffered()
    {
        var next = Shortcuts.Where(shortcut => shortcut.LevelsAway > 0).MinBy(shortcut => shortcut.LevelsAway);
        return
        [
            .. Shortcuts.Where(shortcut =>
                shortcut.LevelsAway == 0 || (shortcut == next && shortcut.LevelsAway <= LevelsToAnnounce)),
        ];
    }

    private void RefreshArrow()
    {
        Button.Transform.LocalScale = new(_isDetailedViewShowing ? -1 : 1, 1, 1);
        NotifText.Transform.Parent!.Object.SetActive(!_isDetailedViewShowing && _orderCount > 0);
    }
}
