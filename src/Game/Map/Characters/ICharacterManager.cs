namespace BrindleCove.Game.Map.Characters;

/// <summary>The people on the active map. While a popup is open, none of them is seen, unless it stands aside.</summary>
public interface ICharacterManager : IService
{
    /// <summary>The party, in its fixed order.</summary>
    static readonly IReadOnlyList<string> MainCharacterList = ["Maren", "Arlen", "Tobo"];

    /// <summary>Brings somebody onto the map. Who is there already stays where they are.</summary>
    /// <param name="model">Who, and where.</param>
    /// <param name="onComplete">Called when they stand there; with none if the content doesn't know them.</param>
    void SpawnCharacter(CharacterModel model, Action<CharacterController?>? onComplete);

    /// <summary>Takes somebody off the map, in the middle of a step if need be.</summary>
    void DespawnCharacter(CharacterModel model);
    void DespawnAllCharacters();
    CharacterController? GetCharacterController(string templateName);

    /// <summary>In the order in which they came. It changes as they come and go, so nobody keeps it.</summary>
    IReadOnlyList<CharacterController> Present { get; }

    /// <summary>The same as a new list.</summary>
    List<CharacterController> GetAllCharacters();

    /// <summary>Those who can work on items.</summary>
    List<CharacterController> GetAll3DCharacters();

    /// <summary>Somebody stands there, whoever it is.</summary>
    bool HasCharacter(Vector2I cell);
}
