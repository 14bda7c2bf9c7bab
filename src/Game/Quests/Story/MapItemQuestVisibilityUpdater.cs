using BrindleCove.Game.Common.Live;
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

    public void Initialize()
    {
        _signalBus.Subscribe<StoryQuestFinishedSignal>(CheckAll);
        _signalBus.Subscribe<EventQuestFinishedSignal>(CheckAll);
    }

    public void Check(Vector2I cell)
    {
        if (_mapLoadManager.ItemAt(cell) is not { Definition: var definition } item) return;
        if (!_metaManager.HasMetaType(definition, MetaType.QuestVisibility) && !_metaManager.HasMetaType(definition, MetaType.QuestHide))
            return;
        item.Object.SetActive(!_metaManager.IsHiddenByStory(definition));
    }

    private void CheckAll()
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } active) return;
        var cells = _metaManager.GetAllPositionsWithMeta(active, MetaType.QuestVisibility)
            .Concat(_metaManager.GetAllPositionsWithMeta(active, MetaType.QuestHide));
        foreach (var cell in cells)
        {
            var hidden = _mapLoadManager.ItemAt(cell) is { Object.ActiveSelf: false } item ? item : null;
            Check(cell);
            // The player may be looking at its place
            if (hidden is { Object.ActiveSelf: true, ViewState: MapItemViewState.Normal }) hidden.AnimateZeroToNormalView();
        }
    }
}
