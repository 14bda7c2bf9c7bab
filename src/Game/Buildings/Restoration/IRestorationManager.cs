using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>Ruins and what it takes to make them whole.</summary>
public interface IRestorationManager : IService
{
    bool IsRestorationFinished(MapItemDefinition mapItemDefinition);

    /// <summary>The player's level is high enough for it.</summary>
    bool IsUnlocked(string mapItemSubType);

    /// <summary>Makes it whole at once, without a price.</summary>
    void AutoCompleteRestoration(string restorableBuildingMapIndex, MapItemDefinition restorableBuildingMapItemDef);

    /// <summary>A stage that is still to come asks for it.</summary>
    bool IsSpecificExchangeNeededForRestoration(MapItemDefinition mapItemDefinition, int exchangeType, int exchangeSubType);
}
