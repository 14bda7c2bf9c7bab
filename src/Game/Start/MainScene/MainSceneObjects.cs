/*
 * Builds the fixed objects of the main scene, then installs its services and adds the loader that
 * starts everything. The canvas comes first because the story, the popup container and the HUD are
 * put on it; the HUD must exist before the features and the quest list add to it.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>What stands in the main scene before any island does.</summary>
public static class MainSceneObjects
{
    public static void Build(SceneBuilder b, GameParts parts)
    {
        MapTouchScene.AddTo(b);
        var canvas = b.New<Canvas>(SceneNames.MainCanvas);
        var titleCard = StoryScene.AddTo(b, canvas);
        b.New<RectTransform>(SceneNames.PopupContainer, canvas.Transform).Filling();
        var hud = HudScene.AddTo(b, canvas);
        StoryScene.AddBars(b, canvas, titleCard);
        foreach (var feature in parts.Installers<FeatureInstaller>()) feature.AddToHud(b, hud);
        QuestListScene.AddTo(b, hud); // its window opens over the other buttons
        TutorialScene.AddTo(b);
        TransitionScreen.AddTo(b);
        Installer.Install(b.Container, new MainSceneInstaller(parts));

        var loader = b.New<MainSceneLoader>(nameof(MainSceneLoader));
        // The loader already exists as a component, so it is bound as an instance. The back button
        // listener injects it, which is why the binding comes before the listener is added.
        b.Container.BindSelfAndInterfaces<MainSceneLoader>().AsInstance(loader);
        loader.Object.Add<MainSceneBackButtonListener>();
    }
}
