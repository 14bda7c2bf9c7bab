using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>The steps of a scene in the order in which they run. People who come together share a row.</summary>
public sealed class SceneSteps : Component
{
    private const float Width = 540;
    private const float Height = 440;
    private const float Gap = 4;
    private const float TextLeft = 78;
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
        var ground = b.Inset(board, 590, Height).At(Align.UpperLeft, 28, -112);
        var steps = ground.Object.Add<SceneSteps>();
        steps.List = b.ScrollList(ground, Width + 10, Height - 21, spacing: Gap).At(Align.UpperLeft, 12, -10);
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
                var line = b.New<Row>("Steps").Sized(Width, steps.IsOfPeople ? 112 : 59);
                line.Spacing = Gap;
                var width = ((Width + Gap) / (steps.IsOfPeople ? MostPeople : steps.Columns.Count)) - Gap;
                foreach (var step in steps.Columns)
                {
                    if (step == null) b.Group(line, "Nothing").Sized(width, 57);
                    else if (steps.IsOfPeople) AddPerson(b, line, step, width, draft.Chosen == step);
                    else AddStep(b, line, step, width, draft.Chosen == step);
                }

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

    private Image AddCard(Builder b, Row line, CutsceneCommandInfo step, Vector2 size, float borders, bool isChosen)
    {
        var card = b.Slice(line, isChosen ? "card-chosen" : "card", size.X, size.Y, borders).Named($"Step{step.Id}");
        card.Object.Add<Button>().Clicked.Add(() => Chosen.Invoke(step));
        return card;
    }

    private void AddPerson(Builder b, Row line, CutsceneCommandInfo step, float width, bool isChosen)
    {
        var (card, values) = (AddCard(b, line, step, new(width, 110), 1, isChosen), step.Parameters.Values);
        if (Pictures.FindPortrait(values.GetValueOrDefault("Character", "").ToLowerInvariant()) is { } face)
            b.Picture(card, face, 70).CenteredAt(Align.UpperCenter, 0, -41);
        else b.Icon(card, "question", 56).CenteredAt(Align.UpperCenter, 0, -41);
        AddNumber(b, card, step, Align.UpperLeft, new(12, -5));
        var cell = values.TryGetValue("CellX", out var x) ? $"{x}, {values.GetValueOrDefault("CellY")}" : "";
        b.Label(card, TextStyle.Small.Sized(21).OneLine, cell, width - 8, 30).At(Align.LowerCenter, 0, 8);
    }

    /// <summary>By which other steps name it.</summary>
    private static void AddNumber(Builder b, Image card, CutsceneCommandInfo step, Align corner, Vector2 place) =>
        b.Label(card, TextStyle.Small.Sized(18).Aligned(Align.MiddleLeft).OneLine, SceneDraft.NumbersOf([step.Id]), 26, 24).At(corner, place.X, place.Y);

    /// <summary>In a narrow column the values stand below the name.</summary>
    private void AddStep(Builder b, Row line, CutsceneCommandInfo step, float width, bool isChosen)
    {
        var (card, isNarrow) = (AddCard(b, line, step, new(width, 57), FlatBorders, isChosen), width < Width);
        AddNumber(b, card, step, Align.MiddleLeft, new(11, 0));
        b.Icon(card, Icons.GetValueOrDefault(step.CommandName, "settings"), 34).CenteredAt(Align.MiddleLeft, 54, 1);
        var room = isNarrow ? width - 88 : 290;
        var nameStyle = TextStyle.Number.Sized(isNarrow ? 21 : 24).Aligned(Align.MiddleLeft).OneLine;
        var name = b.Label(card, nameStyle, step.CommandName, room, isNarrow ? 26 : 40).At(Align.MiddleLeft, TextLeft, isNarrow ? 11 : 1);
        name.FitFontSize = (10, name.Style.Size);
        var told = Tell(step, isNarrow ? (int)(room / 10) : LettersInRow - step.CommandName.Length);
        var textStyle = TextStyle.Small.Sized(isNarrow ? 17 : 21).Aligned(isNarrow ? Align.MiddleLeft : Align.MiddleRight).OneLine;
        var text = b.Label(card, textStyle, told, isNarrow ? room : 260, isNarrow ? 22 : 40);
        text.FitFontSize = (10, text.Style.Size);
        if (isNarrow) text.At(Align.MiddleLeft, TextLeft, -12);
        else text.At(Align.MiddleRight, -16, 1);
    }
}
