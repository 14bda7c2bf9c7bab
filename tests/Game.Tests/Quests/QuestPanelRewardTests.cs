/*
 * Checks which rewards the quest panel shows when there are more than its three places. A fourth
 * reward, 9 experience, is added to the pines quest before its panel opens. Of 10, 3, 1 and 9 the
 * panel must then show 10, 3 and 9: the experience takes the last place and the 1 gives way.
 */
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Tests.Quests;

public sealed class QuestPanelRewardTests
{
    /// <summary>There is room for three.</summary>
    [Fact]
    public void A_panel_that_cannot_show_all_rewards_never_leaves_out_the_experience()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        var quest = game.Quests.GetStoryQuestModel(QuestGame.Pines)!;
        quest.QuestInfo.Rewards.Add(new(ExchangeType.Score, ScoreType.Experience, 9));
        Assert.Equal([10, 3, 1, 9], quest.QuestInfo.Rewards.Select(reward => reward.Value));
        game.List.ShowDetails(quest);
        game.Seconds(1);
        Assert.Equal(["10", "3", "9"], game.List.Details.Panel.Parts.RewardsArea.RewardItems
            .Where(reward => reward.Root.Object.ActiveInHierarchy).Select(reward => reward.Text.Text));
        Assert.StartsWith("Experience", game.TextAtMouse(game.List.Details.Panel.Parts.RewardsArea.RewardItems[^1].Icon),
            StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }
}
