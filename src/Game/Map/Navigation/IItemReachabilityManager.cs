using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Map.Navigation;

/// <summary>Sees to it that important things on a map can be reached.</summary>
public interface IItemReachabilityManager : IService;
