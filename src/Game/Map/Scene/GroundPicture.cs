namespace BrindleCove.Game.Map.Scene;

/// <summary>
/// The painted ground in three sets of pieces: the whole sea and land in one small picture, and above it the part where
/// one can look, sharp for the near view and at half size for the far one. A piece is read when it is first seen.
/// </summary>
public sealed class GroundPicture : Component
{
    /// <summary>The names of the three sets in the bundle of the ground.</summary>
    public const string FarAtlas = "GroundFar";
    public const string HalfAtlas = "GroundHalf";
    public const string FullAtlas = "Ground";

    /// <summary>The half-size pieces serve until they would have to be stretched by more than this.</summary>
    private const float AllowedStretch = 1.15f;
    private const float HalfPixelsPerUnit = Sprite.WorldPixelsPerUnit / 2;

    public QuadMesh Far { get; set; } = null!; // all three set by the template
    public QuadMesh Half { get; set; } = null!;
    public QuadMesh Full { get; set; } = null!;

    public void ShowFar(SpriteAtlas atlas) => Show(Far, atlas);
    public void ShowHalf(SpriteAtlas atlas) => Show(Half, atlas);
    public void ShowFull(SpriteAtlas atlas) => Show(Full, atlas);

    protected override void OnLateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        var pixelsPerUnit = camera.PixelSize.Y / (2 * camera.OrthographicSize);

        // The half-size pieces stay below: they are seen until the sharp ones have been read.
        Full.Enabled = pixelsPerUnit > HalfPixelsPerUnit * AllowedStretch;
    }

    /// <summary>All pieces hang on the lowest corner of cell (0, 0).</summary>
    private static void Show(QuadMesh mesh, SpriteAtlas atlas) =>
        mesh.SetQuads([.. atlas.Names.Select(name => new Quad(Vector3.Zero, atlas.Get(name)))]);
}
