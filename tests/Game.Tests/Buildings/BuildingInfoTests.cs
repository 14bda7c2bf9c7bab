/*
 * Checks how buildings and recipes are found by name, number or level, and what goods are worth,
 * against small tables made up for it. The constructor builds the content from SearchOrder through
 * Rows, starts the framework, waits until it is ready and resolves the manager that the tests
 * question. The table at place n holds the names From0 to Fromn, all with the Id n, so the Id of
 * an answer tells which table it came from. xUnit makes a new instance for each test, and Dispose
 * ends its framework.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class BuildingInfoTests : IDisposable
{
    /// <summary>Each table with its list, in the order in which a building of unknown kind is looked for.</summary>
    private static readonly (string Table, string List, bool IsRuinAtFirst)[] SearchOrder =
    [
        ("RestorableBuildings", "RestorableBuildings", true), ("ProductionBuildings", "ProductionBuildings", true),
        ("AnimalBuildings", "AnimalBuildings", true), ("FurnaceBuildings", "FurnaceBuildings", true),
        ("FarmBuildings", "FarmBuildings", false),
        ("FarmPosts", "FarmPostInfos", false), ("MerchantBuildings", "MerchantBuildings", true),
        ("CargoPortBuildings", "CargoPortBuildings", true),
        ("TavernBuildings", "TavernBuildingInfos", true), ("ClaimableBuildings", "ClaimableBuildings", true),
        ("MineBuildings", "MineBuildings", true),
        ("TreeFarmPosts", "TreeFarmPostInfos", false), ("SailBuildings", "SailBuildings", false),
        ("GameBuildings", "GameBuildingInfos", true),
    ];

    private readonly StartedFramework _framework;
    private readonly IBuildingInfoManager _infos;

    public BuildingInfoTests()
    {
        // The first Add gives every known table an empty object, the second brings the rows that
        // the tests rely on.
        _framework = new StartedFramework(
            content: content => content.Add("collections", BuildingTableAttribute.All.ToDictionary(kind => kind.Table.Name, _ => "{}"))
                .Add("collections", SearchOrder.Select(Rows)
                .Append(("ResourceItems", """{"ResourceItemInfos":[{"Type":1}]}"""))
                .Append(("RanchItems", "{}"))
                .Append(("CoinValues", """{"CoinValues":[{"SubType":1,"CoinValue":50}]}""")).ToDictionary()),
            scene: builder =>
            {
                builder.Container.BindSelfAndInterfaces<ResourceItemManager>().AsComponent().Single().Eager();
                builder.Container.BindSelfAndInterfaces<RanchItemManager>().AsComponent().Single().Eager();
                builder.Container.BindSelfAndInterfaces<BuildingInfoManager>().AsComponent().Single().Eager();
            });
        // The tables have to be loaded before the manager is asked for anything.
        _framework.UntilReady();
        _infos = Contexts.Of("Test").Resolve<IBuildingInfoManager>();
    }

    [Fact]
    public void A_name_in_several_tables_means_the_building_of_the_first()
    {
        for (var place = 0; place < SearchOrder.Length; place++)
        {
            // From3, for example, is missing in tables 0 to 2 and stands in all from 3 on, so the
            // answer must have the Id 3.
            Assert.Equal(place, _infos.GetLevelUnlockableBuildingInfo($"From{place}")?.Id);
            // Tables whose buildings are no ruins at first are passed over: From4 is first found
            // in FarmBuildings, but as a ruin only at place 6, in MerchantBuildings. The last
            // table has ruins, so FindIndex finds a place for every name.
            Assert.Equal(Array.FindIndex(SearchOrder, place, table => table.IsRuinAtFirst),
                _infos.GetRestorableBuildingInfo($"From{place}")?.Id);
        }

        Assert.Null(_infos.GetLevelUnlockableBuildingInfo("Castle"));
        // From0 stands in every table and still counts as only restorable, because the first table
        // that has it decides.
        Assert.Equal((true, false), (_infos.IsOnlyRestorableBuilding("From0"), _infos.IsOnlyRestorableBuilding("From1")));
        Assert.Equal((true, false), (_infos.IsRestorableBuilding("From1"), _infos.IsRestorableBuilding("")));
    }

    [Fact]
    public void Each_kind_answers_for_itself()
    {
        // The rows of FarmBuildings end with From4, so From5 is unknown there although later
        // tables have it.
        Assert.Equal((true, false), (_infos.IsFarmBuilding("From4"), _infos.IsFarmBuilding("From5")));
        Assert.Equal(5, _infos.GetFarmPostInfo("From5").Id);
        // Asking for one kind throws on an unknown name, where the search through all tables gives
        // null.
        Assert.Throws<KeyNotFoundException>(() => _infos.GetAnimalBuildingInfo("Castle"));
    }

    [Fact]
    public void Goods_come_from_workshops_before_fields_and_from_fields_before_animals()
    {
        // Product 1 has recipes in all three tables, 2 in those of fields and animals, 3 with
        // animals alone and 4 nowhere.
        Assert.IsType<ProductionRecipe>(_infos.GetRecipe(1));
        Assert.IsType<FarmRecipe>(_infos.GetRecipe(2));
        Assert.IsType<AnimalRecipe>(_infos.GetRecipe(3));
        Assert.Null(_infos.GetRecipe(4));
    }

    /// <summary>Of what goes in, the time, and how many pieces come of it.</summary>
    [Fact]
    public void Goods_are_worth_what_goes_into_them_unless_content_names_a_price()
    {
        Assert.Equal([16, 6, 13], ((int[])[1, 2, 3]).Select(_infos.CalculateCoinValue));
        // CoinValues names a price for product 1 alone, so 50 replaces the 16, and the other two
        // keep what was calculated.
        Assert.Equal([50, 6, 13], ((int[])[1, 2, 3]).Select(_infos.GetCumulativeCoinValue));
    }

    /// <summary>
    /// Only the recipe of the workshops has an UnlockLevel, and it is 4. Distinct is needed because
    /// both rows of that table, From0 and From1, carry the same recipe.
    /// </summary>
    [Fact]
    public void Each_level_tells_only_of_the_goods_that_come_with_it() =>
        Assert.Equal([[], [1], []], ((int[])[3, 4, 5]).Select(level => _infos.GetUnlockedRecipes(level).Distinct()));

    [Fact]
    public void What_gives_points_gives_no_goods_of_the_same_number()
    {
        // The rewards of ClaimableBuildings have the numbers 5 and 6 under different types, t 2
        // and t 3. Only the one under t 3 counts as goods.
        Assert.Equal(GoodsMaker.None, _infos.GetBuildingInfoPairOfResourceItem(5));
        Assert.Equal("ClaimableBuilding", _infos.GetBuildingInfoPairOfResourceItem(6).MapItemType);
    }

    public void Dispose() => _framework.Dispose();

    /// <summary>Every table knows the names of those before it, too.</summary>
    private static (string, string) Rows((string Table, string List, bool) kind, int place)
    {
        var more = kind.Table switch
        {
            "ProductionBuildings" => Recipes(""" "UnlockLevel":4,"ProductAmount":2,"Ingredients":[{"t":3,"st":2,"v":3}] """, 1),
            "FarmBuildings" => Recipes(""" "ProductAmount":2,"CoinRequirement":9 """, 1, 2),
            "AnimalBuildings" => Recipes(
                """ "ProductAmount":1,"Ingredient":2,"ProductTotalAmount":8,"Requirement":{"t":2,"st":1,"v":20} """, 1, 2, 3),
            "FurnaceBuildings" => ""","Prizes":[{"Type":"Fish","Probability":100}]""",
            "ClaimableBuildings" => ""","BaseRewards":[{"t":2,"st":5,"v":1},{"t":3,"st":6,"v":1}]""",
            _ => "",
        };
        // Place 2 gives three rows, From0 to From2, each with the Id 2 and the same additions.
        var rows = Enumerable.Range(0, place + 1).Select(name => $$"""{"Id":{{place}},"Type":"From{{name}}"{{more}}}""");
        return (kind.Table, $$"""{"{{kind.List}}":[{{string.Join(',', rows)}}]}""");
    }

    /// <summary>
    /// Begins with a comma because it is put behind the Type of a row. Each product gets a recipe
    /// of its own with the same further fields.
    /// </summary>
    private static string Recipes(string more, params int[] products) => $$"""
        ,"Recipes":[{{string.Join(',', products.Select(product => $$"""{"Product":{{product}},"TimeInSeconds":600,{{more}}}"""))}}]
        """;
}
