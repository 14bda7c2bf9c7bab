using BrindleCove.Framework.Ui.Kit;

namespace BrindleCove.Game.Story.Guides;

/// <summary>The arrows that call for a tap. Their tip lies where they point.</summary>
public static class ArrowTemplates
{
    private const float Height = 104;

    public static Template<WorldArrowComponent> WorldArrow { get; } = new("WorldArrow", b =>
    {
        var (root, button) = NewArrow(b);
        var arrow = root.Object.Add<WorldArrowComponent>();
        arrow.Button = button;
        return arrow;
    });

    public static Template<UIArrowComponent> ScreenArrow { get; } = new("ScreenArrow", b =>
    {
        var (root, button) = NewArrow(b);
        var arrow = root.Object.Add<UIArrowComponent>();
        arrow.Button = button;
        return arrow;
    });

    private static (RectTransform Root, Button Button) NewArrow(Builder b)
    {
        var root = b.New<RectTransform>("Arrow").Sized(0, 0);
        var button = b.PictureButton<Button>(root, Pictures.Ui("guide-arrow"), Height).Named("ArrowButton").At(Align.LowerCenter, 0, 6);
        button.Object.Add<Bobbing>();
        return (root, button);
    }
}
