using System.Collections;
using System.Diagnostics.CodeAnalysis;
using BrindleCove.MergeGame.Behaviours;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Lesson;
using BrindleCove.MergeGame.Library;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.MergeGame.Board;

/// <summary>The board: its cells, what lies in them, and who hears of it.</summary>
public sealed class TileMap : MiniGameBaseManager<TileMap>
{
    /// <summary>Where the host is asked for first boards.</summary>
    public const string InitialBoardFolder = "InitialBoards/";

    /// <summary>The setting that names the one that is laid out.</summary>
    public const string INITIAL_BOARD_CONFIG_KEY = "MergeInitialBoard";

    /// <summary>The <see cref="BoardSize"/> that first boards are written for.</summary>
    public static readonly Vector2 UsualSize = new(8, 6);

    internal const string CellTemplate = "Tiles/Tile";
    private const float FillerSeconds = 2;

    private readonly BoardEvents _events = new();
    private readonly List<TileCell> _cells = [];
    private TileElement? _currentSelectedTileElement;
    private Routine? _autoTileGenerator;
    private long _lastInstanceId;
    private bool _isLoaded;

    /// <summary>Columns and rows.</summary>
    public Vector2 BoardSize { get; set; } = UsualSize;

    /// <summary>From one cell to the next.</summary>
    public Vector2 TileSize { get; set; } = Vector2.One;

    /// <summary>The middle of the first cell, seen from the container.</summary>
    public Vector3 InitialPosition { get; set; }

    // Set where the scene is built.
    public Transform BoardContainer { get; set; } = null!;
    public Camera Camera { get; set; } = null!;

    /// <summary>First boards by name.</summary>
    public Dictionary<string, string> InitialBoards { get; } = new(StringComparer.Ordinal);
    public string? SelectedBoardKey { get; set; }

    public Dictionary<Point, TileCell> BoardCollection { get; } = [];

    /// <summary>None outside the board.</summary>
    public TileCell? this[Point point] => BoardCollection.GetValueOrDefault(point);

    /// <summary>Every cell, column by column, each from its lowest row up.</summary>
    public IReadOnlyList<TileCell> GetBoardValuesList() => _cells;

    public override IEnumerator Init()
    {
        InitialBoards.Clear();
        foreach (var board in MergeHost.Resources.LoadAll<TextAsset>(InitialBoardFolder)) InitialBoards[board.Name] = board.Text;
        SelectedBoardKey = MergeHost.Configuration.GetStringVariable(INITIAL_BOARD_CONFIG_KEY) ?? InitialBoards.Keys.FirstOrDefault();
        SetManagerReady();
        yield break;
    }

    public bool IsLoaded() => _isLoaded;

    /// <summary>Lays out what was saved, or the first board.</summary>
    public void Load(MergeGameDataState dataState)
    {
        var model = MergeGameManager.Instance.MergeGameDataModel;
        MergeDiscoverManager.Instance.LoadData(dataState == MergeGameDataState.Modified ? model.DiscoveredItems : []);
        if (dataState == MergeGameDataState.Modified)
        {
            InitBoard(model.Board);
            return;
        }

        Reset();
        SetActiveAutoGenerator(false);
    }

    /// <summary>
    /// Lays out the selected first board. If it can't be read, all cells stay empty, and the next visit tries again. What lay here before
    /// is gone for good.
    /// </summary>
    public void Reset()
    {
        foreach (var cell in _cells) cell.Item.ResetData();
        var text = InitialBoards.GetValueOrDefault(SelectedBoardKey ?? "");
        if (text == null) App.Log(LogKind.Error, $"No first board \"{SelectedBoardKey}\"");
        List<TileElementSave> things = text == null ? [] : MiniXmlSupport.LoadFromString<List<TileElementSave>>(text);
        MergeGameManager.Instance.MergeGameDataModel.IsInitial = MergeGameDataState.Initial; // until something lies there
        InitBoard(things);
    }

    /// <summary>
    /// Left out are records that lie outside the board or where another lies already, and those of an unknown thing or state.
    /// </summary>
    public void InitBoard(IReadOnlyList<TileElementSave> boardSaveData)
    {
        _isLoaded = false;
        foreach (var cell in _cells) cell.Object.DestroyNow();
        _cells.Clear();
        BoardCollection.Clear();
        _currentSelectedTileElement = null;
        for (var x = 0; x < BoardSize.X; x++)
        {
            for (var y = 0; y < BoardSize.Y; y++) AddCell(new(x, y));
        }

        foreach (var cell in _cells) cell.TileBackgroundController.Initialize(cell.Position);
        var things = boardSaveData.Where(IsKnown).ToList();
        foreach (var cell in _cells) cell.Item.InitTileElement(this, cell, things.Find(tile => tile.Position == cell.Position));

        // Bubbles may burst here and hens may wake, so everything has to lie in its place before. What a basket
        // brings meanwhile shows itself.
        foreach (var cell in _cells.FindAll(cell => !cell.IsEmpty)) cell.Item.UpdateTileElement(null);
        _isLoaded = true;
        NoteChange();
        MergeHost.Triggers.OnMergeItemMoved();
    }

    /// <summary>The records themselves, in the order of the cells.</summary>
    public List<TileElementSave> GetSave()
    {
        var things = new List<TileElementSave>(_cells.Count);
        foreach (var cell in _cells)
        {
            if (cell.Item.SaveData is { } tile) things.Add(tile);
        }

        return things;
    }

    public List<TileCell> GetEmptyCells(Predicate<TileCell>? rule = null) =>
        _cells.FindAll(cell => cell.IsEmpty && (rule == null || rule(cell)));

    /// <summary>Puts something from a generator into any empty cell, in the lesson only into its own. False: none is free.</summary>
    /// <param name="generatorId">0 makes a thing to begin with.</param>
    /// <param name="source">Where it flies in from.</param>
    public bool GenerateNewTile(int generatorId, Transform? source)
    {
        var isLesson = MergeGameTutorialManager.IsLessonOn;
        if (!TryPick(isLesson ? cell => cell.Position == TutorialPointHelper.GetTutorialGeneratePoint() : null, out var place))
            return false;
        place.FillCell(generatorId, false, source);
        NoteChange();
        return true;
    }

    /// <summary>For the player, who pays for it as soon as it lies there.</summary>
    public DrawResult DrawFromGenerator(int generatorId, Transform source)
    {
        var generators = MergeHost.Generators;
        if (!generators.IsGeneratorAbleToGenerate(generatorId)) return DrawResult.NothingToGive;
        if (!GenerateNewTile(generatorId, source)) return DrawResult.NoRoom;
        generators.GeneratorUsed(generatorId);
        return DrawResult.Drawn;
    }

    public bool GenerateFixedNewTile(int tileDefinitionId)
    {
        if (!TryPick(null, out var place)) return false;
        place.FillCellFixed(tileDefinitionId);
        NoteChange();
        return true;
    }

    /// <summary>Puts something beside the generator that brings it, and now and then one more, in a bubble.</summary>
    public bool GenerateNewNeighborTile(int generatorId, TileElement tileElement)
    {
        // Nothing may come between a beginner and the cells of the lesson.
        if (MergeGameTutorialManager.IsLessonOn) return false;
        bool IsBeside(TileCell cell) => cell.Position.IsNeighbourOf(tileElement.Cell.Position);
        if (!TryPick(IsBeside, out var place)) return false;
        place.FillCell(generatorId, false, tileElement.Cell.Transform);
        if (generatorId != 0 && Chance.Play.Next(0f, 1f) <= TileElementFactory.BubbleItemProbability && TryPick(IsBeside, out var second))
        {
            second.FillCell(generatorId, true, tileElement.Cell.Transform);
            BoardSounds.Play(BoardSounds.BubbleRise);
        }

        NoteChange();
        return true;
    }

    public bool CreateNewTile() => GenerateNewTile(0, null);

    /// <summary>Fills the board by itself, for those who try it out.</summary>
    public void SetActiveAutoGenerator(bool isActive)
    {
        MiniAsyncWorkUtils.Stop(_autoTileGenerator);
        _autoTileGenerator = isActive ? MiniAsyncWorkUtils.Instance.SetRepeatingAction(() => CreateNewTile(), FillerSeconds) : null;
    }

    public void AddDelegate(ITileElementSubscriber subscriber) => _events.Add(subscriber);
    public void RemoveDelegate(ITileElementSubscriber subscriber) => _events.Remove(subscriber);

    /// <summary>It was tapped, let go or made by a merge: it is the chosen one now, unless it is a crate. If empty, none is.</summary>
    public void TriggerMouseAction(TileElement element)
    {
        Select(element);
        _events.TellMouse(element);
    }

    public void TriggerMergeAction(TileElement source, TileElement dest)
    {
        Select(dest);
        _events.TellMerge(source, dest);
    }

    public void TriggerDoubleClickAction(TileElement element) => _events.TellDoubleClick(element);
    public void TriggerIntersectionAction(TileElement element) => _events.TellIntersection(element);

    /// <summary>A finger goes down: nothing is marked until it says what it wants.</summary>
    public void TriggerMouseDownAction()
    {
        if (_currentSelectedTileElement.IsAlive()) _currentSelectedTileElement.SelectedSprite.SetActive(false);
    }

    /// <summary>The thing that is chosen bears the mark again, if there is one.</summary>
    internal void MarkChosen() => _currentSelectedTileElement.Alive()?.SelectedSprite.SetActive(true);

    /// <summary>Every change of the board ends with this, or with a save, before anything is paid for it.</summary>
    internal void NoteChange() => MergeGameManager.Instance.KeepGame();

    /// <summary>Its thing leaves. What comes to lie there next isn't the chosen one.</summary>
    internal void Deselect(TileElement element)
    {
        element.SelectedSprite.SetActive(false);
        if (_currentSelectedTileElement == element) _currentSelectedTileElement = null;
    }

    /// <summary>A number that no thing here bears and no timer is named after, not even one of a thing that is gone.</summary>
    internal long CreateInstanceId()
    {
        do _lastInstanceId = (_lastInstanceId % int.MaxValue) + 1;
        while (_cells.Exists(cell => cell.Item.SaveData?.InstanceId == _lastInstanceId) || TileTimer.Exists(_lastInstanceId));
        return _lastInstanceId;
    }

    /// <summary>A thing may have left the game since the board was saved. The others still want to be played with.</summary>
    private static bool IsKnown(TileElementSave tile)
    {
        var isKnown = Enum.IsDefined(tile.State) && TileDefinitionManager.Instance.GetTileDefinitionData(tile.DefinitionId) != null;
        if (!isKnown) App.Log(LogKind.Warning, $"Thing {tile.DefinitionId} in cell {tile.Position} is unknown and was left out");
        return isKnown;
    }

    /// <summary>Any empty cell that fits.</summary>
    internal bool TryPick(Predicate<TileCell>? rule, [NotNullWhen(true)] out TileCell? place)
    {
        var empty = GetEmptyCells(rule);
        place = empty.Count > 0 ? empty[Chance.Play.Next(0, empty.Count)] : null;
        return place != null;
    }

    /// <summary>A crate can't be chosen: the mark goes back to what one reads about, or somebody would sell that for a crate.</summary>
    private void Select(TileElement element)
    {
        TriggerMouseDownAction();
        if (element.SaveData == null) _currentSelectedTileElement = null;
        else if (element.SaveData.State != TileElementState.SpecialLocked) _currentSelectedTileElement = element;
        MarkChosen();
    }

    private void AddCell(Point point)
    {
        var place = InitialPosition + new Vector3(TileSize.X * point.x, TileSize.Y * point.y, 0);
        var cell = MergeHost.Templates.InstantiatePrefab<TileCell>(CellTemplate, place, BoardContainer);
        cell.Object.Name = point.ToString();
        cell.Position = point;
        _cells.Add(cell);
        BoardCollection.Add(point, cell);
    }
}
