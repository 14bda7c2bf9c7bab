using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.HudShortcuts;

/// <summary>A plank that the shortcuts fold out of. Folded, it counts the orders of all of them.</summary>
public sealed class ShortcutArea : HudAreaBaseComponent
{
    private const float Seconds = 0.22f;
    private const string OrdersReady = "tooltip.shortcut.orders";

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private bool _isOpen;
    private bool _isOutdated;
    private int _orderCount;
    private Tweener? _move;

    // Set by the scene.
    public RectTransform Plank { get; set; } = null!;
    public VelButton Button { get; set; } = null!;
    public Label NotifText { get; set; } = null!;

    /// <summary>From left to right.</summary>
    public IReadOnlyList<HudShortcut> Shortcuts { get; set; } = [];

    /// <summary>Of the plank.</summary>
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
    }

    public void ShowShortcuts() => Fold(isOpen: true);

    public void HideShortcuts()
    {
        Fold(isOpen: false);
        RefreshView();
    }

    protected override void OnCreate()
    {
        foreach (var shortcut in Shortcuts) shortcut.SubscribeSignals(() => _isOutdated = true);
    }

    protected override void OnEnable()
    {
        Button.Clicked.Add(Toggle);
        Listen<ExpeditionChangedSignal>(_ => RefreshView());
        Listen<MainSceneReadySignal>(_ => RefreshView());
        Listen<CargoPortVehicleComingAnimationEndSignal>(_ => RefreshView());
    }

    /// <summary>Much may happen in one frame.</summary>
    protected override void OnUpdate()
    {
        if (_isOutdated) RefreshView();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Button.Clicked.RemoveAll();
    }

    private void Toggle()
    {
        if (_isOpen)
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
        if (_isOpen == isOpen) return;
        _isOpen = isOpen;
        foreach (var shortcut in Shortcuts) shortcut.Object.SetActive(isOpen);
        _move?.Kill();
        _move = Tween.Value(Plank.SizeDelta.X, isOpen ? Widths.Open : Widths.Folded, Seconds,
            width => Plank.SizeDelta = Plank.SizeDelta with { X = width }).Eased(isOpen ? Ease.OutBack : Ease.OutQuad).On(this);
        RefreshArrow();
    }

    private void RefreshArrow()
    {
        Button.Transform.LocalScale = new(_isOpen ? -1 : 1, 1, 1);
        NotifText.Transform.Parent!.Object.SetActive(!_isOpen && _orderCount > 0);
    }
}
