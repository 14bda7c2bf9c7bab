using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

public class InputField : Selectable
{
    public string Text { get; set; } = "";
    public string Placeholder { get; set; } = "";

    /// <summary>0: no limit.</summary>
    public int CharacterLimit { get; set; }

    public CallList<string> Changed { get; } = new();

    /// <summary>The field lost the keyboard.</summary>
    public CallList<string> EndEdit { get; } = new();

    /// <summary>Enter was pressed.</summary>
    public CallList<string> Submitted { get; } = new();

    /// <summary>Gives the keyboard to this field.</summary>
    public void Focus() { }

    /// <summary>Changes the text without telling anybody.</summary>
    public void SetQuietly(string text) => Text = text;
}
