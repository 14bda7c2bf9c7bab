using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Decorations.Popup;

/// <summary>A ring of light round the slot. Arrows beside it lead to the others of the island.</summary>
public sealed class DecorationHeaderArea : Component
{
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private List<MapItem> _slots = [];
    private MapItem _current = null!; // set by Init
    private Action<MapItem> _onChanged = _ => { };

    public VelButton LeftArrow { get; set; } = null!; // both are set by the template
    public VelButton RightArrow { get; set; } = null!;

    public void Init(MapItem slot, Action<MapItem> onChanged)
    {
        (_current, _onChanged) = (slot, onChanged);
        var pivot = _mapLoadManager.GetActiveMap()!.MapDefinitions.GridPivot;
        _slots = [.. _decorationManager.GetAllDecorationItemSlotsOfCurrentMap()
            .Where(item => item.IsThere)
            .OrderBy(item => Vector2.Distance(CornerOf(item), pivot.ToVector2()))
            .ThenBy(item => item.Definition.Rect.X).ThenBy(item => item.Definition.Rect.Y)];
        LeftArrow.Object.SetActive(_slots.Count > 1);
        RightArrow.Object.SetActive(_slots.Count > 1);
        LeftArrow.Clicked.Add(() => Step(-1));
        RightArrow.Clicked.Add(() => Step(1));
    }

    /// <summary>To the next one that is open, round the whole island.</summary>
    public void Step(int direction)
    {
        var from = _slots.IndexOf(_current);
        for (var i = 1; i < _slots.Count; i++)
        {
            var next = _slots[(from + (direction * i) + (_slots.Count * i)) % _slots.Count];
            if (_decorationManager.GetDecorationSlotItemBehaviour(next) is not { } behaviour || behaviour.Locked()) continue;
            var old = _current;
            _current = next;
            _onChanged(next);
            _signalBus.Fire(new DecorationPopupSlotChangedSignal(old, next));
            return;
        }
    }

    /// <summary>The camera brings the slot to the middle of the screen, whatever size the window below has there.</summary>
    protected override void OnLateUpdate()
    {
        var window = (RectTransform)Transform.Parent!;
        var screen = (RectTransform)window.Parent!;
        this.Rect().AnchoredPosition = new(0, (screen.Rect.Height / 2) - window.AnchoredPosition.Y);
    }

    private static Vector2 CornerOf(MapItem item) => item.Definition.Rect.Position.ToVector2();
}
