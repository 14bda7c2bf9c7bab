/*
 * Plays the whole game beside a bench painted into island "Base" and checks which input makes the
 * remark scenery.bench count as heard. StartAtBench lifts the fog, taps the title away and sets
 * the camera; FindBench then turns the bench's place in the world into a pixel for the current
 * view. After each gesture the tests let game time pass, for the answer may take some, and ask
 * HeardRemarks: a key is fresh until it has been told. Changes to the SceneryRemarks table go in
 * through StartAtBench, as part of the options the game starts with.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.Game.Tests.Story;

/// <summary>What is painted into the ground answers a click.</summary>
public sealed class SceneryTests
{
    private const string Bench = "scenery.bench";

    /// <summary>For the game the wheel is two fingers, of which the first one may lie on something.</summary>
    [Fact]
    public void Whoever_zooms_or_drags_the_island_has_clicked_nothing()
    {
        // One game serves all the gestures, and a remark once heard doesn't become fresh again
        // here. So the plain tap has to come last: it shows that the bench does answer, without
        // which the earlier checks would prove nothing.
        using var game = StartAtBench();
        var (window, heard) = (game.Loop.Window, game.Get<HeardRemarks>());
        var aside = new Vector2(0.2f * Screen.Size.Y, 0);
        window.Report(new PlatformEvent.Wheel(new(0, 1), FindBench(game) + aside));
        game.Seconds(1);
        Assert.True(heard.IsFresh(Bench));

        // The wheel may have changed the view, so the bench's pixel is asked for anew.
        var bench = FindBench(game);
        window.Report(new PlatformEvent.Pointer(0, TouchPhase.Began, bench));
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Began, bench + aside));
        game.Frames(2);
        // Finger 1 goes first, so the last one to leave is finger 0, which went down on the bench
        // and never moved. Taken alone it would look like a click.
        foreach (var (id, at) in new[] { (1, bench + aside), (0, bench) })
        {
            window.Report(new PlatformEvent.Pointer(id, TouchPhase.Ended, at));
            game.Frames(2);
        }

        game.Seconds(1);
        Assert.True(heard.IsFresh(Bench));

        // Pressed and released on the same pixel: only the way between tells this drag from a
        // click.
        var (finger, place) = (game.Loop.Finger, FindBench(game));
        finger.Press(place);
        finger.SlideTo(place + aside, 0.4f);
        finger.SlideTo(place, 0.4f); // the island is where it was
        finger.Release();
        game.Seconds(1);
        Assert.True(heard.IsFresh(Bench));

        game.Loop.Finger.Tap(FindBench(game));
        game.Seconds(0.5f);
        Assert.False(heard.IsFresh(Bench));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_double_click_tells_one_thing_about_it()
    {
        const string More = "scenery.wreck";
        using var game = StartAtBench(content => content.ChangeTable("SceneryRemarks", table =>
        {
            var remarks = table["Remarks"]!.AsArray();
            // ToList ends the search before anything is added, since a list that grows while it is
            // being enumerated throws.
            foreach (var bench in remarks.Where(remark => (string?)remark!["TranslationKey"] == Bench).ToList())
            {
                // A JSON node can have only one parent, so the second remark has to be a clone.
                var more = bench!.DeepClone();
                more["TranslationKey"] = More;
                remarks.Add(more);
            }
        }));
        var heard = game.Get<HeardRemarks>();
        // Two double clicks, two remarks. After the first the bench is heard and the wreck still
        // fresh (false, true); after the second both are heard (false, false). If each tap told
        // something, the first round would already fail.
        foreach (var isMoreFresh in new[] { true, false })
        {
            game.Loop.Finger.Tap(FindBench(game));
            game.Loop.Finger.Tap(FindBench(game));
            game.Seconds(1);
            Assert.Equal((false, isMoreFresh), (heard.IsFresh(Bench), heard.IsFresh(More)));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_a_find_is_remembered_like_an_answer(bool isFind)
    {
        using var game = StartAtBench(content => content.ChangeTable("SceneryRemarks", table =>
        {
            // The flag is set in both cases, so the outcome doesn't hang on what the table holds
            // for the bench.
            foreach (var bench in table["Remarks"]!.AsArray().Where(remark => (string?)remark!["TranslationKey"] == Bench))
                bench!["IsFind"] = isFind;
        }));
        game.Loop.Finger.Tap(FindBench(game));
        game.Seconds(0.5f);
        // The remark is heard either way; only a find also lands in GivenAnswers under the same
        // key.
        Assert.Equal((false, isFind), (game.Get<HeardRemarks>().IsFresh(Bench), game.Get<GivenAnswers>().Has(Bench)));
    }

    [Fact]
    public void Nobody_speaks_of_what_lies_in_the_fog()
    {
        using var game = StartAtBench(isClear: false);
        // Without fog there the silence below would have another cause, so the cloud is checked
        // first.
        Assert.True(game.Get<ICloudManager>().IsCovered(new(40, 76)));
        game.Loop.Finger.Tap(FindBench(game));
        game.Seconds(0.5f);
        Assert.True(game.Get<HeardRemarks>().IsFresh(Bench));
    }

    /// <summary>What is marked takes clicks a little beside it.</summary>
    [Fact]
    public void A_click_that_a_thing_takes_tells_nothing_of_the_ground()
    {
        using var game = StartAtBench();
        // From here on an aim at any pixel ends at the tree's collider, so the tap goes to the
        // bench's pixel and yet hits the tree.
        EventSystem.AimAid = new AimAt(game.ItemOf(MapItemType.Tree).GetActiveMapItemCollider()!.Object);
        game.Loop.Finger.Tap(FindBench(game));
        game.Seconds(0.5f);
        Assert.True(game.Get<HeardRemarks>().IsFresh(Bench));
    }

    private static TestGame StartAtBench(Action<TestContent>? change = null, bool isClear = true)
    {
        var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Content = content =>
            {
                // The fog goes before the test's own change, which therefore has the last word on
                // the content.
                if (isClear) content.LiftFog("Base");
                change?.Invoke(content);
            };
        });
        game.TapTitleAway();
        game.Get<ICameraController>().SetPositionAndZoom(new(41, 76), 0.3f);
        game.Seconds(1);
        return game;
    }

    /// <summary>A mouse points at whole pixels.</summary>
    private static Vector2 FindBench(TestGame game) =>
        Vector2.Round(game.Get<ICameraController>().GetCamera().WorldToScreen(new(40.9f, 0, 76)));

    /// <summary>
    /// Leaves both the pixels and the real hit out of account.
    /// </summary>
    private sealed class AimAt(SceneObject thing) : IAimAid
    {
        public SceneObject Aim(Vector2 pixels, SceneObject hit) => thing;
    }
}
