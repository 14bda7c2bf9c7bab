namespace BrindleCove.Framework.Ui.Kit.Showing;

/// <summary>
/// For the <see cref="Showing.Rehearsal"/>: everything as in a list that cuts its rows off in the middle of a pixel, while rows cut their
/// pictures. For each way to cut, the graphics card needs a program of its own for one picture, for several that are drawn at once, for
/// turned ones, for letters and for light.
/// </summary>
internal static class CutRows
{
    /// <summary>What is cut off, in units of the canvas: less than a letter.</summary>
    private const float Overhang = 15;

    /// <summary>The corners of the masks, each of which lies in the one before.</summary>
    private static readonly float[][] Masks = [[], [0], [20], [0, 20], [20, 20]];

    public static IEnumerable<Action<Canvas>> Scenes => Masks.Select(corners => (Action<Canvas>)(canvas => Show(canvas, corners)));

    private static void Show(Canvas canvas, float[] corners)
    {
        Component place = new SceneObject("Cut", canvas.Transform).Add<RectTransform>().Filling(new Insets(Overhang + 10.3f));
        foreach (var corner in corners)
        {
            // Each cuts something off the other
            var mask = Add<RectMask>(place).Filling(new Insets(-Overhang, Overhang, Overhang, -Overhang));
            (mask.CornerRadius, place) = (corner, mask);
        }

        // Pictures on top of each other are drawn together, whatever canvas they lie on, unless something else lies between them.
        var sprite = Sprite.Of(new Texture2D(64, 64));
        Add<Image>(AddRow(place)).Sprite = sprite;
        Add<Glow>(AddRow(place));
        var turned = Add<Image>(AddRow(place));
        (turned.Sprite, turned.Transform.LocalEulerAngles) = (sprite, new(0, 0, 5));
        AddLetters(AddRow(place));

        var several = AddRow(place);
        AddHalf(several, sprite, 0);
        AddHalf(several, sprite, 0.5f);
        AddLetters(several);
        AddHalf(several, sprite, 0.5f);
    }

    private static void AddLetters(Component row)
    {
        var letters = Add<Label>(row);
        (letters.Style, letters.Text) = (letters.Style with { Align = Align.MiddleLeft }, "Aa");
    }

    private static void AddHalf(Component row, Sprite sprite, float left)
    {
        var picture = Add<Image>(row);
        (picture.Sprite, picture.Rect().AnchorMin, picture.Rect().AnchorMax) = (sprite, new(left, 0), new(left + 0.5f, 1));
    }

    private static Canvas AddRow(Component place) => new SceneObject("Row", place.Transform).Add<Canvas>().Filling();

    /// <summary>It stands out, or nothing of it would be cut.</summary>
    private static T Add<T>(Component place) where T : Component, new() =>
        new SceneObject(typeof(T).Name, place.Transform).Add<T>().Filling(new Insets(-Overhang));
}
