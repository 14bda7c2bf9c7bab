/*
 * Stamps the items of the map in two passes, first all shadows and then all bodies, so that no
 * shadow darkens a neighbour. Pictures are chosen and loaded in parallel beforehand; the drawing
 * itself runs on one thread.
 */
using System.Collections.Concurrent;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Painting;
using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Pictures;

/// <summary>Everything that stands on the map, ruins as ruins.</summary>
public sealed class ItemsLayer : IMapPictureLayer
{
    public int Order => 10;
    public string? Option => null;

    public void Draw(DrawnIsland island, SKCanvas canvas)
    {
        var stamps = new ConcurrentDictionary<SvgPicture, Stamp>();
        // OrderBy after AsParallel keeps its order through Select, so items with a higher sorting
        // value are drawn later and cover the others.
        var items = island.Definitions.MapItemDefinitions.AsParallel().OrderBy(item => item.BaseSortingValue).Select(Prepare).ToList();
        // The shadow of a standing item isn't mirrored, though its body is.
        foreach (var (item, stamp, isStanding) in items) Put(item, stamp.DrawShadow, item.Flipped && !isStanding);
        foreach (var (item, stamp, _) in items)
            Put(item, (target, x, y, scale, mirror) => stamp.Draw(target, x, y, scale, mirror), item.Flipped);

        (MapItemDefinition Item, Stamp Stamp, bool IsStanding) Prepare(MapItemDefinition item)
        {
            var pictures = island.Looks.PicturesOf(ItemKind.NameOf(item), out var areStages);
            var picture = areStages ? pictures[0] : MapItemPicture.Choose(pictures, item);
            var area = island.Looks.AreaOf(picture);
            // Items with the same SvgPicture object share one stamp; the key compares by
            // reference.
            return (item, stamps.GetOrAdd(picture, Stamp.Of), MapItemPicture.IsStanding(area.Width, area.Height));
        }

        void Put(MapItemDefinition item, Action<SKCanvas, float, float, float, bool> draw, bool isMirrored)
        {
            var place = GroundPlan.At(item.Rect.X, item.Rect.Y);
            // A ScaleOffset.Y of 0 means full size.
            draw(canvas, place.X, place.Y, 1 + item.ScaleOffset.Y, isMirrored);
        }
    }
}
