namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>The lesson about furnaces: while it runs, all work on the same prize, and waking one costs nothing.</summary>
public interface IFurnaceLesson;
