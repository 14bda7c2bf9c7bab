/*
 * Opens the common bubble over a speaker's head with dots for words, neither awaited nor asked
 * for.
 */
using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Bubbles;

/// <summary>Marks who speaks in a dialogue: what they say stands there.</summary>
public sealed class DialogueSpeechBubbleUI : BaseSpeechBubbleUI
{
    public const string Dots = "...";

    public static Template<DialogueSpeechBubbleUI> Template { get; } = new("DialogueSpeechBubble", Build<DialogueSpeechBubbleUI>);

    /// <summary>
    /// Dots are passed as they stand, not through TextOf, since they are no key.
    /// </summary>
    public void Init(CharacterController characterController) =>
        Open(Dots, characterController, characterController.GetBubbleAnchor());

    public override void Despawn() => Template.Despawn(this);
}
