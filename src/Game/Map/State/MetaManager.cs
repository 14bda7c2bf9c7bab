using System.Globalization;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Map.State;

/// <summary>What designers have noted on cells and items of a map, and what that means at this point of the story.</summary>
public sealed class MetaManager : Manager
{
    private const int NoFoggySprite = 3;
    private static readonly string[] FoggySprites = ["Tall", "Medium", "Short"];

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_mapPlacementDataManager, _mapEventManager, _storyQuestManager];

    public bool HasMetaDefinition(string mapIndex, Vector2I cell) => GetMetaDefinitionItem(mapIndex, cell) != null;

    public MetaDefinitionItem? GetMetaDefinitionItem(string mapIndex, Vector2I cell) => Metas(mapIndex).GetValueOrDefault(cell);

    public bool HasMetaType(string mapIndex, Vector2I cell, MetaType type) =>
        GetMetaDefinitionItem(mapIndex, cell)?.HasMetaType(type) ?? false;
    public bool HasMetaType(string mapIndex, RectI rect, MetaType type) => GetMetaDataByType(mapIndex, rect, type) != null;
    public bool HasMetaType(MapItemDefinition definition, MetaType type) => GetMetaDataByType(definition, type) != null;

    public MetaData? GetMetaDataByType(string mapIndex, Vector2I cell, MetaType type) =>
        GetMetaDefinitionItem(mapIndex, cell)?.GetMetaDataByType(type);

    /// <summary>That of the first cell, row by row, that has one.</summary>
    public MetaData? GetMetaDataByType(string mapIndex, RectI rect, MetaType type)
    {
        var metas = Metas(mapIndex);
        foreach (var cell in rect)
        {
            if (metas.TryGetValue(cell, out var item) && item.GetMetaDataByType(type) is { } meta) return meta;
        }

        return null;
    }

    public MetaData? GetMetaDataByType(MapItemDefinition definition, MetaType type) =>
        GetMetaDataByType(definition.MapIndex, definition.Rect, type);

    public List<Vector2I> GetAllPositionsWithMeta(string mapIndex, MetaType type) => GetAllPositionsWithMeta(mapIndex, type, _ => true);

    /// <param name="mapIndex">The map.</param>
    /// <param name="type">What the cells must bear.</param>
    /// <param name="filter">Gets the texts of the remark.</param>
    public List<Vector2I> GetAllPositionsWithMeta(string mapIndex, MetaType type, Func<List<string>, bool> filter) =>
        [.. Metas(mapIndex).Values.Where(item => item.GetMetaDataByType(type) is { } meta && filter(meta.Data))
            .Select(item => item.CellPosition)];

    public bool IsQuestFinished(string mapIndex, int questId) => MapTypeHelper.IsEventMap(mapIndex)
        ? _mapEventManager.IsQuestCompleted(questId)
        : _storyQuestManager.IsFinished(questId);

    public bool IsQuestActive(string mapIndex, int questId) => MapTypeHelper.IsEventMap(mapIndex)
        ? _mapEventManager.IsQuestInActivatedState(questId)
        : _storyQuestManager.IsActive(questId);

    /// <summary>Finished or being played.</summary>
    public bool IsQuestReached(string mapIndex, int questId) => IsQuestFinished(mapIndex, questId) || IsQuestActive(mapIndex, questId);

    /// <summary>The item is locked until this quest begins. None: it never was.</summary>
    public int? GetRequiredQuest(MapItemDefinition definition) => QuestOf(definition, MetaType.QuestRequirement);

    public bool IsMapItemQuestRequirementSatisfied(MapItemDefinition definition) =>
        GetRequiredQuest(definition) is not { } quest || IsQuestReached(definition.MapIndex, quest);

    public bool IsMapItemQuestVisibilitySatisfied(MapItemDefinition definition) =>
        QuestOf(definition, MetaType.QuestVisibility) is not { } quest || IsQuestFinished(definition.MapIndex, quest);

    /// <summary>The quest that hides the item is done.</summary>
    public bool IsMapItemQuestHideSatisfied(MapItemDefinition definition) =>
        QuestOf(definition, MetaType.QuestHide) is { } quest && IsQuestFinished(definition.MapIndex, quest);

    /// <summary>It stands on the map, but the story shows it later or has taken it away.</summary>
    public bool IsHiddenByStory(MapItemDefinition definition) =>
        !IsMapItemQuestVisibilitySatisfied(definition) || IsMapItemQuestHideSatisfied(definition);

    /// <summary>The story hasn't come to it yet.</summary>
    public bool IsHeldByQuests(MapItemDefinition definition) =>
        !IsMapItemQuestRequirementSatisfied(definition) || !IsMapItemQuestVisibilitySatisfied(definition);

    public bool IsMapItemInteractionLockedByQuests(MapItemDefinition definition) =>
        IsHeldByQuests(definition) || IsMapItemQuestHideSatisfied(definition);

    /// <summary>The designers keep it from the player for good, or the story does, for now or for good.</summary>
    public bool IsHeldBack(MapItemDefinition definition) =>
        HasMetaType(definition, MetaType.NotInteractable) || IsMapItemInteractionLockedByQuests(definition);

    /// <summary>What the item still waits for. Of a quest that has been reached, only the end can be left.</summary>
    public List<QuestHold> GetQuestHolds(MapItemDefinition definition)
    {
        var holds = new List<QuestHold>();
        if (!IsMapItemQuestRequirementSatisfied(definition)) holds.Add(new(GetRequiredQuest(definition)!.Value, WaitsForEnd: false));
        if (!IsMapItemQuestVisibilitySatisfied(definition))
            holds.Add(new(QuestOf(definition, MetaType.QuestVisibility)!.Value, WaitsForEnd: true));
        return holds;
    }

    /// <summary>
    /// Of the quests that the item on this cell waits for, or that take it away, those that haven't begun. One may stand there twice.
    /// </summary>
    public List<int> GetUnreachedQuestIdsForMapItem(string mapIndex, Vector2I cell)
    {
        if (_mapPlacementDataManager.GetMapDataModel(mapIndex)
            ?.MapItemDefinitionsByRectPositions.GetValueOrDefault(cell) is not { } definition) return [];
        MetaType[] questMetas = [MetaType.QuestRequirement, MetaType.QuestVisibility, MetaType.QuestHide];
        return [.. questMetas.Select(type => QuestOf(definition, type)).OfType<int>().Where(quest => !IsQuestReached(mapIndex, quest))];
    }

    /// <summary>Which foggy look the item has: tall, medium, short or none of its own.</summary>
    public int GetMapItemFoggySpriteIndex(MapItemDefinition definition)
    {
        var size = GetMetaDataByType(definition, MetaType.VisibleUnderCloud)?.Data.FirstOrDefault();
        var index = Array.IndexOf(FoggySprites, size);
        return index >= 0 ? index : NoFoggySprite;
    }

    private Dictionary<Vector2I, MetaDefinitionItem> Metas(string mapIndex) =>
        _mapPlacementDataManager.GetMapDataModel(mapIndex)?.MetaDefinitionItemsByPosition
        ?? throw new InvalidOperationException($"No data of the map \"{mapIndex}\"");

    /// <summary>
    /// Of several, such as one for each opening path, the first that isn't finished. A remark that names no quest holds nobody back;
    /// the content check finds it.
    /// </summary>
    private int? QuestOf(MapItemDefinition definition, MetaType type)
    {
        if (GetMetaDataByType(definition, type) is not { } meta) return null;
        for (var i = 0; i < meta.Data.Count && int.TryParse(meta.Data[i], CultureInfo.InvariantCulture, out var quest); i++)
        {
            if (i == meta.Data.Count - 1 || !IsQuestFinished(definition.MapIndex, quest)) return quest;
        }

        LogManager.sendLogErrorEvent(
            "A quest meta names no quest", LogPriority.HIGH, nameof(MetaManager), nameof(QuestOf),
            new Dictionary<string, object?> { ["Item"] = definition.Id, ["MetaType"] = type.ToString() });
        return null;
    }
}

/// <summary>A quest for which something on a map waits.</summary>
/// <param name="Quest">Which one.</param>
/// <param name="WaitsForEnd">Otherwise its beginning is enough.</param>
public readonly record struct QuestHold(int Quest, bool WaitsForEnd);
