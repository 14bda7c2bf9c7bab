using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.Making;

/// <summary>What is wrong in the files. It is there only as long as something is.</summary>
public sealed class MistakeList : Component
{
    private const int ShownMistakes = 3;

    [Inject] private readonly IslandMaker _maker = null!;

    private IReadOnlyList<string> _shown = [];

    public Glass Area { get; set; } = null!; // both are set by the scene
    public Label Text { get; set; } = null!;

    /// <returns>Where the sentences stand, to be placed.</returns>
    internal static Glass AddTo(Builder b, Component canvas)
    {
        var list = canvas.Object.Add<MistakeList>();
        list.Area = b.Glass(canvas, 752, 190).Named(nameof(MistakeList));
        b.Icon(list.Area, "warning", 56).CenteredAt(Align.MiddleLeft, 50, 0);
        list.Text = b.Label(list.Area, TextStyle.OnGlass.Sized(21).Aligned(Align.MiddleLeft), "", 640, 174).At(Align.MiddleLeft, 94, 0);
        list.Area.Object.SetActive(false);
        return list.Area;
    }

    protected override void OnUpdate()
    {
        if (_maker.Mistakes == _shown) return;
        _shown = _maker.Mistakes;
        Area.Object.SetActive(_shown.Count > 0);
        var more = _shown.Count - ShownMistakes;
        Text.Text = string.Join('\n', _shown.Take(ShownMistakes).Select(line => line.Replace('<', '(').Replace('>', ')'))) + (more > 0 ? $"\n{more} more" : "");
    }
}
