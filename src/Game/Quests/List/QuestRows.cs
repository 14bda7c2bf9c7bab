using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>The rows of a list by their quests, and their order.</summary>
public sealed class QuestRows : Component
{
    private const float ScrollSeconds = 0.2f;

    [Inject] private readonly SignalBus _signalBus = null!;

    private Dictionary<int, QuestAreaItem> ItemsByQuestId { get; } = [];

    public ScrollView View { get; set; } = null!; // set by the scene

    /// <summary>Told of every tap on a row.</summary>
    public Action<IQuestModel, QuestAreaItem> Clicked { get; set; } = (_, _) => { };

    /// <summary>The first of the quests in their order, or a new one that was put before them.</summary>
    public IQuestModel? TopQuestModel { get; set; }

    /// <summary>A copy: rows may go meanwhile.</summary>
    public IReadOnlyList<QuestAreaItem> All => [.. ItemsByQuestId.Values];

    public bool IsEmpty => ItemsByQuestId.Count == 0;

    public QuestAreaItem? Find(int questId) => ItemsByQuestId.GetValueOrDefault(questId);

    /// <summary>Nothing happens if it is there already.</summary>
    public void CreateQuestItem(IQuestModel quest)
    {
        var questId = quest.GetQuestInfo().QuestId;
        if (ItemsByQuestId.ContainsKey(questId)) return;
        var row = QuestListTemplates.Row.Spawn(View.Content);
        row.Transform.LocalScale = Vector3.One;
        MoveToTop(row);
        row.Init(quest, Clicked);
        ItemsByQuestId.Add(questId, row);
        _signalBus.Fire(new StoryQuestAreaItemAddedSignal(quest));
    }

    public void RemoveQuestItem(int questId)
    {
        if (!ItemsByQuestId.Remove(questId, out var row)) return;
        QuestListTemplates.Row.Despawn(row);
        if (TopQuestModel?.GetQuestInfo().QuestId == questId) TopQuestModel = null;
    }

    public void Clear()
    {
        foreach (var questId in ItemsByQuestId.Keys.ToList()) RemoveQuestItem(questId);
    }

    public void Refresh()
    {
        foreach (var row in All) row.Refresh();
    }

    public void Sort(IReadOnlyList<IQuestModel> sortedQuests)
    {
        var listed = sortedQuests.Where(quest => Find(quest.GetQuestInfo().QuestId) != null).ToList();
        TopQuestModel = listed.FirstOrDefault();
        foreach (var quest in listed) Find(quest.GetQuestInfo().QuestId)!.Transform.MoveToFront();
    }

    /// <summary>The first child of the column stands uppermost.</summary>
    public void MoveToTop(QuestAreaItem row) => row.Transform.SiblingIndex = 0;

    public void GoToTop(Action? onArrived = null)
    {
        var scrolling = View.ScrollTo(new(0, 1), ScrollSeconds).Unscaled();
        if (onArrived != null) scrolling.OnComplete(onArrived);
    }

    public void BringIntoView(QuestAreaItem row) => View.BringIntoView(row.Rect());
}
