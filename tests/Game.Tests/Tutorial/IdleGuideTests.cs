using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Quests;
using BrindleCove.Game.Tutorial.Idle;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class IdleGuideTests
{
    [Fact]
    public void Somebody_who_rests_before_a_bed_is_shown_by_one_hand_what_to_drag_until_they_touch_the_screen()
    {
        using var farm = new FarmGame();
        var game = farm.Whole;
        farm.Open(0);
        game.Seconds(3);
        game.Get<SignalBus>().Fire(new LevelChangedSignal(20, 21)); // growing doesn't make anybody blind
        game.Loop.Sleep(3600); // the lid of their laptop was shut
        game.Seconds(5);
        Assert.DoesNotContain(Scenes.All<TutorialHandController>(), hand => hand.IsShown); // they may be thinking
        game.Seconds(40);
        var shown = Assert.Single(Scenes.All<TutorialHandController>(), hand => hand.IsShown);
        var basket = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.CollectArea;
        Assert.Equal((1, true), (shown.Sight.Alpha, shown.IsAt(basket.Transform)));
        game.Loop.Finger.Tap(new(5, 5));
        game.Seconds(1);
        Assert.DoesNotContain(Scenes.All<TutorialHandController>(), hand => hand.IsShown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Somebody_new_to_quests_is_shown_the_first_one_until_an_arrow_leads_them()
    {
        using var game = new QuestGame(level: 10);
        var hand = Contexts.Of("Main").Resolve<TutorialHandController>(IdleGuideManager.Hand);
        game.Seconds(8);
        Assert.False(hand.IsShown); // the island still shows its name
        game.Loop.Finger.Tap(new(5, 5));
        game.Seconds(10);
        Assert.False(hand.IsShown); // an arrow stands over the first pine
        game.Get<IGuideManager>().ResetGuide();
        game.List.HideDetails(); // that has come by itself
        game.Seconds(45);
        Assert.True(hand.IsShown);
        game.Get<IGuideManager>().AddMapItemGuide(game.RuinOnMap);
        game.Seconds(2);
        Assert.False(hand.IsShown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_followed_many_quests_is_shown_none()
    {
        using var game = new QuestGame(level: 23);
        game.TapTitleAway();
        game.Seconds(10);
        Assert.False(Contexts.Of("Main").Resolve<TutorialHandController>(IdleGuideManager.Hand).IsShown);
    }
}
