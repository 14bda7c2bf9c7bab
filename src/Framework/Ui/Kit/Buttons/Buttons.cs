using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Framework.Ui.Kit.Buttons;

/// <summary>Buttons of all kinds.</summary>
public static class ButtonBuilders
{
    public const float Height = 84;
    public const string TapSound = "buttonTap";

    /// <summary>The letters stand in the middle of the face, not of the face and its lip. Long words need the room at the sides.</summary>
    private static readonly Insets Margin = new(14, 4, 14, 14);

    /// <summary>A sweet button with a text for code to fill: <c>button.Face().Label</c>.</summary>
    public static T Button<T>(this Builder b, Component parent, ButtonColor color, float width = 280, float height = Height)
        where T : Button
    {
        var image = b.Slice(parent, ButtonColors.PieceOf(color), width, height).Named("Button");
        var button = image.Object.Add<T>();
        AddTapSound(button);

        var content = b.Group(image, "Content").Filling(Margin);
        var row = content.Object.Add<Row>();
        (row.Spacing, row.ChildAlignment, row.SizesWidth) = (6, Align.MiddleCenter, true);
        var style = TextStyle.Button.Sized(Math.Min(40, height * 0.41f));
        var label = b.Label(content, style, "", width - Margin.Horizontal, height - Margin.Vertical);
        label.Style = label.Style.OneLine;
        image.Object.Add<ButtonFace>().Init(button, image, content, label, color);
        return button;
    }

    /// <summary>A button with the text of a key; see <see cref="Pieces.Write"/>.</summary>
    public static T Button<T>(this Builder b, Component parent, ButtonColor color, string key, float width = 280, float height = Height)
        where T : Button
    {
        var button = b.Button<T>(parent, color, width, height);
        button.Face().Label.Write(key);
        return button;
    }

    public static VelButton Button(this Builder b, Component parent, ButtonColor color, string key, float width = 280,
        float height = Height) =>
        b.Button<VelButton>(parent, color, key, width, height);

    /// <summary>A button with a price in gems, blue unless its class gives it another colour.</summary>
    public static T GemButton<T>(this Builder b, Component parent, float width = 240, float height = Height) where T : Button
    {
        var button = b.Button<T>(parent, ButtonColor.Blue, width, height);
        b.AddIcon(button, "gem");
        if (button is IGemButtonParts parts) b.AddGemStates(button, parts);
        return button;
    }

    /// <summary>Lets a picture follow the text of a button.</summary>
    public static Image AddIcon(this Builder b, Button button, string icon)
    {
        var face = button.Face();
        var size = face.Label.Style.Size * 1.18f;
        face.Icon = b.Icon(face.Content, icon, size);
        return face.Icon.KeepingWidth(size);
    }

    /// <summary>Says before its price what a button does.</summary>
    public static Label Verb(this Builder b, Button button, string key)
    {
        var face = button.Face();
        var verb = b.Label(face.Content, face.Label.Style, "", 20, face.Label.Rect().Rect.Height).Write(key);
        verb.FitFontSize = face.Label.FitFontSize;
        verb.Outline = face.Label.Outline;
        b.Group(face.Content, "Space").Sized(0, 0).MoveToBack();
        verb.Transform.MoveToBack();
        face.Verb = verb;
        return verb;
    }

    /// <summary>A wooden ring with a picture, as it lies over the map.</summary>
    public static T RoundButton<T>(this Builder b, Component parent, string icon, float size) where T : Button
    {
        var button = b.PictureButton<T>(parent, Pictures.Ui("round"), size * 112 / 108);
        b.Icon(button, icon, size * 0.62f).CenteredAt(Align.MiddleCenter, 0, 4);
        return button;
    }

    /// <summary>The first one in a popup is its own; others belong to something on it.</summary>
    public static T CloseButton<T>(this Builder b, Component parent, float size = 84) where T : Button
    {
        var button = b.PictureButton<T>(parent, Pictures.Ui("close"), size).Named("CloseButton");
        if (parent.Object.GetAbove<BasePopup>() is { Cross: null } popup) popup.Cross = button;
        return button;
    }

    /// <summary>A picture that can be pressed. It shrinks a little under the finger.</summary>
    public static T PictureButton<T>(this Builder b, Component parent, Sprite sprite, float height) where T : Button
    {
        var image = b.Picture(parent, sprite, height);
        image.TakesTouches = true;
        var button = image.Object.Add<T>();
        AddTapSound(button);
        image.Object.Add<PressScale>();
        return button;
    }

    /// <summary>Takes taps anywhere on its parent, and isn't seen.</summary>
    public static T TapArea<T>(this Builder b, Component parent, string name) where T : Button
    {
        var area = b.New<Image>(name, parent.Transform).Filling();
        area.Color = Color.Clear;
        return area.Object.Add<T>();
    }

    public static ButtonFace Face(this Button button) =>
        button.Object.Get<ButtonFace>() ?? throw new InvalidOperationException($"{button} has no face: it wasn't built with Button");

    /// <summary>For one that is made by hand.</summary>
    public static void AddTapSound(this Button button)
    {
        if (button is VelButton game) game.Info.UnconditionalClickBehaviourInfos.Add(new SoundBehaviourInfo(TapSound));
    }

    private static void AddGemStates(this Builder b, Button button, IGemButtonParts parts)
    {
        var face = button.Face();
        parts.PriceTag = face.Label;
        parts.DefaultState = face.Content.Object;

        var room = face.Content.Rect;
        face.Free = b.Label(button, face.Label.Style, "", room.Width, room.Height).Filling(Margin).Write("gembutton.free");
        face.Free.Outline = face.Label.Outline;
        face.Free.Object.SetActive(false);
        parts.FreeState = face.Free.Object;

        // Off what stands above and beside it
        var discount = b.Slice(button, "ribbon-small", 96, 42, 0.5f).CenteredAt(Align.UpperRight, -8, -9);
        parts.OriginalAmount = b.Label(discount, TextStyle.On(Ink.OnCoral, 22), "", 80, 30).At(Align.MiddleCenter, 0, 4);
        parts.DiscountArea = discount.Object;
        discount.Object.SetActive(false);
    }
}
