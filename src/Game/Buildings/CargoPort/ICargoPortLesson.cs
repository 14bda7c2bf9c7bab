namespace BrindleCove.Game.Buildings.CargoPort;

/// <summary>Until its quest is done, calling one ship back costs nothing, so that the player can try it.</summary>
public interface ICargoPortLesson
{
    int ShipSlotId { get; }
}
