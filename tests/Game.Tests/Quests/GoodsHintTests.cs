using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

public sealed class GoodsHintTests
{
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
