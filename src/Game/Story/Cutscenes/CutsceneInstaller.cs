/*
 * Registers the classes around the story's scenes in the container, each as one shared instance,
 * either a component or a plain object. CutsceneManager injects CutscenePlayer by its class and
 * passes scenes on to it. Command executors aren't bound here, because the player has the
 * container make a new one for each command.
 */
using BrindleCove.Game.Story.Cutscenes.Commands.Flow;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Night;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Plays scenes, and finds the moment for each.</summary>
public sealed class CutsceneInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<GivenAnswers>().AsComponent().Single().Eager();
        Container.BindSelf<UntoldScenes>().AsObject().Single();
        Container.BindSelfAndInterfaces<HeardScenes>().AsObject().Single().Eager();
        Container.BindSelf<ToldLines>().AsObject().Single();
        Container.BindSelfAndInterfaces<LetterReader>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<CutsceneManager>().AsComponent().Single().Eager();
        // The running commands and the ids of the finished ones live in its fields, so whoever
        // injects the class and whoever asks for its interface must share one instance.
        Container.BindSelfAndInterfaces<CutscenePlayer>().AsComponent().Single();
        Container.BindSelfAndInterfaces<CutscenePlayQueue>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<LastDeed>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<UnclaimedQuests>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<CutsceneCleanup>().AsObject().Single().Eager();
        Container.BindSelf<LastFog>().AsObject().Single().Eager();
        Container.BindSelf<CutsceneLocks>().AsObject().Single();
        Container.BindSelf<NextGoals>().AsObject().Single();
        Container.BindSelfAndInterfaces<MomentForScene>().AsObject().Single().Eager();
        Container.BindSelf<TapBeforeScene>().AsComponent().Single().Eager();
        // One instance is needed: a second choice joins the open panel only through the field that
        // the first one set.
        Container.BindSelf<CutsceneChoiceManager>().AsObject().Single();
        Container.BindSelf<FadePoint>().AsObject().Single();
        Container.BindSelf<Nightfall>().AsComponent().Single();
        Container.BindSelf<HarbourBoats>().AsComponent().Single().Eager();
    }
}
