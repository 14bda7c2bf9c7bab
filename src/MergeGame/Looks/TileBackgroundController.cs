/*
 * Gives one board cell its ground picture. Initialize reads the size of the board from TileMap,
 * lets PieceAt choose the piece by corner, edge or centre and by shade, has Looks dress the
 * renderer, and then scales the picture to one cell. TileMap must therefore know its size, and the
 * template must have set Renderer and Looks, before Initialize runs.
 */
using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Looks;

/// <summary>The ground of a cell: one of seventeen pieces, by its place on the board and the shade of the chequer.</summary>
public sealed class TileBackgroundController : Component
{
    public Point Point { get; private set; }
    public BackgroundPiece Piece { get; private set; }

    // Set by the template.
    public SpriteRenderer Renderer { get; set; } = null!;
    public IBoardLooks Looks { get; set; } = null!;

    public void Initialize(Point point)
    {
        Point = point;
        var size = TileMap.Instance.BoardSize;
        // BoardSize counts cells while points start at 0, so on a board 7 wide the last column is
        // 6.
        Piece = PieceAt(point, (int)size.X - 1, (int)size.Y - 1);
        Looks.DressGround(Piece, IsLight(point), Renderer);
        // Fit measures the sprite that the renderer holds now and does nothing without one, so it
        // has to follow the dressing.
        Renderer.Fit(1);
    }

    /// <summary>The upper left corner has one piece for both shades.</summary>
    public static BackgroundPiece PieceAt(Point point, int lastColumn, int lastRow)
    {
        // The first arm that matches wins, so each corner must stand before the edges it belongs
        // to. Row 0 is the bottom. With last column 6 and last row 8, (6, 8) is a top right
        // corner, (6, 3) falls through to the right edge and (3, 3) to the centre.
        var (light, dark) = point switch
        {
            (0, var y) when y == lastRow => (BackgroundPiece.TopLeft, BackgroundPiece.TopLeft),
            (0, 0) => (BackgroundPiece.BottomLeftLight, BackgroundPiece.BottomLeftDark),
            (0, _) => (BackgroundPiece.LeftLight, BackgroundPiece.LeftDark),
            var (x, y) when x == lastColumn && y == lastRow => (BackgroundPiece.TopRightLight, BackgroundPiece.TopRightDark),
            (_, var y) when y == lastRow => (BackgroundPiece.TopLight, BackgroundPiece.TopDark),
            (var x, 0) when x == lastColumn => (BackgroundPiece.BottomRightLight, BackgroundPiece.BottomRightDark),
            (_, 0) => (BackgroundPiece.BottomLight, BackgroundPiece.BottomDark),
            (var x, _) when x == lastColumn => (BackgroundPiece.RightLight, BackgroundPiece.RightDark),
            _ => (BackgroundPiece.CenterLight, BackgroundPiece.CenterDark),
        };
        return IsLight(point) ? light : dark;
    }

    /// <summary>
    /// Cells that share a side differ by one in this sum, so shades alternate: (0, 0) is light, (1,
    /// 0) dark, (1, 1) light.
    /// </summary>
    private static bool IsLight(Point point) => (point.x + point.y) % 2 == 0;
}

public enum BackgroundPiece
{
    TopLight, TopDark, TopLeft, TopRightLight, TopRightDark,
    BottomLight, BottomDark, BottomLeftLight, BottomLeftDark, BottomRightLight, BottomRightDark,
    LeftLight, LeftDark, RightLight, RightDark,
    CenterLight, CenterDark,
}
