using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

public sealed class MineTests
{
    /// <summary>A new version asks for a higher level, or the player has never had it yet. They see it at each start.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_mine_is_noted_as_closed_once_and_only_if_something_waited_there(bool isUsed)
    {
        using var trade = new TradeGame(content =>
            content.ChangeTable("MineBuildings", table => table["MineBuildings"]![0]!["UnlockLevel"] = 999));
        var (mine, mines) = (trade.Whole.ItemOf(MapItemType.MineBuilding).Definition, trade.Get<IMineManager>());
        var finds = mines.GetMineModel(mine)!.WaitingClaimsRewards;
        if (isUsed) finds.Add(new(0, [new(ExchangeType.ResourceItem, TradeGame.Wheat, 2)]));
        var log = RecordingLogger.Add(isMain: false);
        for (var start = 0; start < 2; start++) mines.CheckInitial(mine);
        Assert.Empty(finds);
        Assert.Equal(isUsed ? 1 : 0,
            log.Records.Count(record => record.Kind == LogTypes.Action && record.Id == LogConstants.BUILDING_LVL_CHANGE_PAYOUT));
    }
}
