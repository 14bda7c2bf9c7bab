using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>The ship, and how far it can go.</summary>
public interface ISailManager : IService
{
    bool IsMapRequirementMet(string mapIndex);

    /// <summary>Shows the player where it lies.</summary>
    void HintDefaultSail();
}
