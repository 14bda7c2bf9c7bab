namespace BrindleCove.Game.Story.Bubbles;

/// <summary>Small white bubbles over the map: over people's heads, or over a place.</summary>
public interface ISpeechBubbleManager : IService
{
    /// <param name="speechBubbleName">What is said, one remark after the other.</param>
    /// <param name="characterName">Who says it. If they aren't there, the time passes in silence.</param>
    /// <param name="duration">
    /// Seconds for each remark; one that takes longer to read gets them. Then it waits a while for a click. Once the scene has been
    /// skipped, or is over, nobody waits for readers.
    /// </param>
    /// <returns>Resolved after the last remark, at once for a name that nobody knows.</returns>
    Promise StartCharacterSpeech(string speechBubbleName, string characterName, float duration);

    /// <inheritdoc cref="StartCharacterSpeech"/>
    Promise StartPositionSpeech(string speechBubbleName, Vector2I position, float duration);

    /// <summary>Ends the present remark; the next one follows.</summary>
    void SkipCharacterSpeech(string speechBubbleName, string characterName);

    /// <inheritdoc cref="SkipCharacterSpeech"/>
    void SkipPositionSpeech(Vector2I position);

    /// <summary>None for a name that nobody knows.</summary>
    IReadOnlyList<SpeechItem> GetSpeechItems(string speechBubbleName);

    /// <summary>Who speaks in the dialogue, or spoke last.</summary>
    string GetCurrentSpeaker();
}
