namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>
/// The lesson about furnaces. While it runs, all work on the same prize; while its quest is open, the rest after a prize can be ended for
/// nothing.
/// </summary>
public interface IFurnaceLesson;
