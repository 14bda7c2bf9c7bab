using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>A place on the map or on the screen that can be pointed at, wherever it moves.</summary>
/// <param name="Thing">What it belongs to.</param>
/// <param name="Offset">From there, in the world of the map.</param>
public readonly record struct Spot(Transform Thing, Vector3 Offset = default)
{
    /// <summary>The middle of its picture, where a finger finds it.</summary>
    public static Spot At(MapItem item) =>
        item.Renderers is [var picture, ..] ? new(item.Transform, picture.Bounds.Center - item.Transform.Position) : On(item);

    /// <summary>The middle of the animal.</summary>
    public static Spot At(AnimalBuildingSlot animal) => new(animal.Transform, new(0, 0.3f, 0));

    /// <summary>The middle of its cells.</summary>
    public static Spot On(MapItem item) => new(item.Transform, item.GetRectCenterWorldPosition() - item.Transform.Position);
}
