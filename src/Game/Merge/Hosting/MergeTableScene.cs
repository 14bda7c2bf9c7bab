using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>The net loft from inside, with the board on its table. Cells are one unit wide and 126 pixels at 1080 lines.</summary>
public static class MergeTableScene
{
    public const string Name = "MergeGameSceneProjectBrc";

    public const float PixelsPerCell = BoardTemplates.PixelsPerCell;

    /// <summary>Far from the island, which stays where it is.</summary>
    private static readonly Vector3 Place = new(10000, 10000, 0);

    /// <summary>The middles of the cells, of the table and of the window, in pixels from the upper left of 1920 × 1080.</summary>
    private static readonly Vector2 Cells = new(966, 524), TableTop = new(966, 611), Window = new(960, 540);

    public static void Build(SceneBuilder b)
    {
        var map = BoardScene.Build(b);
        map.Transform.Position = Place;
        var middle = BoardScene.MiddleOf(map);
        map.Camera.Transform.LocalPosition = new(middle + FromCells(Window), -10);

        var room = AddPicture(b, "Room", map.Transform, new(middle + FromCells(Window), 0), -20);
        room.Object.Add<MergeThemeAssetPicker>().AssetType = MergeThemeAssetType.Background;
        var table = AddPicture(b, "Table", map.Transform, new(middle + FromCells(TableTop), 0), -10);
        table.Sprite = MergeBoardLooks.Picture("table");
        table.Fit(1068 / PixelsPerCell);

        var fitter = map.Object.Add<MergeGameAdjustBoard>();
        (fitter.Camera, fitter.Background, fitter.Size) = (map.Camera, room, MergeScreen.Size / PixelsPerCell);
        MergeScreenBuilder.Build(b, map.Camera);
    }

    private static Vector2 FromCells(Vector2 pixels) => new Vector2(pixels.X - Cells.X, Cells.Y - pixels.Y) / PixelsPerCell;

    private static SpriteRenderer AddPicture(SceneBuilder b, string name, Transform parent, Vector3 place, int order)
    {
        var picture = b.New<SpriteRenderer>(name, parent);
        picture.Transform.LocalPosition = place;
        (picture.SortingLayer, picture.Order) = (BoardLayers.UNFOCUS_SORTING_LAYER, order);
        return picture;
    }
}
