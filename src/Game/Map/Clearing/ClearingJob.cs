using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Somebody who clears something.</summary>
internal sealed class ClearingJob(MapItem mapItem, CharacterController character, Vector2I targetCell)
{
    public MapItem MapItem { get; } = mapItem;
    public CharacterController Character { get; } = character;

    /// <summary>Where he will work.</summary>
    public Vector2I TargetCell { get; } = targetCell;

    /// <summary>His way there, once he has set out.</summary>
    public NavigationPath? Path { get; set; }

    /// <summary>He stands there and works.</summary>
    public bool HasArrived { get; set; }
}
