/*
 * Stands in for everything the board asks of the game around it: saves, timers, definitions,
 * prefabs, settings, sounds and logs. Tests set its properties, the board reads them through the
 * gateway interfaces, and what the board reports lands as short lines in Told. Saves are deep
 * copies, so Saved changes only when the board hands over its data or a test touches it. Timers
 * follow Time.RealNow, but they are looked at only when one is started or bound or when RunTimers
 * is called. NoLooks leaves the pictures of the board alone.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Tests.MergeGame;

/// <summary>
/// A host in memory. Its things: 1 to 4 are a chain, 11 a snack that gives energy, 21 and 22 a chain of hens, 31 a basket
/// that wants two 1 and a 2 and makes a 4, 9 is what a bubble leaves, 41 a fish that moves by itself, and boards that are tried out
/// begin with 1 and 18.
/// </summary>
public sealed class FakeHost : IStorageGateway, ITimerGateway, ISpriteGateway, IDefinitionGateway, IPrefabGateway, ILogGateway,
    ISoundGateway, IConfigurableGateway, IResourcesGateway, IMergeBoardTriggerGateway, ILockedMergeItemGateway, IMergeGeneratorGateway,
    IMergeHintGateway, ILocalizationGateway
{
    /// <summary>
    /// Keyed by the timer's key alone; group names are ignored. End is a moment of Time.RealNow in
    /// seconds. An entry without an owner still has its end time but is not reported until somebody
    /// binds it.
    /// </summary>
    private readonly Dictionary<string, (double End, IMiniGameTimerSubscriber? Owner)> _timers = [];

    /// <summary>
    /// A key that isn't set reads as 0, so options such as hints and the lesson are off unless a
    /// test switches them on.
    /// </summary>
    public Dictionary<string, float> Settings { get; } = [];
    /// <summary>
    /// The name of a first board and its text. LoadAll reads them anew on each call, so a test can
    /// replace a document in mid-game.
    /// </summary>
    public Dictionary<string, string> FirstBoards { get; } = [];
    /// <summary>
    /// Taking a cell out tells nobody; the board has to ask again before its crate opens.
    /// </summary>
    public HashSet<Point> Shut { get; } = [];

    /// <summary>What no hint may point at.</summary>
    public HashSet<int> Wanted { get; } = [];

    /// <summary>What comes out of generators; -1 draws by their weights.</summary>
    public int NextItem { get; set; } = 1;
    /// <summary>
    /// GetDefinition copies this and the two settings below into what it builds. A change reaches
    /// only definitions that are asked for afterwards, so tests set them in the callback of the
    /// table.
    /// </summary>
    public DepletionBehavior BasketEnd { get; set; } = DepletionBehavior.Nothing;
    public DepletionBehavior HenEnd { get; set; } = DepletionBehavior.Cooldown;
    public bool HensLayAlone { get; set; } = true;

    /// <summary>What the player had if the game were killed now.</summary>
    public MergeGameDataModel? Saved { get; set; }
    /// <summary>
    /// Counts SaveWispData only. KeepWispData changes Saved without adding to it, so a test can
    /// tell the two apart.
    /// </summary>
    public int Writes { get; private set; }
    public List<string> Told { get; } = [];
    public IReadOnlyCollection<string> Timers => _timers.Keys;

    public void SaveWispData<T>(T data, bool isSync)
    {
        KeepWispData(data);
        Writes++;
    }

    /// <summary>
    /// Takes no data but a MergeGameDataModel; another type fails at the cast. The lists and tiles
    /// are copied because the game may go on changing its own, and Saved would then show moves that
    /// were never handed over.
    /// </summary>
    public void KeepWispData<T>(T data)
    {
        var model = (MergeGameDataModel)(object)data!;
        Saved = new()
        {
            Board = model.Board.ConvertAll(Copy),
            DiscoveredItems = [.. model.DiscoveredItems],
            IsInitial = model.IsInitial,
            IsTutorialComplete = model.IsTutorialComplete,
        };
    }

    /// <summary>
    /// Hands out Saved itself and not a copy, and null while there is none.
    /// </summary>
    public T? LoadWispData<T>() => (T?)(object?)Saved;

    /// <summary>
    /// Runs on the same clock as the timers, so time that passes in a test moves both alike.
    /// </summary>
    public DateTime GetServerDateTime() => DateTime.UnixEpoch.AddSeconds(1_700_000_000 + Time.RealNow);
    public bool IsTimerExist(string groupName, string keyName) => _timers.ContainsKey(keyName);
    public bool DeleteTimer(string groupName, string keyName) => _timers.Remove(keyName);
    /// <summary>
    /// An unknown key gives 0. A timer that is over but not yet reported gives a negative number.
    /// </summary>
    public float GetSecondsToFinish(string groupName, string keyName) =>
        _timers.TryGetValue(keyName, out var timer) ? (float)(timer.End - Time.RealNow) : 0;

    /// <summary>
    /// Returns false for an unknown key. The same owner may bind again, but a second one fails the
    /// test, since the first would never hear of the end. A timer that is already over is reported
    /// and removed before this returns true.
    /// </summary>
    public bool BindTimer(IMiniGameTimerSubscriber subscriber, string groupName, string keyName)
    {
        if (!_timers.TryGetValue(keyName, out var timer)) return false;
        Assert.True(timer.Owner == null || timer.Owner == subscriber, $"The timer {keyName} has another owner");
        _timers[keyName] = (timer.End, subscriber);
        RunTimers();
        return true;
    }

    /// <summary>
    /// Only the owner goes; the time runs on. A timer of 100 seconds that is let go after 40 and
    /// bound again after 150 finishes in that very call.
    /// </summary>
    public bool UnbindTimer(string groupName, string keyName)
    {
        if (!_timers.TryGetValue(keyName, out var timer)) return false;
        _timers[keyName] = (timer.End, null);
        return true;
    }

    /// <summary>
    /// Replaces a timer with the same key, whoever owned it. Started at second 10 for 50 seconds it
    /// ends at 60, and with a duration of 0 its owner is told before this method returns. Repeating
    /// is ignored.
    /// </summary>
    public void StartTimer(IMiniGameTimerSubscriber subscriber, string groupName, string keyName, long durationSeconds, bool isRepeating)
    {
        _timers[keyName] = (Time.RealNow + durationSeconds, subscriber);
        RunTimers();
    }

    /// <summary>Tells the owners of all that have run out.</summary>
    public void RunTimers()
    {
        // Goes through a copy, because an owner may start or delete timers while it is being told.
        foreach (var (key, (end, owner)) in _timers.ToList())
        {
            // A timer whose end is exactly now counts as finished.
            if (owner == null || end > Time.RealNow) continue;
            // Removed before its owner hears of it: the owner may start the same key again at
            // once, and a removal afterwards would delete the new timer. It also keeps a nested
            // run from reporting the same end twice.
            _timers.Remove(key);
            owner.TimeFinished("TileElement", key, 1);
        }
    }

    public List<int> GetHintIgnoredDefinitionList() => [.. Wanted];
    public Sprite? GetSprite(string templateName) => null;
    public string GetLocalizedString(string key) => key;
    public string GetLocalizedString(string key, params string[] replacementList) => key;
    /// <summary>
    /// Tests compare lines of Told word for word, such as "landed 1", so a changed wording here
    /// breaks their counts.
    /// </summary>
    public void LogAction(int actionId, int itemId) => Told.Add($"log {actionId}");
    public void LogDiff(int actionId, int diffType, int diff, int current, int level, int itemId) => Told.Add($"diff {diff}");
    public void SendLogEvent(string logContent, string className, string methodName) => Told.Add(logContent);
    public void PlaySound(string soundAssetId, bool isLooped) => Told.Add(soundAssetId);
    public int GetIntVariable(string key) => (int)GetFloatVariable(key);
    public float GetFloatVariable(string key) => Settings.GetValueOrDefault(key);
    public string? GetStringVariable(string key) => null;
    /// <summary>
    /// The path is ignored. Whoever asks for something other than text assets gets an empty list.
    /// </summary>
    public IReadOnlyList<T> LoadAll<T>(string path) where T : class =>
        [.. FirstBoards.Select(board => new TextAsset(board.Key, board.Value)).OfType<T>()];

    /// <summary>
    /// Looks the path up under "Board/", where a test has to register templates of its own. The
    /// position is set after the parent, so it is relative to the root.
    /// </summary>
    public T InstantiatePrefab<T>(string path, Vector3 position, Transform root) where T : Component
    {
        var made = Templates.Get<T>("Board/" + path)!.Create(root);
        made.Transform.LocalPosition = position;
        return made;
    }

    public void OnMergeItemRemovedForRequest(Transform cellTransform, int definitionId, Sprite? sprite) =>
        Told.Add($"handed over {definitionId}");
    public void OnMergeItemRemoved(Transform cellTransform, int definitionId, Sprite? sprite) => Told.Add($"sold {definitionId}");
    public void OnConsumableMergeItemConsumed(Transform cellTransform, int definitionId, Sprite? sprite) =>
        Told.Add($"eaten {definitionId}");
    public void OnMergeItemCreated(int definitionId) => Told.Add($"made {definitionId}");
    public void OnMergeLandedOnPosition(Transform cellTransform, int definitionId) => Told.Add($"landed {definitionId}");
    public void OnMergeItemMoved() { }
    public void OnMergeItemMerged() { }

    public bool IsPositionLocked(int x, int y) => Shut.Contains(new(x, y));
    public int GetLockedPositionVisualChildIndex(int x, int y) => 1;
    public string GetLockedPositionText(int x, int y) => "2";
    public bool IsGeneratorAbleToGenerate(int generatorId) => true;
    public void GeneratorUsed(int generatorId) { }
    public int TryGetGeneratedItemKey(int generatorId) => NextItem;

    /// <summary>
    /// Builds all four collections anew and picks the one of the wanted type, or null if there is
    /// none. A caller that changes its collection doesn't change what the next one gets.
    /// </summary>
    public T? GetDefinition<T>() where T : class => new object[]
    {
        new TileDefinitionCollection
        {
            // An id that is missing here, such as 999, is a thing that no longer exists in the
            // game. 18 is known but belongs to no chain below.
            TileDefinitionList =
            [
                .. new[] { 1, 2, 3, 4, 9, 18 }.Select(id => new TileDefinitionData { Id = id, EvolveId = 9 }),
                new() { Id = 11, TileType = TileElementType.Consumable },
                new() { Id = 21, TileType = TileElementType.Generator, GeneratorId = 3, EvolveId = 9 },
                new() { Id = 22, TileType = TileElementType.Generator, GeneratorId = 3, EvolveId = 9 },
                new() { Id = 31, TileType = TileElementType.Combiner, CombinerId = 1, EvolveId = 9 },
                new() { Id = 41, TemplateName = "fish", ViewType = TileViewType.Animated },
            ],
        },
        new TileRecipeCollection
        {
            TileRecipeList = [new() { Id = 1, TileEvolveStepIds = [1, 2, 3, 4] }, new() { Id = 2, TileEvolveStepIds = [21, 22] },
                new() { Id = 3, TileEvolveStepIds = [9] }],
        },
        new TileGeneratorCollection
        {
            TileGeneratorList =
            [
                new() { Id = 2, DropItemList = [new() { TileId = 1, Ratio = 1 }, new() { TileId = 2 }, new() { TileId = 3, Ratio = 3 }] },
                new() { Id = 3, AutoGenerate = HensLayAlone, AutoGenerationPeriod = 3, Capacity = 2, Cooldown = 100,
                    DepletionBehavior = HenEnd },
            ],
        },
        new TileCombinerCollection
        {
            TileCombinerList =
            [
                new()
                {
                    // With a single output the draw is certain: two 1s and a 2 always give a 4.
                    Id = 1, Cooldown = 50, DepletionBehavior = BasketEnd, OutputItems = [new() { TileId = 4, Ratio = 1 }],
                    InputItems = [new() { TileId = 1, Count = 2 }, new() { TileId = 2, Count = 1 }],
                },
            ],
        },
    }.OfType<T>().SingleOrDefault();

    /// <summary>
    /// A new field of TileElementSave has to be added here too, or it is lost with every save in
    /// the tests. The collected counts are copied one by one, as a copied list alone would still
    /// share its entries with the board.
    /// </summary>
    private static TileElementSave Copy(TileElementSave tile) => new()
    {
        InstanceId = tile.InstanceId,
        DefinitionId = tile.DefinitionId,
        Position = tile.Position,
        State = tile.State,
        Type = tile.Type,
        EndTime = tile.EndTime,
        Count = tile.Count,
        RequirementCounts =
            tile.RequirementCounts.ConvertAll(collected => new TileExchangeData { TileId = collected.TileId, Count = collected.Count }),
    };
}

/// <summary>Shows nothing.</summary>
public sealed class NoLooks : IBoardLooks
{
    public void Dress(BoardPiece piece, SpriteRenderer renderer) { }
    public void DressGround(BackgroundPiece piece, bool isLight, SpriteRenderer renderer) { }
}
