namespace BrindleCove.MergeGame.Looks;

/// <summary>What is drawn over what. Orders count within a layer.</summary>
public static class BoardLayers
{
    /// <summary>The board, and whatever lies on it.</summary>
    public const string UNFOCUS_SORTING_LAYER = "BoardTiles";

    /// <summary>Things that are held, fly or burst.</summary>
    public const string FOCUS_SORTING_LAYER = "MovingTile";

    public const int Ground = 0;
    public const int Mark = 5;
    public const int Shadow = 10;
    public const int Thing = 20;
    public const int Cover = 25;
    public const int Number = 30;
}
