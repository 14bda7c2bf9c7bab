/*
 * Draws the clouds that cover a map before anything has been played, but only when "--fog" is
 * asked for. CloudsAtStart walks the layout for the cells that can be reached and runs the cloud
 * build over them to its end. Draw spreads the resulting model over a CloudField and stamps the
 * field's places in three passes. Its order of 20 puts the clouds over the items and under the
 * grid.
 */
using BrindleCove.ContentTools.Checks.Islands;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Painting;
using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Pictures;

/// <summary>The fog as a new player finds it.</summary>
public sealed class FogLayer : IMapPictureLayer
{
    public int Order => 20;
    public string? Option => "--fog";

    public void Draw(DrawnIsland island, SKCanvas canvas)
    {
        var definitions = island.Definitions;

        var field = new CloudField();
        field.Lay(definitions.CloudRect);
        field.Spread(CloudsAtStart(island.Layout, definitions));
        // The passes run rim, deep, swell, and each one paints over those before it, so changing
        // their order changes which clouds lie in front.
        DrawAll(place => place.HasRim, place => place.RimLook, CloudsController.RimSprites);
        DrawAll(place => place.HasDeep, place => place.DeepLook, CloudsController.DeepSprites);
        DrawAll(place => place.HasSwell, place => place.SwellLook, CloudsController.SwellSprites);

        void DrawAll(Func<CloudPlace, bool> hangs, Func<CloudPlace, CloudLook> lookOf, string[] names)
        {
            Stamp[] clouds = [.. names.Select(name => Stamp.Load(Path.Combine(island.Folders.Art, "world", name + ".svg")))];
            foreach (var look in field.Places.Where(hangs).Select(lookOf))
            {
                // The Z of a cloud's place serves as the y of the cell.
                var at = GroundPlan.At(look.Place.X, look.Place.Z);
                clouds[look.Choose(clouds.Length)].Draw(canvas, at.X, at.Y, look.Scale, look.IsFlipped);
            }
        }
    }

    private static CloudsModel CloudsAtStart(MapLayout layout, MapDefinitions definitions)
    {
        var island = new UnifiedMapDataModel(definitions);
        var clouds = new CloudsModel(island);
        var reachable = new CellSet(definitions.MapRect);
        foreach (var cell in new IslandWalk(layout).Reached) reachable.AddInside(cell);
        var build = new CloudBuild(island, clouds, _ => false)
            .Run(reachable, () => clouds.RevealAreas.Apply(clouds, _ => false), TimeSlice.Endless);
        // The build advances only as it is stepped; returning before the last step would hand out
        // a half-made model.
        while (build.MoveNext()) { }
        return clouds;
    }
}
