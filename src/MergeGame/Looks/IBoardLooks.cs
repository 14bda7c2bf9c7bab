namespace BrindleCove.MergeGame.Looks;

/// <summary>The host's part in how the board looks: everything but the things themselves, which its gateways give.</summary>
public interface IBoardLooks
{
    /// <summary>Gives a piece its picture and colour. The board sees to size and place.</summary>
    void Dress(BoardPiece piece, SpriteRenderer renderer);

    /// <summary>Gives the ground of a cell its picture and colour.</summary>
    void DressGround(BackgroundPiece piece, bool isLight, SpriteRenderer renderer);

    /// <summary>A view that the host may add something of its own to.</summary>
    void Complete(TileAnimationView view) { }
}

/// <summary>What is drawn under, over and round things.</summary>
public enum BoardPiece
{
    /// <summary>Round the chosen thing.</summary>
    Chosen,

    /// <summary>Behind things that a held one can be merged into.</summary>
    Target,
    Shadow,
    Net,
    Crate,
    Bubble,

    /// <summary>Behind the time that somebody still sleeps.</summary>
    TimePlate,

    /// <summary>Rays behind something new.</summary>
    Sunburst,
    Spark,
}
