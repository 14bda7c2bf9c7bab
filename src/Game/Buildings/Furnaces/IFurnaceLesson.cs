namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>
/// The lesson about furnaces. While it runs, all work on the same prize, and waking one costs nothing. The first rest of the fishing cabin
/// is free also for who needs no lesson.
/// </summary>
public interface IFurnaceLesson;
