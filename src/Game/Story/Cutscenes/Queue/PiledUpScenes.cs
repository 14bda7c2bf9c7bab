namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>
/// Whoever ends one quest after the other elsewhere, as at the merge table, comes home to a whole row of scenes. They hear the first. The
/// next comes a good while later, or when the player has done something new that it leads to.
/// </summary>
public sealed class PiledUpScenes
{
    /// <summary>From one to the next.</summary>
    public const float SecondsBetween = 240;

    private readonly List<(string Map, CutscenePlayQueueItem Scene)> _scenes = [];

    public bool Contains(string scene) => _scenes.Exists(waiting => waiting.Scene.CutsceneName == scene);

    /// <summary>Takes what follows out of the queue, unless the player needs it now: it leads to something that they do here.</summary>
    /// <param name="told">It has just been played.</param>
    /// <param name="queue">What waits behind it.</param>
    /// <param name="map">Where they wait.</param>
    /// <returns>False if there is nothing to wait for.</returns>
    public bool TrySetAside(CutscenePlayQueueItem told, Queue<CutscenePlayQueueItem> queue, string map)
    {
        var (row, others) = (new List<CutscenePlayQueueItem>(), new List<CutscenePlayQueueItem>());
        foreach (var scene in queue) (scene.Follows(row.LastOrDefault(told)) ? row : others).Add(scene);
        if (row.Count == 0 || row[0].Quest == told.Quest || !row.TrueForAll(scene => scene.IsFromElsewhere)) return false;

        queue.Clear();
        foreach (var scene in others) queue.Enqueue(scene);
        _scenes.AddRange(row.Select(scene => (map, scene)));
        return true;
    }

    /// <summary>Those that the story tells before that one, in their order.</summary>
    public IReadOnlyList<(string Map, CutscenePlayQueueItem Scene)> TakeBefore(CutscenePlayQueueItem next) =>
        _scenes.Exists(waiting => next.Follows(waiting.Scene)) ? TakeAll() : [];

    public IReadOnlyList<(string Map, CutscenePlayQueueItem Scene)> TakeAll()
    {
        var all = _scenes.ToList();
        _scenes.Clear();
        return all;
    }
}
