/*
 * Unpacks the saved record into progress models that the manager changes in place, and packs them
 * into a new record for each save.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Live.Cascades;

/// <summary>All tracks that the player has begun.</summary>
public sealed class CascadeModel(WispCascadesData? record)
{
    /// <summary>
    /// Empty when the record or its list is null.
    /// </summary>
    public List<CascadeProgressModel> CascadeProgressList { get; } =
        [.. (record?.CascadeProgressList ?? []).Select(progress => new CascadeProgressModel(progress))];

    public CascadeProgressModel? Find(string cascadeId, string trackId) =>
        CascadeProgressList.Find(progress => progress.IsOf(cascadeId, trackId));

    public WispCascadesData ConvertToWisp() =>
        new() { CascadeProgressList = CascadeProgressList.ConvertAll(progress => progress.ConvertToWisp()) };
}
