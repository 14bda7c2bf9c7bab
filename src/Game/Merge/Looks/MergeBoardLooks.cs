/*
 * Picks the sprite for each board piece and ground cell and adds the components that vary it by
 * week or give it behaviour. Dress and DressGround set a default picture first; the theme pickers
 * then replace the sprite or the tint only if an event is active and its theme is known, so
 * without one the default stays. Complete does the same for tile views, by adding the controller
 * that watches them.
 */
using System.Text.RegularExpressions;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge.Looks;

/// <summary>The board as a wooden table. What differs from week to week is chosen by small components on the pieces.</summary>
public sealed partial class MergeBoardLooks : IBoardLooks
{
    private const string Atlas = "merge";

    /// <summary>
    /// A missing atlas ends in the same exception as a missing name, so callers never get null.
    /// </summary>
    public static Sprite Picture(string name) =>
        Assets.Atlas(Atlas)?.Get(name) ?? throw new ArgumentException($"No picture \"{name}\" for the merge table", nameof(name));

    public void Dress(BoardPiece piece, SpriteRenderer renderer)
    {
        renderer.Sprite = piece switch
        {
            BoardPiece.Chosen => Picture("cell-chosen"),
            BoardPiece.Target => Picture("thing-glow"),
            BoardPiece.Shadow => Picture("thing-shadow"),
            BoardPiece.Net => Picture("net-1"),
            BoardPiece.Crate => Picture("crate-1"),
            BoardPiece.Bubble => Picture("bubble"),
            BoardPiece.TimePlate => Pictures.Ui("timer-plate"),
            BoardPiece.Spark => Picture("spark"),
            BoardPiece.Sunburst => Pictures.Ui("sunburst"),
            _ => throw new ArgumentOutOfRangeException(nameof(piece), piece, null),
        };
        if (piece == BoardPiece.Chosen) renderer.Object.Add<MergeSelectorController>();
        if (piece == BoardPiece.Net) renderer.Object.Add<MergeThemeAssetPicker>().AssetType = MergeThemeAssetType.HalfObstacle;
        if (piece == BoardPiece.Crate) renderer.Object.Add<MergeThemeAssetPicker>().AssetType = MergeThemeAssetType.FullObstacle;
    }

    /// <summary>The pictures are named as the pieces: "TopLeft" is "board-top-left".</summary>
    public void DressGround(BackgroundPiece piece, bool isLight, SpriteRenderer renderer)
    {
        // Each capital brings its own hyphen, the first one too, which is why "board" is written
        // without one.
        renderer.Sprite = Picture("board" + Capitals().Replace(piece.ToString(), letter => "-" + letter.Value.ToLowerInvariant()));
        renderer.Object.Add<MergeThemeColorPicker>().ThemeColorIndex = isLight ? 0 : 1;
    }

    public void Complete(TileAnimationView view)
    {
        // The locked view is also a TileAnimationView, so it has to be tested first; it gets no
        // order highlight.
        if (view is LockedTileAnimationView locked) view.Object.Add<TileSpecialLockVisibilityController>().View = locked;
        else view.Object.Add<TileOrderHighlightController>().View = view;
    }

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capitals();
}
