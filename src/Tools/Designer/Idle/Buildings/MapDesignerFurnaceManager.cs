/*
 * Keeps furnaces without fire, progress or prizes, while their descriptions stay readable.
 * Building and prize info are fetched from the building info manager by type, so they are the same
 * data that other users of that manager get. Everything tied to one furnace on a map is a fixed
 * answer: no model, no ingredients, no cooldown. Calls that would spend or add something change
 * nothing, and those with a result report false.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>All fires are cold.</summary>
public sealed class MapDesignerFurnaceManager : IdleManager, IFurnaceManager
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    public void CheckInitial(MapItemDefinition mapItemDefinition) { }
    /// <summary>
    /// Null here and false from IsFurnaceModelPresent belong together; change one and the other
    /// must follow, or callers will look for a model that is not there.
    /// </summary>
    public FurnaceModel? GetFurnaceModel(MapItemDefinition mapItemDefinition) => null;
    public bool IsFurnaceModelPresent(MapItemDefinition mapItemDefinition) => false;
    public FurnaceBuildingInfo GetFurnaceBuildingInfo(string buildingType) => _buildingInfoManager.GetFurnaceBuildingInfo(buildingType);
    public FurnacePrizeInfo GetFurnacePrizeInfo(string prizeType) => _buildingInfoManager.GetFurnacePrizeInfo(prizeType);
    /// <summary>
    /// A new empty list, not null, so a caller can loop over it without a check.
    /// </summary>
    public List<FurnaceIngredientInfo> GetIngredients(MapItemDefinition mapItemDefinition) => [];
    public bool UseIngredient(MapItemDefinition mapItemDefinition, FurnaceIngredientInfo ingredient) => false;
    public void AddProgress(MapItemDefinition mapItemDefinition, int amount) { }
    public bool IsFullyRefillable(MapItemDefinition? mapItemDefinition) => false;
    /// <summary>
    /// Says no without calling amountOf, so the caller's counting function does not run.
    /// </summary>
    public bool IsEnoughForLesson(MapItemDefinition mapItemDefinition, Func<int, int> amountOf) => false;
    public bool HasGivenAll(MapItemDefinition mapItemDefinition) => false;
    public bool IsPrizeTimerExist(string mapIndex, string mapItemDefinitionId) => false;
    public float GetPrizeCooldownRemainingTime(string mapIndex, string mapItemDefinitionId) => 0;
    public int GetPrizeCooldownSkipGemAmount(string mapIndex, string mapItemDefinitionId) => 0;
    public bool IsGemEnoughToResetPrizeCooldown(string mapIndex, string mapItemDefinitionId) => false;
    public bool ResetPrizeCooldownWithGem(MapItemDefinition mapItemDefinition, int price) => false;
    public bool IsPrizeRewardExplicitSubmitNeeded(ExchangeData reward) => false;
    public MapItemDefinition? GetFishingFurnaceMapItemDefinition() => null;
    public MapItemDefinition? FindOpenFishingCabin() => null;
    public MapItemDefinition? GetNutFurnaceMapItemDefinition() => null;
    public void InitMapData(string mapIndex) { }
    public bool RemoveMapData(string mapIndex) => false;
}
