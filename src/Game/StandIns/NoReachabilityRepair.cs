using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.StandIns;

/// <summary>Everything stays where the designers put it.</summary>
public sealed class NoReachabilityRepair : StandIn, IItemReachabilityManager;
