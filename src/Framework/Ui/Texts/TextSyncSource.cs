namespace BrindleCove.Framework.Ui.Texts;

/// <summary>Writes the text of one label into others, such as the shadows of a headline.</summary>
public sealed class TextSyncSource : Component
{
    private Label _source = null!; // found when the component is created

    public List<Label> TextsToSync = [];

    /// <summary>The label on the same object, if none is given.</summary>
    public Label? Source;

    protected override void OnCreate()
    {
        _source = Source ?? Object.Get<Label>() ?? throw new InvalidOperationException($"{this} has no label to read");
        Label.TextChanged += OnTextChanged;
        OnTextChanged(_source);
    }

    protected override void OnDestroy() => Label.TextChanged -= OnTextChanged;

    private void OnTextChanged(Label changed)
    {
        if (changed != _source) return;
        foreach (var label in TextsToSync) label.Text = _source.Text;
    }
}
