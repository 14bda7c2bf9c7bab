namespace BrindleCove.Game.Common.Decorations;

/// <summary>What a decoration is worth to somebody who looks at an offer.</summary>
public interface IDecorationEnergy
{
    /// <summary>All the energy that a copy gives in its life; 0: none.</summary>
    int GetWholeEnergy(int decorationType);
}
