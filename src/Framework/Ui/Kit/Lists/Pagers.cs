using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;

namespace BrindleCove.Framework.Ui.Kit.Lists;

/// <summary>The parts of a pager: arrows at both sides of what is paged, and a row for the dots below.</summary>
public sealed record PagerParts(RectTransform Dots, VelButton Previous, VelButton Next);

/// <summary>A dot of a pager; one of its two looks is shown.</summary>
public sealed record PageDotParts(RectTransform Root, SceneObject Chosen, SceneObject Other)
{
    public void Show(bool isChosen)
    {
        Chosen.SetActive(isChosen);
        Other.SetActive(!isChosen);
    }
}

public static class PagerBuilders
{
    private const string Chosen = "Chosen";
    private const string Other = "Other";

    private static readonly Template<RectTransform> DotTemplate = new("Dot", b => b.PageDot().Root);

    /// <summary>Lies over the area that is paged.</summary>
    public static PagerParts Pager(this Builder b, Component area)
    {
        var next = b.PictureButton<VelButton>(area, Pictures.Ui("arrow-button"), 92).CenteredAt(Align.MiddleRight, 46, 0).Named("Next");
        var previous = b.PictureButton<VelButton>(area, Pictures.Ui("arrow-button"), 92).CenteredAt(Align.MiddleLeft, -46, 0)
            .Named("Previous");
        previous.Transform.LocalScale = new(-1, 1, 1);
        return new(b.Row(area, 6).At(Align.LowerCenter).RectTransform, previous, next);
    }

    /// <summary>For the pages of a window: the left and right key turn them, too.</summary>
    public static PagerParts HearKeys(this PagerParts pager)
    {
        pager.Dots.Parent!.Object.Add<PagerKeys>().Pager = pager;
        return pager;
    }

    /// <summary>One more page.</summary>
    public static PageDotParts AddDot(this PagerParts pager)
    {
        var dot = DotTemplate.Create(pager.Dots);
        return new(dot, dot.Find(Chosen)!.Object, dot.Find(Other)!.Object);
    }

    /// <summary>Arrows for a row that may be longer than its view.</summary>
    public static ScrollArrows ScrollArrows(this Builder b, ScrollView view)
    {
        var pager = b.Pager(view);
        var arrows = view.Object.Add<ScrollArrows>();
        foreach (var arrow in new[] { pager.Next, pager.Previous }) arrow.Object.Add<CanvasGroup>();
        (arrows.View, arrows.NextButton, arrows.PreviousButton) = (view, pager.Next, pager.Previous);
        return arrows;
    }

    public static PageDotParts PageDot(this Builder b)
    {
        var root = b.New<RectTransform>("Dot").Sized(30, 30);
        var other = b.Picture(root, Pictures.Ui("page-dot-off"), 30).At(Align.MiddleCenter).Named(Other);
        var chosen = b.Picture(root, Pictures.Ui("page-dot-on"), 30).At(Align.MiddleCenter).Named(Chosen);
        return new(root, chosen.Object, other.Object);
    }
}
