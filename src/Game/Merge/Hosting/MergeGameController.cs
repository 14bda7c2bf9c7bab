/*
 * Runs a visit to the merge table as two routines. Initialize loads the atlas, registers fresh
 * gateways, starts them, loads the scene on top of what is open and begins the game. Dispose stops
 * the game, destroys the gateways and unloads the scene. The module list links the two: one fills
 * it, the other empties it. SetData has to come first, since the data is handed on without a
 * check.
 */
using System.Collections;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Gateways;
using BrindleCove.MergeGame.Attacher;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>Opens the merge table and clears it away. Each visit has gateways of its own.</summary>
public sealed class MergeGameController : IMiniGameController
{
    private const string SCENE_NAME = MergeTableScene.Name;

    [Inject] private readonly Container _container = null!;
    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;

    private List<IGatewayModule> _modules = [];
    private BaseMiniGameData _data = null!; // set before it begins

    public void SetData(BaseMiniGameData data) => _data = data;

    public IEnumerator Initialize()
    {
        yield return _mergeAtlasManager.Load();
        // The modules have to be added before the service's Init runs, and the scene is loaded
        // only once that has ended.
        RegisterGateways();
        yield return GatewayService.Instance.Init();
        MergeGameManager.Instance.SetData(_data);
        yield return Scenes.Load(SCENE_NAME, LoadMode.Additive);
        yield return MergeGameManager.Instance.Init();
        MergeGameManager.Instance.StartGame();
    }

    /// <summary>A visit that was broken off while it began is cleared away, too.</summary>
    public IEnumerator Dispose(bool ignoreSave)
    {
        var isOpen = Scenes.IsLoaded(SCENE_NAME);
        // Comes before the modules are destroyed, so whatever stopping asks of the gateways still
        // finds them in place.
        if (isOpen) MergeGameManager.Instance.StopGame(ignoreSave);
        // If the visit was broken off while the atlas loaded, the list is still empty and this
        // does nothing.
        foreach (var module in _modules) module.Destroy();
        _modules = [];
        yield return null;

        // It may have been on its way when it was called off.
        if (!Scenes.IsLoaded(SCENE_NAME)) yield break;
        yield return Scenes.Unload(SCENE_NAME);
        App.CollectGarbage();
    }

    private void RegisterGateways()
    {
        _modules =
        [
            new TimerGatewayModule(), new BrcStorageGatewayModule(), new SpriteGatewayModule(), new DefinitionGatewayModule(),
            new MergeGame.Defaults.PrefabGatewayModule(), new PanelGatewayModule(), new ExchangeGatewayModule(), new LogGatewayModule(),
            new LocalizationGatewayModule(), new SoundGatewayModule(), new ConfigurableGatewayModule(), new ResourcesGatewayModule(),
            new TimeDifferenceUIGatewayModule(), new MergeBoardTriggerGateway(), new LockedMergeItemGateway(), new MergeGeneratorGateway(),
            new MergeHintGateway(),
        ];
        foreach (var module in _modules)
        {
            // Injected before it is added, so the service doesn't receive a module whose managers
            // are still null.
            _container.Inject(module);
            GatewayService.Instance.AddModule(module);
        }
    }
}
