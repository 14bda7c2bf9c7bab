using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>A counter that explains itself, settings and questions.</summary>
public sealed class SettingsStop : ITourStop
{
    public int Order => 310;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.WantsGemOffers) = (Album.Size, "Base", true));
        game.TapTitleAway();
        game.TapIn("ExperienceArea", "Touch");
        game.Seconds(0.6f);
        album.Add(game, "experience");
        game.TapIn("SettingsArea", "round");
        game.Seconds(1);
        album.Add(game, "settings");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<PopupManager>().Show(new ConfirmationPopupData(
            "ui.popup.confirmation.quit.title", "ui.popup.confirmation.quit.definition", null, "ui.popup.confirmation.quit.button.accept",
            null,
            "ui.popup.confirmation.quit.button.cancel", null, isReversedColor: true));
        game.Seconds(1);
        album.Add(game, "confirmation");
    }
}

/// <summary>The storage: tabs, selling, more room.</summary>
public sealed class StorageStop : ITourStop
{
    public int Order => 320;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        var catalogue = game.Get<ResourceItemManager>().GetAllResourceItemInfos();
        foreach (var info in catalogue.Take(24))
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, info.Type, 3 + (info.Type % 7));
        game.TapTitleAway();
        game.Seconds(4);
        album.Add(game, "storage-nearly-full");
        game.Get<InventoryArea>().OpenStorage();
        game.Seconds(1);
        album.Add(game, "storage");
        if (game.IsShown("Goods_80"))
        {
            game.Tap("Goods_80");
            game.Seconds(0.6f);
            album.Add(game, "selling");
            game.Tap("SellButton");
            game.Seconds(0.8f);
            album.Add(game, "sold");
        }

        game.Seconds(2);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Special));
        game.Seconds(1);
        game.Tap("Goods_1300");
        game.Seconds(0.6f);
        album.Add(game, "goods-use");
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new InventoryUpgradePopupData
        {
            RequiredItems = game.Get<Game.Economy.Storage.InventoryUpgradeController>().GetUpgradeRequirements(),
        });
        game.Seconds(1);
        album.Add(game, "more-room");
        game.Press(Key.Enter);
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup"));
        game.Seconds(2);
        album.Add(game, "built");
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new InventoryUpgradedRewardData(112));
        game.Seconds(2);
        album.Add(game, "storage-grown");
    }
}

/// <summary>A new level and a gift, and how they reach their counters.</summary>
public sealed class RewardStop : ITourStop
{
    public int Order => 330;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.Level) = (Album.Size, "Base", 17));
        game.TapTitleAway();
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, 970), 0);
        game.RunUntil(() => game.IsShown("LevelUpPopup"));
        game.Seconds(1);
        album.Add(game, "level-up");
        game.Seconds(6);
        album.Add(game, "rewards-fly");
        game.RunUntil(() => !game.IsShown("LevelUpPopup"));

        game.Reveal("AnimalBuilding_Poultry_1_1");
        var level = Enumerable.Range(2, 17).MaxBy(level => game.Get<LevelOpenings>().Find(level, _ => { }).Count);
        game.Get<PopupManager>().Queue(new LevelUpPopupData(level - 1, level, []));
        game.Seconds(7);
        album.Add(game, "level-opens");
        game.RunUntil(() => !game.IsShown("LevelUpPopup"));
        game.Get<PopupManager>().Show(new LevelNewsPopupData(level));
        game.Seconds(1);
        album.Add(game, "level-news");
        game.Press(Key.Escape);
        game.Seconds(2);

        List<ExchangeData> rewards =
        [
            new(ExchangeType.Score, ScoreType.Coin, 120), new(ExchangeType.Score, ScoreType.Gem, 3),
            new(ExchangeType.Score, ScoreType.Energy, 15),
            new(ExchangeType.ResourceItem, 80, 6), new(ExchangeType.Avatar, 542, 1),
        ];
        game.Get<PopupManager>().Queue(new RewardPopupData
        {
            TranslationKey = "ui.popup.reward.title",
            Promises = game.Get<ExchangeManagerWrapper>().HandleConditionalExchange(rewards, 1),
        });
        game.Seconds(1);
        album.Add(game, "reward");
        game.Press(Key.Enter);
        game.Seconds(4);

        game.Get<PopupManager>().Queue(new RewardPopupData
        {
            TranslationKey = "ui.popup.reward.title",
            Promises = PromisedReward.Kept(
                game.Get<ResourceItemManager>().GetAllResourceItemInfos().Take(12)
                    .Select(info => new ExchangeData(ExchangeType.ResourceItem, info.Type, 2))),
        });
        game.Seconds(1);
        album.Add(game, "many-rewards");
    }
}
