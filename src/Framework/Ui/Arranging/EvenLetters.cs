using BrindleCove.Framework.Core.SceneObjects;

namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Captions that belong together have letters of one size: that of the longest one, which has to shrink most.</summary>
public sealed class EvenLetters : Component
{
    private readonly List<(Label Label, (float Min, float Max)? Sizes)> _captions = [];
    private bool _isDue;

    /// <summary>Joins those that hang below the same thing.</summary>
    public static void Join(Component group, Label caption)
    {
        var letters = group.GetOrAddComponent<EvenLetters>();
        letters._captions.Add((caption, caption.FitFontSize));
        letters._isDue = true;
    }

    protected override void OnCreate() => Label.TextChanged += OnTextChanged;
    protected override void OnDestroy() => Label.TextChanged -= OnTextChanged;

    /// <summary>After everybody has written, and before anything is drawn.</summary>
    protected override void OnLateUpdate()
    {
        if (!_isDue) return;
        _isDue = false;
        var size = float.MaxValue;
        foreach (var (label, sizes) in _captions)
        {
            label.FitFontSize = sizes;
            if (label.Object.ActiveInHierarchy && label.Text.Length > 0) size = Math.Min(size, label.DrawnFontSize);
        }

        foreach (var (label, sizes) in _captions)
            if (sizes is { } own && size < own.Max) label.FitFontSize = (Math.Min(own.Min, size), size);
    }

    private void OnTextChanged(Label changed)
    {
        foreach (var (label, _) in _captions) _isDue |= label == changed;
    }
}
