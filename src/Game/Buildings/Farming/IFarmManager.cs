using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>Beds and what grows on them.</summary>
public interface IFarmManager : IService, ILimitableManager
{
    /// <summary>Makes the bed known, if it isn't yet.</summary>
    void CheckInitial(MapItemDefinition mapItemDefinition);

    /// <summary>Of a bed that isn't known yet: an empty one, which nobody keeps.</summary>
    FarmModel GetFarmModel(MapItemDefinition mapItemDefinition);
    void AddFarmModel(FarmModel farmModel, string mapIndex);
    void DeleteFarmModel(string mapItemDefinitionId, string mapIndex);
    bool IsFarm(MapItemDefinition mapItemDefinition);

    /// <summary>What the bed's crop comes from. None if it never had one, or has one that content no longer knows.</summary>
    FarmRecipe? GetRecipeOfModel(MapItemDefinition mapItemDefinition, FarmModel farmModel);

    /// <summary>The player has the coins to sow it.</summary>
    bool IsRecipeReady(FarmRecipe recipe);

    /// <summary>One bed at most is lit; none puts the light out.</summary>
    void SetSelectedFarm(MapItem? mapItem, bool isSelected);

    /// <summary>Sows. Nothing changes if something grows there already or the coins are missing.</summary>
    void StartFarm(MapItemDefinition mapItemDefinition, FarmRecipe recipe);

    /// <summary>Harvests. A bed that isn't ripe, or for whose crop there is no room, stays as it is.</summary>
    void ClaimCompletedFarm(MapItemDefinition mapItemDefinition);

    /// <summary>Gems for having it ripe now.</summary>
    int GetCompleteWithGemAmount(MapItemDefinition mapItemDefinition);

    /// <summary>Pays them. False if nothing grows there or there are too few.</summary>
    /// <param name="mapItemDefinition">The bed.</param>
    /// <param name="agreedPrice">What the player was shown; none: the present price.</param>
    bool CompleteWithGem(MapItemDefinition mapItemDefinition, int? agreedPrice = null);

    /// <summary>Uses one piece of compost. False if nothing grows there or the player has none.</summary>
    bool UseFertilizer(MapItemDefinition mapItemDefinition);

    /// <summary>The compost: which resource item it is, how much the player has, and the seconds that one piece saves.</summary>
    (int Item, int Count, int Seconds) GetFertilizer();

    /// <summary>It waits there to be harvested.</summary>
    bool IsProductCompletedInAnyBuilding(int resourceItemType);

    /// <summary>Where something of this kind of beds still grows.</summary>
    MapItem? GetClosestFarmToCamera(string farmBuildingType);

    /// <summary>Seconds; 0 where nothing grows.</summary>
    float GetRemainingTime(MapItemDefinition mapItemDefinition);

    /// <summary>For a new bed. Each call gives another one.</summary>
    string GetMapItemDefinitionIdForFarmBed(string mapIndex, string farmBuildingType);

    /// <summary>The cells on which beds of this post may lie.</summary>
    IReadOnlyList<Vector2I> GetFarmZoneMetas(string mapIndex, string farmPostType);
    bool IsProductOfFarm(int resourceItemType, string farmBuildingType);

    /// <summary>Full seconds, with everything that makes this bed faster.</summary>
    int GetRecipeTime(MapItemDefinition mapItemDefinition, FarmRecipe recipe);

    /// <summary>This bed is ripe.</summary>
    bool IsAnyProductOfBuildingCompleted(MapItemDefinition mapItemDefinition);
}
