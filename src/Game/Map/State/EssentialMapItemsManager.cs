using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.State;

/// <summary>An essential item stays on its map, whatever older saves say, until it is named here.</summary>
public sealed class EssentialMapItemsManager
    : SavedByMap<NoLongerEssentialMapItemsModel, WispNoLongerEssentialMapItemsData, WispNoLongerEssentialByMapData>, IDataResettable
{
    [Inject] private readonly SignalBus _signalBus = null!;

    protected override bool IsUseAssetLoader => false;
    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_NOLONGERESSENTIALMAPITEMS;

    public bool IsNoLongerEssential(string mapIndex, string definitionId) =>
        GetNoLongerEssentialMapItemDefinitionIds(mapIndex).Contains(definitionId);

    /// <summary>The live set where there is one.</summary>
    public IReadOnlySet<string> GetNoLongerEssentialMapItemDefinitionIds(string mapIndex) =>
        GetModel(mapIndex)?.NoLongerEssentialMapItemDefinitionIds ?? [];

    /// <summary>The player has removed it. Tells so each time, also when it was known.</summary>
    public void MakeNoLongerEssential(string mapIndex, string definitionId)
    {
        GetOrCreateMapModel(mapIndex).NoLongerEssentialMapItemDefinitionIds.Add(definitionId);
        Save();
        _signalBus.Fire(new EssentialMapItemInvalidatedSignal(definitionId));
    }

    /// <summary>The same for an item that the player has removed, if it was essential at all.</summary>
    public void MakeNoLongerEssential(MapItemDefinition removed)
    {
        if (removed.IsEssential) MakeNoLongerEssential(removed.MapIndex, removed.Id!);
    }

    public void MakeEssential(string mapIndex, string definitionId)
    {
        GetOrCreateMapModel(mapIndex).NoLongerEssentialMapItemDefinitionIds.Remove(definitionId);
        Save();
    }

    protected override Dictionary<string, WispNoLongerEssentialByMapData> MapsIn(WispNoLongerEssentialMapItemsData record) =>
        record.NoLongerEssentialByMapDict;

    protected override NoLongerEssentialMapItemsModel Read(string mapIndex, WispNoLongerEssentialByMapData saved) =>
        new() { NoLongerEssentialMapItemDefinitionIds = new(saved.DefinitionIdList, StringComparer.Ordinal) };

    protected override WispNoLongerEssentialByMapData? Write(NoLongerEssentialMapItemsModel model) =>
        model.IsEmpty ? null : new() { DefinitionIdList = [.. model.NoLongerEssentialMapItemDefinitionIds] };
}
