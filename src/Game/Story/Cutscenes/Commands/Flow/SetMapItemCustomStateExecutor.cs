using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>
/// Changes how a thing looks, for good or for the scene only: then the save knows nothing of it, whenever the game ends, and another
/// command of the scene must change it back.
/// </summary>
public sealed class SetMapItemCustomStateExecutor : InstantCommandExecutor
{
    [Inject] private readonly IMapItemCustomStateDataManager _customStateDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private string _mapItem = "";
    private string _key = "";
    private string _value = "";
    private bool _isForScene;

    protected override void Run()
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } map) return;
        if (_isForScene) _customStateDataManager.NotifyCustomState(map, _mapItem, _key, _value);
        else _customStateDataManager.AddCustomState(map, _mapItem, _key, _value, notify: true);
    }

    protected override void Read(CutsceneCommandParameters parameters) => (_mapItem, _key, _value, _isForScene) = (
        parameters.GetOptionalParam(StepKey.MapItemDefinitionId, ""), parameters.GetOptionalParam(StepKey.CustomStateKey, ""),
        parameters.GetOptionalParam(StepKey.CustomStateValue, ""), parameters.GetOptionalBoolParam(StepKey.IsForScene, false));
}
