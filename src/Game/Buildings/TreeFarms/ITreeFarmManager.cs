using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>Tree beds and the trees in them. Limits and numbers are asked of a post, the rest of a bed.</summary>
public interface ITreeFarmManager : IService, ILimitableManager, IItemLimitableManager
{
    /// <summary>Makes the bed known, if it isn't yet.</summary>
    void CheckInitial(MapItemDefinition mapItemDefinition);

    /// <summary>Of a bed that isn't known yet: an empty one, which nobody keeps.</summary>
    TreeFarmModel GetTreeFarmModel(MapItemDefinition mapItemDefinition);
    void AddTreeFarmModel(TreeFarmModel model, string mapIndex);
    bool IsTreeFarmBed(MapItemDefinition mapItemDefinition);

    /// <summary>The tree that stands there; none in an empty bed.</summary>
    RanchItemInfo? GetTree(MapItemDefinition mapItemDefinition);

    /// <summary>The post of a bed; none if it isn't on the map.</summary>
    MapItemDefinition? GetPost(MapItemDefinition mapItemDefinition);

    /// <summary>On the active map; none if it isn't there.</summary>
    MapItem? GetTreeFarmPostMapItemById(string postDefinitionId);

    /// <summary>What content says of that post. Without an id it is the usual one.</summary>
    TreeFarmPostInfo? GetTreeFarmPostInfoByDefId(string postDefinitionId);

    /// <summary>The player can pay for planting it.</summary>
    bool IsTreeReady(int treeType);

    /// <summary>Beds that belong to the post, whatever is in them.</summary>
    int GetTotalTreeCountInPost(string mapIndex, string postDefinitionId);

    /// <summary>Trees of this kind that stand at the post.</summary>
    int GetTreeCountAtPost(string mapIndex, string postDefinitionId, int treeType);

    /// <summary>The same for the post of a bed, and how many may stand there. A bed without a post may bear none.</summary>
    (int Count, int Limit) CountTrees(MapItemDefinition mapItemDefinition, int treeType);

    /// <summary>Beds of the post's kind on the active map.</summary>
    int GetTreeFarmBedCount(TreeFarmPostInfo post);

    /// <summary>One bed at most is lit; none puts the light out.</summary>
    void SetSelectedTreeFarm(MapItem? mapItem, bool isSelected);

    /// <summary>False if something stands there, the player has too few coins, or the post has enough of these trees.</summary>
    bool PlantTree(MapItemDefinition mapItemDefinition, int treeType);

    /// <summary>Waters it. False if it isn't thirsty or the player has no water.</summary>
    bool StartProduction(MapItemDefinition mapItemDefinition);

    /// <summary>Harvests. False if nothing is ripe, or no room for it.</summary>
    bool ClaimProduction(MapItemDefinition mapItemDefinition);

    /// <summary>Clears an old tree away.</summary>
    void ClaimDepleted(MapItemDefinition mapItemDefinition);

    /// <summary>Seconds; 0 where nothing grows.</summary>
    float GetRemainingTime(MapItemDefinition mapItemDefinition);

    /// <summary>Gems for having it ripe now.</summary>
    int GetCompleteWithGemAmount(MapItemDefinition mapItemDefinition);

    /// <param name="mapItemDefinition">The bed.</param>
    /// <param name="agreedPrice">What the player was shown; none: the present price.</param>
    bool CompleteWithGem(MapItemDefinition mapItemDefinition, int? agreedPrice = null);

    /// <summary>Uses one piece of compost. False if nothing grows there or the player has none.</summary>
    bool UseFertilizer(MapItemDefinition mapItemDefinition);
    (int Item, int Count, int Seconds) GetFertilizer();

    bool IsProductOfTreeFarm(int resourceItemType, string treeBedType);

    /// <summary>Its tree stands there, or could be planted: the bed is free or soon will be, and there may be another one.</summary>
    bool CanBear(MapItemDefinition mapItemDefinition, int resourceItemType);

    /// <summary>It waits in some bed to be harvested.</summary>
    bool IsProductCompletedInAnyBuilding(int resourceItemType);

    /// <summary>Full seconds, with everything that makes this bed faster.</summary>
    int GetTreeProductionTime(MapItemDefinition mapItemDefinition, RanchItemInfo tree);

    /// <summary>The places that designers have left for the beds of such a post, in the order in which they are filled.</summary>
    List<Vector2I> GetTreeFarmPivotMetas(string mapIndex, string postType);

    /// <summary>What stands there on the active map.</summary>
    MapItem? GetMapItemAtCell(Vector2I cell);

    /// <summary>For the next bed that is bought there.</summary>
    string GetMapItemDefinitionIdForTreeFarmBed(string mapIndex, TreeFarmPostInfo post);
}
