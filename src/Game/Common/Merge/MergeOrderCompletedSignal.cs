namespace BrindleCove.Game.Common.Merge;

/// <summary>The player has handed an order in at the merge table.</summary>
public sealed record MergeOrderCompletedSignal;
