using System.Collections;
using System.Globalization;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.Game.Merge.Content;

/// <summary>All that content says of the merge table, read once, so that every visit finds it.</summary>
public sealed class MergeInfoManager : Manager
{
    public const string MERGE_BUNDLE_NAME = "merge-bundle";

    private readonly List<TextAsset> _initialBoards = [];
    private readonly List<object> _boardTables = [];
    private Dictionary<int, int> _steps = [];

    public MergeEventDataCollection MergeEventDataCollection { get; private set; } = new();
    public MergeOrderInfoCollection MergeOrderInfoCollection { get; private set; } = new();
    public MergeGeneratorInfoCollection MergeGeneratorInfoCollection { get; private set; } = new();
    public MergeTileSpecialLockCollection TileSpecialLockCollection { get; private set; } = new();
    public MergeThemeInfoCollection MergeThemeInfoCollection { get; private set; } = new();
    public IReadOnlyDictionary<int, MergeConsumableInfo> MergeConsumableInfoDictionary { get; private set; } =
        new Dictionary<int, MergeConsumableInfo>();

    /// <summary>First boards by the names that the weeks give them.</summary>
    public IReadOnlyList<TextAsset> InitialBoards => _initialBoards;

    /// <summary>The text that names a thing.</summary>
    public static string NameKeyOf(string templateName) => "Merge_Item_" + templateName;

    /// <summary>The text that says more about it.</summary>
    public static string DescriptionKeyOf(int id) => string.Create(CultureInfo.InvariantCulture, $"merge_item_desc_{id}");

    /// <summary>One of the board's own tables.</summary>
    public T? GetDefinitionAsset<T>() where T : class => _boardTables.OfType<T>().FirstOrDefault();

    /// <summary>What a thing is sold for: twice as much with each step of its chain.</summary>
    public int GetMergeItemCoinValue(int definitionId) => 1 << _steps.GetValueOrDefault(definitionId);

    protected override IEnumerator PreloadAssets()
    {
        ReadCollection<MergeEventDataCollection>(events => MergeEventDataCollection = events ?? new());
        ReadCollection<MergeOrderInfoCollection>(orders => MergeOrderInfoCollection = orders ?? new());
        ReadCollection<MergeTileSpecialLockCollection>(locks => TileSpecialLockCollection = locks ?? new());
        ReadCollection<MergeGeneratorInfoCollection>(WeighRows);
        ReadCollection<MergeConsumableInfoCollection>(consumables =>
            MergeConsumableInfoDictionary = (consumables ?? new()).ConsumableInfos.ToDictionary(info => info.DefinitionId));
        ReadCollection<TileRecipeTable>(chains =>
        {
            AddBoardTable(chains);
            _steps =
                (chains?.TileRecipeList ?? []).SelectMany(chain => chain.TileEvolveStepIds.Select((id, step) => (id, step))).ToDictionary();
        });
        ReadCollection<TileGeneratorTable>(AddBoardTable);
        ReadCollection<TileDefinitionTable>(AddBoardTable);
        ReadCollection<TileCombinerTable>(AddBoardTable);
        LoadAsset<MergeThemeInfoCollection>(MERGE_BUNDLE_NAME, nameof(MergeThemeInfoCollection),
            themes => MergeThemeInfoCollection = themes ?? new());
        yield return WaitForAssets();

        foreach (var board in MergeEventDataCollection.MergeEventDatas.Select(week => week.BoardId).Distinct())
            LoadAsset<string>(MERGE_BUNDLE_NAME, board, text => _initialBoards.Add(new(board, text ?? "")));
        yield return WaitForAssets();
    }

    private void AddBoardTable(object? table)
    {
        if (table != null) _boardTables.Add(table);
    }

    /// <summary>A thing whose weight is below 1 comes only where its chain comes for another one.</summary>
    private void WeighRows(MergeGeneratorInfoCollection? generators)
    {
        MergeGeneratorInfoCollection = generators ?? new();
        foreach (var row in MergeGeneratorInfoCollection.Generators.SelectMany(chain => chain.LevelDropTable))
            row.RowWeight = row.MergeItemTierProbabilities.Sum(weight => (int)weight);
    }
}
