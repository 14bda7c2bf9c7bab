using BrindleCove.Game.Map.Characters.Idling;

namespace BrindleCove.Support;

public static class Strollers
{
    /// <summary>Everybody stays where they are, and says nothing by themselves: where they would go, and when, is left to chance.</summary>
    public static TestGame KeepStill(this TestGame game)
    {
        foreach (var person in Scenes.All<DefaultIdleBehaviour>()) person.LockBin.Add("Test");
        return game;
    }
}
