using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Text;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>A line of text that the player types. For several there is <see cref="LetterField"/>.</summary>
public class InputField : Selectable, IPointerClick, ITypist, ISelect, IDeselect
{
    private const float ChosenHeight = 1.3f;
    private const float ChosenAlpha = 0.3f;
    private const float LineHeight = 1.2f; // about that

    private string _text = "";
    private int _cursor;
    private int _composed; // characters behind it that an input method may still change; they are no part of the text
    private bool _isAllChosen;
    private (Vector2 Size, Color Color)? _thinCaret;

    public string Text
    {
        get => _text;
        set
        {
            if (_text == Limit(value)) return;
            SetQuietly(value);
            Changed.Invoke(_text);
        }
    }

    public string Placeholder
    {
        get => PlaceholderLabel.Alive()?.Text ?? "";
        set
        {
            if (PlaceholderLabel.IsAlive()) PlaceholderLabel.Text = value;
        }
    }

    /// <summary>0: no limit.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>Characters that may be typed; none: all.</summary>
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>Where the text is shown. Its markup has to be off: these are the player's words.</summary>
    public Label TextLabel { get; set; } = null!; // set by whoever builds the field
    public Label? PlaceholderLabel { get; set; }
    public Image? Caret { get; set; }

    public bool IsFocused => Input.Typist == this;

    public CallList<string> Changed { get; } = new();

    /// <summary>There was no room for all that was typed or pasted. Comes after the change.</summary>
    public CallList Overfilled { get; } = new();

    /// <summary>The field lost the keyboard.</summary>
    public CallList<string> EndEdit { get; } = new();

    /// <summary>Escape was pressed. The field has lost the keyboard by then.</summary>
    public CallList Escaped { get; } = new();

    /// <summary>Enter was pressed, where that doesn't begin a new line.</summary>
    public CallList<string> Submitted { get; } = new();

    /// <summary>Enter begins a new line.</summary>
    protected virtual bool TakesLines => false;

    /// <summary>Where the text is seen, with room for the caret behind it.</summary>
    private Rect View
    {
        get
        {
            var view = ((RectTransform)TextLabel.Transform.Parent!).Rect;
            return view with { Width = view.Width - (_thinCaret?.Size.X ?? 0) };
        }
    }

    private static InputSystem Input => GameLoop.Current.Get<InputSystem>();

    /// <summary>Gives the keyboard to this field.</summary>
    public void Focus()
    {
        if (!CanInteract) return;
        EventSystem.Select(Object);
        if (Object.ActiveInHierarchy) TakeKeyboard(); // it may have been locked when it was selected
    }

    /// <summary>Whatever is typed next takes the place of the whole text.</summary>
    public void ChooseAll()
    {
        (_cursor, _isAllChosen) = (_text.Length, _text.Length > 0);
        Show();
    }

    /// <summary>Changes the text without telling anybody.</summary>
    public void SetQuietly(string text)
    {
        (_text, _isAllChosen) = (Limit(text), false);
        _cursor = _text.Length;
        Show();
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsFocused) MoveCursor(CharacterUnder(e.Position));
        else if (EventSystem.Selected == Object) TakeKeyboard(); // it didn't when it was selected
    }

    public virtual void OnSelect() => TakeKeyboard();

    public virtual void OnDeselect() => LoseKeyboard();

    void ITypist.OnText(string text) => Insert(text);

    void ITypist.OnEditing(string text)
    {
        if (_isAllChosen && text.Any(sign => Accepts?.Invoke(sign) ?? true)) Cut(0, _text.Length); // as typed letters do
        Show(text);
    }

    void ITypist.OnKey(PlatformEvent.KeyChanged key)
    {
        if (key.Key == Key.Enter && TakesLines) Insert("\n");
        else if (key.Key == Key.Enter) Submit();
        else if (key.Key == Key.Escape) Escape();
        else if (key is { Control: true, Key: Key.V }) Insert(ReadClipboard());
        else if (key is { Control: true, Key: Key.C } && _text.Length > 0) App.Copy(_text);
        else if (key is { Control: true, Key: Key.X } && _isAllChosen) TakeOut();
        else if (key is { Control: true, Key: Key.A }) ChooseAll();
        else if (key.Key is Key.Backspace or Key.Delete && _isAllChosen) Cut(0, _text.Length);
        else if (key.Key == Key.Backspace && _cursor > 0) Cut(Before(_cursor), _cursor);
        else if (key.Key == Key.Delete && _cursor < _text.Length) Cut(_cursor, After(_cursor));
        else if (key.Key == Key.Left) MoveCursor(Before(_cursor));
        else if (key.Key == Key.Right) MoveCursor(After(_cursor));
        else if (key.Key == Key.Home) MoveCursor(CharacterAt(CaretPlace() with { X = float.MinValue }));
        else if (key.Key == Key.End) MoveCursor(CharacterAt(CaretPlace() with { X = float.MaxValue }));
        else if (key.Key == Key.Up) MoveToLine(1);
        else if (key.Key == Key.Down) MoveToLine(-1);
    }

    protected override void OnDisable()
    {
        LoseKeyboard();
        if (EventSystem.Selected == Object) EventSystem.Select(null); // or the next click on it would change nothing
    }

    private void Submit()
    {
        Submitted.Invoke(_text);
        if (EventSystem.Selected == Object) EventSystem.Select(null);
    }

    private void Escape()
    {
        EventSystem.Select(null);
        Escaped.Invoke();
    }

    private void TakeKeyboard()
    {
        if (!CanInteract || IsFocused) return;
        Input.Typist = this;
        TellPlatform(true);
        MoveCursor(GameLoop.Current.Get<PointerSystem>().PressedAt is { } place ? CharacterUnder(place) : _text.Length);
    }

    private void LoseKeyboard()
    {
        if (!IsFocused) return;
        Input.Typist = null;
        _isAllChosen = false;
        TellPlatform(false);
        Show();
        EndEdit.Invoke(_text);
    }

    private void Insert(string typed)
    {
        var allowed = string.Concat(typed.Where(c => c == '\n' ? TakesLines : !char.IsControl(c) && (Accepts?.Invoke(c) ?? true)));
        var (text, place) = _isAllChosen ? ("", 0) : (_text, _cursor);
        var fitting = CharacterLimit > 0 ? SeenCharacters.Shorten(allowed, CharacterLimit - text.Length) : allowed;
        if (fitting.Length > 0) Change(text.Insert(place, fitting), place + fitting.Length);
        if (fitting.Length < allowed.Length) Overfilled.Invoke();
    }

    /// <summary>Words that stood in several lines, or in cells of a table, stay apart in a single line.</summary>
    private string ReadClipboard()
    {
        var text = GameLoop.Current.Host.Platform.Paste() ?? "";
        if (TakesLines) return text.Replace('\t', ' ');
        return string.Join(' ', text.Split(['\r', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries));
    }

    private void TakeOut()
    {
        App.Copy(_text);
        Cut(0, _text.Length);
    }

    private void Cut(int from, int to) => Change(_text.Remove(from, to - from), from);

    private void Change(string text, int cursor)
    {
        (_text, _cursor, _isAllChosen) = (text, cursor, false);
        Show();
        Changed.Invoke(_text);
    }

    private void MoveCursor(int place)
    {
        // A click on the right half of a character may have found a part of it that nobody sees.
        (_cursor, _isAllChosen) = (place <= 0 ? 0 : After(Before(Math.Min(place, _text.Length))), false);
        Show();
    }

    private void MoveToLine(int above) =>
        MoveCursor(CharacterAt(CaretPlace() + new Vector2(0, above * LineHeight * TextLabel.Style.Size)));

    private int Before(int place) => SeenCharacters.Before(_text, place);
    private int After(int place) => SeenCharacters.After(_text, place);
    private string Limit(string text) => CharacterLimit > 0 ? SeenCharacters.Shorten(text, CharacterLimit) : text;

    private void Show(string editing = "")
    {
        if (!TextLabel.IsAlive()) return;
        var shown = _text.Insert(_cursor, editing);
        _composed = editing.Length;
        if (shown.EndsWith('\n')) shown += ' '; // or the caret had nowhere to stand in the new line
        if (!IsFocused && shown != TextLabel.Text) TextLabel.RectTransform.AnchoredPosition = default; // the last one may have been moved
        TextLabel.Text = shown;
        if (PlaceholderLabel.IsAlive()) PlaceholderLabel.Enabled = shown.Length == 0;
        if (!Caret.IsAlive()) return;
        Caret.Enabled = IsFocused;
        var (size, color) = _thinCaret ??= (Caret.RectTransform.SizeDelta, Caret.Color);
        (Caret.RectTransform.SizeDelta, Caret.Color) = (size, color);
        if (IsFocused) PlaceCaret();
    }

    /// <summary>Over the whole text, so that the player sees what they have chosen.</summary>
    private void WidenCaret()
    {
        var (boxes, line, label) = (TextLabel.MeasureCharacters(), TextLabel.Style.Size, TextLabel.RectTransform);
        var (left, right) = (boxes.Min(box => box.Left), boxes.Max(box => box.Right));
        var (low, high) = (boxes.Min(box => box.Baseline), boxes.Max(box => box.Baseline));
        var caret = Caret!.RectTransform;
        caret.SizeDelta = new(right - left, high - low + (line * ChosenHeight));
        Caret.Color = Caret.Color.WithAlpha(ChosenAlpha);
        var middle = ((low + high) / 2) + (line * CaretPlaces.MiddleOfLetters) + label.LocalPosition.Y;
        caret.LocalPosition = new(left + label.LocalPosition.X, TextLabel.Style.Wraps ? middle : caret.LocalPosition.Y, 0);
    }

    /// <summary>Also moves a text that is too long, so that the caret can be seen.</summary>
    private void PlaceCaret()
    {
        var (label, view, size) = (TextLabel.RectTransform, View, TextLabel.Style.Size);
        var seen = CaretPlace() + label.LocalPosition.AsVector2();
        MoveText(TextLabel.Style.Wraps
            ? Math.Max(0, view.Y + size - seen.Y) - Math.Max(0, seen.Y - view.YMax + (size * CaretPlaces.MiddleOfLine))
            : Math.Max(0, view.X - seen.X) - Math.Max(0, seen.X - view.XMax));
    }

    /// <summary>The caret goes with it. Nothing stays hidden on one side while there is room on the other.</summary>
    /// <param name="way">To the right, or upwards if it has several lines.</param>
    private protected void MoveText(float way)
    {
        var (label, view, size) = (TextLabel.RectTransform, View, TextLabel.Style.Size);
        var (place, end, caret) = (label.AnchoredPosition, CaretPlaces.Of(TextLabel, int.MaxValue), Caret!.RectTransform);
        var unmoved = label.LocalPosition.AsVector2() - place;
        if (TextLabel.Style.Wraps) place.Y = Math.Clamp(place.Y + way, 0, Math.Max(0, view.Y + size - end.Y - unmoved.Y));
        else place.X = Math.Clamp(place.X + way, Math.Min(0, view.XMax - end.X - unmoved.X), 0);
        label.AnchoredPosition = place;

        var stand = CaretPlace() + label.LocalPosition.AsVector2();
        caret.LocalPosition = new(stand.X, TextLabel.Style.Wraps ? stand.Y : caret.LocalPosition.Y, 0);
        if (_isAllChosen) WidenCaret();
    }

    private Vector2 CaretPlace() => CaretPlaces.Of(TextLabel, _cursor + _composed);

    private int CharacterUnder(Vector2 pixels) => CharacterAt(TextLabel.RectTransform.ToLocal(new(pixels, 0)).AsVector2());

    /// <summary>In the text, to which what is still composed doesn't belong.</summary>
    private int CharacterAt(Vector2 place)
    {
        var seen = CaretPlaces.CharacterAt(TextLabel, place);
        return seen <= _cursor ? seen : Math.Max(_cursor, seen - _composed);
    }

    private void TellPlatform(bool on)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        RectTransform.WorldCorners(corners);
        GameLoop.Current.Host.Platform.TypeText(on, Rect.Between(corners[0].AsVector2(), corners[2].AsVector2()));
    }
}
