/*
 * Lets numbers and texts be typed into cheat arguments. Each change goes to Follow, which colours
 * the text by Fits and, while pinned, hands it to Take; otherwise Take waits until editing ends.
 * RefreshView goes the other way, from argument to field. IsPinned has to be set before SetTarget,
 * which decides whether to listen for the end of editing.
 */
using System.Globalization;

namespace BrindleCove.Tools.Cheats.Overlay.Widgets;

/// <summary>A field for something to type. The argument follows when the field is left, or at once while the entry is pinned.</summary>
public abstract class CheatArgumentViewInputField<T> : CheatArgumentView<T> where T : CheatArgumentBase
{
    private Color _ink;

    public InputField Field { get; set; } = null!; // both are set by the builder
    public bool IsPinned { get; set; }

    protected abstract string Text { get; }

    public override void SetTarget(T argument)
    {
        // Read before the base call, whose RefreshView already paints with it.
        _ink = Field.TextLabel.Color;
        Field.Changed.Add(Follow);
        if (!IsPinned) Field.EndEdit.Add(Take);
        base.SetTarget(argument);
    }

    public override void RefreshView()
    {
        base.RefreshView();
        if (Field.Text != Text) Field.SetQuietly(Text);
        // The text now comes from the argument, so the colour of a rejected one goes.
        Field.TextLabel.Color = _ink;
    }

    protected abstract void Take(string text);

    /// <summary>The argument can hold that.</summary>
    protected abstract bool Fits(string text);

    protected virtual void Follow(string text)
    {
        Field.TextLabel.Color = Fits(text) ? _ink : Ink.Lacking;
        if (IsPinned) Take(text);
    }
}

public sealed class CheatArgumentViewInt : CheatArgumentViewInputField<CheatArgumentInt>
{
    protected override string Text => Target.Value?.ToString(CultureInfo.InvariantCulture) ?? "";
    protected override bool Fits(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out _);

    protected override void Take(string text)
    {
        var (fits, before) = (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value), Target.Value);
        // Unreadable text leaves 0 in value: "12a" becomes 0 while pinned, else null.
        Target.Value = fits || IsPinned ? value : null;
        // From 5, typing 6 calls back; 5 again or an empty field doesn't.
        if (fits && value != before) Target.OnValueChanged?.Invoke(value);
    }
}

public sealed class CheatArgumentViewFloat : CheatArgumentViewInputField<CheatArgumentFloat>
{
    protected override string Text => Target.Value?.ToString(CultureInfo.InvariantCulture) ?? "";
    protected override bool Fits(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out _);

    /// <summary>
    /// Same rule as for whole numbers, but with no callback; "1e2" is taken as 100.
    /// </summary>
    protected override void Take(string text) =>
        Target.Value = float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) || IsPinned ? value : null;
}

public sealed class CheatArgumentViewString : CheatArgumentViewInputField<CheatArgumentString>
{
    protected override string Text => Target.Value ?? "";
    protected override bool Fits(string text) => true;

    protected override void Take(string text) => Target.Value = text;

    protected override void Follow(string text)
    {
        // First the base, so a pinned argument already holds the text when the callback runs.
        base.Follow(text);
        Target.OnInputChangeCallback?.Invoke(text);
    }
}
