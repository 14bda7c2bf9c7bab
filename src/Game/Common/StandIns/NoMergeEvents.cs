using BrindleCove.Game.Common.Merge;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>There is no merge table.</summary>
public sealed class NoMergeEvents : StandIn<IMergeEventManager>, IMergeEventManager;
