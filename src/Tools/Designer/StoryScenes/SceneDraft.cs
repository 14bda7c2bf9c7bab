using System.Globalization;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Designer.Service;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>What its author sees of the island while they write.</summary>
/// <param name="Cell">In the middle.</param>
/// <param name="Zoom">0 is the nearest view, 1 the farthest.</param>
/// <param name="Ground">The nearest place to it where people can stand.</param>
public readonly record struct SceneView(Vector2I Cell, float Zoom, Vector2I Ground)
{
    /// <returns>What a new step says at first; none: nothing.</returns>
    public object? ValueOf(string key, bool isForPeople) => key switch
    {
        StepKey.CellX when isForPeople => Ground.X,
        StepKey.CellY when isForPeople => Ground.Y,
        StepKey.CellX or StepKey.TargetCellX => Cell.X,
        StepKey.CellY or StepKey.TargetCellY => Cell.Y,
        StepKey.TargetZoom => Math.Round(Zoom, 2),
        StepKey.Facing => "LeftDown", // towards the player
        _ => null,
    };
}

/// <summary>The scene on the desk as its author has it now, saved or not. It outlives an island that is loaded anew.</summary>
public sealed class SceneDraft
{
    /// <summary>What a click on the island writes, whichever of these a step has.</summary>
    private static readonly (string X, string Y)[] Places =
        [(StepKey.CellX, StepKey.CellY), (StepKey.TargetCellX, StepKey.TargetCellY), (StepKey.CameraX, StepKey.CameraY)];

    private readonly Stack<List<CutsceneCommandInfo>> _formerSteps = new();
    private string _inFile = TextOf(new());

    /// <summary>The step whose fields are being written: all that is typed there is one change.</summary>
    private CutsceneCommandInfo? _written;

    public CutsceneInfo Scene { get; private set; } = new();
    public CutsceneCommandInfo? Chosen { get; set; }

    public string Text => TextOf(Scene);

    /// <summary>Something here is in no file.</summary>
    public bool IsChanged => Text != _inFile;

    /// <summary>It was saved, and no tables have brought it since.</summary>
    public bool IsAwaited { get; set; }

    /// <summary>What the plate says of it: when it was saved, or that its file has changed.</summary>
    public string Remark { get; set; } = "";

    /// <summary>
    /// Puts a copy of a scene on the desk. The chosen step stays, if it is still there. If it is the same scene, even this can be taken
    /// back: what is read from the file may be older than what its author has just saved there.
    /// </summary>
    public void Take(CutsceneInfo scene)
    {
        IsAwaited = false;
        if (TextOf(scene) == Text)
        {
            _inFile = Text;
            return;
        }

        var isSame = scene.Name == Scene.Name;
        if (isSame) Remember();
        else _formerSteps.Clear();
        var chosen = isSame ? Chosen?.Id : null;
        Scene = new() { Name = scene.Name, ComesBeforeRewards = scene.ComesBeforeRewards, Data = scene.Data.ConvertAll(Copy) };
        Chosen = Scene.Data.Find(step => step.Id == chosen);
        (_inFile, Remark) = (Text, "");
    }

    /// <summary>Puts a scene on the desk that nobody has written yet.</summary>
    /// <param name="name">Free in all files. Its author may choose another.</param>
    /// <param name="view">What it shows first.</param>
    public void Begin(string name, SceneView view)
    {
        var start = new CutsceneCommandInfo
        {
            Id = 1,
            CommandName = CutsceneCommands.Start,
            NextCommands = [2],
            Parameters = CutsceneCommandParameters.Of((StepKey.CameraX, view.Cell.X), (StepKey.CameraY, view.Cell.Y),
                (StepKey.CameraZoom, Math.Round(view.Zoom, 2))),
        };
        Scene = new() { Name = name, Data = [start, new() { Id = 2, CommandName = CutsceneCommands.End, Requirements = [1] }] };
        (Chosen, _inFile, IsAwaited, Remark) = (start, "", false, "");
        _formerSteps.Clear();
    }

    /// <summary>Takes back the last change of its steps.</summary>
    /// <returns>False: none is left.</returns>
    public bool Undo()
    {
        var now = Text;
        while (_formerSteps.TryPop(out var steps))
        {
            Scene.Data = steps;
            Chosen = steps.Find(step => step.Id == Chosen?.Id);
            _written = null;
            if (Text != now) return true;
        }

        return false;
    }

    /// <summary>It is in no file yet, and can still have any name.</summary>
    public bool IsNew => _inFile == "";

    /// <param name="text">Of the scene as it went to its file. Its author may have written on since.</param>
    public void NoteSaved(string text) => (_inFile, IsAwaited) = (text, true);

    /// <summary>Whether somebody else has written a scene since it was put on the desk.</summary>
    public bool IsOlderThan(CutsceneInfo scene) => TextOf(scene) != _inFile;

    /// <param name="values">All of the chosen step, in the order of the file. Those without a text are left out.</param>
    public void Write(IEnumerable<(string Key, string Value)> values)
    {
        if (Chosen == null) return;
        if (_written != Chosen) Remember();
        _written = Chosen;
        Chosen.Parameters =
            CutsceneCommandParameters.Of([.. values.Where(pair => pair.Value != "").Select(pair => (pair.Key, (object)pair.Value))]);
    }

    /// <param name="cell">On the island.</param>
    /// <param name="keys">What a step of this kind can have.</param>
    /// <returns>Whether the chosen step has a place.</returns>
    public bool Place(Vector2I cell, IReadOnlyList<string> keys)
    {
        if (Chosen == null || Array.Find(Places, place => keys.Contains(place.X)) is not { X: not null } place) return false;
        _written = null;
        Write(SceneTables.KeysOf(Chosen).Select(key =>
            (key, key == place.X ? Number(cell.X) : key == place.Y ? Number(cell.Y) : Chosen.Parameters.GetOptionalParam(key, ""))));
        _written = null; // a click is a change of its own
        return true;
    }

    /// <summary>
    /// The new step runs after the chosen one, and before what came after that. People come together, and all else waits for all of them.
    /// </summary>
    /// <param name="command">What it does.</param>
    /// <param name="view">It happens in the middle of that, until the author says where.</param>
    public void AddBehindChosen(string command, SceneView view = default)
    {
        if (Chosen is not { CommandName: not CutsceneCommands.End } before) return;
        Remember();
        var step = new CutsceneCommandInfo { Id = Scene.Data.Max(other => other.Id) + 1, CommandName = command };
        var keys = SceneTables.KeysOf(command);
        step.Parameters =
            CutsceneCommandParameters.Of([.. keys.Select(key => (key, view.ValueOf(key, SceneTables.IsForPeople(keys))))
            .Where(pair => pair.Item2 != null).Select(pair => (pair.key, pair.Item2!))]);
        Scene.Data.Insert(Scene.Data.IndexOf(before) + 1, step);
        var links = new SceneLinks(Scene);
        links.PutBehind(step.Id, before.Id);
        if (StepOrder.IsPerson(before))
        {
            var group =
                Scene.Data.FindAll(other => StepOrder.IsPerson(other) && other.Requirements.ToHashSet().SetEquals(before.Requirements));
            links.LetFollow(step.Id, StepOrder.IsPerson(step) ? before.Requirements : group.ConvertAll(person => person.Id));
        }

        Chosen = step;
    }

    /// <summary>What came before it leads to what came after it. Beginning and end stay.</summary>
    public void RemoveChosen()
    {
        if (Chosen is not { } gone || !IsBetween(gone)) return;
        Remember();
        new SceneLinks(Scene).TakeOut(gone.Id);
        Scene.Data.Remove(gone);
        Chosen = null;
    }

    /// <summary>The chosen step begins as soon as others are over.</summary>
    /// <param name="steps">Their numbers, with commas.</param>
    /// <returns>False: that can't be.</returns>
    public bool LetChosenFollow(string steps)
    {
        if (!CanChosenFollow(steps)) return false;
        Remember();
        return new SceneLinks(Scene).LetFollow(Chosen!.Id, ReadNumbers(steps));
    }

    /// <summary>Whether <see cref="LetChosenFollow"/> would do it.</summary>
    public bool CanChosenFollow(string steps) => Chosen != null && IsBetween(Chosen) && CanChosenFollow(ReadNumbers(steps));

    /// <summary>
    /// Where the chosen step can move with one click: it runs together with the step before it, or after those that ran together with it.
    /// </summary>
    public (string Text, string Steps)? NextPlaceOfChosen
    {
        get
        {
            if (Chosen == null || !IsBetween(Chosen)) return null;
            var beside = Scene.Data.FindAll(step => step != Chosen && IsBetween(step)
                && step.Requirements.ToHashSet().SetEquals(Chosen.Requirements));
            if (beside.Count > 0) return PlaceAfter(beside.ConvertAll(step => step.Id), "Behind " + beside[0].CommandName);
            return Chosen.Requirements.Count == 1 && Scene.Data.Find(step => step.Id == Chosen.Requirements[0]) is { } before
                && IsBetween(before)
                ? PlaceAfter(before.Requirements, "Beside " + before.CommandName) : null;
        }
    }

    /// <summary>A scene as one text, to compare it.</summary>
    public static string TextOf(CutsceneInfo scene) => JsonSupport.Serialize(CutsceneCMSData.Of(scene));

    public static string NumbersOf(IEnumerable<int> steps) => string.Join(", ", steps.Select(Number));

    public static bool IsBetween(CutsceneCommandInfo step) => step.CommandName is not (CutsceneCommands.Start or CutsceneCommands.End);

    private (string Text, string Steps)? PlaceAfter(List<int> steps, string text) =>
        CanChosenFollow(steps) ? (text, NumbersOf(steps)) : null;

    /// <summary>Tried on a copy. Nothing may wait for two choices, of which the player takes one.</summary>
    private bool CanChosenFollow(IReadOnlyCollection<int> steps)
    {
        var trial = new CutsceneInfo { Data = Scene.Data.ConvertAll(Copy) };
        return new SceneLinks(trial).LetFollow(Chosen!.Id, steps) && trial.FindBehindTwoChoices() == null;
    }

    private void Remember()
    {
        _formerSteps.Push(Scene.Data.ConvertAll(Copy));
        _written = null;
    }

    /// <returns>0 for what is no number: no step has it.</returns>
    private static List<int> ReadNumbers(string steps) =>
        [.. steps.Split(',').Select(text =>
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : 0).Distinct()];

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static CutsceneCommandInfo Copy(CutsceneCommandInfo step) => new()
    {
        Id = step.Id,
        CommandName = step.CommandName,
        Requirements = [.. step.Requirements],
        NextCommands = [.. step.NextCommands],
        Parameters = CutsceneCommandParameters.Of([.. step.Parameters.Values.Select(pair => (pair.Key, (object)pair.Value))]),
        NodePositionX = step.NodePositionX,
        NodePositionY = step.NodePositionY,
    };
}
