using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Map.Characters.LastStates;

/// <summary>
/// Remembers for each map who is there and where. The save follows each decision at once; what the queries here answer
/// follows when the decision is pushed, which is when the player sees it happen.
/// </summary>
public interface ICharacterLastStateManager : IService
{
    /// <summary>Saves how a scene of the story leaves the people. Push the answer when the scene begins.</summary>
    List<CharacterLastStateCommit?> SetFromCutscene(string mapIndex, CutsceneInfo cutsceneInfo);

    /// <summary>Saves where somebody will stand. Push the answer when they stand there.</summary>
    CharacterLastStateCommit CommitSaveState(string mapIndex, CharacterLastState lastState);

    /// <summary>None if the save has them nowhere on that map, as those who came home by themselves.</summary>
    CharacterLastStateCommit? CommitRemoveState(string mapIndex, string templateName);

    void Push(CharacterLastStateCommit? commit);
    void Push(IEnumerable<CharacterLastStateCommit?> commits);

    CharacterLastState? GetCharacterLastState(string mapIndex, string templateName);
    bool IsCharacterActive(string mapIndex, string templateName);

    /// <summary>Empty where nobody is.</summary>
    IReadOnlyCollection<CharacterLastState> GetCharacterLastStatesOfMap(string mapIndex);

    /// <summary>Puts people onto the map of an event, in the place of whoever was there. Saved with the next decision.</summary>
    void InitMapData(string mapIndex, CharacterLastStatesOfMap data);
}
