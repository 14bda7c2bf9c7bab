using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Bubbles;

/// <summary>What somebody on the island says.</summary>
public sealed class CharacterSpeechBubbleUI : BaseSpeechBubbleUI
{
    public static Template<CharacterSpeechBubbleUI> Template { get; } = new("CharacterSpeechBubble", Build<CharacterSpeechBubbleUI>);

    /// <param name="text">Its key.</param>
    /// <param name="characterController">Who says it.</param>
    /// <param name="isAwaited">The story goes on when it has been read.</param>
    /// <param name="isAskedFor">The player has clicked them.</param>
    public void Init(string text, CharacterController characterController, bool isAwaited = false, bool isAskedFor = false) =>
        Open(TextOf(text), characterController, characterController.GetBubbleAnchor(), isAwaited, isAskedFor);

    public override void Despawn() => Template.Despawn(this);
}
