using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Text;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>Shows the chosen one of several texts, and all of them when it is clicked.</summary>
public class Dropdown : Selectable, IPointerClick
{
    private readonly List<Button> _rows = [];
    private int _value;
    private IList<string> _options = [];

    public int Value
    {
        get => _value;
        set
        {
            var before = _value;
            SetQuietly(value);
            if (_value != before) Changed.Invoke(_value);
        }
    }

    public IList<string> Options
    {
        get => _options;
        set
        {
            if (IsOpen && !value.SequenceEqual(_options)) Close(); // its rows stand for the old ones
            _options = value;
            SetQuietly(Value);
        }
    }

    /// <summary>Shows the chosen text.</summary>
    public Label? Caption { get; set; }

    /// <summary>Holds the rows and is hidden while the list is closed.</summary>
    public RectTransform? List { get; set; }

    /// <summary>Where in the list the rows go. None: the list itself.</summary>
    public RectTransform? Rows { get; set; }

    /// <summary>Makes the row of one option in the list.</summary>
    public Func<RectTransform, string, Button>? MakeRow { get; set; }

    public CallList<int> Changed { get; } = new();

    public bool IsOpen => List.IsAlive() && List.Object.ActiveSelf;

    /// <summary>Changes the value without telling anybody.</summary>
    public void SetQuietly(int value)
    {
        _value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
        if (Caption.IsAlive()) Caption.Text = _value < Options.Count ? Options[_value] : "";
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (List.IsAlive() && e.Hit?.Transform.IsWithin(List) == true) return; // beside its rows
        if (IsOpen) Close();
        else if (CanInteract) Open();
    }

    internal override void OnSwitched()
    {
        base.OnSwitched();
        if (!IsRunning) Close(); // or its window would open again with the list over it
    }

    /// <summary>A press elsewhere closes the list, also after a row was pressed without being chosen.</summary>
    protected override void OnUpdate()
    {
        if (IsOpen && !HasSelection()) Close();
    }

    private bool HasSelection()
    {
        var selected = EventSystem.Selected;
        if (selected == Object) return true;
        foreach (var row in _rows)
        {
            if (selected == row.Object) return true;
        }

        return false;
    }

    private void Open()
    {
        if (!List.IsAlive() || MakeRow == null) return;
        List.Object.SetActive(true);
        for (var i = 0; i < Options.Count; i++)
        {
            var choice = i;
            var row = MakeRow(Rows.Alive() ?? List, Options[i]);
            row.Clicked.Add(() => Choose(choice));
            _rows.Add(row);
        }
    }

    private void Choose(int choice)
    {
        Close();
        Value = choice;
    }

    private void Close()
    {
        foreach (var row in _rows) row.Object.Destroy();
        _rows.Clear();
        List.Alive()?.Object.SetActive(false);
    }
}
