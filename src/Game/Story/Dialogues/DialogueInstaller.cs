/*
 * Binds a single instance of each service behind dialogues and bubbles: the three managers as
 * eager components, reachable by their interfaces too, and the two that serve emotion marks as
 * plain objects under their own type.
 */
using BrindleCove.Game.Story.Bubbles;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>Whatever people say, in panels and bubbles.</summary>
public sealed class DialogueInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<DialogueManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<DialogueSpeakerPrefabManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<SpeechBubbleManager>().AsComponent().Single().Eager();
        Container.BindSelf<DialogueEmotionManager>().AsObject().Single();
        Container.BindSelf<EmojiSpriteProvider>().AsObject().Single();
    }
}
