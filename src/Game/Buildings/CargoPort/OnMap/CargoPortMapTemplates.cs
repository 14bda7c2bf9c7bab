using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.CargoPort.OnMap;

/// <summary>How ports stand on islands.</summary>
internal static class CargoPortMapTemplates
{
    public const string Port = "MapItem.Port";

    /// <summary>On the screen's plane, from the port's own cell. The lower, the nearer to the camera: ships pass each other.</summary>
    private static readonly Vector3[] Berths = [new(-5.9f, -3.6f, -0.1f), new(-3.4f, -6.4f, -0.3f), new(-11.1f, -5.6f, -0.2f)];

    /// <summary>In two rows, from the ship's own place. A seventh barrel is only seen in the window of the port.</summary>
    private static readonly Vector2[] Deck =
        [new(-1.32f, 2.17f), new(-0.84f, 2.17f), new(-0.36f, 2.22f), new(-1.09f, 1.83f), new(-0.57f, 1.83f), new(-0.07f, 1.88f)];

    private const float ShipSize = 0.7f;
    private const float BarrelSize = 0.44f;

    /// <summary>Each barrel is so much nearer to the camera than the one before it, and all are nearer than their hull.</summary>
    private const float BarrelStep = 0.01f;

    public static int MostShips => Berths.Length;

    public static void Register() => Templates.AddKind(Port, NewPort);

    private static MapItem NewPort(Builder b, AssetRow row)
    {
        var item = b.NewRestorable(row);
        var port = item.AddBehaviour<CargoPortBuildingItemBehaviour>();
        foreach (var berth in Berths) port.Slots.Add(b.NewShip(item, berth));
        return item;
    }

    private static CargoPortVehicle NewShip(this Builder b, MapItem item, Vector3 berth)
    {
        var ship = b.New("Ship", item.Transform).Add<CargoPortVehicle>();
        (ship.Berth, ship.Transform.LocalPosition) = (berth, berth);
        var hull = b.New("Hull", ship.Transform);
        ship.Transform.LocalScale = new(ShipSize);
        ship.Hull = hull.Add<SpriteRenderer>();
        ship.Hull.SortingLayer = MapLayers.MapItem;
        (ship.Outline, ship.CargoPortCollider) = (hull.Add<BoxCollider>(), hull.Add<ClickableBoxCollider>());
        foreach (var place in Deck)
        {
            var barrel = b.New("Barrel", hull.Transform);
            barrel.Transform.LocalPosition = new(place, -BarrelStep * (ship.Barrels.Count + 1));
            barrel.Transform.LocalScale = new(BarrelSize);
            var renderer = barrel.Add<SpriteRenderer>();
            renderer.SortingLayer = MapLayers.MapItem;
            ship.Barrels.Add(renderer);
        }

        item.Parts.Add(ship);
        ship.Object.SetActive(false);
        return ship;
    }
}
