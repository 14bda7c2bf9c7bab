using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Wildlife;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class TouchPictureTests
{
    /// <summary>Energy, goods, a gift and nothing at all, the focused one with an outline.</summary>
    [Fact]
    public void Bubbles_say_what_things_cost()
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 7).With(MapItemType.Tree, "Oak", 7, 7)
            .With(MapItemType.Flower, "Daisies", 7, 4).With(MapItemType.Rock, "Granite", 4, 4);
        using var game = new TouchGame(island, people: ["Arlen"], picture: (1280, 720), prices: 3);
        Scenes.Find(SceneNames.MainCanvas)!.SetActive(false); // counters have pictures of their own
        game.Tap(7, 7);
        game.Loop.Seconds(1);
        foreach (var animal in Scenes.All<WildLifeItem>().ToList()) animal.Object.SetActive(false); // they come by chance
        game.Loop.Picture("Bubbles");
    }
}
