using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>How players come by what the story wants: they look for it on the island, make it, or earn it from customers.</summary>
internal sealed class Provisions(StoryState state)
{
    /// <summary>What one pays, with a share of the market's chest. Who is short of coins waits for more of them.</summary>
    private static readonly ExchangeData[] Customer =
        [new(ExchangeType.Score, ScoreType.Coin, 50), new(ExchangeType.Score, ScoreType.Experience, 16),
            new(ExchangeType.Score, ScoreType.Energy, 3)];
    private const int SecondsPerCustomer = 90;

    /// <summary>So many coins may be lacking for something that the story wants: three customers, and it can go on.</summary>
    private const int MostDebt = 120;

    /// <summary>So long they may look on while something is being made.</summary>
    private const double LongestWaitSeconds = 480;

    private readonly RecipeBook _recipes = new(state.Content, state.Player, state.Belongings, state.Done);
    private double _patience;

    public IEnumerable<AnimalRecipe> Animals => _recipes.Animals;

    public void ServeCustomer() => Array.ForEach(Customer, state.Player.Take);

    public void Pay(StoryQuestInfo quest, ExchangeData price)
    {
        Get(quest, price);
        state.Player.Pay(price);
    }

    public void Get(StoryQuestInfo quest, ExchangeData wanted)
    {
        if (wanted is { Type: ExchangeType.Score, SubType: ScoreType.Coin } && state.IsMarketOpen
            && quest.MapIndex == MapTypeHelper.BaseMapIndex)
            Earn(quest, wanted);
        var isOnIsland = state.Islands[quest.MapIndex].Yields(wanted);
        if (state.Player.Lacks(wanted) == 0 || (isOnIsland && state.Islands[quest.MapIndex].Gather(wanted))) return;
        if (isOnIsland || !Make(quest, new(wanted.Type, wanted.SubType, state.Player.Lacks(wanted))))
            Lack(quest, new(wanted.Type, wanted.SubType, state.Player.Lacks(wanted)));
        state.Player.Take(new(wanted.Type, wanted.SubType, state.Player.Lacks(wanted)));
    }

    public void Lack(StoryQuestInfo quest, ExchangeData missing) => state.Mistakes.Add(quest.Wrong(
        $"{missing.Value} × {NameOf(missing)} are lacking, and nothing that is open yields them. Let an earlier quest pay them, or ask for less."));

    private static string NameOf(ExchangeData thing) => thing.Type switch
    {
        ExchangeType.ResourceItem => $"item {thing.SubType}",
        ExchangeType.DecorationItem => $"decoration {thing.SubType}",
        _ => $"score {thing.SubType}",
    };

    private void Earn(StoryQuestInfo quest, ExchangeData coins)
    {
        var missing = state.Player.Lacks(coins);
        if (missing > MostDebt)
            state.Mistakes.Add(quest.Wrong(
                $"it costs {coins.Value} coins, and players have {coins.Value - missing}. Lower the price, or let earlier quests pay {missing - MostDebt} more."));
        while (state.Player.Lacks(coins) > 0) Wait(SecondsPerCustomer);
    }

    /// <summary>Once the market is open, they serve customers meanwhile.</summary>
    private void Wait(double seconds)
    {
        state.Player.Spend(seconds);
        if (!state.IsMarketOpen) return;
        for (_patience += seconds; _patience >= SecondsPerCustomer; _patience -= SecondsPerCustomer) ServeCustomer();
    }

    /// <summary>Grows it, or lets a workshop make it. Animals have been fed by then. False: nothing makes it.</summary>
    public bool Make(StoryQuestInfo quest, ExchangeData goods)
    {
        if (FindRecipe(quest, goods) is not { } recipe) return false;
        if (recipe is ProductionRecipe work) Work(quest, work, goods);
        else if (state.IsMarketOpen) Wait(Rounds(TimesToMake(recipe, goods), PlacesFor(recipe)) * recipe.TimeInSeconds);

        state.Player.Take(goods);
        return true;
    }

    /// <summary>How the goods come into being. It should be open by now.</summary>
    public RecipeBase? FindRecipe(StoryQuestInfo quest, ExchangeData goods)
    {
        var recipe = _recipes.Find(goods);
        if (recipe != null && _recipes.FindFault(quest, recipe) is { } fault) state.Mistakes.Add(fault);
        return recipe;
    }

    private int PlacesFor(RecipeBase recipe) =>
        Math.Max(1, state.Belongings.CountOf(recipe is AnimalRecipe animal ? animal.AnimalType : BuildingTypeConstants.FARMBED));

    private static int TimesToMake(RecipeBase recipe, ExchangeData goods) => Rounds(goods.Value, recipe.ProductAmount);

    /// <summary>The last one may bring more than is needed.</summary>
    private static int Rounds(int needed, int each) => (needed + each - 1) / each;

    private void Work(StoryQuestInfo quest, ProductionRecipe recipe, ExchangeData goods)
    {
        var times = TimesToMake(recipe, goods);
        var seconds = times * recipe.TimeInSeconds;
        if (seconds > LongestWaitSeconds)
            state.Mistakes.Add(quest.Wrong(
                $"{goods.Value} × item {goods.SubType} take {seconds / 60.0:0.0} minutes in the workshop, and {LongestWaitSeconds / 60:0} are enough. Ask for fewer, or give some of them."));
        foreach (var item in recipe.Ingredients) Pay(quest, new(item.Type, item.SubType, item.Value * times));
        // It makes one after the other. But they keep its places busy, so a part of that time is over when the quest asks.
        var places = state.Content.Table<ProductionBuildingInfoCollection>().ProductionBuildings.Find(info =>
            info.Recipes.Contains(recipe))!.InitialSlotCount;
        Wait(Rounds(times, places) * recipe.TimeInSeconds);
    }
}
