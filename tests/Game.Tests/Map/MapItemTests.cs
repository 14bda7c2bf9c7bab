/*
 * Checks what one map item does by itself: its views, its tap animation, its bubble anchor, its
 * stages, its floating and its colliders. StartWithPine builds a game with one pine at (20, 20)
 * and runs the loading to its end, so the item stands when a test begins. The tests then call the
 * item or the items controller and look at the result at once, or let game.Loop run some seconds
 * first where something moves or fades. Changes to the content have to go in through
 * StartWithPine, because the item is built from them while the map loads.
 */
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Tests.Map;

public class MapItemTests
{
    [Fact]
    public void Views_change_material_colour_and_layer()
    {
        using var game = StartWithPine();
        var (item, materials) = (game.ItemAt(20, 20)!, game.Get<MapMaterialReferences>());
        var picture = item.Renderers.Single();

        // Layer and order are read only after RefreshSortings; the fog view has to give the cloud
        // layer with order 1000 there, and the shadow has to be off.
        item.SetFoggyView();
        item.RefreshSortings();
        Assert.Equal((MapLayers.Cloud, 1000, materials.FoggySpriteMaterials[3]), (picture.SortingLayer, picture.Order, picture.Material));
        Assert.False(item.Shadows.Single().Enabled);

        // The view state changes within the call, but the colour takes time: the picture still has
        // the ghost tint right afterwards and is plain white after 1.1 seconds.
        item.AnimateGhostToNormalView();
        Assert.Equal((MapItemViewState.Normal, MapConstants.GhostColor), (item.ViewState, picture.Tint));
        game.Loop.Seconds(1.1f);
        Assert.Equal(Color.White, picture.Tint);

        // The remove view also stops the item from being touched, with no frame in between.
        item.SetRemoveView();
        Assert.Equal((materials.RemoveMaterial, false), (picture.Material, item.Colliders.Single().MeshCollider.Enabled));
    }

    [Fact]
    public void A_tapped_item_jumps_and_comes_to_rest_where_it_was()
    {
        using var game = StartWithPine();
        var item = game.ItemAt(20, 20)!;
        // Taken before the first tap, as this is the pose that both jumps have to end in.
        var rest = (item.Transform.LocalScale, item.Transform.LocalPosition);

        item.OnClick();
        game.Loop.Seconds(0.1f);
        Assert.NotEqual(rest.LocalScale, item.Transform.LocalScale);
        // The scale differs from rest at this moment. A jump that took its starting pose from the
        // transform now would leave the item bent for good.
        item.OnClick(); // from the middle of the jump
        game.Loop.Seconds(1);

        Assert.Equal(rest, (item.Transform.LocalScale, item.Transform.LocalPosition));
    }

    [Fact]
    public void Bubbles_hang_above_the_picture_and_the_item_is_touched_on_it()
    {
        using var game = StartWithPine();
        game.LookAt(20, 20, 6);
        var item = game.ItemAt(20, 20)!;
        var (top, foot) = (Camera.Main!.WorldToScreen(item.GetUIAnchorPosition()), Camera.Main.WorldToScreen(item.Transform.Position));

        // Screen Y grows upwards here, so the anchor has to lie more than 60 pixels above the foot
        // of the item.
        Assert.True(top.Y > foot.Y + 60);
        var middle = (top + foot) / 2;
        // The ray goes through the point halfway between foot and anchor. Its start is moved back
        // 50 units against the view direction, so that it begins in front of the item and not
        // inside or behind it.
        Assert.True(Picking.Ray(Camera.Main.ScreenToWorld(middle) - (Camera.Main.Forward * 50), Camera.Main.Forward, out var hit));
        Assert.Equal(item, hit.Collider.Object.Get<MapItem>());
    }

    /// <summary>What a restored building needs: one picture, one place to touch and one anchor for each stage.</summary>
    [Fact]
    public void An_item_with_stages_shows_one_of_them()
    {
        using var game = StartWithPine(content => content.AddRow("generated-map-items", new("Tree-Pine", BundleRowKind.Template)
        {
            Use = MapTemplates.SpriteItem,
            Arguments = new() { ["stages"] = System.Text.Json.JsonSerializer.SerializeToElement(new[] { "coop-0", "coop" }) },
        }));
        var item = game.ItemAt(20, 20)!;
        var ruin = item.GetUIAnchorPosition();

        // The stages are switched by hand through their roots. The anchor has to follow whichever
        // root is active, so its position is taken once before the switch and once after it.
        item.StageRoots[0].SetActive(false);
        item.StageRoots[1].SetActive(true);

        Assert.Equal(item.StageAnchors[1], item.GetUIAnchor());
        Assert.NotEqual(ruin, item.GetUIAnchorPosition());
        // Renderers holds the pictures of both stages in stage order, also that of the root that
        // is switched off.
        Assert.Equal(["coop-0", "coop"], item.Renderers.Select(renderer => ((SpriteRenderer)renderer).Sprite!.Name));
    }

    [Fact]
    public void What_floats_leaves_its_shadow_on_the_ground()
    {
        using var game = StartWithPine(content => content.AddRow("generated-map-items", new("Tree-Pine", BundleRowKind.Template)
        {
            Use = MapTemplates.SpriteItem,
            Arguments =
                new()
                {
                    ["picture"] = System.Text.Json.JsonSerializer.SerializeToElement("coop"),
                    ["floats"] = System.Text.Json.JsonSerializer.SerializeToElement(true)
                },
        }));
        var item = game.ItemAt(20, 20)!;
        game.LookAt(20, 20, 5);
        var (heights, ground) = (new List<float>(), item.Transform.Position);
        // Sixteen samples 0.2 seconds apart cover 3.2 seconds. The lower bound of 0.15 shows that
        // the picture moves at all, the upper one that it does not drift away.
        for (var i = 0; i < 16; i++)
        {
            game.Loop.Seconds(0.2f);
            heights.Add(item.Renderers[0].Transform.Position.Y);
        }

        Assert.InRange(heights.Max() - heights.Min(), 0.15f, 0.21f);
        // Only the picture bobs; the item itself and its shadow keep the very position they had
        // before the samples.
        Assert.Equal((ground, ground), (item.Transform.Position, item.Shadows[0].Transform.Position));
        Assert.True(item.GetUIAnchorPosition().Y > ground.Y + 1);
    }

    /// <summary>People go on clearing while the player looks for a place for dynamite, or for a bed.</summary>
    [Fact]
    public void While_nothing_may_answer_neither_does_what_is_let_go_of_or_comes_new()
    {
        using var game = StartWithPine();
        var (items, known) = (game.Map.MapItemsController, game.ItemAt(20, 20)!);

        // The order matters: a single item is told to answer while all are shut, and a new one is
        // created in the same state. Both have to stay shut until EnableAllColliders, which must
        // reach the new one too.
        items.DisableAllColliders();
        known.EnableColliders();
        var found = items.CreateMapItem(new("Base", MapItemType.Tree, "Pine", new(22, 20, 1, 1)) { Id = "found" });
        Assert.Equal((false, false), (Answers(known), Answers(found)));

        items.EnableAllColliders();
        Assert.Equal((true, true), (Answers(known), Answers(found)));

        static bool Answers(MapItem item) => item.Colliders.Single().MeshCollider.Enabled;
    }

    /// <summary>Or the island would stay shut for whoever has such a save.</summary>
    [Theory]
    [InlineData(null, 0)]
    [InlineData("1", 1)]
    [InlineData("2", 0)]
    [InlineData("Lit", 0)]
    public void A_state_that_has_no_look_shows_the_first_one(string? state, int shown)
    {
        using var game = StartWithPine();
        var item = game.ItemAt(20, 20)!;
        // With null nothing is stored at all. "1" picks the second of the two roots, "2" is one
        // past the last, and "Lit" is no number and no name of a root, so the last two fall back
        // to the first root.
        if (state != null)
            game.Get<IMapItemCustomStateDataManager>()
                .AddCustomState("Base", item.Definition.Id!, VisualStateItemBehaviour.CUSTOM_STATE_KEY, state, notify: false);
        var looks = item.AddBehaviour<VisualStateItemBehaviour>();
        looks.VisualRoots.AddRange([new("Dark", item.Transform), new("Bright", item.Transform)]);

        // Stored state and roots must both be there before this call, since the root to show is
        // chosen in it.
        looks.Init();

        Assert.Equal([shown == 0, shown == 1], looks.VisualRoots.Select(root => root.ActiveSelf));
    }

    /// <summary>
    /// The caller owns the game and has to dispose it. The content change is handed to the
    /// constructor, so it is in place before LoadMap makes the items.
    /// </summary>
    private static IslandGame StartWithPine(Action<TestContent>? content = null)
    {
        var game = new IslandGame([new SmallIsland("Base").With(MapItemType.Tree, "Pine", 20, 20)], content: content);
        game.Run(game.Get<MapLoadManager>().LoadMap("Base"));
        return game;
    }
}
