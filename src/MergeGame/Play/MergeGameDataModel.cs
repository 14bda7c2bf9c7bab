using BrindleCove.MergeGame.Attacher;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Play;

/// <summary>All that is kept of the board.</summary>
public sealed class MergeGameDataModel
{
    public List<TileElementSave> Board { get; set; } = [];
    public List<int> DiscoveredItems { get; set; } = [];
    public bool IsTutorialComplete { get; set; }
    public MergeGameDataState IsInitial { get; set; }

    /// <summary>For a host that wants to know to which event the board belongs. Nothing here reads or sets it.</summary>
    public string? EventId { get; set; }
}

public enum MergeGameDataState
{
    /// <summary>Nothing was ever saved: the first board is laid out.</summary>
    Initial = 0,
    Modified = 1,
}

public sealed class MergeGameData : BaseMiniGameData;

public sealed class MergeGameResult : BaseMiniGameResult;
