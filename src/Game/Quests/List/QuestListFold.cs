/*
 * Keeps a quest list folded to two rows and counts the others. OnStart takes the list's mask and
 * puts the counter below the folded view; after that, OnLateUpdate fits the height, the mask and
 * the number to _isOpen and to the content's present height. Unfold and Fold only switch _isOpen,
 * so the view changes with the next late update. The properties, and Area.Rows.View with them,
 * have to be set before OnStart.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// Two quests are enough to look at. The others wait behind a small number below them, until the player wants to see them all.
/// </summary>
public sealed class QuestListFold : Component
{
    private const int RowsWhenFolded = 2;

    /// <summary>Rows grow and glow a little beyond their places.</summary>
    private const float Overhang = 40;

    /// <summary>Where another row would peep out.</summary>
    private const float ShortOverhang = 6;
    private const float GapToNumber = 30;

    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly FleetingThings _fleetingThings = null!;

    private RectMask _mask = null!; // set by OnStart
    private bool _isOpen;
    private int _hidden;

    public BaseQuestsArea Area { get; set; } = null!; // all of these are set by the scene
    public VelButton More { get; set; } = null!;
    public Label Number { get; set; } = null!;
    public float Spacing { get; set; }
    public float Top { get; set; }
    public float FullHeight { get; set; }

    private float RowHeight => QuestListTemplates.RowHeight + Spacing;
    /// <summary>
    /// With a spacing of 2 this is 2 * 106 - 2 = 210, as no gap follows the last row.
    /// </summary>
    private float FoldedHeight => (RowsWhenFolded * RowHeight) - Spacing;

    protected override void OnStart()
    {
        _mask = Area.Rows.View.Viewport.Object.Get<RectMask>()!;
        More.Rect().AnchoredPosition = More.Rect().AnchoredPosition with { Y = -(Top + FoldedHeight + GapToNumber) };
        More.Clicked.Add(Unfold);
    }

    protected override void OnEnable() => Listen<ScreenInteractionSignal>(FoldUnlessMeant);

    protected override void OnLateUpdate()
    {
        var (list, view) = (Area.Rows.View, this.Rect());
        // A column has one gap fewer than rows, so one is added before dividing: five rows are 528
        // high, 530 / 106 = 5, and three are hidden. An empty list rounds to 0.
        var rows = (int)MathF.Round((list.Content.Rect.Height + Spacing) / RowHeight);
        var height = _isOpen ? FullHeight : FoldedHeight;
        if (view.Rect.Height != height) view.SetSize(view.Rect.Size with { Y = height });
        var (isBelowTop, isAboveEnd) = (list.NormalizedPosition.Y < 0.99f, list.Content.Rect.Height > height + 1);
        _mask.Padding = new(-Overhang, isBelowTop ? -ShortOverhang : -Overhang, -Overhang, isAboveEnd ? -ShortOverhang : -Overhang);
        ShowNumber(_isOpen ? 0 : Math.Max(0, rows - RowsWhenFolded));
    }

    private void ShowNumber(int hidden)
    {
        if (hidden == _hidden) return;
        _hidden = hidden;
        More.Object.SetActive(hidden > 0);
        Number.Text = string.Create(CultureInfo.InvariantCulture, $"+{hidden}");
    }

    private void Unfold()
    {
        _isOpen = true;
        _fleetingThings.Add(Object, Fold);
    }

    private void Fold()
    {
        _isOpen = false;
        _fleetingThings.Remove(Object);
    }

    private void FoldUnlessMeant(ScreenInteractionSignal signal)
    {
        // A touch within the same area, the counter included, leaves the list open. One that hits
        // nothing yields null, which isn't Area, and folds it.
        if (_isOpen && _inputWrapper.GetUIObjectForScreenPos(signal.TouchedPos.X, signal.TouchedPos.Y)?.GetAbove<BaseQuestsArea>() != Area)
            Fold();
    }
}
