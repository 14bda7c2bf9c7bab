using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Map.Characters;

/// <summary>The people on the active map.</summary>
public interface ICharacterManager : IService
{
    /// <summary>The party, in its fixed order.</summary>
    static readonly IReadOnlyList<string> MainCharacterList = ["Maren", "Arlen", "Tobo"];

    /// <summary>Calls back when he stands there; his pictures may have to be loaded first.</summary>
    void SpawnCharacter(CharacterModel model, Action? onComplete);
    void DespawnAllCharacters();

    /// <summary>In the order in which they came.</summary>
    IReadOnlyList<CharacterModel> GetAllCharacterModels();
}
