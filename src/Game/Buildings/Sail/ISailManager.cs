using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>
/// The ship, and how far she can go. Each stage reaches one island more, and can be built once the island before it is
/// completed. Travel asks after the default ship: the only one there is, unless content brings others.
/// </summary>
public interface ISailManager : INeededForPlay, IPartialProgressController
{
    SailBuildingModel GetDefaultSailModel();
    SailBuildingInfo GetDefaultSaiInfo();
    SailBuildingModel GetSailModel(MapItemDefinition mapItemDefinition);
    MapItemType GetManagerMapItemType();

    /// <summary>The number of stages that are built.</summary>
    int GetStage(MapItemDefinition mapItemDefinition);
    bool IsSailUpgradeFinished(MapItemDefinition mapItemDefinition);
    bool IsDefaultSailUpgradeFinished();

    /// <summary>Shows the player where she lies.</summary>
    void HintDefaultSail();

    /// <summary>The ship is good enough to go there.</summary>
    bool IsMapRequirementMet(string mapIndex);

    /// <summary>The player has sailed on from there, or its story asks them to. True for what is no expedition.</summary>
    bool IsMapCompleted(string? mapIndex);

    /// <summary>The island to complete before the next stage; none after the last one.</summary>
    MapInfo? GetMapRequirement(string sailSubtype);

    /// <inheritdoc cref="GetMapRequirement(string)"/>
    string? GetMapRequirement(MapItemDefinition mapItemDefinition);

    /// <summary>The next stage can be built as far as the islands go.</summary>
    bool IsMapRequirementCompleted(MapItemDefinition mapItemDefinition) => IsMapCompleted(GetMapRequirement(mapItemDefinition));

    SailBuildingInfo GetSailBuildingInfo(string subtype);

    /// <summary>The next stage can be built now: the player holds all that it still lacks, and the island before it is completed.</summary>
    bool IsReadyToUpgradeStage(MapItemDefinition mapItemDefinition);

    /// <summary>
    /// Builds the next stage and gives its rewards. False, and nothing has changed, if there is none, or if it is to be paid here and can't
    /// be.
    /// </summary>
    /// <param name="mapItemDefinition">The ship.</param>
    /// <param name="spendImmediately">Takes the whole price, whatever lies in the ship already. Else all of it has been given.</param>
    bool UpgradeSailStage(MapItemDefinition mapItemDefinition, bool spendImmediately);

    /// <summary>Without a price, for a task that ends by itself.</summary>
    void HardSetStage(MapItemDefinition mapItemDefinition, int stage);

    /// <summary>Lets the player begin to pay for the next stage.</summary>
    void AddProgressDataIfNotExists(MapItemDefinition? mapItemDefinition);
}
