using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

public sealed class SetMapItemCustomStateExecutor : InstantCommandExecutor
{
    [Inject] private readonly IMapItemCustomStateDataManager _customStateDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private string _mapItem = "";
    private string _key = "";
    private string _value = "";

    protected override void Run()
    {
        if (_mapLoadManager.GetActiveMapIndex() is { } map) _customStateDataManager.AddCustomState(map, _mapItem, _key, _value, notify: true);
    }

    protected override void Read(KeyValueParameters parameters) => (_mapItem, _key, _value) = (
        parameters.GetOptionalParam("MapItemDefinitionId", ""), parameters.GetOptionalParam("CustomStateKey", ""),
        parameters.GetOptionalParam("CustomStateValue", ""));
}
