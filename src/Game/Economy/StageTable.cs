namespace BrindleCove.Game.Economy;

/// <summary>What the player raises stage by stage.</summary>
internal static class StageTable
{
    /// <summary>By their stages, which count from 1.</summary>
    /// <exception cref="InvalidDataException">There is none, or a gap between them.</exception>
    public static Dictionary<int, TInfo> Index<TInfo>(IEnumerable<TInfo> infos, Func<TInfo, int> stageOf)
    {
        var byStage = new Dictionary<int, TInfo>();
        foreach (var info in infos) byStage[stageOf(info)] = info;
        for (var stage = 1; stage <= Math.Max(byStage.Count, 1); stage++)
            if (!byStage.ContainsKey(stage)) throw new InvalidDataException($"{typeof(TInfo).Name}: there is no stage {stage}");
        return byStage;
    }
}
