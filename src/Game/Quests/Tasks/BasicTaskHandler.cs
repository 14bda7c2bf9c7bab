using System.Globalization;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>A type of task of which only reports tell how far it is. Those that can be told from the island itself say so.</summary>
public abstract class BasicTaskHandler : TaskHandler
{
    public const string ThumbnailBundle = DynamicSpriteBundleNames.TASK_THUMBNAILS_BUNDLENAME;

    /// <summary>Before the name of a kind of things: a picture that stands for all of them.</summary>
    protected const string ThumbnailPrefix = "Task_";

    [Inject] protected readonly ITaskHintHelper TaskHintHelper = null!;
    [Inject] protected readonly LocalizationManager LocalizationManager = null!;
    [Inject] protected readonly ThumbnailProvider ThumbnailProvider = null!;

    public sealed override bool IsReady => Needs.All(service => service.IsReady());

    /// <summary>The services without which it can't answer.</summary>
    protected virtual IEnumerable<IService> Needs => [LocalizationManager, ThumbnailProvider];

    public override int GetTrueProgress(QuestTaskModel task) => task.Progress;
    public override bool IsTaskReadyToComplete(QuestTaskModel task) => false;
    public override void AutoCompleteTask(string mapIndex, TaskInfo task) { }

    /// <summary>The quest's own words for it, if it has some.</summary>
    public sealed override string GetTranslation(QuestTaskModel task) =>
        LocalizationManager.FindLocalizedString(
            string.Create(CultureInfo.InvariantCulture, $"task.{task.QuestInfo.QuestId}.{task.TaskInfo.TaskId}")) ?? Describe(task);

    public override void SetThumbnailSprite(Image image, QuestTaskModel task) =>
        ThumbnailProvider.SetSprite(image, ThumbnailBundle, task.TaskInfo.ThumbnailName);

    internal static string KeyFor(string titleKey, string thing) => titleKey + "." + thing;

    /// <summary>What to do with just this thing; where no text says that, with any of its sort.</summary>
    protected virtual string Describe(QuestTaskModel task)
    {
        var key = GetTitleKey(task);
        return LocalizationManager.FindLocalizedString(KeyFor(key, ThingOf(task))) ?? LocalizationManager.GetLocalizedString(key);
    }

    protected abstract string GetTitleKey(QuestTaskModel task);

    /// <summary>The name by which content knows what the task is about.</summary>
    protected virtual string ThingOf(QuestTaskModel task) =>
        task.TaskInfo.TaskParameters.GetOptionalParam(TaskParameterConstants.MAP_ITEM_SUB_TYPE, "");

    /// <summary>For a report of something that the player did with an item.</summary>
    protected static KeyValueParameters ParametersOf(MapItemDefinition item) => KeyValueParameters.Of(
        (TaskParameterConstants.MAP_INDEX, item.MapIndex),
        (TaskParameterConstants.MAP_ITEM_TYPE, item.ItemType),
        (TaskParameterConstants.MAP_ITEM_SUB_TYPE, item.ItemSubType));

    /// <summary>Shows another picture if that of the task doesn't exist.</summary>
    protected void SetThumbnailSprite(Image image, string thumbnailName, string otherwise) =>
        ThumbnailProvider.SetSprite(image, ThumbnailBundle, thumbnailName, isFound =>
        {
            if (!isFound) ThumbnailProvider.SetSprite(image, ThumbnailBundle, otherwise);
        });
}
