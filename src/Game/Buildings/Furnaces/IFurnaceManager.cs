using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>
/// Furnaces take goods until they give a prize, and rest afterwards. A fishing cabin is one, too: corn goes in, fish come out.
/// </summary>
public interface IFurnaceManager : INeededForPlay, IDynamicMapData
{
    /// <summary>Sees to it that the furnace has a model.</summary>
    void CheckInitial(MapItemDefinition mapItemDefinition);
    FurnaceModel? GetFurnaceModel(MapItemDefinition mapItemDefinition);
    bool IsFurnaceModelPresent(MapItemDefinition mapItemDefinition);
    FurnaceBuildingInfo GetFurnaceBuildingInfo(string buildingType);
    FurnacePrizeInfo GetFurnacePrizeInfo(string prizeType);
    List<FurnaceIngredientInfo> GetIngredients(MapItemDefinition mapItemDefinition);

    /// <summary>Puts one piece in. False if the player has none, or the furnace rests.</summary>
    bool UseIngredient(MapItemDefinition mapItemDefinition, FurnaceIngredientInfo ingredient);

    /// <summary>Fills it without taking anything. At the target the prize is won.</summary>
    void AddProgress(MapItemDefinition mapItemDefinition, int amount);

    /// <summary>What the player holds would do for the prize.</summary>
    bool IsFullyRefillable(MapItemDefinition? mapItemDefinition);

    /// <summary>So much more of each food would do for the prize of the lesson, also before that begins.</summary>
    bool IsEnoughForLesson(MapItemDefinition mapItemDefinition, Func<int, int> amountOf);

    /// <summary>Some furnaces give only so many prizes, and this one has given its last.</summary>
    bool HasGivenAll(MapItemDefinition mapItemDefinition);

    /// <summary>It rests.</summary>
    bool IsPrizeTimerExist(string mapIndex, string mapItemDefinitionId);
    float GetPrizeCooldownRemainingTime(string mapIndex, string mapItemDefinitionId);
    int GetPrizeCooldownSkipGemAmount(string mapIndex, string mapItemDefinitionId);
    bool IsGemEnoughToResetPrizeCooldown(string mapIndex, string mapItemDefinitionId);

    /// <summary>Wakes it. False if it doesn't rest, or if the player can't pay.</summary>
    /// <param name="mapItemDefinition">The furnace.</param>
    /// <param name="price">What they were shown; it may hold a discount.</param>
    bool ResetPrizeCooldownWithGem(MapItemDefinition mapItemDefinition, int price);

    /// <summary>The reward waits for its icon to arrive; goods don't.</summary>
    bool IsPrizeRewardExplicitSubmitNeeded(ExchangeData reward);

    /// <summary>The cabin of the home island; none if it isn't there.</summary>
    MapItemDefinition? GetFishingFurnaceMapItemDefinition();

    /// <summary>The same while the player can fish there: none if it is a ruin, or rests.</summary>
    MapItemDefinition? FindOpenFishingCabin();
    MapItemDefinition? GetNutFurnaceMapItemDefinition();
}
