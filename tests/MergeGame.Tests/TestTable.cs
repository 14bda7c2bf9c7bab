/*
 * Runs a whole game on a fake clock, finger and host, so that tests can write a board as text and
 * read it back the same way. The constructor defines the scene, puts the rows into the host's
 * save, lets the caller change the host and then opens the board. Tests then tap, drag and wait,
 * and compare Rows with SavedRows. KillAndReturn opens the scene again with the same host, so what
 * the host holds is what survives. Dispose checks the pictures on the board and the errors the
 * loop has gathered.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;
using BrindleCove.Support;

namespace BrindleCove.Tests.MergeGame;

/// <summary>
/// An open board that a finger plays on, each cell 100 pixels wide. It is written as one word for each cell, the upper row
/// first: "." is empty, "3" a free thing, "3n" lies under a net, "3c" in a crate, "3b" in a bubble.
/// </summary>
public sealed class TestTable : IDisposable
{
    private const string Scene = "Table";

    /// <param name="rows">How the board was left on the last visit.</param>
    public TestTable(params string[] rows) : this(null, rows) { }

    public TestTable(Action<FakeHost>? prepare, params string[] rows)
    {
        Game = TestLoop.Start(setUp: () =>
        {
            BoardTemplates.Add("Board/", new NoLooks());
            Scenes.Define(Scene, b =>
            {
                var map = BoardScene.Build(b);
                // The width comes from the first row, so the rows must have the same number of
                // words.
                map.BoardSize = new(rows[0].Split(' ').Length, rows.Length);
                map.Camera.OrthographicSize = 3.6f; // 100 pixels for a cell
                map.Camera.Transform.LocalPosition = new(BoardScene.MiddleOf(map), -10);
            });
        });
        Host.Saved = new() { IsInitial = MergeGameDataState.Modified, Board = Read(rows) };
        // Runs after the save is filled and before the board opens, so it can change settings as
        // well as the save.
        prepare?.Invoke(Host);
        Open();
    }

    public TestLoop Game { get; }
    public FakeHost Host { get; } = new();
    /// <summary>
    /// Asked anew on each use, because KillAndReturn unloads the scene and the next opening builds
    /// another map.
    /// </summary>
    public TileMap Map => TileMap.Instance;

    /// <summary>As the player sees it, the upper row first.</summary>
    public string[] Rows => Write((int)Map.BoardSize.X, (int)Map.BoardSize.Y, Map.GetSave());

    /// <summary>The same after the game was killed at this moment.</summary>
    public string[] SavedRows => Write((int)Map.BoardSize.X, (int)Map.BoardSize.Y, Host.Saved!.Board);

    /// <summary>
    /// y counts from the lowest row: of three rows the first one written is y = 2. A place outside
    /// the board throws.
    /// </summary>
    public TileElement this[int x, int y] => Map[new(x, y)]!.Item;

    public void Open()
    {
        // The order matters: the scene and two frames bring the managers to life, the host is
        // registered before Init needs it, and StartGame waits until that routine has ended.
        Scenes.Load(Scene, LoadMode.Additive);
        Game.Frames(2);
        GatewayService.Instance.AddModule(Host);
        Routine.Start(GatewayService.Instance.Init());
        var start = Routine.Start(MergeGameManager.Instance.Init());
        Game.RunUntil(() => !start.IsRunning);
        MergeGameManager.Instance.StartGame();
        Game.Frames(2);
    }

    /// <summary>Closes the board as a killed game does, lets time pass and opens it again.</summary>
    public void KillAndReturn(float secondsLater = 0)
    {
        Scenes.Unload(Scene);
        Game.Frames(2);
        // The clock jumps without running the host's timers, so whatever fell due has to be caught
        // up when the board opens.
        Game.Clock.Skip(secondsLater);
        Open();
    }

    public void Tap((int X, int Y) cell)
    {
        Game.Finger.Tap(PixelOf(cell));
        Game.Frames(1);
    }

    public void Drag((int X, int Y) from, (int X, int Y) to)
    {
        Game.Finger.Drag(PixelOf(from), PixelOf(to), 0.2f);
        Game.Seconds(0.3f);
    }

    /// <summary>Lets time pass, with the host's timers.</summary>
    public void Wait(float seconds)
    {
        // Goes in steps of 0.25 and so rounds up: 0.6 takes three steps, or 0.75 seconds. Tap and
        // Drag don't run the timers.
        for (var passed = 0f; passed < seconds; passed += 0.25f)
        {
            Game.Seconds(0.25f);
            Host.RunTimers();
        }
    }

    public Vector2 PixelOf((int X, int Y) cell) => Map.Camera.WorldToScreen(Map[new(cell.X, cell.Y)]!.Transform.Position);

    public void Dispose()
    {
        // Gives running animations time to end before the pictures are counted.
        Game.Seconds(2);
        // Item2 is the number of views wanted: 0 in an empty cell, 1 in a filled one. Cells where
        // the count differs are reported.
        var views = Map.GetBoardValuesList().Select(cell => (cell.Position, cell.IsEmpty ? 0 : 1, cell.Item.Body.Children.Count))
            .Where(cell => cell.Item2 != cell.Count).ToList();
        var errors = Game.Errors.Concat(views.Select(cell => $"{cell.Count} views in {cell.Position}")).ToList();
        // Comes before the assertion, so the loop is shut down even when the check fails.
        Game.Dispose();
        Assert.Empty(errors);
    }

    private static List<TileElementSave> Read(string[] rows)
    {
        var things = new List<TileElementSave>();
        for (var row = 0; row < rows.Length; row++)
        {
            var cells = rows[row].Split(' ');
            for (var x = 0; x < cells.Length; x++)
            {
                if (cells[x] == ".") continue;
                // "1b" becomes id 1, and its last letter gives the state below. Any other letter
                // makes int.Parse throw.
                var id = int.Parse(cells[x].TrimEnd('n', 'c', 'b'));
                things.Add(new()
                {
                    InstanceId = things.Count + 1,
                    DefinitionId = id,
                    Position = new(x, rows.Length - 1 - row),
                    State = cells[x][^1] switch
                    {
                        'n' => TileElementState.Locked,
                        'c' => TileElementState.SpecialLocked,
                        'b' => TileElementState.Timed,
                        _ => TileElementState.None
                    },
                    Type = id switch
                    {
                        11 => TileElementType.Consumable,
                        21 or 22 => TileElementType.Generator,
                        31 => TileElementType.Combiner,
                        _ => TileElementType.Normal
                    },
                    EndTime = 1_700_000_015,
                });
            }
        }

        return things;
    }

    /// <summary>
    /// The reverse of Read. SingleOrDefault throws if two things share a cell, so a doubled thing
    /// can't pass unseen.
    /// </summary>
    private static string[] Write(int columns, int rows, List<TileElementSave> things) =>
    [
        .. Enumerable.Range(0, rows).Select(row => string.Join(' ', Enumerable.Range(0, columns).Select(x =>
            things.SingleOrDefault(tile => tile.Position == new Point(x, rows - 1 - row)) is not { } tile ? "." : tile.DefinitionId
                + tile.State switch { TileElementState.Locked =>
                    "n", TileElementState.SpecialLocked => "c", TileElementState.Timed => "b", _ => "" }))),
    ];
}
