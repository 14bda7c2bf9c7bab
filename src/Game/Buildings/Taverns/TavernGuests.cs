using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Characters.Infos;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>Who comes to a tavern, and what is ordered there.</summary>
public sealed class TavernGuests
{
    [Inject] private readonly Acquaintances _acquaintances = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly TavernSlotModelFactory _slotFactory = null!;
    [Inject] private readonly GoodsInReach _goodsInReach = null!;

    /// <summary>Everybody who may come. The manager reads them.</summary>
    public MerchantAvatarCollection Avatars { private get; set; } = new();

    public string DrawName() => Avatars.DrawName(paysEnergy: false, _acquaintances.HaveMet);
    public MerchantAvatarInfo? Find(string name) => Avatars.Find(name, paysEnergy: false, _acquaintances.HaveMet);

    /// <summary>All order something else. Without so many dishes, several want the same.</summary>
    public List<TavernSlotModel> Invite(int count)
    {
        var foods = UsableFoods;
        if (foods.Count == 0) return [];
        var drawn = RandomIndexGenerator.GetRandomIndexes(count, foods.Count);
        return [.. Enumerable.Range(0, count).Select(id => _slotFactory.Create(id, DrawName(), foods[drawn[id % drawn.Count]]))];
    }

    /// <summary>Lets a guest order something that nobody else has, if there is anything. False if nothing can be cooked at all.</summary>
    public bool OrderAnew(TavernModel tavern, TavernSlotModel slot)
    {
        var foods = UsableFoods;
        if (foods.Count == 0) return false;
        var ordered = tavern.Slots.ConvertAll(shown => foods.FindIndex(food => food.Type == shown.FoodType));
        var state = slot.State;
        slot.Copy(_slotFactory.Create(slot.Id, slot.CharacterName, foods[RandomIndexGenerator.GetRandomIndex(foods.Count, ordered)]));
        slot.State = state;
        return true;
    }

    /// <summary>
    /// A new version may ask for a higher level for what was ordered, and an older one has let guests order what nobody could have.
    /// Of the latter, whoever can be served now stays.
    /// </summary>
    public bool MayStay(TavernSlotModel slot) =>
        !IsSlotOrderLevelLocked(slot) && (CanBeServed(slot) || UsableFoods.Exists(food => food.Type == slot.FoodType));

    private bool IsSlotOrderLevelLocked(TavernSlotModel slot) => !IsWithinLevel(slot.Recipe);

    private bool CanBeServed(TavernSlotModel slot) =>
        slot.Recipe.Count > 0 && HasIngredients(slot) && Foods.Exists(food => food.Type == slot.FoodType);

    private bool IsWithinLevel(List<ExchangeData> recipe) => recipe.TrueForAll(ingredient => ingredient.Type != ExchangeType.ResourceItem
        || _buildingInfoManager.GetUnlockLevelOfResourceItem(ingredient.SubType) <= _levelManager.GetLevel());

    public bool HasIngredients(TavernSlotModel slot) => _requiredAmountChecker.IsRequirementsMet(slot.Recipe);

    private List<TavernFoodInfo> Foods => _buildingInfoManager.Table<TavernFoodInfoCollection>().TavernFoodInfos;

    private bool IsFoodUsable(TavernFoodInfo food) => IsWithinLevel(food.BaseRecipe);

    /// <summary>Nobody asks for honey before there are bees, unless there is nothing else.</summary>
    private List<TavernFoodInfo> UsableFoods
    {
        get
        {
            var known = Foods.FindAll(IsFoodUsable);
            var inReach = known.FindAll(food => food.BaseRecipe.TrueForAll(ingredient =>
                ingredient.Type != ExchangeType.ResourceItem || _goodsInReach.Contains(ingredient.SubType)));
            return inReach.Count > 0 ? inReach : known;
        }
    }
}
