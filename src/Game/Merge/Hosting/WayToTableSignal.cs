namespace BrindleCove.Game.Merge.Hosting;

/// <summary>The player is about to sit down at the merge table. What they find there can still be changed.</summary>
public sealed record WayToTableSignal;
