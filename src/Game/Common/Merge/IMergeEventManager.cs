namespace BrindleCove.Game.Common.Merge;

/// <summary>The merge table's place in the calendar. It hears of the cascades that feed it, so they wait for it.</summary>
public interface IMergeEventManager : IService;
