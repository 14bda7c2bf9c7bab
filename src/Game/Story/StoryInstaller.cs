using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Story;

/// <summary>Scenes, dialogues and bubbles. Needs <see cref="StoryScene"/>.</summary>
public sealed class StoryInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Install<CutsceneInstaller>(Container);
        Install<DialogueInstaller>(Container);
        Container.BindSelfAndInterfaces<SmallAnswers>().AsObject().Single().Eager();
    }

    public override void RegisterTemplates()
    {
        ToldPopup.Register();
        FoundPagePopup.Register();
    }
}
