using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Scene;

/// <summary>A very wide window shows more than is painted of an island: there, the same sea lies once more, mirrored.</summary>
internal static class MirroredSea
{
    /// <summary>Below the painted ground.</summary>
    private const int Order = -1;

    /// <param name="ground">It lies beside that.</param>
    /// <param name="far">The whole ground in one small picture.</param>
    public static void Show(GroundPicture ground, SpriteAtlas far)
    {
        var mesh = new SceneObject("MirroredSea", ground.Transform).Add<QuadMesh>();
        (mesh.SortingLayer, mesh.Order) = (MapLayers.Ground, Order);
        var right = Vector3.Transform(Vector3.UnitX, MapConstants.CameraLookRotation);
        mesh.SetQuads([.. from name in far.Names
                          let whole = far.Get(name)
                          from edge in (float[])[whole.Area.X, whole.Area.XMax]
                          select new Quad(right * (2 * edge), whole) { FlipX = true }]);
    }
}
