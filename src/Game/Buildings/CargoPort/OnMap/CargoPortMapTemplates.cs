using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.CargoPort.OnMap;

/// <summary>How ports stand on islands.</summary>
internal static class CargoPortMapTemplates
{
    public const string Port = "MapItem.Port";

    /// <summary>On the screen's plane, from the port's own cell.</summary>
    private static readonly Vector3[] Berths = [new(-2.6f, -1.6f, 0), new(-4.6f, -0.2f, 0), new(-0.4f, -3, 0)];

    /// <summary>In two rows, from the ship's own place.</summary>
    private static readonly Vector2[] Deck =
        [new(-0.62f, 0.62f), new(-0.42f, 0.61f), new(-0.22f, 0.63f), new(-0.51f, 0.5f), new(-0.31f, 0.5f), new(-0.11f, 0.52f)];

    public static void Register() => Templates.AddKind(Port, NewPort);

    private static MapItem NewPort(Builder b, AssetRow row)
    {
        var item = b.NewRestorable(row);
        var port = item.AddBehaviour<CargoPortBuildingItemBehaviour>();
        port.ReadyInfoArrowTemplate = ArrowTemplates.WorldArrow;
        foreach (var berth in Berths) port.Slots.Add(b.NewShip(item, berth));
        return item;
    }

    private static CargoPortVehicle NewShip(this Builder b, MapItem item, Vector3 berth)
    {
        var ship = b.New("Ship", item.Transform).Add<CargoPortVehicle>();
        (ship.Berth, ship.Transform.LocalPosition) = (berth, berth);
        var hull = b.New("Hull", ship.Transform);
        ship.Hull = hull.Add<SpriteRenderer>();
        ship.Hull.SortingLayer = MapLayers.MapItem;
        foreach (var place in Deck)
        {
            var barrel = b.New("Barrel", hull.Transform);
            barrel.Transform.LocalPosition = new(place.X, place.Y, 0);
            var renderer = barrel.Add<SpriteRenderer>();
            renderer.SortingLayer = MapLayers.MapItem;
            ship.Barrels.Add(renderer);
        }

        item.Parts.Add(ship);
        ship.Object.SetActive(false);
        return ship;
    }
}
