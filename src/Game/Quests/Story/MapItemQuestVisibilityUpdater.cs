using System.Globalization;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Quests.Story;

/// <summary>
/// Lets things turn up and go as the story tells: cells say after which quest an item shows, and after which it is gone. The item
/// itself stays on the map, only its object sleeps.
/// </summary>
public sealed class MapItemQuestVisibilityUpdater : IMapItemQuestVisibilityUpdater, IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    public void Initialize() => _signalBus.Subscribe<StoryQuestFinishedSignal>(OnStoryQuestFinished);

    public void Check(string mapIndex, Vector2I cell)
    {
        if (_mapLoadManager.GetActiveMap() is not { } map || map.MapItemsController.GetMapItemAtCell(cell) is not { } item) return;
        var (shows, hides) = (QuestAt(map, cell, MetaType.QuestVisibility), QuestAt(map, cell, MetaType.QuestHide));
        if (shows == null && hides == null) return;
        item.Object.SetActive((shows is not { } first || _metaManager.IsQuestFinished(mapIndex, first))
            && (hides is not { } last || !_metaManager.IsQuestFinished(mapIndex, last)));
    }

    private void OnStoryQuestFinished(StoryQuestFinishedSignal signal)
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } active) return;
        var cells = _metaManager.GetAllPositionsWithMeta(active, MetaType.QuestVisibility)
            .Concat(_metaManager.GetAllPositionsWithMeta(active, MetaType.QuestHide));
        foreach (var cell in cells)
        {
            var hidden = _mapLoadManager.GetActiveMap()?.MapItemsController.GetMapItemAtCell(cell) is { Object.ActiveSelf: false } item ? item : null;
            Check(signal.StoryQuestModel.QuestInfo.MapIndex, cell);
            if (hidden is { Object.ActiveSelf: true, ViewState: MapItemViewState.Normal }) hidden.AnimateZeroToNormalView(); // the player may be looking at its place
        }
    }

    private int? QuestAt(ProcessedMap map, Vector2I cell, MetaType type) =>
        _metaManager.GetMetaDataByType(map.MapDefinitions.Index, cell, type) is { } meta ? int.Parse(meta.Data[0], CultureInfo.InvariantCulture) : null;
}
