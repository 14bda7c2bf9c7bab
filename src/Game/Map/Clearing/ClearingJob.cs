using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Somebody who clears something.</summary>
internal sealed class ClearingJob(MapItem mapItem, CharacterController character, Vector2I targetCell)
{
    public MapItem MapItem { get; } = mapItem;
    public CharacterController Character { get; } = character;

    /// <summary>Where they will work.</summary>
    public Vector2I TargetCell { get; } = targetCell;

    /// <summary>They were told to go there. Until then they may be about to go elsewhere, be it to the same cell.</summary>
    public bool IsTold { get; set; }

    /// <summary>Their way there, once they have set out.</summary>
    public NavigationPath? Path { get; set; }

    /// <summary>They stand there and work.</summary>
    public bool HasArrived { get; set; }
}
