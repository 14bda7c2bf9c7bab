/*
 * Holds one guest's order: the ingredients, the rewards and whether the pot is ready. It is built
 * either bare, with recipe and rewards set afterwards, or from a save, and ConvertToWisp turns it
 * back into save data. Recipe is one list refilled in place, whereas Rewards is swapped for
 * another list.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>What one guest has ordered.</summary>
public sealed class TavernSlotModel
{
    public TavernSlotModel(int id, string foodType, string characterName) => (Id, FoodType, CharacterName) = (id, foodType, characterName);

    public TavernSlotModel(WispTavernSlotData saved) : this(saved.Id, saved.FoodType ?? "", "")
    {
        SetRecipe(saved.Recipe);
        SetRewards(saved.Rewards.CloneExchangeList());
        State = (TavernSlotState)saved.State;
    }

    public int Id { get; }
    public string FoodType { get; private set; }

    /// <summary>The guest. Isn't saved: after a start others sit here.</summary>
    public string CharacterName { get; set; }

    /// <summary>What goes into the pot.</summary>
    public List<ExchangeData> Recipe { get; } = [];
    public TavernSlotState State { get; set; } = TavernSlotState.Ready;
    public List<ExchangeData> Rewards { get; private set; } = [];

    /// <summary>
    /// Clears before it reads, so the recipe given must not be this slot's own Recipe, which would
    /// be empty by then.
    /// </summary>
    public void SetRecipe(IEnumerable<ExchangeData> recipe)
    {
        Recipe.Clear();
        Recipe.AddRange(recipe.CloneExchangeList());
    }

    /// <summary>
    /// Keeps the very list it is given, so later changes to that list show here.
    /// </summary>
    public void SetRewards(List<ExchangeData> rewards) => Rewards = rewards;

    /// <summary>
    /// Null if the order has no such reward; InitializeRewards leaves out amounts of zero.
    /// </summary>
    public ExchangeData? TryGetReward(int type, int subtype) => Rewards.Find(reward => reward.Type == type && reward.SubType == subtype);
    public ExchangeData? TryGetEnergyReward() => TryGetReward(ExchangeType.Score, ScoreType.Energy);
    public ExchangeData? TryGetExperienceReward() => TryGetReward(ExchangeType.Score, ScoreType.Experience);

    /// <summary>Takes the other order over; the guest stays.</summary>
    public void Copy(TavernSlotModel other)
    {
        FoodType = other.FoodType;
        // The recipe is cloned, but the rewards list is shared by both slots afterwards.
        SetRecipe(other.Recipe);
        (Rewards, State) = (other.Rewards, other.State);
    }

    public WispTavernSlotData ConvertToWisp() => new()
    {
        Id = Id,
        FoodType = FoodType,
        Recipe = Recipe.CloneExchangeList(),
        Rewards = Rewards.CloneExchangeList(),
        State = (int)State,
    };
}

/// <summary>
/// Saves hold these numbers, so changing one would make existing saves misread.
/// </summary>
public enum TavernSlotState
{
    Ready = 10,

    /// <summary>The pot is being washed.</summary>
    OnCooldown = 20,
}
