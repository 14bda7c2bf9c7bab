/*
 * Reports names in table rows that lead nowhere, enum numbers without a meaning, prices that can't
 * be shown, required values that are missing or nothing, and names that hold a separator. Check
 * sorts the parts of the content by class and runs the static lists over them, each entry pairing
 * a Field with what is asked of it. Links and FreeLinks go through Lost, which compares the text
 * in a field with the names that a Kind draws from the content. The other lists are queried in
 * Check itself, while Unknown takes its fields from the JSON type information.
 */
using System.Buffers;
using System.Linq.Expressions;
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks.Tables.Shop;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CaveDoor;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Cards;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Live.Winds;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.PickOne;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Quests.Invitations;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Remarks;
using BrindleCove.Game.Story.Retelling;
using BrindleCove.MergeGame.Definitions;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>
/// Whatever a row names exists, and it says everything without which something would be free, endless or lost. A field is listed with
/// the class that the game reads it into, and so is checked in whichever tables that stands.
/// </summary>
public sealed class FieldRule : IContentRule
{
    /// <summary>
    /// Static fields are set up in the order they are written, so each Kind has to stand above
    /// Links and FreeLinks: one moved below them would enter its links as null, and Lost would fail
    /// on it. The functions run only when Lost asks for names, each time with the content being
    /// checked.
    /// </summary>
    private static readonly Kind Item = Kind.In<ResourceItemCollection>("item", content => content.Goods.Keys);
    /// <summary>
    /// Narrower than Item: an item that exists but that none of these recipes makes is unknown
    /// here. Reward conversions are checked against it, so what they convert has to be something
    /// that is produced. Several recipes may give the same product, for the names end up in a set.
    /// </summary>
    private static readonly Kind Product = Kind.In<ProductionBuildingInfoCollection>("product", content =>
        content.Table<ProductionBuildingInfoCollection>().GetRecipes().Select(recipe => recipe.Product));
    /// <summary>
    /// Keyed by subtype, which is how tree beds and item limits name their trees.
    /// </summary>
    private static readonly Kind Tree = Kind.In<RanchItemInfoCollection>(
        "tree", content => content.Table<RanchItemInfoCollection>().InfosBySubtype.Keys);
    private static readonly Kind Prize = Kind.In<FurnacePrizeInfoCollection>(
        "prize", content => content.Table<FurnacePrizeInfoCollection>().FurnacePrizeInfosByType.Keys);
    /// <summary>
    /// Shares the word "bed" with TreeBed but reads another table. The table name in the message
    /// tells the two apart, and a number that only farm beds have is unknown where a tree bed is
    /// asked for.
    /// </summary>
    private static readonly Kind Bed = Kind.In<FarmBuildingInfoCollection>(
        "bed", content => content.Table<FarmBuildingInfoCollection>().FarmBuildingInfosByType.Keys);
    private static readonly Kind TreeBed = Kind.In<TreeFarmBedInfoCollection>(
        "bed", content => content.Table<TreeFarmBedInfoCollection>().TreeFarmBedInfosByType.Keys);
    /// <summary>
    /// Looks up ids, while Portrait looks for picture files. A merchant's customer is checked
    /// against both, through CharacterId and Avatar.
    /// </summary>
    private static readonly Kind Person = Kind.In<CharacterInfoCollection>(
        "character", content => content.Table<CharacterInfoCollection>().InfosById.Keys);
    private static readonly Kind Theme = Kind.In<GoldPassThemeCollection>(
        "theme", content => content.Table<GoldPassThemeCollection>().GoldPassThemes.Select(theme => theme.Id));
    /// <summary>
    /// Scenes are found by name, and capitals count: "Harbor" isn't found where the table says
    /// "harbor".
    /// </summary>
    private static readonly Kind Scene = Kind.In<CutsceneInfoCollection>(
        "scene", content => content.Table<CutsceneInfoCollection>().InfosByName.Keys);
    /// <summary>
    /// Quests of the story only. A field that names quests of events needs LiveQuest instead:
    /// RecipeBase has one field for each, and an event quest's id in RequiredQuestIds is reported
    /// unless the story happens to have the same id.
    /// </summary>
    private static readonly Kind Quest = Kind.In<StoryQuestCollection>("quest", content => content.Story.Select(quest => quest.QuestId));
    /// <summary>
    /// Joins the quests of all events into one set, so an id counts as known whichever event it
    /// belongs to.
    /// </summary>
    private static readonly Kind LiveQuest = Kind.In<EventInfoCollection>(
        "quest", content => content.Events.SelectMany(island => island.AllQuests).Select(quest => quest.QuestId));
    private static readonly Kind Wish = Kind.In<MapSideQuestsCollection>(
        "wish", content => content.SideQuests.Select(quest => quest.QuestId));
    /// <summary>
    /// Adds the maps that events have quests on to those of the map table. Messages name only the
    /// map table, even if the wrong name was meant for an event's island.
    /// </summary>
    private static readonly Kind Island = Kind.In<MapInfoCollection>("island", content =>
        content.Maps.Select(map => map.TemplateName).Concat(content.Events.SelectMany(island => island.MapQuestInfosByMap.Keys)));
    /// <summary>
    /// Leaves out the islands that only events have. Linking a field to this instead of Island is
    /// what turns a row for such an island into a mistake.
    /// </summary>
    private static readonly Kind StoryIsland = Kind.In<MapInfoCollection>(
        "island", content => content.Maps.Select(map => map.TemplateName));
    /// <summary>
    /// Used for RewardId, which holds a pack's number under another name. Fields called
    /// RewardPackId or RewardPackName need no link here, since ExchangeRule looks those up wherever
    /// they stand in a row's parts.
    /// </summary>
    private static readonly Kind Pack = Kind.In<RewardPackCollection>(
        "reward pack", content => content.Table<RewardPackCollection>().PacksById.Keys);
    /// <summary>
    /// The steps on the reward tracks of all events, by id; the MilestoneIds of an EventVisit are
    /// checked against them.
    /// </summary>
    private static readonly Kind Gift = Kind.In<EventInfoCollection>(
        "gift", content => content.Events.SelectMany(island => island.RewardTrack).Select(gift => gift.Id));
    /// <summary>
    /// Made without In, because things come from all islands and no single table could be named.
    /// The message then reads: there is no thing "x" in any map.
    /// </summary>
    private static readonly Kind Thing = new(
        "thing", "any map", content => content.Islands.SelectMany(island => island.Kinds).Select(kind => kind.Subtype));
    /// <summary>
    /// A set apart from Thing, though messages call both a thing: these are the "Id" values of the
    /// TileDefinitionTable rows, and TileId fields are checked against them.
    /// </summary>
    private static readonly Kind ThingAtTable = Kind.In<TileDefinitionTable>(
        "thing", content => content.RowsOf<TileDefinitionTable>().Select(thing => thing.Json.Number("Id")));
    /// <summary>
    /// Packages come from a file of their own, so the message names PackageRows.File. They are
    /// matched by "referenceId", not by the "id" that ExchangeRule passes on with its mistakes.
    /// </summary>
    private static readonly Kind Package = new(
        "package", PackageRows.File, content => content.Packages.Select(package => $"{package!["referenceId"]}"));
    /// <summary>
    /// The prefix belongs to what tables write, not to the folder: a file cook.svg in
    /// characters/portraits is known as "portraits/cook", and plain "cook" is reported.
    /// </summary>
    private static readonly Kind Portrait = Kind.Drawn("characters/portraits", "portraits/");
    /// <summary>
    /// Without a prefix, a picture goes by its bare file name: icons/guest.svg is known as "guest",
    /// and "guest.svg" isn't found.
    /// </summary>
    private static readonly Kind Icon = Kind.Drawn("icons");
    private static readonly Kind Scenery = Kind.Drawn("scenes");
    private static readonly Kind OnMap = Kind.Drawn(MapItemBuilder.WorldAtlas);
    /// <summary>
    /// The places come from the program, so the content passed in is ignored. A new place has to be
    /// in AdKeys.Places before a row can name it.
    /// </summary>
    private static readonly Kind Film = new("place for films", "the game", _ => AdKeys.Places);
    /// <summary>
    /// These are the names of the enum's members, so a GameType written as a number is reported.
    /// </summary>
    private static readonly Kind CaveGame = new("game", "the cave", _ => Enum.GetNames<GameType>());
    /// <summary>
    /// Unlike the drawn pictures, these are looked up among the sprite keys of a bundle's atlas,
    /// not among the files of the art folder. It relies on the bundle holding that atlas with a
    /// "sprites" object in it.
    /// </summary>
    private static readonly Kind SeasonPicture = new("picture", $"bundles/{GoldPassThemeProvider.BundleName}.json", content =>
        content.Named.Find(GoldPassThemeProvider.BundleName, GoldPassThemeProvider.AtlasName)!["sprites"]!.AsObject()
            .Select(sprite => sprite.Key));

    /// <summary>What must name something.</summary>
    private static readonly Link[] Links =
    [
        Link.Of((RecipeBase recipe) => recipe.Product, Item),
        Link.Of((AnimalRecipe animal) => animal.Ingredient, Item),
        Link.Of((RanchItemInfo tree) => tree.Ingredient, Item),
        Link.Of((RanchItemInfo tree) => tree.Product, Item),
        Link.Of((FurnaceIngredientInfo food) => food.Type, Item),
        Link.Of((MineEquipmentInfo tool) => tool.Type, Item),
        Link.Of((CargoPortOrderItemPool pool) => pool.ResourceItems, Item),
        Link.Of((MerchantOrderItemPool pool) => pool.ResourceItems, Item),
        Link.Of((MerchantProgressRewardPool pool) => pool.ResourceItems, Item),
        Link.Of((CoinValueInfo value) => value.SubType, Item),
        Link.Of((ResourceItemRewardConvertInfo goods) => goods.SubType, Product),
        Link.Of((FurnacePrizeOfBuilding prize) => prize.Type, Prize),
        Link.Of((FarmPostInfo post) => post.FarmBuildingType, Bed),
        Link.Of((TreeFarmPostInfo post) => post.TreeFarmBedType, TreeBed),
        Link.Of((TreeFarmBedInfo bed) => bed.RanchItemSubTypes, Tree),
        Link.Of((ItemLimitInfo limit) => limit.Type, Tree),
        Link.Of((MerchantAvatarInfo customer) => customer.CharacterId, Person),
        Link.Of((MerchantAvatarInfo customer) => customer.Avatar, Portrait),
        Link.Of((GoldPassEventData season) => season.ThemeId, Theme),
        Link.Of((TavernRewardTrackMilestoneInfo gift) => gift.RewardId, Pack),
        Link.Of((GoldPassEventData season) => season.PackageAppRefId, Package),
        Link.Of((SeasonOfYear season) => season.ThemeId, Theme),
        Link.Of((GoldPassPopupThemeInfo theme) => theme.Background, Scenery),
        Link.Of((GoldPassPopupThemeInfo theme) => theme.PassCard, Scenery),
        Link.Of((GoldPassPopupThemeInfo theme) => theme.TokenIcon, SeasonPicture),
        Link.Of((GoldPassOfferPopupThemeInfo theme) => theme.Character, SeasonPicture),
        Link.Of((GoldPassFinishPopupThemeInfo theme) => theme.Character, SeasonPicture),
        Link.Of((RewardedAdInfo film) => film.AdType, Film),
        Link.Of((GameBuildingInfo building) => building.GameType, CaveGame),
        Link.Of((TileExchangeData wish) => wish.TileId, ThingAtTable),
        Link.Of((TileRatioData thing) => thing.TileId, ThingAtTable),
        Link.Of((FoundLetters letters) => letters.Item, Thing),
        Link.Of((FoundLetters letters) => letters.MapIndex, StoryIsland), // they are found once, and islands of events come back
        Link.Of((MapSideQuestsInfo wishes) => wishes.MapIndex, StoryIsland), // nobody has wishes on islands of events
        Link.Of((BaseQuestInfo quest) => quest.MapIndex, Island),
        Link.Of((WildLifeInfo animal) => animal.MapIndex, Island),
        Link.Of((SceneryRemark remark) => remark.MapIndex, Island),
        Link.Of((IdleSpeechBubbleInfo remark) => remark.MapIndex, Island),
    ];

    /// <summary>What may also name nothing.</summary>
    private static readonly Link[] FreeLinks =
    [
        Link.Of((MapItemInfo item) => item.PickedPictures, OnMap),
        Link.Of((MapItemInfo item) => item.Ornaments, OnMap),
        Link.Of((MapItemInfo item) => item.Curiosities, OnMap),
        Link.Of((IdleSpeechBubbleInfo remark) => remark.PointsAtSubType, Thing, Bed),
        Link.Of((IdleSpeechBubbleInfo remark) => remark.Explains, Item),
        Link.Of((IdleSpeechBubbleInfo remark) => remark.RequiredQuestStart, Quest),
        Link.Of((IdleSpeechBubbleInfo remark) => remark.RequiredQuestEnd, Quest),
        Link.Of((CharacterInfo person) => person.ComesWithQuests, Quest),
        Link.Of((CharacterBaseSpawnInfo home) => home.SpawnQuestId, Quest),
        Link.Of((CharacterBaseSpawnInfo home) => home.OtherPathQuestId, Quest),
        Link.Of((RecipeBase recipe) => recipe.RequiredQuestIds, Quest),
        Link.Of((RecipeBase recipe) => recipe.RequiredEventQuestIds, LiveQuest),
        Link.Of((AnimalRecipe animal) => animal.FirstTimeQuestIds, Quest),
        Link.Of((ClaimableBuildingInfo building) => building.RequiredQuests, Quest),
        Link.Of((EventQuestInfo quest) => quest.RequiredQuestIds, LiveQuest),
        Link.Of((MapInfo island) => island.TurningPoints, Quest),
        Link.Of((Fleet fleet) => fleet.ComesWithQuest, Quest),
        Link.Of((GuestBoat boat) => boat.ComesForQuest, Quest),
        Link.Of((GuestBoat boat) => boat.LeavesAfterQuest, Quest),
        Link.Of((RewardedAdInfo film) => film.QuestRequirement, Quest),
        Link.Of((EventVisit visit) => visit.QuestIds, LiveQuest),
        Link.Of((EventVisit visit) => visit.MilestoneIds, Gift),
        Link.Of((Invitation invitation) => invitation.WishId, Wish),
        Link.Of((DecorationItemInfo decoration) => decoration.MapIndex, Island),
        Link.Of((EncounterInfo guest) => guest.Picture, Icon),
        Link.Of((EncounterInfo guest) => guest.GreaterPicture, Icon),
        Link.Of((StoryQuestInfo quest) => quest.PreCutsceneName, Scene),
        Link.Of((StoryQuestInfo quest) => quest.PostCutsceneName, Scene),
        Link.Of((RestorableBuildingInfo building) => building.SceneWhenWhole, Scene),
        Link.Of((MapSideQuestsInfo wishes) => wishes.SceneWhenGranted, Scene),
    ];

    /// <summary>Prices that windows can only show in these.</summary>
    private static readonly (Field Price, int[] Scores)[] Prices =
    [
        (Field.Of((AnimalRecipe animal) => animal.Requirement), [ScoreType.Coin, ScoreType.Gem]),
        (Field.Of((RanchItemInfo tree) => tree.Requirement), [ScoreType.Coin]),
        (Field.Of((TreeFarmBedInfo bed) => bed.Cost), [ScoreType.Coin]),
    ];

    /// <summary>Prices, times, chances and rewards that can't be nothing.</summary>
    private static readonly Field[] Needed =
    [
        Field.Of((RecipeBase recipe) => recipe.ProductAmount),
        Field.Of((RecipeBase recipe) => recipe.TimeInSeconds),
        Field.Of((ProductionRecipe recipe) => recipe.Ingredients),
        Field.Of((ProductionBuildingInfo workshop) => workshop.Recipes),
        Field.Of((ProductionBuildingInfo workshop) => workshop.NewSlotGemAmount),
        Field.Of((BuildingUpgradeInfo step) => step.RequiredItems),
        Field.Of((BuildingUpgradeInfo step) => step.Buffs),
        Field.Of((BuffInfo buff) => buff.Value),
        Field.Of((AnimalBuildingInfo house) => house.Limits),
        Field.Of((AnimalRecipe animal) => animal.ProductTotalAmount),
        Field.Of((AnimalRecipe animal) => animal.Requirement),
        Field.Of((RanchItemInfo tree) => tree.ProductAmount),
        Field.Of((RanchItemInfo tree) => tree.ProductTotalAmount),
        Field.Of((RanchItemInfo tree) => tree.TimeInSeconds),
        Field.Of((RanchItemInfo tree) => tree.Requirement),
        Field.Of((TreeFarmPostInfo post) => post.BedLimits),
        Field.Of((TreeFarmPostInfo post) => post.TreeLimits),
        Field.Of((TreeFarmBedInfo bed) => bed.RanchItemSubTypes),
        Field.Of((TreeFarmBedInfo bed) => bed.Cost),
        Field.Of((FarmPostInfo post) => post.Limits),
        Field.Of((FarmBuildingInfo bed) => bed.Cost),
        Field.Of((ItemLimitInfo tree) => tree.LimitInfos),
        Field.Of((LimitInfo step) => step.Limit),
        Field.Of((FurnaceBuildingInfo fire) => fire.Ingredients),
        Field.Of((FurnaceIngredientInfo food) => food.ProgressAmount),
        Field.Of((FurnacePrizeInfo prize) => prize.TargetProgress),
        Field.Of((FurnacePrizeInfo prize) => prize.BaseRewards),
        Field.Of((MineEquipmentInfo tool) => tool.MineEquipmentSlots),
        Field.Of((MineEquipmentSlot slot) => slot.RandomRewards),
        Field.Of((PercentageRandomRewards chance) => chance.Probability),
        Field.Of((PercentageRandomRewards chance) => chance.Rewards),
        Field.Of((RewardPack pack) => pack.Rewards),
        Field.Of((CargoPortBuildingInfo port) => port.SlotInfos),
        Field.Of((CargoPortOrderItemPool pool) => pool.ResourceItems),
        Field.Of((CargoPortOrderRewardPool pool) => pool.RewardItems),
        Field.Of((CargoPortRewardItem reward) => reward.Probability),
        Field.Of((CargoPortRewardItem reward) => reward.RewardItem),
        Field.Of((MerchantOrderItemPool pool) => pool.ResourceItems),
        Field.Of((MerchantOrderItemPool pool) => pool.BaseCoinRatio),
        Field.Of((MerchantOrderItemPool pool) => pool.N),
        Field.Of((MerchantOrderItemPool pool) => pool.T),
        Field.Of((MerchantProgressRewardPool pool) => pool.ResourceItems),
        Field.Of((MerchantProgressRewardPool pool) => pool.K_min),
        Field.Of((MerchantProgressRewardPool pool) => pool.Level_K),
        Field.Of((CoinValueInfo good) => good.CoinValue),
        Field.Of((ResourceItemRewardConvertInfo goods) => goods.Rewards),
        Field.Of((SlotRewardInfo symbol) => symbol.Reward),
        Field.Of((SlotRewardInfo symbol) => symbol.TripleReward),
        Field.Of((HeistInfo game) => game.RewardPoolInfos),
        Field.Of((HeistRewardInfo kind) => kind.Weight),
        Field.Of((HeistRewardInfo kind) => kind.MinValue),
        Field.Of((CountInfo count) => count.Weight),
        Field.Of((CountInfo count) => count.Count),
        Field.Of((TavernBuildingInfo kitchen) => kitchen.SlotCount),
        Field.Of((TavernBuildingInfo kitchen) => kitchen.RewardTrack),
        Field.Of((TavernBuildingInfo kitchen) => kitchen.UpTime),
        Field.Of((TavernBuildingInfo kitchen) => kitchen.DownTime),
        Field.Of((ClaimableBuildingInfo building) => building.CooldownTime),
        Field.Of((ClaimableBuildingInfo building) => building.BaseRewards),
        Field.Of((BoosterInfo booster) => booster.BoosterRequirement),
        Field.Of((BoosterInfo booster) => booster.BoostAmount),
        Field.Of((BoosterInfo booster) => booster.BoostedRewards),
        Field.Of((DecorationItemInfo decoration) => decoration.CooldownTime) with { When = nameof(DecorationItemInfo.IsClaimable) },
        Field.Of((DecorationItemInfo decoration) => decoration.Limit) with { When = nameof(DecorationItemInfo.IsClaimable) },
        Field.Of((DecorationItemInfo decoration) => decoration.Rewards) with { When = nameof(DecorationItemInfo.IsClaimable) },
        Field.Of((EnergyCapacityStageInfo stage) => stage.CapacityIncrease),
        Field.Of((EnergyCapacityStageInfo stage) => stage.UpgradeRequirements),
        Field.Of((InventoryStageInfo stage) => stage.Capacity),
        Field.Of((EnergyBasedPlayerActionPool help) => help.Requirement),
        Field.Of((BaseQuestInfo quest) => quest.Tasks),
        Field.Of((MapSideQuestsInfo wishes) => wishes.MapSideQuestInfos),
        Field.Of((MapSideQuestsInfo wishes) => wishes.Rewards),
        Field.Of((RewardTrackTarget gift) => gift.Target),
        Field.Of((RewardTrackTarget gift) => gift.Rewards),
        Field.Of((PeriodicQuestEventData week) => week.QuestGroups),
        Field.Of((PeriodicQuestGroupData day) => day.QuestSetList),
        Field.Of((PeriodicQuestSetData set) => set.QuestList),
        Field.Of((CascadeEventInfo cascade) => cascade.EndDate),
        Field.Of((CascadeEventInfo cascade) => cascade.TrackInfos),
        Field.Of((CascadeEventStageInfo stage) => stage.TargetProgress),
        Field.Of((CascadeEventStageInfo stage) => stage.Rewards),
        Field.Of((BuffEventData weekend) => weekend.Buffs),
        Field.Of((BuffData wind) => wind.Lifetime),
        Field.Of((GoldPassEventData season) => season.SkipTierGemAmount),
        Field.Of((SeasonOfYear season) => season.Decoration),
        Field.Of((ClanRewardableAction deed) => deed.RewardPackName),
        Field.Of((MiniGamesInfo puzzle) => puzzle.RewardPackId),
        Field.Of((MergeConsumableInfo find) => find.Reward),
        Field.Of((TileCombinerData basket) => basket.InputItems),
        Field.Of((TileCombinerData basket) => basket.OutputItems),
        Field.Of((TileExchangeData wish) => wish.TileId),
        Field.Of((TileExchangeData wish) => wish.Count),
        Field.Of((TileGeneratorData hen) => hen.Capacity),
        Field.Of((TileGeneratorData hen) => hen.DropItemList),
        Field.Of((TileGeneratorData hen) => hen.AutoGenerationPeriod) with { When = nameof(TileGeneratorData.AutoGenerate) },
        Field.Of((TileRatioData thing) => thing.TileId),
        Field.Of((TileRatioData thing) => thing.Ratio),
        Field.Of((ChainOfferData gangway) => gangway.EndDate),
        Field.Of((RewardedAdInfo film) => film.TimeBetweenInSeconds),
        Field.Of((SelectableRewardGroupInfo group) => group.Weight),
        Field.Of((SelectableRewardGroupInfo group) => group.Rewards),
        Field.Of((IdleSpeechBubbleInfo remark) => remark.SpeechItems),
        Field.Of((SpeechBubbleInfo bubble) => bubble.SpeechItems),
    ];

    /// <summary>Names that the game notes one after the other, with a blank between, and behind some a number or an island.</summary>
    private static readonly Field[] Noted =
    [
        Field.Of((CutsceneInfo scene) => scene.Name),
        Field.Of((IdleSpeechBubbleInfo remark) => remark.IdleSpeechBubbleName),
        Field.Of((SceneryRemark remark) => remark.TranslationKey),
    ];

    /// <summary>
    /// One set holds the blank and both separators, so a single search of a name finds any of them.
    /// The message in Check lists the same three and has to follow a change here.
    /// </summary>
    private static readonly SearchValues<char> Separators = SearchValues.Create([' ', HeardRemarks.Separator, UntoldScenes.Separator]);

    /// <summary>
    /// The collection expression runs all the queries before it returns, so mistakes come as a
    /// finished collection, grouped by kind of check in the order written. Unknown gets one class
    /// at a time rather than a listed field, so an enum added to a content class is checked without
    /// an entry in this class, unless it is a flags enum or is written as text.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content)
    {
        // Each part is filed under its own class. Field.Parts then picks the groups whose class
        // is, or derives from, the one in the lambda, so a field of RecipeBase is checked in all
        // recipes derived from it, while a field listed for AnimalRecipe stays with animals even
        // if a base class declares it.
        var parts = TypedPart.AllIn(content).ToLookup(part => part.Class);
        // A missing price isn't an object and so passes the price query; Needed lists the same
        // three fields and reports it. A field with When is only required where that flag is true:
        // a decoration whose IsClaimable is false or left out may lack its Limit. A missing name
        // turns into empty text, which holds no separator and passes. The "t": 2 in the price
        // message is written by hand and has to follow ExchangeType.Score.
        return
        [
            .. Links.SelectMany(link => Lost(content, parts, link, isFree: false)),
            .. FreeLinks.SelectMany(link => Lost(content, parts, link, isFree: true)),
            .. parts.SelectMany(Unknown),
            .. from field in Prices
               from part in field.Price.Parts(parts)
               where part.Json[field.Price.Name] is JsonObject price
                   && !(price.Number("t") == ExchangeType.Score && field.Scores.Contains(price.Number("st")))
               select part.Row.Wrong($"\"{part.PlaceOf(field.Price.Name)}\" needs \"t\": 2 and \"st\": "
                   + $"{string.Join(" or ", field.Scores)}, for players are shown no other price there."),
            .. from field in Needed
               from part in field.Parts(parts)
               where IsNothing(part.Json[field.Name]) && (field.When == null || (bool?)part.Json[field.When] == true)
               select part.Row.Wrong($"\"{part.PlaceOf(field.Name)}\" is missing or nothing. Write what, or how much above 0."),
            .. from field in Noted
               from part in field.Parts(parts)
               where $"{part.Json[field.Name]}".AsSpan().ContainsAny(Separators)
               select part.Row.Wrong(
                   $"\"{part.PlaceOf(field.Name)}\" can't hold a blank, \"{HeardRemarks.Separator}\" or \"{UntoldScenes.Separator}\": "
                       + "the game could no longer read what it has noted."),
        ];
    }

    /// <summary>
    /// A name passes if any of the link's kinds knows it. PointsAtSubType has Thing and Bed, so the
    /// subtype of something on a map or the number of a farm bed will do. With isFree, a field may
    /// also be left empty or 0.
    /// </summary>
    private static IEnumerable<Mistake> Lost(GameContent content, ILookup<Type, TypedPart> parts, Link link, bool isFree)
    {
        // Built once per link, before the query runs, so that each name then costs one lookup. The
        // comparison is of text, not of value: "07" isn't found where 7 is known.
        var known = link.Kinds.SelectMany(kind => kind.NamesIn(content)).ToHashSet(StringComparer.Ordinal);
        // Only the first kind gives the message its word and table, so the order of kinds in a
        // link matters: an unknown PointsAtSubType is reported as a missing thing, not as a bed. A
        // link without kinds would fail here, though params would let it compile.
        var kind = link.Kinds[0];
        // The pattern takes in both "" and "0", so isFree governs the two together. A missing
        // field arrives as "": in Links it is reported as an unknown name, in FreeLinks it passes.
        // An empty list holds no name and passes in both, so a list that can't be empty has to
        // stand in Needed as well, as the ResourceItems of the order pools do.
        return from part in link.Field.Parts(parts)
               from name in NamesIn(part.Json[link.Field.Name])
               where !known.Contains(name) && !(isFree && name is "" or "0")
               select part.Row.Wrong($"there is no {kind.Word} \"{name}\" in {kind.Table}. Correct \"{part.PlaceOf(link.Field.Name)}\".");
    }

    /// <summary>Where a number stands for a word of the program, any number can be read.</summary>
    private static IEnumerable<Mistake> Unknown(IGrouping<Type, TypedPart> parts) =>
        from field in ContentFormat.Options.GetTypeInfo(parts.Key).Properties
        where field.PropertyType.IsEnum && !field.PropertyType.IsDefined(typeof(FlagsAttribute), inherit: false)
        let known = Enum.GetValues(field.PropertyType).Cast<Enum>().Select(value => $"{value:D}").ToList()
        from part in parts
        where part.Json[field.Name]?.GetValueKind() == JsonValueKind.Number && !known.Contains($"{part.Json[field.Name]}")
        select part.Row.Wrong($"\"{part.PlaceOf(field.Name)}\" must be one of {string.Join(", ", known)}.");

    /// <summary>
    /// A list gives one text for each entry, a single value gives one, and a missing value gives
    /// one empty text instead of none, which is how Lost notices it. The number 12 and the text
    /// "12" come out alike.
    /// </summary>
    private static IEnumerable<string> NamesIn(JsonNode? node) =>
        node is JsonArray list ? list.Select(entry => $"{entry}") : [$"{node}"];

    /// <summary>
    /// A number is nothing at 0 or below, so -1 is and 0.5 isn't. A list counts by its length, not
    /// by its entries: [] is nothing, [0] is something. An object is taken for a price or reward,
    /// and only its "t" is looked at here; ExchangeRule checks its amount. Text, true and false
    /// count as something, so where a field holds text only its absence is found.
    /// </summary>
    private static bool IsNothing(JsonNode? node) => node switch
    {
        null => true,
        JsonArray list => list.Count == 0,
        JsonObject price => price.Number("t") == ExchangeType.None,
        _ => node.GetValueKind() == JsonValueKind.Number && (double)node <= 0,
    };

    /// <summary>
    /// A field and the kinds that can answer for it. They are alternatives: one that knows the name
    /// is enough.
    /// </summary>
    private sealed record Link(Field Field, Kind[] Kinds)
    {
        /// <summary>
        /// The lambda has to read a member directly, as in recipe =&gt; recipe.Product. Field.Of
        /// casts its body to a MemberExpression, and anything else would throw while the static
        /// lists are being filled, before a single check has run. The member's name is also the key
        /// looked up in the JSON, so renaming a property changes which key the rule reads.
        /// </summary>
        public static Link Of<T, TValue>(Expression<Func<T, TValue>> field, params Kind[] kinds) => new(Field.Of(field), kinds);
    }

    /// <summary>Something that has names or numbers of its own.</summary>
    private sealed record Kind(string Word, string Table, Func<GameContent, IEnumerable<string>> NamesIn)
    {
        /// <summary>
        /// Numbers become text so that they can be compared with what NamesIn reads from a field,
        /// and so that kinds with numbers and kinds with names can share one set. The compiler
        /// picks between the two versions of In by what the function returns.
        /// </summary>
        public static Kind In<TTable>(string word, Func<GameContent, IEnumerable<int>> numbers) =>
            new(word, ContentTables.NameOf<TTable>(), content => numbers(content).Select(number => $"{number}"));

        /// <summary>
        /// Names are used as they stand, without trimming or a change of case. TTable only supplies
        /// the table name for messages, while the function alone decides what is searched, so a
        /// change to one calls for a look at the other.
        /// </summary>
        public static Kind In<TTable>(string word, Func<GameContent, IEnumerable<string>> names) =>
            new(word, ContentTables.NameOf<TTable>(), names);

        /// <param name="folder">Of the pictures.</param>
        /// <param name="prefix">What tables write before their names.</param>
        public static Kind Drawn(string folder, string prefix = "") => new("picture", $"content/art/{folder}", content =>
            ContentFolders.FilesIn(Path.Combine(content.Folders.Art, folder), "*.svg")
                .Select(file => prefix + Path.GetFileNameWithoutExtension(file)));
    }
}
