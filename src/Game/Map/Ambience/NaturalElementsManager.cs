/*
 * Keeps one state of weather for each map, saves it, and shows it with particle emitters. When a
 * map has loaded, BeginMap clears the old weather, lets CatchUp fill in a missing state and calls
 * Refresh, which turns the state into rain, snow or nothing. Finished restorations and removed
 * items end in HandleNaturalEventBehaviour, which may store a new state, shake the camera, or
 * both. Storing and showing are separate steps: a changed state is seen only after a Refresh.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Ambience;

/// <summary>
/// Rain and snow over an island, and ground that trembles. What the player mends or clears may change the weather for good.
/// </summary>
public sealed class NaturalElementsManager
    : SavedByMap<NaturalElementsModel, WispNaturalElementStateByMapData, WispNaturalStationaryElementData>, IDataResettable
{
    private const float QuakeSeconds = 2.75f;
    private const float QuakeStrength = 3.5f;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    /// <summary>
    /// Null until that weather is first needed, and again after End.
    /// </summary>
    private ParticleEmitter? _rainVFX;
    private ParticleEmitter? _snowVFX;

    protected override bool IsUseAssetLoader => false;
    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_NATURALELEMENTSTATEBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() => [.. base.GetDependencies(), _mapLoadManager];

    /// <summary>Shows what it is like on that map. One kind of weather doesn't end the other; only fair weather ends both.</summary>
    public void Refresh(string mapIndex)
    {
        // A saved state wins over the map's default, even a saved None: an island that is rainy by
        // default stays dry once that is stored. The default is read from the active map, so
        // mapIndex is expected to be that one. With neither, the state is null, no branch matches,
        // and whatever falls goes on falling.
        var state = GetModel(mapIndex)?.ActiveState ?? _mapLoadManager.GetActiveMap()?.MapDefinitions.DefaultNaturalElement;
        if (state == NaturalStationaryElementType.Rainy) Begin(ref _rainVFX, WeatherEffects.Rain);
        else if (state == NaturalStationaryElementType.Snowy) Begin(ref _snowVFX, WeatherEffects.Snow);
        else if (state == NaturalStationaryElementType.None) End();
    }

    /// <summary>
    /// Replaces what was stored for the map and saves it, but shows nothing; callers follow it with
    /// Refresh.
    /// </summary>
    public void ChangeStationaryState(string mapIndex, NaturalStationaryElementType nextState)
    {
        SetModel(mapIndex, new(nextState));
        Save();
    }

    public void PlayMomentary(NaturalMomentaryElementType momentaryElement)
    {
        if (momentaryElement == NaturalMomentaryElementType.Earthquake)
            _cameraController.CameraPositionController.Shake(QuakeSeconds, QuakeStrength, () => { }).Eased(Ease.InOutQuad);
    }

    /// <summary>Of something that was mended or cleared.</summary>
    public void HandleNaturalEventBehaviour(NaturalElementBehaviour? behaviour)
    {
        if (behaviour == null) return;
        if (behaviour.ActivateStationary)
        {
            // Stored first, because Refresh reads the state back from the model.
            ChangeStationaryState(behaviour.MapItem.Definition.MapIndex, behaviour.StationaryElement);
            Refresh(behaviour.MapItem.Definition.MapIndex);
        }

        if (behaviour.ActivateMomentary) PlayMomentary(behaviour.MomentaryElement);
    }

    protected override Dictionary<string, WispNaturalStationaryElementData> MapsIn(WispNaturalElementStateByMapData record) =>
        record.NaturalStationaryElementStateByMap;

    /// <summary>
    /// The state is saved as its number, so the enum's values must keep theirs: a saved 1 comes
    /// back as Rainy.
    /// </summary>
    protected override NaturalElementsModel Read(string mapIndex, WispNaturalStationaryElementData saved) =>
        new((NaturalStationaryElementType)saved.CurrentState);

    protected override WispNaturalStationaryElementData Write(NaturalElementsModel model) => model.GetWispConvertedData();

    /// <summary>
    /// Not an iterator itself, so the listeners are registered at the call, before the base class's
    /// routine is even made.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        Listen<MapLoadingCompletedSignal>(signal => BeginMap(signal.LoadedMapIndex));
        Listen<MapUnloadingStartedSignal>(End);
        Listen<RestorationFinishedSignal>(signal =>
        {
            var item = _mapLoadManager.GetActiveMap()?.MapItemsController.Find(signal.MapItemDefinition);
            HandleNaturalEventBehaviour(item?.GetMapItemBehaviour<NaturalElementBehaviour>());
        });
        Listen<MapItemRemoveProcessEndedSignal>(signal =>
        {
            // The item may be gone by now; then Alive gives null, which the handler ignores.
            if (_mapClearDataManager.HasDoneSomething(signal))
                HandleNaturalEventBehaviour(signal.MapItem.Alive()?.GetMapItemBehaviour<NaturalElementBehaviour>());
        });
        return base.InitializeManager();
    }

    private void BeginMap(string mapIndex)
    {
        // Needed because Refresh doesn't end the other kind: rain from the last island would fall
        // on through the snow of this one.
        End();
        if (GetModel(mapIndex) == null && _mapLoadManager.GetActiveMap() is { } map) CatchUp(map);
        Refresh(mapIndex);
    }

    /// <summary>
    /// What was mended by itself while nobody was there has brought its weather, too, even under the fog. Only on an island whose weather
    /// nothing has changed yet.
    /// </summary>
    private void CatchUp(ProcessedMap map)
    {
        var unseen = new SceneObject("Unseen", map.Transform);
        unseen.SetActive(false); // nothing below it comes to life
        foreach (var definition in map.MapDefinitions.MapItemDefinitions.Where(_restorationManager.IsRestorationFinished))
        {
            // An item that isn't on the map is made from its template only to read its behaviour,
            // and goes with the unseen parent at the end.
            var item = map.MapItemsController.Find(definition)
                ?? _mapItemTemplateManager.GetTemplate(definition)?.Create(unseen.Transform);
            // Each match overwrites the one before: if the first brings Rainy and a later one
            // Snowy, Snowy stays. Momentary effects are left out, so no old earthquake is played
            // again.
            if (item?.GetMapItemBehaviour<NaturalElementBehaviour>() is { ActivateStationary: true } behaviour)
                ChangeStationaryState(map.MapDefinitions.Index, behaviour.StationaryElement);
        }

        unseen.Destroy();
    }

    private void Begin(ref ParticleEmitter? weather, Template<ParticleEmitter> template)
    {
        // A living emitter is used again, so asking twice for rain doesn't double it. The ref lets
        // a new one land in the caller's field, where End finds it.
        if (!weather.IsAlive()) weather = template.Create(Transform);
        weather!.Play();
    }

    private void End()
    {
        _rainVFX.Alive()?.Object.Destroy();
        _snowVFX.Alive()?.Object.Destroy();
        (_rainVFX, _snowVFX) = (null, null);
    }
}

/// <summary>The weather that something has brought to a map.</summary>
public sealed record NaturalElementsModel(NaturalStationaryElementType ActiveState)
{
    public WispNaturalStationaryElementData GetWispConvertedData() => new() { CurrentState = (int)ActiveState };
}
