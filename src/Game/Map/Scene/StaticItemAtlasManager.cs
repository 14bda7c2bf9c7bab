/*
 * Asks for the three atlases of a map's ground together, hands each to the GroundPicture when it
 * arrives, and ends when all requests are answered, so that StaticItemsController can go on.
 */
using System.Collections;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Scene;

/// <summary>Loads the pictures of a map's scenery.</summary>
public sealed class StaticItemAtlasManager : Manager
{
    /// <summary>A map whose ground can't be loaded is played without.</summary>
    public IEnumerator CacheAtlases(StaticItemsController staticItems)
    {
        var ground = staticItems.GroundPicture;
        var bundle = BundleHelper.GetGroundBundleName(staticItems.ProcessedMap.MapDefinitions.Index);
        CacheAtlas(bundle, GroundPicture.FarAtlas, atlas =>
        {
            ground.ShowFar(atlas);
            // The mirrored sea is built from the far atlas, so it is missing too when that can't
            // be loaded.
            MirroredSea.Show(ground, atlas);
        });
        CacheAtlas(bundle, GroundPicture.HalfAtlas, ground.ShowHalf);
        CacheAtlas(bundle, GroundPicture.FullAtlas, ground.ShowFull);
        yield return WaitForAssets();
    }

    private void CacheAtlas(string bundle, string name, Action<SpriteAtlas> show) => LoadAsset<SpriteAtlas>(bundle, name, atlas =>
    {
        // A missing atlas is only logged; the other sets are still shown.
        if (atlas != null) show(atlas);
        else LogManager.sendLogErrorEvent(name + " can not be loaded!", LogPriority.NORMAL, nameof(StaticItemAtlasManager),
            nameof(CacheAtlases));
    });
}
