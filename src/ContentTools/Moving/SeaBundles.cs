using System.Text.Json;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Sea;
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

    /// <summary>How far from the water of a creek the land begins on which waves break; the beaches are round at its mouth.</summary>
    private const float BesideCreek = 60;

    private const float BetweenSwell = 330;

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        MapPainter.MapsIn(folders).Select(map => new BundleRecipe(
            BundleHelper.GetSeaBundleName(map),
            MapPainter.SourcesOf(folders, map),
            ["src/ContentTools/Moving/SeaBundles.cs", "src/Framework/Core/Files", "src/Framework/Data/SaveJson.cs",
                "src/Game/Map/Sea/SeaWaves.cs", .. MapPainter.Code],
            bundle => Make(bundle, MapPainter.Of(folders, map))));

    private static string Make(BundleWriter bundle, MapPainter painter)
    {
        var (terrain, cover) = (painter.Terrain, painter.FindCover());
        var area = terrain.Plan.Bounds(-(int)FarSea);
        var (surf, swell) = (new Spread(BetweenSurf), new Spread(BetweenSwell));
        var chance = new Random(terrain.Plan.Seed);
        for (var y = area.Top; y < area.Bottom; y += Step)
        {
            for (var x = area.Left; x < area.Right; x += Step)
            {
                var place = new SKPoint(x + chance.Next(Step), y + chance.Next(Step));
                if (terrain.Ice.At(place.X, place.Y) > -20) continue;
                var distance = terrain.Land.At(place.X, place.Y);
                if (distance is > SurfBegins and < SurfEnds)
                {
                    if (IsStraight(terrain.Land, place) && !IsAtMouth(terrain, place) && !IsBehindTree(cover, place)) surf.TryAdd(place);
                }
                else if (distance is > FarSea and < OpenSea && chance.Next(60) == 0) swell.TryAdd(place);
            }
        }

        var waves = new SeaWaves([.. surf.Places.Select(place => Wave(place, terrain.Land.Uphill(place.X, place.Y)))],
            [.. swell.Places.Select(place => Wave(place, new(0, -1)))]);
        File.WriteAllText(bundle.AddFile(SeaWaves.Name, BundleRowKind.Data, ".json"),
            JsonSerializer.Serialize(waves, ContentFormat.Options));
        return $"{surf.Places.Count} waves at the coast, {swell.Places.Count} at sea";
    }

    private static bool IsBehindTree(Cover cover, SKPoint place)
    {
        for (var y = -HalfAWave; y <= HalfAWave; y += HalfAWave / 4)
        {
            for (var x = -HalfAWave; x <= HalfAWave; x += HalfAWave / 4)
            {
                if (cover.Hides(place.X + x, place.Y + y)) return true;
            }
        }

        return false;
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

    /// <summary>The outline of the land goes on across the mouth of a creek, but there is only water.</summary>
    private static bool IsAtMouth(Terrain terrain, SKPoint place)
    {
        var up = terrain.Land.Uphill(place.X, place.Y);
        return IsWater(-HalfAWave) || IsWater(0) || IsWater(HalfAWave);

        bool IsWater(float aside) =>
            terrain.Creek.At(place.X - (up.Y * aside) - (up.X * SurfEnds), place.Y + (up.X * aside) - (up.Y * SurfEnds)) > -BesideCreek;
    }

    private static SeaWave Wave(SKPoint place, SKPoint towards)
    {
        var cell = GroundPlan.At(1, 0);
        var (across, up) = (place.X / cell.X, place.Y / cell.Y);
        return new(MathF.Round((up + across) / 2, 2), MathF.Round((up - across) / 2, 2),
            MathF.Round(MathF.Atan2(-towards.X, -towards.Y), 2));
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
                if (_grid.TryGetValue((column + (i % 3) - 1, row + (i / 3) - 1), out var other)
                    && SKPoint.Distance(place, other) < distance) return;
            }

            _grid.TryAdd((column, row), place); // two may lie far enough apart in one square: the first one stays
        }
    }
}
