namespace BrindleCove.Game.Quests.Tasks;

/// <summary>Handles tasks that can be pointed at on a map.</summary>
public interface IMapCellHintableTask : ITaskHandler
{
    /// <summary>None where there is nothing to point at.</summary>
    MapCellHintData? GetHintableMapCell(QuestTaskModel task);
}

public sealed record MapCellHintData(string MapIndex, Vector2I CellPos);
