/*
 * Builds controls out of pictures and labels, then attaches the component that runs them and hands
 * it its parts. Ticked switches come from Switch, fading ones from the private Toggle; both lay
 * the "on" picture over the "off" one. Text fields start in AnyField, and LetterField then lays
 * the result out again for several lines. LongDropdown takes a finished Dropdown and swaps its
 * self-sizing list for a scrolling one. Parts are assigned before values and options, which need
 * them.
 */
using BrindleCove.Framework.Ui.Controls;

namespace BrindleCove.Framework.Ui.Kit.Lists;

/// <summary>Switches, sliders, fields and dropdowns.</summary>
public static class ControlBuilders
{
    /// <summary>
    /// Height of an option row, also passed to the scroll list of LongDropdown, so both change
    /// together.
    /// </summary>
    internal const float OptionHeight = 54;
    private const float BarScale = 0.6f;

    /// <summary>What lies between the rim of an open list and its options.</summary>
    internal static readonly Insets ListMargin = new(8, 12, 8, 14);

    /// <summary>On and off.</summary>
    public static Toggle Toggle(this Builder b, Component parent, bool isOn = false) => b.Switch(parent, "toggle", 62, isOn);

    /// <summary>A switch whose two looks fade into each other.</summary>
    public static SettingsToggle SettingsToggle(this Builder b, Component parent)
    {
        var off = b.Picture(parent, Pictures.Ui("toggle-off"), 62).Named("SettingsToggle");
        // Two images select the private overload below, not the public one that takes a bool.
        return b.Toggle(off, b.Picture(off, Pictures.Ui("toggle-on"), 62));
    }

    /// <summary>An icon that switches what it stands for on and off.</summary>
    public static SettingsToggle IconToggle(this Builder b, Component parent, string onIcon, string offIcon, float size)
    {
        var off = b.Icon(parent, offIcon, size).Named("IconToggle");
        return b.Toggle(off, b.Icon(off, onIcon, size));
    }

    /// <summary>One of several things that can be ticked.</summary>
    public static Toggle Checkbox(this Builder b, Component parent, bool isOn = false) => b.Switch(parent, "checkbox", 64, isOn);

    /// <summary>One of several things of which one holds.</summary>
    public static Toggle Radio(this Builder b, Component parent, ToggleGroup group, bool isOn = false)
    {
        // The state is set inside Switch, before the toggle joins its group.
        var toggle = b.Switch(parent, "radio", 64, isOn);
        toggle.Group = group;
        return toggle;
    }

    public static Slider Slider(this Builder b, Component parent, float width, float value = 0)
    {
        var slider = b.New<Slider>("Slider", parent.Transform).Sized(width, 62);
        var ground = slider.Object.Add<Image>(); // so that the knob needn't be hit exactly
        ground.Color = Color.Clear;
        b.Slice(slider, "slider-track", width, 32).At(Align.MiddleCenter);

        // The way is 10 narrower than the slider, so for a width of 300 it is 290 and starts 5 in
        // from either end.
        var way = b.Group(slider, "Way").Sized(width - 10, 22).At(Align.MiddleCenter);
        // The zero size doesn't matter, as Filling stretches the piece over the way.
        var fill = b.Slice(way, "slider-fill", 0, 0).Filling();
        var knob = b.Picture(way, Pictures.Ui("slider-knob"), 62).CenteredAt(Align.MiddleLeft, 0, -2);
        (slider.Fill, slider.Handle) = (fill.RectTransform, knob.RectTransform);
        // Comes after fill and knob are assigned, so that the first value has something to move.
        slider.SetQuietly(value);
        return slider;
    }

    public static InputField InputField(this Builder b, Component parent, float width, string placeholderKey = "", int limit = 0) =>
        b.AnyField<InputField>(parent, width, placeholderKey, limit);

    /// <summary>For a text of several lines.</summary>
    public static LetterField LetterField(this Builder b, Component parent, float width, float height, string placeholderKey, int limit)
    {
        // AnyField builds a field 70 high; the mask inside is stretched, so it follows the new
        // size.
        var field = b.AnyField<LetterField>(parent, width, placeholderKey, limit).Sized(width, height);
        var margin = new Insets(28, 31, 28, 10); // no half line at the upper edge
        ((RectTransform)field.TextLabel.Transform.Parent!).Filling(margin);
        // Typed text and placeholder get the same box and wrapping, so the first letter appears
        // where the hint began. A field of 400 by 200 leaves them 344 by 159.
        foreach (var label in (Label[])[field.PlaceholderLabel!, field.TextLabel])
        {
            label.Style = label.Style with { Wraps = true, Align = Align.UpperLeft };
            label.Sized(width - margin.Horizontal, height - margin.Vertical).At(Align.UpperLeft);
        }
        return field;
    }

    /// <summary>The list opens below it and lies over what follows.</summary>
    public static Dropdown Dropdown(this Builder b, Component parent, float width, IList<string> options)
    {
        var dropdown = b.Slice(parent, "input-field", width, 66).Named("Dropdown").Object.Add<Dropdown>();
        var style = TextStyle.Number.Sized(27).Aligned(Align.MiddleLeft);
        dropdown.Caption = b.Label(dropdown, style, "", width - 76, 44).At(Align.MiddleLeft, 22, 1);
        b.New<DownMark>("Mark", dropdown.Transform).Sized(20, 13).CenteredAt(Align.MiddleRight, -32, 1).TakesTouches = false;

        // A canvas with its own order is drawn over siblings that come later, which would
        // otherwise cover the open list.
        var list = b.New<Canvas>("List", dropdown.Transform);
        (list.OverridesOrder, list.Order) = (true, 1);
        var column = list.Object.Add<Column>();
        column.Padding = ListMargin;
        // The height follows from the rows in the column, so it isn't set here.
        list.Object.Add<ContentFitter>().Vertical = true;
        (column.RectTransform.AnchorMin, column.RectTransform.AnchorMax, column.RectTransform.Pivot) =
            (Vector2.Zero, new(1, 0), new(0.5f, 1));
        // With the anchors on both lower corners of the dropdown and the pivot at the top, the
        // list hangs from the lower edge. Zero here means no width beyond that of the dropdown.
        column.RectTransform.SizeDelta = Vector2.Zero;
        var ground = list.Object.Add<Image>();
        (ground.Sprite, ground.Kind) = (Pictures.Ui("card"), ImageKind.NineSlice);

        dropdown.List = list.RectTransform;
        // Rows are as wide as the list without its rim: 300 gives 300 - 8 - 8 = 284.
        dropdown.MakeRow = (rows, text) => MakeOption(rows, text, width - ListMargin.Horizontal);
        list.Object.SetActive(false);
        // Handed over last, when the list and the way to make rows are known.
        dropdown.Options = options;
        return dropdown;
    }

    /// <summary>A dropdown whose list scrolls when there are many options, and opens upwards at the foot of the screen.</summary>
    public static Dropdown LongDropdown(this Builder b, Component parent, float width, float height, IList<string> options)
    {
        // Starts without options, so that no rows land in the plain list before Rows points into
        // the scroll view.
        var dropdown = b.Dropdown(parent, width, []).Sized(width, height);
        var list = dropdown.List!;
        // Left on, these two would line up the scroll view and its bar like options and size the
        // list by them.
        list.Object.Get<Column>()!.Enabled = list.Object.Get<ContentFitter>()!.Enabled = false;
        var view = b.ScrollList(list, width - ListMargin.Horizontal, OptionHeight, spacing: 0).At(Align.UpperCenter, 0, -ListMargin.Top);
        dropdown.Rows = view.Content;
        var fit = list.Object.Add<DropdownRoom>();
        (fit.Dropdown, fit.View, fit.Bar) = (dropdown, view, b.ScrollThumb(view).Bar);
        // Narrows the bar to 0.6 of its width and leaves its length alone.
        fit.Bar.LocalScale = new(BarScale, 1, 1);
        fit.Bar.AnchoredPosition = Vector2.Zero;
        dropdown.Options = options;
        return dropdown;
    }

    private static T AnyField<T>(this Builder b, Component parent, float width, string placeholderKey, int limit) where T : InputField
    {
        // Ground picture and field component share one object, so sizing the field sizes what is
        // seen.
        var field = b.Slice(parent, "input-field", width, 70).Named("InputField").Object.Add<T>();
        var margin = new Insets(28, 8, 28, 10);
        var room = width - margin.Horizontal;
        // Cuts off text that runs past the margins, since a single line doesn't wrap.
        var view = b.New<RectMask>("View", field.Transform).Filling(margin);
        var style = new TextStyle { Font = Fonts.ExtraBold, Size = 28, Color = Ink.Paper, Align = Align.MiddleLeft, Wraps = false };
        field.PlaceholderLabel = b.Label(view, style.Colored(Ink.Faint), "", room, 50).At(Align.MiddleLeft);
        // Without a key the placeholder stays an empty label; it still exists, and LetterField
        // relies on that.
        if (placeholderKey != "") field.PlaceholderLabel.Write(placeholderKey);

        // Markup is off so that typed tags appear as plain letters, and without a fitting size
        // long input keeps its 28 instead of shrinking.
        field.TextLabel = b.Label(view, style, "", room, 50).At(Align.MiddleLeft);
        (field.TextLabel.Markup, field.TextLabel.FitFontSize) = (false, null);
        field.Caret = b.New<Image>("Caret", view.Transform).Sized(3, 36).At(Align.MiddleLeft);
        (field.Caret.Color, field.Caret.Enabled, field.CharacterLimit) = (Ink.Hint, false, limit);
        return field;
    }

    /// <summary>
    /// The template brings its own builder, so a row can be made whenever the dropdown wants one.
    /// The text is baked in, which is why each row gets a new template.
    /// </summary>
    private static Button MakeOption(Component list, string text, float width) => new Template<Button>("Option", b =>
    {
        var ground = b.New<Image>("Option").Sized(width, OptionHeight);
        // Unseen, but gives the button its full width to be tapped, not just the letters.
        ground.Color = Color.Clear;
        b.Label(ground, TextStyle.Number.Sized(27).Aligned(Align.MiddleLeft), text, width - 40, 44).At(Align.MiddleLeft, 16, 0);
        return ground.Object.Add<Button>();
    }).Create(list.Transform);

    private static Toggle Switch(this Builder b, Component parent, string piece, float height, bool isOn)
    {
        var off = b.Picture(parent, Pictures.Ui(piece + "-off"), height).Named("Toggle");
        // The "off" picture carries the toggle and takes the touches for both looks.
        off.TakesTouches = true;
        var toggle = off.Object.Add<Toggle>();
        // Just the "on" look is handed over; the "off" picture stays underneath as its parent, so
        // hiding it would hide both.
        toggle.OnLook = b.Picture(off, Pictures.Ui(piece + "-on"), height).At(Align.MiddleCenter).Object;
        toggle.SetQuietly(isOn);
        return toggle;
    }

    private static SettingsToggle Toggle(this Builder b, Image off, Image on)
    {
        var toggle = off.Object.Add<SettingsToggle>();
        (toggle.ButtonOffImage, toggle.ButtonOnImage) = (off, on.At(Align.MiddleCenter));

        // The knob is part of both pictures. What is pressed lies over all of them, and fills the way between the rims: with any other
        // width it would move with each click.
        var size = off.RectTransform.Rect.Size;
        // Added after the "on" picture, hence above it, and sized from the "off" picture, so new
        // artwork needs no change here as long as its rim matches RimWidth.
        var area = b.New<Image>("Area", off.Transform).Sized(size.X - (2 * Controls.SettingsToggle.RimWidth), size.Y)
            .At(Align.MiddleCenter);
        area.Color = Color.Clear;
        toggle.Button = area.Object.Add<Button>();
        return toggle;
    }
}
