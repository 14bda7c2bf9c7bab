/*
 * Checks dynamite from its placing to the bang: what is outlined, where it may lie, who runs away,
 * what is cleared and what is paid. Most tests start with StartWithDynamite and either go through
 * the button and the window, as a player would, or call IPowerUpManager directly to put the barrel
 * on a chosen cell. Things are compared by the ids of their definitions, taken from the active map
 * before and after. The stick is booked only when the fuse has burnt down, so the tests depend on
 * how much time they let pass.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.PowerUps.Blast;
using BrindleCove.Game.PowerUps.Popup;

namespace BrindleCove.Game.Tests.PowerUps;

public sealed class DynamiteTests
{
    private const int Small = PowerUpType.DynamiteSmall;
    /// <summary>
    /// Counted before and after the blast to see whether its yield was booked together with the
    /// stick.
    /// </summary>
    private const int Wood = 30;

    [Fact]
    public void What_is_outlined_is_what_goes_and_costs_one_stick()
    {
        using var game = StartWithDynamite(2);
        var (before, prices) = (Things(game), game.Get<IBasicMapItemInteractionHandler>());
        // Opens the price of some thing first, because lighting the dynamite has to take it away.
        Assert.NotNull(prices.ShowFocusedBasicMapItemUI(Items(game).Find(item => item.Definition.ItemType.IsBasicMapItem())));
        var shown = LightInTheMiddle(game);
        Assert.NotEmpty(shown);
        game.Seconds(1);
        // A second after lighting, both sticks and all things must still be there.
        Assert.Equal((2, before.Count), (Sticks(game), Things(game).Count)); // the fuse burns
        Assert.Null(prices.GetFocusedInteractionUI());

        game.RunUntil(() => Sticks(game) == 1);
        var after = Things(game);
        // The things that are missing now must be exactly those that were outlined, no more and no
        // fewer.
        Assert.Equal(shown.Order(), before.Except(after).Order());
        game.Seconds(6);
        Assert.True(game.IsShown("DynamiteButton"));
        // The second stick has to be usable after the first, so nothing of the first blast may
        // block the button.
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_clock_over_the_fuse_runs_out_with_the_bang()
    {
        using var game = StartWithDynamite(1);
        LightInTheMiddle(game);
        game.RunUntil(() => Scenes.First<FuseClock>() != null);
        // Stops at whichever comes first, the end of the clock or the loss of the stick. The next
        // line then demands both, so neither may come before the other.
        game.RunUntil(() => Scenes.First<FuseClock>() == null || Sticks(game) == 0);
        Assert.Equal((null, 0), (Scenes.First<FuseClock>(), Sticks(game)));
    }

    /// <summary>All of them at once would be louder than the explosion.</summary>
    [Fact]
    public void Many_things_that_go_at_once_are_heard_as_one()
    {
        using var game = StartWithDynamite(1);
        // With a single thing, one sound would prove nothing.
        Assert.True(LightInTheMiddle(game).Count > 1);
        game.RunUntil(() => Leaves().Any());
        // Two more frames give the sounds of the other things a chance to begin, if they wrongly
        // did.
        game.Frames(2);
        Assert.Single(Leaves());

        // A source without a sound doesn't match the pattern and is passed over instead of causing
        // an exception.
        static IEnumerable<AudioSource> Leaves() =>
            Scenes.All<AudioSource>().Where(source => source is { IsPlaying: true, Sound.Name: "placeFree" });
    }

    /// <summary>Whoever was at work there goes on while the fuse burns.</summary>
    [Fact]
    public void A_stick_that_finds_nothing_left_to_clear_stays_the_players()
    {
        using var game = StartWithDynamite(1);
        var shown = LightInTheMiddle(game);
        // Takes the outlined things out of the map's data while the fuse is burning, so the bang
        // finds none of them.
        foreach (var item in Items(game).FindAll(item => shown.Contains(item.Definition.Id!)))
            game.Get<ItemRemoval>().RemoveMapDataOnly(item.Definition);
        game.Seconds(8);
        Assert.Equal(1, Sticks(game));
        Assert.True(game.IsShown("DynamiteButton"));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// After one second nothing has been booked, after twenty everything has. At 3.1 either is
    /// accepted, so null leaves the number open.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(3.1f, null)]
    [InlineData(20, 1)]
    public void A_game_that_is_killed_knows_all_of_it_or_nothing(float seconds, int? sticksLeft)
    {
        using var game = StartWithDynamite(2);
        game.Seconds(20); // until it is saved
        var (before, wood) = (Things(game), game.Count(Wood));
        var shown = LightInTheMiddle(game);
        game.Seconds(seconds);
        game.Kill();
        // For null the count is compared with itself and always passes; what matters then are the
        // lines below, which demand that sticks, things and wood tell the same story.
        Assert.Equal(sticksLeft ?? Sticks(game), Sticks(game));
        // With two sticks left all outlined things must be there again, with one left none of
        // them.
        Assert.Equal(Sticks(game) == 2 ? shown.Order() : [], Things(game).Intersect(shown).Order());
        // The wood is unchanged exactly if the stick was kept.
        Assert.Equal(Sticks(game) == 2, game.Count(Wood) == wood);
        // Things that weren't outlined have to survive in both cases.
        Assert.Empty(before.Except(shown).Except(Things(game)));
    }

    [Fact]
    public void Water_and_the_edge_of_the_map_are_no_place_for_it()
    {
        using var game = StartWithDynamite(1);
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        game.Seconds(1);
        var middle = new Vector2(Screen.Size.X, Screen.Size.Y) / 2;
        // Pulls the dynamite from the middle of the screen to near its right edge, where it can't
        // be used.
        game.Drag(middle, new(Screen.Size.X - 20, 200));
        game.Tap("ConfirmButton");
        game.Seconds(5);
        Assert.Equal(1, Sticks(game));
        // The confirm button has done nothing: the stick is still there and the window open, so
        // the player can choose another place.
        Assert.True(game.IsShown("ConfirmButton"));
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.True(game.IsShown("DynamiteButton"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Where_nothing_would_go_it_cant_be_lit()
    {
        using var game = StartWithDynamite(1);
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        game.Seconds(1);
        var (window, power) = (game.Get<PopupManager>().GetActivePopup<PowerUpPopup>()!, game.Get<IPowerUpManager>());
        Assert.Equal((true, false), (window.ConfirmButton.Interactable, window.NothingHint.ActiveSelf));
        var area = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.MapRect;
        var cells = Enumerable.Range(area.X, area.Width)
            .SelectMany(x => Enumerable.Range(area.Y, area.Height).Select(y => new Vector2I(x, y)));
        // Searches the whole map for a cell where the dynamite may lie but would clear nothing,
        // and throws if there is none. An unreachable cell would block the button for another
        // reason.
        window.DragItem!.SetPosition(cells.First(cell => power.IsPositionSelfReachable(Small, cell) && !power.CanUsePowerUp(Small, cell)));
        game.Seconds(0.1f);
        Assert.Equal((false, true), (window.ConfirmButton.Interactable, window.NothingHint.ActiveSelf));
    }

    [Fact]
    public void It_cant_be_lit_for_what_somebody_has_cleared_meanwhile()
    {
        using var game = StartWithDynamite(1);
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        game.Seconds(1);
        var (window, removal) = (game.Get<PopupManager>().GetActivePopup<PowerUpPopup>()!, game.Get<ItemRemoval>());
        var (power, place) = (game.Get<IPowerUpManager>(), window.DragItem!.GetPosition());
        // Copied to a list before anything is cleared, as the things are removed one after the
        // other below.
        var left = power.GetPowerUpAffectedMapItems(Small, place).ToList();
        Assert.Equal($"Drag it. {left.Count} outlined things go bang", window.DragText.Text);
        // Leaves one thing, for which the text changes to the singular and the button still works.
        // Only when that is gone too does the hint take its place.
        foreach (var item in left.Skip(1)) Clear(item);
        Assert.Equal((true, "Drag it. Only one thing goes bang here"), (window.ConfirmButton.Interactable, window.DragText.Text));
        Clear(left[0]);
        Assert.Equal((false, true), (window.ConfirmButton.Interactable, window.NothingHint.ActiveSelf));

        void Clear(MapItem item)
        {
            // First the data and then the thing itself, followed by a moment in which the open
            // window can notice it.
            removal.RemoveMapDataOnly(item.Definition);
            removal.RemoveMapItem(item, character: null);
            game.Seconds(0.1f);
        }
    }

    /// <summary>Nobody stands on a rock, or on grass that only looks free, but somebody stands beside it.</summary>
    /// <param name="isLetGo">Somebody has just finished some work on it.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Dynamite_on_the_thing_itself_goes_to_the_nearest_place_beside_it(bool isLetGo)
    {
        using var game = StartWithDynamite(1);
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        game.Seconds(1);
        // Picks a thing within reach of the blast on whose own first cell the dynamite can't
        // stand.
        var (dynamite, power) = (Scenes.First<PowerUpDragItem>()!, game.Get<IPowerUpManager>());
        var thing = power.GetPowerUpAffectedMapItems(PowerUpType.DynamiteSmall, dynamite.GetPosition())
            .First(item => !power.IsPositionSelfReachable(PowerUpType.DynamiteSmall, item.Definition.Rect.Position));
        // Moves the dynamite away first, so that it can be near the thing at the end only because
        // of the tap.
        dynamite.SetPosition(thing.Definition.Rect.Position + new Vector2I(10, 10));
        if (isLetGo) game.Get<ItemRemoval>().LetGo(thing, character: null);
        game.Loop.Finger.Tap(game.Get<ICameraController>().GetCamera().WorldToScreen(thing.GetRectCenterWorldPosition()));
        game.Seconds(1);
        Assert.True(dynamite.IsValid);
        // At least one cell from the thing's first cell, so it isn't on that one, and at most 4.5,
        // so it is still beside the thing.
        Assert.InRange((dynamite.GetPosition() - thing.Definition.Rect.Position).ToVector2().Length(), 1, 4.5f);
    }

    [Fact]
    public void Nobody_waits_for_the_bang_beside_the_barrel()
    {
        using var game = StartWithDynamite(1);
        var people = game.Get<ICharacterManager>().GetAllCharacters();
        var cell = people[0].GetModel().CellPosition;
        // Puts the barrel right onto the cell of the first person, without the window, so at least
        // one has to run.
        game.Get<IPowerUpManager>().CreatePowerUp(new(cell.X, 0, cell.Y), Quaternion.Identity, Small, cell);
        // Looks 0.3 seconds before the bang, when all must already be four cells away or more.
        game.Seconds(BarrelBomb.FuseSeconds - 0.3f);
        Assert.All(people,
            person => Assert.True((person.GetModel().CellPosition - cell).ToVector2().Length() >= 4, person.GetModel().TemplateName));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Only_who_is_at_work_stays_beside_the_barrel()
    {
        using var game = StartWithDynamite(1);
        var (people, clearing) = (game.Get<ICharacterManager>().GetAllCharacters(), game.Get<IMapItemRemoveManager>());
        var cell = people[0].GetModel().CellPosition;
        // The first thing within five cells of the barrel, so that whoever clears it works near
        // the blast.
        var item = game.Get<IPowerUpManager>().GetPowerUpAffectedMapItems(Small, cell, int.MaxValue, 5)[0];
        Assert.True(clearing.TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: true));
        // Exactly one person may be busy, or it would be unclear who is allowed to stay.
        var worker = Assert.Single(people, clearing.IsBusy);
        // Only those who stand closer than four cells have a reason to run. The list mustn't be
        // empty, or the check at the end would pass without looking at anyone.
        var others = people.FindAll(person => person != worker && (person.GetModel().CellPosition - cell).ToVector2().Length() < 4);
        Assert.NotEmpty(others);
        game.Get<IPowerUpManager>().CreatePowerUp(new(cell.X, 0, cell.Y), Quaternion.Identity, Small, cell);
        // Asked before any time passes: the barrel's appearance alone mustn't call the worker off.
        Assert.True(clearing.IsBusy(worker));
        game.Seconds(BarrelBomb.FuseSeconds - 0.3f);
        Assert.All(others,
            person => Assert.True((person.GetModel().CellPosition - cell).ToVector2().Length() >= 4, person.GetModel().TemplateName));
        Assert.Empty(game.Errors);
    }

    /// <summary>The building would wait for them for ever.</summary>
    [Fact]
    public void Who_is_called_to_mend_something_doesnt_run_from_the_barrel()
    {
        using var game = StartWithDynamite(1).KeepStill();
        var person = game.Get<ICharacterManager>().GetAllCharacters()[0].GetModel();
        // Stands for the call to a building: whoever is locked like this has to be left where they
        // are.
        game.Get<ICharacterMoveManager>().LockCharacterMove(person.TemplateName, "Building");
        AssertStaysBesideBarrel(game, person);
    }

    /// <summary>He would never find back to his book.</summary>
    [Fact]
    public void The_librarian_doesnt_run_from_the_barrel()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(3307);
        game.Seconds(5);
        AssertStaysBesideBarrel(game, game.Get<ICharacterManager>().GetCharacterController("Folio")!.GetModel());
    }

    /// <summary>As when somebody has just cleared a part of another thing, whose price waits behind the window.</summary>
    [Fact]
    public void As_long_as_it_looks_for_its_place_only_what_it_would_clear_is_outlined()
    {
        using var game = StartWithDynamite(1);
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        game.Seconds(1);
        var shown = Outlined(game);
        Assert.NotEmpty(shown);
        // Chooses a thing that isn't outlined yet, since only such a one would change the list if
        // it got an outline of its own.
        game.Get<IBasicMapItemInteractionHandler>().ShowFocusedBasicMapItemUI(
            Items(game).Find(thing => thing.Definition.ItemType.IsBasicMapItem() && !shown.Contains(thing.Definition.Id!)));
        Assert.Equal(shown, Outlined(game));
    }

    [Fact]
    public void It_stays_under_the_pointer_where_that_has_taken_hold_of_it()
    {
        using var game = StartWithDynamite(1);
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        game.Seconds(1);
        var dynamite = game.Get<PopupManager>().GetActivePopup<PowerUpPopup>()!.DragItem!;
        var (cell, camera) = (dynamite.GetPosition(), game.Get<ICameraController>().GetCamera());
        // A point 1.2 above the foot of the dynamite. On the screen that lies over ground further
        // back, so a dynamite that simply went to the cell under the pointer would jump.
        var top = camera.WorldToScreen(dynamite.Transform.Position + new Vector3(0, 1.2f, 0));
        game.Loop.Finger.Press(top);
        game.Loop.Finger.SlideTo(top + new Vector2(3, 0), 0.2f);
        // A slide of three pixels is too short to reach another cell, so nothing may move.
        Assert.Equal(cell, dynamite.GetPosition());
        // Two cells in the first of four directions where the dynamite is allowed to lie, as water
        // or a thing may block the others.
        var way = ((Vector2I[])[new(2, 0), new(-2, 0), new(0, 2), new(0, -2)])
            .First(way => game.Get<IPowerUpManager>().IsPositionSelfReachable(Small, cell + way));
        // Keeps the height of 1.2, so the pointer covers exactly the chosen way and the dynamite
        // has to follow by the same two cells.
        game.Loop.Finger.SlideTo(camera.WorldToScreen(dynamite.Transform.Position + new Vector3(way.X, 1.2f, way.Y)), 0.2f);
        game.Loop.Finger.Release();
        Assert.Equal(cell + way, dynamite.GetPosition());
    }

    [Fact]
    public void The_first_thing_that_costs_too_much_ends_the_blast()
    {
        using var game = StartWithDynamite(1);
        var (blast, infos) = (game.Get<IPowerUpManager>(), game.Get<MapItemInfoManager>());
        var cell = game.Get<ICameraController>().CameraPositionController.GetCellPosition();
        // The largest possible budget leaves the square as the only limit: five cells to each side
        // of the middle.
        var all = blast.GetPowerUpAffectedMapItems(Small, cell, int.MaxValue, 5);
        var energy = all.ConvertAll(item => infos.GetItemEnergyRequirement(item.Definition));
        // If something were free, a budget that is one short of the next price would no longer end
        // before it.
        Assert.All(energy, price => Assert.True(price > 0));
        Assert.Equal(all.Count, all.Distinct().Count());
        // A thing belongs to the blast if any of its cells lies in the square; the others may
        // stick out.
        Assert.All(all, item => Assert.Contains(Cells(item), place => Math.Abs(place.X - cell.X) <= 5 && Math.Abs(place.Y - cell.Y) <= 5));
        for (var count = 0; count < all.Count; count++)
        {
            // The budget is one short of what the next thing needs. With prices of 5, 1 and 3, a
            // budget of 4 clears nothing, though the second would fit, and a budget of 5 clears
            // only the first.
            Assert.Equal(all.Take(count), blast.GetPowerUpAffectedMapItems(Small, cell, energy.Take(count + 1).Sum() - 1, 5));
        }
    }

    /// <summary>Or the bigger ones would clear no more than the others, for more gems.</summary>
    [Fact]
    public void Dynamite_clears_all_of_its_square()
    {
        using var game = TestGame.Start(options => options.Island = "HiddenLibrary");
        var blast = game.Get<IPowerUpManager>();
        foreach (var dynamite in Dynamites.Kinds)
        {
            // The calls below name no size, so the size of the kind has to be set before them.
            blast.SetActiveGridSize(dynamite);
            // Tried around the first cell of each thing on the map: the usual budget must clear
            // the same things in the same order as an unlimited one.
            Assert.All(Items(game).ConvertAll(item => item.Definition.Rect.Position), cell => Assert.Equal(
                blast.GetPowerUpAffectedMapItems(dynamite, cell, int.MaxValue), blast.GetPowerUpAffectedMapItems(dynamite, cell)));
        }
    }

    /// <summary>It lies there all the time, but nobody sees it yet.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_story_still_hides_outlives_the_blast(bool isHidden)
    {
        const string Stone = "Rock_Pebbles_2_2";
        // Lays a condition of the story on the cell of the stone, which itself stays on the map.
        // Without it the content is left as it is.
        using var game = StartWithDynamite(1, isHidden ? content => content.ChangeMap("TreasureIsland", map => map.MetaDefinitionItems.Add(new()
        {
            CellPosition = map.MapItemDefinitions.Single(item => item.Id == Stone).Rect.Position,
            MetaList = [new(MetaType.QuestVisibility) { Data = ["1"] }],
        })) : null);
        var cell = game.Get<ICameraController>().CameraPositionController.GetCellPosition();
        var blasted = game.Get<IPowerUpManager>().GetPowerUpAffectedMapItems(Small, cell, int.MaxValue, 5);
        // The case without the condition proves that the stone lies within the blast, so its
        // absence in the other has no other cause.
        Assert.Equal(!isHidden, blasted.Exists(item => item.Definition.Id == Stone));
    }

    [Fact]
    public void A_keg_that_lies_about_explodes_for_gems()
    {
        using var game = TestGame.Start(options => options.Island = "BramsDen");
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 7);
        var map = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!;
        var keg = game.Reveal(map.MapItemDefinitionsByDefinitionId.Values.First(item => item.ItemType == MapItemType.DynamiteMapItem).Id!);
        var id = keg.Definition.Id!;
        Assert.False(game.Get<MainMapItemRequirementChecker>().IsGemRequirementReady(keg.Definition));
        game.Seconds(10);
        game.Get<CameraController>().SetPositionAndZoom(keg.Definition.Rect.Position, 0);

        game.Tap(id);
        game.Seconds(1);
        Assert.NotEmpty(Outlined(game));
        // Takes the outlines away after the first tap, so the next tap has to begin anew.
        game.Get<IBasicMapItemInteractionHandler>().ClearAll();
        Assert.Empty(Outlined(game));
        game.Tap(id);
        game.Seconds(1);
        // The second tap in a row asks for the price. Until the player agrees, all 7 gems and the
        // keg have to stay.
        game.Tap(id);
        game.Seconds(1);
        Assert.Equal((7, true), (game.Count(ExchangeType.Score, ScoreType.Gem), game.IsOnMap(id)));
        game.AgreeToSpendGems(); // "Buy this dynamite?"
        game.Seconds(5);
        // The keg has cost 5 of the 7 gems and is gone from the map.
        Assert.Equal((2, false), (game.Count(ExchangeType.Score, ScoreType.Gem), game.IsOnMap(id)));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Puts a barrel on the person's own cell and demands that they still stand on exactly that
    /// cell shortly before the bang.
    /// </summary>
    private static void AssertStaysBesideBarrel(TestGame game, CharacterModel person)
    {
        var cell = person.CellPosition;
        game.Get<IPowerUpManager>().CreatePowerUp(new(cell.X, 0, cell.Y), Quaternion.Identity, Small, cell);
        game.Seconds(BarrelBomb.FuseSeconds - 0.3f);
        Assert.Equal(cell, person.CellPosition);
        Assert.Empty(game.Errors);
    }

    private static IEnumerable<Vector2I> Cells(MapItem item)
    {
        foreach (var cell in item.Definition.Rect) yield return cell;
    }

    /// <summary>
    /// Opens the island with the given number of small sticks, where 0 is allowed. The number is
    /// set and not added, and the optional change is applied to the content as the game starts. The
    /// caller has to dispose the game.
    /// </summary>
    internal static TestGame StartWithDynamite(int count, Action<TestContent>? change = null)
    {
        var game = TestGame.Start(options => (options.Island, options.Content) = ("TreasureIsland", change));
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, Small, count);
        game.Seconds(1);
        return game;
    }

    /// <summary>What the player sees outlined.</summary>
    internal static List<string> LightInTheMiddle(TestGame game)
    {
        game.Tap("DynamiteButton");
        game.RunUntil(() => game.IsShown("ConfirmButton"));
        game.Seconds(1);
        // Read before the button is pressed, for callers compare this list with what the blast
        // takes.
        var shown = Outlined(game);
        game.Tap("ConfirmButton");
        return shown;
    }

    /// <summary>
    /// A thing counts as outlined if at least one of its renderers has the outline material. The
    /// ids come in the order of the map's things, so two lists can be compared directly.
    /// </summary>
    private static List<string> Outlined(TestGame game)
    {
        var outline = game.Get<MapMaterialReferences>().OutlineSpriteMaterial;
        return Items(game).FindAll(item => item.Renderers.Exists(part => part.Material == outline)).ConvertAll(item => item.Definition.Id!);
    }

    internal static int Sticks(TestGame game) => game.Count(ExchangeType.PowerUp, Small);
    private static List<MapItem> Items(TestGame game) => game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems();
    private static List<string> Things(TestGame game) => Items(game).ConvertAll(item => item.Definition.Id!);
}
