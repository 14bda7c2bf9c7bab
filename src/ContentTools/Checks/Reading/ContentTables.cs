/*
 * Ties the name of each listed content table to the collection class that holds its rows, so that
 * code can go from one to the other. The checks work with the classes: they pass one to the
 * content to get its table, and RecipeBook turns one into a table's name to say where a mistake
 * lies. The names can't be worked out from the classes, as "Settings" becomes a
 * ConfigurationCollection and "Sounds" a SoundAssetCollection, so a new table needs its pair
 * written here.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Games;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.ContentTools.Checks;

/// <summary>The tables that the game reads when it starts, each with the class that it becomes. Without one of them the start never ends.</summary>
internal static class ContentTables
{
    /// <summary>
    /// Sorted by ordinal comparison, so going through it gives the same order on any machine and in
    /// any culture, however the entries are arranged here: "MapInfos" comes before "MapItems",
    /// since "n" is less than "t". Names have to match in case too, and "settings" finds nothing.
    /// The entries are set through the indexer, so a name written twice raises no error: the later
    /// class replaces the earlier one. Renaming a class without changing it here stops the build,
    /// but a misspelled name still compiles.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Type> Readers = new SortedDictionary<string, Type>(StringComparer.Ordinal)
    {
        ["AnimalBuildings"] = typeof(AnimalBuildingInfoCollection),
        ["CargoPortBuildings"] = typeof(CargoPortBuildingInfoCollection),
        ["CharacterInfos"] = typeof(CharacterInfoCollection),
        ["CharacterItemInfos"] = typeof(CharacterItemInfoCollection),
        ["ClaimableBuildings"] = typeof(ClaimableBuildingInfoCollection),
        ["CoinValues"] = typeof(CoinValueCollection),
        ["Cutscenes"] = typeof(CutsceneInfoCollection),
        ["Dialogues"] = typeof(DialogueCollection),
        ["EnergyCapacityStageInfos"] = typeof(EnergyCapacityInfoCollection),
        ["ExperienceTargets"] = typeof(ExperienceTargetCollection),
        ["FarmBuildings"] = typeof(FarmBuildingInfoCollection),
        ["FarmPosts"] = typeof(FarmPostInfoCollection),
        ["FurnaceBuildings"] = typeof(FurnaceBuildingInfoCollection),
        ["FurnacePrizes"] = typeof(FurnacePrizeInfoCollection),
        ["GameBuildings"] = typeof(GameBuildingInfoCollection),
        ["Haptics"] = typeof(HapticsCollection),
        ["InventoryStageInfos"] = typeof(InventoryStageInfoCollection),
        ["MapInfos"] = typeof(MapInfoCollection),
        ["MapItems"] = typeof(MapItemInfoCollection),
        ["MerchantBuildings"] = typeof(MerchantBuildingInfoCollection),
        ["MineBuildings"] = typeof(MineBuildingInfoCollection),
        ["ProductionBuildings"] = typeof(ProductionBuildingInfoCollection),
        ["RanchItems"] = typeof(RanchItemInfoCollection),
        ["ResourceItemRewardConvertInfos"] = typeof(ResourceItemRewardConvertInfoCollection),
        ["ResourceItems"] = typeof(ResourceItemCollection),
        ["RestorableBuildings"] = typeof(RestorableBuildingInfoCollection),
        ["RewardPacks"] = typeof(RewardPackCollection),
        ["SailBuildings"] = typeof(SailBuildingInfoCollection),
        ["Settings"] = typeof(ConfigurationCollection),
        ["Sounds"] = typeof(SoundAssetCollection),
        ["SpeechBubbles"] = typeof(SpeechBubbleCollection),
        ["StoryQuests"] = typeof(StoryQuestCollection),
        ["TavernBuildings"] = typeof(TavernBuildingInfoCollection),
        ["TavernFoods"] = typeof(TavernFoodInfoCollection),
        ["TreeFarmBeds"] = typeof(TreeFarmBedInfoCollection),
        ["TreeFarmPosts"] = typeof(TreeFarmPostInfoCollection),
    };
}
