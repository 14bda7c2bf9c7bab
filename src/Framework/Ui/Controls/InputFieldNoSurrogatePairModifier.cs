namespace BrindleCove.Framework.Ui.Controls;

/// <summary>Keeps pictures and other rare characters out of a text field.</summary>
public sealed class InputFieldNoSurrogatePairModifier : Component
{
    /// <summary>The one on the same object, if none is given.</summary>
    public InputField? InputField;

    protected override void OnCreate()
    {
        InputField ??= Object.Get<InputField>() ?? throw new InvalidOperationException($"{this} has no field to watch");
        InputField.Changed.Add(Filter);
        Filter(InputField.Text);
    }

    private void Filter(string text)
    {
        if (text.Any(char.IsSurrogate)) InputField!.SetQuietly(string.Concat(text.Where(character => !char.IsSurrogate(character))));
    }
}
