namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>While its quest is open, calling one ship back costs nothing, so that the player can try it.</summary>
public interface ICargoPortLesson
{
    int ShipSlotId { get; }
}
