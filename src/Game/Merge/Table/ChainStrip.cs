using BrindleCove.Game.Merge.Content;

namespace BrindleCove.Game.Merge.Table;

/// <summary>A chain in small. What nobody has seen yet is a question mark.</summary>
public sealed class ChainStrip : Component
{
    /// <summary>There is room for no more.</summary>
    public const int Longest = 7;

    private const float Margin = 6;

    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;

    private IReadOnlyList<Link> _links = []; // set by Build

    public TableButton Button { get; private set; } = null!;

    /// <param name="definitionId">The one that is marked.</param>
    public void Show(int definitionId)
    {
        var chain = ChainView.StepsOf(definitionId);
        var (width, height) = (this.Rect().Rect.Width, this.Rect().Rect.Height);
        var step = (width - (2 * Margin)) / Math.Max(chain.Count, 5);
        var start = (width - (step * chain.Count)) / 2;
        for (var i = 0; i < _links.Count; i++)
        {
            var link = _links[i];
            link.Root.Object.SetActive(i < chain.Count);
            if (i >= chain.Count) continue;
            var isSelected = chain[i] == definitionId;
            var isKnown = ChainView.IsKnown(chain[i], isSelected);
            link.Root.AnchoredPosition = new(start + ((i + 0.5f) * step), 0);
            link.Frame.Sized(step + 6, height + 6).Object.SetActive(isSelected);
            link.Icon.Object.SetActive(isKnown);
            link.Icon.Sprite = isKnown ? _mergeAtlasManager.FindPicture(chain[i]) : null;
            link.Question.Object.SetActive(!isKnown);
        }
    }

    internal void Build(Builder b)
    {
        var ground = b.Inset(this, this.Rect().Rect.Width, this.Rect().Rect.Height, 0.5f).At(Align.MiddleCenter);
        Button = ground.Object.Add<TableButton>();
        _links = [.. Enumerable.Range(0, Longest).Select(_ => BuildLink(b, ground))];
    }

    private static Link BuildLink(Builder b, Component ground)
    {
        var root = b.Group(ground, "Link").Sized(0, 0).CenteredAt(Align.MiddleLeft);
        var frame = b.ChosenCard(root, 50, 68, 0.4f).CenteredAt(Align.MiddleCenter);
        frame.TakesTouches = false;
        var icon = b.Picture(root, null, 44).CenteredAt(Align.MiddleCenter, 0, 1);
        return new(root, frame, icon, b.Label(root, TextStyle.Number.Sized(30).Colored(Ink.Hint), "?", 40, 40)
            .CenteredAt(Align.MiddleCenter, 0, 1));
    }

    private sealed record Link(RectTransform Root, Image Frame, Image Icon, Label Question);
}
