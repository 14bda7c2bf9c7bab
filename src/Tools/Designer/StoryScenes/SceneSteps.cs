/*
 * Draws the scene as rows of cards and reports a click on one of them. Show throws the old rows
 * away, takes the new ones from StepOrder, and picks a kind of card for each row: faces for
 * people, a wide card for a step alone, narrow ones for steps side by side. A click goes out
 * through Chosen and changes nothing here: which card looks chosen is settled when it is built, so
 * Show has to be called again with the draft.
 */
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Designer.People;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>The steps of a scene in the order in which they run. People who come together share a row.</summary>
public sealed class SceneSteps : Component
{
    private const float Width = 540;
    private const float Height = 440;
    private const float Gap = 4;
    private const float TextLeft = 78;
    private const float NarrowTextLeft = 38;
    private const float TextRight = 16;
    private const float TextGap = 14;
    private const float WidestName = 280;
    /// <summary>
    /// An estimate, by which Tell is given a number of letters for a width. What turns out wider is
    /// shrunk by AddText.
    /// </summary>
    private const float WidthOfLetter = 10;

    /// <summary>A name that would shrink further is broken instead.</summary>
    private const float LeastShare = 0.85f;
    private const int MostPeople = 5;

    /// <summary>
    /// Commands without an entry get "settings" in AddStep. People and narrow cards don't look
    /// here.
    /// </summary>
    private static readonly Dictionary<string, string> Icons = new(StringComparer.Ordinal)
    {
        [CutsceneCommands.ActivateMap] = "map",
        [CutsceneCommands.ChangeMap] = "task-travel",
        ["Dialogue"] = "mail",
        [CutsceneCommands.End] = "stop",
        ["HideCharacter"] = "friends",
        ["MoveAndZoomCamera"] = "video",
        ["MoveCharacter"] = "friends",
        ["Nightfall"] = "moon-on-a-string",
        ["PlayCharacterAnimation"] = "star",
        ["PositionSpeechBubble"] = "mail",
        [CutsceneCommands.SetMapItemCustomState] = "home",
        ["SpeechBubble"] = "mail",
        [CutsceneCommands.Start] = "play",
        ["Wait"] = "clock",
    };

    private readonly ListRows _rows = new();

    public ScrollView List { get; set; } = null!; // set by the scene

    /// <summary>The author wants to see what a step says.</summary>
    public CallList<CutsceneCommandInfo> Chosen { get; } = new();

    internal static SceneSteps AddTo(Builder b, Component board)
    {
        var ground = b.Inset(board, 590, Height).At(Align.UpperLeft, 28, -112);
        var steps = ground.Object.Add<SceneSteps>();
        steps.List = b.ScrollList(ground, Width + 10, Height - 21, spacing: Gap).At(Align.UpperLeft, 12, -10);
        b.NarrowThumb(steps.List, closer: 14);
        return steps;
    }

    public void Show(SceneDraft draft)
    {
        _rows.Clear();
        foreach (var steps in StepOrder.RowsOf(draft.Scene, MostPeople))
        {
            _rows.Add(List, b =>
            {
                // Faces need the most height; narrow cards need a second line for their values,
                // which a wide card has beside the name.
                var height = steps.IsOfPeople ? 110 : steps.Columns.Count == 1 ? 57 : 84;
                var line = b.New<Row>("Steps").Sized(Width, height + 2);
                line.Spacing = Gap;
                // Counts one gap more than there is, then takes one off each card: five people get
                // 544 / 5 - 4 = 104.8, and 5 * 104.8 + 4 * 4 = 540. A row with fewer people keeps
                // that width.
                var width = ((Width + Gap) / (steps.IsOfPeople ? MostPeople : steps.Columns.Count)) - Gap;
                foreach (var step in steps.Columns)
                {
                    // A branch with no step at this point. The empty place keeps the others in
                    // their columns.
                    if (step == null) b.Group(line, "Nothing").Sized(width, height);
                    else if (steps.IsOfPeople) AddPerson(b, line, step, width, draft.Chosen == step);
                    else if (steps.Columns.Count == 1) AddStep(b, line, step, draft.Chosen == step);
                    else AddNarrowStep(b, line, step, new(width, height), draft.Chosen == step);
                }

                return line;
            });
        }
    }

    /// <summary>The last values say most: what they are about comes first, and is long.</summary>
    private static string Tell(CutsceneCommandInfo step, int letters)
    {
        // Goes from the last value to the first and puts each before what is told already. The
        // last one is taken however long it is. With "Mia", "4", "7" and 5 letters it tells "4,
        // 7", as 4 + 3 would be too many.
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
        var card = b.ChoiceCard(line, isChosen, size.X, size.Y, borders).Named($"Step{step.Id}");
        card.Object.Add<Button>().Clicked.Add(() => Chosen.Invoke(step));
        return card;
    }

    private void AddPerson(Builder b, Row line, CutsceneCommandInfo step, float width, bool isChosen)
    {
        var (card, values) = (AddCard(b, line, step, new(width, 110), 1, isChosen), step.Parameters.Values);
        if (Faces.Find(values.GetValueOrDefault(StepKey.Character, "")) is { } face)
            b.Picture(card, face, 70).CenteredAt(Align.UpperCenter, 0, -41);
        else b.Icon(card, "question", 56).CenteredAt(Align.UpperCenter, 0, -41);
        AddNumber(b, card, step, Align.UpperLeft, new(12, -5));
        // Without a column there is no text at all, rather than a lone comma.
        var cell = values.TryGetValue(StepKey.CellX, out var x) ? $"{x}, {values.GetValueOrDefault(StepKey.CellY)}" : "";
        b.Label(card, TextStyle.Small.Sized(21).OneLine, cell, width - 8, 30).At(Align.LowerCenter, 0, 8);
    }

    /// <summary>By which other steps name it.</summary>
    private static void AddNumber(Builder b, Image card, CutsceneCommandInfo step, Align corner, Vector2 place) =>
        b.Label(card, TextStyle.Small.Sized(18).Aligned(Align.MiddleLeft).OneLine, SceneDraft.NumbersOf([step.Id]), 26, 24)
            .At(corner, place.X, place.Y);

    /// <summary>What it says gets the room that its name leaves.</summary>
    private void AddStep(Builder b, Row line, CutsceneCommandInfo step, bool isChosen)
    {
        var card = AddCard(b, line, step, new(Width, 57), ToolPieces.FlatBorders, isChosen);
        AddNumber(b, card, step, Align.MiddleLeft, new(11, 0));
        b.Icon(card, Icons.GetValueOrDefault(step.CommandName, "settings"), 34).CenteredAt(Align.MiddleLeft, 54, 1);
        var name = AddText(b, card, step.CommandName, 24, WidestName, 40).At(Align.MiddleLeft, TextLeft, 1);
        // A name wider than WidestName is shrunk to it, so no more than that is taken off. A name
        // of 150 leaves 540 - 78 - 16 - 150 - 14 = 282, or 28 letters; the least is 152.
        var room = Width - TextLeft - TextRight - Math.Min(WidestName, name.PreferredSize.X) - TextGap;
        AddText(b, card, Tell(step, (int)(room / WidthOfLetter)), 21, room, 40, isName: false, Align.MiddleRight)
            .At(Align.MiddleRight, -TextRight, 1);
    }

    /// <summary>Beside another one. Without a picture; the values stand below the name, and a long name is broken.</summary>
    private void AddNarrowStep(Builder b, Row line, CutsceneCommandInfo step, Vector2 size, bool isChosen)
    {
        var card = AddCard(b, line, step, size, ToolPieces.FlatBorders, isChosen);
        AddNumber(b, card, step, Align.MiddleLeft, new(11, 0));
        // Two columns are 268 wide and leave 222 for text, or 22 letters; three leave about 131,
        // or 13.
        var room = size.X - NarrowTextLeft - 8;
        var told = Tell(step, (int)(room / WidthOfLetter));
        // The values take 22 at the bottom and 6 below them, so the name gets 84 - 32 = 52.
        // Without values it may have 74.
        var roomForName = size.Y - (told == "" ? 10 : 32);
        var name = AddText(b, card, step.CommandName, 20, room, roomForName).At(Align.UpperLeft, NarrowTextLeft, -5);
        // Measured at full size: in a room of 222, a name up to about 261 is merely shrunk, and a
        // wider one is broken.
        if (name.PreferredSize.X * LeastShare > room) name.Text = BrokenInTheMiddle(step.CommandName);
        AddText(b, card, told, 17, room, 22, isName: false).At(Align.LowerLeft, NarrowTextLeft, 6);
    }

    private static Label AddText(Builder b, Image card, string text, float size, float width, float height, bool isName = true,
        Align align = Align.MiddleLeft)
    {
        var label = b.Label(card, (isName ? TextStyle.Number : TextStyle.Small).Sized(size).Aligned(align).OneLine, text, width, height);
        // Text too wide for its place shrinks from its own size down to 12.
        label.FitFontSize = (12, label.Style.Size);
        return label;
    }

    /// <summary>Between two of its words.</summary>
    private static string BrokenInTheMiddle(string name)
    {
        // Takes the capital nearest to the middle, the first of two equally near; doubling the
        // place avoids halves. "MoveAndZoomCamera" has 17 letters and capitals at 4, 7 and 11,
        // which are 9, 3 and 5 off, so it breaks before "Zoom". Without a capital the break goes
        // to the end. The name must not be empty, as Range takes no negative count.
        var place = Enumerable.Range(1, name.Length - 1).Where(place => char.IsUpper(name[place])).DefaultIfEmpty(name.Length)
            .MinBy(place => Math.Abs((place * 2) - name.Length));
        return name.Insert(place, "\n");
    }
}
