namespace BrindleCove.Game.Map.Characters;

/// <summary>Where somebody looks, as the player sees it on the screen.</summary>
public enum CharacterFacing
{
    RightDown = 0,
    LeftDown = 1,
    RightUp = 2,
    LeftUp = 3,
    Right = 4,
    Left = 5,
    Up = 6,
    Down = 7,
}
