using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Framework.Ui.Kit.Lists;

/// <summary>Gives the open list of a dropdown room for some of its options, on the side where the screen has it.</summary>
internal sealed class DropdownRoom : Component
{
    private const int MostRows = 6;

    public Dropdown Dropdown { get; set; } = null!; // all of these are set by the builder
    public ScrollView View { get; set; } = null!;

    /// <summary>Shows that there are more.</summary>
    public RectTransform Bar { get; set; } = null!;

    protected override void OnEnable()
    {
        var rows = Math.Clamp(Dropdown.Options.Count, 1, MostRows) * ControlBuilders.OptionHeight;
        View.RectTransform.SetSize(new(View.RectTransform.Rect.Width, rows));
        Bar.SetSize(new(Bar.Rect.Width, rows));
        var list = this.Rect();
        var height = rows + ControlBuilders.ListMargin.Vertical;
        var edge = IsLow(height) ? 1 : 0;
        (list.AnchorMin, list.AnchorMax, list.Pivot) = (new(0, edge), new(1, edge), new(0.5f, 1 - edge));
        list.SizeDelta = new(list.SizeDelta.X, height);
        View.NormalizedPosition = Vector2.One;
    }

    private bool IsLow(float height)
    {
        var place = UIUtils.GetWorldRect(Dropdown.RectTransform);
        return place.Y < height * place.Height / Dropdown.RectTransform.Rect.Height;
    }
}
