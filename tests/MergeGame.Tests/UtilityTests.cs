/*
 * Pins down what the merge game's small helpers give back: times as text, parts of addresses,
 * objects made from templates, places and sizes on the screen, saved lists, tiled pictures,
 * drawing order and held buttons. Pure text helpers are called directly, while tests that need a
 * scene first open a TestTable and keep it until they end. Whatever depends on time moves on when
 * the test asks the table's game for frames or seconds, so setting up, letting frames pass and
 * then touching must stay in that order. The tests share no fields.
 */
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Library;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Tests.MergeGame;

public sealed class UtilityTests
{
    /// <summary>
    /// 45296 is 12 * 3600 + 34 * 60 + 56. The brief form shows minutes and seconds below an hour,
    /// but hours and minutes from 3600 on, so 65 gives "01:05" and 3600 gives "01:00". The parts
    /// leave out what is zero, and without hours they begin with a space.
    /// </summary>
    [Theory]
    [InlineData(0, "00:00:00", "00:00", "")]
    [InlineData(65, "00:01:05", "01:05", " 1*m 5*s")]
    [InlineData(3599, "00:59:59", "59:59", " 59*m 59*s")]
    [InlineData(3600, "01:00:00", "01:00", "1*h")]
    [InlineData(45296, "12:34:56", "12:34", "12*h 34*m 56*s")]
    public void Times_are_written_in_three_ways(int seconds, string whole, string brief, string parts)
    {
        Assert.Equal((whole, brief), (MiniUtils.ChangeTimeValueToHMSValue(seconds), MiniUtils.ChangeTimeValueToHMSValueShort(seconds)));
        Assert.Equal(parts, MiniUtils.ChangeTimeValueToTimeString(seconds));
    }

    [Fact]
    public void What_has_a_type_without_a_name_is_known_by_another_of_its_kind()
    {
        // Within one assembly, anonymous objects whose properties agree in name, type and order
        // share one type. The second object lends only that type, so the Stage read is 3 and not
        // its own 0. Swapping its properties would make it another type.
        object week = new { Name = "Wool", Stage = 3 };
        Assert.Equal(3, MiniUtils.CastType(week, new { Name = "", Stage = 0 }).Stage);
    }

    [Fact]
    public void Addresses_are_taken_apart()
    {
        // Here b has no equals sign and c has two, yet both names keep an entry in the result.
        Assert.Equal(new() { ["a"] = "1", ["b"] = "", ["c"] = "" }, MiniUtils.GetUrlParameters("x?a=1&b&c=2=3"));
        Assert.Equal(("x", ""), (MiniUtils.GetBaseUrl("x?a=1"), MiniUtils.GetBaseUrl("x")));
    }

    [Fact]
    public void Things_are_made_in_the_size_of_their_parent_or_of_the_world()
    {
        using var table = new TestTable("1");
        var parent = new SceneObject("Hall").Transform;
        parent.LocalScale = new(2);
        var template = new Template<Image>("Sign", b => b.New<Image>("Sign"));
        // The maker calls its object "Made" on purpose: the name "Sign" expected below shows that
        // both helpers rename what they make. The place (30, 40) must survive being put under the
        // parent.
        Templates.Add("Prefabs/Signs/Sign", b =>
        {
            var sign = b.New<Image>("Made");
            sign.RectTransform.AnchoredPosition = new(30, 40);
            return sign;
        });
        // Under a parent of scale 2 this helper lets the parent's scale act, so one unit of the
        // made object measures 2 in the world. Its namesake in Utils makes up for the parent and
        // comes out at 1, compared to three places.
        Assert.Equal(2, Width(MiniUtils.InstantiateSceneObject(template, Vector3.One, parent)));
        Assert.Equal(1, Width(Utils.InstantiateSceneObject(template, Vector3.One, parent)), 3);
        Assert.Null(Utils.InstantiateSceneObject(null, Vector3.One, parent));
        // The same template is found both ways: MiniUtils takes the name and its folder, Utils the
        // name and the path that already ends in it.
        IsWhereItsTemplatePutsIt(MiniUtils.InstantiateUIPrefab("Sign", "Signs", parent));
        IsWhereItsTemplatePutsIt(Utils.InstantiateUIPrefab("Sign", "Signs/Sign", parent));

        static void IsWhereItsTemplatePutsIt(Component? sign) =>
            Assert.Equal(("Sign", new Vector2(30, 40)), (sign!.Object.Name, ((RectTransform)sign.Transform).AnchoredPosition));
        // Takes a point one unit along the object's own X axis into the world and measures how far
        // it lies from the object, which gives the scale with all parents counted in.
        static float Width(Component? made) => made!.Transform.ToWorld(Vector3.UnitX).X - made.Transform.Position.X;
    }

    [Fact]
    public void Places_and_sizes_follow_what_the_camera_sees()
    {
        using var table = new TestTable("1");
        var (wide, high) = (MiniUtils.ScreenRect().Size.X, MiniUtils.ScreenRect().Size.Y);
        Assert.Equal((12.8, 7.2), (Math.Round(wide, 3), Math.Round(high, 3)));
        var floor = new SceneObject("Floor").Add<SpriteRenderer>();
        using var texture = new Texture2D(4, 2);
        MiniUtils.SetSpriteFromTexture(floor, texture, 3);
        MiniUtils.ResizeSpriteByScreenWidth(floor);
        // The texture is 4 wide and the sprite then measures 4 units, so 12.8 / 4 gives a scale of
        // 3.2. Height and depth keep their 1.
        Assert.Equal(new(wide / 4, 1, 1), floor.Transform.LocalScale);
        floor.Transform.Position = new(0, 0, 5);
        MiniUtils.SetPositionRelativeToCenter(floor.Transform, new(1, 2, 3), x: 0, y: 1);
        // Here x: 0 stands for the left edge and y: 1 for the top one, with (1, 2) added: 1 - 6.4
        // = -5.4 and 2 + 3.6 = 5.6. The depth stays at the floor's own 5, and the 3 is ignored.
        Assert.Equal(new(1 - (wide / 2), 2 + (high / 2), 5), floor.Transform.Position);
    }

    [Fact]
    public void What_is_written_is_read_again_and_what_is_damaged_begins_anew()
    {
        using var table = new TestTable("1");
        Assert.Empty(Read());
        MiniXmlSupport.Save("boards/own", new List<int> { 1, 2, 3 });
        // The second save replaces the first, so nothing of 1, 2, 3 may be left when it is read.
        MiniXmlSupport.Save("boards/own", new List<int> { 4 });
        Assert.Equal([4], Read());
        // The text breaks off inside a closing tag. Loading must answer with an empty list, as it
        // does when nothing has been saved yet, and not throw.
        File.WriteAllText(MiniUtils.GetPersistentFilePath("boards/own.xml"), "<ArrayOfInt><int>4</i");
        Assert.Empty(Read());
        MiniXmlSupport.Delete("boards/own");
        Assert.False(File.Exists(MiniUtils.GetPersistentFilePath("boards/own.xml")));

        static List<int> Read() => MiniXmlSupport.LoadFromPersistent<List<int>>("boards/own");
    }

    [Fact]
    public void A_picture_is_laid_side_by_side()
    {
        using var table = new TestTable("1");
        var floor = new SceneObject("Floor").Add<SpriteRenderer>();
        using var texture = new Texture2D(4, 2);
        MiniUtils.SetSpriteFromTexture(floor, texture, 3);
        MiniUtils.TileSprite(floor, new(9, 4));
        var tiles = Scenes.All<SpriteRenderer>().Where(tile => tile.Object.Name == "Floor").Select(tile => tile.Transform.Position);
        // An area of 9 by 4 takes pieces of 4 by 2 in columns at 0, 4 and 8 and rows at 0 and 2.
        // The last column reaches to 12, beyond the edge, rather than leaving a gap. Sorting makes
        // the order in which the scene lists them irrelevant.
        Assert.Equal([(0, 0), (0, 2), (4, 0), (4, 2), (8, 0), (8, 2)], tiles.Select(place => ((int)place.X, (int)place.Y)).Order());
    }

    [Fact]
    public void A_badge_is_drawn_over_its_thing_wherever_that_is_drawn()
    {
        using var table = new TestTable("1");
        var thing = new SceneObject("Thing").Add<SpriteRenderer>();
        (thing.SortingLayer, thing.Order) = (BoardLayers.UNFOCUS_SORTING_LAYER, 4);
        var badge = new SceneObject("Badge", thing.Transform).Add<SpriteRenderer>();
        var follows = badge.Object.Add<ParentalRendererSortingLayer>();
        (follows.Renderer, follows.SortLayerOffset) = (badge, 2);
        table.Game.Frames(1);
        // The badge takes the layer of the thing above it, and its order plus the offset: 4 + 2 =
        // 6.
        Assert.Equal((BoardLayers.UNFOCUS_SORTING_LAYER, 6), (badge.SortingLayer, badge.Order));
        thing.SortingLayer = BoardLayers.FOCUS_SORTING_LAYER;
        // No frame passes after the layer has changed, so Refresh alone has to carry it over.
        follows.Refresh();
        Assert.Equal(BoardLayers.FOCUS_SORTING_LAYER, badge.SortingLayer);
    }

    private static void AddTrunk(TestTable table, Action onHold)
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        new SceneObject("Trunk", canvas.Transform).Add<Image>().Object.Add<MiniBaseButton>().OnHoldCallback = onHold;
        table.Game.Frames(2);
    }

    [Fact]
    public void A_held_button_goes_on_until_it_is_let_go_or_switched_off()
    {
        using var table = new TestTable("1");
        var calls = 0;
        AddTrunk(table, () => calls++);
        table.Game.Finger.Tap(new(640, 360));
        Assert.Equal(0, calls);
        // The tap before was too short to count as holding. This hold brings about one call in
        // each tenth of a second, and the range leaves room for where the frames fall.
        table.Game.Finger.Hold(new(640, 360), 1.05f);
        Assert.InRange(calls, 8, 10);
        table.Game.Finger.Press(new(640, 360));
        table.Game.Seconds(0.35f);
        // Counted while the finger is still down and the calls are running. Half a second more
        // would add several if switching off didn't end the hold.
        var before = calls;
        ClickManager.Instance.DisableAllButtons();
        table.Game.Seconds(0.5f);
        Assert.Equal(before, calls);
    }

    /// <summary>Each call may cost something, and nobody could let go in time.</summary>
    [Fact]
    public void A_held_button_makes_up_for_no_time_in_which_the_game_hung()
    {
        using var table = new TestTable("1");
        var calls = 0;
        AddTrunk(table, () => calls++);
        table.Game.Finger.Press(new(640, 360));
        // Three seconds pass at one stroke while the button is held. Making up for them would
        // bring some thirty calls, but only the 0.35 seconds after them may count, which is 3 or
        // 4.
        table.Game.Clock.Skip(3);
        table.Game.Seconds(0.35f);
        table.Game.Finger.Release();
        Assert.InRange(calls, 3, 4);
    }

    [Fact]
    public void A_button_that_appears_while_the_others_are_off_is_off_too()
    {
        using var table = new TestTable("1");
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        table.Game.Frames(2);
        // Must come before the button is made, since the test is about one that wasn't there when
        // the others were switched off. The first tap isn't kept for later either: after switching
        // on, one more tap gives exactly one click.
        ClickManager.Instance.DisableAllButtons();
        var button = new SceneObject("Sell", canvas.Transform).Add<Image>().Object.Add<MiniBaseButton>();
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        table.Game.Frames(2);
        table.Game.Finger.Tap(new(640, 360));
        Assert.Equal(0, clicks);
        ClickManager.Instance.ActivateAllButtons();
        table.Game.Finger.Tap(new(640, 360));
        Assert.Equal(1, clicks);
    }
}
