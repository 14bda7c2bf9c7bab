namespace BrindleCove.Game.Story.Dialogues;

/// <summary>What people say to one another in front of the map. One dialogue at a time.</summary>
public interface IDialogueManager : IService
{
    /// <returns>Resolved when it is over, at once for a name that nobody knows.</returns>
    Promise StartDialog(string dialogueName);

    /// <inheritdoc cref="StartDialog(string)"/>
    Promise StartDialog(DialogueInfo info);
    void SkipDialogue();
    bool IsDialogActive();
    List<string> GetDialogueNames();

    /// <exception cref="KeyNotFoundException">There is no such dialogue.</exception>
    DialogueInfo GetDialogueInfo(string dialogueName);
}
