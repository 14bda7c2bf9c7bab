using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Tutorial;

/// <summary>Which opening of the game this player gets.</summary>
public interface IEarlyGameAbTestManager : IService
{
    /// <summary>Takes the things of the other openings off the map.</summary>
    void RemoveAbTestMapItems(string mapIndex);
}
