/*
 * Shows the fields of the step chosen in the draft and carries what is typed or picked there back
 * into it. AddTo makes the parts, OnStart joins the bin and the list of commands to the draft, and
 * Show builds the rows for the chosen step. A change in a field goes through Write, a new place
 * through Follow, and both report it by StepsChanged. Nothing in this class calls Show, so its
 * owner has to do so after a change. The lists of fields and the move button belong to the rows on
 * display and are given up with them.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>What the chosen step says, and the buttons that put another behind it or take it out.</summary>
public sealed class SceneStepFields : Component
{
    private const string AddText = "Add...";
    private const string AfterText = "After step";
    private const float FieldWidth = 285;
    private const float CommandWidth = 210;

    /// <summary>The list of commands is wider than its button, for their long names.</summary>
    private const float CommandsWidth = 400;

    /// <summary>Words that nobody has to spell.</summary>
    private static readonly Dictionary<string, IReadOnlyList<string>> Choices = new(StringComparer.Ordinal)
    {
        [StepKey.Character] = [.. CharacterManager.CharacterList, .. CharacterManager.AnimalList],
        [StepKey.OtherCharacter] = [.. CharacterManager.CharacterList, .. CharacterManager.AnimalList],
        [StepKey.Facing] = Enum.GetNames<CharacterFacing>(),
    };

    [Inject] private readonly SceneDraft _draft = null!;
    [Inject] private readonly SceneTables _tables = null!;

    private readonly ListRows _rows = new();
    /// <summary>
    /// What Write hands to the draft. The field for the place isn't among them, as its text goes
    /// through Follow.
    /// </summary>
    private readonly List<(string Key, Func<string> Read)> _fields = [];
    /// <summary>
    /// Fields in which one types, the one for the place included, but no lists to pick from. Show
    /// looks here for the focus.
    /// </summary>
    private readonly List<InputField> _written = [];
    private CutsceneCommandInfo? _shownStep;
    private VelButton? _moveButton;

    public Label NameText { get; set; } = null!; // all of these are set by the scene
    public ScrollView List { get; set; } = null!;
    public Dropdown NewCommand { get; set; } = null!;
    public VelButton RemoveButton { get; set; } = null!;

    /// <summary>What the author sees now.</summary>
    public Func<SceneView> CurrentView { get; set; } = () => default;

    /// <summary>A step has come or gone, or says something else.</summary>
    public CallList StepsChanged { get; } = new();

    /// <summary>The bin was clicked while no step was chosen.</summary>
    public CallList SceneUnwanted { get; } = new();

    internal static SceneStepFields AddTo(Builder b, Component board)
    {
        var group = b.Group(board, nameof(SceneStepFields)).Sized(596, 345).At(Align.UpperLeft, 25, -561);
        var fields = group.Object.Add<SceneStepFields>();
        fields.NameText = b.Label(group, TextStyle.Heading.Sized(30).Aligned(Align.MiddleLeft).OneLine, "", 300, 50)
            .At(Align.UpperLeft, 4, -8);
        fields.NameText.FitFontSize = (18, 30);
        fields.List = b.ScrollList(group, 590, 279, spacing: 2).At(Align.UpperLeft, 0, -66);
        fields.RemoveButton = b.RoundButton<VelButton>(group, "trash", 58).CenteredAt(Align.UpperRight, -32, -32).Named("RemoveStepButton");
        fields.NewCommand = b.LongDropdown(group, CommandsWidth, 54, []).Sized(CommandWidth, 54).At(Align.UpperRight, -70, -6)
            .Named("NewCommand").Flat();
        // The list gets 400 - 210 = 190 more width than the button and moves half of that, 95, to
        // the left, so that it grows to one side.
        var list = fields.NewCommand.List!;
        (list.SizeDelta, list.AnchoredPosition) = (new(CommandsWidth - CommandWidth, 0), new((CommandWidth - CommandsWidth) / 2, 0));
        return fields;
    }

    protected override void OnStart()
    {
        RemoveButton.Clicked.Add(() =>
        {
            if (_draft.Chosen == null)
            {
                SceneUnwanted.Invoke();
                return;
            }

            _draft.RemoveChosen();
            StepsChanged.Invoke();
        });
        // Place 0 is the caption AddText and adds nothing. The list goes back to it after a
        // choice, quietly, so that this doesn't count as another choice.
        NewCommand.Changed.Add(place =>
        {
            if (place > 0) _draft.AddBehindChosen(NewCommand.Options[place], CurrentView());
            NewCommand.SetQuietly(0);
            StepsChanged.Invoke();
        });
    }

    /// <summary>Fields in which somebody is writing stay, unless the step comes anew from its file, or a change was taken back.</summary>
    public void Show()
    {
        var step = _draft.Chosen;
        // Filled once, with the caption at place 0, on which the handler in OnStart relies. Later
        // calls keep the order that GetCommands gave the first time.
        if (NewCommand.Options.Count == 0) NewCommand.Options = [AddText, .. _tables.GetCommands()];
        NameText.Text = step == null ? "Choose a step" : $"{step.Id} {step.CommandName}";
        // Hidden without a step, and for the end, behind which nothing can come.
        NewCommand.Object.SetActive(step is { CommandName: not CutsceneCommands.End });
        // Without a chosen step the bin stands for the whole scene, and there has to be something
        // in it.
        RemoveButton.Object.SetActive(step == null ? _draft.Scene.Data.Count > 0 : SceneDraft.IsBetween(step));
        // Building the rows anew would destroy the field under the author's hands. The rest of the
        // row stays as it is, but the next place may have changed with the text.
        if (step != null && step == _shownStep && _written.Exists(field => field.IsFocused))
        {
            ShowMove();
            return;
        }

        // All that points to the old rows goes with them. A reader left in _fields would make
        // Write put values of the last step into this one, and ShowMove would reach for a
        // destroyed button.
        _shownStep = step;
        _rows.Clear();
        _fields.Clear();
        _written.Clear();
        _moveButton = null;
        if (step == null) return;
        if (SceneDraft.IsBetween(step)) _rows.Add(List, b => MakePlace(b, step));
        // Two fields and the space between them take 2 * 285 + 16 = 586 of 590. Five keys make
        // rows of two, two and one.
        foreach (var pair in SceneTables.KeysOf(step).Chunk(2))
        {
            _rows.Add(List, b =>
            {
                var row = b.New<Row>("Fields").Sized(590, 92);
                (row.Spacing, row.ChildAlignment) = (16, Align.MiddleLeft);
                foreach (var key in pair) AddField(b, row, step, key);
                return row;
            });
        }
    }

    /// <summary>When it begins, and a button that moves it.</summary>
    private Row MakePlace(Builder b, CutsceneCommandInfo step)
    {
        var row = b.New<Row>("Place").Sized(590, 92);
        (row.Spacing, row.ChildAlignment) = (16, Align.MiddleLeft);
        var field = MakeField(b, row, AfterText, SceneDraft.NumbersOf(step.Requirements));
        var ink = field.TextLabel.Color;
        // Colour alone tells whether the step could go there; the draft stays as it is until the
        // text is submitted.
        field.Changed.Add(text => field.TextLabel.Color = _draft.CanChosenFollow(text) ? ink : Ink.Lacking);
        field.Submitted.Add(Follow); // not while it is typed: on the way to 12 stands 1
        // Text that wasn't taken over gives way to the numbers that the step has by then, and the
        // colour of a refused one goes, too.
        field.EndEdit.Add(_ =>
        {
            field.SetQuietly(SceneDraft.NumbersOf(step.Requirements));
            field.TextLabel.Color = ink;
        });
        _moveButton = b.Button(b.Group(row, "Move").Sized(FieldWidth, 90), ButtonColor.Wood, "=", FieldWidth, 58).At(Align.LowerLeft)
            .Named("MoveStepButton");
        _moveButton.Face().SetTextSize(22);
        // The place is asked for at the click, as it may have changed since the button was made.
        _moveButton.Clicked.Add(() => Follow(_draft.NextPlaceOfChosen?.Steps ?? ""));
        ShowMove();
        return row;
    }

    /// <summary>
    /// Both the field and the move button end here. A refused place changes nothing, so nobody is
    /// told.
    /// </summary>
    private void Follow(string steps)
    {
        if (_draft.LetChosenFollow(steps)) StepsChanged.Invoke();
    }

    private void ShowMove()
    {
        // There is none while the step on display has no row for its place.
        if (_moveButton == null) return;
        var place = _draft.NextPlaceOfChosen;
        _moveButton.Object.SetActive(place != null);
        _moveButton.Face().Label.Text = place?.Text ?? "";
    }

    private static RectTransform MakePlaceFor(Builder b, Row row, string key)
    {
        var place = b.Group(row, key).Sized(FieldWidth, 90);
        b.Label(place, TextStyle.Small.Sized(21).Aligned(Align.MiddleLeft).OneLine, key, FieldWidth, 30).At(Align.UpperLeft, 6, 0);
        return place;
    }

    private InputField MakeField(Builder b, Row row, string key, string value)
    {
        var field =
            b.InputField(MakePlaceFor(b, row, key), FieldWidth).Sized(FieldWidth, 56).At(Align.LowerLeft).Named("Field" + key).Flat();
        field.TextLabel.Style = field.TextLabel.Style.Sized(24);
        field.SetMargins(new(18, 4, 18, 6));
        field.SetQuietly(value);
        _written.Add(field);
        return field;
    }

    private void AddField(Builder b, Row row, CutsceneCommandInfo step, string key)
    {
        var value = step.Parameters.GetOptionalParam(key, "");
        // Fixed words come first, then names from the tables. A key that neither knows gets a
        // field for free text.
        if ((Choices.GetValueOrDefault(key) ?? _tables.GetWords(key)) is { } choices)
        {
            if (!SceneTables.IsNeeded(step.CommandName, key)) choices = [.. choices.Prepend("")];
            // The present value leads, so that the list starts with it, even if no table knows it.
            // With "b" of an optional a, b, c the options are b, "", a, c.
            List<string> options = [.. choices.Prepend(value).Distinct()];
            var list = b.LongDropdown(MakePlaceFor(b, row, key), FieldWidth, 56, options).At(Align.LowerLeft).Named("Field" + key).Flat();
            list.Changed.Add(_ => Write());
            _fields.Add((key, () => list.Options[list.Value]));
            return;
        }

        var field = MakeField(b, row, key, value);
        field.Changed.Add(_ => Write());
        _fields.Add((key, () => field.Text));
    }

    /// <summary>
    /// Hands over all fields, not just the changed one. They are read here, so the draft gets what
    /// they hold now.
    /// </summary>
    private void Write()
    {
        _draft.Write(_fields.Select(field => (field.Key, field.Read())));
        StepsChanged.Invoke();
    }
}
