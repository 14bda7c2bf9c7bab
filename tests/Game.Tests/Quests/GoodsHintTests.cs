using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

public sealed class GoodsHintTests
{
    /// <summary>The coop's window shows the mill, too, and takes the view back when it closes.</summary>
    [Fact]
    public void Whoever_looks_for_feed_in_the_coop_sees_the_mill()
    {
        const int feed = 160;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2020);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, feed, 0);
        var (coop, mill) = (Find(MapItemType.AnimalBuilding, "Poultry"), Find(MapItemType.ProductionBuilding, "Watermill"));
        game.Get<ICameraController>().SetPositionAndZoom(coop.Definition.Rect.Position + new Vector2I(2, 2), 0);
        game.Seconds(1);
        Assert.False(IsSeen());
        game.Tap(coop.Definition.Id!);
        game.Seconds(2);
        game.Tap("FindButton");
        game.Seconds(3);
        Assert.True(IsSeen());

        bool IsSeen() => game.Get<GoalView>().IsInSight(mill.GetRectCenterWorldPosition());
        MapItem Find(MapItemType type, string subType) => game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.GetTypeTuple() == new MapItemTypeTuple(type, subType));
    }

    /// <summary>Of all that lies about, grows, or is made: the player is led there, or to the quest that opens it.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(2020)]
    [InlineData(2047)]
    public void Whoever_looks_for_goods_is_led_to_where_they_come_from(int quest)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var (popups, bubbles, lost) = (game.Get<PopupManager>(), game.Get<IBasicMapItemInteractionHandler>(), new List<int>());
        foreach (var goods in game.Get<ResourceItemManager>().GetAllResourceItemInfos().Where(info =>
            info.Category is ResourceItemCategory.Raw or ResourceItemCategory.Farm or ResourceItemCategory.Crafted).Select(info => info.Type))
        {
            game.Get<IGuideManager>().ResetGuide();
            bubbles.ClearAll();
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, goods, 0);
            game.Get<ITaskHintHelper>().ShowResourceItem(goods);
            for (var i = 0; i < 20 && !IsLed(); i++) game.Seconds(0.1f);
            if (!IsLed()) lost.Add(goods);
            popups.ClearQueue();
            if (!popups.IsAnyPopupOpen()) continue;
            popups.HideActivePopups();
            game.RunUntil(() => !popups.IsAnyPopupOpen());
        }

        Assert.Empty(lost);
        Assert.Empty(game.Errors);

        bool IsLed() => game.Get<GuidePictures>().IsAnyShown || bubbles.GetFocusedInteractionUI() != null || popups.IsAnyPopupOpen();
    }
}
