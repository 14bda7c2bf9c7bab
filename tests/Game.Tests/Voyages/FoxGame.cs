/*
 * Prepares the game that the encounter tests share and offers short ways to read and set its
 * state. Meet starts it on the fox's island, reveals him and opens his window; MeetAgain replaces
 * that window with a new one for the same encounter. Change has to act on the content before the
 * game starts, so it is handed to Meet and not called later.
 */
using System.Text.RegularExpressions;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>A fox with a thorn in his paw.</summary>
internal static class FoxGame
{
    public const string Fox = "Encounter_Fox_2_1";
    public const string Explained = "IsEncounterEverPlayed";

    /// <summary>Nobody is helped at once, as on the islands that come and go.</summary>
    public static void Change(TestContent content, Func<string, string> change)
    {
        const string Table = "Encounters";
        var text = File.ReadAllText(Path.Combine(content.Folder, "collections", Table + ".json"));
        // Every amount becomes 4 first, for example 12 turns into 4, and only then does the
        // caller's change see the text. It can therefore still overwrite these amounts.
        content.Add("collections", new() { [Table] = change(Regex.Replace(text, @"(?<=""ActionAmount"":)\d+", "4")) });
    }

    public static TestGame Meet(out MapItem fox) => Meet(out fox, content => Change(content, text => text));

    public static TestGame Meet(out MapItem fox, Action<TestContent>? content)
    {
        var game = TestGame.Start(options => (options.Island, options.Content) = ("TreasureIsland", content));
        // Must be set before the window opens, or the explanation would lie over it in every test.
        Preferences.Set(Explained, 1);
        fox = game.Reveal(Fox);
        game.Seconds(5);
        // Revealing the fox may have opened something by itself. It is closed so that the window
        // shown next is the only one.
        game.Get<PopupManager>().HideActivePopups();
        game.Get<PopupManager>()
            .Show(new EncounterPopupData(fox, Info(game), game.Get<IEncounterManager>().GetOrCreateEncounterModel(fox.Definition)));
        game.Seconds(2);
        return game;
    }

    /// <summary>After the last window has closed.</summary>
    public static EncounterPopup MeetAgain(TestGame game, MapItem fox)
    {
        var popups = game.Get<PopupManager>();
        popups.HideActivePopups();
        game.Seconds(1);
        popups.Show(new EncounterPopupData(fox, Info(game), game.Get<IEncounterManager>().GetOrCreateEncounterModel(fox.Definition)));
        game.Seconds(1);
        return popups.GetActivePopup<EncounterPopup>()!;
    }

    public static void Heal(TestGame game, MapItem fox)
    {
        // Potions are set rather than added, so 20 are there whatever the test had before. The
        // first tap may only explain them, and the loop simply taps again.
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.EncounterPotion, 20);
        while (!game.Get<IEncounterManager>().IsEncounterCompleted(fox.Definition))
        {
            game.Tap("PotionButton");
            // Waits for the turn to end only if another must follow. After the last one it returns
            // at once, so callers can test the moment of completion.
            if (!game.Get<IEncounterManager>().IsEncounterCompleted(fox.Definition)) game.Seconds(3);
        }
    }

    public static EncounterInfo Info(TestGame game) => game.Get<IEncounterManager>().GetEncounterInfo("Fox");

    public static int Health(TestGame game, MapItem fox) =>
        game.Get<IEncounterManager>().GetOrCreateEncounterModel(fox.Definition).CurrentHP;

    public static int Energy(TestGame game) => game.Count(ExchangeType.Score, ScoreType.Energy);

    public static void SetEnergy(TestGame game, int energy) =>
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, energy);
}
