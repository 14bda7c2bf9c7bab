/*
 * Plays whole islands and checks how their animals look, move, pay and answer a tap. Each test
 * starts a game of its own, with TestGame.Start where seed, fog or content must differ and with
 * LivingIsland.Start otherwise, and then takes its animal from WildLifeManager or from the scene.
 * Time passes only as the test asks for it, by frames, by seconds or until something holds, so
 * each wait belongs to the check after it. For a tap the camera is moved first and given two
 * frames, and only then is the place on the map turned into pixels.
 */
using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.RemoteItems;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Game.Map.Wildlife.Animals;

namespace BrindleCove.Game.Tests.Map;

public sealed class WildlifeTests
{
    /// <summary>With this seed a butterfly sets off while its wings are half closed, again and again.</summary>
    [Fact]
    public void A_butterfly_keeps_its_wings_however_often_it_turns()
    {
        using var game = TestGame.Start(options => (options.Island, options.Seed) = ("TreasureIsland", 2));
        game.TapTitleAway();
        // Ten minutes give the butterfly time for many turns, so that a small error made at each
        // of them could add up.
        game.Seconds(600);
        var wings = Scenes.First<ButterflyAI>()!.Body.Transform;
        var widest = 0f;
        // The wings open and close, so one frame proves nothing. The largest width in 200 single
        // frames stands for wings fully open, and the absolute value lets a mirrored scale of -1
        // count as 1.
        for (var i = 0; i < 200; i++)
        {
            game.Frames(1);
            widest = MathF.Max(widest, MathF.Abs(wings.LocalScale.X));
        }

        // The widest must lie between 0.95 and 1.05. Wings that took a half closed width for their
        // full one would stay below that.
        Assert.Equal(1, widest, 0.05f);
    }

    [Fact]
    public void The_healed_seal_stays_for_tea()
    {
        using var game = LivingIsland.Start("BramsDen");
        var seal = game.Reveal("Encounter_Seal_4_1");
        var encounters = game.Get<IEncounterManager>();
        var (info, model) = (encounters.GetEncounterInfo("Seal"), encounters.GetOrCreateEncounterModel(seal.Definition));
        // The same action is applied until the encounter is complete. The loop has no other end,
        // so each action has to bring the seal further.
        while (!encounters.IsEncounterCompleted(model, info))
            encounters.ApplyPlayerAction(info.EnergyBasedPlayerActionPool.EnergyBasedPlayerActionDetails[0], model, info, seal);
        encounters.FinalizeEncounterCompletion(seal, isRemoved: true, isApplicationQuitting: false);
        // The tea must be there before the game is closed. Only then does the second check show
        // that it outlasts the pause.
        game.RunUntil(HasTea);
        game.CloseFor(60);
        Assert.True(HasTea());
        Assert.Empty(game.Errors);

        // Asks the game for the manager at each call, so the same question can be put before and
        // after closing.
        bool HasTea() => game.Get<IRemoteMapItemsManager>().IsAlteredMapItemCompleted("BramsDen", "RemoteAltered_SealTea_4_1");
    }

    [Fact]
    public void The_spider_pays_once()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) = ("BramsDen", content => content.LiftFog("BramsDen")));
        game.TapTitleAway();
        // Single also demands that this spider is the only animal here, which gives the empty list
        // at the end its meaning.
        var spider = game.Get<WildLifeManager>().Animals.Single();
        // The gems are counted before the first tap, as the reward is checked by the difference.
        var (gems, camera) = (game.Count(ExchangeType.Score, ScoreType.Gem), game.Get<ICameraController>());
        camera.SetPositionAndZoom(new((int)spider.Transform.Position.X, (int)spider.Transform.Position.Z), 0);
        game.Frames(2);
        // Three taps where one is enough: a spider that paid for each would give 3 gems instead of
        // 1. The place is worked out anew each time, in case the spider has moved.
        for (var i = 0; i < 3; i++)
        {
            var place = camera.GetCamera().WorldToScreen(spider.WildlifeAI.Body.Bounds.Center);
            game.Loop.Finger.Tap(new(place.X, place.Y));
        }

        game.Seconds(4);
        Assert.Equal(gems + 1, game.Count(ExchangeType.Score, ScoreType.Gem));
        // After the pause the spider must not be back, or it could be tapped for another gem.
        game.CloseFor(60);
        Assert.Empty(game.Get<WildLifeManager>().Animals);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_swims_below_the_ice_is_not_seen_before_it_moves()
    {
        using var game = LivingIsland.Start("GlimmerLake");
        var shadow = WildLifeTemplates.Find("DragonShadow")!.Create();
        // The test makes a second shadow itself, to watch it from its very first moment. It
        // borrows the info of the animal that already lives here, which must be the only one in
        // the list at this point.
        shadow.Init(game.Get<WildLifeManager>().Animals.Single().GetWildLifeInfo(), game.Get<IMapInteractionManager>(), null);
        // After 1.5 seconds the shadow must still be fully transparent, and after 5.5 seconds in
        // all it must have begun to show.
        game.Seconds(1.5f);
        Assert.Equal(0, shadow.WildlifeAI.Body.Tint.A);
        game.Seconds(4);
        Assert.True(shadow.WildlifeAI.Body.Tint.A > 0);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_swims_below_the_ice_keeps_off_the_land_from_head_to_tail()
    {
        using var game = LivingIsland.Start("GlimmerLake");
        var (shadow, ground) =
            (game.Get<WildLifeManager>().Animals.Single(), game.Get<MapLoadManager>().GetActiveMap()!.GroundCollidersController);
        var body = shadow.WildlifeAI.Body;
        // Half the width of the picture in world units, split over two axes. A step of (r, 0, -r)
        // is r times the root of 2 long, so a body 4 units wide has a half of 2 and a reach of
        // about 1.41 on each axis.
        var reach = body.Sprite!.Size.X * body.Transform.LocalScale.X / Sprite.WorldPixelsPerUnit / 2 / MathF.Sqrt(2); // across the screen
        var ashore = new List<Vector3>();
        // Looks twice a second for 80 seconds, at one end, the middle and the other end. Places on
        // land are collected rather than failing at once, so a failure lists them.
        for (var i = 0; i < 160; i++)
        {
            game.Seconds(0.5f);
            foreach (var end in new[] { -reach, 0, reach })
            {
                var place = shadow.Transform.Position + new Vector3(end, 0, -end);
                if (!ground.IsWater(new((int)place.X, (int)place.Z))) ashore.Add(place);
            }
        }

        Assert.Empty(ashore);
    }

    [Fact]
    public void No_animal_comes_along_on_a_journey()
    {
        using var game = LivingIsland.Start("GardensOfGold");
        // Without animals here at the start, the journey would have nobody to leave behind and the
        // test would prove nothing.
        Assert.NotEmpty(Scenes.All<WildLifeItem>());
        game.SailTo("Base");
        game.Seconds(1);
        // Assert.All also passes on an empty list, so there must be animals on the new island
        // before their home is checked.
        Assert.NotEmpty(Scenes.All<WildLifeItem>());
        Assert.All(Scenes.All<WildLifeItem>(), animal => Assert.Equal("Base", animal.GetWildLifeInfo().MapIndex));
        Assert.Empty(game.Errors);
    }

    /// <summary>Nothing of it can be used.</summary>
    [Theory]
    [InlineData("Base", "Giraffe")]
    [InlineData("GlimmerLake", "DragonShadow")]
    public void Large_animals_answer_a_click(string island, string animal)
    {
        using var game = LivingIsland.Start(island);
        var camera = game.Get<ICameraController>();
        var body = game.Get<WildLifeManager>().Animals.Single(one => one.GetWildLifeInfo().AnimalName == animal);
        // The animal may still be fading in. The tap waits until it is nearly opaque.
        game.RunUntil(() => body.WildlifeAI.Body.Tint.A > 0.9f);
        camera.SetPositionAndZoom(new((int)body.Transform.Position.X, (int)body.Transform.Position.Z), 0.3f);
        game.Frames(2);
        var seen = body.Object.GetBelow<SpriteRenderer>()!;
        var place = camera.GetCamera().WorldToScreen(seen.Bounds.Center);
        game.Loop.Finger.Tap(new(place.X, place.Y));
        game.Seconds(0.3f);
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_dolphin_comes_to_whoever_taps_the_open_sea_now_and_then()
    {
        // Filled while the game starts, when the content callback reads the table. The callback
        // changes nothing in it, so the test knows the very areas the game uses.
        List<RectI> areas = [];
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Content = content =>
            {
                content.LiftFog("Base");
                content.ChangeTable("WildLifeInfos", table =>
                    areas = table["WaterSpawnAreas"].Deserialize<List<RectI>>(ContentFormat.Options)!);
            };
        });
        game.TapTitleAway();
        // The one dolphin is kept for all rounds. Its body is switched on and off, so it can be
        // asked for its place even while it is hidden.
        var dolphin = Scenes.First<DolphinAI>()!;
        foreach (var area in areas)
        {
            Tap(area.Center);
            Assert.True(dolphin.Body.Object.ActiveInHierarchy);
            var place = dolphin.Transform.Position;
            Assert.True(area.Contains(new((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z))), $"{place} is outside {area}");

            // While the dolphin is there, a tap one cell further on each axis must not move it.
            Tap(area.Center + Vector2.One);
            Assert.Equal(place, dolphin.Transform.Position);
            // After 16 seconds its visit is over. A tap on a tree is no tap on the sea, so it
            // stays hidden and its place stays the same.
            game.Seconds(16);
            Tap(game.ItemOf(MapItemType.Tree).Definition.Rect.Center);
            Assert.Equal((place, false), (dolphin.Transform.Position, dolphin.Body.Object.ActiveInHierarchy));
        }

        // Guards the loop above, which would pass without a single tap if no areas had been read.
        Assert.Equal(3, areas.Count);
        Assert.Empty(game.Errors);

        void Tap(Vector2 cell)
        {
            var camera = game.Get<ICameraController>();
            camera.SetPositionAndZoom(new Vector2I((int)cell.X, (int)cell.Y), 0.3f);
            game.Frames(2);
            game.Loop.Finger.Tap(camera.GetCamera().WorldToScreen(new(cell.X, 0, cell.Y)));
            game.Seconds(0.3f);
        }
    }

    [Fact]
    public void Whoever_spends_the_day_behind_the_last_fog_is_seen_when_it_lifts_and_answers()
    {
        using var game = LivingIsland.Start("Base");
        game.Seconds(1);
        var guests = game.Get<WildLifeManager>().Animals.Where(animal => animal.WildlifeAI is OutingAI).ToList();
        // Needed because the checks on all guests would pass if there were none.
        Assert.NotEmpty(guests);
        Assert.All(guests, guest => Assert.Equal(0, guest.WildlifeAI.Body.Tint.A));

        game.Get<ICloudManager>().LiftForGood(0.1f, () => { });
        game.Seconds(1);
        Assert.All(guests, guest => Assert.Equal(1, guest.WildlifeAI.Body.Tint.A));

        var (camera, tooltip) = (game.Get<ICameraController>(), game.Get<TooltipComponent>());
        // One guest of each name is enough, as those of the same name would only repeat the tap.
        foreach (var guest in guests.DistinctBy(guest => guest.GetWildLifeInfo().AnimalName))
        {
            // The words for the last guest must be gone first, or they would pass for the answer
            // of the next one.
            game.RunUntil(() => !tooltip.IsShowing);
            camera.SetPositionAndZoom(new((int)guest.Transform.Position.X, (int)guest.Transform.Position.Z), 0.3f);
            game.Frames(2);
            var place = camera.GetCamera().WorldToScreen(guest.WildlifeAI.Body.Bounds.Center);
            game.Loop.Finger.Tap(new(place.X, place.Y));
            game.Seconds(0.3f);
            Assert.True(tooltip.IsShowing, guest.GetWildLifeInfo().AnimalName);
        }

        Assert.Empty(game.Errors);
    }
}
