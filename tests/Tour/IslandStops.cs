using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;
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
        foreach (var (name, pastime) in new[] { ("Maren", "Sit"), ("Arlen", "Stretch"), ("Tobo", "Look"), ("Tobo", "Sit") })
        {
            var person = people.GetCharacterController(name)!;
            game.Get<ICameraController>().MoveAndNormalizedZoom(person.GetModel().CellPosition, 0.1f, 0, null);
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
            game.Get<ICameraController>().MoveAndNormalizedZoom(game.Reveal(thing).Definition.Rect.Position, 0.5f, 0.2f, null);
            game.Seconds(1);
            album.Add(game, thing);
        }
    }
}
