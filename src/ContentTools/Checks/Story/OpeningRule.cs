/*
 * Guards the order of the first lessons. FirstLevel adds up the experience from the tutorial
 * quests and compares it with what level 2 needs. Crops and Islands both hold something back until
 * the quests in EggOrders are done: the later crops by their own RequiredQuestIds, the islands by
 * the quest whose closing scene opens them.
 */
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>The first hour, in which one lesson builds on the other: nothing comes before its time.</summary>
public sealed class OpeningRule : IContentRule
{
    /// <summary>Customers ask for them, and must not get them before the eggs.</summary>
    private static readonly int[] LaterCrops = [GoodsIds.Corn, GoodsIds.Carrot];

    public IEnumerable<Mistake> Check(GameContent content) => [.. FirstLevel(content), .. Crops(content), .. Islands(content)];

    /// <summary>With the second level the first island counts as finished, and what is open there never begins.</summary>
    private static IEnumerable<Mistake> FirstLevel(GameContent content)
    {
        var needed = content.Table<ExperienceTargetCollection>().GetTotal(1);
        var quests = content.Story.FindAll(quest => MapTypeHelper.IsTutorialMap(quest.MapIndex));
        // Relies on Story listing the tutorial quests in the order they are played, as the last
        // one is taken from the end.
        var before = quests.SkipLast(1).Sum(ExperienceOf);
        // The threshold must fall within the last quest's reward. If 100 are needed and 80 are
        // there before it, a reward of 30 passes; one of 10 is too little, and 100 beforehand is
        // too early.
        if (before >= needed || before + quests.TakeLast(1).Sum(ExperienceOf) < needed)
            yield return Mistake.InTable<ExperienceTargetCollection>(
                "Level 1",
                $"the last quest of \"Tutorial\" must lead to level 2, no earlier one: {before} of {needed} are there before it.");
    }

    /// <summary>
    /// A crop must list all the egg quests itself; naming a later quest instead isn't enough.
    /// </summary>
    private static IEnumerable<Mistake> Crops(GameContent content) =>
        from bed in content.Table<FarmBuildingInfoCollection>().FarmBuildings
        from crop in bed.Recipes.Where(crop => LaterCrops.Contains(crop.Product) && !EggOrders.Quests.All(crop.RequiredQuestIds.Contains))
        select Mistake.InTable<FarmBuildingInfoCollection>($"{bed.Row()}, Product {crop.Product}",
            $"it must wait: \"RequiredQuestIds\": [{string.Join(", ", EggOrders.Quests)}].");

    private static IEnumerable<Mistake> Islands(GameContent content)
    {
        var scenes = content.Table<CutsceneInfoCollection>().InfosByName;
        // Here all egg quests must come before, directly or further back, so one of them alone
        // doesn't suffice.
        foreach (var quest in content.Story)
            if (scenes.GetValueOrDefault(quest.PostCutsceneName) is { } scene
                && CutsceneMaps.ActivatedBy(scene).Any(MapTypeHelper.IsExpeditionMap)
                && !content.QuestsBefore(quest).IsSupersetOf(EggOrders.Quests))
                yield return quest.Wrong(
                    $"it opens an island before the quests {string.Join(" and ", EggOrders.Quests)}, and the lessons at home would be left alone.");
    }

    /// <summary>
    /// Other rewards are ignored, and a quest without experience adds 0.
    /// </summary>
    private static int ExperienceOf(StoryQuestInfo quest) =>
        quest.Rewards.Where(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Experience }).Sum(reward => reward.Value);
}
