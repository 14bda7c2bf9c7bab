/*
 * Looks through the typed parts of the content for lists that are too long, parts of a list that
 * share a number, and level ranges that hide one another. Check sorts the parts by class once, and
 * its three queries draw on that lookup. The tables Rooms, Numbers and OnePerLevel say which
 * classes and fields are looked at, so a new list is mostly a matter of a new entry there. The
 * values are read from the JSON by field name, and each mistake is laid at the row that holds the
 * part.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Cards;
using BrindleCove.Game.Map.PickOne;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>No list holds a thing twice, more than players are shown, or something that never has its turn.</summary>
public sealed class ListRule : IContentRule
{
    /// <summary>
    /// Both names serve as keys into the JSON of the classes in OnePerLevel, so those classes need
    /// fields that are called the same as in IForLevels.
    /// </summary>
    private const string MinLevel = nameof(IForLevels.MinLevel);
    private const string MaxLevel = nameof(IForLevels.MaxLevel);

    /// <summary>Of lists, and of numbers that say how many there will be.</summary>
    private static readonly (Field Things, int Most)[] Rooms =
    [
        (Field.Of((StoryQuestInfo quest) => quest.Tasks), QuestDetailTemplate.MostTasks),
        (Field.Of((MapSideQuestsInfo island) => island.MapSideQuestInfos), SideQuestTemplates.MostWishes),
        (Field.Of((ProductionRecipe recipe) => recipe.Ingredients), ProductionPopupIngredientArea.MostItems),
        (Field.Of((SelectableRewardGroupInfo gift) => gift.Rewards), SelectableRewardTemplates.MostRewards),
        (Field.Of((CargoPortOrderRewardPool pool) => pool.RewardItems), CargoPortTemplates.MostFinds),
        (Field.Of((ClaimableBuildingInfo building) => building.BoosterInfos), 1),
        (Field.Of((FurnaceBuildingInfo fire) => fire.Ingredients), FurnaceIngredientSelectArea.MostIngredients),
        (Field.Of((CountInfo order) => order.Count), MerchantTemplates.MostWishes),
        (Field.Of((MerchantProgressRewardPool chest) => chest.ResourceItems), MerchantTemplates.MostChestGoods),
        (Field.Of((DecorationItemInfo decoration) => decoration.Rewards), DecorationPopupTemplate.MostGifts),
    ];

    /// <summary>By these the game and its saves know the parts of a list.</summary>
    private static readonly string[] Numbers = ["Id", "QuestId", "TaskId", "TrackId"];

    /// <summary>Of those that count at the player's level the game takes the first.</summary>
    private static readonly Type[] OnePerLevel =
        [typeof(CargoPortOrderRewardPool), typeof(OrderCountInfoPool), typeof(SlotRewardPoolInfo), typeof(HeistRewardPoolInfo)];

    /// <summary>
    /// A list that is absent is passed over by the first query. The second makes one mistake of a
    /// group, however many twins it has, and names the place of the last. The third stops at the
    /// part itself, so of two that clash only the later one is blamed.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content)
    {
        // A class without parts gives an empty sequence here, so the queries need no check for it.
        // Twins are grouped by the list they stand in as well: the same number in two different
        // lists is no clash. With "t" in the key, two goods with the same "st" but another "t" are
        // no twins either.
        var parts = TypedPart.AllIn(content).ToLookup(part => part.Class);
        return
        [
            .. from room in Rooms
               from part in room.Things.Parts(parts)
               where part.Json[room.Things.Name] is { } things && CountOf(things) > room.Most
               select part.Row.Wrong($"there is room for {room.Most} in \"{part.PlaceOf(room.Things.Name)}\", and no more."),
            .. from parted in parts
               let number = NumberOf(parted.Key)
               where number != null
               from part in parted
               where part.Json.Parent is JsonArray && part.Json != part.Row.Json // twins among rows are found when a table is read
               group part by (List: part.Json.Parent, Field: number, Type: $"{part.Json["t"]}", Number: $"{part.Json[number]}") into twins
               where twins.Count() > 1
               select twins.First().Row.Wrong(
                   $"\"{twins.Last().PlaceOf(twins.Key.Field)}\" is the same as one before it, and the game may find only the first."),
            .. from part in OnePerLevel.SelectMany(type => parts[type])
               where part.Json.Parent!.AsArray().OfType<JsonObject>().TakeWhile(other => other != part.Json)
                   .Any(other => ShareLevel(other, part.Json))
               select part.Row.Wrong(
                   $"\"{part.PlaceOf(MinLevel)}\": one before it counts at some of these levels and is taken. Let them follow each other."),
        ];
    }

    /// <summary>
    /// Rooms holds both lists and plain numbers: an array of three and the number 3 both count as
    /// 3.
    /// </summary>
    private static int CountOf(JsonNode things) => things is JsonArray list ? list.Count : (int)things;

    /// <summary>
    /// Both ends belong to a range: 1 to 10 and 10 to 20 share level 10, while 1 to 9 and 10 to 20
    /// share none.
    /// </summary>
    private static bool ShareLevel(JsonObject one, JsonObject other) =>
        one.Number(MinLevel) <= other.Number(MaxLevel) && other.Number(MinLevel) <= one.Number(MaxLevel);

    /// <returns>The field that tells such parts apart; for goods it does so together with their type.</returns>
    private static string? NumberOf(Type part) =>
        part == typeof(ExchangeData) ? "st" : Array.Find(Numbers, number => part.GetMember(number).Length > 0);
}
