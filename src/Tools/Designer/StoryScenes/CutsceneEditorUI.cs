/*
 * Builds and runs the board on which the scenes of an island are written. AddTo makes the
 * controls, OnStart ties them to their actions, and OnUpdate follows the active island and the
 * version of the tables. What is being edited lives in _draft; Take fills it from the tables, and
 * ShowChoice and ShowSteps draw it, so they have to be called after it changes. Choosing or
 * beginning another scene, changing the island and quitting first pass through AskBeforeReplacing,
 * which asks if there are unsaved changes.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.Start;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>
/// The scenes of the island, the steps of the chosen one, and the buttons that play and save it. It is hidden while a scene plays.
/// </summary>
public sealed class CutsceneEditorUI : Component
{
    private const float Width = 646;
    private const float Side = 28;
    private const float NameWidth = 430;

    [Inject] private readonly SceneTables _tables = null!;
    [Inject] private readonly SceneDraft _draft = null!;
    [Inject] private readonly SceneSaver _saver = null!;
    [Inject] private readonly IslandMaker _maker = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapDesignerSceneLoader _sceneLoader = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;

    /// <summary>Only where nobody has named an island.</summary>
    [Inject(Optional = true)] private readonly IslandsFirst? _islandsFirst = null;

    /// <summary>
    /// The scenes of the island shown last. TakeAnother may take a name out before the tables do.
    /// </summary>
    private List<string> _names = [];
    /// <summary>
    /// What OnUpdate drew last. As long as the island and the version are the same, it leaves the
    /// draft and the lists alone.
    /// </summary>
    private (string? Island, int Version) _shown;
    private bool _isTransparencySet;
    /// <summary>
    /// True while the file holds something else than the draft was taken from. Save then asks which
    /// of the two stays.
    /// </summary>
    private bool _isOutdated;
    /// <summary>
    /// The very list that Play last gave to the maker. It is compared by reference, to tell its own
    /// complaints from those of others.
    /// </summary>
    private IReadOnlyList<string> _missingWords = [];

    public CanvasGroup CanvasGroup { get; set; } = null!; // all of these are set by the scene
    public Dropdown Choice { get; set; } = null!;

    /// <summary>In the place of the choice, while nobody has saved the scene.</summary>
    public InputField NameField { get; set; } = null!;
    public VelButton NewButton { get; set; } = null!;
    public SceneSteps Steps { get; set; } = null!;
    public SceneStepFields Fields { get; set; } = null!;
    public IslandChoice SelectionArea { get; set; } = null!;
    public VelButton PlaySceneButton { get; set; } = null!;
    public VelButton SaveButton { get; set; } = null!;
    public VelButton CloseButton { get; set; } = null!;
    public VelButton UnloadButton { get; set; } = null!;
    public VelButton ToggleTransparencyButton { get; set; } = null!;

    internal static CutsceneEditorUI AddTo(Builder b, Component canvas)
    {
        var ui = canvas.Object.Add<CutsceneEditorUI>();
        ui.CanvasGroup = canvas.Object.Add<CanvasGroup>();
        ui.UnloadButton = b.RoundButton<VelButton>(canvas, "map", 88).CenteredAt(Align.UpperLeft, 70, -196).Named("UnloadButton");
        ui.ToggleTransparencyButton = b.RoundButton<VelButton>(canvas, "task-tree", 88).CenteredAt(Align.UpperLeft, 176, -196)
            .Named("ToggleTransparencyButton");

        var board = b.Board(canvas, Width, 1032).At(Align.UpperRight, -24, -24);
        ui.Steps = SceneSteps.AddTo(b, board);
        ui.Fields = SceneStepFields.AddTo(b, board);
        ui.PlaySceneButton = b.Button(board, ButtonColor.Green, "=Play", 374, 80).At(Align.LowerLeft, Side - 6, 30)
            .Named("PlaySceneButton");
        b.AddIcon(ui.PlaySceneButton, "play").Transform.MoveToBack();
        ui.SaveButton = b.Button(board, ButtonColor.Wood, "=Save", 200, 80).At(Align.LowerRight, -Side + 6, 30).Named("SaveSceneButton");
        ui.CloseButton = b.CloseButton<VelButton>(board, 72).CenteredAt(Align.UpperRight, -56, -56).Named("CloseSceneButton");
        // The name field gets the same corner and size. ShowChoice keeps exactly one of the two
        // active.
        ui.Choice = b.LongDropdown(board, NameWidth, 62, []).At(Align.UpperLeft, Side - 6, -28).Named("SceneChoice");
        ui.NameField = b.InputField(board, NameWidth).Sized(NameWidth, 62).At(Align.UpperLeft, Side - 6, -28).Named("SceneName");
        ui.NewButton = b.PictureButton<VelButton>(board, Pictures.Ui("plus"), 64).CenteredAt(Align.UpperLeft, NameWidth + 62, -58)
            .Named("NewSceneButton");
        ui.SelectionArea = IslandChoice.AddTo(b, canvas);
        return ui;
    }

    protected override void OnStart()
    {
        Choice.Changed.Add(place =>
        {
            var name = Choice.Options[place]; // the list may be another one by the time of the answer
            // If the author stays with the draft, ShowChoice puts the dropdown back, which already
            // shows the other name.
            AskBeforeReplacing(() => Take(name), ShowChoice);
        });
        NewButton.Clicked.Add(() => AskBeforeReplacing(BeginScene));
        NameField.Changed.Add(name => _draft.Scene.Name = name);
        Steps.Chosen.Add(step =>
        {
            // Choosing the chosen step again lets go of it.
            _draft.Chosen = _draft.Chosen == step ? null : step;
            ShowSteps();
        });
        // A function and not a value, since the camera may have moved by the time the fields ask.
        Fields.CurrentView = () => CurrentView;
        Fields.StepsChanged.Add(ShowSteps);
        Fields.SceneUnwanted.Add(AskBeforeDeleting);
        PlaySceneButton.Clicked.Add(Play);
        SaveButton.Clicked.Add(Save);
        CloseButton.Clicked.Add(() => AskBeforeLeaving(App.Quit));
        UnloadButton.Clicked.Add(() => AskBeforeLeaving(() => SelectionArea.Show(LoadMap)));
        ToggleTransparencyButton.Clicked.Add(() =>
        {
            if (_isTransparencySet) SetOpaqueItems();
            else SetTransparentItems();
        });
        Listen<CutscenePlayStartedSignal>(() => SetVisible(false));
        Listen<CutscenePlayFinishedSignal>(() => SetVisible(true));
    }

    protected override void OnUpdate()
    {
        UnloadButton.Interactable = !_sceneLoader.IsChangingIsland; // one after the other
        // SetVisible stops the touches while a scene plays, so nothing can be undone under a
        // running scene.
        var mayUndo = CanvasGroup.BlocksTouches && !_popupManager.IsAnyPopupOpen()
            && !NameField.IsFocused; // only changes of steps can be taken back
        if (Input.KeyWithControl(Key.Z) && mayUndo && _draft.Undo()) ShowSteps();
        if (NameField.Object.ActiveSelf && !_draft.IsNew) ShowChoice(); // it has just been saved
        var now = (_mapLoadManager.GetActiveMapIndex(), _tables.Version);
        // Leaves before _shown is set, so a change that falls into the loading of an island is
        // still noticed once it has ended.
        if (now == _shown || now.Item1 == null || _sceneLoader.IsChangingIsland) return;
        _shown = now;
        _names = _tables.NamesFor(now.Item1);

        var inFile = _tables.Find(_draft.Scene.Name);
        // The wait for a saved scene ends when the tables have it; once over, this line can't
        // begin it again.
        _draft.IsAwaited &= inFile == null;
        // An untouched draft follows the file. One with changes, or one still awaited, is kept and
        // at most marked: if the file has no such scene, it is outdated unless awaited; if it has
        // one, IsOlderThan decides. A new scene is never marked, as it has no file to differ from.
        if (!_draft.IsChanged && !_draft.IsAwaited) TakeFromFile();
        else if (!_draft.IsNew) NoteOutdated(inFile == null ? !_draft.IsAwaited : _draft.IsOlderThan(inFile));
        ShowChoice();
        ShowSteps();
        // Goes on only if the choice of islands is bound and hasn't been offered yet, so it opens
        // once by itself.
        if (_islandsFirst is not { IsAsked: false }) return;
        _islandsFirst.IsAsked = true;
        SelectionArea.Show(LoadMap);
    }

    /// <summary>
    /// The remark is cleared only if the last call had set it. Otherwise a remark from elsewhere
    /// would vanish with each new version of the tables.
    /// </summary>
    private void NoteOutdated(bool isOutdated)
    {
        if (isOutdated) _draft.Remark = "Changed in the file";
        else if (_isOutdated) _draft.Remark = ""; // the tables were only late, or somebody has taken the change back
        _isOutdated = isOutdated;
    }

    /// <summary>The scene on the desk as the files have it. Another one, if it isn't there or belongs to another island.</summary>
    private void TakeFromFile() =>
        Take(!_draft.IsNew && _names.Contains(_draft.Scene.Name) ? _draft.Scene.Name : _names.FirstOrDefault() ?? "");

    /// <summary>
    /// A name that the tables don't have, such as that of an island without scenes, gives an empty
    /// scene.
    /// </summary>
    private void Take(string name)
    {
        // Has to be asked before the draft is replaced. The camera moves only for another scene,
        // so the view doesn't jump when the same one is read again.
        var isOther = name != _draft.Scene.Name;
        NoteOutdated(false);
        _draft.Take(_tables.Find(name) ?? new());
        if (isOther) LookAtBeginning();
        ShowChoice();
        ShowSteps();
    }

    private SceneView CurrentView
    {
        get
        {
            // The cell of the ground that lies under the middle of the screen.
            var middle = CutscenePositionSelector.CellOf(_cameraController.GetCamera().OnGround(Screen.Size / 2));
            return new(middle, _cameraController.CameraZoomController.GetNormalizedZoom(), NearestGround(middle));
        }
    }

    /// <summary>
    /// Goes through every cell of the map and keeps those one can walk on. For the place (5, 5), a
    /// cell at (5, 7) has the squared distance 4 and one at (8, 5) has 9, so the first is taken.
    /// Without a map or any such cell, the place itself comes back.
    /// </summary>
    private Vector2I NearestGround(Vector2I place)
    {
        if (_mapLoadManager.GetActiveMap()?.MapDefinitions is not { } map) return place;
        var ground = new List<Vector2I>();
        foreach (var cell in map.MapRect)
            if (_navigationManager.IsPositionNavigatable(map.Index, cell)) ground.Add(cell);
        return ground.DefaultIfEmpty(place).MinBy(cell => (cell - place).ToVector2().LengthSquared());
    }

    /// <summary>It begins to look where its author does.</summary>
    private void BeginScene()
    {
        var name = "cs_new";
        // Counts up to the first free name: if cs_new and cs_new_2 are taken, it becomes cs_new_3.
        for (var number = 2; _tables.Find(name) != null; number++) name = string.Create(CultureInfo.InvariantCulture, $"cs_new_{number}");
        _isOutdated = false;
        _draft.Begin(name, CurrentView);
        ShowChoice();
        ShowSteps();
        // Comes after ShowChoice, which makes the field active in the first place.
        NameField.Focus();
        NameField.ChooseAll();
    }

    /// <summary>The view stays where it is if a number is missing or misspelt.</summary>
    private void LookAtBeginning()
    {
        // All four conditions must hold before the camera moves. The invariant culture reads a
        // zoom of "0.5" alike on every computer, also where a comma is the custom.
        if (_draft.Scene.GetStarterCommandInfo()?.Parameters is { } words
            && int.TryParse(words.GetOptionalParam(StepKey.CameraX, ""), CultureInfo.InvariantCulture, out var x)
            && int.TryParse(words.GetOptionalParam(StepKey.CameraY, ""), CultureInfo.InvariantCulture, out var y)
            && float.TryParse(words.GetOptionalParam(StepKey.CameraZoom, ""), CultureInfo.InvariantCulture, out var zoom))
            _cameraController.SetPositionAndZoom(new(x, y), zoom);
    }

    private void ShowChoice()
    {
        var name = _draft.Scene.Name;
        Choice.Object.SetActive(!_draft.IsNew);
        NameField.Object.SetActive(_draft.IsNew);
        if (_draft.IsNew) NameField.SetQuietly(name);
        // A scene that the tables don't list yet is added to a copy, so that it can be shown as
        // chosen while _names stays as it was.
        Choice.Options = name == "" || _names.Contains(name) ? _names : [.. _names, name];
        if (Choice.Options.IndexOf(name) is >= 0 and var place) Choice.SetQuietly(place);
    }

    public void ShowSteps()
    {
        Steps.Show(_draft);
        Fields.Show();
    }

    private void Play()
    {
        // Without a step to start from there is nothing to play.
        if (_draft.Scene.GetStarterCommandInfo() == null) return;
        var missing = _tables.FindMissingWords(_draft.Scene);
        // An empty list is passed on only if the complaints on show are Play's own. That clears
        // them once the words are there, and leaves those of others alone.
        if (missing.Count > 0 || _maker.Mistakes == _missingWords) _maker.Blame(_missingWords = missing); // what the files lack stays
        _cutsceneManager.PlayCutscene(_draft.Scene);
    }

    private void Save()
    {
        // Without a change in the file it saves at once. Otherwise "Mine" drops the mark first and
        // then overwrites, while "The file's" gives up the draft.
        if (!_isOutdated)
        {
            _saver.Save();
            return;
        }

        _popupManager.Show(new ConfirmationPopupData("Changed in the file",
            "Somebody has changed this scene in its file, too. Which one stays?", [], "Mine", () =>
        {
            _isOutdated = false;
            _saver.Save();
        }, "The file's", TakeFromFile, escapeBehaviour: ConfirmationPopupData.EscapeAction.ClosePopup));
    }

    private void AskBeforeDeleting() => _popupManager.Show(new ConfirmationPopupData(
        "The whole scene?", $"{_draft.Scene.Name} goes, with all its steps.", [], "Keep it", () => { }, "Delete it", () =>
        {
            if (_draft.IsNew) TakeFromFile(); // no file has it, even if another scene bears that name
            else _saver.Delete(TakeAnother);
        }, escapeBehaviour: ConfirmationPopupData.EscapeAction.CallAccept));

    private void TakeAnother()
    {
        // The tables may still have the deleted scene at this moment. If its name stayed in the
        // list, TakeFromFile would put the same scene back on the desk.
        _names.Remove(_draft.Scene.Name);
        TakeFromFile();
    }

    private void AskBeforeLeaving(Action leave) => AskBeforeReplacing(() =>
    {
        // Still changed here means that the author has agreed to lose the changes. They must go
        // before the island does, or OnUpdate would keep the old draft on the new island.
        if (_draft.IsChanged) TakeFromFile();
        leave();
    });

    /// <summary>
    /// Without changes, the replacement runs before this returns; otherwise it waits for an answer.
    /// Callers must therefore put all that depends on it into the callback.
    /// </summary>
    private void AskBeforeReplacing(Action replace, Action? stay = null)
    {
        if (!_draft.IsChanged) replace();
        else _popupManager.Show(UnsavedWork.Question(UnsavedWork.ChangesIn(_draft), stay, replace));
    }

    private void LoadMap(string mapIndex)
    {
        // Must come before the change, because SetTransparency reaches only the active map. Later,
        // the flag would no longer fit the new island.
        if (_isTransparencySet) SetOpaqueItems();
        if (mapIndex == _mapLoadManager.GetActiveMapIndex()) return;
        _titleCard.NoteKnown(mapIndex); // no picture lies over the island that one works on
        _sceneLoader.Change(mapIndex);
    }

    /// <summary>
    /// The object stays active and is only made invisible and deaf to touches, so it still hears
    /// the signal that brings it back.
    /// </summary>
    private void SetVisible(bool isVisible) => (CanvasGroup.Alpha, CanvasGroup.BlocksTouches) = (isVisible ? 1 : 0, isVisible);

    /// <summary>To see who stands behind the trees.</summary>
    private void SetTransparentItems() => SetTransparency(true);
    private void SetOpaqueItems() => SetTransparency(false);

    private void SetTransparency(bool isTransparent)
    {
        _isTransparencySet = isTransparent;
        if (_mapLoadManager.GetActiveMap() is not { } map) return;
        var parts = new List<SpriteRenderer>();
        // Hidden parts are included, so that one which appears later looks like the rest.
        foreach (var item in map.MapItemsController.GetAllMapItems()) item.Object.GetAll(parts, below: true, inactive: true);
        foreach (var part in parts) part.Tint = Color.White.WithAlpha(isTransparent ? 0.4f : 1);
    }
}
