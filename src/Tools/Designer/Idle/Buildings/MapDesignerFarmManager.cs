/*
 * Answers the game's farm questions for the designer without keeping any farm state. Two answers
 * are looked up: whether a definition counts as a farm comes from the building info, and the soil
 * cells come from the meta manager. Apart from a fresh model for whoever asks, the rest are fixed
 * values that agree with each other: no recipe, nothing ready and no limit left to raise. The
 * methods that would change something do nothing or return false.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>Beds are there and can be moved, and nothing is sown.</summary>
public sealed class MapDesignerFarmManager : IdleManager, IFarmManager
{
    /// <summary>
    /// Filled in by injection. The null! only quiets the compiler, so the field must not be read
    /// before injection has run.
    /// </summary>
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;

    public void CheckInitial(MapItemDefinition mapItemDefinition) { }
    /// <summary>
    /// Builds a new model on each call, and AddFarmModel keeps none, so a change made to one result
    /// does not show in the next.
    /// </summary>
    public FarmModel GetFarmModel(MapItemDefinition mapItemDefinition) => new(mapItemDefinition);
    public void AddFarmModel(FarmModel farmModel, string mapIndex) { }
    public void DeleteFarmModel(string mapItemDefinitionId, string mapIndex) { }

    /// <summary>Unlike in the game: whether it can be restored. So no bed is one here.</summary>
    public bool IsFarm(MapItemDefinition mapItemDefinition) =>
        _buildingInfoManager.GetRestorableBuildingInfo(mapItemDefinition.ItemSubType) is { RestorationRequirements.Count: > 0 };

    public FarmRecipe? GetRecipeOfModel(MapItemDefinition mapItemDefinition, FarmModel farmModel) => null;
    public bool IsRecipeReady(FarmRecipe recipe) => false;
    public void SetSelectedFarm(MapItem? mapItem, bool isSelected) { }
    public void StartFarm(MapItemDefinition mapItemDefinition, FarmRecipe recipe) { }
    public void ClaimCompletedFarm(MapItemDefinition mapItemDefinition) { }
    public int GetCompleteWithGemAmount(MapItemDefinition mapItemDefinition) => 0;
    public bool CompleteWithGem(MapItemDefinition mapItemDefinition, int? agreedPrice = null) => false;
    public bool UseFertilizer(MapItemDefinition mapItemDefinition) => false;
    public (int, int, int) GetFertilizer() => default;
    public bool IsProductCompletedInAnyBuilding(int resourceItemType) => false;
    public MapItem? GetClosestFarmToCamera(string farmBuildingType) => null;
    public float GetRemainingTime(MapItemDefinition mapItemDefinition) => 0;
    public string GetMapItemDefinitionIdForFarmBed(string mapIndex, string farmBuildingType) => "";
    /// <summary>
    /// Passed on instead of left empty, so a map's soil stays known although nothing grows on it.
    /// </summary>
    public IReadOnlyList<Vector2I> GetFarmZoneMetas(string mapIndex, string farmPostType) =>
        _metaManager.SoilOf(mapIndex, farmPostType);
    public bool IsProductOfFarm(int resourceItemType, string farmBuildingType) => true;
    public int GetRecipeTime(MapItemDefinition mapItemDefinition, FarmRecipe recipe) => 0;
    public bool IsAnyProductOfBuildingCompleted(MapItemDefinition mapItemDefinition) => false;
    public int GetCurrentLimit(MapItemDefinition mapItemDefinition) => 0;
    /// <summary>
    /// True goes with the null from GetNextAvailableLimitInfo: whoever asks first learns that there
    /// is no next step to look up.
    /// </summary>
    public bool IsMaxLimitReached(MapItemDefinition mapItemDefinition) => true;
    public LimitInfo? GetNextAvailableLimitInfo(MapItemDefinition mapItemDefinition) => null;
}
