/*
 * Photographs the guides that lead a player on, in two separate games. On Base a hint towards the
 * merchant's building is followed through two stages. On GardensOfGold come the guide home, the
 * question before sailing and the two side quest popups, each cleared away before the next is
 * opened.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The way through the fog to the market, and the wishes of an island.</summary>
public sealed class GuideStop : ITourStop
{
    public int Order => 710;

    public void Visit(Album album)
    {
        using (var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base")))
        {
            game.TapTitleAway();
            game.Seconds(3);
            // One call yields both pictures: the goal after one second, the first step after about
            // four.
            game.Get<ITaskHintHelper>().ShowMapItem(MapItemType.MerchantBuilding, null);
            game.Seconds(1);
            album.Add(game, "guide-to-the-goal");
            game.Seconds(3);
            album.Add(game, "guide-to-the-first-step");
        }

        using (var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "GardensOfGold")))
        {
            game.TapTitleAway();
            game.Seconds(3);
            album.Add(game, "side-quests-button");
            game.Get<IGuideManager>().AddExpeditionGuide("Base", indicateExpeditionArea: false);
            game.Seconds(1);
            album.Add(game, "guide-home");
            // Submits the button directly instead of tapping it on the screen.
            game.Get<HomeArea>().Button.OnSubmit();
            game.Seconds(1);
            album.Add(game, "question-before-sailing-home");
            // Both the sign and the guide are cleared, or they could lie over the popup shown
            // next.
            game.Get<HomeArea>().Sign.Close();
            game.Get<IGuideManager>().ResetGuide();
            game.Get<PopupManager>().Show(new MapSideQuestsPopupData(game.Get<IMapSideQuestManager>().GetCurrentMapSideQuestsModel()!));
            game.Seconds(2);
            album.Add(game, "side-quests");
            game.Get<PopupManager>().HideActivePopups();
            game.Seconds(1);
            // The popup gets its island name and its two lines from here and an empty action, so
            // it does not depend on which side quests are really open.
            game.Get<PopupManager>().Show(new MapSideQuestsRemainsPopupData(
                "Tumbledown Isle", () => ["Clear 20 stones", "Feed the goat"], () => { }, isThere: true));
            game.Seconds(1);
            album.Add(game, "side-quests-remain");
        }
    }
}
