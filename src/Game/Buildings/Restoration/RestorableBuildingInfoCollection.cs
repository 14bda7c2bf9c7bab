namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>Buildings that do nothing but get restored.</summary>
public sealed class RestorableBuildingInfoCollection : ISerializationHooks
{
    public List<RestorableBuildingInfo> RestorableBuildings { get; set; } = [];
    public Dictionary<string, RestorableBuildingInfo> RestorableBuildingInfosByType { get; private set; } = [];

    public void OnAfterDeserialize() => RestorableBuildingInfosByType = RestorableBuildings.ByType();
}
