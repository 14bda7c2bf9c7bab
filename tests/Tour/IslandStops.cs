/*
 * Three stops that look at life on the islands: people's pastimes, things revealed on the map, and
 * what answers a tap or a closer look. They share no state, and each starts its own games. The
 * common pattern is to reveal or find something, move the camera to it, let the view settle and
 * then take the picture. Reveal is also what hands back the map item whose position the camera
 * needs.
 */
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>What people do when nobody needs them.</summary>
public sealed class PastimeStop : ITourStop
{
    public int Order => 540;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        var people = game.Get<ICharacterManager>();
        // Tobo comes twice with different pastimes, which is why both name and pastime go into the
        // picture's name.
        foreach (var (name, pastime) in new[] { ("Maren", "Sit"), ("Arlen", "Stretch"), ("Tobo", "Look"), ("Tobo", "Sit") })
        {
            var person = people.GetCharacterController(name)!;
            game.Get<ICameraController>().MoveAndNormalizedZoom(person.GetModel().CellPosition, 0.1f, 0, null);
            // The person must stand still first, or walking could override the pastime's
            // animation.
            game.RunUntil(() => !person.MoveController.IsMoving());
            game.Get<CharacterAnimationManager>().PlayCustomStartAnimation(person, pastime, null);
            game.Seconds(1);
            album.Add(game, $"pastime-{name}-{pastime}");
        }
    }
}

/// <summary>An island as somebody finds it who comes with everything that is needed.</summary>
public sealed class LivingIslandsStop : ITourStop
{
    public int Order => 550;

    public void Visit(Album album)
    {
        // An island with two things is listed twice and gets a fresh game for each, so one reveal
        // cannot change the other picture.
        foreach (var (island, thing) in new[]
        {
            ("GardensOfGold", "SelectableRewardItem_GiftBasket_3_1"), ("BramsDen", "TimerMapItem_TideChest_4_1"),
            ("BramsDen", "MultipleItems_Barricade_4_1"), ("GlimmerLake", "RemoteAltered_LakeIce_5_1"),
        })
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, island));
            game.TapTitleAway();
            if (island == "GardensOfGold") game.Reveal("RemoteAltered_DryHedge_3_1", thing); // the way leads through it
            game.Reveal(thing);
            game.Seconds(5);
            // Reveal is called a second time for the item it returns, whose rectangle gives the
            // camera its cell.
            game.Get<ICameraController>().MoveAndNormalizedZoom(game.Reveal(thing).Definition.Rect.Position, 0.5f, 0.2f, null);
            game.Seconds(1);
            album.Add(game, thing);
        }
    }
}

/// <summary>What comes of a closer look.</summary>
public sealed class CuriousStop : ITourStop
{
    private const string Basket = "SelectableRewardItem_GiftBasket_3_1";

    public int Order => 560;

    public void Visit(Album album)
    {
        using (var game = Start("GardensOfGold"))
        {
            // The hedge goes first, since the way to the basket leads through it. The basket is
            // revealed again below to get its position.
            game.Reveal("RemoteAltered_DryHedge_3_1", Basket);
            LookAt(game, game.Reveal(Basket).Definition.Rect.Position);
            game.Tap(Basket);
            game.Seconds(1);
            album.Add(game, "pick-one");
        }

        using (var game = Start("BramsDen"))
        {
            var spider = game.Get<WildLifeManager>().Animals[0];
            game.Reveal("MultipleItems_Barricade_4_1");
            // The ground lies along X and Z, so those two make the cell and the height is left
            // out. The cast drops the fraction: (12.7, 30.2) becomes (12, 30).
            LookAt(game, new((int)spider.Transform.Position.X, (int)spider.Transform.Position.Z));
            album.Add(game, "spider");
        }

        using (var game = Start("GlimmerLake"))
        {
            var shadow = game.Get<WildLifeManager>().Animals[0];
            // The shadow fades in and out, so the picture waits until it is nearly opaque. Its
            // position is read only afterwards, and LookAt is not used because its five seconds of
            // waiting would let the animal swim on.
            game.RunUntil(() => shadow.WildlifeAI.Body.Tint.A > 0.9f);
            game.Get<ICameraController>()
                .MoveAndNormalizedZoom(new Vector2I((int)shadow.Transform.Position.X, (int)shadow.Transform.Position.Z), 0.2f, 0.1f, null);
            game.Seconds(0.5f);
            album.Add(game, "lake-shadow");
        }

        using (var game = Start("Base"))
        {
            var remote = game.Get<FirebaseRemoteConfigWrapper>();
            // The simulated value and mode are switched on and the energy emptied before the rock
            // is tried, because the offer depends on them at that moment.
            remote.SetSimulationValue("energy_fill_offer_enabled", true);
            remote.SetSimulationMode(true);
            game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
            // Asking for int.MaxValue items avoids a small random choice that might hold no rock.
            game.Get<BasicMapItemInteractionHandler>().ShowRandomInteractionUIs(
                game.Get<ClearableItems>().GetRandomInteractableItems(int.MaxValue)
                    .First(item => item.Definition.ItemType == MapItemType.Rock));
            game.Seconds(2.5f);
            album.Add(game, "energy-offer");
            game.Loop.Finger.Tap(new(700, 150));
            game.Seconds(0.7f);
            album.Add(game, "dolphin");
            LookAt(game, new(113, 73));
            album.Add(game, "giraffe");
        }
    }

    /// <summary>
    /// The caller owns the game that comes back and must dispose of it, as the using blocks above
    /// do.
    /// </summary>
    private static TestGame Start(string island)
    {
        var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, island));
        game.TapTitleAway();
        return game;
    }

    /// <summary>
    /// The cell is worked out by the caller before the five seconds pass, so this suits things that
    /// stay near their place.
    /// </summary>
    private static void LookAt(TestGame game, Vector2I cell)
    {
        game.Seconds(5);
        game.Get<ICameraController>().MoveAndNormalizedZoom(cell, 0.2f, 0.1f, null);
        game.Seconds(1);
    }
}
