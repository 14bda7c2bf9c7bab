namespace BrindleCove.Game.Merge.Jigsaw;

/// <summary>A page of Odda's album, as the build has cut it.</summary>
public sealed class TornPage
{
    /// <summary>The paper, where a piece is missing.</summary>
    public static readonly Color Ground = Color.FromHex("#e6c998");

    private const string Atlas = "merge-album";

    private readonly string _name;
    private readonly SpriteAtlas _atlas;

    /// <param name="name">Such as "album-1".</param>
    public TornPage(string name)
    {
        _name = name;
        _atlas = Assets.Atlas(Atlas) ?? throw new InvalidOperationException("The content has no album");
        Columns = Enumerable.Range(0, int.MaxValue).TakeWhile(column => _atlas.Get($"{name}-{column}-0") != null).Count();
        Rows = Enumerable.Range(0, int.MaxValue).TakeWhile(row => _atlas.Get($"{name}-0-{row}") != null).Count();
    }

    public int Columns { get; }
    public int Rows { get; }
    public int Count => Columns * Rows;
    public Sprite Whole => _atlas.Get(_name)!;
    public Sprite Cuts => _atlas.Get(_name + "-cuts")!;

    /// <summary>The album may be opened soon, and its pages shall be seen at once.</summary>
    public static void ReadAhead() => Assets.Atlas(Atlas)?.ReadAhead();

    /// <summary>Line by line. Its pivot is the middle of its place, knobs apart.</summary>
    public Sprite PieceAt(int i) => _atlas.Get($"{_name}-{i % Columns}-{i / Columns}")!;

    /// <summary>The middle of a piece's place, seen from the middle of the page.</summary>
    /// <param name="i">The piece.</param>
    /// <param name="page">How large the page is shown.</param>
    public Vector2 PlaceOf(int i, Vector2 page) =>
        new(((i % Columns) + 0.5f - (Columns / 2f)) * page.X / Columns, ((Rows / 2f) - (i / Columns) - 0.5f) * page.Y / Rows);
}
