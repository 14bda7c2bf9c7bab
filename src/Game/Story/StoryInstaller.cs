/*
 * Binds what scenes, dialogues, speech bubbles and the book of the story need, and registers the
 * templates for two popups of the retelling. InstallBindings handles cutscenes first and dialogues
 * second, then adds the small sounds. The bound classes reach one another by injection: ToldLines,
 * for one, draws on heard scenes, given answers, found letters and the dialogue manager.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Commands.Flow;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Night;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Story;

/// <summary>Scenes, dialogues and bubbles. Needs <see cref="StoryScene"/>.</summary>
public sealed class StoryInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        InstallCutscenes();
        InstallDialogues();
        // It works through the signal subscriptions made in Initialize, and no class has to ask
        // for it, hence Eager.
        Container.BindSelfAndInterfaces<SmallAnswers>().AsObject().Single().Eager();
    }

    public override void RegisterTemplates()
    {
        // The template is filed under the class name, the same name that ToldPopupData hands to
        // its base.
        ToldPopup.Register();
        FoundPagePopup.Register();
    }

    private void InstallCutscenes()
    {
        BindService<GivenAnswers>();
        Container.BindSelf<UntoldScenes>().AsObject().Single();
        Container.BindSelfAndInterfaces<HeardScenes>().AsObject().Single().Eager();
        // Keeps no lines between calls but gathers them anew, so it can wait until somebody asks
        // for it.
        Container.BindSelf<ToldLines>().AsObject().Single();
        BindService<LetterReader>();
        Container.BindSelfAndInterfaces<CutsceneManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<CutscenePlayer>().AsComponent().Single();
        // LetterReader and ToldLines ask for ICutscenePlayQueue, not for the class. Both need the
        // one queue that plays, or a letter could open over a running scene.
        Container.BindSelfAndInterfaces<CutscenePlayQueue>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<LastDeed>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<UnclaimedQuests>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<CutsceneCleanup>().AsObject().Single().Eager();
        Container.BindSelf<LastFog>().AsObject().Single().Eager();
        Container.BindSelf<CutsceneLocks>().AsObject().Single();
        Container.BindSelf<NextGoals>().AsObject().Single();
        Container.BindSelfAndInterfaces<MomentForScene>().AsObject().Single().Eager();
        Container.BindSelf<TapBeforeScene>().AsComponent().Single().Eager();
        Container.BindSelf<CutsceneChoiceManager>().AsObject().Single();
        Container.BindSelf<FadePoint>().AsObject().Single();
        Container.BindSelf<Nightfall>().AsComponent().Single();
        Container.BindSelf<HarbourBoats>().AsComponent().Single().Eager();
    }

    /// <summary>
    /// The retelling reads through IDialogueManager and ISpeechBubbleManager, so those two managers
    /// must stay bound with their interfaces.
    /// </summary>
    private void InstallDialogues()
    {
        Container.BindSelfAndInterfaces<DialogueManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<DialogueSpeakerPrefabManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<SpeechBubbleManager>().AsComponent().Single().Eager();
        Container.BindSelf<DialogueEmotionManager>().AsObject().Single();
        Container.BindSelf<EmojiSpriteProvider>().AsObject().Single();
    }
}
