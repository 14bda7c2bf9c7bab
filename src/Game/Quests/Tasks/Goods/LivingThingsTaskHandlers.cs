using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>Lay new beds.</summary>
public sealed class BuyFarmTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    public override TaskType TaskType => TaskType.BuyFarm;
    protected override IEnumerable<IService> Needs => [.. base.Needs, _buildingInfoManager];

    /// <summary>At the post where they are sold.</summary>
    public override void ShowHint(QuestTaskModel task)
    {
        if (_buildingInfoManager.FindFarmPostOf(task.TaskInfo.SubType()) is { } post)
            TaskHintHelper.ShowMapItem(MapItemType.FarmPost, post.Type);
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.buy.farm";
}

/// <summary>Let animals move in. Those that live there already count, too: they may have taken the last place.</summary>
public sealed class BuyAnimalTaskHandler : BasicTaskHandler
{
    private const string Pictures = DynamicSpriteBundleNames.ANIMAL_THUMBNAILS_BUNDLENAME;

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;

    public override TaskType TaskType => TaskType.BuyAnimal;
    protected override IEnumerable<IService> Needs => [.. base.Needs, _buildingInfoManager, _animalBuildingManager];

    internal static string PictureOf(string animal) => animal + "Thumbnail";

    /// <summary>What was bought for it counts even if it has left since.</summary>
    public override int GetTrueProgress(QuestTaskModel task) =>
        Math.Max(task.Progress, _animalBuildingManager.CountAnimals(AnimalOf(task)));

    public override void ShowHint(QuestTaskModel task)
    {
        if (_buildingInfoManager.FindHouseOf(AnimalOf(task)) is { } house)
            TaskHintHelper.ShowMapItem(MapItemType.AnimalBuilding, house.Type);
    }

    public override void SetThumbnailSprite(Image image, QuestTaskModel task) =>
        ThumbnailProvider.SetSprite(image, Pictures, PictureOf(AnimalOf(task)));

    protected override string GetTitleKey(QuestTaskModel task) => "task.buy.animal";
    protected override string ThingOf(QuestTaskModel task) => AnimalOf(task);

    private static string AnimalOf(QuestTaskModel task) => task.TaskInfo.TaskParameters.GetParam(TaskParameterConstants.ANIMAL_TYPE);
}

/// <summary>Give animals something to eat. The task names the feed.</summary>
public sealed class FeedAnimalTaskHandler : GoodsTaskHandler
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override TaskType TaskType => TaskType.FeedAnimal;
    protected override IEnumerable<IService> Needs => [.. base.Needs, _buildingInfoManager];

    /// <summary>To one that can be fed now. If there is none, what such an animal gives leads to its house.</summary>
    public override void ShowHint(QuestTaskModel task)
    {
        if (TaskHintHelper.TryShowHungryAnimal(GoodsOf(task))) return;
        var animal = _buildingInfoManager.GetAnimalBuildingInfoCollection().AnimalBuildings.SelectMany(house => house.Recipes)
            .FirstOrDefault(recipe => recipe.Ingredient == GoodsOf(task));
        if (animal != null) TaskHintHelper.ShowResourceItem(animal.Product);
        else _tooltip.AnimateShow(IQuestRequirementSearcher.KeepExploring);
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.feed.animals";
}
