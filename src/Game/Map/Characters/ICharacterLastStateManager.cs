using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Map.Characters;

/// <summary>Remembers for each map who is there and where.</summary>
public interface ICharacterLastStateManager : IService
{
    /// <summary>Empty where nobody has been.</summary>
    IReadOnlyCollection<CharacterLastState> GetCharacterLastStatesOfMap(string mapIndex);

    /// <summary>He stands there now, for the running game.</summary>
    void Push(string mapIndex, CharacterLastState state);
}
