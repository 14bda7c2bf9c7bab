/*
 * Turns the arguments of an entry into widgets below one new column. Make runs a builder once for
 * all arguments: Add picks the method for each kind, and that method makes the row, sets the
 * view's parts and ends in Show, which ties view and argument together. Between arguments the
 * builder remembers an open row of buttons and an open paper for texts, so neighbours of the same
 * kind can share them. Make returns the root, to be destroyed as a whole, and the views, to be
 * refreshed later; ArgumentList keeps both.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Cheats.Overlay.Widgets;

/// <summary>Makes one widget for each argument that can be seen, one below the other. Buttons share a row as long as they fit.</summary>
internal sealed class ArgumentBuilders(Builder b, ArgumentLook look, Column column)
{
    private const float Gap = 10;
    private const float ButtonBorder = 48;
    /// <summary>
    /// The width of a letter is only estimated, as this share of the text size, so that a button's
    /// width is known before the button is made.
    /// </summary>
    private const float LetterShare = 0.58f;
    /// <summary>
    /// The longest name of an info on paper gets 0.8 * 700 = 560 of the line, so something is
    /// always left for the value.
    /// </summary>
    private const float MostForName = 0.8f;

    /// <summary>
    /// In the order of the arguments, but not one for each: a description that is only a line adds
    /// none, nor does a kind that Add passes over.
    /// </summary>
    private readonly List<IArgumentView> _views = [];
    /// <summary>
    /// The row that still takes buttons; null makes the next button start a new one.
    /// </summary>
    private Row? _buttons;
    /// <summary>
    /// The paper that still takes descriptions; null makes the next one start a new paper.
    /// </summary>
    private Column? _texts;
    /// <summary>
    /// What is free in the open row of buttons. It means nothing while there is no such row.
    /// </summary>
    private float _left;

    /// <summary>Below <paramref name="parent"/>, whose other children stay.</summary>
    public static (SceneObject Root, List<IArgumentView> Views) Make(RectTransform parent, ArgumentLook look,
        IEnumerable<CheatArgumentBase> arguments)
    {
        // Filled inside the template's build function, which runs during Create and so before the
        // return. The template is made for this one call, as it captures the look and the
        // arguments.
        List<IArgumentView> views = [];
        var root = new Template<Column>("Arguments", b =>
        {
            var column = b.New<Column>("Arguments").Sized(look.Width, 100);
            (column.Spacing, column.ChildAlignment) = (look.IsPinned ? 2 : 6, Align.UpperCenter);
            // Lets the column's height follow its widgets; the 100 above is only a start.
            column.Object.Add<ContentFitter>().Vertical = true;
            var builders = new ArgumentBuilders(b, look, column);
            foreach (var argument in arguments) builders.Add(argument);
            views = builders._views;
            return column;
        }).Create(parent);
        return (root.Object, views);
    }

    private void Add(CheatArgumentBase argument)
    {
        // Any other kind closes the open row or paper, even one that shows nothing. Button,
        // button, number, button thus gives two rows of buttons on paper, and a separator still
        // parts two groups when pinned, though it isn't drawn there.
        if (argument is not CheatArgumentButton) _buttons = null;
        if (argument is not CheatArgumentDescription) _texts = null;
        switch (argument)
        {
            case CheatArgumentInt number: AddField<CheatArgumentViewInt, CheatArgumentInt>(number); break;
            case CheatArgumentFloat number: AddField<CheatArgumentViewFloat, CheatArgumentFloat>(number); break;
            case CheatArgumentString text: AddField<CheatArgumentViewString, CheatArgumentString>(text); break;
            case CheatArgumentBool choice: AddToggle(choice); break;
            case CheatArgumentButton button: AddButton(button); break;
            // Must stand before the plain dropdown case, which would otherwise take the pinned
            // ones too.
            case CheatArgumentDropdown choice when look.IsPinned: AddOptions(choice); break;
            case CheatArgumentDropdown choice: AddDropdown(choice); break;
            case CheatArgumentInfo info: AddInfo(info); break;
            case CheatArgumentDescription text: AddDescription(text); break;
            // What matches no case gets no widget and raises no error, so a new kind of argument
            // needs a case here to be seen.
            case CheatArgumentSeperator when !look.IsPinned: AddSeperator(); break;
        }
    }

    private void AddField<TView, T>(T argument) where TView : CheatArgumentViewInputField<T>, new() where T : CheatArgumentBase
    {
        var view = AddRow<TView, T>(argument);
        var field = b.InputField(view, look.FieldWidth).Sized(look.FieldWidth, look.FieldHeight).At(Align.MiddleRight).Flat();
        // The field is made for paper; on glass it is recoloured before the view gets it.
        if (look.IsPinned) DarkenField(field);
        (view.Field, view.IsPinned) = (field, look.IsPinned);
        Show(view, argument);
    }

    private static void DarkenField(InputField field)
    {
        // Without its sprite the image is a plain dark area, so text and caret have to become
        // light to be seen on it.
        var image = field.Object.Get<Image>()!;
        (image.Sprite, image.Color) = (null, Color.Black.WithAlpha(0.4f));
        field.TextLabel.Style = TextStyle.OnGlass.Aligned(Align.MiddleLeft);
        field.SetMargins(new(12, 2, 12, 2));
        field.Caret!.Color = Color.White;
    }

    private void AddToggle(CheatArgumentBool argument)
    {
        // The toggle is small, so the name may take all but 100 of the line, and not just the
        // usual label width.
        var view = AddRow<CheatArgumentViewBool, CheatArgumentBool>(argument, wideLabel: true);
        view.Toggle = look.IsPinned ? Small(b.Checkbox(view), 40).At(Align.MiddleRight) : Small(b.Toggle(view), 50).At(Align.MiddleRight);
        Show(view, argument);
    }

    private void AddButton(CheatArgumentButton argument)
    {
        var size = look.IsPinned ? 21 : 24;
        // On paper a key of 10 letters gives 10 * 24 * 0.58 + 48 = 187.2, and "OK" is raised to
        // 106. No button gets wider than the line, so each fits into a fresh row. Pinned buttons
        // take the whole line.
        var width = look.IsPinned ? look.Width : Math.Clamp((argument.Key.Length * size * LetterShare) + ButtonBorder, 106, look.Width);
        if (_buttons == null || width > _left)
        {
            _buttons = b.New<Row>("Buttons", column.Transform).Sized(look.Width, look.IsPinned ? 46 : 58);
            (_buttons.Spacing, _buttons.ChildAlignment, _left) = (Gap, Align.MiddleLeft, look.Width);
        }

        // Three buttons of 187.2 leave 700 - 3 * 197.2 = 108.4, so a fourth starts a new row.
        // Pinned, the first leaves -10, and every button stands alone.
        _left -= width + Gap;
        var button = b.Button<VelButton>(_buttons, ButtonColor.Wood, width, look.IsPinned ? 46 : 58).Named(argument.Key);
        button.Face().SetTextSize(size);
        var view = button.Object.Add<CheatArgumentViewButton>();
        (view.Button, view.Label) = (button, button.Face().Label);
        Show(view, argument);
    }

    private void AddDropdown(CheatArgumentDropdown argument)
    {
        var view = AddRow<CheatArgumentViewDropdown, CheatArgumentDropdown>(argument);
        view.Dropdown = b.LongDropdown(view, look.FieldWidth, look.FieldHeight, [.. argument.Options]).At(Align.MiddleRight).Flat();
        Show(view, argument);
    }

    private void AddOptions(CheatArgumentDropdown argument)
    {
        var view = AddRow<CheatArgumentViewOptions, CheatArgumentDropdown>(argument, wideLabel: true);
        // Each dropdown adds a group of its own, though all groups sit on the same column, so
        // choosing in one list doesn't clear another.
        var group = column.Object.Add<ToggleGroup>();
        foreach (var option in argument.Options)
        {
            var row = b.Group(column, "Option").Sized(look.Width, 40);
            // Kept in the order of argument.Options, so the position in the one list is the
            // position in the other.
            view.Options.Add(Small(b.Radio(row, group), 34).At(Align.MiddleLeft, 8));
            // Markup is off so that an option with signs in it is shown as it is written.
            b.Label(row, look.Value.Aligned(Align.MiddleLeft), option, look.Width - 60, 34).At(Align.MiddleLeft, 54, 0).Markup = false;
        }

        Show(view, argument);
    }

    private void AddInfo(CheatArgumentInfo argument)
    {
        var view = AddRow<CheatArgumentViewInfo, CheatArgumentInfo>(argument, height: look.IsPinned ? 34 : 44);
        // On paper the value gets what the name leaves, less two gaps: a name of 300 gives 700 -
        // 300 - 20 = 380, and the longest gives 120. On glass its share is fixed.
        var width = look.IsPinned ? look.Width * 0.64f : look.Width - MakeRoomFor(argument.Key, view.Label!) - (2 * Gap);
        view.Value = b.Label(view, look.Value.OneLine, "", width, look.IsPinned ? 32 : 42).At(Align.MiddleRight);
        view.Value.Markup = false;
        Show(view, argument);
    }

    /// <summary>A name that is too long for its column isn't broken: the value gets what it leaves of the line.</summary>
    private float MakeRoomFor(string key, Label name)
    {
        // The label is still empty at this point, and its preferred size can only be measured with
        // the text in it.
        name.Text = key;
        // Never narrower than the usual label, 256 on paper, so that short names keep their
        // column.
        var width = Math.Clamp(name.PreferredSize.X, look.LabelWidth, look.Width * MostForName);
        name.Sized(width, name.RectTransform.Rect.Height);
        return width;
    }

    private void AddDescription(CheatArgumentDescription argument)
    {
        var text = CheatText.Read(argument.Value, look.Blue);
        // A heading stands outside of any paper, and the texts after it start a new one.
        if (text.IsHeading) _texts = null;
        // On paper, texts that follow each other share a sheet, made when the first needs it.
        // Pinned texts go straight into the column.
        var place = text.IsHeading || look.IsPinned ? column : _texts ??= AddPaper();
        // The 44 are the paper's padding at both sides, 22 each; change them together with
        // AddPaper.
        var width = place == column ? look.Width : look.Width - 44;
        // An empty text still gets its label and view, unless it has a line: then the line is all
        // that is made.
        if (text.Text != "" || !text.HasLine)
        {
            var style = (look.IsPinned ? look.Value : look.Value.Sized(23)).Aligned(Align.UpperLeft);
            var label = b.Label(place, style, text.Text, width);
            label.FitFontSize = null;
            var view = label.Object.Add<CheatArgumentViewDescription>();
            (view.Text, view.Blue) = (label, look.Blue);
            Show(view, argument);
        }

        if (text.HasLine) AddLine(place, width);
    }

    private void AddLine(Column place, float width)
    {
        if (!look.IsPinned)
        {
            b.Divider(place, width * 0.7f);
            return;
        }

        var line = b.New<Image>("Line", place.Transform).Sized(width * 0.8f, 2);
        line.Color = Color.FromHex(look.Blue);
    }

    /// <summary>
    /// Goes round Show: the view joins the list without being given an argument.
    /// </summary>
    private void AddSeperator() => _views.Add(b.Divider(column, look.Width - 80).Object.Add<CheatArgumentViewSeperator>());

    private Column AddPaper()
    {
        var paper = b.Inset(column, look.Width, 60).Object.Add<Column>();
        (paper.Padding, paper.Spacing, paper.ChildAlignment) = (new Insets(22, 16, 22, 20), 8, Align.UpperCenter);
        paper.Object.Add<ContentFitter>().Vertical = true;
        return paper;
    }

    private TView AddRow<TView, T>(T argument, bool wideLabel = false, float height = 0)
        where TView : CheatArgumentView<T>, new() where T : CheatArgumentBase
    {
        // The object is named by the key, and ArgumentList finds the field that was being typed in
        // by this name when the widgets are made anew. A height of 0 means the row height of the
        // look.
        var view = b.New<RectTransform>(argument.Key, column.Transform)
            .Sized(look.Width, height > 0 ? height : look.RowHeight).Object.Add<TView>();
        var width = wideLabel ? look.Width - 100 : look.LabelWidth;
        view.Label = b.Label(view, look.Label, "", width, look.RowHeight - 6).At(Align.MiddleLeft);
        return view;
    }

    /// <summary>
    /// Comes last in each method, when the view already has the parts that it shows the argument
    /// with.
    /// </summary>
    private void Show<T>(CheatArgumentView<T> view, T argument) where T : CheatArgumentBase
    {
        view.SetTarget(argument);
        _views.Add(view);
    }

    private static Toggle Small(Toggle toggle, float height)
    {
        // The whole toggle is scaled, picture and all, so its parts keep their proportions: one
        // that is 80 high and should be 40 gets 0.5.
        var scale = height / toggle.RectTransform.Rect.Height;
        toggle.Transform.LocalScale = new(scale, scale, 1);
        return toggle;
    }
}
