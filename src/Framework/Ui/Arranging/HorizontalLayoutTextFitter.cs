namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Lets a text take the width it wants up to a limit, and shrinks its letters only beyond that.</summary>
public sealed class HorizontalLayoutTextFitter : Component
{
    private const float SmallestShare = 0.5f;

    public Label Text = null!; // both are set by the template
    public LayoutElement TextLayoutElement = null!;
    public float MaxWidth;
    public float MaxFontSize;

    public void Refresh()
    {
        if (!Enabled) return;
        Text.FitFontSize = null;
        Text.Style = Text.Style with { Size = MaxFontSize, Wraps = false };
        var width = Text.PreferredSize.X;
        if (width >= MaxWidth) Text.FitFontSize = (MaxFontSize * SmallestShare, MaxFontSize);
        TextLayoutElement.PreferredWidth = Math.Min(width, MaxWidth);
        LayoutGroupRefresher.RefreshSurroundingGroup((RectTransform)Text.Transform);
    }

    protected override void OnCreate() => Label.TextChanged += OnTextChanged;
    protected override void OnStart() => Refresh();
    protected override void OnDestroy() => Label.TextChanged -= OnTextChanged;

    private void OnTextChanged(Label changed)
    {
        if (changed == Text) Refresh();
    }
}
