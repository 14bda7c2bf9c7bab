using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>Ruins and what it takes to make them whole.</summary>
public interface IRestorationManager : IService
{
    bool IsRestorationFinished(MapItemDefinition mapItemDefinition);

    /// <summary>A stage that is still to come asks for it.</summary>
    bool IsSpecificExchangeNeededForRestoration(MapItemDefinition mapItemDefinition, int exchangeType, int exchangeSubType);
}
