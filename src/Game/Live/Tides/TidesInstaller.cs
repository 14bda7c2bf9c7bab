/*
 * Puts the tides into the game: it registers the templates of their window, builds their dock
 * button and binds their services. The button carries a card for news, whose parts are handed to
 * PeriodicQuestAreaNotificationItem to fill. The look of the week's token is bound here too and
 * gets its sprite name from PeriodicQuestManager.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Tides.Popup;

namespace BrindleCove.Game.Live.Tides;

public sealed class TidesInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => PeriodicQuestTemplates.Register();

    public override void AddToHud(SceneBuilder b, HudController hud)
    {
        var area = b.DockButton<PeriodicQuestArea>(hud, HudAreaType.PeriodicQuest, "calendar", 10, ScoreType.PeriodicQuestEventToken);
        area.NameKey = "tide.title";
        var news = area.NotificationItem = b.Group(area.Dock.Bell, "News").Sized(0, 0)
            .CenteredAt(Align.MiddleCenter, -70, 0).Object.Add<PeriodicQuestAreaNotificationItem>();
        news.Dock = area.Dock;
        var card = b.Card(news, 480, 76, 0.7f);
        // With the pivot on its right edge, the card's 480 units reach to the left, away from the
        // bell.
        card.RectTransform.Pivot = new(1, 0.5f);
        card.TakesTouches = false;
        (news.Content, news.CanvasGroup) = (card.Object, card.Object.Add<CanvasGroup>());
        // Badge and check share one place. Centred on 38, they end at 58 and 61, so the text can
        // begin at 68.
        news.NewBadge = b.Picture(card, Pictures.Ui("badge"), 40).CenteredAt(Align.MiddleLeft, 38, 1).Object;
        b.Label(news.NewBadge.Transform, TextStyle.On(Ink.OnCounter, 26), "!", 40, 40).At(Align.MiddleCenter, 0, 1);
        news.CompletedIcon = b.Icon(card, "check", 46).CenteredAt(Align.MiddleLeft, 38, 1).Object;
        news.TaskDescription = b.Label(card, TextStyle.Heading.Sized(25).Aligned(Align.MiddleLeft).OneLine, "", 330, 40)
            .At(Align.MiddleLeft, 68, 1);
        news.TaskDescription.FitFontSize = (15, 27);
        var reward = b.CountedGift(card, 54);
        reward.Root.CenteredAt(Align.MiddleRight, -44, 2);
        (news.RewardIcon, news.RewardAmount) = (reward.Icon, reward.Text);
    }

    public override void InstallBindings()
    {
        BindService<PeriodicQuestDataManager>();
        BindService<PeriodicQuestManager>();
        // Single, because it holds the current week, day and progress: with a second one, changes
        // made in one would be missing from the other.
        Container.BindSelf<TideBook>().AsObject().Single();
        Container.BindSelfAndInterfaces<PeriodicQuestHandler>().AsObject().Single();
        Container.BindSelfAndInterfaces<TideTokenLook>().AsObject().Single();
    }
}

/// <summary>The token of the week, if it has any, looks as the week says.</summary>
public sealed class TideTokenLook : IExchangeLook
{
    [Inject] private readonly PeriodicQuestManager _periodicQuestManager = null!;

    public int Type => ExchangeType.Score;
    public int? SubType => ScoreType.PeriodicQuestEventToken;
    /// <summary>
    /// The subtype needs no look, as SubType names the only one served.
    /// </summary>
    public string GetSpriteName(int subType) => _periodicQuestManager.GetCurrentEventTokenName();
}
