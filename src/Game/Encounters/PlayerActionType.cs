namespace BrindleCove.Game.Encounters;

/// <summary>What the player does in an encounter. Pictures are named after the members.</summary>
public enum PlayerActionType
{
    None = 0,
    Attack = 1,
    Heal = 2,
    SaveAnimals = 3,
}
