using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>The ship, and how far it can go.</summary>
public interface ISailManager : IService
{
    bool IsMapRequirementMet(string mapIndex);

    /// <summary>Shows the player where it lies.</summary>
    void HintDefaultSail();

    /// <summary>The number of islands that it reaches.</summary>
    int GetStage(MapItemDefinition mapItemDefinition);
    bool IsReadyToUpgradeStage(MapItemDefinition mapItemDefinition);

    /// <summary>Without a price, for a task that ends by itself.</summary>
    void HardSetStage(MapItemDefinition mapItemDefinition, int stage);
}
