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
        var items = island.Definitions.MapItemDefinitions.AsParallel().OrderBy(item => item.BaseSortingValue)
            .Select(item => (item, Stamp: StampOf(item))).ToList();
        foreach (var (item, stamp) in items) Put(item, stamp.DrawShadow);
        foreach (var (item, stamp) in items) Put(item, (target, x, y, scale, mirror) => stamp.Draw(target, x, y, scale, mirror));

        Stamp StampOf(MapItemDefinition item)
        {
            var pictures = island.Looks.PicturesOf(ItemKind.NameOf(item), out var areStages);
            return stamps.GetOrAdd(areStages ? pictures[0] : MapItemPicture.Choose(pictures, item), Stamp.Of);
        }

        void Put(MapItemDefinition item, Action<SKCanvas, float, float, float, bool> draw)
        {
            var place = GroundPlan.At(item.Rect.X, item.Rect.Y);
            draw(canvas, place.X, place.Y, 1 + item.ScaleOffset.Y, item.Flipped);
        }
    }
}
