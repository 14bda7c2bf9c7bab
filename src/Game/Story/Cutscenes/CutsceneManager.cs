/*
 * Keeps the table of scenes, looks them up by name and hands those to be played to CutscenePlayer,
 * which does the work and makes the promise. Preloading fills the table through ReadCutscenes, and
 * until then it's empty: FindCutsceneInfo gives null and GetCutsceneInfo throws.
 */
using System.Collections;

namespace BrindleCove.Game.Story.Cutscenes;

/// <inheritdoc cref="ICutsceneManager"/>
public sealed class CutsceneManager : Manager, ICutsceneManager
{
    public const string COLLECTION_PATH = "Cutscenes";

    [Inject] private readonly CutscenePlayer _cutscenePlayer = null!;

    private CutsceneInfoCollection _collection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [];

    public CutsceneInfo GetCutsceneInfo(string name) =>
        FindCutsceneInfo(name) ?? throw new KeyNotFoundException($"No cutscene \"{name}\"");

    /// <summary>
    /// The dictionary compares names ordinally, so upper and lower case must match the content.
    /// </summary>
    public CutsceneInfo? FindCutsceneInfo(string name) => _collection.InfosByName.GetValueOrDefault(name);

    /// <summary>
    /// An unknown name throws here, before the player has touched the scene that is running.
    /// </summary>
    public Promise PlayCutscene(string name) => PlayCutscene(GetCutsceneInfo(name));
    public Promise PlayCutscene(CutsceneInfo info) => _cutscenePlayer.PlayCutscene(info);
    public CutscenePlayer GetCutscenePlayer() => _cutscenePlayer;
    public Type GetCommandExecutorType(string commandName) => CutsceneCommands.ExecutorOf(commandName);

    public IReadOnlyCollection<string> GetCutsceneNames() => _collection.InfosByName.Keys;

    /// <summary>Also for whoever has changed them while the game runs.</summary>
    public IEnumerator ReadCutscenes() => RereadTable<CutsceneInfoCollection>(collection => _collection = collection);

    protected override IEnumerator PreloadAssets() => ReadCutscenes();
}
