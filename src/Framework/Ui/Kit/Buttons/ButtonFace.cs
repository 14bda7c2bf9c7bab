namespace BrindleCove.Framework.Ui.Kit.Buttons;

/// <summary>The look of a sweet button: its face sinks into the lip while it is pressed, and it turns grey when it can't be used.</summary>
public sealed class ButtonFace : Component
{
    private static readonly SunkStrip Pressed = new(9, 17.5f, 5);

    private Selectable _button = null!; // both are set by the builder before anything runs
    private Image _image = null!;
    private ButtonColor _color;
    private Vector2 _place;

    /// <summary>Everything that moves with the face. What is put here stands in a row.</summary>
    public RectTransform Content { get; private set; } = null!;
    public Label Label { get; private set; } = null!;

    /// <summary>Follows the text: what it costs, or where it leads.</summary>
    public Image? Icon { get; internal set; }

    /// <summary>Stands before a price: what is done for it.</summary>
    public Label? Verb { get; internal set; }

    /// <summary>Stands in the place of the content while there is nothing to pay.</summary>
    public Label? Free { get; internal set; }

    public ButtonColor Color
    {
        get => _color;
        set
        {
            _color = value;
            Show();
        }
    }

    internal void Init(Selectable button, Image image, RectTransform content, Label label, ButtonColor color)
    {
        (_button, _image, Content, Label, _color) = (button, image, content, label, color);
        _place = content.AnchoredPosition;
        _button.StateChanged += Show;
        Show();
    }

    private void Show()
    {
        var color = _button.Interactable ? _color : ButtonColor.Grey;
        var isDown = _button.IsPressed;
        _image.Sprite = Pictures.Ui(ButtonColors.PieceOf(color));
        _image.Sunk = isDown ? Pressed : default;
        Label.Outline = Ink.Line(ButtonColors.LineOf(color));
        Verb?.Outline = Label.Outline;
        Content.AnchoredPosition = isDown ? _place with { Y = _place.Y - Pressed.Depth } : _place;
        if (Free == null) return;
        Free.Outline = Label.Outline;
        Free.Rect().AnchoredPosition = Content.AnchoredPosition;
    }
}
