using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>Writes the orders of a tavern: what goes into the pot at this level, and what it is worth to the guest.</summary>
public sealed class TavernSlotModelFactory : Manager
{
    /// <summary>The least and the most experience of an order, from these levels on, give or take a margin.</summary>
    private static readonly (int Level, int Least, int Most)[] Experience =
        [(20, 200, 325), (15, 150, 250), (12, 125, 225), (10, 100, 150), (0, 60, 150)];

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    private Tuning _tuning = null!; // read once, by InitializeManager

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_configurationManager, _levelManager, _remoteConfig, _buildingInfoManager];

    public TavernSlotModel Create(int id, string characterName, TavernFoodInfo foodInfo)
    {
        var slot = new TavernSlotModel(id, foodInfo.Type, characterName);
        slot.SetRecipe(AdjustRecipeByLevel(foodInfo.BaseRecipe, _levelManager.GetLevel()));
        InitializeRewards(slot);
        return slot;
    }

    /// <summary>The longer the player has known an ingredient, the more of it may be wanted.</summary>
    public List<ExchangeData> AdjustRecipeByLevel(IEnumerable<ExchangeData> baseRecipe, int playerLevel) =>
        [.. baseRecipe.Select(ingredient => new ExchangeData(
            ExchangeType.ResourceItem, ingredient.SubType, ingredient.Value + DrawMore(ingredient.SubType, playerLevel)))];

    public void InitializeRewards(TavernSlotModel slot)
    {
        var energy = GetTavernSlotEnergy(slot.Recipe);
        var experience = GetTavernSlotExperience(slot.Recipe);
        var rewards = new List<ExchangeData>();
        if (energy > 0) rewards.Add(new(ExchangeType.Score, ScoreType.Energy, energy));
        if (experience > 0) rewards.Add(new(ExchangeType.Score, ScoreType.Experience, experience));
        slot.SetRewards(rewards);
    }

    public int GetTavernSlotEnergy(IEnumerable<ExchangeData> recipe) => (int)MathF.Floor(
        _tuning.EnergyMultiplier * recipe.Sum(ingredient =>
            GetIngredientAmountByRatio(ingredient, _tuning.EnergyRatio, _tuning.EnergyOffset)));

    public int GetTavernSlotExperience(IEnumerable<ExchangeData> recipe)
    {
        var worth = recipe.Sum(ingredient => GetIngredientAmountByRatio(ingredient, _tuning.ExperienceRatio, 0));
        var least = (int)MathF.Ceiling(DrawPercent() / 100 * GetTavernSlotMinExp());
        var most = (int)MathF.Ceiling(DrawPercent() / 100 * GetTavernSlotMaxExp());
        return worth < least ? least : Math.Min(worth, most);
    }

    /// <summary>A share of what the ingredient is worth in coins.</summary>
    public int GetIngredientAmountByRatio(ExchangeData ingredient, float ratio, float coinOffset) =>
        (int)(((ingredient.Value * _buildingInfoManager.GetCumulativeCoinValue(ingredient.SubType)) + coinOffset) * ratio / 100);

    public int GetTavernSlotMinExp() => ExperienceNow.Least;
    public int GetTavernSlotMaxExp() => ExperienceNow.Most;

    protected override IEnumerator InitializeManager()
    {
        float Read(string key, float usual) => _configurationManager.GetFloatConfiguration("Tavern.Ingredient." + key, usual);
        _tuning = new(
            Read("ExpCoinRatio", 70), Read("ExperienceMargin", 10), Read("EnergyCoinRatio", 5), Read("EnergyCoinOffset", 0),
            (float)_remoteConfig.GetDouble("tavern_order_energy_reward_multiplier", 1),
            new(Read("K_min", 0), Read("K_max", 0), Read("A_min", 0), Read("A_max", 0)));
        SetManagerReady();
        yield break;
    }

    private (int Level, int Least, int Most) ExperienceNow => Array.Find(Experience, step => _levelManager.GetLevel() >= step.Level);

    private float DrawPercent() => Chance.Play.Next(100 - _tuning.ExperienceMargin, 100 + _tuning.ExperienceMargin);

    private int DrawMore(int item, int playerLevel)
    {
        var known = (float)Math.Max(0, playerLevel - _buildingInfoManager.GetUnlockLevelOfResourceItem(item) + 1);
        var more = _tuning.AdjustParameters;
        var one = (int)MathF.Ceiling(more.K_min * MathF.Pow(known, more.A_min));
        var other = (int)MathF.Ceiling(more.K_max * MathF.Pow(known, more.A_max));
        return Chance.Play.Next(Math.Min(one, other), Math.Max(one, other) + 1);
    }

    /// <summary>The ratios and the margin are in percent.</summary>
    private sealed record Tuning(
        float ExperienceRatio, float ExperienceMargin, float EnergyRatio, float EnergyOffset, float EnergyMultiplier,
        AdjustParameters AdjustParameters);
}

/// <summary>How much more of an ingredient is wanted: between K times the levels for which it is known to the power of A.</summary>
public readonly record struct AdjustParameters(float K_min, float K_max, float A_min, float A_max);
