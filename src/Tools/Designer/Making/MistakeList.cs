using System.Globalization;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.Making;

/// <summary>What is wrong in the files, a few at a time. It is there only as long as something is.</summary>
public sealed class MistakeList : Component
{
    private const int ShownMistakes = 3;
    private const float Width = 1000;
    private const float TextWidth = 880;
    private const float LeastHeight = 110;
    private const float Margin = 40;

    /// <summary>How the content tools tell a file from what is wrong in it.</summary>
    internal const string BetweenFileAndMistake = ": " + ChangedContent.Error;

    [Inject] private readonly IslandMaker _maker = null!;

    private IReadOnlyList<string> _shown = [];
    private int _first;

    public Glass Area { get; set; } = null!; // both are set by the scene
    public Label Text { get; set; } = null!;

    /// <returns>Where the sentences stand, to be placed.</returns>
    internal static Glass AddTo(Builder b, Component canvas)
    {
        var list = canvas.Object.Add<MistakeList>();
        list.Area = b.Glass(canvas, Width, LeastHeight).Named(nameof(MistakeList));
        b.Icon(list.Area, "warning", 56).CenteredAt(Align.MiddleLeft, 50, 0);
        list.Text = b.Label(list.Area, TextStyle.OnGlass.Sized(21).Aligned(Align.MiddleLeft), "", TextWidth, LeastHeight)
            .At(Align.MiddleLeft, 94, 0);
        list.Text.FitFontSize = null;
        list.Area.Object.Add<Button>().Clicked.Add(list.ShowNext);
        list.Area.Object.SetActive(false);
        return list.Area;
    }

    protected override void OnUpdate()
    {
        if (_maker.Mistakes == _shown) return;
        (_shown, _first) = (_maker.Mistakes, 0);
        Area.Object.SetActive(_shown.Count > 0);
        Show();
    }

    private void ShowNext()
    {
        _first = _first + ShownMistakes < _shown.Count ? _first + ShownMistakes : 0;
        Show();
    }

    private void Show()
    {
        var last = Math.Min(_first + ShownMistakes, _shown.Count);
        var place = string.Create(CultureInfo.InvariantCulture, $"\n{_first + 1} to {last} of {_shown.Count}. Click for more");
        Text.Text = string.Join('\n', _shown.Take(_first..last).Select(Write)) + (_shown.Count > ShownMistakes ? place : "");
        Text.RectTransform.SetSize(new(TextWidth, Text.PreferredSize.Y));
        Area.RectTransform.SetSize(new(Width, Math.Max(LeastHeight, Text.PreferredSize.Y + Margin)));
        Area.Transform.MoveToFront(); // no list of something else covers it
    }

    private static string Write(string mistake)
    {
        var line = mistake.Replace('<', '(').Replace('>', ')');
        return line.Split(BetweenFileAndMistake, 2) is [var file, var sentence]
            ? $"<color={ToolPieces.PaleHex}>{file}</color> {sentence}"
            : line;
    }
}
