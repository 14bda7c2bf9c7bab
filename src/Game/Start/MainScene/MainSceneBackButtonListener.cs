using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>Escape on the map. Journeys and lessons don't let themselves be left.</summary>
// TODO Escape doesn't end a scene of the story yet.
public sealed class MainSceneBackButtonListener : Component
{
    [Inject] private readonly MainSceneLoader _mainSceneLoader = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly BackButtonHelper _backButtonHelper = null!;

    protected override void OnUpdate()
    {
        if (!Input.KeyDown(Key.Escape) || !_mainSceneLoader.IsLoadingComplete() || _expeditionManager.IsChangingExpedition()) return;
        if (!_tutorialManager.IsAnyTutorialActive()) _backButtonHelper.OnBackButtonClick();
    }
}
