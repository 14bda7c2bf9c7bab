namespace BrindleCove.Game.Common.Decorations;

/// <summary>Room for what the player could adorn the home island with.</summary>
public interface IFreeStands
{
    /// <summary>Something lies in storage, and a stand is empty.</summary>
    bool CanDecorateHome { get; }
}
