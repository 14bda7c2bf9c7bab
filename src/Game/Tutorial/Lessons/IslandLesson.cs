using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>A lesson that knows what its quest is about, what lies on the island and what can be done with it now.</summary>
/// <param name="lockName">Under this name it holds its locks.</param>
/// <param name="quests">It is given while one of them is open.</param>
public abstract class IslandLesson(string lockName, params IReadOnlyList<int> quests) : Lesson(lockName, quests)
{
    [Inject] protected readonly IStoryQuestManager Story = null!;
    [Inject] protected readonly MapLoadManager Maps = null!;
    [Inject] protected readonly PopupManager Popups = null!;
    [Inject] protected readonly IRestorationManager Ruins = null!;
    [Inject] private readonly WorkAtHand _workAtHand = null!;
    [Inject] private readonly TaskGoals _taskGoals = null!;

    /// <summary>The open one of its quests.</summary>
    protected StoryQuestModel? Quest
    {
        get
        {
            foreach (var quest in Quests) // most lessons are asked again and again without having any
            {
                if (Story.IsActive(quest)) return Story.GetActiveQuests().Find(open => Quests.Contains(open.QuestInfo.QuestId));
            }

            return null;
        }
    }

    /// <summary>While one of them is open, there may be something to teach.</summary>
    protected virtual IReadOnlyList<int> Quests => GetRelatedQuestIds();

    protected bool IsOpen(int quest) => Quest?.QuestInfo.QuestId == quest;

    /// <summary>The window, unless it is about to close.</summary>
    protected T? Window<T>() where T : BasePopup => Popups.GetActivePopup<T>() is { IsClosing: false } window ? window : null;

    /// <summary>Nothing happens if it isn't open.</summary>
    protected void Close<T>() where T : BasePopup
    {
        if (Window<T>() is { } window) Popups.Hide(window);
    }

    protected MapItem? Find(MapItemType type, string? subType = null) => Items.FirstOrDefault(
        item => item.Definition.ItemType == type && (subType == null || item.Definition.ItemSubType == subType));

    protected IEnumerable<MapItem> Items => (IEnumerable<MapItem>?)Maps.GetActiveMap()?.MapItemsController.GetAllMapItems() ?? [];

    /// <summary>What the first open task of the quest is about.</summary>
    protected MapItem? Goal => GoalOf(Quest?.GetFirstUnfinishedTaskModel());
    protected MapItem? GoalOf(QuestTaskModel? task) => task == null ? null : _taskGoals.Find(task);

    protected bool IsRuin(MapItem item) => !Ruins.IsWhole(item.Definition);

    /// <inheritdoc cref="WorkAtHand.CanClear"/>
    protected bool CanClear(MapItem item) => _workAtHand.CanClear(item);

    /// <inheritdoc cref="WorkAtHand.HasAllFor"/>
    protected bool HasAllFor(MapItem ruin) => _workAtHand.HasAllFor(ruin);
    protected bool IsInReach(MapItem building) => _workAtHand.IsInReach(building);

    protected Prompt? Clear(MapItem item) => CanClear(item) ? Prompt.Clear(item) : null;

    /// <summary>Open the window of a ruin and build, if nothing is missing.</summary>
    protected Prompt? Mend(MapItem ruin)
    {
        if (!_workAtHand.CanMend(ruin)) return null;
        return Window<RestorationPopup>() is { } window
            ? Prompt.Press(window.RestoreButton).Or(window.GetItems().Select(item => item.Parts.UseButton))
            : Prompt.Tap(ruin);
    }
}
