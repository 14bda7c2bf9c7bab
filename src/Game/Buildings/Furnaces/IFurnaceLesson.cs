namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>The lesson about furnaces: its prize comes quickly, and waking the furnace costs nothing.</summary>
public interface IFurnaceLesson;
