using System.Text.Json;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Moving;
using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Moving;

/// <summary>Where waves run onto the beaches of each map and where the open sea glitters, as its painted ground has its coasts.</summary>
public sealed class SeaBundles : IBundleSource
{
    private const int Step = 16;

    /// <summary>In pixels at full zoom from the edge of the land.</summary>
    private const float SurfBegins = -58;
    private const float SurfEnds = -46;
    private const float OpenSea = -130;
    private const float FarSea = -1500;

    private const float BetweenSurf = 84;

    /// <summary>A wave is straight: where the coast bends more than this within half of its length, there is none. The cosine.</summary>
    private const float LeastStraight = 0.9f;
    private const float HalfAWave = 56;

    private const float TallestTree = 320;

    /// <summary>Half a crown and half a wave.</summary>
    private const float TreeWidth = 220;

    /// <summary>So far the crowns of a wood, and half a wave, reach beyond its edge.</summary>
    private const float CrownWidth = 80;
    private const float BetweenSwell = 330;

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) => Directory.GetDirectories(folders.Maps).Select(map => Path.GetFileName(map)!)
        .Where(map => MapPainter.Exists(folders, map)).Select(map => new BundleRecipe(
            BundleHelper.GetSeaBundleName(map),
            [$"maps/{map}/ground.txt"],
            ["src/ContentTools/Moving/SeaBundles.cs", "tools/Painting/Ground", "src/Game/Map/Moving/SeaWaves.cs"],
            bundle => Make(bundle, MapPainter.PlanOf(folders, map))));

    private static string Make(BundleWriter bundle, GroundPlan plan)
    {
        var area = plan.Bounds(-(int)FarSea);
        var terrain = new Terrain(plan, area);
        var (surf, swell) = (new Spread(BetweenSurf), new Spread(BetweenSwell));
        var chance = new Random(plan.Seed);
        for (var y = area.Top; y < area.Bottom; y += Step)
        {
            for (var x = area.Left; x < area.Right; x += Step)
            {
                var place = new SKPoint(x + chance.Next(Step), y + chance.Next(Step));
                if (terrain.Ice.At(place.X, place.Y) > -20) continue;
                var distance = terrain.Land.At(place.X, place.Y);
                if (distance is > SurfBegins and < SurfEnds)
                {
                    if (IsStraight(terrain.Land, place) && !IsBehindTree(terrain, place)) surf.TryAdd(place);
                }
                else if (distance is > FarSea and < OpenSea && chance.Next(60) == 0) swell.TryAdd(place);
            }
        }

        var waves = new SeaWaves([.. surf.Places.Select(place => Wave(place, terrain.Land.Uphill(place.X, place.Y)))], [.. swell.Places.Select(place => Wave(place, new(0, -1)))]);
        File.WriteAllText(bundle.AddFile(SeaWaves.Name, BundleRowKind.Data, ".json"), JsonSerializer.Serialize(waves, ContentFormat.Options));
        return $"{surf.Places.Count} waves at the coast, {swell.Places.Count} at sea";
    }

    /// <summary>Trees are part of the painted ground, and waves are drawn over it.</summary>
    private static bool IsBehindTree(Terrain terrain, SKPoint place)
    {
        for (var below = 0; below <= TallestTree; below += 40)
        {
            for (var aside = -CrownWidth; aside <= CrownWidth; aside += CrownWidth)
            {
                if (terrain.Wood.At(place.X + aside, place.Y + below) > 0) return true;
            }
        }

        return terrain.Plan.Shapes.Where(shape => shape.Kind is "lone" or "row" or "scenery").SelectMany(shape => shape.Points).Select(cell => GroundPlan.At(cell.X, cell.Y))
            .Any(foot => MathF.Abs(foot.X - place.X) < TreeWidth && foot.Y - place.Y is > -20 and < TallestTree);
    }

    private static bool IsStraight(Field land, SKPoint place)
    {
        var up = land.Uphill(place.X, place.Y);
        return IsLike(-HalfAWave) && IsLike(HalfAWave);

        bool IsLike(float aside)
        {
            var there = land.Uphill(place.X - (up.Y * aside), place.Y + (up.X * aside));
            return (there.X * up.X) + (there.Y * up.Y) > LeastStraight;
        }
    }

    private static SeaWave Wave(SKPoint place, SKPoint towards)
    {
        var (across, up) = (place.X / 64, -place.Y / 32);
        return new(MathF.Round((up + across) / 2, 2), MathF.Round((up - across) / 2, 2), MathF.Round(MathF.Atan2(-towards.X, -towards.Y), 2));
    }

    /// <summary>Places that keep their distance from each other.</summary>
    private sealed class Spread(float distance)
    {
        private readonly Dictionary<(int, int), SKPoint> _grid = [];

        public IReadOnlyCollection<SKPoint> Places => _grid.Values;

        public void TryAdd(SKPoint place)
        {
            var (column, row) = ((int)MathF.Floor(place.X / distance), (int)MathF.Floor(place.Y / distance));
            for (var i = 0; i < 9; i++)
            {
                if (_grid.TryGetValue((column + (i % 3) - 1, row + (i / 3) - 1), out var other) && SKPoint.Distance(place, other) < distance) return;
            }

            _grid[(column, row)] = place;
        }
    }
}
