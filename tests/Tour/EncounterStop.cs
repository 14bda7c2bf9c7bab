using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The limping fox, from the first look to his thanks, and a crab who gets her lunch.</summary>
public sealed class EncounterStop : ITourStop
{
    public int Order => 520;

    public void Visit(Album album)
    {
        HelpFox(album);
        FeedCrab(album);
    }

    private static void FeedCrab(Album album)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Level, options.WantsGemOffers) =
                (Album.Size, "Base", 22, true));
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 300);
        var crab = game.Reveal("Encounter_HungryCrab_1_1");
        game.Seconds(2);
        var encounters = game.Get<IEncounterManager>();
        game.Get<PopupManager>().Show(
            new EncounterPopupData(crab, encounters.GetEncounterInfo("HungryCrab"), encounters.GetOrCreateEncounterModel(crab.Definition)));
        game.Seconds(2);
        album.Add(game, "encounter-info");
        game.Press(Key.Escape);
        game.Seconds(1);
        while (!encounters.IsEncounterCompleted(crab.Definition))
        {
            game.Tap("EnergySpendButton");
            game.Seconds(0.2f);
            game.Tap("EnergySpendButton"); // she chooses at once
            game.Seconds(0.2f);
        }

        album.Add(game, "crab-eats");
        game.Seconds(5); // she is glad for a moment before she gives thanks
        album.Add(game, "crab-full");
        game.Tap("ClaimButton");
        game.Seconds(0.5f);
        album.Add(game, "crab-gone");
    }

    private static void HelpFox(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "TreasureIsland"));
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, 2, 2);
        var fox = game.Reveal("Encounter_Fox_2_1");
        game.Seconds(5);
        game.Get<ICameraController>().SetPositionAndZoom(fox.Definition.Rect.Position, 0.3f);
        game.Seconds(20);
        album.Add(game, "fox");
        var encounters = game.Get<IEncounterManager>();
        game.Get<PopupManager>()
            .Show(new EncounterPopupData(fox, encounters.GetEncounterInfo("Fox"), encounters.GetOrCreateEncounterModel(fox.Definition)));
        game.Seconds(2);
        album.Add(game, "encounter");
        Scenes.All<PrizeItem>().Single(item => item.Data.IsFavourite).Button.OnSubmit();
        game.Tap("EnergySpendButton");
        game.Seconds(1);
        album.Add(game, "encounter-choice");
        game.Seconds(1.5f);
        album.Add(game, "encounter-outcome");
        game.Seconds(2);
        while (!encounters.IsEncounterCompleted(fox.Definition))
        {
            game.Tap(game.Count(ExchangeType.PowerUp, 2) > 0 ? "PotionButton" : "EnergySpendButton");
            game.Seconds(5);
        }

        album.Add(game, "encounter-thanks");
        game.Tap("ClaimButton");
        game.Seconds(2);
        album.Add(game, "encounter-gone");
    }
}
