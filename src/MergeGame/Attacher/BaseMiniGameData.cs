namespace BrindleCove.MergeGame.Attacher;

/// <summary>What a small game is started with.</summary>
public class BaseMiniGameData
{
    public int DataId { get; init; }
    public Action<BaseMiniGameResult>? OnGameFinished { get; init; }
}

public class BaseMiniGameResult
{
    public bool IsSuccessful { get; init; }
}
