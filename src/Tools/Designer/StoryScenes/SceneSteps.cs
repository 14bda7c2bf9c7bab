using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>The steps of a scene in the order in which they run. People who come together share a row.</summary>
public sealed class SceneSteps : Component
{
    private const float Width = 540;
    private const int MostPeople = 5;
    private const int LettersInRow = 36;
    private const float FlatBorders = 0.72f; // whole ones would meet in the middle of a row

    private static readonly Dictionary<string, string> Icons = new(StringComparer.Ordinal)
    {
        ["ActivateMap"] = "map",
        ["ChangeMap"] = "task-travel",
        ["Dialogue"] = "mail",
        ["End"] = "stop",
        ["HideCharacter"] = "friends",
        ["MoveAndZoomCamera"] = "video",
        ["MoveCharacter"] = "friends",
        ["Nightfall"] = "moon-on-a-string",
        ["PlayCharacterAnimation"] = "star",
        ["PositionSpeechBubble"] = "mail",
        ["SetMapItemCustomState"] = "home",
        ["SpeechBubble"] = "mail",
        ["Start"] = "play",
        ["Wait"] = "clock",
    };

    private readonly List<SceneObject> _rows = [];

    public ScrollView List { get; set; } = null!; // set by the scene

    /// <summary>The author wants to see what a step says.</summary>
    public CallList<CutsceneCommandInfo> Chosen { get; } = new();

    internal static SceneSteps AddTo(Builder b, Component board)
    {
        var ground = b.Inset(board, 590, 505).At(Align.UpperLeft, 28, -112);
        var steps = ground.Object.Add<SceneSteps>();
        steps.List = b.ScrollList(ground, Width + 10, 484, spacing: 4).At(Align.UpperLeft, 12, -10);
        var bar = b.ScrollThumb(steps.List).Transform.Parent!;
        bar.LocalScale = new(0.6f, 1, 1);
        ((RectTransform)bar).AnchoredPosition = new(22, 0);
        return steps;
    }

    public void Show(SceneDraft draft)
    {
        foreach (var row in _rows) row.Destroy();
        _rows.Clear();
        foreach (var steps in StepOrder.RowsOf(draft.Scene, MostPeople))
        {
            var row = new Template<Row>("Steps", b =>
            {
                var line = b.New<Row>("Steps").Sized(Width, StepOrder.IsPerson(steps[0]) ? 112 : 59);
                line.Spacing = 4;
                foreach (var step in steps) AddButton(b, line, step, draft.Chosen == step);
                return line;
            }).Create(List.Content);
            _rows.Add(row.Object);
        }
    }

    /// <summary>The last values say most: what they are about comes first, and is long.</summary>
    private static string Tell(CutsceneCommandInfo step, int letters)
    {
        var told = "";
        foreach (var value in step.Parameters.Values.Values.Reverse().Select(value => value.ReplaceLineEndings(" ")))
        {
            if (told != "" && told.Length + value.Length > letters) break;
            told = told == "" ? value : $"{value}, {told}";
        }

        return told;
    }

    private void AddButton(Builder b, Row line, CutsceneCommandInfo step, bool isChosen)
    {
        var isPerson = StepOrder.IsPerson(step);
        var (width, height) = isPerson ? (((Width + 4) / MostPeople) - 4, 110f) : (Width, 57f);
        var card = b.Slice(line, isChosen ? "card-chosen" : "card", width, height, isPerson ? 1 : FlatBorders).Named($"Step{step.Id}");
        var button = card.Object.Add<Button>();
        button.Clicked.Add(() => Chosen.Invoke(step));
        var values = step.Parameters.Values;
        if (isPerson)
        {
            if (Pictures.FindPortrait(values.GetValueOrDefault("Character", "").ToLowerInvariant()) is { } face) b.Picture(card, face, 70).CenteredAt(Align.UpperCenter, 0, -41);
            b.Label(card, TextStyle.Small.Sized(21).OneLine, $"{values.GetValueOrDefault("CellX")}, {values.GetValueOrDefault("CellY")}", width - 8, 30).At(Align.LowerCenter, 0, 8);
            return;
        }

        b.Icon(card, Icons.GetValueOrDefault(step.CommandName, "settings"), 34).CenteredAt(Align.MiddleLeft, 30, 1);
        var name = b.Label(card, TextStyle.Number.Sized(24).Aligned(Align.MiddleLeft).OneLine, step.CommandName, 300, 40).At(Align.MiddleLeft, 58, 1);
        name.FitFontSize = (16, 24);
        var text = b.Label(card, TextStyle.Small.Sized(21).Aligned(Align.MiddleRight).OneLine, Tell(step, LettersInRow - step.CommandName.Length), 260, 40).At(Align.MiddleRight, -16, 1);
        text.FitFontSize = (12, 21);
    }
}
