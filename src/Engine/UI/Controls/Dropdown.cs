using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

public class Dropdown : Selectable
{
    public int Value { get; set; }
    public IList<string> Options { get; set; } = [];
    public CallList<int> Changed { get; } = new();

    /// <summary>Changes the value without telling anybody.</summary>
    public void SetQuietly(int value) => Value = value;
}
